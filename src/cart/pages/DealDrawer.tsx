import { ScrollView, StyleSheet, View } from 'react-native';
import { BKWCard } from '@/product/BKWCard';
import { BKWCardBundle } from '@/product/BKWCardBundle';
import { getPrice } from '@/product/BKWCartCard';
import { FIXED_BUNDLE_PROMOTION } from '@/product/fixedBundle';
import { useAppSize } from '@/ui/appSize';
import { Button } from '@/ui/Button';
import { GestureDrawer } from '@/ui/drawers/GestureDrawer';
import { IconButton } from '@/ui/IconButton';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { cartCount } from '../cartAmounts';
import type { AppliedProductPromotion, CartEntry, CartRecord, ConsumedEntry } from '../records';

const isBundle = ({ promotion }: AppliedProductPromotion) => promotion?.promotionType === FIXED_BUNDLE_PROMOTION;

interface DealDrawerProps {
  visible: boolean;
  deal: AppliedProductPromotion | undefined;
  cart: CartRecord;
  disabled: boolean;
  onClose: () => void;
  onEdit: () => void;
}

/** What a deal in the trolley is made of. */
export function DealDrawer({ visible, deal, cart, disabled, onClose, onEdit }: DealDrawerProps) {
  const { height } = useAppSize();
  const header = (
    <Text weight="700" role="heading" style={styles.header}>
      Bulkwise deal
    </Text>
  );
  const count = cart.totalUnitCount ? String(cartCount(cart.totalUnitCount)) : '';
  return (
    <GestureDrawer name="Bulkwise deal" visible={visible} header={header} onClose={onClose}>
      {deal?.promotion?.promotionType && (
        <>
          <ScrollView style={{ maxHeight: height * 0.5 }} contentContainerStyle={styles.content}>
            <TitleBubble deal={deal} />
            <DealProducts deal={deal} entries={cart.entries ?? []} />
            <Button
              text="Edit this deal"
              look="outlined"
              disabled={disabled}
              onPress={onEdit}
              style={styles.edit}
              textStyle={styles.editText}
            />
          </ScrollView>
          <View style={styles.bar}>
            <IconButton
              icon={<Icons.Cart width={22} height={22} />}
              badge={count}
              onPress={onClose}
              accessibilityLabel="Back to trolley"
            />
            <View style={styles.total}>
              <Text weight="700" style={styles.totalText}>
                Update trolley
              </Text>
              <Text weight="700" style={styles.price}>
                R {getPrice(deal, 1)}
              </Text>
            </View>
          </View>
        </>
      )}
    </GestureDrawer>
  );
}

function TitleBubble({ deal }: { deal: AppliedProductPromotion }) {
  const pill = (
    <View style={styles.pill}>
      <Icons.ShoppingBag width={18} height={18} color={colours.surface} />
      <Text weight="700" numberOfLines={1} style={styles.title}>
        {deal.promotion?.title}
      </Text>
    </View>
  );
  if (!isBundle(deal) || !deal.bundle) return <View style={styles.bubble}>{pill}</View>;
  return (
    <View style={[styles.bubble, styles.counted]}>
      {pill}
      <Text weight="700" style={styles.times}>
        X{deal.bundle}
      </Text>
    </View>
  );
}

function DealProducts({ deal, entries }: { deal: AppliedProductPromotion; entries: readonly CartEntry[] }) {
  const products = (deal.consumedEntries ?? []).flatMap((consumed) =>
    entries
      .filter(({ product }) => product.code === consumed.productCode)
      .map(({ product }) => ({ product, quantity: consumed.quantity })),
  );
  if (isBundle(deal)) {
    return <BKWCardBundle disabled deal={{ products: products.map((part) => bundleProduct(part, deal.bundle)) }} />;
  }
  return (
    <View style={styles.products}>
      {products.map(({ product, quantity }, index) => (
        <BKWCard
          key={`${product.code}_${index}`}
          image={product.images?.[0]?.url}
          formattedName={product.formattedProductName || product.name}
          shopable={product.shopable}
          stockLimit={product.restrictedOrderQtyCustomer || undefined}
          index={index}
          quantity={quantity}
          disabled
        />
      ))}
    </View>
  );
}

/** `quantity` is that of all bundles which the trolley earns. */
const bundleProduct = (
  { product, quantity }: Pick<CartEntry, 'product'> & Pick<ConsumedEntry, 'quantity'>,
  bundles = 1,
) => ({
  images: product.images ?? [],
  name: product.name,
  shopable: product.shopable,
  price: { formattedValue: product.price?.formattedValue },
  itemQuantity: quantity,
  promotionData: { requiredCount: quantity / bundles },
});

const styles = StyleSheet.create({
  header: { fontSize: 20, lineHeight: 24, color: colours.text },
  content: { gap: 14, paddingHorizontal: 20, paddingBottom: 20 },
  bubble: { alignSelf: 'flex-start', maxWidth: '90%', flexDirection: 'row', alignItems: 'center' },
  counted: { gap: 10, paddingRight: 14, borderRadius: 18, backgroundColor: '#E6E6E6' },
  pill: {
    flexShrink: 1,
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: colours.deal,
  },
  title: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colours.surface },
  times: { fontSize: 14, lineHeight: 20, color: colours.text },
  products: { gap: 10 },
  edit: { borderRadius: 22 },
  editText: { fontSize: 14 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderTopColor: colours.border,
  },
  total: {
    flex: 1,
    height: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 18,
    borderRadius: 23,
    backgroundColor: '#F2F2F2',
  },
  totalText: { fontSize: 14, color: colours.text },
  price: { fontSize: 20, color: colours.text, fontVariant: ['tabular-nums'] },
});
