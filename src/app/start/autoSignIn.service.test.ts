import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../../shop/accounts';
import { openShop } from '../../../shop/serviceTest';

// A dialog needs a page.
jest.mock('@/platform/device/alert', () => ({ showAlert: jest.fn() }));

const SHOPPER = { username: 'shopper@telvo.example', password: TEST_PASSWORD };
const WISHLISTS = 'wishlist';

let shop: FastifyInstance;
let calls: string[];

const sent = (part: string) => calls.filter((url) => url.toLowerCase().includes(part));

async function until(condition: () => boolean) {
  const deadline = Date.now() + 10_000;
  while (!condition()) {
    if (Date.now() > deadline) throw new Error(`Waited in vain for ${condition}`);
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
}

async function startApp() {
  jest.resetModules();
  const { authInstance } = await import('@/platform/api/clients');
  const { cartService } = await import('@/cart/cartService');
  const { initAutoSignin } = await import('./autoSignIn');
  const onDone = jest.fn();
  initAutoSignin(onDone);
  await until(() => onDone.mock.calls.length > 0);
  return { authInstance, cartService };
}

beforeEach(async () => {
  for (const channel of ['debug', 'log', 'error'] as const) jest.spyOn(console, channel).mockImplementation();
  shop = await openShop();
  calls = [];
  shop.server.on('request', ({ url = '' }) => calls.push(url));
  localStorage.clear();
});
afterEach(() => shop.close());

test('a sign-in loads the delivery location twice, then the wishlists; one that has ended loads nothing more', async () => {
  const { authInstance } = await startApp();
  await authInstance.requestAndSaveUserToken(SHOPPER);
  await until(() => sent(WISHLISTS).length > 0);
  expect(sent('my-delivery-location')).toHaveLength(2);

  await authInstance.signOut();
  calls = [];
  shop.shop.testers.turn('trouble', { delayMs: 100 });
  await authInstance.requestAndSaveUserToken(SHOPPER);
  await until(() => sent('addresses').length > 0);
  await authInstance.signOut();
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(sent(WISHLISTS)).toEqual([]);
});

test('a refusal that comes after a busy service ends the session all the same', async () => {
  const { authInstance: former } = await startApp();
  await former.requestAndSaveUserToken(SHOPPER);
  shop.shop.testers.turn('tokens', { refuseRefresh: true });
  shop.shop.trouble.fail(503, 2, '/oauth/token');
  const { authInstance } = await startApp();
  expect(authInstance.isUser).toBe(true);
  await until(() => authInstance.isGuest);
});

test('where every token is refused, the new ones that still come start no storm of requests', async () => {
  const { authInstance } = await startApp();
  await authInstance.requestAndSaveUserToken(SHOPPER);
  await until(() => sent(WISHLISTS).length > 0);
  calls = [];
  shop.shop.trouble.fail(401, Infinity);
  const call = () => authInstance.httpClient.get('telhybris/v2/telvo/regions').catch(() => undefined);
  for (let refusal = 1; refusal <= 3; refusal++) await call();
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(sent('/oauth/token')).toHaveLength(1);
});
