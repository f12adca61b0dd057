/*
 * Holds the small texts of a tile, without state or decisions about whether they belong there.
 * Amounts arrive already split by `amountOf`, and the callers leave a part out when its value is
 * missing. Fixed line heights keep the tiles' sizes predictable.
 */
import { StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import type { Amount } from '../tileRules';

/** What both layouts of the tile write in the same way. */

export function Price({ amount }: { amount: Amount }) {
  // The cents stand smaller at the top, without a decimal point: 'R 1,299.50' becomes 'R 1,299'
  // and a raised '50'. An amount of 'R45.00' has no cents, and a missing price reads 'R N/A'.
  return (
    <View style={styles.price}>
      <Text weight="700" style={styles.rand}>{`R ${amount.rand}`}</Text>
      {amount.cents && (
        <Text weight="700" style={styles.cents}>
          {amount.cents}
        </Text>
      )}
    </View>
  );
}

/**
 * Only the rand part is struck through.
 */
export function WasPrice({ amount }: { amount: Amount }) {
  return (
    <View style={[styles.price, styles.was]}>
      <Text style={styles.wasRand}>{`R ${amount.rand}`}</Text>
      {amount.cents && <Text style={styles.wasCents}>{amount.cents}</Text>}
    </View>
  );
}

export function Rating({ text }: { text: string }) {
  return (
    <View style={styles.rating}>
      <Icons.Star width={12} height={12} color={colours.text} style={styles.star} />
      <Text style={styles.ratingText}>{text}</Text>
    </View>
  );
}

/**
 * Both tiles draw this only for a quantity other than 0, and then in place of `OnlineOnly`; both
 * are 18 high, so the swap moves nothing.
 */
export function QuantityBox({ quantity }: { quantity: number }) {
  return (
    <View style={styles.quantityBox}>
      <Text weight="700" style={styles.quantity}>{`QTY ${quantity}`}</Text>
    </View>
  );
}

export function OnlineOnly() {
  return <Text style={styles.onlineOnly}>Available Online Only</Text>;
}

const GREY = '#707070';

/**
 * The 20 of `rand` is the height of the card's price line and part of the fixed card height in
 * `tileHeight.ts`.
 */
const styles = StyleSheet.create({
  price: { flexDirection: 'row', alignItems: 'flex-start' },
  rand: { fontSize: 16, lineHeight: 20, color: colours.text },
  cents: { fontSize: 10, lineHeight: 13, color: colours.text, marginLeft: 1 },
  was: { alignSelf: 'center', marginLeft: 8 },
  wasRand: { fontSize: 13, lineHeight: 16, color: GREY, textDecorationLine: 'line-through' },
  wasCents: { fontSize: 9, lineHeight: 12, color: GREY, marginLeft: 1 },
  rating: { flexDirection: 'row', alignItems: 'center' },
  star: { marginRight: 8 },
  ratingText: { fontSize: 12, lineHeight: 16, color: colours.text },
  quantityBox: {
    height: 18,
    minWidth: 60,
    paddingHorizontal: 6,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#008344',
    borderRadius: 2,
  },
  quantity: { fontSize: 10, color: '#008344' },
  onlineOnly: { fontSize: 10, lineHeight: 18, height: 18, color: '#0078A3' },
});
