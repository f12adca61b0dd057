import { once } from 'node:events';
import type { AxiosResponse } from 'axios';
import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../../../shop/accounts';
import { specialCode } from '../../../../shop/range/specialCases';
import { openShop } from '../../../../shop/serviceTest';
import type { CheckoutDetails } from '@/checkout/records';
import type { AlertOptions } from '@/platform/device/alertOptions';
import type { ReviewHost } from './shownCheckout';

// Dialogs and pages need a screen; that they were asked for is all that counts here.
const mockAlert = jest.fn<void, [AlertOptions]>();
jest.mock('@/platform/device/alert', () => ({ showAlert: (options: AlertOptions) => mockAlert(options) }));

const SHOPPER = '0010000001';
const [HOME, CAPE, DURBAN] = ['8800000001', '8800000002', '8800000003'];
const [COFFEE, HEATER] = [specialCode('onPromotion'), specialCode('soldOutInCape')];
const buying = (productCode: string) => ({ buyNow: true, productCode, quantity: 1 }) as const;

interface Action {
  payload: { name?: string; routes?: { name: string }[] };
}

interface Choice {
  onSelected(addressId: string): void;
}

let shop: FastifyInstance;
let app: Awaited<ReturnType<typeof startApp>>;
let closers: (() => void)[];

async function startApp() {
  const { authInstance } = await import('@/platform/api/clients');
  const { navigationRef } = await import('@/navigation/navigation');
  const pages: string[] = [];
  Object.assign(navigationRef, {
    isReady: () => true,
    getRootState: () => ({ routes: [] }),
    dispatch: (action: Action | ((state: object) => Action)) => {
      const { payload } = typeof action === 'function' ? action({ routes: [] }) : action;
      pages.push((payload.routes?.at(-1) ?? payload).name!);
    },
  });
  await authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: TEST_PASSWORD });
  await (await import('@/account/onboardingService')).onboardingService.getUserAddressFromServer();
  return {
    authInstance,
    pages,
    ...(await import('./openCheckout')),
    ...(await import('./licenceAddress')),
    ...(await import('@/checkout/checkoutService')),
    ...(await import('@/cart/cartService')),
    ...(await import('@/cart/cartConfig')),
    ...(await import('@/account/addressService')),
    ...(await import('@/account/onboardingService')),
    ...(await import('@/navigation/drawerStack')),
    ...(await import('@/platform/regionService')),
    ...(await import('@/navigation/negativeJourney')),
  };
}

const until = async (isTrue: () => unknown) => {
  while (!isTrue()) await new Promise((resolve) => setTimeout(resolve, 5));
};
const trolley = () => shop.shop.carts.ofShopper(SHOPPER);
const popup = () => app.negativeJourneyService.error$.getValue();
const events = (name: string) =>
  (shop.shop.outside.records('analytics') as { event?: string }[]).filter(({ event }) => event === name);

async function review(params: ReviewHost['params'] = {}) {
  const checkout = new app.OpenCheckout({ params, close: () => app.pages.push('closed') });
  const close = checkout.open();
  const cover = checkout.focus();
  closers.push(close, cover);
  const settled = () =>
    until(() => !checkout.isOpen() || !(checkout.view.checkoutUpdating || checkout.view.loadingAddress));
  await settled();
  return Object.assign(checkout, { close, cover, settled });
}

/** What a real platform might do to the next reply of that address. */
function onReply(path: string, change: (reply: AxiosResponse<CheckoutDetails>) => unknown) {
  const { response } = app.authInstance.httpClient.interceptors;
  const id = response.use(async (reply) => {
    if (!reply.config.url?.includes(path)) return reply;
    response.eject(id);
    await change(reply);
    return reply;
  });
}

/** Holds back the next reply of that address. Returns what lets it go. */
function holdReply(path: string): () => void {
  let letGo!: () => void;
  const held = new Promise<void>((resolve) => (letGo = resolve));
  onReply(path, () => held);
  return letGo;
}

const goodsShown = ({ view: { checkoutPage } }: Awaited<ReturnType<typeof review>>) =>
  checkoutPage?.consignmentsForDeliver?.flatMap(({ entries = [] }) =>
    entries.map(({ quantity, orderEntry }) => [orderEntry?.product?.code, quantity]),
  );

const loads = () => shop.shop.calls.to('checkout-details').length;

