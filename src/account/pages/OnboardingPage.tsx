import { type ReactNode, useContext, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { notificationsService } from '@/notifications/notificationsService';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { useComponentMount } from '@/platform/appHooks';
import { firebaseInAppMessaging } from '@/platform/firebase';
import { IMAGES } from '@/platform/images';
import { locationPermissionGrantService } from '@/platform/permissions';
import { translate } from '@/platform/strings';
import { Button } from '@/ui/Button';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { type IndexChange, SectionedPager, type SectionedPagerChildProps } from '@/ui/SectionedPager';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { toastService } from '@/ui/toast/toastService';
import type { GuestAddress } from '../addressRecords';
import { tellOfMissingLocation } from '../launchFlow';
import { askForNotifications } from '../notificationStep';
import { onboardingService } from '../onboardingService';
import { UserContext } from '../UserContext';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    onboard_welcome: undefined;
    onboard_location: undefined;
  }
}

const PAGE_DOTS = { size: 8, activeSize: 35, gap: 6, duration: 250 };
const BELOW_DOTS = 20;
const SHEET_CLOSES_AFTER_MS = 600;

/** The first start: what the shop is, where the shopper is, and what it may tell. */
export default function OnboardingPage() {
  useComponentMount(() => {
    firebaseInAppMessaging?.setMessagesDisplaySuppressed(false).catch(() => undefined);
    // The start has mostly just asked for a token; one that is valid still serves.
    authInstance.fetchOrRefreshUserToken().catch(() => undefined);
  });

  const endAfterLastPage = ({ index, lastIndex, looping }: IndexChange) => {
    if (!looping && index === lastIndex && index !== 0) onboardingService.onBoarded().catch(() => undefined);
  };
  return (
    <SectionedPager
      duration={500}
      paginator={PAGE_DOTS}
      swipeDirection="BACKWARD"
      backDirection="BACKWARD"
      onIndexChanged={endAfterLastPage}
      style={styles.pager}
    >
      {PAGES}
    </SectionedPager>
  );
}

/** The pager calls them as functions, so what a page remembers lies in a component of its own. */
const PAGES = [
  (props: SectionedPagerChildProps) => <WelcomeSection {...props} />,
  (props: SectionedPagerChildProps) => <LocationSection {...props} />,
  (props: SectionedPagerChildProps) => <NotificationSection {...props} />,
];

export function WelcomeSection({ index, selected, forward, layout }: SectionedPagerChildProps) {
  const goOn = () => {
    firebaseAnalytics.logEvent('onboard_welcome');
    forward();
  };
  return (
    <Section
      layout={layout}
      logo={<DefaultImage source={IMAGES.TELVO_LOGO_BLACK} style={styles.logo} contentFit="contain" alt="Telvo" />}
      title={translate('onboarding.messages.title.welcome')}
      picture={<Icons.Onboarding.Welcome width="100%" height="100%" />}
      text={translate('onboarding.messages.welcome')}
    >
      <Button
        text={translate('onboarding.action.buttons.welcome.primary')}
        disabled={selected !== index}
        onPress={goOn}
        style={styles.button}
      />
    </Section>
  );
}

/** The shopper may have closed it, and opened another one. */
function closeSheet() {
  if (drawerStackService.dataObj$.getValue()?.key === 'OnboardingAddress') drawerStackService.closeDrawer();
}

