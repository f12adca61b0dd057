import type { FastifyInstance } from 'fastify';
import { specialCode } from '../../shop/range/specialCases';
import { openShop } from '../../shop/serviceTest';

const COLA = specialCode('multiBuy');

let shop: FastifyInstance;
let productService: (typeof import('./productService'))['productService'];

beforeAll(async () => {
  for (const level of ['log', 'debug', 'info', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => undefined);
  }
  shop = await openShop();
  ({ productService } = await import('./productService'));
});
beforeEach(() => shop.shop.startAfresh());
afterAll(() => shop.close());

test('a product keeps its large pictures, and comes with its coupons', async () => {
  const { images = [] } = await productService.getProduct(COLA);
  expect(images.map(({ format }) => format)).toEqual(['zoom', 'zoom', 'zoom', 'zoom']);
  expect((await productService.getProductCoupons(COLA))?.map(({ voucherCode }) => voucherCode)).toEqual(['PANTRY5']);
  await expect(productService.getProduct('../users')).rejects.toBeDefined();
  expect(shop.shop.calls.to('telvo/users?')).toEqual([]);
});

test('rows of recommendations come whole or empty, and never fail', async () => {
  const similar = await productService.getSimilarItemsProduct(COLA);
  expect(similar).toMatchObject({ title: 'Similar items', placementId: 'pdp_page.similar_items' });
  expect(similar.products.length).toBeGreaterThan(3);
  expect((await productService.getCartRecommendationProduct([COLA])).map(({ strategyId }) => strategyId)).toEqual([
    'cart_groceries',
    'cart_low_price',
    'cart_high_price',
  ]);
  shop.shop.trouble.fail(500, 9, 'P13nRecommendation');
  expect(await productService.getViewAlsoViewedProduct(COLA)).toEqual({ products: [] });
  expect(await productService.getCartRecommendationProduct([COLA])).toEqual([{ products: [] }]);
});

test('an order would leave on the day of the request', async () => {
  const { similarItemsHelper } = await import('./recommendationRequests');
  const shipDate = () => similarItemsHelper.getSimilarItemsVariable('T10', COLA).variables.userContextInfo.shipDate;
  jest.useFakeTimers({ now: new Date('2026-03-01T23:59:00Z') });
  expect(shipDate()).toBe('2026-03-01');
  jest.setSystemTime(new Date('2026-03-02T00:01:00Z'));
  expect(shipDate()).toBe('2026-03-02');
  jest.useRealTimers();
});
