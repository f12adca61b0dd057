import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../shop/accounts';
import { PRODUCTS } from '../../shop/range/range';
import { openShop } from '../../shop/serviceTest';

let shop: FastifyInstance;
let asked: URL[];
const [A, B, C] = PRODUCTS.map(({ code }) => code) as [string, string, string];

beforeEach(async () => {
  for (const method of ['debug', 'log', 'warn'] as const) jest.spyOn(console, method).mockImplementation();
  shop = await openShop();
  asked = [];
  shop.server.on('request', ({ url = '' }) => asked.push(new URL(url, 'http://shop')));
  localStorage.clear();
  jest.resetModules();
});
afterEach(() => shop.close());

test('a review is refused, then taken; analytics and log hear neither who wrote it nor the token', async () => {
  const { authInstance } = await import('@/platform/api/clients');
  const { firebaseAnalytics } = await import('@/platform/analytics/analytics');
  const { reviewService } = await import('./reviewService');
  await authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: TEST_PASSWORD });
  const { data: product } = await authInstance.httpClient.get<{ bvUserToken: string }>(
    `telhybris/v2/telvo/products/${A}`,
    { params: { fields: 'FULL' } },
  );
  const events = jest.spyOn(firebaseAnalytics, 'logEvent');
  const post = (text: string) =>
    reviewService.postReview('shopper@telvo.example', A, 'Sam', 5, text, 'Good', product.bvUserToken, ['x/1', 'x/2']);

  expect(await post('Short')).toMatchObject({ HasErrors: true, FormErrors: { FieldErrors: { review: {} } } });
  expect(await post('It does what it says, and has done so every day for a year now.')).toMatchObject({
    HasErrors: false,
  });
  expect(asked.at(-1)!.searchParams.get('photourl_2')).toBe('x/2');
  expect(events.mock.calls.map(([name, fields]) => [name, Object.keys(fields as object)])).toEqual(
    Array(2).fill(['product_review', ['HasErrors', 'Errors', 'FormErrors']]),
  );
  const { Results } = await reviewService.fetchProductReviews(A);
  expect(Results?.[0]).toMatchObject({ UserNickname: 'Sam', Rating: 5 });
  expect(asked.at(-1)!.searchParams.get('Limit')).toBe('3');

  // The third refusal renews the token, and the log hears which call was refused.
  shop.shop.trouble.fail(401, 9, '/submitreview');
  const { Logger } = await import('@/platform/log/logger');
  const logs = [jest.spyOn(Logger, 'error'), jest.spyOn(Logger, 'warn')];
  for (let tries = 0; tries < 3; tries++) await expect(post('x')).rejects.toBeDefined();
  const { masked } = await import('@/platform/log/logMasking');
  const logged = JSON.stringify(logs.map(({ mock }) => masked(mock.calls)));
  expect(logged).toContain('"passkey":"***"');
  for (const secret of ['shopper@', product.bvUserToken]) expect(logged).not.toContain(secret);
});

test('a list gets its ratings with one request', async () => {
  const { attachRatingProducts } = await import('./attachRatingProducts');
  const list = [{ code: A }, { name: 'without a code', totalReviewCount: 5 }, { code: 'unknown' }];
  expect(await attachRatingProducts(list)).toMatchObject([
    { code: A, totalReviewCount: expect.any(Number) },
    { averageOverallRating: 0, totalReviewCount: 0 },
    { averageOverallRating: 0, totalReviewCount: 0 },
  ]);
  const ratings = asked.filter(({ pathname }) => pathname === '/data/statistics.json');
  expect(ratings.map(({ searchParams }) => searchParams.get('filter'))).toEqual([`productid:${A},unknown`]);
});

test('the last ten products that were looked at', async () => {
  const { keyValueStorage } = await import('@/platform/device/keyValueStorage');
  await keyValueStorage.setItem('recentlyViewed', `${A},${B},${A},gone`);
  const { recentlyViewed } = await import('./recentlyViewed');
  // Before the stored list has been read.
  recentlyViewed.addProduct(C);
  recentlyViewed.addProduct(A);
  await new Promise((wake) => setTimeout(wake, 20));
  expect(recentlyViewed.queue.items).toEqual([B, 'gone', C, A]);
  const products = await recentlyViewed.getProductInfo(recentlyViewed.queue.items);
  expect(products.map(({ code }) => code)).toEqual([B, C, A]);

  for (let view = 1; view <= 11; view++) recentlyViewed.addProduct(`p${view}`);
  recentlyViewed.addProduct('p3');
  const codes = [2, 4, 5, 6, 7, 8, 9, 10, 11, 3].map((view) => `p${view}`);
  expect(recentlyViewed.queue.items).toEqual(codes);
  expect(await keyValueStorage.getItem('recentlyViewed')).toBe(codes.join());
  expect(await recentlyViewed.getProductInfo([])).toEqual([]);
});
