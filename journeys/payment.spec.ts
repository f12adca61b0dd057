import { totalsOfOrder } from '../shop/orders';
import { specialCode } from '../shop/range/specialCases';
import { storeOf } from '../shop/range/stores';
import { answerCardPage, cardPage, fillTrolley, openCheckout, pay, placedOrders, placeOrder } from './ordering';
import { expect, ownCart, reported, SHOPPER, type Shopper, test } from './support';

const PAID = 'Your payment was successful';
const UNPAID = 'Your payment was unsuccessful';
const UNDETERMINED = 'An error has occurred while placing your order, please try again.';
const CARD = 'Credit & Debit Card';

const payments = ({ shop: { shop } }: Shopper) => shop.payments.attempts.filter(({ outcome }) => outcome?.isPaid);

const seesCardPage = (shopper: Shopper) => expect(cardPage(shopper).getByText(/^Order TEL/)).toBeVisible();

async function retry(shopper: Shopper) {
  await shopper.tap('Retry payment');
  await shopper.tap(CARD);
}

async function abandon(shopper: Shopper) {
  await seesCardPage(shopper);
  await shopper.tap('Back');
  await shopper.tap('Abandon');
}

test('a trolley is paid through 3-D Secure, for what the review showed', async ({ shopper }) => {
  await openCheckout(shopper);
  ownCart(shopper).couponCode = 'PANTRY5';
  await shopper.tap('Pickup', 'radio');
  await shopper.sees('Place order R246.98');
  await placeOrder(shopper);
  await expect(cardPage(shopper).getByText('R246.98')).toBeVisible();
  await answerCardPage(shopper, '3-D Secure');
  await expect(shopper.control('Back')).toHaveCount(0);
  await pay(shopper);

  const { code, payment } = placedOrders(shopper)[0]!;
  expect(payment?.total).toBe(246.98);
  await expect.poll(() => reported(shopper, 'payment')).toMatchObject([{ payment_status: 'Payment successful' }]);
  expect(reported(shopper, 'purchase')).toMatchObject([{ transaction_id: code, items: [{ quantity: 2 }] }]);
  expect(reported(shopper, 'coupon').at(-1)).toMatchObject({ coupon_action: 'purchase', coupon: 'PANTRY5' });
  await shopper.tap('OK');
  await shopper.sees(`#${code}`);
});

test('a declined payment is abandoned once and then made; back shows no failure', async ({ shopper }) => {
  await openCheckout(shopper);
  await placeOrder(shopper);
  await cardPage(shopper).getByLabel('Reason for declining').selectOption('Card expired');
  await answerCardPage(shopper, 'Decline');
  await shopper.sees(UNPAID, /^Your order has been created successfully/);
  await retry(shopper);
  await abandon(shopper);
  await retry(shopper);
  await pay(shopper);

  const transaction_id = placedOrders(shopper)[0]?.code;
  await expect
    .poll(() => reported(shopper, 'payment'))
    .toMatchObject([
      { transaction_id, payment_failure_reason: 'Card expired', checkout_flow_type: 'standard' },
      { transaction_id, payment_failure_reason: 'User cancelled: back button selected' },
      { transaction_id, payment_status: 'Payment successful', checkout_flow_type: 'retry payment' },
    ]);
  // Once for each time that it showed: declined, abandoned, paid.
  const views = reported(shopper, 'screen_view').map((page) => page?.screen_name);
  expect(views.filter((name) => name === 'OrderConfirmation')).toHaveLength(3);
  await shopper.page.goBack();
  await expect(shopper.control(/^Trolley/, 'tab')).toBeVisible();
  await shopper.seesNo(UNPAID);
});

test('a sheet that a mouse pulls shut chooses no way to pay', async ({ shopper }) => {
  await openCheckout(shopper);
  await shopper.tap(/^Place order/);
  await shopper.drag(shopper.control(CARD), 0, 400);
  await expect(shopper.control(CARD)).toHaveCount(0);
  await expect(shopper.control(/^Place order/)).toBeEnabled();
  expect(placedOrders(shopper)).toEqual([]);
});

test("the browser's back asks first; after a reload the order waits on home", async ({ shopper }) => {
  await openCheckout(shopper);
  await placeOrder(shopper);
  await seesCardPage(shopper);
  await shopper.page.goBack();
  await shopper.sees('Payment incomplete');
  await shopper.tap('Continue with payment');
  await seesCardPage(shopper);
  await shopper.page.reload();
  await shopper.sees('Incomplete order');
  expect(placedOrders(shopper).map(({ status }) => status)).toEqual(['AWAITING_PAYMENT']);
});

