/*
 * Checks the shop's made-up range as a whole: shelves, pictures, deals, special cases, banners and
 * stores have to agree with one another. Most checks walk the real lists, so a new product, deal
 * or banner is covered without a new test. Only the picture sizes and types go through a running
 * shop; the rest calls the functions directly.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { earnedDeals, priceAt } from '../pricing';
import { createShop } from '../server';
import { BANNERS } from './banners';
import { CATEGORY_TREE, categoryOf } from './categories';
import { DEALS } from './deals';
import { drawingAt } from './pictures/medias';
import { PICTURE_VIEWS, productPicture } from './pictures/productPicture';
import { productOf, PRODUCTS } from './range';
import { SPECIAL_CASES, specialCode, type SpecialCaseName } from './specialCases';
import { nearestStore, storeOrFallback } from './stores';

const store = storeOrFallback('T10');

it('fills every shelf of every department', () => {
  // Department `P` is left out of this check only; the category of every product is still looked
  // up below.
  const shelves = CATEGORY_TREE.filter(({ code }) => code !== 'P').flatMap(({ children }) =>
    children.flatMap((aisle) => aisle.children),
  );
  // Comparing the leftovers with an empty list makes a failure print the shelves or products at
  // fault.
  expect(shelves.filter(({ code }) => !PRODUCTS.some(({ category }) => category === code))).toEqual([]);
  expect(PRODUCTS.filter(({ category }) => !categoryOf(category))).toEqual([]);
});

it('draws every product from every side, as sound SVG of a few kilobytes', () => {
  for (const product of PRODUCTS.filter(({ picture }) => picture)) {
    for (const view of PICTURE_VIEWS) {
      // A missing picture becomes an empty string, which then fails the `</svg>` check.
      const picture = productPicture(product, view) ?? '';
      // With the four known entities removed, an `&` that remains was not escaped.
      const bare = picture.replace(/&(amp|lt|gt|quot);/g, '');
      if (!picture.endsWith('</svg>') || /NaN|undefined|&/.test(bare) || picture.length > 20_000) {
        throw new Error(`${product.code} ${view}: ${picture.length} characters`);
      }
    }
  }
});

it.each([
  ['banners/braai/wide-760x365.webp', true],
  ['categories/PAA/round-124.webp', true],
  ['brands/smoke-coals/logo-200.webp', true],
  [`products/${specialCode('units')}/front-300.webp`, true],
  [`products/${specialCode('noPicture')}/front-300.webp`, false],
  [`products/${specialCode('units')}/front-9999.webp`, false],
  ['banners/constructor/wide-760x365.webp', false],
  ['../package.json', false],
])('knows whether there is a picture at %s', (path, there) => {
  expect(drawingAt(path) !== undefined).toBe(there);
});

it('sends pictures that cost a shopper little', async () => {
  const shop = createShop();
  const { statusCode, headers, rawPayload } = await shop.inject(
    `/medias/products/${specialCode('units')}/front-360.webp`,
  );
  expect([statusCode, headers['content-type']]).toEqual([200, 'image/webp']);
  expect(rawPayload.length).toBeLessThan(12_000);
  expect((await shop.inject('/medias/products/nothing/front-360.webp')).statusCode).toBe(404);
  await shop.close();
});

it('offers only deals that save, with products that exist', () => {
  for (const deal of DEALS) {
    // The cheapest units that make one deal.
    const choice = deal.products.map(({ code, quantity }) => ({ product: productOf(code)!, quantity }));
    // `sort` works in place, so a copy is sorted and `choice` keeps the order of the deal.
    const [cheapest] = [...choice].sort(
      (a, b) => priceAt(a.product, store).selling - priceAt(b.product, store).selling,
    );
    // A bundle needs all its products in their quantities; any other kind is met by `count` units
    // of the cheapest one.
    const lines = deal.kind === 'bundle' ? choice : [{ product: cheapest!.product, quantity: deal.count }];
    // The code stands on both sides so that a failure names the deal.
    expect([deal.code, earnedDeals(lines, store, [deal]).length]).toEqual([deal.code, 1]);
  }
});

it('has a product for every special case and a product for every banner', () => {
  const readme = readFileSync(join(__dirname, '..', 'README.md'), 'utf8');
  for (const name of Object.keys(SPECIAL_CASES) as SpecialCaseName[]) {
    // `.` does not match a line break, so name and code must stand on the same line of the README,
    // both in backticks.
    expect(productOf(specialCode(name))).toBeDefined();
    // Testers look them up there.
    expect(readme).toMatch(new RegExp(`\`${name}\` .*\`${specialCode(name)}\``));
  }
  for (const { products } of Object.values(BANNERS)) {
    for (const code of products) expect(productOf(code)).toBeDefined();
  }
});

it('finds the nearest store', () => {
  expect(nearestStore({ latitude: -33.92, longitude: 18.42 }).code).toBe('T20');
  expect(nearestStore({ latitude: -26.1, longitude: 28.06 }).code).toBe('T10');
});
