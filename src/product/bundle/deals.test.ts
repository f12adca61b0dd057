import { type DealSource, isDealReady, seedDeal, startDeal, updateBundle, updateQuantity } from './dealArithmetic';
import { BffOfferInfoConverter } from './offerConverter';
import { type BulkwiseDeal, FIXED_BUNDLE_PROMOTION } from './records';

const figures = (deal: BulkwiseDeal) => [deal.promoCountInCart, deal.dealCount, deal.needed, deal.save, deal.addValue];

const anyThree: BulkwiseDeal = {
  code: 'mix',
  qualifyingCount: 3,
  bundlePrice: 100,
  products: [
    { code: 'A', price: { value: 40 } },
    { code: 'B', price: { value: 45 } },
    { code: 'free', price: { value: 0 } },
  ],
};

test('any three of a deal, item by item', () => {
  let deal = startDeal(anyThree, 'commerce');
  const choose = (productIndex: number, quantity: number) => {
    deal = updateQuantity(deal, productIndex, quantity);
    return [...figures(deal), isDealReady(deal)];
  };
  expect(choose(0, 1)).toEqual([1, 0, 2, 'R 0.00', 'R 0.00', false]);
  choose(0, 2);
  expect(choose(1, 1)).toEqual([3, 1, 3, 'R 25.00', 'R 100', true]);
  expect(choose(0, 3)).toEqual([4, 1, 2, 'R 25.00', 'R 100', false]);
  choose(0, 4);
  expect(choose(1, 2)).toEqual([6, 2, 3, 'R 50.00', 'R 200', true]);
  // One deal and two more: what one deal saved before, not what two did.
  expect(choose(1, 1)).toEqual([5, 1, 1, 'R 25.00', 'R 100', false]);
  expect(choose(2, 9)).toEqual([5, 1, 1, 'R 25.00', 'R 100', false]);
  choose(0, 0);
  expect(choose(1, 0)).toEqual([0, 0, 3, 'R 0.00', 'R 0.00', false]);
});

test('without a shown text for that number of deals, taking items out leaves no saving', () => {
  const six = seedDeal(anyThree, undefined, [{ productCode: 'A', quantity: 6 }], 'commerce');
  expect(figures(six)).toEqual([6, 2, 3, 'R 40.00', 'R 200']);
  expect(figures(updateQuantity(six, 0, 5))).toEqual([5, 1, 1, 'R 0.00', 'R 100']);
});

const bundle = (bundlePrice: number | undefined): BulkwiseDeal => ({
  code: 'fixed',
  promotionType: FIXED_BUNDLE_PROMOTION,
  bundlePrice,
  products: [
    { code: 'A', price: { value: 30 }, itemQuantity: 1, promotionData: { requiredCount: 1 } },
    { code: 'B', price: { value: 25.5 }, itemQuantity: 2, promotionData: { requiredCount: 2 } },
  ],
});

test.each<[number | undefined, number, number, string, string]>([
  [70, 1, 3, 'R 11', 'R 70'],
  [70, 3, 9, 'R 33', 'R 210'],
  [70.1, 1, 3, 'R 10.90', 'R 70.10'],
  [90, 1, 3, 'R 0.00', 'R 90'],
  [Number.NaN, 2, 6, 'R 0.00', 'R 0.00'],
  [undefined, 2, 6, 'R 0.00', 'R 0.00'],
])('a bundle at %p, %p times', (price, dealCount, units, save, addValue) => {
  for (const source of ['gateway', 'commerce'] satisfies DealSource[]) {
    const deal = updateBundle({ ...startDeal(bundle(price), source), dealCount }, source);
    expect([deal.promoCountInCart, deal.save, deal.addValue, isDealReady(deal)]).toEqual([units, save, addValue, true]);
    expect(deal.products.map(({ addQty }) => addQty)).toEqual([dealCount, 2 * dealCount]);
  }
});

test('a deal from the trolley opens as it lies there', () => {
  const entries = [
    { productCode: 'A', quantity: 1 },
    { productCode: 'B', quantity: 4 },
    { productCode: 'A', quantity: 1 },
  ];
  const fixed = seedDeal(bundle(70), 2, entries, 'gateway');
  expect([fixed.dealCount, fixed.promoCountInCart, fixed.save, fixed.addValue]).toEqual([2, 6, 'R 22', 'R 140']);
  const unpriced = { ...anyThree, qualifyingCount: 2 };
  const mixed = seedDeal(
    unpriced,
    undefined,
    [
      { productCode: 'A', quantity: 1 },
      { productCode: 'free', quantity: 1 },
    ],
    'gateway',
  );
  expect([mixed.promoCountInCart, mixed.dealCount, isDealReady(mixed)]).toEqual([2, 1, true]);
  expect(isDealReady(updateQuantity({ ...anyThree, qualifyingCount: 0 }, 0, 4))).toBe(false);
});

test('a bundle that names no products cannot go into the trolley', () => {
  expect(isDealReady(startDeal({ ...bundle(70), products: [] }, 'gateway'))).toBe(false);
});

test("the gateway's offers become deals", () => {
  const converter = new BffOfferInfoConverter();
  const [fixed, mixed] = converter.convertBffOffersToPotentialPromo([
    {
      offerId: '1',
      offerType: 'C',
      offerPriceAmount: '45.5',
      items: [
        {
          itemQuantity: 2,
          itemDetails: {
            price: { specialPrice: 12.5 },
            itemInfo: { code: 'A', displayName: 'Tea () and () milk ', attributes: { tradingType: 'MarketPlace' } },
          },
        },
      ],
    },
    { offerId: '2', offerType: 'c' },
  ]);
  expect(fixed).toMatchObject({ promotionType: FIXED_BUNDLE_PROMOTION, bundlePrice: 45.5, qualifyingCount: 0 });
  expect(fixed!.products[0]).toMatchObject({
    name: 'Tea  and () milk',
    price: { value: 12.5, formattedValue: 'R12.50', currencyIso: 'ZAR' },
    restrictedOrderQtyCustomer: 0,
    itemQuantity: 2,
    promotionData: { requiredCount: 0, amount: 45.5 },
    marketPlace: true,
  });
  expect(mixed).toMatchObject({ promotionType: 'c', bundlePrice: Number.NaN, products: [] });
});
