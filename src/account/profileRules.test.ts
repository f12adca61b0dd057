import { statusColour } from '@/orders/orderLooks';
import type { OrderSummary } from '@/orders/records';
import { type DetailsForm, isEditedName, isIdNumber, isMobileNumber, isWorthSaving } from './detailsRules';
import { currentOrders, incompleteOrder, orderPictures, setId } from './profileOrders';

const order = (code: string, statusValue: string, isRetryAllowed = false) =>
  ({ code, statusValue, isRetryAllowed }) as OrderSummary;

test('of six orders on their way the newest five are shown', () => {
  const orders = ['6', '5', '4', '3', '2', '1'].map((code) => order(code, 'IN_PROGRESS'));
  expect(currentOrders([order('7', 'COMPLETED'), ...orders]).map(({ code }) => code)).toEqual([
    '6',
    '5',
    '4',
    '3',
    '2',
  ]);
});

test.each([
  ['the newest', [order('3', 'AWAITING_PAYMENT', true)], null, '3'],
  ['an older one, once', [order('3', 'COMPLETED'), order('2', 'AWAITING_PAYMENT', true)], '1', '2'],
  ['none after that', [order('3', 'COMPLETED'), order('2', 'AWAITING_PAYMENT', true)], '3', undefined],
  ['none that can not be tried again', [order('3', 'AWAITING_PAYMENT')], null, undefined],
  ['none of another status', [order('3', 'awaiting_payment', true)], null, undefined],
])('a failed payment is told of: %s', (_, orders, examined, code) => {
  expect(incompleteOrder(orders, examined)?.code).toBe(code);
});

test('each product of an order has a picture or its place', () => {
  const entry = (...urls: string[]) => ({
    quantity: 1,
    orderEntry: { product: { code: '1', name: '', images: urls.map((url) => ({ url })) } },
  });
  const pictures = orderPictures({
    code: '1',
    consignments: [{ entries: [entry('', '/a.jpg'), entry(), { orderEntry: {} }] }, {}],
  } as never);
  expect(pictures).toEqual([{ uri: '/a.jpg' }, { uri: undefined }, { uri: undefined }]);
});

test('card numbers lose one pair of zeros; a status has its colour', () => {
  expect(['0010000001', '0000123', '1000'].map(setId)).toEqual(['10000001', '00123', '1000']);
  expect(['AWAITING_PAYMENT', 'cancelled', 'delivered'].map(statusColour)).toEqual(['#FF9900', '#EB5757', '#00A651']);
});

test('names, numbers and ids are checked, but never what the shop holds already', () => {
  expect(["O'Neil-Müller", 'R2D2', ''].map((name) => isEditedName(name, 'R2'))).toEqual([true, false, false]);
  expect(isEditedName('R2D2', 'R2D2')).toBe(true);
  expect(['0721234567', '0912345678', '0000000000', '072123456'].map(isMobileNumber)).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect([isIdNumber('', ''), isIdNumber('123', '123'), isIdNumber('123', ''), isIdNumber('', '123')]).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

test('details are worth saving when one has changed and none that is needed is missing', () => {
  const loaded: DetailsForm = {
    titleCode: 'ms',
    firstName: 'A',
    lastName: 'B',
    mobileNumber: '0721234567',
    uid: 'a@telvo.example',
    dateOfBirth: '1988/04/17',
    idNumber: '',
  };
  const changed = (change: Partial<DetailsForm>, hasDate = false) =>
    isWorthSaving({ ...loaded, ...change }, loaded, hasDate);
  expect([changed({}), changed({ titleCode: 'dr' }), changed({ firstName: '' })]).toEqual([false, true, false]);
  expect([changed({ mobileNumber: '072' }), changed({ mobileNumber: '0000000000' })]).toEqual([false, false]);
  expect([changed({ dateOfBirth: '1988/04/18' }), changed({ dateOfBirth: '1988/04/18' }, true)]).toEqual([false, true]);
});
