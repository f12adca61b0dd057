import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  BKWCard,
  BKWCardBundle,
  BKWCartCard,
  CheckoutGroup,
  CouponCard,
  getPrice,
  PriceSummary,
  ProductTile,
  Text,
} from './kit';
import type { ProductSummary } from '@/product/productSummary';
import type { GalleryGroup } from './entry';

const PICTURE = '/medias/banners/braai/wide-760x365.webp';

const TEA: ProductSummary = {
  code: 'gallery-tea',
  name: 'Honeybush tea 80 bags',
  formattedProductName: 'Kloof | Honeybush tea | 80 bags',
  images: [{ url: PICTURE }],
  price: { value: 39.95, formattedValue: 'R39.95' },
  shopable: true,
  stock: { stockLevelStatus: 'inStock' },
  averageOverallRating: 4.5,
  totalReviewCount: 12,
};
const SOLD_OUT: ProductSummary = { ...TEA, code: 'gallery-sold-out', stock: { stockLevelStatus: 'outOfStock' } };

const DEAL = {
  promotion: { code: 'gallery-deal', title: 'Any 3 for R 100' },
  consumedEntries: [{ productCode: TEA.code, quantity: 3, unitPrice: 39.95, adjustedUnitPrice: 33.33 }],
};

function FreeChoice() {
  const [quantity, setQuantity] = useState(1);
  return (
    <BKWCard
      image={PICTURE}
      formattedName={TEA.formattedProductName}
      shopable
      stockLimit={6}
      index={0}
      quantity={quantity}
      updateQuantity={(_, count) => setQuantity(count)}
    />
  );
}

function Bundle() {
  const [dealCount, setDealCount] = useState(1);
  const product = {
    images: [{ url: PICTURE }],
    price: { value: 39.95, formattedValue: 'R39.95' },
    itemQuantity: 2,
    promotionData: { requiredCount: 2 },
    shopable: true,
  };
  return (
    <BKWCardBundle
      deal={{
        description: 'Tea and rusks for the week.',
        bundlePrice: 99.5,
        dealCount,
        products: [
          { ...product, name: 'Honeybush tea' },
          { ...product, name: 'Rusks' },
        ],
      }}
      updateBundle={setDealCount}
    />
  );
}

export const cards: GalleryGroup = {
  title: 'Cards of the rooms',
  entries: {
    'ProductTile: sold, sold out': () => (
      <View style={styles.row}>
        <ProductTile item={TEA} />
        <ProductTile item={SOLD_OUT} />
      </View>
    ),
    'BKWCard: chosen freely, sold out': () => (
      <View>
        <FreeChoice />
        <BKWCard image={PICTURE} formattedName={TEA.formattedProductName} />
      </View>
    ),
    BKWCardBundle: Bundle,
    'BKWCartCard, and what getPrice says of its deal': () => (
      <View>
        <BKWCartCard promo={DEAL} entry={0} />
        <Text>{`Costs R ${getPrice(DEAL, 1)}, saves R ${getPrice(DEAL, 2)}`}</Text>
      </View>
    ),
    'CouponCard: ready, busy': () => (
      <View style={styles.row}>
        <CouponCard coupon={{ voucherCode: 'BRAAI50', description: 'R 50 off meat' }} buttonText="Apply" />
        <CouponCard coupon={{ voucherCode: 'TEA10' }} buttonText="Apply" loading disabled />
      </View>
    ),
    'CheckoutGroup: closed at first': () => (
      <CheckoutGroup title="Delivery" subTitle={<Text>Tomorrow</Text>} showExpandable>
        <Text>Between 08:00 and 17:00</Text>
      </CheckoutGroup>
    ),
    PriceSummary: () => (
      <PriceSummary
        subTotal="R239.70"
        wasPrice="R259.70"
        totalSavingsWithoutStaffPensioner="R20.00"
        totalSavingsValue={20}
        showTotalSavingsMessage
        couponDiscount="R50.00"
        couponDiscountValue={50}
        hasConsignmentToDeliver
        deliveryCost="R60.00"
        total="R249.70"
      />
    ),
  },
};

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 } });
