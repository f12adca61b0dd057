/*
 * Builds the variables for the gateway's search and category operations, and turns either reply
 * into the common listing form. On the way out, filters are grouped by facet under lower snake
 * case names; on the way back, facet codes return to camel case, as the query text and `setFacets`
 * know them. `bffResponseToKsvResponse` picks the listing out of the reply, rejects a failed one,
 * then has facets, sorts, spelling and items converted separately. Nothing is kept between calls.
 * The caller must hand in the query that was answered, because facet values carry the query that a
 * tap on them leads to.
 */
import { FeatureFlagStore } from '@/platform/featureFlags';
import { recordOf } from '@/platform/recordOf';
import type { ProductSummary } from '@/product/productSummary';
import type { BffItem, SashOverlay } from '@/product/records';
import {
  getBFFOverlay,
  getSashColorForKSV,
  getSashTitle,
  getSashTitleForBff,
  isOnlineIROProduct,
  sashColourKey,
} from '@/product/sashes';
import { removeEmptyBrackets } from '@/product/tileRules';
import { colours } from '@/ui/theme';
import { toggled } from './listingQuery';
import type { Facet, ProductListResponse, QueryFilter, SortOption, SpellData } from './listRecords';

// Lists of products as the gateway asks for them and answers them.

interface GatewayFacet {
  /** In lower snake case, as in "sash_overlay_title". */
  code?: string;
  displayName?: string;
  values?: { code?: string; name?: string; count?: number; selected?: boolean }[];
  lowerLimit?: number;
  upperLimit?: number;
}

interface GatewayListing {
  facets?: GatewayFacet[];
  results?: { items?: Partial<BffItem>[]; pagination?: { totalResults?: number; nextPageOffset?: number } };
  sorts?: { code?: string; name?: string; selected?: boolean; sortOrder?: string }[];
  autocorrectResponse?: { correctedTerms?: string[]; spellType?: SpellData['spellType'] };
  /**
   * A reply with this and no results counts as an answer, even when errors came with it. It is
   * passed on for searches only.
   */
  redirectUrl?: string;
}

interface SearchReply {
  search: { data?: GatewayListing; metaData?: { searchTerm?: string } };
}

interface CategoryReply {
  categoryListing: { data?: GatewayListing };
}

interface CustomerDetails {
  customerType: string;
  targetGroups: string[];
}

/**
 * Stands in when the caller names no customer: a private shopper who belongs to no target group.
 */
const ANYBODY: CustomerDetails = { customerType: 'B2C', targetGroups: [] };

/** What both operations are told after the words or the category. */
type Refinement = [
  filters: readonly QueryFilter[] | undefined,
  offset: number,
  sortBy: string,
  sortOrder: string,
  storeId: string,
  dynamicPriceRange?: boolean,
  customerDetails?: CustomerDetails,
];

export const createBFFSearchPayload = (keyword: string, ...refinement: Refinement) => ({
  variables: { keyword, ...variablesOf(...refinement) },
});

export const createBFFCategoryPayload = (categoryId: string, ...refinement: Refinement) => ({
  variables: { categoryId, ...variablesOf(...refinement) },
});

/**
 * The tuple is taken apart by position, so a new entry belongs at its end, or the callers'
 * arguments shift. The two defaults apply only where the argument is left out or undefined.
 */
function variablesOf(
  ...[filters, offset, sortBy, sortOrder, storeId, dynamicPriceRange = false, customerDetails = ANYBODY]: Refinement
) {
  return {
    filterQuery: createFilters(filters),
    offset,
    sortBy,
    sortOrder,
    storeId,
    dynamicPriceRange,
    customerDetails,
  };
}

/** {sash_overlay_title: ["On Promotion"], brand: ["A", "B"]} */
export function createFilters(filters: readonly QueryFilter[] = []): Record<string, string[]> {
  const chosen = new Map<string, string[]>();
  for (const { filter_term, value } of filters) {
    // The queries of the app end in "forSale:true" once normalised; that pair is not passed on as
    // a facet.
    if (filter_term === 'forSale') continue;
    const key = convertToSnakeCase(filter_term);
    // Values gather under one key in the order of the query, and a repeated value is listed twice.
    chosen.set(key, [...(chosen.get(key) ?? []), value]);
  }
  return Object.fromEntries(chosen);
}

