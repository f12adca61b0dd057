import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

interface PaymentReminderProps {
  lastDay: string;
  isRetrying: boolean;
  onRetry: () => void;
}

export function PaymentReminder({ lastDay, isRetrying, onRetry }: PaymentReminderProps) {
  return (
    <View style={styles.panel}>
      <Text style={styles.text}>
        Please make the outstanding payment by <Text weight="700">{lastDay}</Text>. Failure to do so will result in a
        cancelled order.
      </Text>
      <Button text="Retry Payment" busy={isRetrying} onPress={onRetry} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { padding: spacing.l, gap: spacing.m, borderRadius: radii.l, backgroundColor: colours.text },
  text: { fontSize: textSizes.body, lineHeight: 20, color: colours.surface },
  button: { borderRadius: radii.round },
});
