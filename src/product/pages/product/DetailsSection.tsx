import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { BuyNowButton, type BuyNowOrigin } from '@/cart/BuyNowButton';
import type { Voucher } from '@/cart/records';
import { IMAGES } from '@/platform/images';
import { useFlag } from '@/platform/useFlag';
import { Icons } from '@/ui/icons/Icons';
import { QuantitySelector } from '@/ui/form/QuantitySelector';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { formatPrice } from '@/product/formatPrice';
import type { ProductRatingReply } from '@/product/reviewRecords';
import { SAVINGS_COLOUR } from '@/product/sashes';
import type { ProductChoice } from '@/product/variants';
import { ChoiceChips } from './ChoiceChips';
import { SectionHeader } from './Collapsible';
import { CouponInformation } from './CouponInformation';
import { DeliveryChip, Divider, InformationCard, Promotion, SpacedRow } from '../productWidgets';
import { Rating } from '../reviews/Rating';
import { SimilarItemsProducts, ViewedAlsoViewedProducts } from './RecommendationCarousels';
import { NO_LIMIT } from './useProduct';

/** What the page hands to its details, whichever record they are drawn from. */
export interface DetailsProps {
  productRating?: ProductRatingReply | null;
  productCoupons?: readonly Voucher[];
  /** An add to the trolley is under way. */
  loadingCart: boolean;
  quantity: number;
  setQuantity: (quantity: number) => void;
  showProductInformation: boolean;
  showShippingInformation: boolean;
  showCouponInformation: boolean;
  /** The shopper has opened the shipping section at least once. */
  showInfo: boolean;
  onProductCouponsPress: () => void;
  onShippingInformationPress: () => void;
  onProductInformationPress: () => void;
  onReturnPolicyPress: () => void;
  onBrandPress: () => void;
  loadVariant: (code: string) => void;
  buyNowOrigin: BuyNowOrigin;
}

/** The product in the words of the section. */
export interface DetailsContent {
  code: string;
  sash?: { title: string; colour?: string; endDate?: string };
  /** For each customer; 0 is none. */
  limit: number;
  price?: number;
  priceColour: string;
  isAvailable: boolean;
  savings?: string;
  brand?: string;
  canBuyNow: boolean;
  variants: readonly ProductChoice[];
  units: readonly ProductChoice[];
  licence?: string;
  seller?: string;
  isOnlineOnly: boolean;
  isLiquor: boolean;
  isFreeDelivery: boolean;
  /** The bodies of the two sections; without one, the section is left out. */
  shipping?: ReactNode;
  information?: ReactNode;
}