export function convertToSnakeCase(text: string): string {
  // The lookahead leaves the capital in place, so "sashOverlayTitle" becomes "sash_overlay_title".
  // Only a small letter before a capital makes a break: "a1B" gives "a1b".
  return text.replace(/([a-z])(?=[A-Z])/g, '$1_').toLowerCase();
}

export function convertToCamelCase(text: string): string {
  // Undoes `convertToSnakeCase` for plain words: "sash_overlay_title" gives "sashOverlayTitle". An
  // underscore before a digit or a capital stays.
  return text.replace(/_([a-z])/g, (_, letter: string) => letter.toUpperCase());
}

const isBFFSearchResponse = (data: object): data is SearchReply => 'search' in data;
const isBffCategoryResponse = (data: object): data is CategoryReply => 'categoryListing' in data;

/** The reply in the form of the other back ends. `currentQuery` is the query that it answers. */
export function bffResponseToKsvResponse(
  body: unknown,
  currentQuery: string,
): Omit<ProductListResponse, 'stopLoadingMoreProducts'> {
  const { data, errors } = recordOf(body);
  if (typeof data !== 'object' || data === null) throw new TypeError('The gateway sent no listing');
  // Undefined for a category listing, which is why such a reply never yields spelling data or a
  // redirect. Should both keys be there, the category wins.
  const search = !isBffCategoryResponse(data) && isBFFSearchResponse(data) ? data.search : undefined;
  // A reply without a listing becomes an empty object, which ends as an empty list, or as an error
  // if the gateway reported any.
  const listing = ((isBffCategoryResponse(data) ? data.categoryListing.data : search?.data) ?? {}) as GatewayListing;
  const { facets = [], results, sorts = [] } = listing;
  // The gateway tells of its own failures with the status of a success.
  if (!results && !listing.redirectUrl && Array.isArray(errors) && errors.length > 0) {
    throw new Error('The gateway could not make the listing');
  }
  // Read once for the whole reply, so that the tiles of one page follow the same sash rules.
  const intelligent = FeatureFlagStore.getInstance().isIntelligentSashEnabled();
  return {
    spellData: search && spellingOf(listing, search.metaData?.searchTerm),
    facets: facets.map((facet) => facetOf(facet, currentQuery)),
    pagination: { totalResults: results?.pagination?.totalResults, offset: results?.pagination?.nextPageOffset },
    products: (results?.items ?? []).filter(isProduct).map((item) => productOf(item, intelligent)),
    sorts: sorts.map(sortOf),
    redirectUrl: search && listing.redirectUrl,
  };
}

/**
 * `topValues` is set only beyond this number: a facet with 5 values has none, one with 6 gets its
 * first 5.
 */
const SHOWN_AT_FIRST = 5;

function facetOf({ code = '', displayName, values = [], lowerLimit, upperLimit }: GatewayFacet, query: string): Facet {
  // The camel case must come before `toggled`, which compares it with the facet names in the
  // query. For "milk:relevance" and the unselected value "A" of "brand", the value's query is
  // "milk:relevance:brand:A"; once selected, its query is the one without that pair.
  const facet = convertToCamelCase(code);
  const shown = values.map(({ code: value = '', name = '', count = 0, selected = false }) => ({
    count,
    name,
    selected,
    query: { query: { value: toggled(query, facet, value, selected) }, url: '' },
  }));
  return {
    category: facet === 'category',
    code: facet,
    name: displayName ?? '',
    priority: 0,
    visible: true,
    values: shown,
    lowerLimit,
    upperLimit,
    topValues: shown.length > SHOWN_AT_FIRST ? shown.slice(0, SHOWN_AT_FIRST) : undefined,
  };
}

function sortOf({ code = '', name = '', selected = false, sortOrder }: NonNullable<GatewayListing['sorts']>[number]) {
  // Only the price sort has its direction joined on: "price" with "asc" gives "price-asc", the
  // form in which a query names it. Other codes pass unchanged.
  const hasOrder = code.toLowerCase() === 'price' && sortOrder;
  return { code: hasOrder ? `${code}-${sortOrder}` : code, name, selected } satisfies SortOption;
}

