/*
 * Follows a trolley from the first product added to the step before an order is placed, for guests
 * and for shoppers who signed in. Most journeys fill a trolley directly in the shop, open the app
 * on it, act on the page, and then compare what the page shows with what the shop holds. The page
 * and the shop can differ for a moment, because changes are gathered before they are sent. Where
 * no visible sign tells that a change has arrived, the shop is polled; elsewhere it is read once,
 * after such a sign.
 */
import { TEST_PASSWORD } from '../shop/accounts';
import { DEALS } from '../shop/range/deals';
import { specialCode } from '../shop/range/specialCases';
import { signedInRecord } from './signedIn';
import { expect, ownCart, type Shopper, test } from './support';

/**
 * These codes name products by the trait that a journey needs, and serve as keys both for filling
 * a trolley and for comparing it.
 */
const COFFEE = specialCode('onPromotion');
const COLA = specialCode('multiBuy');
const BEANS = specialCode('units');
const DOLL = specialCode('scarce');

/**
 * Adds to the cart inside the shop, without a request from the app. It has to happen before the
 * app is opened if the page is to show it from the start.
 */
const put = ({ shop }: Shopper, cart: ReturnType<typeof ownCart>, units: Record<string, number>) =>
  Object.entries(units).forEach(([code, quantity]) => shop.shop.carts.add(cart, code, quantity));
/**
 * Gives product codes with their quantities, such as 5 for the coffee. If two lines had the same
 * code, the later one would replace the earlier one here.
 */
const held = (shopper: Shopper) =>
  Object.fromEntries(ownCart(shopper).lines.map(({ productCode, quantity }) => [productCode, quantity]));
const row = ({ page }: Shopper, name: RegExp) => page.getByRole('group', { name }).filter({ visible: true });

/** A guest whose phone remembers an address and a trolley. */
async function openAsGuest(shopper: Shopper, units: Record<string, number>) {
  // The cart is made in the shop first, because its guid is what the phone has to remember.
  const cart = shopper.shop.shop.carts.create();
  put(shopper, cart, units);
  const address = { streetAddress: '14 Main Road', suburb: 'Rivonia', city: 'Sandton', suburbPostcode: '2128' };
  await shopper.page.addInitScript(
    ([guid, text]) => {
      // The script runs at each page load. Without this mark, a later load would bring back the
      // guest's trolley after the app had dropped or changed it.
      if (localStorage.getItem('telvo/prepared')) return;
      localStorage.setItem('telvo/prepared', 'true');
      localStorage.setItem('telvo/guest_cart_id', guid!);
      localStorage.setItem('telvo-secure/onboarding.address', text!);
    },
    [cart.guid, JSON.stringify(address)],
  );
  await shopper.open();
}

async function openTrolley(shopper: Shopper, units: Record<string, number>) {
  // The units are added to whatever the shopper's trolley holds already; the journey with the doll
  // relies on that.
  put(shopper, ownCart(shopper), units);
  await shopper.page.addInitScript(([name, text]) => localStorage.setItem(name, text), signedInRecord(shopper.shop));
  await shopper.open();
  await shopper.tap(/^Trolley/, 'tab');
  // A checkout button with an amount means that the trolley has loaded, so callers can act on its
  // lines at once.
  await shopper.sees(/^Checkout R/);
}

test('what is added from a list is in the trolley', async ({ shopper }) => {
  await shopper.open();
  await shopper.tap(/^Add to trolley: /);
  await shopper.tap(/^Add to trolley, R/);
  await shopper.sees('Added to trolley');
  await shopper.tap(/^Trolley/, 'tab');
  await shopper.sees('Your available coupons', 'Apply a coupon code', /^Checkout R [1-9]/);
});

