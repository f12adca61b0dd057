import { StyleSheet, View } from 'react-native';
import type { OrderRecord } from '@/orders/records';
import type { Money } from '@/platform/money';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

/** Floats over the foot of an order's page. */
export function TotalsBar({ totalPrice, totalSavings }: Pick<OrderRecord, 'totalPrice' | 'totalSavings'>) {
  const shouldDisplayTotalSavings = (totalSavings?.value ?? 0) > 0;
  return (
    <View style={styles.bar}>
      {shouldDisplayTotalSavings && (
        <View accessible>
          <Sum label="You saved" amount={totalSavings} />
        </View>
      )}
      <View accessible style={styles.right}>
        <Sum label="Subtotal" amount={totalPrice} />
      </View>
    </View>
  );
}

function Sum({ label, amount }: { label: string; amount?: Money }) {
  return (
    <>
      <Text weight="700" style={styles.text}>
        {label}
      </Text>
      <Text style={styles.text}>{`R ${amount?.formattedValue?.slice(1) ?? ''}`}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: spacing.l,
    right: spacing.l,
    bottom: spacing.l,
    flexDirection: 'row',
    paddingHorizontal: spacing.l,
    paddingVertical: 10,
    borderRadius: radii.l,
    backgroundColor: colours.selected,
  },
  right: { flex: 1, alignItems: 'flex-end' },
  text: { fontSize: textSizes.title, lineHeight: 22, color: colours.surface },
});
