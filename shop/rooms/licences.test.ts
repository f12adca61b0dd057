/*
 * Tests the licence routes, and the licence checks on an order, by requests injected into one
 * shop. Before each test the shop starts afresh and new headers are made, which post reads from
 * the shared variable when it is called. The tests fill the cart object directly and read the same
 * object after the requests, so they see what the handlers wrote on it.
 */
import { specialCode, type SpecialCaseName } from '../range/specialCases';
import { ID_WITHOUT_LICENCE, LICENCES, REFUSED_NUMBERS } from '../range/tvLicences';
import { createShop } from '../server';
import { headersOf } from '../testCaller';

const app = createShop();
afterAll(() => app.close());

let headers: Record<string, string>;
beforeEach(async () => {
  app.shop.startAfresh();
  headers = await headersOf(app, 'shopper@telvo.example');
});

const post = async (path: string, payload: object = {}) =>
  (await app.inject({ method: 'POST', url: `/telhybris/v2/telvo/users/current/${path}`, payload, headers })).json();
const verify = (body: object, query = '') => post(`carts/current/tvLicense/query-v2${query}`, body);
const person = (idPassport: string, licenseType = 'DOMESTIC') => ({ licenseType, idPassport });
const tick = (licence: string) => post(`carts/current/${licence}/updateDeclaration?declarationCheck=true`);

/**
 * Replaces the cart's lines on the live object. The id must be that of the shopper in the headers,
 * or the requests would change another cart.
 */
function cartWith(units: Partial<Record<SpecialCaseName, number>>) {
  const cart = app.shop.carts.ofShopper('0010000001');
  cart.lines = Object.entries(units).map(([name, quantity]) => ({
    productCode: specialCode(name as SpecialCaseName),
    quantity,
  }));
  return cart;
}

// Each row holds a request body, whether the first call already links the licence, and what the
// cart holds after a confirmed second call. An undefined last entry means that confirming doesn't
// help, because fieldErrors answers before link is reached.
it.each([
  ['paid up', person(LICENCES.domestic.holder), true, { fee: false, arrears: false }],
  ['in arrears', person(LICENCES.inArrears.holder), false, { fee: false, arrears: true }],
  ['unknown', person(ID_WITHOUT_LICENCE), false, { fee: true, arrears: false }],
  ['not for a holiday home', person(LICENCES.withoutHolidayHome.holder, 'HOLIDAY'), false, { fee: true }],
  ['refused', person(REFUSED_NUMBERS.idPassport), false, undefined],
  [
    "another company's",
    { licenseType: 'DEALER', regOwner: LICENCES.business.holder, licenceEasypay: LICENCES.dealer.accountNumber },
    false,
    undefined,
  ],
])('a licence that is %s', async (_case, body, isLinkedAtOnce, owed) => {
  const cart = cartWith({ television: 1 });
  await verify(body);
  expect(cart.tvLicence !== undefined).toBe(isLinkedAtOnce);
  await verify(body, '?confirmVerification=true');
  expect(cart.tvLicence).toEqual(owed && expect.objectContaining(owed));
});

it('takes an order only with the licence and every tick', async () => {
  const { code } = cartWith({ television: 1, muchLiquor: 61 });
  const recipientInfo = { recipientDetailsDeliver: { fullName: 'Telvo Customer', contactNumber: '0720000001' } };
  const order = () => post('orders-v2', { cartId: code, paymentMode: 'CREDIT_CARD', recipientInfo });

  // This early tick is lost on purpose: linking a licence deletes isTvDeclared, so the same tick
  // is needed again after the verification.
  await tick('tvLicense');
  expect((await order()).message).toMatch('with a TV licence');
  await verify(person(LICENCES.domestic.holder));
  expect((await order()).message).toMatch('TV licence declaration');
  await tick('tvLicense');
  expect((await order()).message).toMatch('liquor licence declaration');
  await tick('liquorLicense');
  expect(await order()).toHaveProperty('paymentPostURL');
});