/** Everything between the pictures and the reviews. */
export function DetailsSection({ content, ...props }: DetailsProps & { content: DetailsContent }) {
  const { code, sash, limit, variants, units, isAvailable } = content;
  const { quantity, loadingCart, productCoupons, loadVariant } = props;
  const rating = props.productRating?.Results?.[0]?.ReviewStatistics;
  const hasSimilarItems = useFlag('isSimilarItemsEnabled');
  const hasAlsoViewed = useFlag('isViewedAlsoViewedEnabled');
  return (
    <View style={styles.section}>
      {sash && (
        <View style={styles.sash}>
          <Promotion promotion={sash.title} sashColor={sash.colour} endDate={sash.endDate} />
        </View>
      )}
      {limit > 0 && (
        <>
          <View style={styles.limit}>
            <Icons.Flag color={LIMIT_COLOUR} />
            <Text weight="700" style={styles.limitText}>
              Stock Limit: <Text weight="700" style={styles.limitCount}>{`Max ${limit} per customer`}</Text>
            </Text>
          </View>
          <Divider />
        </>
      )}
      <SpacedRow>
        <Text weight="700" style={[styles.price, { color: content.priceColour }]}>
          R {formatPrice(content.price)}
        </Text>
        <QuantitySelector
          initialQuantity={quantity}
          min={1}
          max={limit > 0 ? limit : NO_LIMIT}
          disabled={!isAvailable}
          onChange={props.setQuantity}
        />
      </SpacedRow>
      {content.savings && (
        <Text weight="700" style={styles.savings}>
          {content.savings}
        </Text>
      )}
      <SpacedRow style={styles.ratingRow}>
        <Rating score={rating?.AverageOverallRating} ratings={rating?.TotalReviewCount} />
        {!!content.brand && (
          <Link onPress={props.onBrandPress} hitSlop={14} style={styles.brand}>
            <Text style={styles.brandText}>{content.brand}</Text>
          </Link>
        )}
      </SpacedRow>
      <Divider />
      {content.canBuyNow && (
        <>
          <SpacedRow>
            <Text style={styles.buyNow}>Pay immediately</Text>
            <Icons.ArrowRight />
            <BuyNowButton
              productCode={code}
              quantity={quantity}
              enable={isAvailable && !loadingCart}
              {...props.buyNowOrigin}
            />
          </SpacedRow>
          <Divider />
        </>
      )}
      {variants.length > 1 && (
        <>
          <ChoiceChips choices={variants} selected={code} onChoose={loadVariant} scrollsToSelected />
          <Divider />
        </>
      )}
      {units.length > 1 && (
        <>
          <ChoiceChips choices={units} selected={code} onChoose={loadVariant} />
          <Divider />
        </>
      )}
      <View style={styles.chips}>
        {content.licence && <DeliveryChip icon={<Icons.Terms />} text={content.licence} />}
        <DeliveryChip icon={<Icons.Terms />} text="Return policy" onPress={props.onReturnPolicyPress} />
      </View>
      <SupplierNotice seller={content.seller} isOnlineOnly={content.isOnlineOnly} />
      {content.isLiquor && (
        <InformationCard
          heading="Liquor age restrictions"
          body="You need to be over 18 years old to buy liquor products and will require the person receiving the order, to present their ID upon delivery."
          image={IMAGES.PRODUCT.LIQUOR_AGE_RESTRICTION}
        />
      )}
      {content.isFreeDelivery && (
        <View style={styles.freeDelivery}>
          <Icons.FreeDelivery width={40} height={40} />
          <Text style={styles.freeDeliveryText}>
            You get <Text weight="700">free delivery</Text> for this order
          </Text>
        </View>
      )}
      <Divider />
      {!!productCoupons?.length && (
        <>
          <SectionHeader
            title="Your available coupons"
            isOpen={props.showCouponInformation}
            onPress={props.onProductCouponsPress}
          />
          <CouponInformation productCoupons={productCoupons} showCouponInformation={props.showCouponInformation} />
          <Divider />
        </>
      )}
      {content.shipping && (
        <>
          <SectionHeader
            title="Shipping information"
            isOpen={props.showShippingInformation}
            onPress={props.onShippingInformationPress}
          />
          {content.shipping}
          <Divider />
        </>
      )}
      {content.information && (
        <>
          <SectionHeader
            title="Product Information"
            isOpen={props.showProductInformation}
            onPress={props.onProductInformationPress}
          />
          {content.information}
          {!props.showProductInformation && <Divider />}
        </>
      )}
      {hasSimilarItems && <SimilarItemsProducts productCode={code} />}
      {hasAlsoViewed && <ViewedAlsoViewedProducts productCode={code} />}
    </View>
  );
}

function SupplierNotice({ seller, isOnlineOnly }: { seller?: string; isOnlineOnly: boolean }) {
  if (!seller && !isOnlineOnly) return null;
  const text = !seller
    ? 'The Product can only be purchased online'
    : isOnlineOnly
      ? `The Product is Supplied by ${seller} and can only be purchased online`
      : `Supplied by ${seller}`;
  return <DeliveryChip icon={<Icons.BadgeCheck color={isOnlineOnly ? '#000000' : colours.link} />} text={text} />;
}

const LIMIT_COLOUR = '#6100FF';

const styles = StyleSheet.create({
  section: {
    paddingTop: 20,
    paddingHorizontal: 20,
    backgroundColor: colours.surface,
    boxShadow: '0 -2px 6px rgba(0, 0, 0, 0.05)',
  },
  sash: { marginTop: 10 },
  limit: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 10,
    borderRadius: radii.m,
    backgroundColor: '#E2D7FF',
  },
  limitText: { flexShrink: 1, fontSize: 14, color: LIMIT_COLOUR },
  limitCount: { color: colours.text },
  price: { flexShrink: 1, fontSize: 28, lineHeight: 34 },
  savings: { marginTop: 4, fontSize: 14, color: SAVINGS_COLOUR },
  ratingRow: { marginTop: 12 },
  brand: { marginLeft: 'auto' },
  brandText: { fontSize: 12, color: colours.link, textDecorationLine: 'underline' },
  buyNow: { fontSize: 15, color: colours.text },
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  freeDelivery: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 10,
    paddingHorizontal: 20,
    paddingVertical: 4,
    borderRadius: radii.s,
    backgroundColor: '#E8F3FF',
  },
  freeDeliveryText: { flexShrink: 1, fontSize: 13, color: colours.text },
});
