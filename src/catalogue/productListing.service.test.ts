import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';
import type { ProductListRouteParams } from './listingRoute';
import type { ProductListing } from './productListing';

let shop: FastifyInstance;
let open: (params: ProductListRouteParams) => ProductListing;
let list: ProductListing;
const onRedirect = jest.fn();

const state = () => list.state$.getValue();
const settled = async () => {
  while (state().isLoadingInitialProducts) await new Promise((done) => setTimeout(done, 10));
};
const find = (code: string, name: string) =>
  state()
    .facets.find((facet) => facet.code === code)!
    .values.find((value) => value.name === name)!;
const choose = (code: string, name: string) => {
  const { query, selected } = find(code, name);
  list.onFilterSelect(query.query.value, selected, name, code);
};
interface Told {
  event: string;
  parameters: Record<string, unknown>;
}
const events = (name: string) =>
  (shop.shop.outside.records('analytics') as Told[]).flatMap(({ event, parameters }) =>
    event === name ? [parameters] : [],
  );

beforeAll(async () => {
  jest.spyOn(console, 'debug').mockImplementation(() => undefined);
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  shop = await openShop();
  const { firebaseRemoteConfig } = await import('@/platform/firebase');
  await firebaseRemoteConfig?.fetch(0);
  await firebaseRemoteConfig?.activate();
  const { ProductListing: Listing } = await import('./productListing');
  open = (params) => new Listing(params, { onRedirect, reportsAvailability: true });
});
afterAll(() => shop.close());
beforeEach(async () => {
  shop.shop.startAfresh();
  onRedirect.mockClear();
  list = open({ searchTerm: 'braai', typed: 'braai', search_type: 'text' });
  await list.loadInitialData();
});
afterEach(() => list.close());

test('nothing starts while products are awaited, except what goes back or replaces a price', async () => {
  const all = state().pagination.totalResults;
  list.openFilterDrawer();
  choose('brand', 'Dromvuur');
  choose('brand', 'Goldveld');
  list.onSortSelect('name');
  list.onTogglePromoFilter();
  list.handlePriceFilter(['price:R0-R50'], 'R0-R50', 0, 1);
  list.handlePriceFilter(['price:R250-R500', 'price:R500-R1000'], 'R250-R1000', 3, 5);
  await settled();
  await new Promise((done) => setTimeout(done, 0));
  list.handlePriceFilter(['price:R50-R100'], 'R50-R100', 1, 2);
  list.handlePriceFilter(['price:R500-R1000'], 'R500-R1000', 4, 5);
  await settled();
  expect(state()).toMatchObject({
    tempSearchQuery: expect.stringMatching(/^braai:relevance:price:R500-R1000:forSale:true:brand:Dromvuur$/),
    activeSearchQuery: 'braai:relevance',
    priceFilterValues: 'R500-R1000',
    promoToggleActive: false,
  });
  expect(state().products.every(({ brandName }) => brandName === 'Dromvuur')).toBe(true);

  list.cancelFilter();
  await settled();
  expect(state()).toMatchObject({ activeSearchQuery: 'braai:relevance', priceFilterValues: '', minIndex: undefined });
  expect(state().pagination.totalResults).toBe(all);
});

test('"Cancel" keeps the list that was awaited when the filter panel was opened', async () => {
  list = open({ searchTerm: 'braai' });
  const loaded = list.loadInitialData();
  list.openFilterDrawer();
  await loaded;
  list.cancelFilter();
  expect(state()).toMatchObject({ isLoadingInitialProducts: false, hidePromoToggle: false });

  list.onSortSelect('price-asc');
  list.openFilterDrawer();
  await settled();
  choose('brand', 'Dromvuur');
  await settled();
  list.cancelFilter();
  await settled();
  expect(state()).toMatchObject({ activeSearchQuery: 'braai:price-asc', isFilterDrawerOpen: false });
  expect(state().products.some(({ brandName }) => brandName !== 'Dromvuur')).toBe(true);
});

test('the switch for promotions follows the list, also when a request fails', async () => {
  list.onTogglePromoFilter();
  await settled();
  expect(state().activeSearchQuery).toMatch(/sashOverlayTitle:On Promotion/);
  const promoted = state().pagination.totalResults;

  list.openFilterDrawer();
  list.onClearFilters();
  await settled();
  expect(state().promoToggleActive).toBe(false);
  list.cancelFilter();
  await settled();
  expect(state()).toMatchObject({ promoToggleActive: true, pagination: { totalResults: promoted } });

  shop.shop.trouble.fail(500, 1, 'graphql/Search');
  list.onTogglePromoFilter();
  await settled();
  expect(state()).toMatchObject({ promoToggleActive: true, hasFailed: true, products: [] });
  list.reload();
  await settled();
  expect(state().pagination.totalResults).toBe(promoted);
});

test('"Try again" asks for the chosen quick link, though the first list never came', async () => {
  const { trouble } = shop.shop;
  list = open({ category: 'GBA', quicklinks: [{ category: 'GBA' }, { category: 'GDA' }] });
  trouble.fail(500, 1, 'CategoryListing');
  await list.loadInitialData();
  await list.onQuicklinkPress(1);
  const { totalResults } = state().pagination;
  trouble.fail(500, 1, 'CategoryListing');
  list.onSortSelect('name');
  await settled();
  list.reload();
  await settled();
  expect(state().pagination.totalResults).toBe(totalResults);
});

