import { drawerStackService } from '@/navigation/drawerStack';
import { pushToFullPagePDP } from '@/navigation/navigation';
import type { GaParams } from '@/navigation/routes';
import { FeatureFlagStore } from '@/platform/featureFlags';
import type { ProductSummary } from './productSummary';
import { inStock } from './tileRules';

/** The rows that recommend products to one shopper; they report more to analytics than other lists. */
const RECOMMENDATION_SOURCES = ['viewedAlsoViewed', 'similarItems', 'cartRecommendation'] as const;

export type RecommendationSource = (typeof RECOMMENDATION_SOURCES)[number];

export const isRecommendationSource = (source: string | undefined): source is RecommendationSource =>
  RECOMMENDATION_SOURCES.some((each) => each === source);

/** Where the shopper met the product, as analytics hear it from the pages that the tile opens. */
export interface ProductOrigin {
  source?: string;
  searchTerm?: string;
  suggested?: boolean;
  overlayClickValue?: string;
  /** The tile's place in its collection, from 0; among the search's suggestions "overlay_0". */
  index?: number | string;
  search_type?: string;
  module_type?: string;
  page_type?: string;
  search_results_total?: number;
  search_dropdown_position?: number | string;
  search_dropdown_category?: string;
  category?: string;
  category_level?: string;
  category_name?: string;
  item_list_id?: string;
  item_list_name?: string;
  list_name?: string;
  list_item_count?: number;
  strategy_id?: string;
  placement_id?: string;
  item_index?: number;
  carousal_position?: number;
  fromCart?: boolean;
  availabilityDataForAnalytics?: object;
}

export interface HostPage {
  page?: string;
  screen_name?: string;
}

export interface ProductPageParameters extends ProductOrigin {
  productCode: string;
  name?: string;
  ga?: GaParams;
}

export interface QuickAddParameters extends ProductOrigin {
  item: ProductSummary;
  promotion_name?: string;
  promotion_id?: string;
  ga?: GaParams;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    Product: ProductPageParameters;
    FullPagePdp: ProductPageParameters;
    QuickAddToTrolleyDrawer: QuickAddParameters;
  }
}

declare module '@/navigation/drawerStack' {
  interface DrawerProps {
    Product: ProductPageParameters;
    QuickAddToTrolley: { route: { params: QuickAddParameters } };
  }
}

/** On a page of its own, or in the bottom sheet: a feature flag decides. */
export function openProduct(parameters: ProductPageParameters) {
  if (FeatureFlagStore.getInstance().getFullPagePDPEnabled()) pushToFullPagePDP(parameters);
  else drawerStackService.openDrawer('Product', parameters);
}

const pick = <Key extends keyof ProductOrigin>(origin: ProductOrigin, ...names: Key[]) =>
  Object.fromEntries(names.map((name) => [name, origin[name]])) as Pick<ProductOrigin, Key>;

const always = (origin: ProductOrigin) =>
  pick(
    origin,
    'source',
    'searchTerm',
    'suggested',
    'overlayClickValue',
    'index',
    'search_type',
    'module_type',
    'item_list_name',
    'item_list_id',
    'list_name',
    'availabilityDataForAnalytics',
  );

const ofRecommendation = (origin: ProductOrigin) =>
  pick(origin, 'fromCart', 'strategy_id', 'placement_id', 'list_item_count');

const ofSearchAndCategory = (origin: ProductOrigin) =>
  pick(
    origin,
    'search_results_total',
    'search_dropdown_position',
    'search_dropdown_category',
    'category_level',
    'category_name',
  );

const pageOf = (item: ProductSummary, host: HostPage | undefined) => ({
  page: host?.page,
  screen_name: host?.screen_name ?? item.name,
});

export function productPageParameters(
  item: ProductSummary,
  origin: ProductOrigin,
  host: HostPage | undefined,
): ProductPageParameters {
  const ga = pageOf(item, host);
  return {
    productCode: item.code,
    ...always(origin),
    ...ofRecommendation(origin),
    ...ofSearchAndCategory(origin),
    ...pick(origin, 'carousal_position', 'page_type'),
    ga: origin.source === 'cartRecommendation' ? { ...ga, page: 'Product' } : ga,
  };
}

export function quickAddParameters(
  item: ProductSummary,
  origin: ProductOrigin,
  host: HostPage | undefined,
): QuickAddParameters {
  const { source, carousal_position } = origin;
  const sash = inStock(item) ? item.sashOverlay : undefined;
  return {
    item,
    ...always(origin),
    ...pick(origin, 'category'),
    ...(isRecommendationSource(source)
      ? {
          ...ofRecommendation(origin),
          ...pick(origin, 'item_index'),
          carousal_position: source === 'cartRecommendation' ? carousal_position : 1,
          page_type: 'Carousel',
        }
      : { ...ofSearchAndCategory(origin), ...pick(origin, 'page_type') }),
    promotion_name: sash?.title || undefined,
    promotion_id: sash?.promotion || undefined,
    ga: pageOf(item, host),
  };
}
