/*
 * Composes the SVG for banners, categories and brands from product drawings, plain shapes and
 * text. Each picture is laid out in fixed units, and the size asked for goes to `picture`
 * separately, so one layout serves many sizes. `bannerPicture` chooses between two layouts by the
 * shape asked for; the other two choose a colour from the letters of their name, so it stays the
 * same each time without being stored.
 */
import { type BannerRecord } from '../banners';
import { productOf } from '../range';
import { fill, inkOn, linesOf, moved, oval, picture, rect, tone, words } from './kit';
import { productDrawing } from './productPicture';

// Pictures of pages: banners, round category pictures and the tiles of brands.

const backdrop = (id: string, [from, to]: [string, string], width: number, height: number): string =>
  `<defs><linearGradient id="${id}" x1="0" y1="0" x2="1" y2="0.6"><stop offset="0" stop-color="${from}"/>` +
  `<stop offset="1" stop-color="${to}"/></linearGradient></defs><rect width="${width}" height="${height}" fill="url(#${id})"/>`;

/**
 * The first product gets the first place and, through `reverse`, is painted last, in front of the
 * others. Unknown codes drop out before places are given, so those behind them move up.
 */
const products = (codes: readonly string[], places: readonly [x: number, y: number, scale: number][]): string =>
  codes
    .flatMap((code) => productOf(code) ?? [])
    .map((product, i) => {
      // A product beyond the last place gets a scale of 0.
      const [x, y, scale] = places[i] ?? [0, 0, 0];
      return moved(x, y, productDrawing(product), scale);
    })
    .reverse()
    .join('');

/**
 * A radius of 18, half the height, makes the ends round. The button is filled with the headline's
 * ink, so its own text needs an ink chosen against that.
 */
const button = (x: number, y: number, ink: string): string =>
  fill(rect(x, y, 122, 36, 18), ink) + words('Shop now', x + 61, y + 24, 100, { size: 18, colour: inkOn(ink) });

/** As wide as a page, or square where the width and height are alike. */
export const bannerPicture = (banner: BannerRecord, width: number, height: number): string => {
  const ink = inkOn(banner.colours[0]);
  const [, to] = banner.colours;
  // At 400 by 300 the limit is 420, so the square layout is used; at 760 by 365 it is 511 and the
  // wide one is. The square layout leaves out the smaller text and the button.
  if (width < height * 1.4) {
    return picture(
      width,
      height,
      '0 0 400 400',
      backdrop('back', banner.colours, 400, 400) +
        fill(oval(200, 292, 172), tone(to, 0.35)) +
        products(banner.products, [
          [92, 160, 0.56],
          [-8, 196, 0.46],
          [212, 196, 0.46],
        ]) +
        linesOf(banner.headline, 2)
          .map((row, i) => words(row, 200, 62 + i * 48, 360, { size: 46, colour: ink, weight: 'black' }))
          .join(''),
    );
  }
  const headline = linesOf(banner.headline, 2);
  const text = linesOf(banner.text, 2);
  // One row of headline starts at 88, two start at 64. What follows is placed by the number of
  // rows, so the text starts at 142 or 172 and the button moves down with it.
  const top = 112 - headline.length * 24;
  return picture(
    width,
    height,
    '0 0 760 365',
    backdrop('back', banner.colours, 760, 365) +
      fill(oval(590, 220, 210), tone(to, 0.35)) +
      products(banner.products, [
        [446, 66, 0.72],
        [346, 150, 0.5],
        [556, 146, 0.5],
      ]) +
      headline
        .map((row, i) => words(row, 36, top + i * 54, 350, { size: 52, colour: ink, weight: 'black', anchor: 'start' }))
        .join('') +
      text
        .map((row, i) =>
          words(row, 36, top + headline.length * 54 + i * 27, 320, {
            size: 22,
            colour: ink,
            weight: 'regular',
            anchor: 'start',
          }),
        )
        .join('') +
      button(36, top + headline.length * 54 + text.length * 27 + 6, ink),
  );
};

const TINTS = ['#fff3c4', '#e3f2e1', '#e2eefb', '#fde6dc', '#efe6f8', '#e0f4f2'];

/** A product of the category on a soft colour, to be cut round or square. */
export const categoryPicture = (code: string, size: number, productCode: string): string => {
  // The letter codes are added up: `AA` gives 130, which leaves 4 after division by 6 and so takes
  // the fifth tint. Adding or moving a tint recolours many categories.
  const tint = TINTS[[...code].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % TINTS.length] ?? '#ffffff';
  const product = productOf(productCode);
  return picture(
    size,
    size,
    '0 0 400 400',
    `<rect width="400" height="400" fill="${tint}"/>${product ? moved(48, 40, productDrawing(product), 0.76) : ''}`,
  );
};

const BRAND_COLOURS = ['#cf1f2e', '#1b2f5b', '#12837f', '#ee7b1a', '#2e8b45', '#6d3a91', '#1c1e21', '#1f66b8'];

export const brandPicture = (brand: string, size: number): string => {
  // `Uil` adds up to 298, which leaves 2 after division by 8: the third colour.
  const colour =
    BRAND_COLOURS[[...brand].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % BRAND_COLOURS.length] ?? '';
  // One row stands at y = 222; two stand at 188 and 250, around the middle of the plate.
  const rows = linesOf(brand, 2);
  return picture(
    size,
    size,
    '0 0 400 400',
    '<rect width="400" height="400" fill="#ffffff"/>' +
      fill(rect(30, 110, 340, 180, 36), colour, 'soft') +
      rows
        .map((row, i) =>
          words(row, 200, 222 - (rows.length - 1) * 34 + i * 62, 290, { size: 66, colour: '#ffffff', weight: 'black' }),
        )
        .join(''),
  );
};
