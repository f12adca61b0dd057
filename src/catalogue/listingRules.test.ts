import { namesOf } from './categoryNames';
import { setFacets } from './listingFacets';
import { getHighlightedText } from './highlight';
import {
  decodeEscapes,
  initialQuery,
  normalised,
  partsOf,
  quickLinkQuery,
  sortedBy,
  toggled,
  withoutPrices,
  withoutPromotions,
  withPrices,
  withPromotions,
} from './listingQuery';
import { redirectOf } from './listingRoute';
import type { Facet, FacetValue } from './listRecords';
import { priceRange, sortValues } from './priceSteps';

const value = (name: string, selected = false, count = 1): FacetValue => ({
  name,
  selected,
  count,
  query: { query: { value: name }, url: '' },
});
const facet = (code: string, ...values: FacetValue[]): Facet => ({
  code,
  name: code,
  category: false,
  priority: 0,
  visible: true,
  values,
});

test.each([
  [decodeEscapes('2% milk'), '2% milk'],
  [decodeEscapes('100%25 juice%20%ff caf%C3%A9'), '100% juice %ff café'],
  [initialQuery({ searchTerm: 'a:b' }), 'a b:relevance'],
  [initialQuery({ searchQuery: 'milk', searchTerm: 'rice' }), 'milk:relevance'],
  [initialQuery({}), ':relevance'],
  [quickLinkQuery({ query: '' }), ':relevance'],
  [normalised('milk:relevance:forSale:true:brand:x'), 'milk:relevance:brand:x:forSale:true'],
  [sortedBy('', 'name'), ':name'],
  [sortedBy('milk:relevance:brand:x', 'price-asc'), 'milk:price-asc:brand:x'],
  [withPromotions(':relevance', []), ':relevance:sashOverlayTitle:On Promotion'],
  [
    withPromotions(':relevance', [facet('sashOverlayTitle', value('On Promotion'), value('Bulkwise'))]),
    ':relevance:sashOverlayTitle:Bulkwise:sashOverlayTitle:On Promotion',
  ],
  [withoutPromotions('a:b:sashOverlayTitle:Bulkwise:c:d:sashOverlayTitle:On+Promotion'), 'a:b:c:d'],
  [withPrices('tv:name:brand:x:price:R0-R50', ['price:R50-R100']), 'tv:name:price:R50-R100:brand:x'],
  [withoutPrices('price:relevance:price:R0-R50:brand:x:price:R50-R100'), 'price:relevance:brand:x'],
  // A value is not the beginning of another one, and a "+" is a blank.
  [toggled('a:b:brand:Red Bull', 'brand', 'Red', false), 'a:b:brand:Red Bull:brand:Red'],
  [toggled('a:b:brand:Red Bull:brand:Red', 'brand', 'Red', true), 'a:b:brand:Red Bull'],
  [toggled('a:b:brand:Red+Bull:forSale:true', 'brand', 'Red Bull', true), 'a:b:forSale:true'],
  [toggled('a:b:brand:Red+Bull', 'brand', 'Red Bull', false), 'a:b:brand:Red+Bull'],
  // The switch for promotions may have said again what was chosen.
  [toggled('a:b:sash:Deal:brand:x:sash:Deal', 'sash', 'Deal', true), 'a:b:brand:x'],
])('the query %s', (query, expected) => {
  expect(query).toBe(expected);
});

test('the parts of a query keep their "+", and leave out half a pair', () => {
  expect(partsOf('baby+food:name:brand:x:price')).toEqual({
    searchTerm: 'baby+food',
    sort: 'name',
    filters: [{ filter_term: 'brand', value: 'x' }],
  });
});

test('the first reply hides what the list was opened with; later ones gather what is chosen', () => {
  const start = { facets: [], removedFacets: [], initialPriceFilters: [], hidePromoToggle: true };
  const first = [
    facet('sashOverlayTitle', value('On Promotion', true)),
    facet('brand', value('x'), value('y')),
    facet('price', value('R0-R50', false, 4), value('R50-R100', false, 2)),
    facet('size'),
  ];
  const opened = setFacets(first, start, 'brand');
  expect(opened).toMatchObject({ removedFacets: ['sashOverlayTitle'], hidePromoToggle: true });
  expect(opened.facets.map(({ code }) => code)).toEqual(['selected', 'price']);

  const plain = setFacets(first.slice(1), start);
  expect([plain.removedFacets, plain.hidePromoToggle]).toEqual([['NoInitialFilters'], false]);
  const narrowed = setFacets([facet('brand', value('x', true)), facet('price', value('R50-R100', true, 1))], plain);
  expect(narrowed.facets.map(({ code, values }) => [code, values.map(({ name }) => name)])).toEqual([
    ['selected', ['x', 'R50-R100']],
    ['brand', []],
    ['price', []],
  ]);
  expect(narrowed.initialPriceFilters.map(({ count }) => count)).toEqual([0, 1]);
});

test('prices go up, and a range is named by its ends', () => {
  const steps = sortValues([value('R1000-and up'), value('R0-R100'), value('R100-R1000')]);
  expect(priceRange(steps, 0, 2)).toEqual({ pairs: ['price:R0-R100', 'price:R100-R1000'], label: 'R0-R1000' });
  expect(priceRange(steps, 2, 3).label).toBe('R1000-and up');
});

test.each([
  ['bar fridge', 'FRID', ['Bar ', 'frid', 'ge']],
  ['braai (gas)', '(', ['Braai ', '(', 'gas)']],
  ['rice', 'milk', ['', 'Rice', '']],
  ['rice', '', ['', '', 'Rice']],
])('in "%s" the typed "%s" stands out', (text, highlight, parts) => {
  expect(Object.values(getHighlightedText(text, highlight))).toEqual(parts);
});

test('words lead to the words, the query or the category of their link', () => {
  const search = (params: object) => redirectOf({ type: 'search', variant: 'text', params } as never);
  expect(search({ text: 'power backup', searchTerm: 'power+backup' })).toMatchObject({
    searchQuery: 'power+backup:relevance',
    title: 'Power backup',
  });
  expect(search({ searchQuery: ':relevance:brand:x', category: 'AB', isRedirect: 'no' })).toEqual({
    searchQuery: ':relevance:brand:x',
    category: 'AB',
  });
  expect(search({})).toBeUndefined();
  const page = { type: 'customlistingcontentpage', params: { pageLabelOrId: 'KA', pageLevel: 'KA' } };
  expect(redirectOf(page as never)).toEqual({ searchQuery: ':relevance', category: 'KA' });
});

test.each([
  [false, { screen_name: 'C2 > Top > Aisle', prefix: 'C2 > Top >' }],
  [true, { screen_name: 'P2 > Top > Aisle', prefix: 'P2 > Top >' }],
])('the names of a page begin with its level; below the promotions: %s', (isPromotion, names) => {
  expect(namesOf({ title: 'Top', isPromotion }, { title: 'Aisle', isPromotion })).toEqual(names);
});
