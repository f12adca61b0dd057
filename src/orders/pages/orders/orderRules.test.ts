import type { ConsignmentEntry, DeliveryGroup } from '@/orders/records';
import { TV_LICENCE_FEE_PRODUCT_CODE as FEE, TV_LICENCE_FINE_PRODUCT_CODE as FINE } from '@/product/tvLicenceProducts';
import {
  formatDate,
  formatPrice,
  formatStatus,
  getEstimate,
  groupPicture,
  groupTitle,
  isLogReturnDisabled,
  orderValueOf,
  placeGroups,
  progressOf,
} from './orderRules';

const money = (value: number) => ({ value, formattedValue: `R${value}` });
const entry = (product: object, quantity = 1) =>
  ({ quantity, orderEntry: { product, totalPrice: money(30) } }) as ConsignmentEntry;

test.each([
  [formatDate, '2024-03-07T23:15:00+0000', '07 Mar 2024'],
  [formatDate, undefined, ''],
  [formatStatus, 'COLLECTED_FROM_LOCKER', 'Collected From Locker'],
  [formatPrice, 'R45.00', '45'],
  [formatPrice, 'R1,045.50', '1,045.50'],
  [isLogReturnDisabled, 'completed', false],
  [isLogReturnDisabled, undefined, true],
])('%p of %p is %p', (rule, text, shown) => expect(rule(text)).toBe(shown));

test('deliveries come before pickups, and each keeps its position in the reply', () => {
  const groups = ['COLLECT', 'DELIVER', 'collect'].map((selectedFufilmentMode, at) => ({
    selectedFufilmentMode,
    entries: [entry({}, at + 1), entry({})],
  }));
  expect(placeGroups(groups).map((place) => [groupTitle(place), place.position, place.quantity])).toEqual([
    ['Delivery - 1 of 2', 1, 3],
    ['Delivery - 2 of 2', 2, 4],
    ['Store pickup - 1 of 1', 0, 2],
  ]);
});

test.each<[DeliveryGroup, string, string | undefined]>([
  [{ selectedFufilmentMode: 'DELIVER' }, 'normal', 'Est. delivery: 4 May'],
  [{ selectedFufilmentMode: 'collect' }, 'marketplace', 'Est. collection: 4 May'],
  [{ selectedFufilmentMode: 'COLLECT' }, 'Normal', '(Available for orders placed before 12:00 pm)'],
  [{ statusCode: 'DELIVERED', statusFriendly: 'At your door' }, 'normal', 'At your door'],
  [{ consignmentCode: 'unknown' }, 'normal', undefined],
])('the estimate of %j, %s', (group, tradingType, text) => {
  const consignments = [{ code: 'a', estimatedFulfilmentDescription: '4 May', entries: [entry({ tradingType })] }];
  expect(getEstimate({ consignmentCode: 'a', ...group }, { code: '1', consignments }).text).toBe(text);
});

test.each([
  [['tv', FEE], 'tv', false],
  [[FEE, 'tv'], FEE, true],
  [[FINE, 'tv'], 'tv', true],
  [[FINE], undefined, true],
])('the picture of %j', (codes, image, showTVLicenseImage) => {
  const entries = codes.map((code) => entry({ code, images: [{ url: code }] }));
  expect(groupPicture({ entries })).toEqual({ image, showTVLicenseImage });
});

test("a step's text is the first field of its first record that has one", () => {
  const trackingProgressDetails = [
    { trackingProgressStep: 'a' },
    { day: 'Monday', trackingProgressStep: 'a' },
    { day: 'Friday', trackingProgressStep: 'a' },
    { trackingProgressStep: 'b' },
  ];
  expect(['a', 'b'].map((key) => progressOf({ trackingProgressDetails }, key))).toEqual(['Monday', undefined]);
});

test("a tile shows the line's total with personal discounts, or where the product has no price", () => {
  const priced = entry({ price: money(10) });
  const shown = [orderValueOf(priced, true), orderValueOf(priced, false), orderValueOf(entry({}), false)];
  expect(shown).toEqual(['R30', undefined, 'R30']);
});
