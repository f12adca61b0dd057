/*
 * Fixes the rules by which a tile decides what to show: stock, prices, sash, saving, deal, rating
 * and name. Most are tables of input and expected result, run on a bare product that carries only
 * the fields in question. The expected values matter to the layouts, which treat undefined as
 * nothing to draw.
 */
import type { ProductSummary } from './productSummary';
import {
  amountOf,
  dealMessageOf,
  inStock,
  ratingOf,
  removeEmptyBrackets,
  sashTextOf,
  savingOf,
  wasPriceOf,
} from './tileRules';

const product = (fields: Partial<ProductSummary>): ProductSummary => ({ code: '100', ...fields });

// The region's answer outranks the general stock: sold out there means false even beside
// 'InStock'. A region of null also gives false despite a count of 3, whereas an absent region
// leaves the decision to the general stock.
test.each<[string, Partial<ProductSummary> | undefined, boolean]>([
  ['no product', undefined, false],
  ['not for sale', { shopable: false, stock: { stockLevelStatus: 'InStock' } }, false],
  ['no stock known', { shopable: true }, false],
  ['few left', { shopable: true, stock: { stockLevelStatus: 'lowStock' } }, true],
  [
    'region sold out',
    { shopable: true, regionStock: { stockLevelStatus: 'outOfStock' }, stock: { stockLevelStatus: 'InStock' } },
    false,
  ],
  ['a count in the region', { shopable: true, regionStock: { stock: 3 } }, true],
  [
    'a region without an answer',
    { shopable: true, regionStock: null as unknown as undefined, stock: { stock: 3 } },
    false,
  ],
])('in stock: %s', (_, fields, expected) => {
  expect(inStock(fields && product(fields))).toBe(expected);
});

// Cents of '00' are dropped, a single digit is filled up to two ('R45.5' gives '50'), and the
// thousands comma stays.
test.each([
  ['R45.00', { rand: '45' }],
  ['R45.5', { rand: '45', cents: '50' }],
  ['R 1,299.50', { rand: '1,299', cents: '50' }],
  ['R45', { rand: '45' }],
  ['', { rand: 'N/A' }],
  [undefined, { rand: 'N/A' }],
])('the amount %s', (text, expected) => {
  // `toEqual` ignores undefined fields, so the result may lack `cents` or hold it as undefined.
  expect(amountOf(text)).toEqual(expected);
});

test('the regular price shows only beside another one', () => {
  // The formatted regular price is there in all three cases, so an undefined result comes from
  // comparing the numbers, not from a missing text.
  const at = (value: number, originalPriceValue?: number) =>
    wasPriceOf(product({ price: { value, originalPriceValue, formattedOriginalValue: 'R15.50' } }));
  expect([at(12, 15.5), at(15.5, 15.5), at(12)]).toEqual([{ rand: '15', cents: '50' }, undefined, undefined]);
});

// 'On Promotion' puts a saving above 0 into the sash and so has no line of its own; at 0 the title
// returns, and with no saving known there is no sash. The other promotions keep the two apart.
test.each<[string, string | undefined, number | undefined, boolean, string | undefined, string | undefined]>([
  // promotion, title, saving, intelligent; sash, saving on its own line
  ['On Promotion', 'Special', 12.5, false, 'Save R 12.50', undefined],
  ['On Promotion', 'Special', 0, false, 'Special', undefined],
  ['On Promotion', 'Special', undefined, false, undefined, undefined],
  ['Last Chance', 'Last Chance', 20, false, 'Last Chance', '20.00'],
  ['OnlineOnly', 'Online Only', 20, false, undefined, '20.00'],
  ['Last Chance', 'Last Chance', 20, true, 'Hurry', '20.00'],
])('sash and saving of %s (%s, saving %s, intelligent %s)', (promotion, title, saved, intelligent, sash, line) => {
  // `sashTitle` is 'Hurry' in each case, yet it may appear only in the intelligent one.
  const item = product({ sashOverlay: { promotion, title, sashTitle: 'Hurry' }, savingsPrice: { value: saved } });
  expect([sashTextOf(item, intelligent), savingOf(item)]).toEqual([sash, line]);
});

// Both spellings of the promotion count as a deal. Without a message the result is '' and not
// undefined, which the tiles tell apart.
test('a deal shows its message only with intelligent sashes', () => {
  const item = product({ sashOverlay: { promotion: 'Bulk Wise_MultiBuy', message: 'Any 3 for R50' } });
  expect([dealMessageOf(item, true), dealMessageOf(item, false)]).toEqual(['Any 3 for R50', undefined]);
  expect(dealMessageOf(product({ sashOverlay: { promotion: 'BULKWISE' } }), true)).toBe('');
});

// One decimal at most: 4.25 becomes 4.3 and 4 stays 4. `spokenTile` takes this text apart at the
// bracket, '4.3(7)' into 4.3 and 7, so the format must not change alone.
test.each([
  [4, 0, '4(0)'],
  [4.25, 7, '4.3(7)'],
  [0, 0, undefined],
  [undefined, 3, undefined],
])('the rating %s of %s reviews', (averageOverallRating, totalReviewCount, expected) => {
  expect(ratingOf(product({ averageOverallRating, totalReviewCount }))).toBe(expected);
});

// Only the ends are trimmed; the two spaces around the removed brackets both stay.
test('a name loses empty brackets', () => {
  expect(removeEmptyBrackets(' Coffee () 750 g ')).toBe('Coffee  750 g');
});