test('buying one product at once leaves the trolley as it is, abandoned or paid', async ({ shopper }) => {
  fillTrolley(shopper, { percent: 3 });
  await shopper.isSignedIn();
  await shopper.open(`/p/${specialCode('lastChance')}`);
  await shopper.tap(/^Buy now/);
  await placeOrder(shopper, /^Buy now R/);
  await abandon(shopper);
  await shopper.sees(UNPAID);
  await retry(shopper);
  await pay(shopper);
  expect(placedOrders(shopper)[0]?.groups).toMatchObject([{ lines: [{ productCode: specialCode('lastChance') }] }]);
  await shopper.page.goBack();
  await shopper.tap('Back');
  await expect(shopper.control(/^Trolley/, 'tab')).toContainText('3');
});

test.describe('at most one order and one payment', () => {
  // A race about money must not pass as a slow machine.
  test.describe.configure({ retries: 0 });

  /** Holds back the app's own question for the result, until it is let go. */
  async function holdResult({ page }: Shopper) {
    let letGo!: () => void;
    const held = new Promise<void>((resolve) => (letGo = resolve));
    const asked = page.waitForRequest((request) => isResultFetch(request.url(), request.resourceType()));
    await page.route(/paymentResponse/, (route) => void held.then(() => route.continue()));
    return { asked, letGo };
  }
  const isResultFetch = (url: string, type: string) => url.includes('paymentResponse') && type !== 'document';

  const TROUBLES: Record<string, { isPaid: boolean; says: string; happen: (shopper: Shopper) => Promise<void> }> = {
    'double taps': {
      isPaid: true,
      says: PAID,
      happen: async (shopper) => {
        const twice = (button: HTMLElement) => [button.click(), button.click()];
        await expect(shopper.control(/^Place order/)).toBeEnabled();
        await shopper.control(/^Place order/).evaluate(twice);
        await shopper.control(CARD).evaluate(twice);
        await answerCardPage(shopper, 'Decline');
        await shopper.control('Retry payment').evaluate(twice);
        await shopper.control(CARD).evaluate(twice);
        await seesCardPage(shopper);
        await cardPage(shopper).getByRole('button', { name: 'Approve' }).evaluate(twice);
        expect(shopper.shop.shop.payments.attempts).toHaveLength(2);
      },
    },
    'a 504, then "Try again"': {
      isPaid: true,
      says: PAID,
      happen: async (shopper) => {
        await shopper.sees(/^Place order/);
        shopper.shop.shop.trouble.fail(504, 1, '/users/current/orders');
        await placeOrder(shopper);
        await shopper.tap('Try again');
        await pay(shopper);
      },
    },
    'a lost reply, then "Try again"': {
      isPaid: false,
      says: 'This has been ordered already. You can pay for it under My Orders.',
      happen: async (shopper) => {
        await shopper.sees(/^Place order/);
        shopper.shop.shop.trouble.lose(1, '/users/current/orders');
        await placeOrder(shopper);
        await shopper.tap('Try again');
      },
    },
    ...Object.fromEntries(
      ['Cancel', 'No answer'].map((button) => [
        `"${button}"`,
        {
          isPaid: false,
          says: UNDETERMINED,
          happen: async (shopper: Shopper) => {
            await placeOrder(shopper);
            await answerCardPage(shopper, button);
          },
        },
      ]),
    ),
    'the way back from the card page is cut': {
      isPaid: true,
      says: PAID,
      happen: async (shopper) => {
        await placeOrder(shopper);
        shopper.shop.shop.trouble.lose(1, 'paymentResponse');
        await answerCardPage(shopper, 'Approve');
      },
    },
    'back while the result is fetched': {
      isPaid: true,
      says: PAID,
      happen: async (shopper) => {
        await placeOrder(shopper);
        await seesCardPage(shopper);
        const { asked, letGo } = await holdResult(shopper);
        await answerCardPage(shopper, 'Approve');
        await asked;
        await shopper.tap('Back');
        await shopper.page.goBack();
        await shopper.seesNo('Payment incomplete');
        letGo();
      },
    },
    '"Abandon" while the result is fetched': {
      isPaid: true,
      says: PAID,
      happen: async (shopper) => {
        await placeOrder(shopper);
        await seesCardPage(shopper);
        const { asked, letGo } = await holdResult(shopper);
        await shopper.tap('Back');
        await cardPage(shopper).getByText('Approve').dispatchEvent('click');
        await asked;
        await shopper.tap('Abandon');
        letGo();
      },
    },
    'a result that never comes, then "Retry payment"': {
      isPaid: true,
      says: 'This order has been paid already.',
      happen: async (shopper) => {
        const { trouble, outside, payments } = shopper.shop.shop;
        await placeOrder(shopper);
        trouble.fail(504, 9, 'paymentResponse');
        await answerCardPage(shopper, 'Approve');
        await shopper.sees(UNDETERMINED);
        const log = () => JSON.stringify(outside.records('log'));
        await expect.poll(log).toContain('Payment GW Error');
        expect(log()).not.toContain(payments.attempts[0]?.session);
        await retry(shopper);
      },
    },
  };

  for (const [name, { isPaid, says, happen }] of Object.entries(TROUBLES)) {
    test(name, async ({ shopper }) => {
      await openCheckout(shopper);
      await happen(shopper);
      await shopper.sees(says);
      expect(placedOrders(shopper).map(({ status }) => status)).toEqual([isPaid ? 'SYNCING' : 'AWAITING_PAYMENT']);
      expect(payments(shopper)).toHaveLength(isPaid ? 1 : 0);
      if (!isPaid) await shopper.seesNo(PAID);
    });
  }
});

