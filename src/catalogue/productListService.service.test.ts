import type { FastifyInstance } from 'fastify';
import { SEARCH_CLIENT } from '../../shop/remoteConfig';
import { openShop } from '../../shop/serviceTest';
import type { ProductListParams } from './listRecords';
import type { ListingReply } from './productListService';

let shop: FastifyInstance;
let asked: string[];

beforeAll(async () => {
  jest.spyOn(console, 'debug').mockImplementation(() => undefined);
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  shop = await openShop();
  shop.server.on('request', ({ url = '' }) => asked.push(url));
});
afterAll(() => shop.close());
beforeEach(() => (asked = []));

const endpoint = (changes: object = {}) => ({
  search_endpoint_config: JSON.stringify({
    baseUrl: `${globalThis.telvoSettings!.shopUrl}/services`,
    url: '/products/search',
    params: { storeNumber: '<<store>>', pos: '<<storeIso>>' },
    client: SEARCH_CLIENT,
    ...changes,
  }),
});

/** The app after a start with these values of remote configuration. */
async function startApp(values: Record<string, string>) {
  for (const [key, value] of Object.entries(values)) shop.shop.testers.act('remoteConfig', 'set', { key, value });
  jest.resetModules();
  const { firebaseRemoteConfig } = await import('@/platform/firebase');
  await firebaseRemoteConfig?.fetch(0);
  await firebaseRemoteConfig?.activate();
  return import('./productListService');
}

const listed = ({ data }: ListingReply) => data.products.map(({ code }) => code);

/** All that a back end tells of a list, so that it can be held beside another's. */
async function answer(ListService: Awaited<ReturnType<typeof startApp>>, params: ProductListParams) {
  const service = new ListService.ProductListService();
  const first = await service.getProductList({ ...params }, undefined, {});
  const codes = listed(first);
  for (let page = 1, reply = first; !reply.data.stopLoadingMoreProducts && listed(reply).length > 0; page += 1) {
    reply = await service.getProductList({ ...params, currentPage: page }, undefined, {});
    codes.push(...listed(reply));
  }
  const { facets, sorts, pagination, spellData, products } = first.data;
  return {
    codes,
    total: pagination.totalResults,
    facets: facets.map(({ code, name, values, topValues }) => ({
      code,
      name,
      values: values.map(({ query, ...value }) => value),
      shownFirst: topValues?.length,
    })),
    sorts,
    spellData,
    prices: products.map(({ price }) => [price?.value, price?.formattedValue, price?.originalPriceValue]),
    online: products.map(({ availableOnlineOnly }) => availableOnlineOnly),
  };
}

const BACK_ENDS = {
  'gateway search': [/graphql\/Search/, { isSearchBffEnabled: 'true', isCategoryBffEnabled: 'true' }],
  'gateway category': [/graphql\/CategoryListing/, { isSearchBffEnabled: 'true', isCategoryBffEnabled: 'true' }],
  'search service': [/services\/products\/search/, { isSearchBffEnabled: 'false', isCategoryBffEnabled: 'false' }],
  'commerce search': [
    /telvo\/products\/search/,
    { isSearchBffEnabled: 'false', isCategoryBffEnabled: 'false', search_endpoint_config: '{}' },
  ],
  'commerce category': [/telvo\/category\/AC\/search/, { isSearchBffEnabled: 'true', isCategoryBffEnabled: 'false' }],
} as const satisfies Record<string, [RegExp, Record<string, string>]>;

const WORDS: ProductListParams[] = [
  { query: '2% milk:relevance' },
  { query: '100% juice:relevance' },
  { query: '50/50:relevance' },
  { query: 'baby+food:price-asc' },
  { query: 'frigde:price-desc' },
  { query: 'milk:name:brand:Groenkloof Dairy:brand:Kettlewood' },
  { query: 'braai:relevance' },
  { query: 'braai:relevance:forSale:true:sashOverlayTitle:On+Promotion:price:R0-R50:price:R50-R100' },
  { query: 'xyzzy:relevance' },
];
const PLACES: ProductListParams[] = [
  { query: ':relevance', category: 'AC' },
  { query: 'Dairy & Chilled:relevance', category: 'AC' },
  { query: ':price-desc:availability:In stock', category: 'AC' },
];
const NO_WORDS: ProductListParams[] = [{ query: ':relevance:brand:Groenkloof Dairy' }];

