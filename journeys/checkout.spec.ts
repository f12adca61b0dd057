/*
 * Takes orders from the trolley or from "Buy now" through the review, with its address, store,
 * contact number and TV licence, and then compares them with what the shop has recorded. `footer`
 * is the button that orders; whether it is enabled tells if the review is complete. `order` taps
 * through to the card page and returns the shop's record. `ownCart` and `placedOrders` reach the
 * shop's own state, so a test can change a trolley unseen by the app, or prove that no order was
 * made.
 */
import { accountsSlice, accountWithEmail, TEST_PASSWORD } from '../shop/accounts';
import { specialCode } from '../shop/range/specialCases';
import { cardPage, fillTrolley, openCheckout, pay, placedOrders, placeOrder } from './ordering';
import { isRegistered, keepNotifications, press, pushLink } from './pushes';
import { expect, ownCart, type Shopper, test } from './support';

const HEATER = specialCode('soldOutInCape');

/**
 * Serves both kinds of review. The " R" of the amount keeps out the plain "Buy now" of a product's
 * page.
 */
const footer = (shopper: Shopper) => shopper.control(/^(Place order|Buy now) R/);

async function buyHeaterNow(shopper: Shopper) {
  await shopper.open(`/p/${HEATER}`);
  await shopper.tap('Buy now');
}

/** The order as the shop has it. */
async function order(shopper: Shopper) {
  await placeOrder(shopper, /^(Place order|Buy now) R/);
  // The card page comes after the order, so the record can be read once "Approve" is there.
  // Nothing has been paid at that point.
  await expect(cardPage(shopper).getByRole('button', { name: 'Approve' })).toBeVisible();
  return placedOrders(shopper)[0]!;
}

async function chooseAddress(shopper: Shopper, name: RegExp) {
  await shopper.tap(/^Shipping to/);
  // The same place may also be written elsewhere on the screen; `last` takes the match that comes
  // latest in the document.
  await shopper.text(name).last().click();
}

/**
 * Ends with the list of stores open and leaves the choice to the caller. `place` is typed as it is
 * and then used as a pattern without regard to case, so "glenwood" finds "Glenwood", but
 * characters special to a pattern would not stand for themselves.
 */
async function findStores(shopper: Shopper, place: string) {
  await shopper.tap('Change: store');
  await shopper.tap('Search for address or store');
  await shopper.page.getByRole('textbox', { name: 'Search for address' }).fill(place);
  await shopper.tap(new RegExp(place, 'i'));
  await shopper.sees('Stores near you');
}

test('a delivery goes to the chosen address, with the typed number, and not on Sunday', async ({ shopper }) => {
  await openCheckout(shopper);
  await shopper.tap('Show: Delivery 1');
  await shopper.sees(/Instant Coffee/, /^R ?129\.99 x 2$/, 'In Stock');
  await shopper.page.goBack();
  await shopper.seesNo('In Stock');

  await chooseAddress(shopper, /Glenwood/);
  await expect(shopper.control(/^Shipping to, 5 Church Street/)).toBeEnabled();
  await shopper.tap('Please don’t deliver this order on Sunday', 'checkbox');

  await shopper.tap('Change: contact number');
  // One digit short, so it is refused and can't be applied.
  await shopper.fill('Mobile number', '072123456');
  await shopper.sees(/^Please enter a valid mobile number/);
  await expect(shopper.control('Apply: contact number')).toBeDisabled();
  // Accepted with country code and spaces; the order below has it as 0821234567.
  await shopper.fill('Mobile number', '+27 82 123 4567');
  // A number that is typed but not yet applied holds the order back.
  await expect(footer(shopper)).toBeDisabled();
  await shopper.tap('Apply: contact number');

  expect(await order(shopper)).toMatchObject({
    address: { suburb: 'Glenwood' },
    recipient: { delivery: { contactNumber: '0821234567', notOnSunday: true } },
  });
});

test('a pickup at a store near the phone', async ({ shopper }) => {
  await shopper.standIn(-33.915, 18.388);
  await openCheckout(shopper);
  await shopper.tap('Pickup', 'radio');
  await shopper.sees('Store pickup', 'Telvo Woodmead');
  await shopper.seesNo('Contact details');
  await shopper.tap('Change: store');
  await shopper.sees('Search for an address or store.');
  await shopper.tap('Use location');
  await shopper.tap(/^Telvo Milnerton/);
  await shopper.seesNo('Stores');
  await shopper.sees('Telvo Milnerton');
  const placed = await order(shopper);
  expect(placed).toMatchObject({ pickupStoreCode: 'T20', groups: [{ mode: 'COLLECT' }] });
  // A pickup asks for no contact details, so the order must not carry any for a delivery either.
  expect(placed.recipient?.delivery).toBeUndefined();
});

