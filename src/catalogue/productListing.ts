import { BehaviorSubject } from 'rxjs';
import { drawerStackService } from '@/navigation/drawerStack';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { failureOf } from '@/platform/api/failure';
import { CONFIG } from '@/platform/config';
import { Insider } from '@/platform/marketing/insider';
import type { Published } from '@/platform/useSubject';
import { attachRatingProducts } from '@/product/attachRatingProducts';
import type { ProductSummary } from '@/product/productSummary';
import { type AvailabilityData, availabilityLabel, GA_SEARCH, spellCorrectionOf } from './listingAnalytics';
import { isPromotion, setFacets } from './listingFacets';
import {
  decodeEscapes,
  initialQuery,
  quickLinkQuery,
  sortedBy,
  withoutPrices,
  withoutPromotions,
  withPrices,
  withPromotions,
} from './listingQuery';
import { type ProductListRouteParams, type QuickLink, redirectOf } from './listingRoute';
import { ANY_PRICE, type ListingState, openingState, type Reversible, reversibleOf } from './listingState';
import { FilterType, type FilterTypeValue, type ListingGaContext } from './listRecords';
import { type ListingReply, ProductListService } from './productListService';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    listingPageView: {
      page_type: 'PLP';
      list_name: 'PLP';
      category_name: string;
      category_level?: string;
      result_count: number;
    } & AvailabilityData;
  }
}

interface ListingOptions {
  /** Takes the place of the page that the listing belongs to. */
  onRedirect: (params: ProductListRouteParams) => void;
  /** What has to be there before the first products are asked for. It never fails. */
  prepare?: () => Promise<void>;
  /** Only words that lead to other words are followed, none that lead to a category. */
  followsSearchesOnly?: boolean;
  /** Tells analytics how shoppers use the filter for what is in stock. */
  reportsAvailability?: boolean;
}

/** A start of the list: what is asked for, and what of the page changes with its reply. */
interface Start {
  query: string;
  filterType?: FilterTypeValue;
  category?: string;
  /** Takes the place of what the page knows, before the reply's facets are taken over. */
  fields?: Partial<ListingState>;
  /** The products are shown together with their ratings, not before. */
  waitsForRatings?: boolean;
}

type Outcome = 'shown' | 'failed' | 'overtaken';

/** The switch's knob has arrived by then. */
const PROMO_TOGGLE_MS = 110;

/** What a page with a list of products shows, and all that a shopper does there. Each page has its own. */
export class ProductListing {
  readonly searchService = new ProductListService();
  private readonly _state: BehaviorSubject<ListingState>;
  readonly state$: Published<ListingState>;
  /** Starts are numbered: what arrives for an older one changes nothing. */
  private started = 0;
  private priceRequest = 0;
  private waitingPrice: (() => void) | undefined;
  private promoTimer: ReturnType<typeof setTimeout> | undefined;
  /** What the list begins with: its own query, or that of the chosen quick link. */
  private firstQuery: string;
  /** What "Try again" asks for: the first list, a quick link that never came, or the list as it was. */
  private retry: () => Promise<unknown> = () => this.loadInitialData();
  /** What "Cancel" in the filter panel goes back to; none while the list that the panel was opened over is awaited. */
  private beforeFilters: (Reversible & { query: string }) | undefined;

  constructor(
    private readonly params: ProductListRouteParams,
    private readonly options: ListingOptions,
  ) {
    this._state = new BehaviorSubject(openingState(params));
    this.state$ = this._state;
    this.firstQuery = initialQuery(params);
  }

  private get state(): ListingState {
    return this._state.value;
  }

  private patch(fields: Partial<ListingState>): void {
    this._state.next({ ...this.state, ...fields });
  }

