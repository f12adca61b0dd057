import type { FastifyInstance } from 'fastify';
import { specialCode } from '../../../../shop/range/specialCases';
import { openShop } from '../../../../shop/serviceTest';

const MAIZE = specialCode('variants');
const COLA = specialCode('multiBuy');
const FRYER = specialCode('manyReviews');

let shop: FastifyInstance;
let ProductLoader: (typeof import('./ProductLoader'))['ProductLoader'];
let isGateway = true;

beforeAll(async () => {
  for (const level of ['log', 'debug', 'info', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => undefined);
  }
  shop = await openShop();
  const { FeatureFlagStore } = await import('@/platform/featureFlags');
  jest
    .spyOn(FeatureFlagStore.getInstance(), 'isFlagEnabled')
    .mockImplementation((name) => name === 'isNewPDPEnabled' && isGateway);
  ({ ProductLoader } = await import('./ProductLoader'));
});
beforeEach(() => {
  shop.shop.trouble.heal();
  shop.shop.calls.forget();
  isGateway = true;
});
afterAll(() => shop.close());

async function open(code: string) {
  const loader = new ProductLoader(code);
  await loader.load(code);
  const shown = () => loader.state$.getValue().shown;
  await until(() => shown().productRating !== undefined && !shown().isFetchingReviews);
  return { loader, shown };
}

async function until(isTrue: () => boolean) {
  while (!isTrue()) await new Promise((resolve) => setTimeout(resolve, 5));
}

test.each([true, false])('a page asks one server for its product: the gateway %s', async (asksGateway) => {
  isGateway = asksGateway;
  const { shown } = await open(COLA);
  expect([!!shown().newProduct, !!shown().product]).toEqual([asksGateway, !asksGateway]);
  expect(shop.shop.calls.to('graphql/Items')).toHaveLength(asksGateway ? 1 : 0);
  expect(shop.shop.calls.to(`telvo/products/${COLA}`)).toHaveLength(asksGateway ? 0 : 1);
  if (asksGateway) await until(() => shown().productIsBKW === 1 && shown().promos?.length === 1);
});

test('when another product does not come, the shown one stays whole', async () => {
  const { loader, shown } = await open(COLA);
  await until(() => shown().promos?.length === 1 && shown().productCoupons !== undefined);
  const before = shown();
  shop.shop.trouble.fail(500, 1, 'graphql/Items');
  await loader.load(MAIZE);
  expect(loader.state$.getValue()).toEqual({ shown: before, isFetchingProduct: false, hasFailed: true });

  await loader.load(MAIZE);
  expect(shown().newProduct?.itemDetails.itemInfo.code).toBe(MAIZE);
  expect([shown().productCode, shown().promos]).toEqual([MAIZE, []]);
});

test('a late reply for another product changes nothing', async () => {
  const { loader, shown } = await open(COLA);
  const seen = new Set<string>();
  loader.state$.subscribe((state) => seen.add(state.shown.productCode));
  let arrive = () => undefined as void;
  const arrival = new Promise<void>((resolve) => (arrive = resolve));
  const hold = jest.spyOn(shop.shop.trouble, 'befallReply').mockImplementation(async ({ url, body }) => {
    if (url.includes('graphql/Items') && JSON.stringify(body).includes(FRYER)) await arrival;
  });
  const late = loader.load(FRYER);
  await loader.load(MAIZE);
  await until(() => shown().productRating !== undefined && !shown().isFetchingReviews);
  arrive();
  await late;
  hold.mockRestore();
  expect([...seen]).toEqual([COLA, MAIZE]);
  expect(shown().newProduct?.itemDetails.itemInfo.code).toBe(MAIZE);
});

test.each(['', '1,2', '..', 'no-such-product'])('there is no product "%s"', async (code) => {
  const loader = new ProductLoader(code);
  await loader.load(code);
  const { isFetchingProduct, hasFailed, shown } = loader.state$.getValue();
  expect([isFetchingProduct, hasFailed, shown.newProduct]).toEqual([false, false, undefined]);
});

test.each([
  [true, 401, true],
  [false, 500, true],
  [false, 404, false],
])(
  'another try is offered unless there is no such product: the gateway %s, %s',
  async (asksGateway, status, offers) => {
    isGateway = asksGateway;
    const loader = new ProductLoader(COLA);
    shop.shop.trouble.fail(status, 9, asksGateway ? 'graphql/Items' : `telvo/products/${COLA}`);
    await loader.load(COLA);
    expect(loader.state$.getValue()).toMatchObject({ isFetchingProduct: false, hasFailed: offers });
  },
);

test('more reviews come by fives, and the shown ones outlive a failure', async () => {
  const { loader, shown } = await open(FRYER);
  const count = () => shown().productReviews?.Results?.length;
  expect(count()).toBe(3);
  await loader.loadMoreReviews();
  expect(count()).toBe(8);
  shop.shop.trouble.fail(500, 9, '/data/reviews');
  await loader.loadMoreReviews();
  expect([count(), shown().isFetchingReviews]).toEqual([8, false]);
});