beforeEach(async () => {
  jest.resetModules();
  mockAlert.mockReset();
  for (const level of ['log', 'debug', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => undefined);
  }
  shop = await openShop();
  localStorage.clear();
  closers = [];
  shop.shop.carts.add(trolley(), COFFEE, 5);
  app = await startApp();
});
afterEach(async () => {
  closers.forEach((close) => close());
  await shop.close();
});

describe('placing the order', () => {
  test('two taps are one order, whose coupon outlives the page', async () => {
    trolley().couponCode = 'TELVO50';
    Object.assign(app.cartConfig, { cartNavigate: true, mergeLoad: true });
    const checkout = await review();
    const taps = [checkout.ordering.placeOrder('CREDIT_CARD'), checkout.ordering.placeOrder('CREDIT_CARD')];
    const retry = app.CheckoutPageService.retryPayment({ cartId: '', paymentMode: 'CREDIT_CARD', orderNumber: '1' });
    await expect(retry).rejects.toThrow('on its way');
    await Promise.all(taps);
    await checkout.ordering.placeOrder('CREDIT_CARD');
    checkout.close();

    expect(shop.shop.calls.to('current/orders')).toHaveLength(1);
    expect(app.pages).toEqual(['PaymentGateway']);
    expect(app.cartConfig).toEqual({ cartNavigate: false, mergeLoad: false });
    expect(app.CheckoutPageService).toMatchObject({
      gaPurchase: { coupon: 'TELVO50', items: [{ item_id: COFFEE, quantity: 5, item_category5: 'DELIVER' }] },
      coupon: { coupon: 'TELVO50', coupon_discount: 50 },
    });
    await app.authInstance.signOut();
    expect([app.CheckoutPageService.gaPurchase, app.CheckoutPageService.coupon]).toEqual([{}, undefined]);
  });

  test('the remote switch sends it to the newer interface', async () => {
    shop.shop.testers.turn('remoteConfig', { useOrderAPI: true });
    await app.CheckoutPageService.setup();
    await (await review()).ordering.placeOrder('CREDIT_CARD');
    expect(shop.shop.calls.to('orders-v2')).toMatchObject([{ status: 200 }]);
  });

  test('a failed order is not sent again by itself, and the trolley comes back', async () => {
    const checkout = await review();
    shop.shop.trouble.fail(504, 1, 'current/orders');
    await checkout.ordering.placeOrder('CREDIT_CARD');
    expect(shop.shop.calls.to('current/orders')).toHaveLength(1);
    await until(() => app.cartService.cartBadge$.getValue() === 5);
    popup()!.primaryAction();
    await until(() => app.pages.includes('PaymentGateway'));
  });

  test('a trolley that may have changed behind a failing order is shown before it is ordered', async () => {
    const checkout = await review();
    shop.shop.trouble.fail(504, 1, 'current/orders');
    const order = checkout.ordering.placeOrder('CREDIT_CARD');
    checkout.cover();
    shop.shop.carts.add(trolley(), HEATER, 1);
    checkout.focus();
    await order;
    await checkout.settled();
    expect(JSON.stringify(checkout.view.checkoutPage)).toContain(HEATER);
    popup()!.primaryAction();
    await checkout.settled();
    expect(checkout.ordering.isPlacing).toBe(false);
  });

  test('who comes back to an order whose answer was lost can still ask what became of it', async () => {
    const checkout = await review();
    shop.shop.trouble.lose(1, 'current/orders');
    const order = checkout.ordering.placeOrder('CREDIT_CARD');
    checkout.catchUp();
    await order;
    await checkout.settled();
    popup()!.primaryAction();
    await until(popup);
    expect([popup()!.message, app.pages]).toEqual([expect.stringMatching(/ordered already/), []]);
  });

  test('goods that the chosen store has sold meanwhile are not delivered instead', async () => {
    trolley().lines = [];
    const scarce = specialCode('scarce');
    for (const [code, units] of [
      [scarce, 3],
      [specialCode('onlineOnly'), 1],
    ] as const) {
      shop.shop.carts.add(trolley(), code, units);
    }
    const checkout = await review();
    await checkout.moveItems(true, false);
    await checkout.updateCollectionPoint('T30');
    const sold = { mode: 'COLLECT', step: 0, lines: [{ productCode: scarce, quantity: 1 }] } as const;
    const order = { customerId: '0010000002', storeCode: 'T30', status: 'SYNCING', isRetryAllowed: false } as const;
    shop.shop.orders.place({ ...order, groups: [{ ...sold, lines: [...sold.lines] }] });
    await checkout.ordering.placeOrder('CREDIT_CARD');
    expect(app.pages).toEqual(['OrderConfirmation']);
    expect(trolley().lines).toHaveLength(2);
  });

  test('a page that is covered hands over when it is back; one that has gone, never', async () => {
    const covered = await review(buying(HEATER));
    covered.cover();
    await covered.ordering.placeOrder('CREDIT_CARD');
    expect(app.pages).toEqual([]);
    covered.focus();
    expect(app.pages.splice(0)).toEqual(['PaymentGateway']);

    const gone = await review();
    onReply('/orders', gone.close);
    await gone.ordering.placeOrder('CREDIT_CARD');
    expect([app.pages, popup()]).toEqual([[], null]);
  });
});