test.describe('the order is what the review shows', () => {
  test.describe.configure({ retries: 0 });

  const footer = (shopper: Shopper) => shopper.control(/^Place order/);
  const openTrolley = (shopper: Shopper) => shopper.tap(/^Trolley/, 'tab');
  const openReview = (shopper: Shopper) => shopper.tap(/^Checkout R/);

  async function chooseSeaPoint(shopper: Shopper, bar: RegExp) {
    await shopper.tap(bar);
    await shopper
      .text(/Sea Point/)
      .last()
      .click();
  }

  /** From a review that still waits for an answer back to the trolley, and to another one. */
  async function openAnotherReview(shopper: Shopper) {
    await shopper.page.goBack();
    await openReview(shopper);
  }

  /** A review that does not wait would load now. */
  const loadsTooEarly = ({ page }: Shopper) =>
    page.waitForResponse(/checkout-details/, { timeout: 1500 }).catch(() => undefined);

  /** What is still on its way when the shopper comes to the review, how that came, and what must be ordered. */
  const ON_ITS_WAY: Record<
    string,
    { held: RegExp; come: (shopper: Shopper) => Promise<void>; ordered: Record<string, unknown> }
  > = {
    'an add': {
      held: /createAndAddToCart/,
      come: async (shopper) => {
        await shopper.open(`/p/${specialCode('lastChance')}`);
        await shopper.tap(/^Add, R/);
        await shopper.page.goBack();
        await openTrolley(shopper);
        await openReview(shopper);
      },
      ordered: { groups: [{ lines: [{ quantity: 2 }, { productCode: specialCode('lastChance'), quantity: 1 }] }] },
    },
    "a deal's edit, whose add follows its change at once": {
      held: /updateCartItem/,
      come: async (shopper) => {
        fillTrolley(shopper, { multiBuy: 4 });
        await shopper.page.route(/createAndAddToCart/, async (route) => {
          await loadsTooEarly(shopper);
          await route.continue();
        });
        await openTrolley(shopper);
        await shopper.tap('Edit this deal');
        await shopper
          .control(/Cola 330 ml/, 'group')
          .getByRole('button', { name: 'Decrease quantity' })
          .click();
        await shopper
          .control(/Cream Soda/, 'group')
          .getByRole('button', { name: 'Increase quantity' })
          .click();
        await shopper.tap(/^Update trolley/);
        await shopper.page.goBack();
        await openReview(shopper);
      },
      ordered: { groups: [{ lines: [{ quantity: 2 }, { quantity: 3 }, { quantity: 1 }] }] },
    },
    "the trolley's address, sent again after a 504": {
      held: /my-delivery-location/,
      come: async (shopper) => {
        shopper.shop.shop.trouble.fail(504, 1, 'my-delivery-location?');
        await openTrolley(shopper);
        await chooseSeaPoint(shopper, /Rivonia/);
        await shopper.page.keyboard.press('Escape');
        await openReview(shopper);
      },
      ordered: { address: { suburb: 'Sea Point' } },
    },
    'an address that was edited': {
      held: /users\/current\/addresses\?/,
      come: async (shopper) => {
        await openTrolley(shopper);
        await openReview(shopper);
        await shopper.tap(/^Shipping to/);
        await shopper.tap('Edit Holiday flat');
        await shopper.fill('Address Name', 'Flat');
        await shopper.tap('Edit address');
        await shopper.sees('Saving address');
        await shopper.page.goBack();
      },
      ordered: { address: { suburb: 'Sea Point' } },
    },
    "an earlier review's address": {
      held: /checkout-details.*addressCode/,
      come: async (shopper) => {
        await openTrolley(shopper);
        await openReview(shopper);
        await chooseSeaPoint(shopper, /^Shipping to/);
        await openAnotherReview(shopper);
      },
      ordered: { address: { suburb: 'Sea Point' } },
    },
    "an earlier review's store": {
      held: /setConsignmentDeliveryPos/,
      come: async (shopper) => {
        await openTrolley(shopper);
        await openReview(shopper);
        await shopper.tap('Pickup', 'radio');
        await shopper.tap('Change: store');
        await shopper.tap('Use location');
        await shopper.tap(/^Telvo Milnerton/);
        await openAnotherReview(shopper);
      },
      ordered: { pickupStoreCode: 'T20' },
    },
  };

  /** What another window does while the review is on the screen. */
  const ELSEWHERE: Record<string, { change: (shopper: Shopper) => unknown; ordered: Record<string, unknown> }> = {
    'adds a product': {
      change: (shopper) => fillTrolley(shopper, { lastChance: 1 }),
      ordered: { groups: [{ lines: [{ quantity: 2 }, { quantity: 1 }] }] },
    },
    'chooses another address': {
      change: ({ shop: { shop } }) => shop.addresses.choose(SHOPPER, '8800000002'),
      ordered: { address: { suburb: 'Sea Point' } },
    },
    'chooses pickup': {
      change: async (shopper) => {
        ownCart(shopper).wantsPickup = true;
        await shopper.page.evaluate(() => localStorage.setItem('telvo/CHECKOUT_STATE', 'COLLECT'));
      },
      ordered: { groups: [{ mode: 'COLLECT' }] },
    },
  };

  /** Orders as soon as the page allows it, and compares the order with the page and with what was tapped. */
  async function orderShown(shopper: Shopper, ordered: Record<string, unknown>) {
    await expect(footer(shopper)).toBeEnabled();
    const review = await shopper.page.locator('body').ariaSnapshot();
    await placeOrder(shopper);
    await seesCardPage(shopper);
    const order = placedOrders(shopper)[0]!;
    expect(order).toMatchObject(ordered);
    const { address, pickupStoreCode = '' } = order;
    for (const told of [
      `Place order R${totalsOfOrder(order).total.toLocaleString('en-US')}`,
      `radio "${address ? 'Delivery' : 'Pickup'}" [checked]`,
      address ? `, ${address.suburb}, ` : `Telvo ${storeOf(pickupStoreCode)?.name}`,
    ]) {
      expect(review).toContain(told);
    }
  }

  test.beforeEach(async ({ shopper }) => {
    fillTrolley(shopper);
    await shopper.standIn(-33.915, 18.388);
    await shopper.isSignedIn();
    await shopper.open();
  });

  for (const [name, { held, come, ordered }] of Object.entries(ON_ITS_WAY)) {
    test(`after ${name}`, async ({ shopper, page }) => {
      let letGo!: () => void;
      const released = new Promise<void>((resolve) => (letGo = resolve));
      await page.route(held, async (route) => {
        if (route.request().method() === 'POST' || held.source.includes('details')) await released;
        await route.continue();
      });
      await come(shopper);
      await shopper.sees('Review Order');
      await loadsTooEarly(shopper);
      letGo();
      await orderShown(shopper, ordered);
    });
  }

  for (const [name, { change, ordered }] of Object.entries(ELSEWHERE)) {
    test(`another window ${name}`, async ({ shopper, page }) => {
      await openTrolley(shopper);
      await openReview(shopper);
      await expect(footer(shopper)).toBeEnabled();
      await change(shopper);
      await page.evaluate(() => window.dispatchEvent(new Event('focus')));
      await expect(footer(shopper)).toBeDisabled();
      await orderShown(shopper, ordered);
    });
  }
});
