/*
 * Lists the products of a fixed bundle with a plus sign between neighbours and, unless disabled,
 * adds the description, the price and a selector for the number of bundles. A feature flag picks
 * the source by which unitsPerBundle works out each product's units. The products stand or fall
 * together: one that is marked as not shopable disables the selector, while the list stays
 * visible. The count starts from the deal's dealCount, and changes go straight to the caller.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFlag } from '@/platform/useFlag';
import { DefaultImage } from '@/ui/DefaultImage';
import { QuantitySelector } from '@/ui/form/QuantitySelector';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { priceText, unitsPerBundle } from './bundle/dealArithmetic';
import type { BulkwiseDeal, BulkwiseDealProduct } from './bundle/records';

/** What the card reads of a deal; the trolley makes such a record of a deal that it holds. */
export type ShownBundle = Partial<Pick<BulkwiseDeal, 'description' | 'bundlePrice' | 'dealCount'>> & {
  products?: ShownBundleProduct[];
};
/**
 * The whole record is also handed to unitsPerBundle, so a field dropped here may be one that the
 * arithmetic needs.
 */
export type ShownBundleProduct = Pick<
  BulkwiseDealProduct,
  'images' | 'name' | 'price' | 'itemQuantity' | 'promotionData' | 'shopable'
>;

export interface BKWCardBundleProps {
  deal: ShownBundle;
  /** Shows the products alone. */
  disabled?: boolean;
  /**
   * Receives a number of bundles, not of units: at 2 units per bundle, a count of 3 stands for 6
   * units.
   */
  updateBundle?: (count: number) => void;
}

/** The products of a fixed bundle, its price and how many bundles the shopper takes. */
export function BKWCardBundle({ deal, disabled = false, updateBundle }: BKWCardBundleProps) {
  const source = useFlag('isNewOffersPageEnabled') ? 'gateway' : 'commerce';
  const { products, description, bundlePrice, dealCount } = deal;
  // The picked fields hold no product code, so a product's place serves as its key. The `!!`
  // before description and price turns an empty value into false; React Native would refuse a bare
  // 0 or string outside a Text.
  return (
    <View>
      <View style={styles.card}>
        {products?.map((product, index) => (
          <Fragment key={index}>
            {index > 0 && (
              <Text aria-hidden style={styles.plus}>
                +
              </Text>
            )}
            <BundleProduct product={product} units={unitsPerBundle(product, source)} />
          </Fragment>
        ))}
      </View>
      {!disabled && (
        <>
          {!!description && <Text style={styles.description}>{description}</Text>}
          {!!bundlePrice && (
            <Text weight="700" style={styles.price}>
              {priceText(bundlePrice)}
            </Text>
          )}
          <View style={styles.count}>
            <Text weight="700" style={styles.countTitle}>
              Input or select quantity
            </Text>
            <QuantitySelector
              min={1}
              disabled={!setShopable(products)}
              initialQuantity={dealCount}
              onChange={updateBundle}
            />
          </View>
        </>
      )}
    </View>
  );
}

export default BKWCardBundle;

/** Whether the bundle can be bought: all of its products must be there. */
export function setShopable(products: readonly Pick<BulkwiseDealProduct, 'shopable'>[] | undefined): boolean {
  // Only an explicit false blocks the bundle. [true, undefined] gives true, [true, false] gives
  // false, and an empty or missing list gives true because no product in it is refused.
  return !products?.some(({ shopable }) => shopable === false);
}

/**
 * Uses the same `shopable === false` test as setShopable, so whenever the selector is disabled for
 * stock, the product that causes it says so.
 */
function BundleProduct({ product, units }: { product: ShownBundleProduct; units: number }) {
  return (
    <View style={styles.product}>
      <DefaultImage source={{ uri: product.images?.[0]?.url }} contentFit="contain" style={styles.picture} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.line}>
          {product.name?.replaceAll(' | ', ' ') || 'N/A'}
        </Text>
        <Text weight="700" numberOfLines={1} style={[styles.line, styles.struck]}>
          {product.price?.formattedValue || 'N/A'}
        </Text>
        <Text numberOfLines={1} style={styles.line}>
          Qty {units}
        </Text>
        {product.shopable === false && <Text style={styles.soldOut}>Out of stock</Text>}
      </View>
    </View>
  );
}

/**
 * The plus sign is as wide as a picture, 88, so it stands centred between the pictures above and
 * below it.
 */
const styles = StyleSheet.create({
  card: { padding: spacing.l, borderRadius: radii.m, backgroundColor: colours.surface },
  product: { flexDirection: 'row', alignItems: 'center', gap: spacing.l },
  picture: { width: 88, height: 88 },
  texts: { flex: 1, gap: 2 },
  line: { fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  struck: { textDecorationLine: 'line-through' },
  soldOut: { fontSize: textSizes.small, lineHeight: 16, color: colours.error },
  plus: { width: 88, fontSize: 40, lineHeight: 44, color: colours.text, textAlign: 'center' },
  description: { marginTop: spacing.l, fontSize: 18, lineHeight: 24, color: colours.text },
  price: { marginTop: spacing.xs, fontSize: 26, lineHeight: 32, color: colours.text },
  count: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.m,
    marginTop: spacing.l,
    padding: spacing.m,
    borderRadius: radii.m,
    backgroundColor: '#F0F0F0',
  },
  countTitle: { flexShrink: 1, fontSize: textSizes.body, lineHeight: 20, color: colours.text },
});
