import { TV_LICENCE_FEE_PRODUCT_CODE as FEE } from '@/product/tvLicenceProducts';
import { missingForFreeDelivery } from '../cartAmounts';
import type { CartResponse } from '../records';
import { regroupBundles } from '../regroupBundles';
import { linesWithoutDeal, rowsOf, sashOf } from './trolleyRows';

/** "A5" is five units of product A; a deal consumes in the same notation. */
const units = (text: string) =>
  text
    .split(' ')
    .filter(Boolean)
    .map((part) => ({ code: part.slice(0, -1), quantity: Number(part.slice(-1)) }));

function trolley(lines: string, deals: string[] = [], refused: [code: string, status: string][] = []): CartResponse {
  const response: CartResponse = {
    cart: {
      entries: units(lines).map(({ code, quantity }, entryNumber) => ({
        entryNumber: entryNumber + 10,
        quantity,
        basePrice: { value: code === 'free' ? 0 : 10, formattedValue: '' },
        product: { code },
      })),
      appliedProductPromotions: deals.map((consumed, place) => ({
        promotion: { code: `P${place}`, promotionType: 'TelvoProductQuantityBundlePromotion' },
        consumedEntries: units(consumed).map(({ code, quantity }) => ({ productCode: code, quantity })),
      })),
    },
    invalidCartModifications: refused.map(([code, statusCode]) => ({
      value: { statusCode, entry: { product: { code } } },
    })),
  };
  regroupBundles(response);
  return response;
}

test.each([
  ['without deals', trolley(`A2 free1 ${FEE}1`), 'A2 ordinary'],
  ['partly, wholly and not in a deal', trolley('A5 B1 C2 free1', ['A3 B1']), 'A2 remainder, C2 ordinary'],
  ['deals that consume nothing', trolley('A2', ['']), 'A2 ordinary'],
  ['a broken bundle', trolley('A1 B1', ['A1 B1'], [['A', 'noStock']]), 'A1 ordinary, B1 ordinary'],
  [
    'a bundle without its licence, and broken too',
    trolley('A1 B1', ['A1 B1'], [['A', 'noStock'], ['B', 'noTvLicence']]), // prettier-ignore
    '',
  ],
])('rows: %s', (_name, response, rows) => {
  const shown = rowsOf(response, false).map(({ entry, kind }) => `${entry.product.code}${entry.quantity} ${kind}`);
  expect(shown.join(', ')).toBe(rows);
});

test('the fee for a TV licence has a row with its own flow, unless there are deals', () => {
  expect(rowsOf(trolley(`${FEE}1`), true)).toHaveLength(1);
  expect(rowsOf(trolley(`A1 ${FEE}1`, ['A1']), true)).toHaveLength(0);
});

test('a deal that goes leaves all other units, also those of other deals', () => {
  const { cart } = trolley('A7 B1 C1', ['A2 A1 B1', 'A2']);
  expect(linesWithoutDeal(cart, cart!.appliedProductPromotions![0]!)).toEqual([
    { entryNumber: 10, quantity: 4 },
    { entryNumber: 11, quantity: 0 },
  ]);
  expect(linesWithoutDeal(cart, { promotion: { code: 'gone' } })).toEqual([]);
});

test.each([
  ['ONPROMOTION', { value: 12.5, formattedValue: 'R12.50' }, { title: 'Save R12', colour: 'red' }],
  ['ONPROMOTION', { value: 0, formattedValue: 'R0.00' }, { title: 'On sale', colour: 'red' }],
  ['OnlineOnly', undefined, { title: '', colour: '#fff' }],
])('sash of %s', (promotion, savingsPrice, sash) => {
  const product = { code: 'A', savingsPrice, sashOverlay: { promotion, title: 'On sale', sashColour: 'red' } };
  expect(sashOf(product, false)).toEqual(sash);
});

test.each([
  [500, 350, '150'],
  [500, 349.5, '150.50'],
  [500, 500, undefined],
])('free delivery from %d, with %d', (threshold, subTotal, missing) => {
  expect(missingForFreeDelivery(threshold, subTotal)).toBe(missing);
});
