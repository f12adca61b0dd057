import type { ProductRecord } from '../records';
import { APPLIANCES } from './appliances';
import { ELECTRONICS } from './electronics';
import { colourOf, definitionsFor, type Drawing, faded, line, moved, tone, words } from './kit';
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

export const PICTURE_KINDS = Object.keys(KINDS);

export type PictureView = 'front' | 'close' | 'scene' | 'measures';

export const PICTURE_VIEWS: PictureView[] = ['front', 'close', 'scene', 'measures'];

const svg = (size: number, viewBox: string, content: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="${viewBox}">` +
  `${definitionsFor(content)}${content}</svg>`;

const background = (colour: string): string => `<rect width="400" height="400" fill="${colour}"/>`;

const measures = (product: ProductRecord): string => {
  const { height, width } = product.dimensions;
  const text = { size: 17, colour: '#3a3f45', weight: 600 };
  return (
    line('M372 60v280M364 60h16M364 340h16M70 376h260M70 368v16M330 368v16', '#8d939b', 2) +
    `<g transform="rotate(90 366 200)">${words(`${height} cm`, 366, 196, 120, text)}</g>` +
    words(`${width} cm`, 200, 366, 120, text)
  );
};

/** The drawing of a product as SVG text, or nothing for a product that was never photographed. */
export const productPicture = (product: ProductRecord, view: PictureView = 'front', size = 400): string | undefined => {
  const spec = product.picture;
  if (!spec) return undefined;
  const draw = KINDS[spec.kind];
  if (!draw) throw new Error(`No picture of kind "${spec.kind}" for ${product.code}`);
  const drawing = draw({
    colour: colourOf(spec.colour),
    accent: colourOf(spec.accent),
    brand: product.brand,
    title: product.title,
    size: product.size,
  });
  switch (view) {
    case 'front':
      return svg(size, '0 0 400 400', background('#ffffff') + drawing);
    case 'close':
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
      return svg(size, '0 0 400 400', background('#ffffff') + moved(36, 36, drawing, 0.8) + measures(product));
  }
};