test('quick taps are one change, and the totals follow; a zero asks first', async ({ shopper }) => {
  await openTrolley(shopper, { [COFFEE]: 2, [BEANS]: 1 });
  const { calls } = shopper.shop.shop;
  const coffee = row(shopper, /Coffee/);
  // Calls made so far are counted first, so that the comparison below is about the taps alone.
  const changes = calls.to('updateCartItem').length;
  for (let taps = 0; taps < 3; taps++) await coffee.getByRole('button', { name: 'Increase quantity' }).click();
  await expect(coffee.getByLabel('Quantity 5')).toBeVisible();
  // Five at 129.99 make 649.95. This total also shows that the answer has come, so the calls can
  // be counted now.
  await shopper.sees('R 649.95');
  expect(calls.to('updateCartItem').length - changes).toBe(1);
  expect(held(shopper)).toEqual({ [COFFEE]: 5, [BEANS]: 1 });

  const beans = row(shopper, /Beans/);
  // From one, a decrease would lead to zero, which is taken as a wish to remove the line and is
  // asked about first.
  await beans.getByRole('button', { name: 'Decrease quantity' }).click();
  await shopper.sees('Remove item');
  await shopper.tap('Cancel');
  await expect(beans.getByLabel('Quantity 1')).toBeVisible();
  expect(held(shopper)[BEANS]).toBe(1);

  // A pull to the left is the other way to remove a line, and it asks too.
  await shopper.drag(shopper.text(/Baked Beans/).first(), -300);
  await shopper.sees('Remove this item?');
  await shopper.tap('Yes');
  await shopper.sees('Removed from trolley');
  await expect(beans).toHaveCount(0);
  expect(held(shopper)).toEqual({ [COFFEE]: 5 });
});

test('what was tapped last is sent before the checkout, and on leaving', async ({ shopper }) => {
  await openTrolley(shopper, { [COFFEE]: 2 });
  const more = shopper.control('Increase quantity');
  await more.click();
  await shopper.tap(/^Home/, 'tab');
  // The tab is tapped right after the change, so the change may still be on its way; hence the
  // poll.
  await expect.poll(() => held(shopper)).toEqual({ [COFFEE]: 3 });
  await shopper.tap(/^Trolley/, 'tab');
  // Three at 129.99 make 389.97, and the amount to pay is 65.00 more.
  await shopper.sees('Checkout R 454.97');
  await more.click();
  await shopper.tap(/^Checkout R/);
  await shopper.sees(/^Place order/);
  // Read once, without a poll: when the order can be placed, the last tap must already have
  // reached the shop.
  expect(held(shopper)).toEqual({ [COFFEE]: 4 });
});

