import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../../shop/accounts';
import { DEALS } from '../../../shop/range/deals';
import { specialCode } from '../../../shop/range/specialCases';
import { openShop } from '../../../shop/serviceTest';
import type { AlertOptions } from '@/platform/device/alertOptions';

const mockAlert = jest.fn<void, [AlertOptions]>();
jest.mock('@/platform/device/alert', () => ({ showAlert: (options: AlertOptions) => mockAlert(options) }));

const [COFFEE, BEANS, PAP] = [specialCode('onPromotion'), specialCode('units'), specialCode('variants')];
// Any three cans make a deal.
const [COLA, SODA] = DEALS[0]!.products.map(({ code }) => code) as [string, string];

let shop: FastifyInstance;
let app: Awaited<ReturnType<typeof startApp>>;

async function startApp() {
  const { authInstance } = await import('@/platform/api/clients');
  const { cartService } = await import('../cartService');
  const { OpenTrolley } = await import('./openTrolley');
  const { rowsOf } = await import('./trolleyRows');
  const { regroupBundles } = await import('../regroupBundles');
  const { wishlistService } = await import('@/wishlist/wishlistService');
  cartService.cart$.subscribe((response) => response && regroupBundles(response));
  const trolley = new OpenTrolley();
  const rowFor = (code: string) =>
    rowsOf(cartService.cartValue!, true).find(({ entry }) => entry.product.code === code)!;
  return { authInstance, cartService, trolley, rowFor, wishlistService };
}

const held = () =>
  shop.shop.carts.ofShopper('0010000001').lines.map(({ productCode, quantity }) => [productCode, quantity]);
const until = async (isTrue: () => boolean) => {
  while (!isTrue()) await new Promise((resolve) => setTimeout(resolve, 5));
};
const idle = () =>
  until(() => {
    const { isCartDisabled, isOutdated } = app.trolley.view;
    return !isCartDisabled && !isOutdated && !app.cartService.cartLoading$.getValue();
  });

beforeEach(async () => {
  jest.resetModules();
  mockAlert.mockReset();
  for (const level of ['log', 'debug', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => undefined);
  }
  shop = await openShop();
  localStorage.clear();
  const cart = shop.shop.carts.ofShopper('0010000001');
  for (const code of [COFFEE, BEANS, PAP]) shop.shop.carts.add(cart, code, 2);
  app = await startApp();
  await app.authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: TEST_PASSWORD });
  app.trolley.open();
  await until(() => !!app.cartService.cartValue);
  await idle();
});
afterEach(async () => {
  app.trolley.close();
  await idle();
  await shop.close();
});

test('a tapped quantity waits for what goes on, and finds its line under a new number', async () => {
  const { trolley, rowFor } = app;
  trolley.tapQuantity(rowFor(PAP), 5);
  const removals = [trolley.removeItemFromCart(rowFor(COFFEE)), trolley.removeItemFromCart(rowFor(BEANS))];
  expect(await trolley.readyForCheckout()).toBe(true);
  expect(await Promise.all(removals)).toEqual([true, true]);
  expect(held()).toEqual([[PAP, 5]]);
});

test('a row that was removed sends nothing more', async () => {
  const { trolley, rowFor } = app;
  trolley.tapQuantity(rowFor(PAP), 5);
  const removal = trolley.removeItemFromCart(rowFor(PAP));
  await trolley.readyForCheckout();
  expect(await removal).toBe(true);
  expect(held()).toEqual([
    [COFFEE, 2],
    [BEANS, 2],
  ]);
});

test('a zero asks before the checkout, and is dropped on leaving', async () => {
  const { trolley, rowFor } = app;
  mockAlert.mockImplementationOnce(({ buttons }) => buttons?.[0]?.onPress?.());
  trolley.tapQuantity(rowFor(PAP), 0);
  await trolley.readyForCheckout();
  mockAlert.mockImplementationOnce(({ onDismiss }) => onDismiss?.());
  trolley.tapQuantity(rowFor(BEANS), 0);
  await trolley.readyForCheckout();
  trolley.tapQuantity(rowFor(COFFEE), 0);
  trolley.close();
  await idle();
  expect(mockAlert).toHaveBeenCalledTimes(2);
  expect(trolley.view.wanted).toEqual({});
  expect(held()).toEqual([
    [COFFEE, 2],
    [BEANS, 1],
  ]);
});

test('a refused quantity keeps the shopper from the checkout', async () => {
  const { trolley, rowFor } = app;
  trolley.tapQuantity(rowFor(PAP), 900);
  expect(await trolley.readyForCheckout()).toBe(false);
  expect(trolley.view.wanted).toEqual({});
});

