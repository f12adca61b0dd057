/*
 * Runs the real search, category and recent-search code against a shop server that is opened anew
 * for each test. `startApp` sets the remote configuration on that server, loads the modules afresh
 * and hands them out. Meanwhile a listener on the server collects the paths that are requested in
 * `asked`, so the tests can check both what the app answers and how often, and where, it had to
 * ask.
 */
import type { FastifyInstance } from 'fastify';
import { SEARCH_CLIENT } from '../../shop/remoteConfig';
import { openShop } from '../../shop/serviceTest';

let shop: FastifyInstance;
let asked: string[];

/** The app after a start with these values of remote configuration. */
async function startApp(values: Record<string, string> = {}) {
  // The values have to be on the server before the fetch below, or the app would start without
  // them.
  for (const [key, value] of Object.entries(values)) shop.shop.testers.act('remoteConfig', 'set', { key, value });
  // The services are single instances made when their module loads. Emptying the registry gives
  // each start new ones, and importing them only after `activate` lets them find the new
  // configuration from the beginning.
  jest.resetModules();
  const { firebaseRemoteConfig } = await import('@/platform/firebase');
  await firebaseRemoteConfig?.fetch(0);
  await firebaseRemoteConfig?.activate();
  const { searchService } = await import('./searchService');
  const { categoryService } = await import('./categoryService');
  const { RecentSearches } = await import('./recentSearches');
  const { keyValueStorage } = await import('@/platform/device/keyValueStorage');
  // Requests made while starting are dropped, so a test counts only its own.
  asked = [];
  return { searchService, categoryService, recent: new RecentSearches(), keyValueStorage };
}

beforeEach(async () => {
  jest.spyOn(console, 'debug').mockImplementation(() => undefined);
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  shop = await openShop();
  // Paths are kept without their query, which lets the tests match on how they end. The listener
  // looks up `asked` at each request, so it goes on working after `startApp` has put a new array
  // there.
  shop.server.on('request', ({ url = '' }) => url.startsWith('/outside') || asked.push(url.split('?')[0]!));
  localStorage.clear();
  asked = [];
});
afterEach(() => shop.close());

const COMMERCE = /telvo\/products\/suggestions/;
const withoutGateway = { isTypeAheadBFFEnabled: 'false' };

test.each<[source: string, by: RegExp, values: Record<string, string>, endpoint: object]>([
  ['gateway', /AutoSuggest/, {}, {}],
  ['search service', /services\/products\/autoSuggest/, withoutGateway, {}],
  ['commerce platform, by choice', COMMERCE, { ...withoutGateway, typeahead_config: 'HYBRIS' }, {}],
  ['commerce platform, for want of a secret', COMMERCE, withoutGateway, { client: { id: 'app', secret: '' } }],
  ['commerce platform, as the search service refuses', COMMERCE, withoutGateway, { client: { id: 'a', secret: 'b' } }],
  ['commerce platform, not an open address', COMMERCE, withoutGateway, { baseUrl: 'http://search.example/services' }],
  ['commerce platform, nor an open path', COMMERCE, withoutGateway, { url: 'http://search.example/products' }],
])('suggestions come from the %s', async (_source, by, values, endpoint) => {
  const baseUrl = `${globalThis.telvoSettings!.shopUrl}/services`;
  // What a row brings is spread last: its `client` or `baseUrl` replaces the working one, while {}
  // keeps both.
  const search_endpoint_config = JSON.stringify({ baseUrl, client: SEARCH_CLIENT, ...endpoint });
  const { searchService } = await startApp({ ...values, search_endpoint_config });
  const found = await searchService.getSearchSuggestions('braai');
  // Only the last request counts, since a source that refuses has been asked before the one that
  // answers.
  expect(asked.at(-1)).toMatch(by);
  expect(searchService.searchSuggestions$.getValue()).toBe(found);
  // Comparing by identity works because the commerce rows all share the one COMMERCE object.
  if (by === COMMERCE) {
    expect(found?.products).toHaveLength(6);
    expect(found?.categoryItems).not.toEqual([]);
  } else {
    expect(found).toMatchObject({ term: '', isKSV: true });
    expect(found?.suggestions?.[0]?.term).toMatch(/braai/);
  }
});

