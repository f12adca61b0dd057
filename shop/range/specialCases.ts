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
