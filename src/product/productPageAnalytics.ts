import { firebaseAnalytics } from '@/platform/analytics/analytics';
import type { AnalyticsItem, CommerceEvents } from '@/platform/analytics/events';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Insider } from '@/platform/marketing/insider';
import type { BffOfferInfo } from './bundle/offerRecords';
import { bulkwiseAnalyticsHelper, getItemListIdParam } from './productAnalytics';
import { analyticsItemOf, marketingProductOf, type ProductFacts, stockStatusOf, tellOfAdd } from './productFacts';
import { isRecommendationSource, type ProductOrigin } from './productOrigin';
import type { BffItem } from './records';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    view_unavailable_product: undefined;
  }
}

/** How the shopper came to the page, and what the page is called. */
export interface PageOrigin extends ProductOrigin {
  page?: string;
  screen_name?: string;
}

const CURRENCY = 'ZAR';

export function tellOfPage(code: string, { page, screen_name, searchTerm }: PageOrigin) {
  const search = searchTerm ? ` searchTerm=${searchTerm}` : '';
  firebaseAnalytics.setPage(page || 'Product', screen_name || `productCode=${code}${search}`);
}

/** The search as it was made, or the recent one that the shopper picked again. */
export function searchContextOf({ suggested, overlayClickValue, searchTerm, ...origin }: ProductOrigin) {
  if (suggested) {
    return {
      search_term: overlayClickValue,
      search_type: 'suggested',
      search_term_length: overlayClickValue?.split(' ').length,
      search_dropdown_position: 'last search',
      search_dropdown_category: 'last search',
      search_dropdown_selected: overlayClickValue,
    };
  }
  const position = origin.search_dropdown_position;
  return {
    search_term: searchTerm,
    search_type: origin.search_type,
    search_term_length: undefined,
    search_dropdown_position: position === undefined ? undefined : String(position),
    search_dropdown_category: origin.search_dropdown_category,
    search_dropdown_selected: undefined,
  };
}

/** What the shopper picked in the search overlay, for an add. */
function selectedSuggestionOf(origin: ProductOrigin, categories: ProductFacts['categories'] = []) {
  if (origin.suggested) return origin.overlayClickValue;
  switch (origin.search_type) {
    case 'Suggested':
    case 'overlay_product':
      return origin.overlayClickValue;
    case 'overlay_category':
      return categories[0];
    default:
      return undefined;
  }
}

const isFromCartRow = ({ item_list_id: list }: ProductOrigin) =>
  FeatureFlagStore.getInstance().isCartRecommendationEnabled() && !!list?.includes('P13NCartRecommendationCarousel');

function isFromP13nCarousel(origin: ProductOrigin): boolean {
  const flags = FeatureFlagStore.getInstance();
  const list = origin.item_list_id ?? '';
  return (
    (flags.isViewedAlsoViewedEnabled() && list.includes('viewedAlsoViewedCarousel')) ||
    (flags.isSimilarItemsEnabled() && list.includes('similarItemsCarousel')) ||
    isFromCartRow(origin)
  );
}

export function getItemListIdForP13nCarousels(origin: ProductOrigin): string | undefined {
  return isFromP13nCarousel(origin) ? getItemListIdParam(origin.strategy_id, origin.placement_id) : origin.item_list_id;
}

export function getEventLevelParamForP13nCarousels(origin: ProductOrigin) {
  if (!isFromP13nCarousel(origin)) return {};
  return {
    page_type: 'PDP',
    list_name: origin.item_list_name,
    p13n_strategy: origin.strategy_id,
    placement_id: origin.placement_id,
    ...(isFromCartRow(origin) && { list_item_count: origin.list_item_count }),
  };
}

/** Sent again with each change of the quantity. */
export function tellOfView(facts: ProductFacts, origin: PageOrigin, isGatewayItem: boolean) {
  const { page, screen_name, searchTerm, search_results_total } = origin;
  firebaseAnalytics.logViewItem({
    ...getEventLevelParamForP13nCarousels(origin),
    page,
    screen_name,
    currency: CURRENCY,
    value: facts.price || 0,
    ...(isGatewayItem ? { ...searchContextOf(origin), search_results_total } : { search_term: searchTerm }),
    item_stock_status: stockStatusOf(facts),
    items: [
      analyticsItemOf(facts, {
        item_list_id: getItemListIdForP13nCarousels(origin),
        item_list_name: origin.item_list_name,
      }),
    ],
  });
}

export function tellOfVisit(facts: ProductFacts, regularPrice: number | undefined) {
  const visited = marketingProductOf(facts, regularPrice);
  if (visited) Insider.visitProductDetailPage(visited);
}

/** The product with the quantity that goes, or may go, into the trolley. */
export function trolleyItemOf(facts: ProductFacts | undefined, origin: ProductOrigin, quantity: number): AnalyticsItem {
  const isRecommended = isRecommendationSource(origin.source);
  return {
    ...analyticsItemOf(facts, {
      item_list_id: isRecommended ? getItemListIdForP13nCarousels(origin) : origin.item_list_id,
      item_list_name: origin.item_list_name,
    }),
    price: facts?.price,
    quantity,
    item_variant: facts?.variant,
  };
}

export interface AddedProduct {
  /** Absent when the shop has not yet told of the product. */
  facts: ProductFacts | undefined;
  origin: ProductOrigin;
  quantity: number;
  total: number;
  cartCode: string | undefined;
  /** The sash of the deal that the add completed. */
  dealName?: string;
  pageType: string | undefined;
}

export function tellOfAddedProduct(added: AddedProduct) {
  const { facts, origin, quantity, total, cartCode, dealName, pageType } = added;
  const isRecommended = isRecommendationSource(origin.source);
  const search = searchContextOf(origin);
  const event: CommerceEvents['add_to_cart'] = {
    page_type: pageType,
    list_name: origin.list_name,
    cart_id: cartCode,
    currency: CURRENCY,
    ...search,
    search_results_total: origin.search_results_total,
    module_type: origin.module_type,
    value: total,
    index: origin.index,
    add_to_cart_type: 'add to cart',
    promotion_id: facts?.promotionId,
    promotion_name: facts?.promotionName,
    search_dropdown_selected: selectedSuggestionOf(origin, facts?.categories),
    ...(isRecommended
      ? {
          p13n_strategy: origin.strategy_id,
          placement_id: origin.placement_id,
          list_item_count: origin.list_item_count,
          carousal_position: origin.source === 'cartRecommendation' ? origin.carousal_position : 1,
          volume_of_trolley: quantity,
        }
      : { category_level: origin.category_level, category_name: origin.category_name }),
    ...origin.availabilityDataForAnalytics,
    items: [trolleyItemOf(facts, origin, quantity)],
  };
  firebaseAnalytics.logAddToCart(event);
  if (dealName && !isRecommended) bulkwiseAnalyticsHelper.logAddDealEvent('PDP', dealName, event);
  if (facts) tellOfAdd(facts, quantity, total);
}

/** The key of the item's first mix-and-match sash. */
export function dealNameOf(item: BffItem, offers: readonly BffOfferInfo[] | undefined): string | undefined {
  if (!offers?.length) return undefined;
  const intelligent = FeatureFlagStore.getInstance().isIntelligentSashEnabled();
  return (item.itemDetails.itemInfo.sashOverlays ?? [])
    .filter(({ offerType }) => offerType === 'M')
    .map(({ sashType, promotion }) => (intelligent ? sashType : promotion))
    .find((key) => key?.toLowerCase().includes('bulk'));
}
