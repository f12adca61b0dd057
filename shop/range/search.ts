import { CATEGORY_TREE, type CategoryRecord, categoryPath } from './categories';
import { PRODUCTS } from './range';
import type { ProductRecord } from './records';

// Finds products by the words that shoppers use for them.

/** What people say, and what stands on the label. */
const SAID: Record<string, string> = {
  barbecue: 'braai',
  bbq: 'braai',
  bike: 'bicycle',
  booze: 'liquor',
  cellphone: 'smartphone',
  cellphones: 'smartphone',
  diaper: 'nappies',
  diapers: 'nappies',
  fizzy: 'soft drinks',
  flashlight: 'torch',
  kitty: 'cat',
  'load shedding': 'power backup',
  loadshedding: 'power backup',
  'loo paper': 'toilet paper',
  'mealie meal': 'maize meal',
  'mielie meal': 'maize meal',
  mobile: 'smartphone',
  pap: 'maize meal',
  refrigerator: 'fridge',
  sneakers: 'running shoes',
  sofa: 'couch',
  takkies: 'running shoes',
  tekkies: 'running shoes',
  television: 'tv',
  trainers: 'running shoes',
  trolley: 'pram',
  wors: 'droewors',
};

/** Words that lead to a page instead of a list of products. */
const LEADS_TO: Record<string, string> = {
  promotions: '/c/P',
  specials: '/c/P',
  'braai shop': '/c/KA',
  'back to school': '/c/N',
};

/** Words of the range that are easily typed for others. */
const MISTAKEN: Record<string, string> = { bear: 'beer', deck: 'desk' };

const plain = (text: string): string =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/[^\p{L}\p{N}%/]+/gu, ' ')
    .trim();

/** "Nappies" finds "nappy", "beans" finds "bean". */
const stem = (word: string): string => word.replace(/ies$/, 'y').replace(/([^s])s$/, '$1');

const stemsOf = (text: string): string[] =>
  plain(text)
    .split(' ')
    .filter((word) => /[^/]/.test(word))
    .map(stem);

/** "50/50" is found by itself and by its parts. */
const labelStems = (text: string): string[] =>
  stemsOf(text).flatMap((word) => (word.includes('/') ? [word, ...word.split('/').filter(Boolean)] : [word]));

/** What a thing is: "chocolate" for "Milk Chocolate", "cereal" for "Maize Cereal with Milk". */
const thingOf = (title: string): string => stemsOf(title.split(/ (?:with|in|for|&) /)[0] ?? '').pop() ?? '';

const meant = (text: string): string =>
  Object.entries(SAID).reduce(
    (words, [said, label]) => ` ${words} `.replace(` ${said} `, ` ${label} `).trim(),
    plain(text),
  );

type Entry = { thing: string; name: string[]; all: string[] };

const entries = new Map<string, Entry>(
  PRODUCTS.map((product) => {
    const name = labelStems(`${product.brand} ${product.title} ${product.size}`);
    const shelves = categoryPath(product.category).flatMap((category) => labelStems(category.name));
    return [product.code, { thing: thingOf(product.title), name, all: [...new Set([...name, ...shelves])] }];
  }),
);

/** In how many products a word stands. */
const uses = new Map<string, number>();
for (const { all } of entries.values()) for (const word of all) uses.set(word, (uses.get(word) ?? 0) + 1);

/**
 * The products that hold every word or its beginning. Those that are the thing come first, then those that name it,
 * then those that only stand on its shelf.
 */
export const productsFor = (text: string, among: readonly ProductRecord[]): ProductRecord[] => {
  const words = stemsOf(meant(text));
  if (!text.trim()) return [...among];
  const points = (product: ProductRecord): number => {
    const entry = entries.get(product.code);
    if (!entry || !words.every((word) => entry.all.some((other) => other.startsWith(word)))) return 0;
    return words.reduce(
      (sum, word) =>
        sum +
        (entry.thing === word ? 4 : 0) +
        (entry.name.includes(word) ? 2 : 0) +
        (entry.name.some((other) => other.startsWith(word)) ? 1 : 0),
      1,
    );
  };
  return words.length === 0
    ? []
    : among
        .map((product) => ({ product, points: points(product) }))
        .filter((found) => found.points > 0)
        .sort((a, b) => b.points - a.points)
        .map(({ product }) => product);
};

/** Whether one letter added, left out, changed or swapped with its neighbour turns one word into the other. */
const oneLetterApart = (a: string, b: string): boolean => {
  if (Math.abs(a.length - b.length) > 1 || a === b) return false;
  let start = 0;
  while (start < a.length && a[start] === b[start]) start++;
  const [restA, restB] = [a.slice(start), b.slice(start)];
  return (
    restA.slice(1) === restB.slice(1) ||
    restA.slice(1) === restB ||
    restA === restB.slice(1) ||
    (restA[0] === restB[1] && restA[1] === restB[0] && restA.slice(2) === restB.slice(2))
  );
};

const SHORTEST_CORRECTED = 4;

/** The known word that was probably meant by one that no product has. */
const corrected = (word: string): string => {
  const root = stem(word);
  if (root.length < SHORTEST_CORRECTED || [...uses.keys()].some((other) => other.startsWith(root))) return word;
  const [best] = [...uses]
    .filter(([other]) => other.length >= SHORTEST_CORRECTED && oneLetterApart(root, other))
    .sort(([, a], [, b]) => b - a);
  return best?.[0] ?? word;
};

export type Spelling = {
  text: string;
  /** True when nothing matches what was typed, so that this text is searched instead. */
  instead: boolean;
};

/** A better spelling of what was typed, if there is one. */
export const spellingOf = (typed: string): Spelling | undefined => {
  const words = plain(typed).split(' ');
  const better = meant(typed).split(' ').map(corrected).join(' ');
  if (better !== meant(typed) && productsFor(better, PRODUCTS).length > 0) return { text: better, instead: true };
  const other = words.map((word) => MISTAKEN[word] ?? word).join(' ');
  return other !== words.join(' ') ? { text: other, instead: false } : undefined;
};

/** Path of the page to which these words lead, if they do. */
export const pageFor = (text: string): string | undefined => {
  const words = plain(text);
  return Object.hasOwn(LEADS_TO, words) ? LEADS_TO[words] : undefined;
};

const CATEGORIES: CategoryRecord[] = CATEGORY_TREE.flatMap((department) => [
  department,
  ...department.children.flatMap((aisle) => [aisle, ...aisle.children]),
]);

/** Categories whose name holds the words, for the box under the search bar. */
export const categoriesFor = (text: string, most = 4): CategoryRecord[] => {
  const words = stemsOf(meant(text));
  if (words.length === 0) return [];
  return CATEGORIES.filter(({ name }) => {
    const own = stemsOf(name);
    return words.every((word) => own.some((other) => other.startsWith(word)));
  }).slice(0, most);
};

/** Whole search texts for what was typed so far: names of things first, then brands. */
export const termsFor = (text: string, most = 8): string[] => {
  const found = productsFor(text, PRODUCTS);
  const terms = [
    ...categoriesFor(text, 2).map(({ name }) => name),
    ...found.map(({ title }) => title),
    ...found.map(({ brand, title }) => `${brand} ${title}`),
  ];
  return [...new Set(terms.map((term) => term.toLowerCase()))].slice(0, most);
};
