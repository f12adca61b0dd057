import { priceAt, stockAt } from './pricing';
import { PROMOTED_DEPARTMENTS, categoryOf } from './range/categories';
import { PRODUCTS } from './range/range';
import type { ProductRecord } from './range/records';
import { sashesOf } from './range/sashes';
import type { Asked } from './range/replies/common';
import { type Spelling, pageFor, productsFor, spellingOf } from './range/search';

// One catalogue behind every interface that lists products: the same question gets the same answer.

export interface Filter {
  facet: string;
  value: string;
}

export interface Question {
  words: string;
  sort: string;
  filters: readonly Filter[];
  /** Code of a category; empty for the whole range. */
  category: string;
}

export interface FoundValue {
  code: string;
  name: string;
  count: number;
  selected: boolean;
}

export interface FoundFacet {
  code: string;
  name: string;
  values: readonly FoundValue[];
}

export interface Found {
  /** All of them, in order: who answers cuts out a page. */
  products: readonly ProductRecord[];
  facets: readonly FoundFacet[];
  sorts: readonly { code: string; name: string; selected: boolean }[];
  spelling?: Spelling;
  /** Path of the page to which the words lead. */
  page?: string;
}

const PRICE_STEPS = [0, 50, 100, 250, 500, 1000, 2500, 5000, 10_000, 50_000];

const SORTS: Readonly<
  Record<string, { name: string; order?: (asked: Asked) => (a: ProductRecord, b: ProductRecord) => number }>
> = {
  relevance: { name: 'Relevance' },
  'price-asc': { name: 'Price (lowest first)', order: byPrice(1) },
  'price-desc': { name: 'Price (highest first)', order: byPrice(-1) },
  name: { name: 'Name (A to Z)', order: () => (a, b) => nameOf(a).localeCompare(nameOf(b)) },
};

/** What a product is counted under, and which of its values it has. */
const FACETS: Readonly<Record<string, { name: string; valuesOf: (product: ProductRecord, asked: Asked) => string[] }>> =
  {
    category: { name: 'Category', valuesOf: ({ category }) => [category] },
    price: { name: 'Price', valuesOf: (product, asked) => [priceStep(priceAt(product, asked.store).selling)] },
    brand: { name: 'Brand', valuesOf: ({ brand }) => [brand] },
    sashOverlayTitle: {
      name: 'Promotions',
      valuesOf: (product) => [...new Set(sashesOf(product).map(({ title }) => title))],
    },
    availability: {
      name: 'Availability',
      valuesOf: (product, asked) => [
        stockAt(product, asked.store, asked.sold?.(product.code)) > 0 ? 'In stock' : 'Out of stock',
      ],
    },
  };

/** Words, sort, then facets with their values, all joined by ":"; "+" stands for a blank. */
export function readQuery(query: string, category = ''): Question {
  const [words = '', sort = '', ...pairs] = query.replaceAll('+', ' ').split(':');
  const filters: Filter[] = [];
  for (let index = 0; index + 1 < pairs.length; index += 2) {
    filters.push({ facet: pairs[index]!, value: pairs[index + 1]! });
  }
  return { words, sort, filters, category };
}

export function writeQuery({ words, sort }: Question, filters: readonly Filter[]): string {
  return [words, sort || 'relevance', ...filters.flatMap(({ facet, value }) => [facet, value])].join(':');
}

export function findProducts(question: Question, asked: Asked): Found {
  const filters = question.filters.filter(({ facet }) => Object.hasOwn(FACETS, facet));
  // A suggested category is asked for with its own name as the words, which are not meant to narrow it.
  const words = question.words === categoryOf(question.category)?.name ? '' : question.words;
  const spelling = spellingOf(words);
  const matching = productsFor(
    spelling?.instead ? spelling.text : words,
    PRODUCTS.filter((product) => !product.fee && isIn(product, question.category)),
  );
  // Values of one facet widen the choice, those of different facets narrow it.
  const passes = (product: ProductRecord, except?: string) =>
    Object.keys(FACETS).every((facet) => {
      const chosen = facet === except ? [] : filters.filter((filter) => filter.facet === facet);
      if (chosen.length === 0) return true;
      const values = FACETS[facet]!.valuesOf(product, asked);
      return chosen.some(({ value }) => values.includes(value));
    });

  const products = matching.filter((product) => passes(product));
  const sort = Object.hasOwn(SORTS, question.sort) ? question.sort : 'relevance';
  const order = SORTS[sort]!.order?.(asked);
  return {
    products: order ? products.sort(order) : products,
    facets: Object.entries(FACETS).flatMap(([code, { name, valuesOf }]) => {
      // What is chosen stays, with no product at all too: only so can it be taken away again.
      const counts = new Map(filters.filter(({ facet }) => facet === code).map(({ value }) => [value, 0]));
      for (const product of matching) {
        if (!passes(product, code)) continue;
        for (const value of valuesOf(product, asked)) counts.set(value, (counts.get(value) ?? 0) + 1);
      }
      const values = [...counts].map(([value, count]) => ({
        code: value,
        name: code === 'category' ? (categoryOf(value)?.name ?? value) : value,
        count,
        selected: filters.some((filter) => filter.facet === code && filter.value === value),
      }));
      if (code === 'price') values.sort((a, b) => lowerBound(a.code) - lowerBound(b.code));
      else values.sort((a, b) => b.count - a.count || a.name.localeCompare(b.name));
      return values.length > 0 ? [{ code, name, values }] : [];
    }),
    sorts: Object.entries(SORTS).map(([code, { name }]) => ({ code, name, selected: code === sort })),
    spelling,
    page: pageFor(words),
  };
}

function isIn(product: ProductRecord, category: string): boolean {
  const departments = Object.hasOwn(PROMOTED_DEPARTMENTS, category) ? PROMOTED_DEPARTMENTS[category] : undefined;
  if (!departments) return product.category.startsWith(category);
  return departments.includes(product.category.charAt(0)) && sashesOf(product).length > 0;
}

const nameOf = ({ brand, title, size }: ProductRecord) => `${brand} ${title} ${size}`;

function byPrice(direction: 1 | -1) {
  return ({ store }: Asked) =>
    (a: ProductRecord, b: ProductRecord) =>
      direction * (priceAt(a, store).selling - priceAt(b, store).selling);
}

/** "R50-R100": the lower bound belongs to the step, the upper one to the next. */
function priceStep(price: number): string {
  const upper = PRICE_STEPS.findIndex((step) => step > price);
  const last = PRICE_STEPS.length - 1;
  return upper < 0 ? `R${PRICE_STEPS[last]}-and up` : `R${PRICE_STEPS[upper - 1]}-R${PRICE_STEPS[upper]}`;
}

const lowerBound = (step: string) => Number.parseInt(step.slice(1), 10);
