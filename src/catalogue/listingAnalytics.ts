/*
 * Reports searches, refinements and server timings of product lists to analytics. For a first
 * page, `logFirstPage` works out the spelling correction, hands it on, and then passes counts and
 * context to `logFirebaseEvent`, which sends three events each time and the full search report
 * once per instance. Refinements go their own way through `logFilterEvent`. The module shares one
 * mutable object, `GA_SEARCH`, whose search type a corrected search overwrites.
 */
import type { AxiosResponse } from 'axios';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import type { SpellCorrection } from '@/platform/analytics/events';
import type {
  Facet,
  FilterTypeValue,
  ListingGaContext,
  ListingQueryParts,
  ProductListParams,
  ProductListResponse,
  QueryFilter,
  SpellData,
} from './listRecords';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    /** Beside these, "filter_" and the facet's code for each facet that narrows the list. */
    refine_results: {
      sort_by?: string;
      filter_type: FilterTypeValue;
      filter_promo_toggle?: boolean;
      search_results_total?: number;
    } & Record<string, string | number | boolean | undefined>;
    search_sort: { sort_by?: string };
    search_filters: { filters: readonly QueryFilter[] };
    search_data: {
      filters: readonly QueryFilter[];
      sort_by?: string;
      search_term?: string;
      category?: string;
      /**
       * Text such as "count_57", where `refine_results` carries the plain number.
       */
      search_results_total: string;
    };
  }
}

/** The analytics context of the listing that is open: its page writes it, its tiles send it along. */
export const GA_SEARCH: {
  query?: string;
  searchTerm?: string;
  suggested?: boolean;
  category?: string;
  search_type?: string;
  module_type?: string;
  search_results_total?: number;
  page_type?: string;
  search_dropdown_position?: number;
  search_dropdown_category?: string;
} = {};

export interface AvailabilityData {
  /** "in_stock-checked" */
  availability_filter?: string;
}

/** How the server corrected a search; empty when it did not. */
export function spellCorrectionOf({ originalTerm, correctedTerm, suggestion }: SpellData): SpellCorrection {
  // With a suggestion alone, `spellterm` is filled but `spelltermtype` is absent, and
  // `logFirstPage` then leaves `GA_SEARCH` as it was.
  return {
    originalterm: originalTerm,
    spellterm: correctedTerm || suggestion,
    ...(correctedTerm && { spelltermtype: 'autocorrect' }),
  };
}

/** What is told of a typed search once its first page is there. */
export interface FirstPage {
  reply: AxiosResponse<ProductListResponse>;
  /** The reply comes from a service whose corrections count. */
  knowsSpelling: boolean;
  /**
   * Sent as the search term. When it is empty, the full search report is not made.
   */
  typed: string;
  parts: ListingQueryParts;
  params: Pick<ProductListParams, 'category' | 'suggested'>;
  gaInfo: ListingGaContext;
  dropdownSelection: string | undefined;
}

const PAGE = 20;

/** What a list of products reports of itself. */
export class ListingAnalytics {
  /**
   * The upper limit of the divisor for the shares in `logFirebaseEvent`.
   */
  protected readonly productLoadCount = PAGE;
  /** Each list tells of its search once. */
  private loggedToGA = false;

  getAvailabilityDataForAnalytics(facets: readonly Facet[]): AvailabilityData {
    const { values } = facets.find(({ name }) => name === 'Availability') ?? {};
    const [value] = values ?? [];
    // Only a facet with exactly one value gives a label; with none or several there is no single
    // state to report. "In Stock", selected, becomes "in_stock-checked".
    if (!value || values?.length !== 1) return {};
    return { availability_filter: availabilityLabel(value.name, value.selected) };
  }

  /** Nothing for a list that was just opened, and for its further pages. */
  logFilterEvent(
    filters: readonly QueryFilter[],
    gaInfo: ListingGaContext,
    sort: string | undefined,
    total: number | undefined,
  ): void {
    const { filterType, promoToggleActive, overlayClickValue: term, searchType, moduleType } = gaInfo;
    if (!filterType) return;
    const chosen = new Map<string, string>();
    for (const { filter_term, value } of filters) {
      const name = `filter_${filter_term}`;
      const others = chosen.get(name);
      // Several values of one facet share a parameter: brands "A" and "B" go out as `filter_brand`
      // with "A|B".
      chosen.set(name, others === undefined ? value : `${others}|${value}`);
    }
    const prices = [...chosen.keys()].filter((name) => name.includes('price'));
    // The first and last pieces between hyphens are the bounds. "R0-R50" gives R0 and R50; two
    // steps, "R0-R50|R50-R100", give R0 and R100, which relies on the steps being in rising order.
    // A value without a hyphen sends no bounds.
    const bounds = chosen.get(prices.at(-1) ?? '')?.split('-') ?? [];
    // Has to follow the reading of the bounds; it keeps the raw price text out of the event.
    for (const name of prices) chosen.delete(name);

    // `filter_type` comes after the facets' own parameters, so a facet called "type" cannot
    // replace it. The length of the term counts words parted by blanks: "full cream milk" gives 3.
    firebaseAnalytics.logEvent('refine_results', {
      sort_by: sort,
      ...Object.fromEntries(chosen),
      ...(bounds.length > 1 && { filter_prices_min: bounds[0], filter_prices_max: bounds.at(-1) }),
      filter_type: filterType,
      ...(filterType === 'promo_toggle' && { filter_promo_toggle: promoToggleActive === true }),
      ...(term
        ? {
            module_type: 'search',
            search_type: searchType,
            search_term: term,
            search_term_length: term.split(' ').length,
          }
        : searchType && { module_type: moduleType }),
      search_results_total: total,
    });
  }

