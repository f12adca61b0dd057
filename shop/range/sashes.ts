import { between, chance } from './chance';
import { type DealRecord, dealsOf } from './deals';
import type { ProductRecord, SashKey } from './records';

// The promotional sashes of a product, as every server has to tell them.

export type Sash = {
  /** Key for the gateway, and for the commerce platform. */
  key: string;
  commerceKey: string;
  title: string;
  colour: string;
  /** The deal behind a "Bulkwise" sash. */
  deal?: DealRecord;
};

const SASHES: Record<SashKey, [title: string, colour: string]> = {
  OnPromotion: ['On Promotion', '#D40F7D'],
  OnlinePromotion: ['Online Promotion', '#E3810F'],
  LastChance: ['Last Chance', '#DC0E16'],
  BlackFriday: ['Black Friday', '#242424'],
  MyPrice: ['My Price', '#005227'],
  'Limited Offer': ['Limited Offer', '#008F45'],
  'Cyber Monday': ['Cyber Monday', '#005C7D'],
  PERKLY: ['Earn Perkly', '#404040'],
  RESTRICTEDSHOPPINGCAMPAIGN: ['Black Friday', '#242424'],
  OnlineExclusive: ['Online Only', '#E3810F'],
  OnlineOnly: ['Online Only', '#E3810F'],
  'Toy Fair Week': ['Toy Fair Week', '#6D3A91'],
};

const sashOf = (key: SashKey): Sash => {
  const [title, colour] = SASHES[key];
  // "OnlineOnly" is the one key that both servers write alike.
  return { key, commerceKey: key === 'OnlineOnly' ? key : key.replace(/ /g, '').toUpperCase(), title, colour };
};

export const isOnlineOnly = (product: ProductRecord): boolean =>
  product.sashes.some((key) => key === 'OnlineOnly' || key === 'OnlineExclusive');

/** In the order in which the servers list them: deals first. */
export const sashesOf = (product: ProductRecord): Sash[] => [
  ...dealsOf(product.code).map((deal) => ({
    key: 'BULKWISE',
    commerceKey: 'BULKWISE',
    title: 'Bulkwise',
    colour: '#93C840',
    deal,
  })),
  ...product.sashes.map(sashOf),
];

const DAY = 86_400_000;
const PROMOTION_DAYS = 14;
const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** The last day of a promotion. One that ends begins anew the next day, so that the shop never runs out of them. */
const promotionEnd = (code: string, now: number): { year: number; month: number; day: number } => {
  // Shops keep South African time, two hours ahead of UTC all year.
  const today = Math.floor((now + DAY / 12) / DAY);
  const shift = between(code, 'promotion end', 0, PROMOTION_DAYS - 1);
  const last = new Date((today + PROMOTION_DAYS - 1 - ((today + shift) % PROMOTION_DAYS)) * DAY);
  return { year: last.getUTCFullYear(), month: last.getUTCMonth() + 1, day: last.getUTCDate() };
};

const two = (value: number): string => String(value).padStart(2, '0');

/** Most ends are sent as "20261231", some as "2026-12-31T23:59:59". */
export const gatewayEndDate = (code: string, now: number): string => {
  const { year, month, day } = promotionEnd(code, now);
  return chance(code, 'dashes') < 0.2
    ? `${year}-${two(month)}-${two(day)}T23:59:59`
    : `${year}${two(month)}${two(day)}`;
};

export const compactEndDate = (code: string, now: number): string => {
  const { year, month, day } = promotionEnd(code, now);
  return `${year}${two(month)}${two(day)}`;
};

export const endDateText = (code: string, now: number): string => {
  const { year, month, day } = promotionEnd(code, now);
  return `${day} ${MONTHS[month - 1]} ${year}`;
};