test.each<[questions: ProductListParams[], backEnds: (keyof typeof BACK_ENDS)[]]>([
  [WORDS, ['gateway search', 'search service', 'commerce search']],
  [PLACES, ['gateway category', 'commerce category']],
  [NO_WORDS, ['gateway category', 'commerce search']],
])('every back end gives the same products', async (questions, backEnds) => {
  const answers = [];
  for (const name of backEnds) {
    const [path, values] = BACK_ENDS[name];
    const ListService = await startApp({ ...endpoint(), ...values });
    asked = [];
    answers.push(await Promise.all(questions.map((params) => answer(ListService, params))));
    const listings = asked.filter((url) => /[sS]earch|Listing/.test(url));
    expect([name, listings.filter((url) => !path.test(url))]).toEqual([name, []]);
  }
  const [first, ...others] = answers;
  expect(first!.map(({ codes }, index) => codes.length > 0 || questions[index]!.query)).toEqual(
    questions.map(({ query }) => !query.startsWith('xyzzy') || query),
  );
  if (questions === WORDS) expect(Math.max(...first!.map(({ codes }) => codes.length))).toBeGreaterThan(20);
  for (const other of others) expect(other).toEqual(first);
});

test('a search service that refuses its token leaves the search to the commerce platform', async () => {
  const ListService = await startApp({ ...endpoint(), ...BACK_ENDS['search service'][1] });
  const ask = () => new ListService.ProductListService().getProductList({ query: 'braai:relevance' }, undefined, {});
  const products = listed(await ask());
  shop.shop.trouble.fail(401, 1, '/services/products/search');
  asked = [];
  expect(listed(await ask())).toEqual(products);
  expect(asked).toContainEqual(expect.stringMatching(BACK_ENDS['commerce search'][0]));
});

test.each(['true', 'false'])(
  'one refused page loses and repeats nothing; by offset: %s',
  async (isSearchOffsetEnabled) => {
    const flags = { ...BACK_ENDS['search service'][1], isSearchOffsetEnabled };
    const ListService = await startApp({ ...endpoint(), ...flags });
    const { codes, total } = await answer(ListService, { query: 'white:relevance' });
    expect([codes.length, new Set(codes).size]).toEqual([total, total]);
    expect(total).toBeGreaterThan(40);
    for (const page of [0, 1, 2]) {
      const address = isSearchOffsetEnabled === 'true' ? `offset=${page * 20}` : `currentPage=${page}`;
      shop.shop.trouble.fail(403, 1, address);
      expect([page, (await answer(ListService, { query: 'white:relevance' })).codes]).toEqual([page, codes]);
    }
  },
);

test('what the gateway leaves out takes its default', async () => {
  const { bffResponseToKsvResponse } = await import('./gatewayListing');
  const items = [{}, { itemDetails: {} }, { itemDetails: { itemInfo: { code: 'a' } } }];
  const data = { facets: [{ code: 'brand' }], results: { items }, sorts: [{ code: 'price' }] };
  expect(bffResponseToKsvResponse({ data: { search: { data } } }, 'a:relevance')).toMatchObject({
    facets: [{ code: 'brand', values: [] }],
    sorts: [{ code: 'price' }],
    products: [{ code: 'a', price: { value: 0 } }],
  });
});

/** A search for which that back end sends this reply. */
async function answeredWith(backEnd: keyof typeof BACK_ENDS, data: object) {
  const { ProductListService } = await startApp(BACK_ENDS[backEnd][1]);
  const { authInstance, bffAuthInstance } = await import('@/platform/api/clients');
  for (const httpClient of [authInstance.httpClient, bffAuthInstance.getHttpClientInstance]) {
    httpClient.interceptors.response.use((reply) => ({ ...reply, data }));
  }
  return (await new ProductListService().getProductList({ query: 'braai:relevance' }, undefined, {})).data;
}

test("the gateway's failure is no empty list, and its page without a next one is the last", async () => {
  await expect(answeredWith('gateway search', { data: {}, errors: [{ message: 'Timed out' }] })).rejects.toThrow();
  const data = { search: { data: { results: { pagination: { totalResults: 37 } } } } };
  expect(await answeredWith('gateway search', { data })).toMatchObject({ stopLoadingMoreProducts: true });
});

test('a list does without its pages, and offers only values that can be chosen', async () => {
  const whole = { name: 'Dromvuur', query: { query: { value: 'braai:relevance:brand:Dromvuur' } } };
  const facets = [{ code: 'price' }, { code: 'brand', values: [{ name: 'Goldveld' }, { query: whole.query }, whole] }];
  expect(await answeredWith('commerce search', { products: [{ code: 'a' }], facets })).toMatchObject({
    facets: [{ values: [] }, { values: [{ ...whole, count: 0 }] }],
    stopLoadingMoreProducts: true,
  });
  await expect(answeredWith('commerce search', {})).rejects.toThrow();
});

test('a reply that comes after the list began anew does not move its place', async () => {
  const ListService = await startApp({ ...BACK_ENDS['gateway search'][1] });
  const service = new ListService.ProductListService();
  const ask = () => service.getProductList({ query: 'braai:relevance' }, undefined, {});
  const late = ask();
  service.resetOffset();
  const firstPage = listed(await late);
  expect(listed(await ask())).toEqual(firstPage);
});
