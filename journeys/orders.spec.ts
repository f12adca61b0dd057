import { TEST_PASSWORD } from '../shop/accounts';
import { specialCode } from '../shop/range/specialCases';
import { pay } from './ordering';
import { expect, ownCart, reported, type Shopper, test } from './support';

const WITH_TELEVISION = 'TEL10000006';
const DELIVERED = 'TEL10000007';
const ON_ITS_WAY = 'TEL10000008';
const PAID = 'TEL10000009';
const UNPAID = 'TEL10000010';
const DAY_MS = 86_400_000;

const cards = (shopper: Shopper) => shopper.control(/^Order #/, 'group');
const inCard = (shopper: Shopper, code: string, name: string | RegExp) =>
  shopper.control(`Order #${code}`, 'group').getByRole('button', { name });
const openOrder = (shopper: Shopper, code: string) => inCard(shopper, code, /open order/).click();

async function openOrders(shopper: Shopper, email?: string) {
  await shopper.isSignedIn(email);
  await shopper.open('/my-account/order/any');
  await shopper.sees('My Orders');
}

test('the list goes on to its end, each order once, also after a page that failed', async ({ shopper }) => {
  const { trouble } = shopper.shop.shop;
  await openOrders(shopper);
  await expect(cards(shopper)).toHaveCount(6);
  trouble.delayMs = 300;
  trouble.fail(400, 1, 'currentPage=1');
  await cards(shopper).last().scrollIntoViewIfNeeded();
  await shopper.tap('Try again');
  await expect(cards(shopper)).toHaveCount(10);
  await cards(shopper).last().scrollIntoViewIfNeeded();
  await expect.poll(() => shopper.control('Loading', 'progressbar').count()).toBe(0);
  await expect(cards(shopper)).toHaveCount(10);
});

test('who has never ordered is taken shopping', async ({ shopper }) => {
  await openOrders(shopper, 'pensioner@telvo.example');
  await shopper.sees('No orders yet');
  await shopper.tap('Take me shopping');
  await shopper.seesNo('My Orders');
});

test('an order in three parts is tracked, and help is at hand', async ({ shopper }) => {
  await openOrders(shopper);
  shopper.shop.shop.trouble.fail(400, 1, 'trackOrder');
  await openOrder(shopper, ON_ITS_WAY);
  await shopper.sees('An error occurred');
  await shopper.tap('OK');
  await shopper.tap('Try again');
  await shopper.sees('6 items', 'Delivery - 2 of 2', 'Store pickup - 1 of 1', /^Est\. delivery: /, 'Next Day Pickup');

  await shopper.tap(/^Store pickup/);
  await expect(shopper.control('Ready for collection, current step', 'listitem')).toBeVisible();
  await shopper.page.goBack();
  await shopper.seesNo('Tracking Progress');

  await shopper.control(/^Delivery - 1 of 2/).press('Enter');
  await expect(shopper.control('On its way, current step', 'listitem')).toBeVisible();
  await shopper.tap('Help');
  await shopper.sees('Questions about your order?');
  await expect(shopper.page.locator(':focus')).toContainText('Questions about your order?');
  await shopper.control('Close').press('Enter');
  await expect(shopper.control(/^Delivery - 1 of 2/)).toBeFocused();
  await expect.poll(() => reported(shopper, 'viewed_help')).toHaveLength(1);
});

test('on the profile a drag leads to the next current order, and a click opens it', async ({ shopper }) => {
  await shopper.isSignedIn();
  await shopper.open();
  await shopper.tap('Profile', 'link');
  await shopper.tap('No thanks');
  const order = shopper.control(/^My current order/);
  await expect(order).toContainText(UNPAID);
  await shopper.drag(order, -100);
  await expect(order).toContainText(ON_ITS_WAY);
  await order.click();
  await shopper.sees('Delivery - 2 of 2');
});

test('an order that is moved on ends as completed, and only then offers a return', async ({ shopper }) => {
  const moveOn = () =>
    shopper.shop.inject({ method: 'POST', url: '/testers/api/orders/move', payload: { code: PAID } });
  await moveOn();
  await openOrders(shopper);
  await expect(inCard(shopper, PAID, /^In progress/)).toBeVisible();
  await inCard(shopper, PAID, 'Order options').click();
  await expect(shopper.control('Retry payment')).toBeDisabled();
  await expect(shopper.control('Log a new return')).toBeDisabled();
  await shopper.tap('Cancel order');
  await shopper.sees(/a refund can take up to 10 days/);
  await shopper.tap('Close');

  for (let step = 0; step < 4; step++) await moveOn();
  await openOrder(shopper, PAID);
  await shopper.sees('Completed', 'Delivered');
  await shopper.tap('Order options');
  await shopper.tap('Order options', 'heading');
  await expect(shopper.control('Log a new return')).toHaveCount(0);
  await shopper.tap('Order options');
  await shopper.tap('Log a new return');
  await expect
    .poll(() => reported(shopper, 'screen_view'))
    .toContainEqual(expect.objectContaining({ screen_name: `Returns Entry: ${PAID}` }));
});

test('an incomplete order is paid, once, and then asks for no payment', async ({ shopper }) => {
  const { trouble, calls } = shopper.shop.shop;
  await shopper.isSignedIn();
  await shopper.open();
  await shopper.tap('Open the incomplete order');
  await shopper.tap('Retry Payment');
  await expect(shopper.control('Credit & Debit Card')).toBeVisible();
  trouble.delayMs = 1500;
  await shopper.tap('Credit & Debit Card');
  await expect(shopper.control('Retry Payment')).toBeDisabled();
  trouble.heal();
  await pay(shopper);
  await shopper.page.goBack();
  await shopper.sees('Processing');
  await shopper.seesNo(/outstanding payment/);
  expect(calls.to('retryPayment')).toHaveLength(1);
});

test('an order is paid from the list, and its page then offers notifications', async ({ shopper }) => {
  await openOrders(shopper);
  await inCard(shopper, UNPAID, 'Order options').click();
  await shopper.tap('Retry payment');
  await shopper.tap('Credit & Debit Card');
  await pay(shopper);
  await expect.poll(() => reported(shopper, 'purchase')).toMatchObject([{ transaction_id: UNPAID }]);
  await shopper.tap(/^ok$/i);
  await shopper.sees(`#${UNPAID}`, 'Order notifications');
  await shopper.tap('Yes, enable');
  await shopper.sees('Turn push notifications on');
});

test('a re-order fills the trolley, without the licence fee, and leads there', async ({ shopper }) => {
  await openOrders(shopper);
  await inCard(shopper, WITH_TELEVISION, 'Re-order').dblclick();
  await shopper.sees('All items in this order added to trolley', /^Panomax Full HD/);
  expect(ownCart(shopper).lines).toEqual([{ productCode: specialCode('television'), quantity: 1 }]);
  await expect.poll(() => reported(shopper, 'add_to_cart')).toMatchObject([{ add_to_cart_type: 're-order' }]);
  await shopper.page.goBack();
  await expect(shopper.control(/^Home/, 'tab')).toHaveAttribute('aria-selected', 'true');
});

test('a re-order is never sent twice, and a shortage refuses all of it', async ({ shopper }) => {
  const { trouble, calls, orders } = shopper.shop.shop;
  orders.withCode(PAID)!.groups[0]!.lines.push({ productCode: specialCode('scarce'), quantity: 4 });
  const apologises = async () => {
    await shopper.sees('Our apologies');
    await shopper.tap('OK');
  };
  await openOrders(shopper);
  await inCard(shopper, PAID, 'Re-order').click();
  await apologises();
  const refusal = { json: { errors: [{ message: 'Sold out' }] } };
  await shopper.page.route(/repeatOrder/, (route) => route.fulfill(refusal), { times: 1 });
  await inCard(shopper, DELIVERED, 'Re-order').click();
  await apologises();
  trouble.fail(504, 1, 'repeatOrder');
  await inCard(shopper, DELIVERED, 'Re-order').click();
  await apologises();
  expect([calls.to('repeatOrder').length, ownCart(shopper).lines]).toEqual([2, []]);

  await openOrder(shopper, DELIVERED);
  await shopper.sees('11 items');
  trouble.lose(1, 'repeatOrder');
  await shopper.tap('Re-order');
  await apologises();
  await expect(shopper.control('Re-order')).toBeDisabled();
  expect(ownCart(shopper).lines.map(({ quantity }) => quantity)).toEqual([6, 4, 1]);
  await shopper.page.goBack();
  await shopper.sees('My Orders');
  await shopper.page.goBack();
  await expect(shopper.control(/^Trolley/, 'tab')).toContainText(/11|9\+/);
});

test('after a session that the shop ended, the next shopper meets nothing of the first', async ({ shopper }) => {
  const { access } = shopper.shop.shop;
  await openOrders(shopper);
  await openOrder(shopper, ON_ITS_WAY);
  await shopper.sees('6 items', 'Delivery - 1 of 2');
  access.refuseRefresh = true;
  await shopper.page.clock.setSystemTime(Date.now() + 30 * DAY_MS);
  await shopper.tap('Re-order');
  await expect(shopper.control('Sign in').first()).toBeVisible();
  access.refuseRefresh = false;
  await shopper.enterAccount('second@telvo.example', TEST_PASSWORD);
  await shopper.sees('#TEL10000011');
  await expect(cards(shopper)).toHaveCount(1);
  await expect(shopper.page.getByText(new RegExp(`${ON_ITS_WAY}|Delivery - 1|Our apologies`))).toHaveCount(0);
});
