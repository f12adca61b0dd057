import type { BffOfferInfo } from './bundle/offerRecords';
import { formatPrice } from './formatPrice';
import { getDate, getEndDate, getNumberWithOrdinalSuffix, getOfferExpiryInfo } from './offerDates';
import { factsOfItem } from './productFacts';
import type { BffItem, BffSashOverlay, CommerceProduct } from './records';
import {
  BundleOffers,
  checkBKWPromotion,
  getColourForPrice,
  getProductSashColor,
  getProductSavingsInfo,
  getProductTitle,
  getSashColour,
  getSashTitle,
  isOnlineIROProduct,
  showSavingsInfo,
} from './sashes';

test.each([
  [1234.5, '1,234.50'],
  [12, '12'],
  ['9999', '9,999'],
  [1000000, '1,000,000'],
  ['1234567.891', '1,234,567.89'],
  [999.999, '1,000'],
  [0.004, '0'],
  [0.01, '0.01'],
  [' 45.6', '45.60'],
  ['12abc', '12'],
  ['1,299.00', '1'],
  [0, 'N/A'],
  ['', 'N/A'],
  [undefined, 'N/A'],
  ['none', 'N/A'],
])('the price %p reads %p', (amount, text) => expect(formatPrice(amount)).toBe(text));

const item = (sashOverlays: BffSashOverlay[], savingsAmount?: number | string, specialPrice = 100): BffItem => ({
  itemDetails: { price: { specialPrice, savingsAmount }, itemInfo: { code: '1', sashOverlays } },
});
const plain = (...keys: string[]) => keys.map((promotion) => ({ promotion }));

test.each([
  // overlays, saving, title, sash colour, price colour, savings line, online only
  [plain('OnlineOnly'), 20, undefined, '#D40F7D', '#D40F7D', undefined, true],
  [plain('ONLINEEXCLUSIVE', 'LastChance'), 0, 'Last Chance', '#DC0E16', '#111', undefined, true],
  [plain('LastChance', 'OnlineOnly'), 0, 'Last Chance', '#DC0E16', '#111', undefined, true],
  [plain('On Promotion'), '0', 'On Promotion', '#D40F7D', '#111', undefined, false],
  [plain('OnPromotion'), 1250, 'Save R 1,250', '#D40F7D', '#D40F7D', undefined, false],
  [plain('MyPrice'), 15.5, 'My Price', '#005227', '#005227', 'Save R 15.50', false],
  [plain('Toy Fair Week'), 0, 'Toy Fair Week', '#D40F7D', '#111', undefined, false],
  [[], 30, undefined, undefined, '#111', undefined, false],
])('sashes %j with a saving of %p', (overlays, saving, title, colour, priceColour, savings, onlineOnly) => {
  const shown = item(overlays, saving);
  expect([
    getSashTitle(shown, false),
    getSashColour(shown, false),
    getColourForPrice(shown, false),
    showSavingsInfo(shown, false),
    isOnlineIROProduct(shown, false),
  ]).toEqual([title, colour, priceColour, savings, onlineOnly]);
});

test('an intelligent sash brings its own title and colour, and two for the price of one is a gift', () => {
  const sash = { sashType: 'X_BULKWISE_BUNDLE', sashTitle: '2 for R 49.99', sashColour: '#93C840' };
  const offer = (offerQualifyingQty: number) =>
    item([{ ...sash, offerPriceAmount: '49.99', offerQualifyingQty }], 0, 49.99);
  expect(getSashTitle(offer(2), true)).toBe('Get Free Gift');
  expect(getSashTitle(offer(3), true)).toBe('2 for R 49.99');
  expect(getSashColour(offer(3), true)).toBe('#93C840');
  // Analytics hear of one without a title, too.
  expect(factsOfItem(item([{ sashType: 'LastChance' }]), true).promotionName).toBe('');
});

test('only offers with an amount and a quantity make a bundle product', () => {
  const offer = (rest: Partial<BffOfferInfo>) => [{ offerId: '1', ...rest }];
  expect(checkBKWPromotion(offer({ offerPriceAmount: 99 }))).toBe(BundleOffers.none);
  expect(checkBKWPromotion(offer({ offerPriceAmount: 99, offerQualifyingQty: 3 }))).toBe(BundleOffers.some);
  expect(checkBKWPromotion(undefined)).toBe(BundleOffers.none);
});

test.each([
  ['ONPROMOTION', 40, 'Save R40', '#D40F7D', undefined],
  ['ONPROMOTION', 0, 'Sash', '#D40F7D', undefined],
  ['LASTCHANCE', 40, 'Sash', '#D40F7D', 'Save R 40'],
  ['OnlineOnly', 40, undefined, undefined, 'Save R 40'],
  [undefined, 40, undefined, undefined, undefined],
])('the commerce sash %p with a saving of %p', (promotion, value, title, colour, savings) => {
  const product: CommerceProduct = {
    code: '1',
    sashOverlay: { promotion, title: 'Sash', sashColour: '#D40F7D' },
    savingsPrice: { value, formattedValue: `R${value}.00` },
  };
  expect([getProductTitle(product), getProductSashColor(product), getProductSavingsInfo(product)]).toEqual([
    title,
    colour,
    savings,
  ]);
});

describe('on 15 March 2024', () => {
  beforeAll(() => jest.useFakeTimers({ now: new Date(2024, 2, 15, 14, 30) }));
  afterAll(() => jest.useRealTimers());

  test.each([
    ['20240315', 'Today', '15th Mar 2024'],
    ['20240316', '1 day', '16th Mar 2024'],
    ['20240322', '7 days', '22nd Mar 2024'],
    ['20240323', '1 week', '23rd Mar 2024'],
    ['20240414', '4 weeks', '14th Apr 2024'],
    ['20240415', '1 month', '15th Apr 2024'],
    ['20250315', '12 months', '15th Mar 2025'],
    ['20250316', '1 year', '16th Mar 2025'],
    ['2024-03-18T10:00:00', '3 days', '18th Mar 2024'],
    ['20240312', '', '12th Mar 2024'],
    ['', '', ''],
    ['soon', '', ''],
  ])('an offer until %p', (endDate, expiresIn, lastDate) => {
    expect(getOfferExpiryInfo(endDate)).toEqual({ expiresIn, lastDate });
  });

  test('the end of the sash that is shown', () => {
    const ends = (endDate?: string) => getEndDate(item([{ promotion: 'MyPrice', endDate }]), false);
    const time = (hours: number) => new Date(2024, 2, 15, hours).toLocaleTimeString();
    expect(getEndDate(item([]), false)).toBeUndefined();
    expect(ends()).toBe('');
    expect(ends('20240315')).toBe(`15th Mar 2024 at ${time(0)}`);
    expect(ends('2024-03-15T10:00:00')).toBe(`15 Mar 2024 at ${time(10)}`);
    expect(ends('some-day')).toBe('');
    expect(getDate('')).toBe('N/A');
  });
});

test('days of a month as they are said', () => {
  expect([0, 1, 2, 3, 4, 11, 12, 13, 21, 22, 23, 30, 31].map(getNumberWithOrdinalSuffix).join(' ')).toBe(
    '0 1st 2nd 3rd 4th 11th 12th 13th 21st 22nd 23rd 30th 31st',
  );
});
