import { StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { missingForFreeDelivery } from './cartAmounts';

interface FreeDeliveryHintProps {
  isFreeDelivery: boolean;
  orderThresholdValue: number | undefined;
  subTotalValue: number | undefined;
  /** "free delivery", or louder. */
  reward: string;
  /** Before the amount. */
  currency: string;
}

/** How much more would save the delivery fee. */
export function FreeDeliveryHint({
  isFreeDelivery,
  orderThresholdValue,
  subTotalValue,
  reward,
  currency,
}: FreeDeliveryHintProps) {
  const missing = missingForFreeDelivery(orderThresholdValue, subTotalValue);
  if (!isFreeDelivery && !missing) return null;
  const bold = (text: string) => <Text weight="700">{text}</Text>;
  return (
    <View style={styles.line}>
      <Icons.FreeDelivery width={40} height={40} />
      {isFreeDelivery ? (
        <Text style={styles.text}>You get {bold(reward)} for this order</Text>
      ) : (
        <Text style={styles.text}>
          Spend {bold(`${currency}${missing} `)}more to get {bold(reward)}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, marginVertical: 8 },
  text: { flex: 1, fontSize: 14, lineHeight: 20, color: colours.text },
});