  async loadInitialData(): Promise<void> {
    const number = (this.started += 1);
    const { params, options } = this;
    this.tellOrigin();
    this.patch({ isLoadingInitialProducts: true, hasFailed: false });
    await options.prepare?.();
    if (number !== this.started) return;
    try {
      const query = this.firstQuery;
      const reply = await this.ask({ query, category: params.category }, 0);
      if (number !== this.started) return;
      const redirect = this.redirectIn(reply);
      if (redirect) {
        options.onRedirect(redirect);
        return;
      }
      const { pagination, spellData } = reply.data;
      GA_SEARCH.search_results_total = pagination.totalResults ?? 0;
      GA_SEARCH.page_type = params.category ? 'Category' : 'Search Results';
      const baseURL = reply.config.baseURL ?? '';
      const knowsSpelling = baseURL === CONFIG.ksv.baseURL || this.searchService.isBFFResponse(reply);
      await this.take(reply, { query }, number, {
        baseURL,
        ...(spellData && !params.banner && knowsSpelling && { didYouMean: spellData }),
      });
      const availabilityDataForAnalytics = this.searchService.getAvailabilityDataForAnalytics(this.state.facets);
      this.logListingPageView(this.state.products.length, this.state.title, availabilityDataForAnalytics);
      this.patch({ availabilityDataForAnalytics });
    } catch (error) {
      this.fail(error, number);
    }
  }

  reload(): void {
    if (!this.state.isLoadingInitialProducts) void this.retry();
  }

  async onQuicklinkPress(index: number): Promise<void> {
    const link = this.state.quicklinks[index];
    if (this.state.isLoadingInitialProducts || !link) return;
    this.patch({ activeQuicklink: index, promoToggleActive: false, hidePromoToggle: true, isFilterDrawerOpen: false });
    const prefix = this.params.ga?.prefix;
    if (prefix) {
      firebaseAnalytics.setPage('PLP', `${prefix} ${link.title ?? ''}`);
      Insider.visitListingPage(taxonomyOf(prefix, link.title));
    }
    this.retry = () => this.loadQuicklink(link);
    await this.retry();
  }

  private async loadQuicklink(link: QuickLink): Promise<void> {
    const { title, category } = link;
    const query = quickLinkQuery(link);
    // With nothing hidden, the reply counts as the first one of a list.
    const fields = { title, category, removedFacets: [], initialPriceFilters: [], ...ANY_PRICE };
    // Whatever the shopper does after a failure is meant for the link's list, too.
    const fallback = { ...fields, facets: [], activeSearchQuery: query, tempSearchQuery: query };
    const outcome = await this.start({ query, category, filterType: FilterType.filter, fields }, { fallback });
    if (outcome !== 'overtaken') this.firstQuery = query;
    if (outcome === 'shown') this.logListingPageView(this.state.products.length, title);
  }

  onSortSelect(code: string): void {
    if (this.state.isLoadingInitialProducts) return;
    drawerStackService.closeDrawer();
    void this.start({ query: sortedBy(this.state.activeSearchQuery, code), filterType: FilterType.sort });
  }

  openFilterDrawer(): void {
    if (this.state.isFilterDrawerOpen) return;
    drawerStackService.closeDrawer();
    this.beforeFilters = this.state.isLoadingInitialProducts ? undefined : this.shownList();
    this.patch({ isFilterDrawerOpen: true, tempSearchQuery: this.state.activeSearchQuery });
  }

  /** Asks for nothing: the list behind the panel shows what was chosen. The same when the panel is pulled down. */
  applyFilter(): void {
    if (!this.state.isFilterDrawerOpen) return;
    this.patch({ isFilterDrawerOpen: false, activeSearchQuery: this.state.tempSearchQuery });
  }

