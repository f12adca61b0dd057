import type { FastifyInstance } from 'fastify';
import { filter, firstValueFrom } from 'rxjs';
import { TEST_PASSWORD } from '../../shop/accounts';
import { specialCode } from '../../shop/range/specialCases';
import { openShop } from '../../shop/serviceTest';

// A dialog needs a page.
const mockAlert = jest.fn();
jest.mock('@/platform/device/alert', () => ({ showAlert: (options: unknown) => mockAlert(options) }));

const COLA = specialCode('multiBuy');
const BEANS = specialCode('units');
const PAP = specialCode('variants');
const TELEVISION = specialCode('television');

let shop: FastifyInstance;
let app: Awaited<ReturnType<typeof startApp>>;

/** A start of the app: what the phone stores is still there. */
async function startApp() {
  jest.resetModules();
  const { authInstance } = await import('@/platform/api/clients');
  const { cartService } = await import('./cartService');
  const { keyValueStorage } = await import('@/platform/device/keyValueStorage');
  const { clearSession } = await import('@/platform/signOutHooks');
  const { trolley } = await import('@/platform/trolleyHook');
  return { authInstance, cartService, keyValueStorage, clearSession, trolley };
}

const add = (productCode: string, quantity = 1) => app.cartService.addItemToCart([{ productCode, quantity }]);
const signIn = (username = 'shopper@telvo.example') =>
  app.authInstance.requestAndSaveUserToken({ username, password: TEST_PASSWORD });
const shown = () =>
  app.cartService.cartValue?.cart?.entries?.map(({ product, quantity }) => [product.code, quantity]) ?? null;
/** Until the loads have ended that the app began by itself. */
const loaded = () => firstValueFrom(app.cartService.cartLoading$.pipe(filter((isLoading) => !isLoading)));
const carts = () => Object.values(shop.shop.carts.all).map(({ lines }) => lines.map((line) => Object.values(line)));
const merge = async () => app.cartService.mergeCart((await app.cartService.getCartId({ toMerge: true })) ?? '');

beforeEach(async () => {
  for (const level of ['log', 'debug', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => undefined);
  }
  shop = await openShop();
  localStorage.clear();
  app = await startApp();
});
afterEach(() => shop.close());

test('a guest has no trolley before the first add, and keeps it over a restart', async () => {
  expect(await app.cartService.loadCart()).toBeUndefined();
  expect(await app.cartService.getCartCoupons()).toBeUndefined();
  expect(shop.shop.calls.to('/carts')).toEqual([]);
  shop.shop.trouble.fail(500, 1, 'createAndAddToCart');
  await expect(add(COLA)).rejects.toThrow();
  await loaded();
  expect(app.cartService.isUnsure).toBe(false);

  // Both at once, and still one trolley.
  await Promise.all([add(COLA, 2), add(PAP)]);
  expect(carts()).toEqual([
    [
      [COLA, 2],
      [PAP, 1],
    ],
  ]);
  expect(app.cartService.cartBadge$.getValue()).toBe(3);

  app = await startApp();
  expect((await app.cartService.loadCart())?.cart?.totalUnitCount).toBe(3);
  expect(app.trolley.cartId()).toBe(app.cartService.cartValue?.cart?.guid);
});

test('an add whose reply was lost is neither repeated nor hidden', async () => {
  await add(PAP);
  shop.shop.trouble.lose(1, 'createAndAddToCart');
  await expect(add(COLA)).rejects.toThrow();
  await loaded();
  expect(shown()).toEqual([
    [PAP, 1],
    [COLA, 1],
  ]);
});