describe('loads and changes', () => {
  test('of two loads the newest shows, and the checkout begins once', async () => {
    const checkout = await review();
    let release: (() => void) | undefined;
    onReply('checkout-details', () => new Promise<void>((go) => (release = go)));
    const older = checkout.load();
    expect(checkout.view.checkoutUpdating).toBe(true);
    await until(() => release);
    shop.shop.carts.add(trolley(), HEATER, 1);
    const newer = checkout.load();
    release!();
    await Promise.all([older, newer]);
    expect(checkout.view.checkoutPage?.consignmentsForDeliver?.[0]?.entries).toHaveLength(2);
    await until(() => events('begin_checkout').length);
    expect(events('begin_checkout')).toHaveLength(1);
  });

  test('after a failed move the page loads again', async () => {
    const checkout = await review();
    shop.shop.trouble.fail(400, 1, 'move-entries');
    await checkout.moveItems(true, false);
    await checkout.settled();
    expect(checkout.view.checkoutPage?.consignmentsForCollect).toHaveLength(1);
  });

  test.each<[string, () => void, string]>([
    ['a refused call', () => shop.shop.trouble.fail(400, 1, 'checkout-details'), HOME],
    ['a lost reply', () => shop.shop.trouble.lose(1, 'checkout-details'), DURBAN],
    ['a reply that says "failure"', () => onReply('-details', (reply) => (reply.data = { status: 'FAILURE' })), DURBAN],
    ['a failed selection', () => shop.shop.trouble.fail(400, 1, 'my-delivery-location'), DURBAN],
  ])('after %s the page shows the address that the order goes to', async (_, trouble, addressId) => {
    const checkout = await review();
    trouble();
    await checkout.address.updateAddress(DURBAN);
    await checkout.settled();
    expect(checkout.details.selectedAddressCode).toBe(addressId);
    await checkout.ordering.placeOrder('CREDIT_CARD');
    expect(shop.shop.orders.ofCustomer(SHOPPER)[0]?.address?.addressId).toBe(addressId);
  });

  test('a new address or another window that ends a pickup ends it on the page too', async () => {
    shop.shop.carts.add(trolley(), specialCode('onlineOnly'), 1);
    const checkout = await review();
    await checkout.moveItems(true, false);
    app.storeFulfilmentMode('DELIVER');
    checkout.catchUp();
    await checkout.settled();
    expect(checkout.view.splitDelivery).toBe(false);
    await checkout.moveItems(true, false);
    await checkout.address.updateAddress(DURBAN);
    expect(checkout.view).toMatchObject({ splitDelivery: false, checkoutPage: { consignmentsForCollect: [] } });
  });

  test('a merge that begins later leads to the trolley', async () => {
    await review();
    await app.cartService.mergeCart(shop.shop.carts.create().guid);
    expect(app.pages).toEqual(['CartPage']);
  });
});

