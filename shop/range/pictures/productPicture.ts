/*
 * Turns a product record into SVG text by looking up its kind among the merged catalogues.
 * `productDrawing` makes the bare artwork, once or as a filled tray, and `productPicture` frames
 * that same string for the requested view. Where two catalogues share a key, the one spread later
 * wins.
 */
import type { ProductRecord } from '../records';
import { APPLIANCES } from './appliances';
import { ELECTRONICS } from './electronics';
import { colourOf, type Drawing, faded, fill, ground, line, moved, picture, type TextStyle, tone, words } from './kit';
import { HOME } from './home';
import { OUTDOORS } from './outdoors';
import { PACKS } from './packs';
import { WORKSHOP } from './workshop';

// Pictures of products, drawn when they are asked for. An address names the size in which a picture is shown,
// so that the same drawing serves tiles and galleries.

const KINDS: Record<string, Drawing> = {
  ...PACKS,
  ...APPLIANCES,
  ...ELECTRONICS,
  ...HOME,
  ...OUTDOORS,
  ...WORKSHOP,
};

export type PictureView = 'front' | 'close' | 'scene' | 'measures';

/**
 * The type does not force this list to be complete, so a new view must be added here as well as to
 * the union.
 */
export const PICTURE_VIEWS: PictureView[] = ['front', 'close', 'scene', 'measures'];

const svg = (size: number, viewBox: string, content: string): string => picture(size, size, viewBox, content);

const background = (colour: string): string => `<rect width="400" height="400" fill="${colour}"/>`;

const measures = (product: ProductRecord): string => {
  // Only the figures come from the product; the measuring lines have fixed lengths and are not to
  // scale.
  const { height, width } = product.dimensions;
  const text: TextStyle = { size: 17, colour: '#3a3f45' };
  return (
    line('M372 60v280M364 60h16M364 340h16M70 376h260M70 368v16M330 368v16', '#8d939b', 2) +
    `<g transform="rotate(90 366 200)">${words(`${height} cm`, 366, 196, 120, text)}</g>` +
    words(`${width} cm`, 200, 366, 120, text)
  );
};

/** A case is a tray with a few of them. */
const tray = (drawing: string, colour: string, count: string): string =>
  ground(200, 352, 360) +
  moved(14, 60, drawing, 0.5) +
  moved(100, 50, drawing, 0.5) +
  moved(186, 60, drawing, 0.5) +
  moved(56, 108, drawing, 0.55) +
  moved(128, 108, drawing, 0.55) +
  fill('M26 262h348l-14 82q-1 6 -8 6h-304q-7 0 -8 -6z', '#c9a26d', 'down') +
  fill('M26 262h348l-2 12h-344z', '#b58d58') +
  words(count, 200, 322, 260, { size: 34, colour });

/** The product alone, without a background. */
export const productDrawing = (product: ProductRecord): string => {
  const spec = product.picture;
  if (!spec) return '';
  const draw = KINDS[spec.kind];
  // A kind without a drawing stops with an error, unlike a product without a picture.
  if (!draw) throw new Error(`No picture of kind "${spec.kind}" for ${product.code}`);
  const one = (size: string): string =>
    draw({
      colour: colourOf(spec.colour),
      accent: colourOf(spec.accent),
      brand: product.brand,
      title: product.title,
      size,
    });
  // Any count other than 1 gives a tray, with the size written on its front instead of on the
  // packs.
  if (product.inCase === 1) return one(product.size);
  return tray(one(''), '#3f2a14', product.size);
};

/** The drawing of a product as SVG text, or nothing for a product that was never photographed. */
export const productPicture = (product: ProductRecord, view: PictureView = 'front', size = 400): string | undefined => {
  const spec = product.picture;
  if (!spec) return undefined;
  const drawing = productDrawing(product);
  // There is no default case: a new view left out here would give undefined, just like a product
  // without a picture.
  switch (view) {
    case 'front':
      return svg(size, '0 0 400 400', background('#ffffff') + drawing);
    case 'close':
      // Crops to the square from (80, 110) to (310, 340); nothing is redrawn.
      return svg(size, '80 110 230 230', background('#ffffff') + drawing);
    case 'scene': {
      const tint = tone(colourOf(spec.accent), 0.78);
      return svg(
        size,
        '0 0 400 400',
        background(tint) +
          `<path d="M0 318h400v82h-400z" fill="${tone(tint, 0.45)}"/>` +
          faded(0.96, moved(8, 78, drawing, 0.66)) +
          moved(112, 60, drawing, 0.78),
      );
    }
    case 'measures':
      // At 0.8 the drawing's square ends at 36 + 320 = 356, clear of the measuring lines from 364.
      return svg(size, '0 0 400 400', background('#ffffff') + moved(36, 36, drawing, 0.8) + measures(product));
  }
};