  /** Back to the list as it was when the panel was opened. */
  cancelFilter(): void {
    if (!this.state.isFilterDrawerOpen) return;
    this.waitingPrice = undefined;
    if (!this.beforeFilters) return this.patch({ isFilterDrawerOpen: false });
    const { query, ...before } = this.beforeFilters;
    const { isLoadingInitialProducts, hasFailed, tempSearchQuery } = this.state;
    this.patch({ isFilterDrawerOpen: false, ...before });
    // A list that has not changed stays where the shopper was in it.
    if (tempSearchQuery === query && !isLoadingInitialProducts && !hasFailed) return;
    void this.start({ query, filterType: FilterType.filter });
  }

  /** A tap on a value: `toggle` is the query that the reply names for it. */
  onFilterSelect(toggle: string, selected: boolean, name: string, facetName: string): void {
    if (this.state.isLoadingInitialProducts) return;
    if (this.options.reportsAvailability) logAvailabilityFilterInteraction(selected, facetName, name);
    const before = reversibleOf(this.state);
    if (isPromotion(name)) this.patch({ promoToggleActive: false });
    void this.start({ query: decodeEscapes(toggle), filterType: FilterType.filter }, { fallback: before });
  }

  onTogglePromoFilter(): void {
    const { isLoadingInitialProducts, promoToggleActive, activeSearchQuery, facets } = this.state;
    if (isLoadingInitialProducts) return;
    const before = reversibleOf(this.state);
    const query = promoToggleActive ? withoutPromotions(activeSearchQuery) : withPromotions(activeSearchQuery, facets);
    // From now on nothing else starts, but the list stays until the switch has moved.
    this.patch({ promoToggleActive: !promoToggleActive, isLoadingInitialProducts: true });
    this.promoTimer = setTimeout(
      () => void this.start({ query, filterType: FilterType.promoToggle }, { fallback: before }),
      PROMO_TOGGLE_MS,
    );
  }

  /** A new range takes the place of one that is still asked for, and waits for anything else that is. */
  handlePriceFilter(
    pairs: readonly string[],
    label: string,
    minIndex: number,
    maxIndex: number,
    hasWaited = false,
  ): void {
    if (this.state.isLoadingInitialProducts) {
      if (this.priceRequest !== this.started) {
        this.waitingPrice = () => this.handlePriceFilter(pairs, label, minIndex, maxIndex, true);
        return;
      }
      this.searchService.controller?.abort();
    }
    const query = withPrices(this.state.tempSearchQuery, pairs);
    const fields = { priceFilterValues: label, minIndex, maxIndex };
    const request = this.start({ query, filterType: FilterType.filter, fields });
    this.priceRequest = this.started;
    void request.then((outcome) => {
      if (outcome === 'failed' || (outcome === 'shown' && hasWaited)) this.patch({ resetSliderHandles: true });
    });
  }

  clearPriceFilters(): void {
    const { isLoadingInitialProducts, isFilterDrawerOpen, tempSearchQuery, activeSearchQuery } = this.state;
    if (isLoadingInitialProducts) return;
    const before = reversibleOf(this.state);
    this.patch(ANY_PRICE);
    const query = withoutPrices(isFilterDrawerOpen ? tempSearchQuery : activeSearchQuery);
    void this.start({ query, filterType: FilterType.filter }, { fallback: before, movesHandles: true });
  }

  onClearFilters(): void {
    if (this.state.isLoadingInitialProducts) return;
    const before = reversibleOf(this.state);
    this.patch({ ...ANY_PRICE, promoToggleActive: false });
    const start = { query: this.firstQuery, filterType: FilterType.clearFilter, waitsForRatings: true };
    void this.start(start, { fallback: before, movesHandles: true });
  }

  seeAllClicked(code: string): void {
    this.patch({
      facets: this.state.facets.map((facet) =>
        facet.code === code ? { ...facet, seeAllActive: !facet.seeAllActive } : facet,
      ),
    });
  }

  /** The slider tells that its handles are back. */
  readonly setResetSliderHandles = () => this.patch({ resetSliderHandles: false });

