import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { copyCoupon } from '@/cart/copyCoupon';
import { appendParamsForFeedbackUrl, isOrderFeedbackUrl } from '@/navigation/links';
import { navigateToContactUs } from '@/navigation/navigation';
import { safeFeedbackAddress } from '@/navigation/webAddress';
import { Button } from '@/ui/Button';
import { RemovableRow } from '@/ui/gestures/RemovableRow';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { notificationsService } from '../notificationsService';
import type { NotificationData, NotificationMessage } from '../records';
import { couponCodeOf, couponWords, dateAndTime } from './messageLooks';
import { RatingSelection } from './RatingSelection';

interface NotificationItemProps {
  message: NotificationMessage;
  /** False when the message is still there. */
  onDismiss: (message: NotificationMessage) => Promise<boolean>;
}

/** A message's card, which is swiped away after a question. */
export function NotificationItem({ message, onDismiss }: NotificationItemProps) {
  const [isBusy, setBusy] = useState(false);
  const dismiss = () => {
    setBusy(true);
    return onDismiss(message).finally(() => setBusy(false));
  };
  return (
    <View style={[styles.row, isBusy && styles.busy]} aria-busy={isBusy}>
      <RemovableRow
        actionText="Dismiss"
        title="Clear this notification"
        message="Are you sure you want to remove this notification?"
        onRemove={dismiss}
      >
        {() => <MessageCard message={message} />}
      </RemovableRow>
    </View>
  );
}

function MessageCard({ message: { title, body, data, received, sent } }: { message: NotificationMessage }) {
  const [firstShown] = useState(() => Date.now());
  const when = dateAndTime(received ?? sent ?? firstShown);
  const link = data?.deeplink;
  const survey = link ? safeFeedbackAddress(link) : undefined;
  const TypeIcon = data?.type === 'order' ? Icons.Notification.Package : Icons.Notification.Tag;
  const follow = () => notificationsService.triggerLink(link, true);

  // All of the card takes a touch. Keyboards and screen readers get its words as a button beside the other buttons.
  return (
    <Pressable onPress={follow} accessible={false} tabIndex={-1} style={styles.card}>
      <Pressable onPress={follow} role="button" style={styles.words}>
        {when && (
          <View style={[styles.ends, styles.dateRow]}>
            <Text style={styles.small}>{when.date}</Text>
            <Text style={styles.small}>{when.time}</Text>
          </View>
        )}
        <View style={styles.titleRow}>
          <TypeIcon />
          <Text weight="700" style={styles.title}>
            {title}
          </Text>
          {!!link && !isOrderFeedbackUrl(link) && <Icons.ChevronRight />}
        </View>
        {!!body && <Body body={body} code={couponCodeOf(data)} />}
      </Pressable>
      {survey !== undefined && <Survey address={survey} />}
      {getActionsForType(data, body)?.map((action) => (
        <ItemAction key={action.text} {...action} />
      ))}
    </Pressable>
  );
}

function Body({ body, code }: { body: string; code?: string }) {
  if (!code) return <Text style={styles.body}>{body}</Text>;
  return (
    <Text style={styles.body}>
      {couponWords(body, code).map(({ text, isBold }, place) => (
        <Text key={place} weight={isBold ? '700' : undefined}>
          {text}
        </Text>
      ))}
    </Text>
  );
}

function Survey({ address }: { address: string }) {
  const rate = (stars: number) =>
    navigateToContactUs({ url: appendParamsForFeedbackUrl(address, String(stars)), padding: 0 });
  return (
    <View>
      <RatingSelection maxRating={5} onRatingSelection={rate} />
      <View style={styles.ends}>
        <Text style={styles.small}>Very Poor</Text>
        <Text style={styles.small}>Excellent</Text>
      </View>
    </View>
  );
}

interface ItemActionProps {
  text: string;
  data: string;
  onPress: (data: string) => void;
}

function getActionsForType(data?: NotificationData, body?: string): ItemActionProps[] | undefined {
  const code = couponCodeOf(data);
  return code ? [{ text: 'Copy code', data: code, onPress: (value) => copyCoupon(value, body) }] : undefined;
}

function ItemAction({ text, data, onPress }: ItemActionProps) {
  return <Button text={text} onPress={() => onPress(data)} style={styles.action} textStyle={styles.actionText} />;
}

const styles = StyleSheet.create({
  row: { marginBottom: spacing.m },
  busy: { pointerEvents: 'none' },
  card: { gap: spacing.s, padding: spacing.l, borderRadius: 6, backgroundColor: colours.surface },
  words: { gap: spacing.s },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  dateRow: { paddingBottom: spacing.s, borderBottomWidth: 1, borderBottomColor: colours.border },
  small: { fontSize: textSizes.small, color: colours.textMuted },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, fontSize: textSizes.title, color: colours.text },
  body: { fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  action: { alignSelf: 'flex-end', paddingHorizontal: 20, borderRadius: radii.round },
  actionText: { fontSize: textSizes.body },
});
