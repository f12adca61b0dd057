/*
 * Turns typed text into suggestions that subscribers can watch. Setting a term publishes it at
 * once and fetches through a debounce, while an empty one withdraws what was suggested. A fetch
 * asks the BFF alone when its flag is on; otherwise the search service, if it is configured and
 * chosen, with the commerce platform as the fallback. Terms and products go out through the same
 * subject, after a check of the fetch's number. One shared instance holds this state for its
 * importers.
 */
import debounce from 'debounce';
import { BehaviorSubject } from 'rxjs';
import { type UrlTransformResult, urlTransform } from '@/navigation/links';
import { authInstance, ksvAuthInstance } from '@/platform/api/clients';
import { REMOTE_CONFIG_DEFAULT } from '@/platform/config';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import { remoteBoolean, remoteText } from '@/platform/remoteValues';
import type { Published } from '@/platform/useSubject';
import type { CommerceProduct } from '@/product/records';
import { getBffSearchSuggestions, VIEWPORT } from './bffSuggestions';
import { getSearchEndpoint, headersFor, isTokenRefused, type SearchEndpoint } from './searchEndpoint';

export interface CategorySuggestion {
  name?: string;
  code?: string;
  parentCategoryName?: string;
}

/** Suggested terms (`isKSV`), or products and categories; empty after a failure. */
export interface SearchSuggestions {
  /** The text of a keyword redirect; "" beside suggested terms. */
  term?: string;
  isKSV?: boolean;
  suggestions?: { term: string }[];
  products?: CommerceProduct[];
  categoryItems?: CategorySuggestion[];
  keywordRedirectURL?: string;
  keywordTransform?: UrlTransformResult | null;
}

const MOST_PRODUCTS = 6;

/** Holds the shopper's search term, and what the shop suggests while it is typed. */
export class SearchService {
  private readonly _searchTerm = new BehaviorSubject('');
  private readonly _searchSuggestions = new BehaviorSubject<SearchSuggestions | null>(null);
  /** Fetches are numbered, so that the answer for an older text never replaces a newer one. */
  private started = 0;
  /**
   * The highest number let through so far, or the lowest still welcome after the suggestions were
   * cleared.
   */
  private published = 0;

  readonly searchTerm$: Published<string> = this._searchTerm;
  readonly searchSuggestions$: Published<SearchSuggestions | null> = this._searchSuggestions;
  readonly debouncedGetSearchSuggestions = debounce((term: string) => void this.getSearchSuggestions(term));

  setSearchTerm(text: string) {
    // Text of spaces alone becomes empty here, and so clears the suggestions instead of fetching.
    const term = text.trim();
    this._searchTerm.next(term);
    if (term) this.debouncedGetSearchSuggestions(term);
    else this.forgetSuggestions();
  }

  clearSearch() {
    this.setSearchTerm('');
  }

  getSearchTerm(): string {
    return this._searchTerm.value;
  }

  /** Settles with what it published: nothing after a failure, or when a newer answer is there already. */
  async getSearchSuggestions(term: string): Promise<SearchSuggestions | undefined> {
    const number = ++this.started;
    const suggestions = await this.fetchSuggestions(term);
    // If fetch 2 has published, a late fetch 1 is dropped, since 1 < 2. A fetch without a result
    // leaves the earlier suggestions in place, but an empty object counts as a result and replaces
    // them.
    if (!suggestions || number < this.published) return undefined;
    this.published = number;
    this._searchSuggestions.next(suggestions);
    return suggestions;
  }

  /** Fetches the search service's token before the first letter is typed. */
  async oneShotHttpClient(): Promise<void> {
    try {
      const endpoint = await getSearchEndpoint();
      if (endpoint?.client) await ksvAuthInstance.getHttpClient(endpoint.baseUrl, endpoint.client);
    } catch {
      // The first search asks again.
    }
  }

  private forgetSuggestions() {
    this.debouncedGetSearchSuggestions.clear();
    // Shuts out fetches under way and lets the next one in: with 3 started this becomes 4, so
    // answer 3 is dropped and fetch 4 passes. The debounce is cleared first, or a waiting call
    // would become that fetch 4 and bring suggestions back.
    this.published = this.started + 1;
    this._searchSuggestions.next(null);
  }

  private async fetchSuggestions(term: string): Promise<SearchSuggestions | undefined> {
    if (remoteBoolean('isTypeAheadBFFEnabled', false)) {
      return termSuggestions((await getBffSearchSuggestions(term))?.data?.termSuggestions);
    }
    const endpoint = await getSearchEndpoint().catch(() => undefined);
    const typeAhead = remoteText('typeahead_config', REMOTE_CONFIG_DEFAULT.typeahead_config);
    const asksSearchService = endpoint?.client && (endpoint.params.googleSearch === true || typeAhead === 'KSV');
    // Only a missing result leads on to the commerce platform. The empty object that other
    // failures give is truthy, so it ends the search here.
    return (asksSearchService && (await searchServiceSuggestions(endpoint, term))) || commerceSuggestions(term);
  }
}

function termSuggestions(results: { result?: string }[] | undefined): SearchSuggestions {
  return { term: '', isKSV: true, suggestions: (results ?? []).map(({ result }) => ({ term: result ?? '' })) };
}

/** Nothing when the service lets nobody in; the commerce platform is asked then. */
async function searchServiceSuggestions(
  endpoint: SearchEndpoint,
  term: string,
): Promise<SearchSuggestions | undefined> {
  const { baseUrl, client } = endpoint;
  const httpClient = await ksvAuthInstance.getHttpClient(baseUrl, client).catch(() => undefined);
  if (!httpClient) return undefined;
  try {
    const { data } = await httpClient.get<{ data?: { autoSuggestion_terms?: { result?: string }[] } }>(
      'products/autoSuggest',
      {
        baseURL: baseUrl,
        headers: headersFor(endpoint),
        params: { pos: regionService.store, searchTerm: term, viewPort: VIEWPORT },
      },
    );
    return termSuggestions(data.data?.autoSuggestion_terms);
  } catch (error) {
    if (isTokenRefused(error)) return undefined;
    console.debug('Failed to retrieve KSV suggestions');
    return {};
  }
}

async function commerceSuggestions(term: string): Promise<SearchSuggestions | undefined> {
  try {
    const { data } = await authInstance.httpClient.get<SearchSuggestions>('telhybris/v2/telvo/products/suggestions', {
      params: { pos: regionService.store, max: 10, term },
    });
    if (!data.products) return undefined;
    // Filters before cutting: of 10 products with 3 unfit, 7 remain and 6 are kept. Cutting first
    // could leave as few as 3.
    const products = data.products.filter(isShowable).slice(0, MOST_PRODUCTS);
    // Without a redirect address this spreads nothing. With one, the requested term goes along,
    // because `listFor` follows the redirect only if that term matches the submitted text.
    const redirect = data.keywordRedirectURL && { term, keywordTransform: urlTransform(data.keywordRedirectURL) };
    return { ...data, products, ...redirect };
  } catch (error) {
    Logger.error('Error fetching search suggestions', { error });
    return undefined;
  }
}

/**
 * One image with an address is enough, but a price of 0 rules the product out.
 */
function isShowable({ code, name, formattedProductName, images, price }: CommerceProduct): boolean {
  return !!(
    code &&
    name &&
    formattedProductName &&
    images?.some(({ url }) => url) &&
    price?.formattedValue &&
    price.value
  );
}

export const searchService = new SearchService();
