import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { categoryOf } from './categories';

// Reads the product lists in `lines/`, one file for each department, one row for each kind of product.
// A row's number, and the place of a size or colour in its list, make the product code: add at the end, never renumber.

export type ProductLine = {
  department: string;
  number: number;
  shelf: string;
  brand: string;
  title: string;
  sizes: { name: string; price: number }[];
  picture: { kind: string; colour: string; accent: string };
  about: string;
  /** "Origin: South Africa" and other facts for the shopper. */
  features: Record<string, string>;
  colours: string[];
  /** Units in a case, for products that are sold by the case too. */
  caseOf?: number;
  limit?: number;
  model?: string;
};

// Facts that the shop itself reads begin with a small letter, those for the shopper with a capital.
const OWN_FACTS = ['colours', 'case', 'limit', 'model'];

const sizeOf = (text: string): { name: string; price: number } => {
  const gap = text.lastIndexOf(' ');
  const name = text.slice(0, gap);
  return { name: name === '-' ? '' : name, price: Number(text.slice(gap + 1)) };
};

const factsOf = (text: string): Record<string, string> =>
  Object.fromEntries(
    text
      .split('; ')
      .filter(Boolean)
      .map((fact) => {
        const colon = fact.indexOf(': ');
        return [fact.slice(0, colon), fact.slice(colon + 2)];
      }),
  );

const parseLine = (row: string): ProductLine => {
  const [number, shelf = '', brand = '', title = '', sizes = '', picture = '', about = '', more = ''] = row
    .split('|')
    .map((cell) => cell.trim());
  const [kind = '', colour = '', accent = ''] = picture.split(' ');
  const facts = factsOf(more);
  const line: ProductLine = {
    department: shelf.charAt(0),
    number: Number(number),
    shelf,
    brand,
    title,
    sizes: sizes.split(', ').map(sizeOf),
    picture: { kind, colour, accent },
    about,
    features: Object.fromEntries(Object.entries(facts).filter(([name]) => !OWN_FACTS.includes(name))),
    colours: facts.colours?.split(', ') ?? [],
    caseOf: facts.case ? Number(facts.case) : undefined,
    limit: facts.limit ? Number(facts.limit) : undefined,
    model: facts.model,
  };
  if (!line.number || !accent || !about || !categoryOf(shelf) || line.sizes.some(({ price }) => !(price > 0))) {
    throw new Error(`This row of the product lists can't be read: ${row}`);
  }
  return line;
};

export const readLines = (): ProductLine[] => {
  const folder = join(__dirname, 'lines');
  return readdirSync(folder)
    .sort()
    .flatMap((file) => readFileSync(join(folder, file), 'utf8').split('\n'))
    .filter((row) => row.trim() && !row.startsWith('#'))
    .map(parseLine);
};
