// What a real server, a proxy or a second window does, and the local shop by itself never would.
import type { Page } from '@playwright/test';
import { specialCode } from '../shop/range/specialCases';
import { expect, ownCart, Shopper, test } from './support';

const [COFFEE, BEANS, OIL, COLA] = [
  specialCode('onPromotion'),
  specialCode('units'),
  specialCode('myPrice'),
  specialCode('multiBuy'),
];
const CART = /\/carts\/current\?/;
const WISHLISTS = /getAllWishLists/;

const put = (shopper: Shopper, ...codes: string[]) =>
  codes.forEach((code) => shopper.shop.shop.carts.add(ownCart(shopper), code, 1));

/** Each field of that name in the replies takes the value; without one it goes. */
const replace = (page: Page, address: RegExp, names: string[], value?: unknown) =>
  page.route(address, async (route) => {
    const response = await route.fetch();
    const json = JSON.parse(await response.text(), (name, own) => (names.includes(name) ? value : own));
    await route.fulfill({ response, json });
  });

async function openTrolley(shopper: Shopper) {
  await shopper.isSignedIn();
  await shopper.open();
  await shopper.tap(/^Trolley/, 'tab');
}

test.afterEach(({ page }) => page.unrouteAll({ behavior: 'ignoreErrors' }));

const ODD_REPLIES: [string, RegExp, string[], unknown?][] = [
  ['null for deals and sashes', /telhybris|gvapi/, ['appliedProductPromotions', 'sashOverlay', 'variantMatrix'], null],
  ['null inside them', /telhybris|gvapi/, ['promotion', 'potentialPromotions', 'mobileNumber', 'savingsPrice'], null],
  ['lines without a quantity', CART, ['quantity']],
];
for (const [what, address, names, value] of ODD_REPLIES) {
  test(`trolley and product show with ${what}`, async ({ shopper, page }) => {
    put(shopper, COFFEE, COLA, COLA, COLA, COLA);
    await replace(page, address, names, value);
    await openTrolley(shopper);
    await shopper.sees(/^Checkout R/);
    await shopper
      .text(/Instant Coffee/)
      .first()
      .click();
    await expect(shopper.control(/^Add to trolley/i).first()).toBeVisible();
    expect(
      shopper.shop.shop.outside.records('crashes').filter((crash) => /Render/.test(JSON.stringify(crash))),
    ).toEqual([]);
  });
}

/** Opens the app signed in at the link, and taps these buttons. */
const via =
  (link: string, ...buttons: (string | RegExp)[]) =>
  async (shopper: Shopper) => {
    await shopper.isSignedIn();
    await shopper.open(link);
    for (const button of buttons) await shopper.tap(button);
  };