test('a quick link that fails is what "Try again" and the sort are for', async () => {
  const links = {
    category: 'GBA',
    title: 'Former',
    quicklinks: [{ category: 'GBA' }, { category: 'GDA', title: 'New' }],
  };
  const opened = async (isFailing: boolean, goOn: () => void) => {
    list = open(links);
    await list.loadInitialData();
    if (isFailing) shop.shop.trouble.fail(500, 1, 'CategoryListing');
    await list.onQuicklinkPress(1);
    expect(state()).toMatchObject({ hasFailed: isFailing, activeQuicklink: 1, title: 'New' });
    goOn();
    await settled();
    return state().products.map(({ code }) => code);
  };
  expect(await opened(true, () => list.reload())).toEqual(await opened(false, () => undefined));
  const sort = () => list.onSortSelect('name');
  expect(await opened(true, sort)).toEqual(await opened(false, sort));
});

test('a value that leaves no product can be taken away again', async () => {
  choose('brand', 'Goldveld');
  await settled();
  list.handlePriceFilter(['price:R500-R1000'], 'R500-R1000', 4, 5);
  await settled();
  expect(state().products).toEqual([]);
  choose('selected', 'Goldveld');
  await settled();
  expect(state().products).not.toEqual([]);
});

test('further pages go on where the last one ended, and a new start begins at the top', async () => {
  const first = state().products.map(({ code }) => code);
  const second = (await list.loadMore(1)).map(({ code }) => code);
  expect(second).not.toEqual([]);
  expect(second.filter((code) => first.includes(code))).toEqual([]);
  expect(state().stopLoadingMoreProducts).toBe(true);
  await expect(list.loadMore(2)).rejects.toThrow('Could not load more products');
  list.onSortSelect('relevance');
  await settled();
  expect(state().products.map(({ code }) => code)).toEqual(first);
});

test('words that lead somewhere take the page there once, with the words as they were typed', async () => {
  const params = { searchTerm: 'Load shedding', typed: 'Load shedding' };
  await open(params).loadInitialData();
  expect(onRedirect).toHaveBeenCalledWith(
    expect.objectContaining({ ...params, searchQuery: 'power+backup:relevance', title: 'Power backup' }),
  );
  onRedirect.mockClear();
  list = open({ ...params, isRedirect: true });
  await list.loadInitialData();
  expect(onRedirect).not.toHaveBeenCalled();
  expect(state().isLoadingInitialProducts).toBe(false);
});

test('a search is told once, a refinement each time', async () => {
  list = open({ searchTerm: 'coffee', typed: 'coffee', search_type: 'text' });
  await list.loadInitialData();
  choose('brand', 'Kettlewood');
  await settled();
  list.onSortSelect('price-asc');
  await settled();
  const told = (name: string) => events(name).filter(({ search_term }) => search_term === 'coffee');
  while (told('refine_results').length < 2) await new Promise((done) => setTimeout(done, 10));
  expect(told('search')).toEqual([expect.objectContaining({ page_type: 'Search Results', search_type: 'text' })]);
  expect(told('refine_results')).toEqual([
    expect.objectContaining({ filter_type: 'filter', filter_brand: 'Kettlewood', filter_forSale: 'true' }),
    expect.objectContaining({ filter_type: 'sort', sort_by: 'price-asc' }),
  ]);
});

test('what the server measured is passed on', async () => {
  const { logServerTimings } = await import('./listingAnalytics');
  logServerTimings('edge;dur=12, cdn-cache;desc=HIT, edge;dur=abc, other;dur=1, req-proc-ms=7');
  while (events('req_proc_ms').length === 0) {
    await new Promise((done) => setTimeout(done, 10));
  }
  expect([events('edge'), events('cdn_cache'), events('req_proc_ms')]).toEqual([
    [{ edge_value: 12 }],
    [{ cdn_cache_value: 'HIT' }],
    [{ req_proc_ms_value: 7 }],
  ]);
});

test('a submitted text is led on only by a link of its own', async () => {
  const { listFor } = await import('./searchChoice');
  const { urlTransform } = await import('@/navigation/links');
  const keywordRedirectURL = `${globalThis.telvoSettings!.shopUrl}/search/all?text=power+backup`;
  const held = { term: 'load shedding', keywordRedirectURL, keywordTransform: urlTransform(keywordRedirectURL) };
  const origin = { typed: 'l', usedArrow: true, suggestionIndex: 3 };
  expect(await listFor('Load shedding', held, origin)).toMatchObject({
    searchTerm: 'Load shedding',
    searchQuery: 'power+backup:relevance',
    isRedirect: true,
    title: 'Power backup',
    typed: 'l',
  });
  shop.shop.testers.turn('trouble', { delayMs: 1200 });
  const asked = Date.now();
  expect(await listFor('lights', held, origin)).toEqual({
    searchTerm: 'lights',
    title: 'Search results',
    typed: 'l',
    suggestionIndex: 3,
    search_type: 'Suggested',
  });
  expect(Date.now() - asked).toBeLessThan(1000);
});
