import type { AxiosRequestConfig, AxiosResponse } from 'axios';
import { urlTransform } from '@/navigation/links';
import { authInstance, bffAuthInstance, ksvAuthInstance } from '@/platform/api/clients';
import { BFFEndpoints } from '@/platform/api/gatewayOperations';
import { path } from '@/platform/api/path';
import { CONFIG } from '@/platform/config';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import { remoteBoolean, remoteText } from '@/platform/remoteValues';
import { bffResponseToKsvResponse, createBFFCategoryPayload, createBFFSearchPayload } from './gatewayListing';
import { ListingAnalytics, logServerTimings } from './listingAnalytics';
import { normalised, partsOf } from './listingQuery';
import type {
  Facet,
  FacetValue,
  ListingGaContext,
  ListingQueryParts,
  ProductListParams,
  ProductListResponse,
} from './listRecords';
import { getSearchEndpoint, headersFor, isTokenRefused, type SearchEndpoint } from './searchEndpoint';

export type ListingReply = AxiosResponse<ProductListResponse>;

/**
 * Fetches a list of products page by page, from whichever back end feature flags and remote configuration choose.
 * Every list page has its own.
 */
export class ProductListService extends ListingAnalytics {
  /** Of the latest request: the gateway's can't be cancelled. */
  controller: AbortController | undefined;
  /** Where the next page starts, for back ends that count products and not pages. */
  private offset = 0;
  /** Requests are numbered, so that the reply to an older one never moves the newer one's place. */
  private newest = 0;

  /** Before a list starts anew, never before a further page. */
  resetOffset(): void {
    this.offset = 0;
    this.newest += 1;
  }

  /** Puts `params.query` into the form in which it is sent. */
  async getProductList(
    params: ProductListParams,
    typed: string | undefined,
    gaInfo: ListingGaContext,
  ): Promise<ListingReply> {
    this.controller = new AbortController();
    const number = (this.newest += 1);
    const query = normalised(params.query);
    const parts = partsOf(query);
    params.query = query.replaceAll('+', ' ');
    params.currentPage ??= 0;

    if (params.category && !FeatureFlagStore.getInstance().isCategoryBffEnabled()) {
      const url = path`telhybris/v2/telvo/category/${params.category}/search`;
      const reply = complete(await this.askCommerce(url, params));
      const { currentPage, totalPages, totalResults } = reply.data.pagination;
      this.logFilterEvent(parts.filters, gaInfo, parts.sort, totalResults);
      reply.data.stopLoadingMoreProducts = currentPage === totalPages;
      if (currentPage === 0 && typed) {
        this.logFirstPage({
          reply,
          knowsSpelling: reply.config.baseURL === CONFIG.ksv.baseURL,
          typed,
          parts,
          params: { category: params.category },
          gaInfo,
          dropdownSelection: gaInfo.categoryFull,
        });
      }
      return reply;
    }

    const answer = await this._getRequest(parts, params);
    const isGateway = this.isBFFResponse(answer);
    const reply = complete(
      isGateway ? { ...answer, data: bffResponseToKsvResponse(answer.data, params.query) } : answer,
    );
    const { pagination, redirectUrl } = reply.data;
    // Without a next offset the gateway would be asked for the first page again.
    reply.data.stopLoadingMoreProducts =
      pagination.offset === pagination.totalResults || (isGateway && pagination.offset === undefined);
    this.logFilterEvent(parts.filters, gaInfo, parts.sort, pagination.totalResults);
    logServerTimings(reply.headers['server-timing']);
    const isNewest = number === this.newest;
    if (isNewest && this.offset === 0 && typed) {
      this.logFirstPage({
        reply,
        knowsSpelling: [CONFIG.ksv.baseURL, CONFIG.baseURL].includes(reply.config.baseURL ?? ''),
        typed,
        parts,
        params,
        gaInfo,
        dropdownSelection: gaInfo.overlayClickValue,
      });
    }
    if (redirectUrl) reply.data.keywordTransform = urlTransform(redirectUrl);
    if (isNewest) this.offset = pagination.offset ?? 0;
    return reply;
  }

  /** The gateway's replies have a form of their own; pages also tell by this who knows spelling. */
  isBFFResponse({ config }: Pick<AxiosResponse, 'config'>): boolean {
    return config.baseURL?.includes('bff') ?? false;
  }

  private askCommerce(url: string, params: ProductListParams): Promise<AxiosResponse<unknown>> {
    return authInstance.httpClient.get(url, { params: this.parametersOf(params), signal: this.controller?.signal });
  }

  private parametersOf(params: ProductListParams): Record<string, unknown> {
    return {
      channelType: 'NATIVE',
      fields: 'APP',
      pos: regionService.store,
      max: this.productLoadCount,
      viewMode: 'GRID',
      pageSize: this.productLoadCount,
      ...params,
    };
  }

