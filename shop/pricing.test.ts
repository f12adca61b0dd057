/*
 * Runs the pricing functions against the real range, so a changed price, deal or coupon there can
 * break an expected amount here. Short product names become trolley lines, which go through
 * `totalsOf` or `couponDiscount` at one shared store. The stock and regional price checks add a
 * second store to compare with. No test changes shared data, so their order doesn't matter.
 */
import { couponDiscount, priceAt, stockAt, totalsOf, type TotalsOptions } from './pricing';
import { codeOf } from './range/codes';
import { couponOf } from './range/coupons';
import { productOf } from './range/range';
import { specialCode } from './range/specialCases';
import { storeOrFallback } from './range/stores';

const store = storeOrFallback('T10');
const product = (code: string) => productOf(code)!;
/**
 * A name with an underscore is already a full product code, such as the licence fee's; others go
 * through `codeOf`, which throws on a malformed name.
 */
const trolley = (units: Record<string, number>) =>
  Object.entries(units).map(([name, quantity]) => ({
    product: product(name.includes('_') ? name : codeOf(name)),
    quantity,
  }));

const COLA = 'A57'; // R10.99, any 3 for R29.90 with A58 (R10.99) and A59 (R11.99)
const GINGER = 'A59';
const CHUTNEY = 'A14'; // R44.99, in a choice of two for R79.90 and in a fixed bundle
const FRIDGE = 'G2'; // R15,999, now R12,999
const HONEY = 'A30'; // R89.99

type Case = [
  what: string,
  units: Record<string, number>,
  options: Partial<TotalsOptions>,
  expected: Partial<Record<keyof ReturnType<typeof totalsOf> | 'deals', unknown>>,
];

// The dearest units: both A59 and one A57 cost 34.97 apart, so the deal at 29.90 saves 5.07.
// Staff: the three colas are used up by a deal, so the 10% counts for the honey alone, 9.00.
// Licence fee: six honeys make 539.94, and only with the fee of 265 would they pass 750.
it.each<Case>([
  ['nothing', {}, {}, { was: 0, subTotal: 0, delivery: 0, total: 0, freeDelivery: false }],
  ['one product, delivered', { [HONEY]: 1 }, {}, { subTotal: 89.99, delivery: 65, total: 154.99 }],
  ['one product, collected', { [HONEY]: 1 }, { delivered: false }, { delivery: 0, total: 89.99 }],
  [
    'a promotion',
    { [FRIDGE]: 1 },
    {},
    { was: 15999, savings: 3000, subTotal: 12999, freeDelivery: true, total: 12999 },
  ],
  ['two of three for a deal', { [COLA]: 2 }, {}, { savings: 0, subTotal: 21.98 }],
  ['the dearest units in the deal', { [COLA]: 2, [GINGER]: 2 }, {}, { was: 45.96, savings: 5.07, subTotal: 40.89 }],
  ['a deal twice', { [COLA]: 6 }, {}, { was: 65.94, savings: 6.14, subTotal: 59.8 }],
  ['a fixed bundle', { 'A25-2': 1, A28: 1, A31: 1 }, {}, { subTotal: 99.9 }],
  ['a coupon', { [HONEY]: 10 }, { coupon: couponOf('telvo50') }, { subTotal: 899.9, couponDiscount: 50, total: 849.9 }],
  ['a coupon not earned', { [HONEY]: 1 }, { coupon: couponOf('TELVO50') }, { couponDiscount: 0, total: 154.99 }],
  ['staff: not on deals', { [COLA]: 3, [HONEY]: 1 }, { customer: 'staff' }, { customerDiscount: 9, total: 175.89 }],
  ['pensioner: not on promotions', { [FRIDGE]: 1 }, { customer: 'pensioner' }, { customerDiscount: 0 }],
  [
    'a licence fee counts for no free delivery',
    { '000000000000027862_EA': 1, [HONEY]: 6 },
    {},
    { fees: 265, delivery: 65 },
  ],
])('totals: %s', (_, units, options, expected) => {
  expect(totalsOf(trolley(units), { store, ...options })).toMatchObject(expected);
});

it('uses no unit for two deals', () => {
  // A14 fits both BW2006 and the bundle BW3001. BW2006 stands earlier in `DEALS` and takes it,
  // which leaves the bundle incomplete; three A13 are one short of BW2002.
  const { deals } = totalsOf(trolley({ [CHUTNEY]: 1, 'A14-2': 1, 'A2-2': 1, A13: 3 }), { store });
  expect(deals.map(({ deal }) => deal.code)).toEqual(['BW2006']);
  const paid = deals[0]!.consumed.reduce(
    (sum, { quantity, adjustedUnitPrice }) => sum + quantity * adjustedUnitPrice,
    0,
  );
  // The shares aren't rounded, so their sum may miss the deal's price by a tiny fraction.
  expect(paid).toBeCloseTo(79.9);
});

it.each([
  ['WINTER25', 'G20', /expired/],
  ['BABY15', HONEY, /not valid for the products/],
  ['TELVO50', HONEY, /Spend R410\.01 more/],
])('refuses coupon %s and says why', (code, name, refusal) => {
  // `toEqual` also fails if a discount comes along with the refusal. For TELVO50 the gap is 500 -
  // 89.99 = 410.01.
  expect(couponDiscount(couponOf(code)!, trolley({ [name]: 1 }), store)).toEqual({
    refusal: expect.stringMatching(refusal),
  });
});

it('knows what each store has and asks', () => {
  const capeTown = storeOrFallback('T20');
  expect(stockAt(product(specialCode('scarce')), store)).toBe(3);
  expect(stockAt(product(specialCode('scarce')), store, 5)).toBe(0);
  expect(stockAt(product(specialCode('soldOutInCape')), store)).toBeGreaterThan(5);
  expect(stockAt(product(specialCode('soldOutInCape')), capeTown)).toBe(0);
  const dearer = (code: string) => priceAt(product(code), capeTown).selling > priceAt(product(code), store).selling;
  // One dearer product is enough, since only about 12% of codes get a regional price. `chance` is
  // fixed for each code, so the outcome doesn't vary between runs.
  expect(['A1', 'A2', 'A3', 'A6', 'A9', 'A10', 'A14', 'A15', 'A18', 'A20', 'A21', 'A24'].map(codeOf).some(dearer)).toBe(
    true,
  );
});
