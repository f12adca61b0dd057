/*
 * Checks the helpers behind the deal cards with small tables: how a name is cut into three lines,
 * what a deal costs and saves, and how a refused licence is told from missing stock.
 */
import type { AppliedProductPromotion, ConsumedEntry, InvalidCartModification } from '@/cart/records';
import { formatName } from './formatName';
import { checkInvalidEntries, checkTVLicenceRequired, getPrice } from './trolleyDeal';

// The first and last parts keep their own lines and those between are joined. Without bars the
// first word is split off, but a single word goes to the middle line.
test.each([
  ['Brand | Long name | 2 L', ['Brand', 'Long name', '2 L']],
  ['A|B|C|D', ['A', 'B C', 'D']],
  ['A|B', ['A', 'B', '']],
  ['Brand Product 2L', ['Brand', 'Product 2L', '']],
  ['Sugar', ['', 'Sugar', '']],
  [undefined, ['', '', '']],
])('%p in three lines', (name, lines) => {
  expect([formatName(name, 0), formatName(name, 1), formatName(name, 2)]).toEqual(lines);
});

/**
 * Costs 2 * 49.95 + 100 = 199.90 and saves 2 * 10 + 20 = 40.
 */
const two: ConsumedEntry[] = [
  { productCode: 'A', quantity: 2, unitPrice: 59.95, adjustedUnitPrice: 49.95 },
  { productCode: 'B', quantity: 1, unitPrice: 120, adjustedUnitPrice: 100 },
];
/**
 * The full price is 4 * 50 = 200. An entry price of 150 saves 50; 80 for each of two copies makes
 * 160 and saves 40.
 */
const oneAt = (adjustedEntryPrice: number): ConsumedEntry[] => [
  { productCode: 'A', quantity: 4, unitPrice: 50, adjustedUnitPrice: 40, adjustedEntryPrice },
];

test.each<[string, AppliedProductPromotion | undefined, number | string, string]>([
  ['unit prices', { consumedEntries: two }, '199.90', '40.00'],
  ['the price of the entry', { consumedEntries: oneAt(150) }, 150, '50.00'],
  ['several copies, whose entry price is for one', { consumedEntries: oneAt(80), bundle: 2 }, 160, '40.00'],
  ['no deal', undefined, 0, '0.00'],
])('a deal in the trolley costs and saves by %s', (_, promo, price, saving) => {
  expect([getPrice(promo, 1), getPrice(promo, 2)]).toEqual([price, saving]);
});

// Refusals of "other", which is not in the deal, must not count.
test('a deal without a TV licence is known from one with missing products', () => {
  const refused = (code: string, statusCode: string): InvalidCartModification => ({
    value: { statusCode, entry: { product: { code } } },
  });
  const told = (...modifications: InvalidCartModification[]) => [
    checkInvalidEntries(two, modifications),
    checkTVLicenceRequired(two, modifications),
  ];
  expect(told(refused('A', 'noStock'), refused('other', 'noTvLicence'))).toEqual([true, false]);
  expect(told(refused('A', 'noStock'), refused('B', 'noTvLicence'))).toEqual([true, true]);
  expect(told(refused('other', 'noStock'))).toEqual([false, false]);
});
