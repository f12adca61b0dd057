import type { ProductRecord } from './records';

// Products that show what a rule of the app speaks of. The names are those that tests use.

type SpecialCase = {
  /** Row and size in the product lists, as in "A57-2". */
  product: string;
  shows: string;
  change: Partial<ProductRecord>;
};

export const SPECIAL_CASES: Record<string, SpecialCase> = {
  scarce: { product: 'A30', shows: 'Three left in every store', change: { supply: 'scarce' } },
};

const fee = (number: string, title: string, price: number): ProductRecord => ({
  code: `${number.padStart(18, '0')}_EA`,
  itemId: `79${number}`,
  brand: 'SABC',
  title,
  size: '',
  category: 'HC',
  about: ['Charged with the order and paid on to the broadcaster.'],
  features: {},
  classification: {},
  dimensions: { length: 0.1, width: 21, height: 15, weight: 0.01 },
  picture: { kind: 'letter', colour: 'white', accent: 'navy' },
  price,
  sashes: [],
  supply: 'plenty',
  variants: [],
  units: [],
  limit: 1,
  liquor: false,
  tvLicence: false,
  buyNow: false,
  fee: true,
  reviews: 0,
});

/** Lines that the shop itself puts into a trolley; they are in no category and no search. */
export const FEES: ProductRecord[] = [
  fee('27862', 'TV Licence Annual Fee', 265),
  fee('172842', 'TV Licence Outstanding Fee', 318),
];
