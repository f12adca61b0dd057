import { cents } from '../../pricing';
import type { PictureView } from '../pictures/productPicture';
import type { ProductRecord } from '../records';
import type { StoreRecord } from '../stores';

/** For whom and when a reply is written. */
export interface Asked {
  store: StoreRecord;
  /** The shop's clock. */
  now: number;
  /** Address of the shop as the app reaches it, for pictures: "http://host:port". */
  origin: string;
  /** Units of a product that the store has sold since the shop began. */
  sold?: (productCode: string) => number;
}

export interface Money {
  currencyIso: 'ZAR';
  value: number;
  formattedValue: string;
}

/** "R1299.00": how product records write an amount. */
export function money(amount: number): Money {
  const value = cents(amount);
  return { currencyIso: 'ZAR', value, formattedValue: `R${value.toFixed(2)}` };
}

/** "R1,299.00": how trolleys and orders write an amount. */
export function groupedMoney(amount: number): Money {
  const plain = money(amount);
  return { ...plain, formattedValue: plain.formattedValue.replace(/(?<=\d)(?=(\d{3})+\.)/g, ',') };
}

/** Pictures keep the same address for as long as the shop runs, so that an app can keep them. */
export function pictureAddress(origin: string, product: ProductRecord, view: PictureView, size: number): string {
  return `${origin}/medias/products/${product.code}/${view}-${size}.webp`;
}

/** "Vuna Baked Beans (410 g)". A product without sizes leaves its brackets empty, as the stock system does. */
export function bracketedName({ brand, title, size }: ProductRecord): string {
  return `${brand} ${title} (${size})`;
}

/** "Vuna | Baked Beans | 410 g". */
export function barredName({ brand, title, size }: ProductRecord): string {
  return [brand, title, size || '()'].join(' | ');
}

export function plainName({ brand, title, size }: ProductRecord): string {
  return [brand, title, size].filter(Boolean).join(' ');
}

const ESCAPES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };

export function descriptionOf(product: ProductRecord): string {
  return product.about
    .map((text) => `<p>${text.replace(/[&<>]/g, (letter) => ESCAPES[letter] ?? letter)}</p>`)
    .join('\n\n');
}

/** Working days until a parcel is there. */
export function deliveryDays(product: ProductRecord, store: StoreRecord): string {
  if (product.seller) return '5 - 7 working days';
  return store.region === 'ZA-GP' ? '1 - 2 working days' : '2 - 4 working days';
}