describe('the order is what was shown', () => {
  test.each<[string, () => Promise<unknown>]>([
    ['an add', () => app.cartService.addItemToCart([{ productCode: HEATER, quantity: 1 }])],
    ['a quantity', () => app.cartService.updateCartItemQuantity([{ entryNumber: 0, quantity: 2 }])],
    ['a new address', () => app.onboardingService.selectCartAddress(DURBAN, 'current')],
    ['an edited address', () => app.onboardingService.editAddress({ ...app.addressService.addresses![0]! })],
    ['a failure', () => app.cartService.addItemToCart([{ productCode: 'none', quantity: 1 }]).catch(() => 0)],
  ])('%s on its way keeps the order back until the page has loaded once more', async (_, write) => {
    const checkout = await review();
    const before = loads();
    const written = write();
    expect(checkout.view.checkoutUpdating).toBe(true);
    await checkout.ordering.placeOrder('CREDIT_CARD');
    await written;
    await checkout.settled();
    expect([loads() - before, shop.shop.calls.to('current/orders').length]).toEqual([1, 0]);
    await checkout.ordering.placeOrder('CREDIT_CARD');
    const order = shop.shop.orders.ofCustomer(SHOPPER)[0]!;
    const goods = order.groups.flatMap(({ lines }) => lines.map((line) => [line.productCode, line.quantity]));
    expect([goods, order.address?.addressId]).toEqual([goodsShown(checkout), checkout.details.selectedAddressCode]);
  });

  test('nor does it leave while the address of the TV licence is being saved', async () => {
    const checkout = await review();
    app.onDeliveryAddressChange(checkout);
    const { onSelected } = app.drawerStackService.dataObj$.getValue()!.componentProps as Choice;
    onSelected(DURBAN);
    await checkout.ordering.placeOrder('CREDIT_CARD');
    expect(shop.shop.calls.to('current/orders')).toEqual([]);
    await checkout.settled();
    expect([checkout.view.selectedTVLicenseAddress, loads()]).toEqual([expect.stringContaining('Durban'), 1]);
  });

  test('a page that opens waits for what the one before has sent; its own changes load nothing more', async () => {
    const first = await review();
    const letGo = holdReply('move-entries');
    const move = first.moveItems(true, false);
    first.cover();
    first.close();
    const second = new app.OpenCheckout({ params: {}, close: () => undefined });
    closers.push(second.open(), second.focus());
    await until(() => shop.shop.calls.to('move-entries').length);
    expect([second.view.checkoutPage, loads()]).toEqual([undefined, 1]);
    letGo();
    await move;
    await until(() => !second.view.checkoutUpdating);
    expect(second.view.splitDelivery).toBe(true);

    await second.moveItems(false, false);
    await second.address.updateAddress(DURBAN);
    expect(second.view.checkoutUpdating).toBe(false);
    expect(loads()).toBe(3);
  });

  test('who comes back sees what has changed; what was typed and ticked stays', async () => {
    const checkout = await review();
    checkout.toggleNumber();
    checkout.typeNumber('');
    checkout.updateWeekEndDelivery(true);
    shop.shop.carts.add(trolley(), HEATER, 1);
    checkout.catchUp();
    await checkout.settled();
    expect(goodsShown(checkout)).toHaveLength(2);
    expect(checkout.view).toMatchObject({
      recipientNumber: '',
      isEditingNumber: true,
      isWeekEndDeliveryDisabled: true,
    });
  });

  test.each([true, false])(
    'the address that is tapped counts, also where another window chose one',
    async (isLoaded) => {
      const checkout = await review();
      checkout.address.choose();
      const { onSelected } = app.drawerStackService.dataObj$.getValue()!.componentProps as Choice;
      shop.shop.addresses.choose(SHOPPER, CAPE);
      checkout.catchUp();
      if (isLoaded) await checkout.settled();
      onSelected(HOME);
      await checkout.settled();
      await checkout.ordering.placeOrder('CREDIT_CARD');
      expect(shop.shop.orders.ofCustomer(SHOPPER)[0]?.address?.addressId).toBe(HOME);
    },
  );

  test('another order closes the ways to pay; for the same one, a tap waits for all loads', async () => {
    const checkout = await review();
    const sheet = () => app.drawerStackService.dataObj$.getValue();
    await checkout.ordering.paymentOptionDrawer();
    shop.shop.carts.add(trolley(), HEATER, 1);
    checkout.catchUp();
    expect(sheet()?.key).toBe('PaymentSelection');
    await checkout.settled();
    expect(sheet()?.key).toBe(null);

    await checkout.ordering.paymentOptionDrawer();
    const before = loads();
    const letGo = holdReply('checkout-details');
    checkout.catchUp();
    const { onSelected } = sheet()!.componentProps as { onSelected: (choice: object) => void };
    onSelected({ value: 'CREDIT_CARD', label: 'Card' });
    await until(() => loads() > before);
    checkout.catchUp();
    letGo();
    await until(() => app.pages.includes('PaymentGateway'));
    expect(shop.shop.calls.to('current/orders')).toHaveLength(1);
  });
});