/** Four colas, of which a deal holds three, and a cream soda; one more of those makes a second deal. */
async function openWithCans() {
  const { carts } = shop.shop;
  const cart = carts.ofShopper('0010000001');
  cart.lines = [];
  carts.add(cart, COLA, 4);
  carts.add(cart, SODA, 1);
  await app.cartService.loadCart();
  await idle();
  const { trolley, rowFor } = app;
  const deal = app.cartService.cartValue!.cart!.appliedProductPromotions![0]!;
  return { trolley, cola: rowFor(COLA), soda: rowFor(SODA), deal };
}
type Cans = Awaited<ReturnType<typeof openWithCans>>;

test.each<[string, (cans: Cans) => unknown, number, number]>([
  ['a single can more', ({ trolley, cola }) => trolley.tapQuantity(cola, 2), 5, 2],
  ['no single can', ({ trolley, cola }) => trolley.removeItemFromCart(cola), 3, 2],
  ['no deal', ({ trolley, deal }) => trolley.removeBkwDealFromCart(deal), 1, 2],
])('a deal made meanwhile changes nothing of what was tapped: %s', async (_, tap, colas, sodas) => {
  const cans = await openWithCans();
  cans.trolley.tapQuantity(cans.soda, 2);
  cans.trolley.sendTapped();
  void tap(cans);
  await cans.trolley.readyForCheckout();
  expect(held()).toEqual([
    [COLA, colas],
    [SODA, sodas],
  ]);
});

test.each([false, true])('a deal that goes leaves the single can tapped before; reply lost: %s', async (isLost) => {
  const { trolley, cola, deal } = await openWithCans();
  trolley.tapQuantity(cola, 2);
  if (isLost) shop.shop.trouble.lose(1, 'updateCartItem');
  expect(await trolley.removeBkwDealFromCart(deal)).toBe(!isLost);
  await trolley.readyForCheckout();
  expect(held()).toEqual([
    [COLA, 2],
    [SODA, 1],
  ]);
});

test.each([0, 300])('what an add is changing can not be tapped; it takes %i ms', async (ms) => {
  const { cartService, trolley } = app;
  trolley.close();
  const slow = jest.spyOn(shop.shop.trouble, 'befall').mockImplementation(async (...[{ url }]) => {
    if (url.includes('createAndAddToCart')) await new Promise((done) => setTimeout(done, ms));
  });
  const added = cartService.addItemToCart([{ productCode: PAP, quantity: 2 }]);
  if (ms === 0) await added;
  trolley.open();
  if (ms > 0) await until(() => !trolley.view.loading);
  expect([trolley.view.isOutdated, app.rowFor(PAP).entry.quantity]).toEqual([true, 2]);
  await idle();
  slow.mockRestore();
  expect(app.rowFor(PAP).entry.quantity).toBe(4);
});

test('who signs in on the way to the checkout waits for the merge, and has coupons then', async () => {
  const { authInstance, cartService, trolley } = app;
  await authInstance.signOut();
  await cartService.addItemToCart([{ productCode: COFFEE, quantity: 5 }]);
  await idle();
  trolley.leaveForSignIn();
  trolley.close();
  await authInstance.requestAndSaveUserToken({ username: 'second@telvo.example', password: TEST_PASSWORD });
  const slow = jest.spyOn(shop.shop.trouble, 'befall').mockImplementation(async (...[{ url }]) => {
    if (url.includes('anonymousGuid')) await new Promise((done) => setTimeout(done, 500));
  });
  const merged = cartService.mergeCart((await cartService.getCartId({ toMerge: true })) ?? '');
  trolley.open();
  await until(() => !trolley.view.loading && !trolley.view.isCouponsLoading);
  expect([cartService.cartValue, trolley.view.isCartDisabled]).toEqual([null, true]);
  await merged;
  slow.mockRestore();
  await until(() => trolley.view.coupons.length > 0);
  trolley.closeMerge();
});

test("a guest's heart moves the product only when the list took it", async () => {
  await app.authInstance.signOut();
  await app.cartService.addItemToCart([{ productCode: COFFEE, quantity: 1 }]);
  await app.cartService.loadCart();
  const signIn = async () => {
    await app.authInstance.requestAndSaveUserToken({ username: 'second@telvo.example', password: TEST_PASSWORD });
    await app.cartService.mergeCart((await app.cartService.getCartId({ toMerge: true })) ?? '');
    app.trolley.closeMerge();
  };
  const lines = () => shop.shop.carts.ofShopper('0010000002').lines.length;
  void app.trolley.moveToWishList(app.rowFor(COFFEE).entry, true, () => undefined);
  expect(app.trolley.view.isCartDisabled).toBe(true);
  app.trolley.close();
  shop.shop.trouble.fail(400, 1, 'createAndAddProducts');
  await signIn();
  app.trolley.open();
  await until(() => shop.shop.calls.to('createAndAddProducts').length === 1);
  await idle();
  expect(lines()).toBe(1);
  await app.cartService.loadCart();
  await idle();
  expect(shop.shop.calls.to('createAndAddProducts')).toHaveLength(1);
});
