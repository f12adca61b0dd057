import { specialCode, type SpecialCaseName } from '../range/specialCases';
import { createShop } from '../server';
import { headersOf } from '../testCaller';

const app = createShop();
afterAll(() => app.close());

const T = '/telhybris/v2/telvo';
const CHECKOUT = `${T}/users/current/carts/current/checkout`;
const CAPE_TOWN = '8800000002';

let headers: Record<string, string>;
beforeEach(async () => {
  app.shop.startAfresh();
  headers = await headersOf(app, 'shopper@telvo.example');
});

const get = async (url: string) => (await app.inject({ url, headers })).json();
const post = async (url: string, payload: object) =>
  (await app.inject({ method: 'POST', url, payload, headers })).json();

const fill = (...names: SpecialCaseName[]) =>
  post(`${T}/users/current/carts/createAndAddToCart`, {
    entries: names.map((name) => ({ productCode: specialCode(name), quantity: 1 })),
  });

const place = (cartId: string) =>
  post(`${T}/users/current/orders`, {
    cartId,
    paymentMode: 'CREDIT_CARD',
    recipientInfo: { recipientDetailsDeliver: { fullName: 'Telvo Customer', contactNumber: '0720000001' } },
  });

const retry = (orderNumber: string) => post(`${T}/retryPayment`, { orderNumber, paymentMode: 'INSTANT_EFT' });

/** Answers on the card page; gives the address that it returns to. */
async function answer({ paymentPostURL }: { paymentPostURL: string }, payload: object) {
  const url = paymentPostURL.replace('pay.do', 'authorise.do');
  return String((await app.inject({ method: 'POST', url, payload })).headers.location);
}

it.each<[SpecialCaseName[], string, number, number, boolean, boolean]>([
  [['percent', 'marketplace'], 'DELIVER', 2, 0, true, true],
  [['percent', 'onlineOnly'], 'COLLECT', 1, 1, true, true],
  [['onlineOnly'], 'COLLECT', 1, 0, true, false],
  [['pickupOnly'], 'DELIVER', 0, 1, false, true],
])('prepares %j for %s: %i deliveries and %i pickups', async (names, destination, ...expected) => {
  await fill(...names);
  const { cartData, ...details } = await post(`${CHECKOUT}/move-entries`, { destination, pos: 'T10' });
  expect([
    cartData.consignmentsForDeliver.length,
    cartData.consignmentsForCollect.length,
    details.eligibleForDelivery,
    details.eligibleForCollection,
  ]).toEqual(expected);
});

it('follows the stock of the address and of the store', async () => {
  const { cart } = await fill('soldOutInCape');
  const { validCollectionStores } = await get(`${CHECKOUT}/stock-sources?latitude=-33.9&longitude=18.4`);
  expect(validCollectionStores.map(({ name }: { name: string }) => name)).not.toContain('T20');
  expect((await post(`${CHECKOUT}/setConsignmentDeliveryPos`, { pos: 'T20' })).status).toBe('Failure');
  expect((await get(`${CHECKOUT}/checkout-details?addressCode=${CAPE_TOWN}`)).hasValidationErrors).toBe(true);
  expect((await place(cart.code)).hasValidationErrors).toBe(true);
});

it('orders a buy-now cart once, with its own address, and leaves the trolley', async () => {
  const { cart } = await fill('percent');
  const { cartData } = await get(
    `${T}/users/current/buyNowCart/createAndGetCheckoutSummary?productCode=${specialCode('longName')}&quantity=2`,
  );
  await get(`${T}/users/current/carts/${cartData.code}/checkout/checkout-details?addressCode=${CAPE_TOWN}`);
  const { order } = await place(cartData.code);
  expect(app.shop.orders.withCode(order.code)?.address?.city).toBe('Cape Town');
  expect((await place(cartData.code)).status).toBe('Failure');
  expect(await get(`${CHECKOUT}/checkout-details`)).toMatchObject({
    cartData: { code: cart.code },
    selectedAddressCode: '8800000001',
  });
});

it('takes one payment, of what the checkout showed, and reports it to the owner alone', async () => {
  await fill('onPromotion', 'lastChance');
  await post(`${T}/users/current/carts/current/coupons/apply`, { couponCode: 'TELVO50' });
  const { cartData } = await get(`${CHECKOUT}/checkout-details`);
  const first = await place(cartData.code);
  const { code, voucherInfo } = first.order;
  expect(voucherInfo).toMatchObject([{ code: 'TELVO50', value: 50 }]);
  const declined = await answer(first, { answer: 'decline', reason: 'Card expired' });
  const left = await retry(code);
  const paid = await answer(await retry(code), { answer: 'approve' });

  expect((await get(await answer(left, { answer: 'approve' }))).status).toBe('FAILURE');
  expect((await get(declined)).paymentTransaction.paymentStatusDetails).toBe('Card expired');
  expect([(await get(paid)).status, (await get(paid)).status]).toEqual(['SUCCESS', 'SUCCESS']);
  expect(app.shop.orders.withCode(code)).toMatchObject({
    status: 'SYNCING',
    payment: { total: cartData.totalPriceWithTax.value },
  });
  expect((await retry(code)).status).toBe('Failure');
  headers = await headersOf(app, 'second@telvo.example');
  expect((await app.inject({ url: paid, headers })).statusCode).toBe(404);
});