test('lines that go at the same time are the ones that the shopper meant', async () => {
  for (const code of [PAP, COLA, BEANS, TELEVISION]) await add(code);
  await app.cartService.loadCart();
  const { cartService } = app;
  await Promise.all([
    cartService.removeItemFromCart(0),
    cartService.updateCartItemQuantity([{ entryNumber: 2, quantity: -3 }]),
    cartService.updateCartItemQuantity([{ entryNumber: 3, quantity: 2 }], false),
  ]);
  expect(carts()).toEqual([
    [
      [COLA, 1],
      [TELEVISION, 2],
    ],
  ]);
  expect(cartService.cartValue?.cart?.entries?.map(({ entryNumber }) => entryNumber)).toEqual([0, 1]);

  // The removal worked, but nobody heard of it: the numbers on the screen are those of before.
  shop.shop.trouble.lose(1, '/entries/');
  shop.shop.trouble.fail(400, 2, `${cartService.cartID$}?`);
  expect(await cartService.removeItemFromCart(0)).toBeUndefined();
  expect(await cartService.updateCartItemQuantity([{ entryNumber: 1, quantity: 0 }])).toBeInstanceOf(Error);
  expect(carts()).toEqual([[[TELEVISION, 2]]]);
  shop.shop.trouble.heal();
  await cartService.removeItemFromCart(1);
  expect(carts()).toEqual([[]]);
});

test('a refused change tells why; a failed removal shows the line again', async () => {
  await add(specialCode('scarce'), 2);
  await app.cartService.loadCart();
  expect(await app.cartService.updateCartItemQuantity([{ entryNumber: 0, quantity: 9 }])).toBeInstanceOf(Error);
  expect(mockAlert).toHaveBeenCalledWith({ title: 'Not enough stock', message: expect.stringMatching(/^Only 3 of/) });

  shop.shop.trouble.fail(400, 1, '/entries/');
  const removal = app.cartService.removeItemFromCart(0);
  expect(shown()).toEqual([]);
  await removal;
  await loaded();
  expect(shown()).toEqual([[specialCode('scarce'), 2]]);

  // More than there are: what there is goes in, and nobody is told of a failure.
  expect(await add(specialCode('scarce'), 5)).toBeUndefined();
  expect(app.cartService.cartBadge$.getValue()).toBe(3);
  await expect(add(specialCode('scarce'))).rejects.toMatchObject({
    response: { data: { errors: [{ subject: expect.stringMatching(/^Only 3/) }] } },
  });
});

test('the trolley filled before signing in is merged once, however often it fails on the way', async () => {
  await add(COLA, 2);
  const guestId = app.cartService.cartID$;
  await signIn();

  shop.shop.trouble.fail(500, 1, 'users/current/carts?');
  await merge();
  expect(app.cartService.busyMerging).toBe(false);
  expect(await app.cartService.getCartId()).toBe('current');
  // An order, or a payment that is given up.
  app.cartService.clearCart();
  await app.cartService.loadCart();
  expect(await app.cartService.getCartId({ toMerge: true })).toBe(guestId);

  const merged: boolean[] = [];
  app.cartService.hasMergedCarts$.subscribe((hasMerged) => merged.push(hasMerged));
  shop.shop.trouble.lose(1, 'users/current/carts?');
  // A page that finds no trolley yet does not end the merge.
  void app.cartService.loadCart();
  await merge();
  await merge();
  expect(await app.cartService.getCartId({ toMerge: true })).toBe('current');
  await app.cartService.loadCart();
  expect(shown()).toEqual([[COLA, 2]]);
  expect(merged).toEqual([false]);

  await app.authInstance.signOut();
  await add(COLA);
  await signIn();
  app.cartService.hasMergedCarts$.subscribe((hasMerged) => merged.push(hasMerged));
  await merge();
  expect(shown()).toEqual([[COLA, 3]]);
  expect(merged).toContain(true);
  expect(app.cartService.hasMergedCarts).toBe(false);
});

test("a guest's first add that is answered after signing in is merged too", async () => {
  const { cartService } = app;
  let answer = () => undefined as void;
  jest.spyOn(shop.shop.trouble, 'befallReply').mockImplementation(async ({ url }) => {
    if (url.includes('createAndAddToCart')) await new Promise<void>((resolve) => (answer = resolve));
  });
  const added = add(COLA, 2);
  while (carts().length === 0) await new Promise((next) => setTimeout(next, 5));
  await signIn();
  await merge();
  answer();
  expect(await added).toBeUndefined();
  while (!shown()?.length) await new Promise((next) => setTimeout(next, 5));
  expect(shown()).toEqual([[COLA, 2]]);
  expect(await cartService.getCartId({ toMerge: true })).toBe('current');
  expect(carts()).toEqual([[[COLA, 2]]]);
});