export function LocationSection({ index, selected, forward, layout }: SectionedPagerChildProps) {
  const [isRunning, setRunning] = useState(false);

  const locate = async () => {
    firebaseAnalytics.logEvent('onboard_location');
    setRunning(true);
    await locationPermissionGrantService.hasPermission();
    const result = await onboardingService.getAddress('address');
    const permission = locationPermissionGrantService.currentResponse;
    if (result === 'granted') forward();
    // Allowed, but the phone found no position: a button that does nothing would say less.
    else if (result === 'error' || permission?.granted) tellOfMissingLocation();
    else if (!permission?.canAskAgain) await locationPermissionGrantService.showDeniedPopup().catch(() => undefined);
    setRunning(false);
  };

  const take = (address: GuestAddress) => {
    const saved = onboardingService.saveAddress({
      ...address,
      autoDetectedAddress: false,
      ftl: { persistent: true, type: 'address', grantType: 'none' },
    });
    forward();
    saved.then(
      () => {
        Keyboard.dismiss();
        setTimeout(closeSheet, SHEET_CLOSES_AFTER_MS);
      },
      () => {
        closeSheet();
        toastService.notify({ text: 'An error occurred', hapticSuccess: false });
      },
    );
  };
  const enter = () =>
    drawerStackService.openDrawer('OnboardingAddress', {
      type: 'save',
      address: 'offline',
      updateCoordinates: true,
      positiveMessage: 'Save and continue',
      hideNegative: true,
      onPositive: take,
    });

  return (
    <Section
      layout={layout}
      title={translate('onboarding.messages.title.location')}
      picture={<Icons.Onboarding.Location width="100%" height="100%" />}
      text={translate('onboarding.messages.location')}
    >
      <Button
        text={translate('onboarding.action.buttons.location.primary')}
        disabled={selected !== index}
        busy={isRunning}
        onPress={() => void locate()}
        style={styles.button}
      />
      <Link text={translate('onboarding.action.buttons.location.secondary')} onPress={enter} />
    </Section>
  );
}

export function NotificationSection({ index, selected, forward, layout }: SectionedPagerChildProps) {
  const { user } = useContext(UserContext);
  const [isRunning, setRunning] = useState(false);

  const ask = async () => {
    setRunning(true);
    await askForNotifications(user).catch(() => undefined);
    setRunning(false);
    forward();
  };
  const decline = () => {
    notificationsService.toggleNotifications(false).catch(() => undefined);
    forward();
  };
  return (
    <Section
      layout={layout}
      title={translate('onboarding.messages.title.notification')}
      picture={<Icons.Onboarding.Notification width="100%" height="100%" />}
      text={translate('onboarding.messages.notification')}
    >
      <Button
        text={translate('onboarding.action.buttons.notification.primary')}
        disabled={selected !== index}
        busy={isRunning}
        onPress={() => void ask()}
        style={styles.button}
      />
      <Link text={translate('onboarding.action.buttons.notification.secondary')} onPress={decline} />
    </Section>
  );
}

interface SectionProps extends Pick<SectionedPagerChildProps, 'layout'> {
  logo?: ReactNode;
  title: string;
  picture: ReactNode;
  text: string;
  /** The ways on. */
  children: ReactNode;
}

function Section({ layout, logo, title, picture, text, children }: SectionProps) {
  // On a small phone the picture leaves room for the words.
  const pictureHeight = Math.min(240, Math.max(120, layout.height / 2 - 180));
  const gap = pictureHeight / 10;
  return (
    <View style={[styles.section, { height: layout.height - (layout.paginatorHeight ?? 0) - BELOW_DOTS }]}>
      <ScrollView contentContainerStyle={[styles.content, { gap, paddingVertical: gap }]}>
        {logo}
        <Text weight="700" role="heading" style={styles.title}>
          {title}
        </Text>
        <View style={[styles.picture, { height: pictureHeight }]}>{picture}</View>
        <Text style={styles.text}>{text}</Text>
      </ScrollView>
      <View style={styles.actions}>{children}</View>
    </View>
  );
}

function Link({ text, onPress }: { text: string; onPress: () => void }) {
  return <Button text={text} look="text" onPress={onPress} textStyle={styles.link} />;
}

const styles = StyleSheet.create({
  pager: { backgroundColor: colours.surface, paddingBottom: BELOW_DOTS },
  section: { paddingHorizontal: 24 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  logo: { width: 150, height: 30 },
  title: { fontSize: 26, lineHeight: 32, textAlign: 'center', color: colours.text },
  picture: { width: '100%' },
  text: { fontSize: 16, lineHeight: 23, textAlign: 'center', color: '#3C4043' },
  actions: { gap: 8, minHeight: 120 },
  button: { height: 50, borderRadius: radii.m },
  link: { fontSize: 15, color: colours.text, textDecorationLine: 'underline' },
});