  protected logFirstPage({ reply, knowsSpelling, typed, parts, params, gaInfo, dropdownSelection }: FirstPage): void {
    const { products, facets, pagination, spellData, redirectUrl } = reply.data;
    const correction = knowsSpelling && spellData ? spellCorrectionOf(spellData) : {};
    if (correction.spelltermtype) GA_SEARCH.search_type = `text_${correction.spelltermtype}`;
    // Called for an uncorrected search too, with an empty correction.
    firebaseAnalytics.setDidYouMeanData(correction);
    // A search that leads elsewhere still reports its spelling, but is not counted as a list that
    // was shown.
    if (redirectUrl) return;
    this.logFirebaseEvent({
      total: pagination.totalResults ?? 0,
      shopable: products.filter(({ shopable }) => shopable === true).length,
      nonShopable: products.filter(({ shopable }) => shopable === false).length,
      searchTerm: typed,
      sort: parts.sort,
      filters: parts.filters,
      availability: this.getAvailabilityDataForAnalytics(facets),
      category: params.category,
      searchType: gaInfo.searchType,
      dropdownSelection: gaInfo.searchType === 'text' ? undefined : dropdownSelection,
      dropdownCategory: gaInfo.suggestionServiceType,
      dropdownPosition: gaInfo.searchDropdownPosition,
      suggested: params.suggested,
    });
  }

  logFirebaseEvent(search: {
    total: number;
    shopable: number;
    nonShopable: number;
    searchTerm: string;
    sort: string | undefined;
    filters: readonly QueryFilter[];
    availability: AvailabilityData;
    category?: string;
    searchType?: string;
    dropdownSelection?: string;
    dropdownCategory?: string;
    dropdownPosition?: number;
    suggested?: boolean;
  }): void {
    const { total, searchTerm, sort: sort_by, filters, category } = search;
    firebaseAnalytics.logEvent('search_sort', { sort_by });
    firebaseAnalytics.logEvent('search_filters', { filters });
    firebaseAnalytics.logEvent('search_data', {
      filters,
      sort_by,
      search_term: searchTerm,
      ...(category && { category }),
      search_results_total: `count_${total}`,
    });
    // A call without a term does not use up the one report; a later call with a term can still
    // make it.
    if (this.loggedToGA || !searchTerm) return;

    this.loggedToGA = true;
    // The divisor is what the first page can hold: 6 of 8 results give 0.75, and so do 15 when the
    // total is 57, since 20 is the limit. A total of 0 is caught to avoid dividing by zero.
    const ofPage = (count: number) => (total === 0 ? 0 : count / Math.min(total, this.productLoadCount));
    const shopable_ratio = ofPage(search.shopable);
    const non_shopable_ratio = ofPage(search.nonShopable);
    // The text forms keep two significant digits, so 0.75 becomes "ratio_0.75" and 1 becomes
    // "ratio_1.0". For one of the shopper's last searches, a fixed text replaces both the
    // dropdown's category and its position.
    firebaseAnalytics.logSearch({
      search_term: searchTerm,
      search_results_total: total,
      shopable_ratio,
      non_shopable_ratio,
      shopable_ratio_str: `ratio_${shopable_ratio.toPrecision(2)}`,
      non_shopable_ratio_str: `ratio_${non_shopable_ratio.toPrecision(2)}`,
      search_type: search.searchType,
      ...search.availability,
      search_dropdown_selected: search.dropdownSelection,
      search_dropdown_category: search.suggested ? LAST_SEARCH : search.dropdownCategory,
      search_dropdown_position: search.suggested ? LAST_SEARCH : search.dropdownPosition?.toString(),
      ...(category ? { page_type: 'Category', search_category: category } : { page_type: 'Search Results' }),
    });
  }
}

const LAST_SEARCH = 'last search';

/** "in_stock-checked" */
export function availabilityLabel(name: string, isChecked: boolean): string {
  return `${name.toLowerCase().replaceAll(' ', '_')}-${isChecked ? 'checked' : 'unchecked'}`;
}

/**
 * Entries that contain none of these are skipped. They are matched anywhere in the entry, while
 * the metric's name is taken from the entry itself.
 */
const TIMINGS = ['fetch-ms', 'req-proc-ms', 'resp-proc-ms', 'edge', 'origin', 'cdn-cache'];

/** Passes on what the server measured, as in "edge;dur=12, cdn-cache;desc=HIT". */
export function logServerTimings(header: unknown): void {
  if (typeof header !== 'string') return;
  for (const entry of header.split(',')) {
    const kind = TIMINGS.find((each) => entry.includes(each));
    if (!kind) continue;
    const [name = '', text] = entry.split('=');
    // `replace` with a string changes only the first hyphen, hence twice: "resp-proc-ms" needs
    // both to become "resp_proc_ms". The trim removes the blank after the comma.
    const metric = name.split(';')[0]!.replace('-', '_').replace('-', '_').trim();
    if (text === undefined) continue;
    // The cache state is sent as text, such as "HIT". The rest must be numbers, so "edge;dur=12"
    // sends 12 and anything unreadable as a number is dropped.
    if (kind === 'cdn-cache') firebaseAnalytics.logServerTiming(metric, text);
    else if (!Number.isNaN(Number(text))) firebaseAnalytics.logServerTiming(metric, Number(text));
  }
}
