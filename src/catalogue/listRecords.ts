/*
 * Shapes that the product lists share: the common reply, its facets and sorts, the parts of a
 * query and the context for analytics. All but `FilterType` are types and vanish at run time.
 */
import type { UrlTransformResult } from '@/navigation/links';
import type { ProductSummary } from '@/product/productSummary';

export interface FacetValue {
  count: number;
  name: string;
  selected: boolean;
  /** `query.query.value` is the whole listing query that results from toggling this value. */
  query: { query: { value: string }; url: string };
  /**
   * Set by `setFacets` on chosen price steps, which move to the "Selected" group and lose sight of
   * their facet's code there.
   */
  isPrice?: boolean;
}

export interface Facet {
  code: string;
  name: string;
  category: boolean;
  priority: number;
  visible: boolean;
  values: FacetValue[];
  topValues?: FacetValue[];
  lowerLimit?: number;
  upperLimit?: number;
  seeAllActive?: boolean;
}

export interface SortOption {
  code: string;
  name: string;
  selected: boolean;
}

export interface Pagination {
  currentPage?: number;
  pageSize?: number;
  totalPages?: number;
  totalResults?: number;
  /** Where the next page starts, from back ends that count products and not pages. */
  offset?: number;
}

export interface SpellData {
  correctedTerm?: string;
  originalTerm?: string;
  suggestion?: string;
  spellType?: 'SPELL_SUGGESTION' | 'AUTOCORRECT';
}

/** What every back end's listing is turned into. */
export interface ProductListResponse {
  products: ProductSummary[];
  facets: Facet[];
  sorts: SortOption[];
  pagination: Pagination;
  spellData?: SpellData;
  redirectUrl?: string;
  keywordTransform?: UrlTransformResult | null;
  /**
   * The gateway's conversion leaves this out, so its caller has to add it.
   */
  stopLoadingMoreProducts: boolean;
}

export interface ProductListParams {
  query: string;
  currentPage?: number;
  category?: string;
  suggested?: boolean;
}

/**
 * These strings go out as `filter_type`, and `logFilterEvent` compares with 'promo_toggle'
 * literally.
 */
export const FilterType = {
  filter: 'filter',
  promoToggle: 'promo_toggle',
  clearFilter: 'filter_clear_all',
  sort: 'sort',
} as const;

export type FilterTypeValue = (typeof FilterType)[keyof typeof FilterType];

export interface ListingGaContext {
  categoryFull?: string;
  searchType?: string;
  overlayClickValue?: string;
  filterType?: FilterTypeValue;
  promoToggleActive?: boolean;
  moduleType?: string;
  searchDropdownPosition?: number;
  suggestionServiceType?: string;
}

export interface QueryFilter {
  /**
   * Camel case, as in the query; `createFilters` changes it for the gateway.
   */
  filter_term: string;
  value: string;
}

export interface ListingQueryParts {
  searchTerm: string;
  /**
   * In the query's order, one entry for each value, so a facet may occur repeatedly.
   */
  filters: QueryFilter[];
  sort?: string;
}