test('what a shopper asked for never reaches the next one', async () => {
  await signIn();
  await add(COLA);
  const loads = [app.cartService.loadCart(), app.cartService.loadCart()];
  expect(await loads[0]).toBe(await loads[1]);

  const late = [app.cartService.loadCart(), add(PAP).catch(() => 'not sent')];
  await app.authInstance.signOut();
  expect({ shown: shown(), isLoading: app.cartService.cartLoading$.getValue() }).toEqual({
    shown: null,
    isLoading: false,
  });
  await signIn('second@telvo.example');
  expect((await Promise.all(late))[0]).toBeUndefined();
  expect(shown()).toBeNull();
  await app.cartService.loadCart();
  expect(shown()).toBeNull();
});

test('a failed load keeps the trolley on the screen; one that is gone empties it', async () => {
  await add(COLA);
  await app.cartService.loadCart();
  shop.shop.trouble.fail(400, 1, '/carts');
  expect(await app.cartService.loadCart()).toBeUndefined();
  expect(shown()).toEqual([[COLA, 1]]);

  Object.values(shop.shop.carts.all).forEach((cart) => shop.shop.carts.remove(cart));
  await app.cartService.loadCart();
  expect({ shown: shown(), id: app.cartService.cartID$, badge: app.cartService.cartBadge$.getValue() }).toEqual({
    shown: null,
    id: '',
    badge: null,
  });
  expect(await app.keyValueStorage.getItem('guest_cart_id')).toBeNull();
});

test('one coupon for an order; a TV set asks for its licence', async () => {
  await add(TELEVISION);
  const { cartService } = app;
  const { cart, cartValid } = (await cartService.loadCart())!;
  expect({ cartValid, tvLicenseNotAdded: cart?.tvLicenseNotAdded }).toEqual({
    cartValid: false,
    tvLicenseNotAdded: true,
  });
  expect(cart?.entries?.[0]?.invalidModifications).toMatchObject([{ statusMessage: 'TV licence required' }]);

  expect((await cartService.getCartCoupons())?.map(({ voucherCode }) => voucherCode)).toEqual([
    'TELVO50',
    'BIGSHOP150',
  ]);
  const use = async (couponCode: string) => (await cartService.addCartCoupons({ couponCode })).data;
  expect(await use('WINTER25')).toMatchObject({ status: 'Failure', message: 'Coupon WINTER25 has expired' });
  expect(await use('TELVO50')).toMatchObject({ status: 'Success', couponApplied: true });
  expect(await use('BIGSHOP150')).toMatchObject({ status: 'Failure' });
  await cartService.replaceCartCoupons({ couponCode: 'BIGSHOP150', removeCouponCode: 'TELVO50' });
  expect((await cartService.loadCart())?.cart).toMatchObject({
    appliedVouchers: [{ voucherCode: 'BIGSHOP150' }],
    voucherDiscountValue: { value: 150 },
  });
});

test('analytics hear of each change and what the line is worth then', async () => {
  const { cartService } = app;
  const events = () =>
    (shop.shop.outside.records('analytics') as { event: string; parameters: Record<string, unknown> }[])
      .filter(({ event }) => /cart|deal/.test(event))
      .map(({ event, parameters }) => [event, parameters.value, parameters.add_to_cart_type]);
  await add(PAP, 3);
  const [line] = (await cartService.loadCart())!.cart!.entries!;
  const total = line!.totalPrice!.value;
  const price = line!.product.price!.value;
  await cartService.updateCartItemQuantity([{ entryNumber: 0, quantity: 2 }], true, true, {
    addToCartType: 'bulkwise',
  });
  await cartService.updateCartItemQuantity([{ entryNumber: 0, quantity: 5 }], false);
  await cartService.removeItemFromCart(0);
  const expected = [
    ['add_to_cart', total, 'add to cart'],
    ['add_deal', total, 'add to cart'],
    ['add_to_cart', price * 2, 'bulkwise'],
    ['remove_from_cart', price, undefined],
  ];
  while (events().length < expected.length) await new Promise((resolve) => setTimeout(resolve, 20));
  expect(events()).toEqual(expected);
});
