/*
 * Builds the shop's products when the module loads and serves them by code and by item number.
 * `productsOf` turns each line into one record per colour and size, plus one for the case where
 * the line has one. Those records fill a map, special cases then change some of them, and fees
 * join last; the listing and the item index are made from the finished map, so that order matters.
 * Chance is drawn from the product code and a label, which ties promotions, reviews and popularity
 * to the code.
 */
import { between, chance, oneOf } from './chance';
import { categoryPath } from './categories';
import { digitsOf, unitCode } from './codes';
import { dealsOf } from './deals';
import { type ProductLine, readLines } from './lines';
import type { ProductRecord, SashKey } from './records';
import { FEES, SPECIAL_CASES, type SpecialCase, specialCode, type SpecialCaseName } from './specialCases';
import { typicalSize } from './typicalSizes';

// The whole range, made once from the product lists.

const PROMOTIONS: SashKey[] = [
  'OnPromotion',
  'OnPromotion',
  'OnPromotion',
  'OnPromotion',
  'OnPromotion',
  'OnPromotion',
  'LastChance',
  'MyPrice',
  'OnlinePromotion',
  'Limited Offer',
];

/** Ends like a price on a shelf: R 46.99, R 1,299. */
const shelfPrice = (value: number): number => {
  // Below 10 the price goes to the nearest half less a cent, but not under 1: 7.30 gives 7.49.
  // Further down, 643 gives 644 and 1,310 gives 1,299.
  if (value < 10) return Math.max(1, Math.round(value * 2) / 2 - 0.01);
  if (value < 200) return Math.floor(value) + 0.99;
  return value < 1000 ? Math.round(value / 5) * 5 - 1 : Math.round(value / 50) * 50 - 1;
};

const promotionOf = (code: string, price: number): Pick<ProductRecord, 'promotionPrice' | 'sashes'> => {
  // A product in a deal gets no promotion of its own.
  if (dealsOf(code).length || chance(code, 'on promotion') > 0.22) return { sashes: [] };
  const promotionPrice = shelfPrice(price * (1 - between(code, 'discount', 10, 30) / 100));
  // Rounding can undo a discount: 1 less 20% is 0.80, which `shelfPrice` lifts back to 1. Such a
  // product stays at its regular price, without a sash.
  return promotionPrice < price ? { promotionPrice, sashes: [oneOf(code, 'sash', PROMOTIONS)] } : { sashes: [] };
};

/**
 * The cube keeps most counts low: a chance of 0.5 gives 8 reviews, 0.9 gives 44.
 */
const reviewsOf = (code: string): number =>
  chance(code, 'reviewed') < 0.2 ? 0 : Math.ceil(60 * chance(code, 'reviews') ** 3);

const cents = (value: number): number => Math.round(value * 100) / 100;

/** A product in another colour: its label takes the first colour where it would not be seen. */
const pictureOf = ({ picture }: ProductLine, colour: string): ProductRecord['picture'] => {
  // An empty colour, from a line without colours, falls back to the colour of the line's picture.
  const main = colour.toLowerCase() || picture.colour;
  return { ...picture, colour: main, accent: main === picture.accent ? picture.colour : picture.accent };
};

const productsOf = (line: ProductLine): ProductRecord[] => {
  const { department, caseOf } = line;
  const colours = line.colours.length ? line.colours : [''];
  // The second colour in its third size gets 1 * 10 + 2 + 1 = 13. An eleventh size would take the
  // number of the next colour's first.
  const forms = colours.flatMap((colour, c) =>
    line.sizes.map((size, s) => ({ colour, size, digits: digitsOf(department, line.number, c * 10 + s + 1) })),
  );
  const variants =
    forms.length < 2
      ? []
      : forms.map(({ colour, size, digits }) => ({
          code: unitCode(digits, 'EA'),
          names: colour && size.name ? [colour, `${colour}, ${size.name}`] : [colour || size.name],
        }));

  return forms.flatMap(({ colour, size, digits }) => {
    const code = unitCode(digits, 'EA');
    const units = caseOf
      ? [
          { key: 'each', code },
          { key: 'case', code: unitCode(digits, 'CS') },
        ]
      : [];
    const each: ProductRecord = {
      code,
      itemId: `70${digits}`,
      brand: line.brand,
      title: line.title,
      size: [colour, size.name].filter(Boolean).join(', '),
      inCase: 1,
      category: line.shelf,
      about: [line.about],
      model: line.model && [line.model, size.name.replace(/\D/g, '')].join(' ').trim(),
      features: line.features,
      classification: Object.fromEntries(
        categoryPath(line.shelf)
          .slice(1)
          .map(({ name }, i) => [i ? 'productType' : 'range', name]),
      ),
      dimensions: typicalSize(line.picture.kind, size.name),
      picture: pictureOf(line, colour),
      price: size.price,
      ...promotionOf(code, size.price),
      supply: 'plenty',
      variants,
      units,
      limit: line.limit ?? 0,
      liquor: department === 'B',
      tvLicence: line.shelf.startsWith('HA'),
      buyNow: size.price >= 300,
      fee: false,
      reviews: reviewsOf(code),
    };
    if (!caseOf) return [each];
    // The case keeps the variants, units, limit and `buyNow` of the single unit. Its price is 6%
    // under that of the loose units: 6 at 29.99 come to 169.14.
    const byTheCase: ProductRecord = {
      ...each,
      code: unitCode(digits, 'CS'),
      itemId: `71${digits}`,
      size: [colour, size.name ? `${caseOf} x ${size.name}` : `Case of ${caseOf}`].filter(Boolean).join(', '),
      inCase: caseOf,
      price: cents(size.price * caseOf * 0.94),
      promotionPrice: undefined,
      sashes: [],
      reviews: 0,
    };
    return [each, byTheCase];
  });
};

const products = new Map<string, ProductRecord>();
for (const product of readLines().flatMap(productsOf)) {
  // A clash stops the module from loading, rather than one product silently replacing another.
  if (products.has(product.code)) throw new Error(`Two products have the code ${product.code}`);
  products.set(product.code, product);
}
for (const name of Object.keys(SPECIAL_CASES) as SpecialCaseName[]) {
  const product = products.get(specialCode(name));
  if (!product) throw new Error(`The special case ${name} names no product`);
  const special: SpecialCase = SPECIAL_CASES[name];
  products.set(product.code, { ...product, ...special.change });
}
for (const fee of FEES) products.set(fee.code, fee);

/** What listings show, the most popular first. Cases are a choice on the page of their product. */
export const PRODUCTS: ProductRecord[] = [...products.values()]
  .filter(({ fee, inCase }) => !fee && inCase === 1)
  .map((product) => ({ product, popularity: chance(product.code, 'popularity') }))
  .sort((a, b) => b.popularity - a.popularity)
  .map(({ product }) => product);

/**
 * Finds cases and fees as well, which `PRODUCTS` leaves out.
 */
export const productOf = (code: string): ProductRecord | undefined => products.get(code);

const byItemId = new Map([...products.values()].map((product) => [product.itemId, product]));

export const productOfItemId = (itemId: string): ProductRecord | undefined => byItemId.get(itemId);
