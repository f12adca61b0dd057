import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSubject } from '@/platform/useSubject';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes } from '@/ui/theme';
import { notificationsService } from '../notificationsService';
import { openNotificationSetupDrawer } from '../setupDrawer';
import { switchedOff } from '../switchedOff';
import { cardStyle, ChoiceRow, ComCard, ContactRow } from './ComCard';
import { type ChangeKey, usePreferences } from './usePreferences';

/** How the chain may contact the shopper. Every press is saved at once. */
export default function NotificationPrefs() {
  const { record, isBusy, hasFailed, isOn, change, read } = usePreferences();
  const channel = (key: ChangeKey) => ({
    text: key,
    on: isOn(key),
    loader: isBusy,
    onSwitch: record && (() => change(key)),
  });
  const choice = (key: ChangeKey) => ({ on: isOn(key), disabled: isBusy, onPress: () => change(key) });
  const phone = <ContactRow label="Phone number" contact={record?.phoneNumber} />;

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <Text weight="700" role="heading" style={styles.heading}>
        Settings
      </Text>
      {hasFailed && (
        <View style={[cardStyle, styles.failure]}>
          <Text role="alert" style={styles.failureText}>
            We could not load your contact settings.
          </Text>
          <Button text="Try again" look="text" busy={isBusy} onPress={read} />
        </View>
      )}
      <ComCard icon={Icons.Mail} {...channel('Email')}>
        <ContactRow label="Email address" contact={record?.emailId} />
        <ChoiceRow label="Daily Deals" {...choice('Daily')} />
        <ChoiceRow label="Weekly Deals" {...choice('Weekly')} />
      </ComCard>
      <ComCard icon={Icons.Smartphone} {...channel('Call')}>
        {phone}
      </ComCard>
      <ComCard icon={Icons.SpeechBubble} {...channel('SMS')}>
        {phone}
      </ComCard>
      <PushCard />
      {(isOn('Email') || isOn('Call') || isOn('SMS')) && (
        <>
          <View style={styles.divider} />
          <Text weight="700" role="heading" style={styles.heading}>
            Choose your shopping interest
          </Text>
          <View style={cardStyle}>
            <ChoiceRow label="Beverages, liquor & tobacco" {...choice('I1')} />
            <ChoiceRow label="Electronics & computers" {...choice('I2')} />
            <ChoiceRow label="Home & gardening" {...choice('I3')} />
            <ChoiceRow label="Sport, outdoor & travel" {...choice('I4')} />
          </View>
        </>
      )}
    </ScrollView>
  );
}

async function togglePush() {
  if (notificationsService.enabled) await switchedOff.remember();
  await notificationsService.toggleNotifications(undefined, async (isPermitted) =>
    isPermitted ? notificationsService.requestPermission(true) : openNotificationSetupDrawer(),
  );
}

/** Push messages on this phone: no part of the shopper's record. */
function PushCard() {
  const isEnabled = useSubject(notificationsService.enabled$);
  const [isBusy, setBusy] = useState(false);
  const toggle = async () => {
    setBusy(true);
    await togglePush().catch(() => undefined);
    setBusy(false);
  };
  return <ComCard text="Get notifications" icon={Icons.Bell} on={isEnabled} loader={isBusy} onSwitch={toggle} />;
}

const styles = StyleSheet.create({
  page: { backgroundColor: '#F7F7F7' },
  content: { gap: spacing.m, padding: 20 },
  heading: { fontSize: textSizes.heading, color: colours.text },
  divider: { height: 1, marginVertical: spacing.s, backgroundColor: colours.border },
  failure: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  failureText: { flex: 1, fontSize: textSizes.body, lineHeight: 20, color: colours.text },
});
