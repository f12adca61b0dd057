import { bulkwisePromotionsOfOffers, dealHint, totalOf } from './productTotals';

test.each<[unitPrice: number | undefined, quantity: number, deals: string[], total: string, hint: string | undefined]>([
  [10, 1, [], '10.00', undefined],
  [undefined, 3, ['25-3'], '0.00', undefined],
  [10, 1, ['25-3'], '10.00', 'Add 2 more and save R 5'],
  [10, 3, ['25-3'], '25.00', 'Yay! Add to Trolley and Save R 5'],
  [10, 4, ['25-3'], '35.00', 'Add 2 more and save R 10'],
  // A deal that is complete saves, whatever the next one would save.
  [10, 2, ['25-3', '18-2'], '18.00', 'Add 1 more and save R 5'],
  [10, 2, ['18-2', '25-3'], '18.00', 'Add 1 more and save R 5'],
  [10, 1, ['25-3', '30-4'], '10.00', 'Add 3 more and save R 10'],
  // Deals have cents.
  [10, 2, ['19.99-2'], '19.99', 'Yay! Add to Trolley and Save R 0.01'],
  [10.99, 1, ['25-3'], '10.99', 'Add 2 more and save R 7.97'],
  // Some "deals" cost more than their products, and some say nothing.
  [10, 2, ['25-2'], '20.00', undefined],
  [10, 2, ['5-0', 'undefined-2'], '20.00', undefined],
])('at R %s, %s units with the deals %j cost R %s', (unitPrice, quantity, deals, total, hint) => {
  expect([totalOf(unitPrice, quantity, deals), dealHint(unitPrice, quantity, deals)]).toEqual([total, hint]);
});

test('a fixed bundle prices a product only when it holds nothing else', () => {
  const offer = (offerType: string, ...codes: string[]) => ({
    offerId: '1',
    offerType,
    offerPriceAmount: '45.50',
    offerQualifyingQty: 3,
    items: codes.map((code) => ({ itemDetails: { itemInfo: { code } } })),
  });
  expect(bulkwisePromotionsOfOffers('A', [offer('M', 'A', 'B'), offer('C', 'A', 'B'), offer('C', 'A')])).toEqual([
    '45.5-3',
    '45.5-3',
  ]);
});