test('a deal is looked at and removed; what lies outside it stays', async ({ shopper }) => {
  // Of the five colas three make up the deal and two stay outside it, on a row of their own.
  await openTrolley(shopper, { [COLA]: 5, [COFFEE]: 1 });
  await shopper.sees('3 Items in deal');
  const cola = row(shopper, /Cola \(/);
  await expect(cola.getByLabel('Quantity 2')).toBeVisible();
  await shopper.tap('View Deal');
  await shopper.sees('Any 3 for R29.90', 'Update trolley');
  await shopper.tap('Back to trolley');
  await shopper.tap('Remove this deal');
  await shopper.sees('Removed from trolley');
  await shopper.seesNo('3 Items in deal');
  await expect(cola.getByLabel('Quantity 2')).toBeVisible();
  // Removing the deal takes its three colas, and five less three leaves two.
  expect(held(shopper)).toEqual({ [COLA]: 2, [COFFEE]: 1 });
});

test('a line that there are too few of says so, and keeps the trolley from the checkout', async ({ shopper }) => {
  const cart = ownCart(shopper);
  put(shopper, cart, { [DOLL]: 3 });
  // The quantity is set by hand, past the three that are left, to get a line that asks for too
  // many. It must come before the coffee is added, while the doll is the sole line.
  cart.lines[0]!.quantity = 5;
  await openTrolley(shopper, { [COFFEE]: 1 });
  await shopper.sees('Only 3 of Lulu Fashion Doll Pink left');
  await expect(shopper.control(/^Checkout R/)).toBeDisabled();
  const doll = row(shopper, /Doll/);
  await doll.getByRole('button', { name: 'Increase quantity' }).click();
  await shopper.sees('Not enough stock');
  await shopper.tap('OK');
  // The refused increase leaves the line as it was, at five and not at six.
  await expect(doll.getByLabel('Quantity 5')).toBeVisible();
  await doll.getByRole('button', { name: /^Remove from trolley/ }).click();
  await expect(shopper.control(/^Checkout R/)).toBeEnabled();
});

test('a coupon is refused, applied, replaced and removed', async ({ shopper }) => {
  await openTrolley(shopper, { [COFFEE]: 5 });
  await shopper.sees('Your available coupons', 'Apply a coupon code');
  await shopper.fill('Coupon code', 'WINTER25');
  await shopper.tap('Apply');
  await shopper.sees('Coupon WINTER25 has expired');
  await shopper.tap('Apply TELVO50');
  await shopper.sees('Great! We have applied your discount!', 'Applied coupon');
  await shopper.tap('Apply PANTRY5');
  await shopper.sees('Replace your coupon?');
  await shopper.tap('Yes');
  // The button being enabled shows that the replacement is done, so the shop can be read right
  // after.
  await expect(shopper.control('Remove coupon PANTRY5')).toBeEnabled();
  expect(ownCart(shopper).couponCode).toBe('PANTRY5');
  await shopper.tap('Remove coupon PANTRY5');
  await shopper.sees('Removed Coupon', 'Apply a coupon code');
  // The refused code is still in the field, untouched by the coupons that were applied and removed
  // through their buttons.
  await expect(shopper.page.getByLabel('Coupon code')).toHaveValue('WINTER25');
  expect(ownCart(shopper).couponCode).toBeUndefined();
});

test("a guest's trolley joins the shopper's own on the way to the checkout", async ({ shopper }) => {
  // The shopper's own trolley differs from the guest's, so the outcome shows whether both were
  // kept: two beans from one and a coffee from the other.
  put(shopper, ownCart(shopper), { [BEANS]: 2 });
  await openAsGuest(shopper, { [COFFEE]: 1 });
  await shopper.tap(/^Trolley/, 'tab');
  await shopper.tap('Checkout R 194.99');
  await shopper.enterAccount('shopper@telvo.example', TEST_PASSWORD);
  await shopper.sees('Fetching Your Trolley');
  await shopper.tap('Ok!');
  await expect(row(shopper, /Coffee/)).toBeVisible();
  await expect(row(shopper, /Beans/)).toBeVisible();
  expect(held(shopper)).toEqual({ [BEANS]: 2, [COFFEE]: 1 });
  await expect(shopper.control(/^Checkout R/)).toBeEnabled();
});

test("a guest's heart is carried out once, after signing in", async ({ shopper }) => {
  await openAsGuest(shopper, { [COFFEE]: 1, [BEANS]: 1 });
  await shopper.tap(/^Trolley/, 'tab');
  await shopper.tap(/^Add to wishlist: Kettlewood/);
  await shopper.enterAccount('shopper@telvo.example', TEST_PASSWORD);
  await shopper.tap('Ok!');
  // Carrying out the heart moves the coffee from the trolley to the wishlist, so the beans alone
  // remain.
  await expect.poll(() => held(shopper)).toEqual({ [BEANS]: 1 });
  await expect(row(shopper, /Coffee/)).toHaveCount(0);
  await shopper.tap(/^Wishlist/, 'tab');
  await shopper.tap('Wish list');
  await expect(row(shopper, /Coffee/)).toBeVisible();
});

test('a trolley that can not be reached is not called empty, and comes by itself', async ({ shopper }) => {
  await openAsGuest(shopper, { [COFFEE]: 1 });
  // The app must be up before the shop goes away, or the journey would test the start instead of
  // the trolley.
  await expect(shopper.control(/^Trolley/, 'tab')).toBeVisible();
  shopper.shop.shop.trouble.offline = true;
  await shopper.tap(/^Trolley/, 'tab');
  await shopper.sees(/Trying again/);
  await shopper.seesNo('Your trolley is empty.');
  shopper.shop.shop.trouble.heal();
  // Nothing is tapped after the shop is back, so the trolley has to be asked for again by the app.
  await shopper.sees('Checkout R 194.99');

  shopper.shop.shop.trouble.offline = true;
  await shopper.tap(/^Remove from trolley/);
  await shopper.sees(/Trying again/);
  shopper.shop.shop.trouble.heal();
  // The removal did not reach the shop, so the coffee must still be there afterwards.
  await expect(row(shopper, /Coffee/)).toBeVisible();
});

test('a trolley is emptied after a question', async ({ shopper }) => {
  // The second product is taken from the list of deals, which gives the trolley two different
  // lines to empty.
  await openTrolley(shopper, { [COFFEE]: 1, [DEALS[0]!.products[1]!.code]: 1 });
  await shopper.tap('Add all to Wishlist');
  await shopper.sees('Added all items to Wishlist');
  await shopper.tap('Remove all');
  await shopper.tap('Cancel');
  // The question was declined once, so the trolley must still be full and the button must work
  // again.
  await shopper.tap('Remove all');
  await shopper.tap('Yes, remove');
  await shopper.sees('Your trolley is empty.');
  expect(held(shopper)).toEqual({});
});
