import { CATEGORY_TREE, type CategoryRecord, categoryOf, categoryPath } from './categories';
import { PRODUCTS } from './range';
import type { ProductRecord } from './records';

// Finds products by the words that shoppers use for them: listings and suggestions of every server answer from here.

export interface Spelling {
  text: string;
  /** True when nothing matches what was typed, so that this text is searched instead. */
  instead: boolean;
}

/** Words that say nothing about a product. */
const FILLERS = new Set(['a', 'an', 'and', 'by', 'for', 'from', 'in', 'of', 'on', 'or', 'the', 'to', 'with']);

/** What shoppers say, and what stands on the label. */
const SAID: Readonly<Record<string, string>> = {
  barbecue: 'braai',
  bbq: 'braai',
  bike: 'bicycle',
  booze: 'liquor',
  cellphone: 'smartphone',
  'cool drink': 'soft drink',
  diaper: 'nappies',
  fizzy: 'soft drink',
  flashlight: 'torch',
  generator: 'power station',
  kitty: 'cat',
  'load shedding': 'power backup',
  'loo paper': 'toilet paper',
  'mealie meal': 'maize meal',
  'mielie meal': 'maize meal',
  mobile: 'smartphone',
  notebook: 'laptop',
  pap: 'maize meal',
  phone: 'smartphone',
  refrigerator: 'fridge',
  sneakers: 'running shoes',
  soda: 'soft drink',
  sofa: 'couch',
  stroller: 'pram',
  takkies: 'running shoes',
  tekkies: 'running shoes',
  television: 'tv',
  telly: 'tv',
  trainers: 'running shoes',
  whiskey: 'whisky',
  wiskey: 'whisky',
  wors: 'droewors',
};

/** Words of the range that are easily typed for others. */
const MISTAKEN: Readonly<Record<string, string>> = { bear: 'beer', deck: 'desk' };

/** Words that lead to a page or a list of its own, as a path of the web shop. */
const LEADS_TO: Readonly<Record<string, string>> = {
  promotions: '/c/P',
  specials: '/c/P',
  'braai shop': '/c/KA',
  'back to school': '/c/N',
  'black friday': '/search/all?q=:relevance:sashOverlayTitle:Black+Friday',
  'load shedding': '/search/all?text=power+backup',
};

/** How much a word tells by the place where it stands. */
const WEIGHTS = { thing: 5, title: 3, addition: 1, brand: 2.5, shelf: 2, aisle: 1, department: 0.5, size: 1 };
const BEGINNING = 0.6;
const OTHER_NAME = 0.9;

type Scores = ReadonlyMap<ProductRecord, number>;

/** "Nappies" and "nappy", "boxes" and "box", "painting" and "paint" are one word. */
function stemOf(word: string): string {
  if (word === 'tvs') return 'tv';
  if (word.length <= 3 || /(ss|us|is)$/.test(word)) return word;
  return word
    .replace(/(?<=^.{4,})ing$/, '')
    .replace(/ies$/, 'y')
    .replace(/(ch|sh|x|ss|zz|mato|tato|ngo)es$/, '$1')
    .replace(/([^s])s$/, '$1');
}