function spellingOf({ autocorrectResponse }: GatewayListing, originalTerm = ''): SpellData | undefined {
  // Further corrections are ignored. The first serves as both corrected term and suggestion, so
  // `spellCorrectionOf` reports it as an autocorrection unless it is empty.
  const corrected = autocorrectResponse?.correctedTerms?.[0];
  if (corrected === undefined) return undefined;
  return {
    correctedTerm: corrected,
    originalTerm,
    suggestion: corrected,
    spellType: autocorrectResponse?.spellType,
  };
}

/**
 * An amount of 12.5 gives "R12.50" and 0 gives "R0.00", while a missing one stays undefined and so
 * differs from a price of nothing.
 */
const written = (amount: number | undefined) => (typeof amount === 'number' ? `R${amount.toFixed(2)}` : undefined);

/**
 * Items without `itemInfo` are dropped before `productOf`, which reads its fields without
 * checking.
 */
const isProduct = (item: Partial<BffItem>): item is BffItem => !!item.itemDetails?.itemInfo;

function productOf(item: BffItem, intelligent: boolean): ProductSummary {
  const { itemInfo, price = {}, shoppable = false, availability } = item.itemDetails;
  const { flags, attributes, images, alternateUnitOfMeasure } = itemInfo;
  const currencyIso = price.currencyUnit ?? 'ZAR';
  // Zero, or text that is no number, is falsy here, and spreading it below adds no `savingsPrice`
  // at all.
  const saved = Number(price.savingsAmount ?? 0);
  // All three must hold: active, shoppable and a quantity other than zero. A missing status or
  // quantity means out of stock.
  const isInStock = itemInfo.itemStatus?.toLowerCase() === 'active' && shoppable && !!availability?.availableQty;
  return {
    code: itemInfo.code ?? '',
    name: removeEmptyBrackets(itemInfo.genericName),
    formattedProductName: itemInfo.displayName ?? itemInfo.genericName ?? '',
    brandName: itemInfo.brand ?? '',
    description: itemInfo.description ?? '',
    images: [{ url: images?.primaryImages?.medium ?? '' }],
    price: {
      currencyIso,
      value: price.specialPrice ?? 0,
      formattedValue: written(price.specialPrice),
      originalPriceValue: price.originalPrice,
      formattedOriginalValue: written(price.originalPrice),
    },
    ...(saved && { savingsPrice: { currencyIso, value: saved, formattedValue: written(saved) } }),
    stock: { stockLevelStatus: isInStock ? 'InStock' : 'OutOfStock' },
    shopable: shoppable,
    alternateUnitOfMeasure: {
      entry: (alternateUnitOfMeasure?.entry ?? []).map(({ key = '', value = '' }) => ({ key, value })),
    },
    buyNowEnabled: flags?.buyNowEnabled ?? false,
    forSale: flags?.forSale ?? false,
    forViewing: flags?.forViewing ?? false,
    liquor: flags?.liquor ?? false,
    tvLicenceRequired: flags?.tvLicenceRequired ?? false,
    marketPlace: attributes?.tradingType?.toLowerCase() === 'marketplace',
    tradingType: attributes?.tradingType ?? '',
    sashOverlay: sashOf(item, intelligent),
    availableOnlineOnly: isOnlineIROProduct(item, intelligent),
  };
}

function sashOf(item: BffItem, intelligent: boolean): SashOverlay | undefined {
  const sash = getBFFOverlay(item, intelligent);
  if (!sash) return undefined;
  const { promotion = '' } = sash;
  // The flag decides which fields of the sash count. Without it, title and colour are worked out
  // from the promotion; with it, label, type and colour come from the sash itself, and `title` is
  // left unset.
  if (!intelligent) {
    const title = getSashTitleForBff(promotion);
    const sashColour = getSashColorForKSV(sashColourKey(promotion));
    return { message: sash.message ?? '', promotion, sashColour, title, sashTitle: title };
  }
  return {
    message: sash.label ?? '',
    promotion: sash.sashType ?? '',
    sashColour: sash.sashColour ?? colours.text,
    sashTitle: getSashTitle(item, intelligent) ?? '',
  };
}