  /** A further page's products. Fails while there is none to be had, and may be asked again. */
  readonly loadMore = async (page: number): Promise<ProductSummary[]> => {
    const number = this.started;
    const { isLoadingInitialProducts, isFilterDrawerOpen, products, stopLoadingMoreProducts } = this.state;
    if (isLoadingInitialProducts || isFilterDrawerOpen || products.length === 0 || stopLoadingMoreProducts) {
      throw new Error('Could not load more products');
    }
    const { category, activeSearchQuery: query } = this.state;
    const reply = await this.ask({ query, category }, page);
    const further = await rated(reply.data.products);
    if (number !== this.started) throw new Error('Could not load more products');
    const { facets, stopLoadingMoreProducts: isLast } = reply.data;
    this.patch({
      stopLoadingMoreProducts: isLast,
      ...(facets.length > 0 && setFacets(facets, this.state, this.params.removeFacet)),
    });
    return further;
  };

  /** The page came to the front, also for the first time. */
  tellFocus(): void {
    const { baseURL, didYouMean } = this.state;
    if (baseURL) {
      const correction = baseURL === CONFIG.ksv.baseURL ? spellCorrectionOf(didYouMean) : {};
      if (baseURL === CONFIG.ksv.baseURL && this.params.isSuggestion) correction.spelltermtype = 'suggestion';
      if (correction.spelltermtype) GA_SEARCH.search_type = `text_${correction.spelltermtype}`;
      firebaseAnalytics.setDidYouMeanData(correction);
    }
    const { quicklinks, activeQuicklink = 0, ga } = this.params;
    if (ga?.prefix) Insider.visitListingPage(taxonomyOf(ga.prefix, quicklinks?.[activeQuicklink]?.title));
  }

  /** The page is gone; what still arrives changes nothing. */
  close(): void {
    this.started += 1;
    this.waitingPrice = undefined;
    clearTimeout(this.promoTimer);
    if (!firebaseAnalytics.suggestionTapped) firebaseAnalytics.setDidYouMeanData({});
  }

  private resetProducts(): void {
    this.searchService.resetOffset();
    this.patch({ products: [], pagination: {}, isLoadingInitialProducts: true, hasFailed: false });
  }

  /** Begins the list anew. `fallback` is what the page takes up when that fails, mostly what it was before. */
  private async start(
    start: Start,
    { fallback, movesHandles = false }: { fallback?: Partial<ListingState>; movesHandles?: boolean } = {},
  ): Promise<Outcome> {
    const number = (this.started += 1);
    this.resetProducts();
    let outcome: Outcome;
    try {
      const reply = await this.ask({ category: this.state.category, ...start }, 0);
      outcome = (await this.take(reply, start, number)) ? 'shown' : 'overtaken';
    } catch (error) {
      outcome = this.fail(error, number, fallback) ? 'failed' : 'overtaken';
    }
    if (outcome === 'overtaken') return outcome;
    if (movesHandles) this.patch({ resetSliderHandles: true });
    const next = this.waitingPrice;
    this.waitingPrice = undefined;
    next?.();
    return outcome;
  }

  private ask({ query, category, filterType }: Start, currentPage: number) {
    const { params } = this;
    const gaInfo: ListingGaContext = {
      categoryFull: params.categoryFull,
      searchType: params.search_type,
      overlayClickValue: params.searchTerm,
      filterType,
      moduleType: params.module_type,
      searchDropdownPosition: params.suggestionIndex,
      suggestionServiceType: params.suggestionServiceType,
      ...(filterType === FilterType.promoToggle && { promoToggleActive: this.state.promoToggleActive }),
    };
    const { typed, suggested } = params;
    return this.searchService.getProductList({ query, currentPage, category, suggested }, typed, gaInfo);
  }