  private async _getRequest(parts: ListingQueryParts, params: ProductListParams): Promise<AxiosResponse<unknown>> {
    const flags = FeatureFlagStore.getInstance();
    if (flags.isCategoryBffEnabled() && (params.category || !parts.searchTerm)) {
      return this.getBFFCategoryResults(parts, params.category);
    }
    if (flags.isSearchBffEnabled() && parts.searchTerm) return this.getBFFSearchResults(parts);

    // What comes before the search service's request leads to the other back end; of its own failures only a refusal.
    const request = await this.searchServiceRequest(parts, params).catch(() => undefined);
    const reply = await request?.().catch((error: unknown) => {
      if (!isTokenRefused(error)) throw error;
    });
    return reply ?? this.askCommerce('telhybris/v2/telvo/products/search', params);
  }

  private getBFFSearchResults({ searchTerm, filters, sort }: ListingQueryParts) {
    const payload = createBFFSearchPayload(
      searchTerm,
      filters,
      this.offset,
      ...fieldAndOrder(sort),
      regionService.store,
    );
    return bffAuthInstance.post(BFFEndpoints.search, payload);
  }

  private getBFFCategoryResults({ filters, sort }: ListingQueryParts, category = '') {
    const payload = createBFFCategoryPayload(
      category,
      filters,
      this.offset,
      ...fieldAndOrder(sort),
      regionService.store,
    );
    return bffAuthInstance.post(BFFEndpoints.category, payload);
  }

  /** Nothing when the search service is not configured, lets nobody in, or is not made for the query. */
  private async searchServiceRequest({ searchTerm }: ListingQueryParts, params: ProductListParams) {
    const endpoint = await getSearchEndpoint();
    if (!endpoint) return undefined;
    if (!endpoint.client) {
      Logger.warn(LOG, { message: 'Missing KSV client details' });
      return undefined;
    }
    if (!searchTerm) {
      Logger.warn(LOG, { message: 'Switching to Hybris as query does not have a search term' });
      return undefined;
    }
    const { baseUrl, url, method, client, headers: _, ...known } = endpoint;
    try {
      const httpClient = await ksvAuthInstance.getHttpClient(baseUrl, client);
      const config: AxiosRequestConfig = {
        baseURL: baseUrl,
        url,
        method,
        headers: headersFor(endpoint),
        params: this.searchServiceParameters(endpoint, params),
        signal: this.controller?.signal,
      };
      Logger.info(LOG, {
        message: 'Using ksv endpoint',
        endpoint: { baseUrl, url, method, params: known.params },
        config: { params: config.params, url, base: baseUrl },
      });
      return () => httpClient.request<unknown>(config);
    } catch (error) {
      Logger.error(LOG, {
        message: 'Failed to connect to KSV endpoint',
        endpoint: { baseUrl, url, method, params: known.params },
        error: String(error),
      });
      return undefined;
    }
  }

  private searchServiceParameters({ params: configured }: SearchEndpoint, params: ProductListParams) {
    const { currentPage, ...others } = this.parametersOf(params);
    const byOffset = remoteBoolean('isSearchOffsetEnabled', true) && configured.googleSearch !== true;
    // After a page of the commerce platform, which counts pages, there is no offset.
    const offset = this.offset || (params.currentPage ?? 0) * this.productLoadCount;
    const rerankVariant = remoteText('rerank_variant', '');
    return {
      ...others,
      ...(byOffset ? { offset } : { currentPage }),
      consumer_type: 'B2C',
      ...(rerankVariant && { rerankVariant }),
      ...Object.fromEntries(Object.entries(configured).map(([name, value]) => [name, filledIn(String(value))])),
    };
  }
}

const LOG = 'KSV search endpoint';

/** "price-asc" is a field and an order; other sorts have no order of their own. */
function fieldAndOrder(sort = ''): [field: string, order: string] {
  const [field = '', order, ...more] = sort.split('-');
  return order === undefined || more.length > 0 ? [sort, 'desc'] : [field, order];
}

/** A configured parameter with the shopper's store in its place; nothing without one. */
function filledIn(text: string): string | undefined {
  const withStore = /<<store>>/i.test(text) ? text.toLowerCase().replace('<<store>>', regionService.store) : text;
  if (!/<<storeiso>>/i.test(withStore)) return withStore;
  const { storeISO } = regionService;
  return storeISO ? withStore.toLowerCase().replace('<<storeiso>>', storeISO) : undefined;
}

/** The lists of a reply may be missing; readers need not ask. */
function complete(reply: AxiosResponse<unknown>): ListingReply {
  const data = reply.data as Partial<ProductListResponse>;
  if (!data.pagination && !data.products && !data.redirectUrl) throw new TypeError('The reply holds no list');
  const { products = [], facets = [], sorts = [], pagination = {} } = data;
  return {
    ...reply,
    data: { ...data, products, facets: facets.map(completeFacet), sorts, pagination, stopLoadingMoreProducts: false },
  };
}

function completeFacet(facet: Facet): Facet {
  const { values = [], topValues } = facet as Partial<Facet>;
  return { ...facet, values: choosable(values), topValues: topValues && choosable(topValues) };
}

/** A value without its name can't be shown, and one without its query can't be chosen. */
function choosable(values: Partial<FacetValue>[]): FacetValue[] {
  return values.flatMap(({ name, query, count = 0, selected = false }) =>
    name && query?.query?.value ? [{ name, query, count, selected }] : [],
  );
}