test('the suggestions follow the term', async () => {
  const { searchService } = await startApp({ isTypeAheadBFFEnabled: 'false', typeahead_config: 'HYBRIS' });
  searchService.setSearchTerm('  milk ');
  expect(searchService.getSearchTerm()).toBe('milk');
  // `setSearchTerm` gives nothing to wait for, so the subject is polled every 20 ms until the
  // suggestions for "milk" are there.
  while (!searchService.searchSuggestions$.getValue()) await new Promise((done) => setTimeout(done, 20));

  // The term is emptied while "rice" is still being asked for: its late answer must be neither
  // returned nor published. The two requests are those for "milk" and "rice"; the blank term sends
  // none.
  const late = searchService.getSearchSuggestions('rice');
  searchService.setSearchTerm('   ');
  expect(await late).toBeUndefined();
  expect(searchService.searchSuggestions$.getValue()).toBeNull();
  expect(asked.filter((url) => url.includes('suggestions'))).toHaveLength(2);
});

test('the category tree is fetched once, and every caller gets a copy', async () => {
  const { categoryService } = await startApp();
  // The first request fails, which leaves the tree empty and the title at its default. The second
  // succeeds and the third call is served from memory, hence two requests in the count below.
  shop.shop.trouble.fail(404, 1, 'categories/ZH');
  await expect(categoryService.getCategories()).rejects.toThrow();
  expect(categoryService.getDefaultCategoryTitle()).toBe('Default');

  const first = await categoryService.getCategories();
  const whole = JSON.stringify(first);
  // Damages the caller's own copy; the next call must still return the whole tree.
  for (const node of first) delete node.children;
  expect(JSON.stringify(await categoryService.getCategories())).toBe(whole);
  expect(asked.filter((url) => url.endsWith('ZH'))).toHaveLength(2);
  expect(categoryService.getDefaultCategoryTitle()).toBe(first[0]!.title);
  const promotions = first.find(({ title }) => title === 'Promotions');
  expect(promotions).toMatchObject({ isPromotion: true, fallBackImage: '' });
  expect(first[0]).toMatchObject({ isPromotion: false, link: 'A' });
});

test('recent searches: the newest first, each once, ten at most', async () => {
  const { recent, keyValueStorage } = await startApp();
  for (let number = 1; number <= 9; number += 1) await recent.setSearch(`Milk ${number}`);
  for (const text of ['Rice', 'MILK 3', '', 'maize']) await recent.setSearch(text);
  expect(await recent.getSearches('')).toEqual(['maize', 'milk 3', 'rice']);
  expect(await recent.getSearches('MI')).toEqual(['milk 3', 'milk 9', 'milk 8']);
  expect(await recent.delete('milk 9', 'mi')).toEqual(['milk 3', 'milk 8', 'milk 7']);
  // Milk 1 to 9, rice and maize are eleven different texts, as "MILK 3" only moves up and the
  // empty one is not kept. The limit of ten drops "milk 1" and the delete takes "milk 9", so nine
  // remain.
  expect(JSON.parse((await keyValueStorage.getItem('@RecentSearches'))!)).toHaveLength(9);

  // With an unreadable list stored, reading yields nothing and deleting rejects, but the next
  // search starts a new list.
  await keyValueStorage.setItem('@RecentSearches', '{broken');
  expect(await recent.getSearches('')).toEqual([]);
  await expect(recent.delete('rice', '')).rejects.toThrow();
  await recent.setSearch('Rice');
  expect(await recent.getSearches('')).toEqual(['rice']);
});