describe('buy now', () => {
  test('a store is chosen for its own cart; a reply about another cart is a failure', async () => {
    const checkout = await review(buying(specialCode('pickupOnly')));
    const { cartCode } = checkout;
    expect(checkout.view.splitDelivery).toBe(true);
    onReply('setConsignmentDeliveryPos', ({ data }) => (data.cartData!.code = trolley().code));
    await checkout.updateCollectionPoint('T30');
    await checkout.settled();
    expect(checkout.view.checkoutPage?.code).toBe(cartCode);
    expect(checkout.details.selectedStore?.name).toBe('T30');
    expect(trolley().pickupStoreCode).toBeUndefined();
  });

  test("a refresh keeps to delivery, whatever the trolley's choice is, and asks about a refused address", async () => {
    const checkout = await review(buying(HEATER));
    app.storeFulfilmentMode('COLLECT');
    await checkout.load();
    expect(checkout.view.splitDelivery).toBe(false);
    await until(() => events('begin_checkout').length === 2);
    expect(JSON.stringify(events('begin_checkout'))).toMatch(/"zar".*"ZAR"/);

    app.addressService.updateAddress(CAPE);
    checkout.catchUp();
    await checkout.settled();
    expect(checkout.details.selectedAddressCode).toBe(HOME);
    await checkout.load();
    expect(checkout.view).toMatchObject({ pendingChange: { addressId: CAPE }, loadingAddress: true });
    expect(app.pages).toEqual([]);
  });

  test('a load that is on its way does not undo the choice of another address', async () => {
    const checkout = await review(buying(HEATER));
    shop.shop.trouble.delayMs = 300;
    const isAsked = once(shop.server, 'request');
    checkout.catchUp();
    await isAsked;
    shop.shop.trouble.delayMs = 0;
    await checkout.address.updateAddress(DURBAN);
    await until(() => loads() === 2);
    await checkout.ordering.placeOrder('CREDIT_CARD');
    expect(checkout.details.selectedAddressCode).toBe(DURBAN);
    expect(shop.shop.orders.ofCustomer(SHOPPER)[0]?.address?.addressId).toBe(DURBAN);
  });

  test("left without an order, the app shows the trolley's own address and store again", async () => {
    const checkout = await review(buying(COFFEE));
    shop.shop.trouble.fail(504, 1, 'current/orders');
    await checkout.ordering.placeOrder('CREDIT_CARD');
    await checkout.address.updateAddress(CAPE);
    const shown = () => [app.addressService.selectedAddress?.addressId, app.regionService.store];
    expect(shown()).toEqual([CAPE, 'T20']);
    const written = shop.shop.calls.to('my-delivery-location').filter(({ method }) => method === 'POST').length;
    checkout.cover();
    checkout.close();
    await until(() => app.regionService.store === 'T10');
    expect(shown()).toEqual([HOME, 'T10']);
    expect(shop.shop.calls.to('my-delivery-location').filter(({ method }) => method === 'POST')).toHaveLength(written);
  });

  test('a product that is out of stock can be bought again once it goes to another address', async () => {
    const checkout = await review(buying(HEATER));
    await checkout.address.updateAddress(CAPE);
    await checkout.address.continueChange();
    checkout.catchUp();
    await checkout.settled();
    expect(checkout.view).toMatchObject({ isInvalidCart: true, pendingChange: undefined });
    app.addressService.updateAddress(DURBAN);
    await checkout.load();
    expect(checkout.view.isInvalidCart).toBe(false);
  });

  test('who had no address before, and cancels the one without stock, leaves the page', async () => {
    await app.authInstance.requestAndSaveUserToken({ username: 'staff@telvo.example', password: TEST_PASSWORD });
    const checkout = await review(buying(HEATER));
    const cape = { streetAddress: '27 Main Road', suburb: 'Sea Point', city: 'Cape Town', suburbPostcode: '8005' };
    await app.onboardingService.saveAddressToProfile(true, cape);
    await until(() => checkout.view.pendingChange);
    checkout.address.cancelChange();
    expect(app.pages).toEqual(['closed']);
  });

  test('an address that arrives after the cart was made goes on it', async () => {
    await app.authInstance.requestAndSaveUserToken({ username: 'staff@telvo.example', password: TEST_PASSWORD });
    const checkout = await review(buying(HEATER));
    const { onboardingService } = await import('@/account/onboardingService');
    const street = { streetAddress: '9 Main Road', suburb: 'Westdene', city: 'Bloemfontein', suburbPostcode: '9301' };
    const saved = await onboardingService.saveAddressToProfile(true, street);
    await checkout.settled();
    expect(checkout.details.selectedAddressCode).toBe(saved!.addressId);
  });

  test('a first reply that refuses closes the page, although it has a cart', async () => {
    await review(buying(specialCode('soldOut')));
    expect(popup()).toMatchObject({ title: 'Failed to go to Checkout', message: expect.stringMatching(/sold out/) });
    expect(app.pages).toEqual(['closed']);
  });
});
