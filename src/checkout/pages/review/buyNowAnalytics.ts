import type { BuyNowOrigin } from '@/cart/BuyNowButton';
import { getDiscountObject } from '@/cart/cartAnalytics';
import type { CheckoutCart } from '@/checkout/records';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import type { ProductJourney } from '@/platform/analytics/events';
import { getItemListIdParam } from '@/product/productAnalytics';
import { isRecommendationSource } from '@/product/productOrigin';
import type { ProductCategoryLevel } from '@/product/records';

const LAST_SEARCH = 'last search';

function chosenSuggestion({ search_type, overlayClickValue }: BuyNowOrigin, levels: ProductCategoryLevel[] = []) {
  if (search_type === 'Suggested' || search_type === 'overlay_product') return overlayClickValue;
  if (search_type !== 'overlay_category') return undefined;
  return levels.find(({ categorylevel }) => categorylevel === 'Level1')?.name;
}

function fromRecommendation(origin: BuyNowOrigin, quantity: number | undefined): ProductJourney {
  const { p13n_strategy, placement_id, list_item_count, carousal_position = 1 } = origin;
  return { p13n_strategy, placement_id, list_item_count, carousal_position, volume_of_trolley: quantity };
}

function fromSearch(origin: BuyNowOrigin): ProductJourney {
  const { searchTerm, search_results_total, search_dropdown_position, search_dropdown_category } = origin;
  if (!origin.suggested) return { search_results_total, search_dropdown_position, search_dropdown_category };
  return {
    search_results_total,
    search_term_length: searchTerm?.split(' ').filter(Boolean).length,
    search_dropdown_selected: searchTerm,
    search_dropdown_position: LAST_SEARCH,
    search_dropdown_category: LAST_SEARCH,
  };
}

/** Buying at once counts as an add to the trolley and as the beginning of a checkout. */
export function logBuyNow(cart: CheckoutCart, origin: BuyNowOrigin): void {
  const entry = cart.consignmentsForDeliver?.[0]?.entries?.[0]?.orderEntry;
  if (!entry) return;
  const { product, quantity } = entry;
  const amount = { cart_id: cart.code, currency: 'zar', value: cart.subTotal?.value };
  const item = { item_id: product?.code, quantity, item_name: product?.name, price: product?.price?.value };
  const isRecommended = isRecommendationSource(origin.source);

  if (origin.source === 'cartRecommendation') firebaseAnalytics.setPage('Product', 'Product');
  firebaseAnalytics.logAddToCart({
    ...amount,
    add_to_cart_type: 'buy now',
    page_type: 'PDP',
    list_name: origin.list_name,
    search_term: origin.searchTerm,
    search_type: origin.search_type,
    search_dropdown_selected: chosenSuggestion(origin, product?.productCategoryLevels),
    module_type: origin.module_type,
    index: origin.index,
    promotion_id: product?.sashOverlay?.promotion,
    promotion_name: product?.sashOverlay?.title,
    category_level: origin.categoryLevel,
    category_name: origin.categoryName,
    ...(isRecommended ? fromRecommendation(origin, quantity) : fromSearch(origin)),
    ...origin.availablityDataForAnalytics,
    items: [
      {
        ...item,
        item_list_name: origin.item_list_name,
        ...(isRecommended && { item_list_id: getItemListIdParam(origin.p13n_strategy, origin.placement_id) }),
      },
    ],
  });
  firebaseAnalytics.logBeginCheckout({
    ...amount,
    checkout_flow_type: 'buy_now',
    coupon_discount: cart.voucherDiscountValue?.value,
    ...getDiscountObject(cart.staffPensionerDiscount),
    items: [{ ...item, ...getDiscountObject(entry.staffPensionerDiscount, true) }],
  });
}
