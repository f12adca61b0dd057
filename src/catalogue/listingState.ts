import type { ProductSummary } from '@/product/productSummary';
import type { AvailabilityData } from './listingAnalytics';
import type { FacetState } from './listingFacets';
import type { Pagination, SortOption, SpellData } from './listRecords';
import { initialQuery } from './listingQuery';
import type { ProductListRouteParams, QuickLink } from './listingRoute';

/** The chosen price range: its label, and its steps from the first to the one after the last. */
export interface PriceRange {
  /** "" when none is chosen. */
  priceFilterValues: string;
  minIndex?: number;
  maxIndex?: number;
}

export const ANY_PRICE: PriceRange = { priceFilterValues: '', minIndex: undefined, maxIndex: undefined };

/** All that a list page shows. */
export interface ListingState extends FacetState, PriceRange {
  title?: string;
  category?: string;
  quicklinks: readonly QuickLink[];
  activeQuicklink: number;
  /** The first page; the list itself keeps the further ones. */
  products: ProductSummary[];
  sorts: SortOption[];
  pagination: Pagination;
  /** A first page is on its way: nothing that would ask for another one takes a tap. */
  isLoadingInitialProducts: boolean;
  hasFailed: boolean;
  stopLoadingMoreProducts: boolean;
  /** Empty when the shop has nothing to say about the spelling. */
  didYouMean: SpellData;
  /** Where the first reply came from; "" before it. */
  baseURL: string;
  availabilityDataForAnalytics: AvailabilityData;
  /** What the list shows and pages with. */
  activeSearchQuery: string;
  /** What the filter panel has made of it since it was opened. */
  tempSearchQuery: string;
  isFilterDrawerOpen: boolean;
  promoToggleActive: boolean;
  /** The price slider is to move its handles back to the range. */
  resetSliderHandles: boolean;
}

export function openingState(params: ProductListRouteParams): ListingState {
  const query = initialQuery(params);
  return {
    title: params.title,
    category: params.category,
    quicklinks: params.quicklinks ?? [],
    activeQuicklink: params.activeQuicklink ?? 0,
    products: [],
    sorts: [],
    pagination: {},
    isLoadingInitialProducts: true,
    hasFailed: false,
    stopLoadingMoreProducts: false,
    didYouMean: {},
    baseURL: '',
    availabilityDataForAnalytics: {},
    activeSearchQuery: query,
    tempSearchQuery: query,
    isFilterDrawerOpen: false,
    promoToggleActive: false,
    resetSliderHandles: false,
    facets: [],
    removedFacets: [],
    initialPriceFilters: [],
    hidePromoToggle: true,
    ...ANY_PRICE,
  };
}

/** What a refinement changes before its reply is there, and what comes back when it fails or is cancelled. */
export type Reversible = Pick<
  ListingState,
  'promoToggleActive' | 'hidePromoToggle' | 'activeQuicklink' | keyof PriceRange
>;

export function reversibleOf(state: ListingState): Reversible {
  const { promoToggleActive, hidePromoToggle, activeQuicklink, priceFilterValues, minIndex, maxIndex } = state;
  return { promoToggleActive, hidePromoToggle, activeQuicklink, priceFilterValues, minIndex, maxIndex };
}
