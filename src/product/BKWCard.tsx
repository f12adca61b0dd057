/*
 * Draws one product of a deal as a row: its picture, its name on three lines cut by formatName,
 * and a quantity selector. The card keeps no count itself: `quantity` is the selector's starting
 * value, and each change goes to the caller with the product's index. A product that is out of
 * stock or limited also gets a note below the row, on a frame that is coloured only then.
 */
import { StyleSheet, View } from 'react-native';
import { useAppSize } from '@/ui/appSize';
import { DefaultImage } from '@/ui/DefaultImage';
import { QuantitySelector } from '@/ui/form/QuantitySelector';
import { Text } from '@/ui/Text';
import { colours, NARROW, radii, spacing, textSizes } from '@/ui/theme';
import { formatName } from './bundle/formatName';

export interface BKWCardProps {
  image?: string;
  formattedName?: string;
  /**
   * Left out, it counts as false, which disables the selector and shows the out-of-stock note.
   */
  shopable?: boolean;
  /** Most units for one customer; none or 0: no limit. */
  stockLimit?: number;
  /** The product's place in the deal. */
  index?: number;
  quantity?: number;
  disabled?: boolean;
  updateQuantity?: (index: number, quantity: number) => void;
}

/**
 * The selector's upper bound when the stock limit is 0 or missing.
 */
const NO_LIMIT = 9999;

/** One product of a deal in which the shopper chooses freely. */
export function BKWCard({
  image,
  formattedName,
  shopable = false,
  stockLimit,
  index,
  quantity = 0,
  disabled = false,
  updateQuantity,
}: BKWCardProps) {
  const isNarrow = useAppSize().width < NARROW;
  const note = noteOf(shopable, stockLimit);
  return (
    <View
      role="group"
      aria-label={formattedName?.replaceAll(' | ', ' ')}
      style={[styles.frame, !!note && styles.noted]}
    >
      <View style={[styles.card, isNarrow && styles.narrowCard]}>
        <DefaultImage
          source={{ uri: image }}
          contentFit="contain"
          style={isNarrow ? styles.narrowPicture : styles.picture}
        />
        <View style={styles.name}>
          <Text weight="700" numberOfLines={1} style={styles.line}>
            {formatName(formattedName, 0)}
          </Text>
          <Text numberOfLines={1} style={styles.line}>
            {formatName(formattedName, 1)}
          </Text>
          <Text numberOfLines={1} style={styles.line}>
            {formatName(formattedName, 2)}
          </Text>
        </View>
        <QuantitySelector
          min={0}
          max={stockLimit || NO_LIMIT}
          disabled={!shopable || disabled}
          initialQuantity={quantity}
          onChange={(count) => {
            // Compared with undefined because 0 is a valid place. Without an index the change is
            // told to nobody.
            if (index !== undefined) updateQuantity?.(index, count);
          }}
        />
      </View>
      {!!note && <Text style={styles.note}>{note}</Text>}
    </View>
  );
}

export default BKWCard;

/**
 * Being out of stock comes before the limit: false with a limit of 5 gives "Out of stock", true
 * with 5 gives "Stock limit: Max 5 per customer", and true with 0 gives no note, so the frame
 * stays plain.
 */
function noteOf(shopable: boolean, stockLimit: number | undefined): string | undefined {
  if (!shopable) return 'Out of stock';
  return stockLimit ? `Stock limit: Max ${stockLimit} per customer` : undefined;
}

const styles = StyleSheet.create({
  frame: { borderRadius: radii.m },
  noted: { padding: 1, backgroundColor: colours.text },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.m,
    borderRadius: radii.m,
    backgroundColor: colours.surface,
  },
  picture: { width: 60, height: 60 },
  narrowCard: { gap: spacing.xs, paddingLeft: spacing.xs, paddingRight: spacing.s },
  narrowPicture: { width: 48, height: 48 },
  name: { flex: 1 },
  line: { fontSize: textSizes.body, lineHeight: 19, color: colours.text },
  note: {
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.s,
    fontSize: textSizes.small,
    lineHeight: 16,
    color: colours.surface,
  },
});