test('what is sold online only splits a pickup, and another store is asked about', async ({ shopper }) => {
  await openCheckout(shopper, { onPromotion: 1, onlineOnly: 1 });
  await shopper.tap('Pickup', 'radio');
  await shopper.sees(/so we've split your order/);
  await shopper.tap('Open Store pickup');
  await findStores(shopper, 'glenwood');
  await shopper.tap(/^Telvo Springfield/);
  await shopper.sees('Region change');
  // Declining must leave the shop untouched, which the empty list of calls proves; only the second
  // round, with "Yes", changes the store.
  await shopper.tap('No');
  await shopper.seesNo('Stores');
  expect(shopper.shop.shop.calls.to('setConsignmentDeliveryPos')).toEqual([]);

  await findStores(shopper, 'glenwood');
  await shopper.tap(/^Telvo Springfield/);
  await shopper.tap('Yes');
  // Polled, because the tap does not wait until the shop has the new store.
  await expect.poll(() => ownCart(shopper).pickupStoreCode).toBe('T30');
  const placed = await order(shopper);
  // Sorted, since the order of the two groups doesn't matter: one is collected, and what is sold
  // online only is delivered.
  expect(placed.groups.map(({ mode }) => mode).sort()).toEqual(['COLLECT', 'DELIVER']);
  expect(placed).toMatchObject({ pickupStoreCode: 'T30', address: { suburb: 'Rivonia' } });
});

test('a TV that is picked up needs the address of its licence, also in a split order', async ({ shopper }) => {
  // Laid straight into the shop's cart before the checkout opens, so the review starts with a
  // licence that has no address yet.
  ownCart(shopper).tvLicence = { type: 'DOMESTIC', fee: true, arrears: false, needsDeclaration: false };
  await openCheckout(shopper, { television: 1, onlineOnly: 1 });
  await shopper.tap('Pickup', 'radio');
  await shopper.sees('Add a TV licence address for the pickup');
  await shopper.tap('Open Store pickup');
  await shopper.sees('TV licence address is required for pickup');
  await expect(footer(shopper)).toBeDisabled();
  await shopper.tap('Add address: TV licence address');
  await shopper.text(/Glenwood/).click();
  await shopper.sees('Address saved', /^5, Church Street,/);
  await expect(footer(shopper)).toBeEnabled();
});

test('a method that is not to be had says so', async ({ shopper }) => {
  await openCheckout(shopper, { onlineOnly: 1 });
  await shopper.tap('Pickup (unavailable)', 'radio');
  await shopper.sees('No items in your cart is available for pickup');
  // Tapping a method that can't be had must explain itself without asking the shop to move
  // anything.
  expect(shopper.shop.shop.calls.to('move-entries')).toEqual([]);
});

test('an address with another stock is taken back, or leads to the trolley', async ({ shopper }) => {
  await openCheckout(shopper, { soldOutInCape: 1 });
  await chooseAddress(shopper, /Sea Point/);
  await shopper.sees('Stock availability');
  // Cancelling keeps the former address and an order that can be placed; continuing, further down,
  // leads to a trolley whose checkout is barred.
  await shopper.tap('Cancel');
  await expect(footer(shopper)).toBeEnabled();
  await expect(shopper.control(/^Shipping to, 14 Main Road/)).toBeVisible();

  await chooseAddress(shopper, /Sea Point/);
  await shopper.tap('Continue, change address');
  await shopper.sees(/is sold out/, /Sea Point/);
  await expect(shopper.control(/^Checkout R/)).toBeDisabled();
});

test('"Buy now" orders the one product and leaves the trolley alone', async ({ shopper }) => {
  // The trolley holds something before the heater is bought, so the last check can tell that its
  // two pieces were neither ordered nor removed.
  fillTrolley(shopper);
  await shopper.isSignedIn();
  await buyHeaterNow(shopper);
  await chooseAddress(shopper, /Sea Point/);
  await shopper.tap('Continue, change address');
  // With one product there is no trolley to go back to: the review stays open and barred until an
  // address with stock is chosen.
  await shopper.sees('Out of stock');
  await expect(footer(shopper)).toBeDisabled();
  await chooseAddress(shopper, /Glenwood/);

  expect(await order(shopper)).toMatchObject({
    address: { suburb: 'Glenwood' },
    groups: [{ lines: [{ productCode: HEATER, quantity: 1 }] }],
  });
  expect(ownCart(shopper).lines).toEqual([{ productCode: specialCode('onPromotion'), quantity: 2 }]);
});

test('a guest who buys at once signs in first, or is back in the shop', async ({ shopper }) => {
  await buyHeaterNow(shopper);
  await expect(shopper.control('Sign in')).toBeVisible();
  // The product was opened by its address, with no earlier page of the shop, so going back ends at
  // the start.
  await shopper.tap('Back');
  await shopper.sees('Start your search');
  await buyHeaterNow(shopper);
  await shopper.enterAccount('shopper@telvo.example', TEST_PASSWORD);
  // After signing in, the review opens with the heater without a second "Buy now".
  await expect(footer(shopper)).toBeEnabled();
  await shopper.sees(/14 Main Road/, /Oil Heater/);
});

test('an open review begins anew for another product, and for another shopper', async ({ shopper }) => {
  const { access, state } = shopper.shop.shop;
  // A function and not a value, so each call reads the account from the shop's present state.
  const account = (email: string) => accountWithEmail(state.of(accountsSlice), email)!;
  await keepNotifications(shopper);
  await openCheckout(shopper);
  await shopper.tap('Please don’t deliver this order on Sunday', 'checkbox');
  // The push can only arrive once this phone is registered with the shop.
  await expect.poll(() => isRegistered(shopper)).toBe(true);
  await pushLink(shopper, 'send', 'Stay warm', `${shopper.shop.listeningOrigin}/p/${HEATER}`);
  await press(shopper, 'Stay warm');
  await shopper.tap('Buy now');
  await shopper.sees('Buy now R1,099.00');
  // It was ticked in the review of the trolley, and this is the review of another product.
  await expect(shopper.control(/Sunday/, 'checkbox')).not.toBeChecked();

  // From here on the shop refuses this account's token. The loop sees two refusals, each with an
  // error to close, and the third click leads to signing in.
  access.revoke(account('shopper@telvo.example'));
  // The third refusal of a token ends the session.
  for (let refusals = 0; refusals < 2; refusals++) {
    await footer(shopper).click();
    await shopper.sees('An unknown error occurred');
    await shopper.tap('Ok');
  }
  await footer(shopper).click();
  await shopper.enterAccount('staff@telvo.example', TEST_PASSWORD);
  // The heater stays through the change of account, but address and number belonged to the first
  // shopper and must not be shown to the second.
  await shopper.sees(/Oil Heater/, 'Add a valid delivery address');
  await shopper.seesNo(/14 Main Road/);
  await expect(shopper.control('Mobile number', 'textbox')).not.toHaveValue('720000001');
});

test('what sells out during the review makes no order, and leads back to the trolley', async ({ shopper }) => {
  await openCheckout(shopper);
  await footer(shopper).click();
  await shopper.sees('Credit & Debit Card');
  // Slipped in after the review, while the choice of payment is open, so it can only be noticed
  // when the order is placed.
  ownCart(shopper).lines.push({ productCode: specialCode('soldOut'), quantity: 1 });
  await shopper.tap('Credit & Debit Card');
  await shopper.sees('An error has occurred while placing your order, please try again.');
  await shopper.tap('OK');
  await shopper.sees(/is sold out/, /Instant Coffee/);
  expect(placedOrders(shopper)).toEqual([]);
});

test('a checkout that cannot be loaded says so and closes', async ({ shopper }) => {
  // Only one answer is refused, so the second attempt from the trolley gets through.
  shopper.shop.shop.trouble.fail(400, 1, 'checkout-details');
  await openCheckout(shopper);
  await shopper.sees('Error', 'Answered with 400 on demand');
  await shopper.tap('OK');
  await shopper.tap(/^Checkout R/);
  await expect(footer(shopper)).toBeEnabled();
});

test('the keyboard alone changes the number and the method', async ({ shopper }) => {
  const { keyboard } = shopper.page;
  await openCheckout(shopper);
  await expect(footer(shopper)).toBeEnabled();
  await shopper.control('Change: contact number').press('Enter');
  // Tabbing into a field selects its text, so typing replaces the old number instead of adding to
  // it.
  await keyboard.press('Tab');
  await keyboard.type('0831234567');
  await keyboard.press('Enter');
  await expect(shopper.control('Change: contact number')).toBeVisible();
  await shopper.control('Pickup', 'radio').press('Space');
  await shopper.sees('Store pickup');
  await shopper.control('Delivery', 'radio').press('Space');
  // The number applied earlier has to survive the change to pickup and back.
  await expect(shopper.control('Mobile number', 'textbox')).toHaveValue('0831234567');
});

test('back does nothing while the order is on its way', async ({ shopper }) => {
  const { page } = shopper;
  let letGo!: () => void;
  // The function given to a promise runs at once, so `letGo` is set before anything below can call
  // it.
  const held = new Promise<void>((resolve) => (letGo = resolve));
  // Holds the order's request until `letGo` is called, and has to be in place before the order is
  // sent. The pattern takes both "orders" and "orders-v2".
  await page.route(/current\/orders(-v2)?\?.*paymentOsEnabled/, (route) => void held.then(() => route.continue()));
  await openCheckout(shopper);
  await placeOrder(shopper);
  await shopper.seesNo('Credit & Debit Card');
  await shopper.tap('Back');
  await page.goBack();
  // Neither the app's own back nor the browser's may close the review: it is still there, and
  // still busy.
  await expect(footer(shopper)).toHaveAttribute('aria-busy', 'true');
  letGo();
  await pay(shopper);
});
