/*
 * Holds the table of deals and an index from product code to deals. Two builders turn short
 * product names into full codes through `codeOf` while the module loads, so a malformed name stops
 * the import. `earnedDeals` walks the table from the top and reads each deal by its kind.
 */
import { codeOf } from './codes';

// The multi-buy deals of "Bulkwise": any so many of a choice, or a fixed bundle.

export type DealRecord = {
  code: string;
  kind: 'mixAndMatch' | 'bundle';
  title: string;
  description: string;
  /** Rand for one complete deal. */
  price: number;
  /** Units in one complete deal. */
  count: number;
  /**
   * In a mix-and-match any of these may fill the count, even one product alone: BW2012 takes four
   * units of A43. A bundle needs every product in its quantity.
   */
  products: {
    code: string;
    /** Units in one bundle; 0 where the shopper chooses freely. */
    quantity: number;
  }[];
};

/**
 * Whole amounts lose their decimals, others get two: 45 becomes "R45", 29.9 becomes "R29.90".
 */
const rand = (price: number): string => `R${Number.isInteger(price) ? price : price.toFixed(2)}`;

/**
 * Names are parted by exactly one space; a second would make an empty name, on which `codeOf`
 * throws.
 */
const anyOf = (code: string, count: number, price: number, what: string, names: string): DealRecord => ({
  code,
  kind: 'mixAndMatch',
  title: `Any ${count} for ${rand(price)}`,
  description: `Buy any ${count} ${what} for ${rand(price)}`,
  price,
  count,
  products: names.split(' ').map((name) => ({ code: codeOf(name), quantity: 0 })),
});

/**
 * The count is the sum of the quantities: 1 + 3 + 1 = 5 for BW3001.
 */
const bundle = (
  code: string,
  price: number,
  title: string,
  description: string,
  units: Record<string, number>,
): DealRecord => ({
  code,
  kind: 'bundle',
  title,
  description,
  price,
  count: Object.values(units).reduce((sum, quantity) => sum + quantity, 0),
  products: Object.entries(units).map(([name, quantity]) => ({ code: codeOf(name), quantity })),
});

/**
 * Order matters: where deals share a product, the earlier one takes the units first.
 */
export const DEALS: DealRecord[] = [
  anyOf('BW2001', 3, 29.9, 'cans of Kola Kraal or Gemmerberg', 'A57 A58 A59'),
  anyOf('BW2002', 4, 49.9, 'tins of Vuna vegetables', 'A9 A11 A13 A67'),
  anyOf('BW2003', 2, 45, 'slabs of Melk & Muse', 'A51 A52'),
  // One of them is free: the deal costs as much as one product.
  anyOf('BW2004', 2, 54.99, 'boxes of Choco Hoops', 'A27'),
  anyOf('BW2005', 6, 149.9, 'cartons of Boomgaard juice', 'A60-2 A61-2 A83'),
  anyOf('BW2006', 2, 79.9, 'Tannie Bets favourites', 'A14 A14-2 A29-2'),
  anyOf('BW2007', 3, 99.9, 'bottles of Glansie or Pine & Shine', 'C7-2 C9 C11'),
  anyOf('BW2008', 2, 399, 'packs of Active Fit Nappies', 'D2 D2-2 D2-3'),
  anyOf('BW2009', 6, 479, 'bottles of Klipspruit or Witbergen', 'B1 B2 B5 B6'),
  anyOf('BW2010', 3, 249, 'Kaapse Katoen T-shirts', 'J17 J17-2 J17-3 J17-4 J17-11 J17-12 J17-13 J17-14'),
  anyOf('BW2011', 2, 119.9, 'bags of Dromvuur charcoal or briquettes', 'K4 K5'),
  anyOf('BW2012', 4, 19.9, 'cups of Yoli yoghurt', 'A43'),
  bundle('BW3001', 129.9, 'Pap & chakalaka pack', 'Everything for the side table of a braai', {
    'A2-2': 1,
    A13: 3,
    A14: 1,
  }),
  bundle('BW3002', 99.9, 'Breakfast pack', 'Oats, peanut butter and rooibos for the week', {
    'A25-2': 1,
    A28: 1,
    A31: 1,
  }),
  bundle('BW3003', 8499, 'Home cinema pack', 'A 55 inch TV and a soundbar with subwoofer', { 'H3-2': 1, H7: 1 }),
  bundle('BW3004', 1999, 'Camping pack', 'A cooler box, two chairs and a tent for the long weekend', {
    'L5-3': 1,
    L6: 2,
    L1: 1,
  }),
];

const byProduct = new Map<string, DealRecord[]>();
for (const deal of DEALS) {
  for (const { code } of deal.products) byProduct.set(code, [...(byProduct.get(code) ?? []), deal]);
}

/**
 * A product without deals gets an empty list. Otherwise this is the index's own array, in the
 * order of `DEALS`, so callers mustn't change it.
 */
export const dealsOf = (productCode: string): DealRecord[] => byProduct.get(productCode) ?? [];