  /** Shows the reply, unless the list has begun anew since: then it is false. */
  private async take(
    reply: ListingReply,
    { query, fields, waitsForRatings }: Start,
    number: number,
    more: Partial<ListingState> = {},
  ): Promise<boolean> {
    const { products, facets, sorts, pagination, stopLoadingMoreProducts } = reply.data;
    const ratings = rated(products);
    const shown = waitsForRatings ? await ratings : products;
    if (number !== this.started) return false;

    const state = { ...this.state, ...fields, ...more };
    this.patch({
      ...state,
      ...setFacets(facets, state, this.params.removeFacet),
      products: shown,
      sorts,
      pagination,
      stopLoadingMoreProducts,
      isLoadingInitialProducts: false,
      tempSearchQuery: query,
      ...(!(state.isFilterDrawerOpen && this.beforeFilters) && { activeSearchQuery: query }),
    });
    this.beforeFilters ??= this.shownList();
    this.retry = () => this.start({ query: this.state.activeSearchQuery });
    if (!waitsForRatings) {
      void ratings.then((withRatings) => {
        if (number === this.started && this.state.products === products) this.patch({ products: withRatings });
      });
    }
    return true;
  }

  private fail(error: unknown, number: number, fallback?: Partial<ListingState>): boolean {
    if (number !== this.started) return false;
    console.log('Product list', failureOf(error));
    this.patch({ ...fallback, isLoadingInitialProducts: false, hasFailed: true });
    this.beforeFilters ??= this.shownList();
    return true;
  }

  private shownList() {
    return { query: this.state.activeSearchQuery, ...reversibleOf(this.state) };
  }

  private redirectIn({ data: { keywordTransform } }: ListingReply): ProductListRouteParams | undefined {
    const { params, options } = this;
    if (params.isRedirect || (options.followsSearchesOnly && keywordTransform?.type !== 'search')) return undefined;
    const target = redirectOf(keywordTransform);
    if (!target) return undefined;
    const { searchTerm, suggested, search_type, typed, module_type, suggestionIndex, suggestionServiceType } = params;
    const origin = { searchTerm, suggested, search_type, typed, module_type, suggestionIndex, suggestionServiceType };
    return { ...target, ...origin, isRedirect: true, title: target.title ?? params.title };
  }

  /** What the list's tiles and its requests tell analytics of how the shopper came here. */
  private tellOrigin(): void {
    const { typed, searchTerm, title, search_type, module_type, suggested, ...route } = this.params;
    Object.assign(GA_SEARCH, {
      query: typed,
      searchTerm: typed || suggested ? searchTerm : undefined,
      category: typed && title,
      search_type,
      module_type: typed ? undefined : module_type,
      suggested,
      search_dropdown_position: route.suggestionIndex,
      search_dropdown_category: route.suggestionServiceType,
    } satisfies typeof GA_SEARCH);
  }

  private logListingPageView(result_count: number, category_name: string | undefined, more?: AvailabilityData): void {
    const { module_type, category_level } = this.params;
    if (module_type !== 'category' || !category_name) return;
    const list = { page_type: 'PLP', list_name: 'PLP' } as const;
    firebaseAnalytics.logEvent('listingPageView', { ...list, category_name, category_level, result_count, ...more });
  }
}

/** Copies with their ratings, since a tile draws again only for another record; as they are when there are none. */
async function rated(products: ProductSummary[]): Promise<ProductSummary[]> {
  if (products.length === 0) return products;
  return attachRatingProducts(products.map((product) => ({ ...product }))).catch(() => products);
}

/** "C2 > Groceries >" and "Pantry" as the marketing service reads them. */
function taxonomyOf(prefix: string, title: string | undefined): string[] {
  return [...prefix.split('>'), title ?? ''].filter(Boolean);
}

function logAvailabilityFilterInteraction(selected: boolean, facetName: string, name: string): void {
  if (!['Availability', 'Selected'].includes(facetName) || !name.toLowerCase().includes('stock')) return;
  firebaseAnalytics.logOOSFilterInteraction(availabilityLabel(name, !selected));
}
