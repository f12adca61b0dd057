import type { Facet, ListingQueryParts, QueryFilter } from './listRecords';

// The text that says what a list of products shows: the searched words, the sort, then pairs of a facet and one of
// its values, all joined by ":", as in "milk:price-asc:brand:Groenkloof Dairy". A "+" stands for a blank.

const BY_RELEVANCE = ':relevance';
const FOR_SALE = ':forSale:true';

const promotionFilterBKW = ':sashOverlayTitle:Bulkwise';
const promotionFilterPromo = ':sashOverlayTitle:On Promotion';

/** Decodes the well-formed escapes alone: "2% milk" and "50%25 off" are both what a shopper may look for. */
export function decodeEscapes(text: string): string {
  return text.replace(/(?:%[\da-f]{2})+/gi, (escapes) => {
    try {
      return decodeURIComponent(escapes);
    } catch {
      return escapes.replace(/%[0-7][\da-f]/gi, decodeURIComponent);
    }
  });
}

const withSort = (query: string) => (query.includes(':') ? query : query + BY_RELEVANCE);

/** What a list shows when it opens, and again after "Clear all". */
export function initialQuery({ searchQuery, searchTerm }: { searchQuery?: string; searchTerm?: string }): string {
  if (searchQuery) return withSort(searchQuery);
  return searchTerm ? searchTerm.replaceAll(':', ' ') + BY_RELEVANCE : BY_RELEVANCE;
}

export function quickLinkQuery({ query }: { query?: string }): string {
  return withSort(query || BY_RELEVANCE);
}

export function sortedBy(query: string, code: string): string {
  const segments = query.split(':');
  segments[1] = code;
  return segments.join(':');
}

/** Only what is on promotion: the kinds of promotion that the list offers. */
export function withPromotions(query: string, facets: readonly Facet[]): string {
  const sashes = facets.find(({ code }) => code === 'sashOverlayTitle')?.values ?? [];
  const offers = (title: string) => sashes.some(({ name }) => name === title);
  const deals = offers('Bulkwise') ? promotionFilterBKW : '';
  return query + deals + (offers('On Promotion') || !deals ? promotionFilterPromo : '');
}

export function withoutPromotions(query: string): string {
  return [promotionFilterPromo, promotionFilterPromo.replace(' ', '+'), promotionFilterBKW].reduce(
    (rest, term) => rest.replace(term, ''),
    query,
  );
}

/** `pairs` are those of the chosen price steps, as in "price:R0-R50". */
export function withPrices(query: string, pairs: readonly string[]): string {
  const [words = '', sort = 'relevance', ...others] = query.replace(/:price:R[^:]*/g, '').split(':');
  return [words, sort, ...pairs, ...others].join(':');
}

export function withoutPrices(query: string): string {
  const segments = query.split(':');
  const kept = segments.slice(0, 2);
  for (let index = 2; index < segments.length; index += 1) {
    if (segments[index] === 'price') index += 1;
    else kept.push(segments[index]!);
  }
  return kept.join(':');
}

const plain = (value: string) => value.replaceAll('+', ' ');

/** The query after a tap on a facet's value. Choosing twice changes nothing, and other values stay as they are. */
export function toggled(query: string, facet: string, value: string, selected: boolean): string {
  const segments = query.split(':');
  const others = segments.filter((_, index) => {
    const place = index - (index % 2);
    return place < 2 || segments[place] !== facet || plain(segments[place + 1] ?? '') !== plain(value);
  });
  if (others.length === segments.length) return `${query}:${facet}:${value}`;
  return selected ? others.join(':') : query;
}

/** As it is sent: for sale only, said once and last. Its "+" are still there. */
export function normalised(query: string): string {
  return decodeEscapes(query.replace(FOR_SALE, '') + FOR_SALE);
}

export function partsOf(query: string): ListingQueryParts {
  const [searchTerm = '', sort, ...pairs] = query.split(':');
  const filters: QueryFilter[] = [];
  for (let index = 0; index + 1 < pairs.length; index += 2) {
    filters.push({ filter_term: pairs[index]!, value: pairs[index + 1]! });
  }
  return { searchTerm, sort, filters };
}