const toTracking = via('/my-account/order/any', /open order #TEL10000008/, /^Store pickup/);
const toRetry = via('/my-account/order/any', /open order #TEL10000010/, 'Retry Payment');
const toReturn = via('/my-account/returns-history', /open order #TEL10000007/);

/** The replies, the field that they lack, the way to their screen and what it shows. */
const LACKING: Record<string, [RegExp, string, typeof toRetry, string]> = {
  'an order in the list': [/current\/orders\?/, 'product', toTracking, 'Tracking Progress'],
  'a tracked line': [/trackOrder/, 'orderEntry', toTracking, 'Tracking Progress'],
  'a way to pay': [/getPaymentMethods/, 'name', toRetry, 'CREDIT_CARD'],
  'a line to return': [/TEL\d+\/entries/, 'quantity', toReturn, 'Order items'],
  'an order to return': [/TEL\d+\/entries/, 'orderCode', toReturn, '# TEL10000007'],
};
for (const [what, [address, field, go, words]] of Object.entries(LACKING)) {
  test(`${what} shows without its ${field}`, async ({ shopper, page }) => {
    await replace(page, address, [field]);
    await go(shopper);
    await shopper.sees(words);
    await shopper.seesNo(/undefined|NaN/);
  });
}

test('a retry that is refused without words gets some', async ({ shopper, page }) => {
  await page.route(/retryPayment\?/, (route) => route.fulfill({ json: { status: 'Failure' } }));
  await toRetry(shopper);
  await shopper.tap('Credit & Debit Card');
  await shopper.sees('An error occurred. Please try again later.');
});

test('a product without category levels or a saving is wished for and removed', async ({ shopper, page }) => {
  put(shopper, COFFEE);
  await replace(page, /carts\/current\?|createAndAddProducts/, ['categorylevel']);
  await replace(page, WISHLISTS, ['value']);
  await openTrolley(shopper);
  await shopper.tap('Add all to Wishlist');
  await shopper.sees('Added all items to Wishlist');
  await shopper.tap(/^Remove from trolley/);
  await shopper.sees('Your trolley is empty.');
  await shopper.tap(/^Wishlist/, 'tab');
  await shopper.tap('Wish list');
  await shopper.sees('Add to Trolley');
});

test('coupons that no longer fit go, also where the reply leaves its list out', async ({ shopper, page }) => {
  let vouchers: object[] | undefined = [{ voucherCode: 'COFFEE10' }];
  await page.route(/carts\/current\/coupons\/couponsList/, (route) => route.fulfill({ json: { vouchers } }));
  put(shopper, COFFEE, BEANS);
  await openTrolley(shopper);
  await shopper.sees('COFFEE10');
  vouchers = undefined;
  await shopper.tap(/^Remove from trolley/);
  await shopper.seesNo('COFFEE10');
});

test('lists without entries, and entries without a product, break no heart', async ({ shopper, page }) => {
  const allWishLists = [{ name: 'Wish list', entries: [{}] }, { name: 'Braai' }];
  await page.route(WISHLISTS, (route) => route.fulfill({ json: { allWishLists } }));
  put(shopper, COFFEE);
  await openTrolley(shopper);
  await shopper.sees(/^Checkout R/);
  await shopper.tap(/^Wishlist/, 'tab');
  await shopper.sees(/Braai/);
});

test('a drawer that fails says so, and closes', async ({ shopper, page }) => {
  await replace(page, /gvapi/, ['sorts'], [{ code: 'odd', name: { not: 'a text' } }]);
  await shopper.open();
  await shopper.tap(/search/i);
  await page.getByRole('searchbox').or(page.getByRole('textbox')).filter({ visible: true }).first().fill('braai');
  await page.keyboard.press('Enter');
  await shopper.tap('Sort');
  await shopper.sees('Something went wrong on this page.');
  await page.goBack();
  await shopper.seesNo('Something went wrong on this page.');
  await expect(shopper.control('Sort')).toBeVisible();
});

test('remote records that lack fields take their defaults', async ({ shopper }) => {
  const set = (key: string, value: object) =>
    shopper.shop.shop.testers.act('remoteConfig', 'set', { key, value: JSON.stringify(value) });
  set('maintenanceMode', { MAINTENANCE_MODE_ENABLED: false });
  set('latestAppVersion', { version: '9.0.0', type: 'optional' });
  await shopper.open();
  await shopper.sees('There is an update available. Would you like to update?');
});

test("a proxy's page is no empty trolley", async ({ shopper, page }) => {
  put(shopper, COFFEE);
  await page.route(CART, (route) => route.fulfill({ contentType: 'text/html', body: '<h1>Sign in to the Wi-Fi</h1>' }));
  await openTrolley(shopper);
  await shopper.sees(/can.t reach|could not|couldn.t/i);
  await shopper.seesNo('Your trolley is empty.');
  await page.unroute(CART);
  await shopper.sees(/Instant Coffee/);
});

test('back from another window, the line that is meant goes', async ({ shopper, page }) => {
  put(shopper, COFFEE, BEANS, OIL);
  await openTrolley(shopper);
  await shopper.sees(/Instant Coffee/);
  ownCart(shopper).lines.shift();
  await page.evaluate(() => window.dispatchEvent(new Event('focus')));
  await expect(page.getByRole('group', { name: /Coffee/ })).toHaveCount(0);
  await shopper.drag(shopper.text(/Baked Beans/).first(), -300);
  await shopper.tap('Yes');
  await shopper.sees('Removed from trolley');
  expect(ownCart(shopper).lines.map(({ productCode }) => productCode)).toEqual([OIL]);
});

test('who signs out in one window is signed out in all', async ({ shopper, context }) => {
  await shopper.isSignedIn('second@telvo.example');
  await shopper.open();
  await shopper.tap('Profile', 'link');
  await expect(shopper.control('Sign out')).toBeVisible();
  const beside = new Shopper(await context.newPage(), shopper.shop);
  await beside.open();
  await expect(beside.control('Profile', 'link')).toBeVisible();
  await shopper.tap('Sign out');
  await expect(beside.control('Sign in', 'link')).toBeVisible();
});

test('tokens that live two minutes serve, and are not asked for without end', async ({ shopper }) => {
  const { testers, calls } = shopper.shop.shop;
  testers.turn('tokens', { tokenSeconds: 120 });
  put(shopper, COFFEE);
  await openTrolley(shopper);
  await shopper.sees(/^Checkout R/);
  expect(calls.to('/oauth/token')).toHaveLength(1);
});

test('a token service that does not answer keeps nobody out whose token is valid', async ({ shopper, page }) => {
  await page.route(/oauth\/token/, () => undefined);
  put(shopper, COFFEE);
  await openTrolley(shopper);
  await shopper.sees(/^Checkout R/);
});

test('after a refused renewal home asks for an address', async ({ shopper }) => {
  await shopper.isSignedIn();
  shopper.shop.shop.testers.turn('tokens', { refuseRefresh: true });
  await shopper.open();
  await shopper.sees('Please enter an address');
});

test('after a start without a connection, trying again brings the departments too', async ({ shopper }) => {
  const { trouble } = shopper.shop.shop;
  await shopper.isSignedIn();
  trouble.offline = true;
  await shopper.open();
  await expect(shopper.control('Try again')).toBeVisible({ timeout: 30_000 });
  trouble.offline = false;
  await shopper.tap('Try again');
  await expect(shopper.control('Groceries', 'link')).toBeVisible();
});

test('a capital inside an e-mail address leaves the caret where it is', async ({ shopper, page }) => {
  await shopper.open();
  await shopper.tap('Sign in', 'link');
  await shopper.tap('Sign in');
  await shopper.fill('Email', 'shopper@vo.example');
  for (let left = 0; left < 'vo.example'.length; left++) await page.keyboard.press('ArrowLeft');
  await page.keyboard.type('Tel');
  await shopper.tap('Continue');
  await shopper.sees('Your registered email address', 'shopper@telvo.example');
});
