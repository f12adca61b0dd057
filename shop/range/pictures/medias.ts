/*
 * Turns a picture's path into SVG text and builds the addresses that lead to such paths.
 * `drawingAt` splits the path, checks group and size, and hands over to that group's entry in
 * `DRAWINGS`, which gives nothing for an unknown name. The address functions must keep to the
 * pattern `drawingAt` reads, and brands pass through `slug` on both ways.
 */
import { BANNERS, type BannerName } from '../banners';
import { categoryOf, PROMOTED_DEPARTMENTS } from '../categories';
import { productOf, PRODUCTS } from '../range';
import { bannerPicture, brandPicture, categoryPicture } from './bannerPicture';
import { PICTURE_VIEWS, productPicture } from './productPicture';

// What lies under "/medias/": every picture of the shop, drawn in the size that its address names.

const LARGEST = 1600;

/**
 * `slug` can be called above its place only because it is a function declaration. Of brands with
 * equal slugs the last one stays.
 */
const BRANDS = new Map(PRODUCTS.map(({ brand }) => [slug(brand), brand]));

/** "Smoke & Coals" becomes "smoke-coals". */
function slug(text: string): string {
  // NFD splits "é" into "e" and a mark, so the letter survives; lower case must come before the
  // last step, or capitals would become hyphens.
  return text
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-');
}

/** The first product of a category's list stands for it. */
const categoryProduct = (code: string): string | undefined => {
  const departments = PROMOTED_DEPARTMENTS[code] ?? '';
  // Sorting makes the choice independent of the order of `PRODUCTS`; an empty list gives
  // undefined.
  return PRODUCTS.filter(
    ({ category, picture }) =>
      picture && (departments ? departments.includes(category.charAt(0)) : category.startsWith(code)),
  )
    .map((product) => product.code)
    .sort()[0];
};

type Draw = (name: string, width: number, height: number, view: string) => string | undefined;

const DRAWINGS: Record<string, Draw> = {
  products: (code, width, _height, viewName) => {
    const product = productOf(code);
    const view = PICTURE_VIEWS.find((candidate) => candidate === viewName);
    return product && view && productPicture(product, view, width);
  },
  banners: (name, width, height) => {
    // Keeps inherited names such as "constructor" from counting as banners.
    const banner = Object.hasOwn(BANNERS, name) ? BANNERS[name as BannerName] : undefined;
    return banner && bannerPicture(banner, width, height);
  },
  categories: (code, width) => {
    const product = categoryOf(code) && categoryProduct(code);
    return product && categoryPicture(code, width, product);
  },
  brands: (name, width) => {
    const brand = BRANDS.get(name);
    return brand && brandPicture(brand, width);
  },
};

/**
 * The drawing, as SVG text, at a path below "/medias/", or nothing where there is no picture:
 * "products/CODE/front-360.webp", "banners/braai/wide-760x365.webp", "categories/KAA/round-124.webp", "brands/vuna/logo-200.webp".
 */
export const drawingAt = (path: string): string | undefined => {
  // A single number means a square: "front-360" gives 360 by 360. Without a match all parts are
  // empty, and the checks below refuse them.
  const [, group = '', name = '', view = '', width = '', height = width] =
    /^(\w+)\/([\w-]+)\/([a-z]+)-(\d{1,4})(?:x(\d{1,4}))?\.webp$/.exec(path) ?? [];
  const sizes = [Number(width), Number(height)];
  if (!Object.hasOwn(DRAWINGS, group) || sizes.some((size) => size < 1 || size > LARGEST)) return undefined;
  return DRAWINGS[group]?.(name, Number(width), Number(height), view);
};

export const bannerAddress = (origin: string, name: BannerName, shape: 'wide' | 'square'): string =>
  `${origin}/medias/banners/${name}/${shape}-${shape === 'wide' ? '760x365' : '360x360'}.webp`;

export const categoryAddress = (origin: string, code: string): string =>
  `${origin}/medias/categories/${code}/round-124.webp`;

export const brandAddress = (origin: string, brand: string): string =>
  `${origin}/medias/brands/${slug(brand)}/logo-200.webp`;