/** The words of a text in lower case, without accents; an amount stays with its unit, as in "2.5kg". */
function wordsOf(text: string): string[] {
  return text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/['’]/g, '')
    .replace(/\b(\p{L})-(?=\p{L})/gu, '$1')
    .replace(/(\d)\s+(kg|g|l|ml|mm|cm|m|v|w|gb|tb|inch)\b/g, '$1$2')
    .replace(/(\d),(\d)/g, '$1.$2')
    .split(/[^\p{L}\p{N}%.]+|\.(?!\d)|(?<!\d)\./u)
    .filter(Boolean);
}

/** By the stem of what is said, written as one word. */
const labels = new Map(Object.entries(SAID).map(([said, label]) => [stemOf(said.replace(' ', '')), wordsOf(label)]));

/** "A bag of rice" is rice. */
const HOLDERS = /\b(bag|bottle|box|can|case|pack|packet|tin|tub)s? of\b/gi;

const meaningOf = (text: string) => {
  const words = wordsOf(text.replace(HOLDERS, ' '));
  const telling = words.filter((word) => !FILLERS.has(word));
  return telling.length > 0 ? telling : words;
};

class SearchIndex {
  /** For each word's stem, the products that have it and how much it tells of them. */
  private readonly products = new Map<string, Map<ProductRecord, number>>();
  /** How each stem is written, the first form first. */
  private readonly written = new Map<string, string[]>();

  constructor() {
    for (const product of PRODUCTS) {
      // "Chocolate milk" is milk; "milk chocolate" and "cereal with milk" are not.
      const [thing = '', ...additions] = product.title.split(/ (?:with|in|for) /);
      const title = wordsOf(thing);
      this.note(product, title.slice(-1), WEIGHTS.thing);
      this.note(product, title.slice(0, -1), WEIGHTS.title);
      this.note(product, additions.flatMap(wordsOf), WEIGHTS.addition);
      this.note(product, wordsOf(product.brand), WEIGHTS.brand);
      this.note(product, wordsOf(product.size), WEIGHTS.size);
      const [department, aisle, shelf] = categoryPath(product.category);
      this.note(product, placeOf(title, shelf), WEIGHTS.shelf);
      this.note(product, placeOf(title, aisle, true), WEIGHTS.aisle);
      this.note(product, placeOf(title, department, true), WEIGHTS.department);
    }
    // "Hair" of "Hair & Mouth" is in no title, but no misspelt "chair" either: it finds what stands there.
    const unknown = PRODUCTS.map(({ category }) =>
      categoryPath(category).flatMap(({ name }) => wordsOf(name).filter((word) => !this.isKnown(word))),
    );
    PRODUCTS.forEach((product, place) => this.note(product, unknown[place]!, WEIGHTS.department));
  }

  private note(product: ProductRecord, words: string[], weight: number): void {
    for (const word of words) {
      if (FILLERS.has(word)) continue;
      const stem = stemOf(word);
      const having = this.products.get(stem) ?? new Map<ProductRecord, number>();
      having.set(product, (having.get(product) ?? 0) + weight);
      this.products.set(stem, having);
      const forms = this.written.get(stem) ?? [];
      if (!forms.includes(word)) this.written.set(stem, [...forms, word]);
    }
  }

  private isKnown(word: string): boolean {
    return this.products.has(stemOf(word)) || labels.has(stemOf(word));
  }

  /** "Cell phone" is written "cellphone", "airfryer" is written "air fryer". */
  spaced(words: readonly string[]): string[] {
    const spaced: string[] = [];
    for (const word of words) {
      const before = spaced.at(-1);
      if (before !== undefined && this.isKnown(before + word)) spaced.splice(-1, 1, before + word);
      else if (this.isKnown(word)) spaced.push(word);
      else spaced.push(...(this.split(word) ?? [word]));
    }
    return spaced;
  }

  private split(word: string): [string, string] | undefined {
    for (let length = 3; length <= word.length - 3; length += 1) {
      const [first, second] = [word.slice(0, length), word.slice(length)];
      if (this.products.has(first) && this.products.has(stemOf(second))) return [first, second];
    }
    return undefined;
  }

  /** Products with the word, its beginning, or another name of it. */
  having(word: string): Scores {
    const scores = new Map<ProductRecord, number>();
    const add = (found: Scores, quality: number) => {
      for (const [product, weight] of found) {
        scores.set(product, Math.max(scores.get(product) ?? 0, weight * quality));
      }
    };
    const stem = stemOf(word);
    add(this.products.get(stem) ?? new Map(), 1);
    const label = labels.get(stem);
    if (label) add(withAll(label.map((part) => this.products.get(stemOf(part)) ?? new Map())), OTHER_NAME);
    if (word.length > 1 || scores.size === 0) {
      // "2" begins "2kg", but not "25kg".
      const begins = /^\d+$/.test(word) ? new RegExp(`^${word}\\D`) : undefined;
      for (const [other, forms] of this.written) {
        if (other !== stem && forms.some((form) => (begins ? begins.test(form) : form.startsWith(word)))) {
          add(this.products.get(other)!, BEGINNING);
        }
      }
    }
    return scores;
  }

  /** The word that was most likely meant; of equally close ones the more common. */
  nearest(word: string): string | undefined {
    if (word.length < 4 || /\d/.test(word)) return undefined;
    const most = word.length > 6 ? 2 : 1;
    let best: { word: string; cost: number } | undefined;
    for (const [stem, forms] of this.written) {
      for (const other of [...forms, stem]) {
        if (other.length < 3 || Math.abs(other.length - word.length) > 1) continue;
        const steps = distance(word, other, most);
        const isSameStart = other[0] === word[0];
        if (steps === 0 || steps > most || (steps > 1 && !isSameStart)) continue;
        const cost = steps + (isSameStart ? 0 : 0.5) - Math.min(0.4, this.products.get(stem)!.size / 100);
        if (!best || cost < best.cost) best = { word: forms.includes(other) ? other : forms[0]!, cost };
      }
    }
    return best?.word;
  }
}

/** The words of a place's name that fit the thing: rice stands under "Maize Meal & Rice", but is no maize meal. */
function placeOf(title: readonly string[], place: CategoryRecord | undefined, isWide = false): string[] {
  const stems = title.map(stemOf);
  const parts = (place?.name ?? '').split(' & ').map(wordsOf);
  const fitting = parts.filter((words) => words.some((word) => stems.includes(stemOf(word))));
  // A lantern stands under "Computers & Phones", and is neither.
  return (fitting.length > 0 || (isWide && parts.length > 1) ? fitting : parts).flat();
}

/** Who is in every one of them, with all the points. */
function withAll(found: readonly Scores[]): Scores {
  const [first = new Map<ProductRecord, number>(), ...others] = found;
  const all = new Map<ProductRecord, number>();
  for (const [product, points] of first) {
    if (others.every((scores) => scores.has(product))) {
      all.set(product, points + others.reduce((sum, scores) => sum + scores.get(product)!, 0));
    }
  }
  return all;
}

/** Who is in as many of them as anybody, if that is at least half. */
function withMost(found: readonly Scores[]): Scores {
  const counts = new Map<ProductRecord, number>();
  for (const scores of found) for (const product of scores.keys()) counts.set(product, (counts.get(product) ?? 0) + 1);
  const most = Math.max(0, ...counts.values());
  if (most * 2 < found.length) return new Map();
  const best = [...counts].filter(([, count]) => count === most);
  return new Map(
    best.map(([product]) => [product, found.reduce((sum, scores) => sum + (scores.get(product) ?? 0), 0)]),
  );
}

/** Letters changed, left out, put in or swapped; anything above `limit` is only known to be above it. */
function distance(a: string, b: string, limit: number): number {
  let [older, row]: [number[], number[]] = [[], Array.from({ length: b.length + 1 }, (_, index) => index)];
  for (let i = 1; i <= a.length; i += 1) {
    const next = [i];
    for (let j = 1; j <= b.length; j += 1) {
      const change = row[j - 1]! + (a[i - 1] === b[j - 1] ? 0 : 1);
      next[j] = Math.min(change, row[j]! + 1, next[j - 1]! + 1);
      if (i > 1 && j > 1 && a[i - 1] === b[j - 2] && a[i - 2] === b[j - 1])
        next[j] = Math.min(next[j]!, older[j - 2]! + 1);
    }
    if (Math.min(...next) > limit) return limit + 1;
    [older, row] = [row, next];
  }
  return row[b.length]!;
}

let made: SearchIndex | undefined;
const index = () => (made ??= new SearchIndex());

interface Understood {
  words: readonly string[];
  /** The same with a known word in place of each that nobody knows. */
  corrected: readonly string[];
}

function understand(text: string): Understood {
  const words = index().spaced(meaningOf(text));
  const corrected = words.map((word) => (index().having(word).size > 0 ? word : (index().nearest(word) ?? word)));
  return { words, corrected };
}

/** Those of the products that are meant, the best first; without a text, all of them. */
export function productsFor(text: string, among: readonly ProductRecord[]): ProductRecord[] {
  if (!text.trim()) return [...among];
  const found = understand(text).corrected.map((word) => index().having(word));
  const all = withAll(found);
  const asked = new Set(among);
  return ranked(all.size > 0 ? all : withMost(found)).filter((product) => asked.has(product));
}

/** A better spelling of what was typed, if there is one. */
export function spellingOf(typed: string): Spelling | undefined {
  const { words, corrected } = understand(typed);
  const better = rewritten(typed, words, corrected);
  if (better !== rewritten(typed, words, words) && productsFor(better, PRODUCTS).length > 0) {
    return { text: better, instead: true };
  }
  const others = words.map((word) => MISTAKEN[word] ?? word);
  return others.some((other, place) => other !== words[place])
    ? { text: rewritten(typed, words, others), instead: false }
    : undefined;
}

function rewritten(text: string, words: readonly string[], others: readonly string[]): string {
  return words.reduce((written, word, place) => written.replace(word, others[place]!), text.trim().toLowerCase());
}

const popularity = new Map(PRODUCTS.map((product, place) => [product, place]));

function ranked(scores: Scores): ProductRecord[] {
  return [...scores]
    .sort(([a, pointsA], [b, pointsB]) => pointsB - pointsA || popularity.get(a)! - popularity.get(b)!)
    .map(([product]) => product);
}

const pages = new Map(Object.entries(LEADS_TO).map(([text, path]) => [wordsOf(text).join(' '), path]));

/** Path of the page to which these words lead, if they do. */
export const pageFor = (text: string): string | undefined => pages.get(wordsOf(text).join(' '));

// Suggestions while somebody types.

interface Phrase {
  text: string;
  words: readonly string[];
  /** Products that it stands for. */
  count: number;
}

let phrases: readonly Phrase[] | undefined;

const LONGEST_PHRASE = 40;

/** What the range calls its things: titles, brands and the places where they stand. */
function allPhrases(): readonly Phrase[] {
  if (phrases) return phrases;
  const counts = new Map(Object.keys(LEADS_TO).map((text) => [text, 1]));
  for (const { title, brand, category } of PRODUCTS) {
    const places = categoryPath(category).flatMap(({ name }) => name.split(' & '));
    for (const text of [title, brand, ...places]) {
      if (text.length > LONGEST_PHRASE) continue;
      counts.set(text.toLowerCase(), (counts.get(text.toLowerCase()) ?? 0) + 1);
    }
  }
  phrases = [...counts].map(([text, count]) => ({ text, words: wordsOf(text), count }));
  return phrases;
}

/** Searches that the text may be the beginning of, the likeliest first. */
export function termsFor(text: string, most = 8): string[] {
  const words = wordsOf(text);
  if (words.length === 0) return [];
  const begun = words.join(' ');
  const fits = allPhrases()
    .filter((phrase) => words.every((word) => phrase.words.some((other) => other.startsWith(word))))
    .map((phrase) => ({ ...phrase, isBegun: phrase.words.join(' ').startsWith(begun) }))
    .sort((a, b) => Number(b.isBegun) - Number(a.isBegun) || b.count - a.count || a.text.length - b.text.length);
  if (fits.length > 0) return fits.slice(0, most).map((phrase) => phrase.text);
  const spelling = spellingOf(text);
  if (spelling?.instead) return termsFor(spelling.text, most);
  const titles = productsFor(text, PRODUCTS).map(({ title }) => title.toLowerCase());
  return [...new Set(titles)].slice(0, most);
}

const PLACES: readonly CategoryRecord[] = CATEGORY_TREE.flatMap(({ children }) =>
  children.flatMap((aisle) => [aisle, ...aisle.children]),
);

/** The places that are called so, then those where most of what is meant stands. */
export function categoriesFor(text: string, most = 4): CategoryRecord[] {
  const words = understand(text).corrected;
  if (words.length === 0) return [];
  const called = PLACES.filter(({ name }) => {
    const own = wordsOf(name);
    return words.every((word) => own.some((other) => stemOf(other) === stemOf(word) || other.startsWith(word)));
  });
  const counts = new Map<string, number>();
  for (const { category } of productsFor(text, PRODUCTS).slice(0, 40)) {
    counts.set(category, (counts.get(category) ?? 0) + 1);
  }
  const fullest = [...counts].sort(([, a], [, b]) => b - a).flatMap(([code]) => categoryOf(code) ?? []);
  return [...new Set([...called, ...fullest])].slice(0, most);
}
