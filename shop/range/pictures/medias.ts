import { productOf } from '../range';
import { PICTURE_VIEWS, productPicture } from './productPicture';

// What lies under "/medias/": every picture of the shop, drawn in the size that its address names.

const SIZES = { least: 16, most: 1200 };

const productAt = (path: string): string | undefined => {
  const [, code = '', viewName, size] = /^products\/([\w]+)\/(\w+)-(\d+)\.svg$/.exec(path) ?? [];
  const product = productOf(code);
  const view = PICTURE_VIEWS.find((candidate) => candidate === viewName);
  const width = Number(size);
  if (!product || !view || width < SIZES.least || width > SIZES.most) return undefined;
  return productPicture(product, view, width);
};

/** The SVG text at a path such as "products/000000000000101001_EA/front-300.svg", or nothing for any other path. */
export const pictureAt = (path: string): string | undefined => productAt(path);
