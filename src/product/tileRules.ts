import { isTvLicenceFee } from './tvLicenceProducts';
import { IMAGES } from '@/platform/images';
import type { Picture } from '@/ui/DefaultImage';
import type { ProductSummary, StockLevel } from './productSummary';

const isInStock = (level: StockLevel | null | undefined) =>
  ['lowstock', 'instock'].includes(level?.stockLevelStatus?.toLowerCase() ?? '') ||
  (typeof level?.stock === 'number' && level.stock > 0);

export function inStock(item: ProductSummary | undefined): boolean {
  if (!item?.shopable) return false;
  return isInStock(item.regionStock === undefined ? item.stock : item.regionStock);
}

export function shownName({ formattedProductName, displayName, name }: ProductSummary): string {
  return removeEmptyBrackets(formattedProductName ?? displayName ?? name);
}

/** Names made of parts keep the brackets of a part that is missing. */
export function removeEmptyBrackets(name: string | undefined): string {
  return (name ?? '').replace('()', '').trim();
}

export interface Amount {
  rand: string;
  /** Two digits; absent for a round amount. */
  cents?: string;
}

/** An amount as the server writes it ("R1299.5", "R 45.00"), in its two shown parts. */
export function amountOf(text: string | undefined): Amount {
  const [whole = '', cents] = (text ?? '').split('.');
  return { rand: whole.slice(1).trim() || 'N/A', cents: centsOf(cents) };
}

function centsOf(digits: string | undefined): string | undefined {
  const cents = digits?.padEnd(2, '0');
  return cents === '00' ? undefined : cents;
}

/** The regular price, where it is another than the current one. */
export function wasPriceOf({ price }: ProductSummary): Amount | undefined {
  const regular = price?.originalPriceValue;
  if (regular == null || regular === price?.value) return undefined;
  return { rand: String(Math.trunc(regular)), cents: centsOf(price?.formattedOriginalValue?.split('.')[1]) };
}

const promotionKeyOf = ({ sashOverlay }: ProductSummary) =>
  (sashOverlay?.promotion ?? '').replaceAll(' ', '').toLowerCase();

const ON_PROMOTION = 'onpromotion';

/** The text of the sash over the picture; none, no sash. `intelligent` is the flag "isIntelligentSashEnabled". */
export function sashTextOf(item: ProductSummary, intelligent: boolean): string | undefined {
  const { sashOverlay, savingsPrice } = item;
  if (!sashOverlay || sashOverlay.title === 'Online Only') return undefined;
  if (intelligent) return sashOverlay.sashTitle;
  if (promotionKeyOf(item) !== ON_PROMOTION) return sashOverlay.title;
  if (savingsPrice?.value == null) return undefined;
  return savingsPrice.value === 0 ? sashOverlay.title : `Save R ${savingsPrice.value.toFixed(2)}`;
}

/** What the shopper saves, in rand, where the sash does not tell it. */
export function savingOf(item: ProductSummary): string | undefined {
  const key = promotionKeyOf(item);
  return key && key !== ON_PROMOTION && item.savingsPrice?.value ? item.savingsPrice.value.toFixed(2) : undefined;
}

/** The message of a "Bulkwise" deal; undefined when the product is in none. */
export function dealMessageOf(item: ProductSummary, intelligent: boolean): string | undefined {
  return intelligent && promotionKeyOf(item).includes('bulkwise') ? (item.sashOverlay?.message ?? '') : undefined;
}

export function ratingOf({ averageOverallRating: average, totalReviewCount: count }: ProductSummary) {
  if (typeof average !== 'number' || typeof count !== 'number' || !(average > 0 || count > 0)) return undefined;
  return `${Number.isInteger(average) ? average : average.toFixed(1)}(${count})`;
}

/** More than one selling unit: the shopper chooses on the product's page. */
export function hasUnitsToChoose({ alternateUnitOfMeasure }: ProductSummary): boolean {
  return (alternateUnitOfMeasure?.entry?.length ?? 0) > 1;
}

/** `newTvLicence` is the flag "isNewTvLicenseEnabled". */
export function pictureOf({ code, images }: ProductSummary, newTvLicence: boolean): Picture {
  if (newTvLicence && isTvLicenceFee(code)) return IMAGES.LINK_TV_LICENCE.TVLicenseImage;
  return { uri: images?.at(-1)?.url ?? '' };
}
