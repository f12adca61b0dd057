import type { AppliedProductPromotion, CartEntry, ConsumedEntry, InvalidCartModification } from '@/cart/records';
import { FIXED_BUNDLE_PROMOTION } from '../fixedBundle';

// What a deal in the trolley costs, and what its card there shows. A deal goes by its first product.

/** 1: what the deal costs, a whole number or a text with cents. 2: what it saves. */
export function getPrice(promo: AppliedProductPromotion | undefined, mode: 1): number | string;
export function getPrice(promo: AppliedProductPromotion | undefined, mode: 2): string;
export function getPrice(promo: AppliedProductPromotion | undefined, mode: number): number | string | undefined;
export function getPrice(promo: AppliedProductPromotion | undefined, mode: number): number | string | undefined {
  let deal = 0;
  let full = 0;
  for (const { quantity, unitPrice = 0, adjustedUnitPrice = 0, adjustedEntryPrice } of promo?.consumedEntries ?? []) {
    full += quantity * unitPrice;
    // Of a deal that the trolley earns several times, the entry's price covers the first only.
    deal += (!promo?.bundle && adjustedEntryPrice) || quantity * adjustedUnitPrice;
  }
  if (mode === 1) return deal % 1 === 0 ? deal : deal.toFixed(2);
  return mode === 2 ? (full - deal).toFixed(2) : undefined;
}

export const setQuantity = (consumed: readonly ConsumedEntry[]) =>
  consumed.reduce((count, { quantity }) => count + quantity, 0);

export const checkBundleDeal = (promo: AppliedProductPromotion | undefined) =>
  promo?.promotion?.promotionType === FIXED_BUNDLE_PROMOTION;

export const checkInvalidEntries = (
  consumed: readonly ConsumedEntry[],
  modifications: readonly InvalidCartModification[],
) => modifications.some(({ value }) => consumed.some(({ productCode }) => productCode === value?.entry?.product?.code));

export const checkTVLicenceRequired = (
  consumed: readonly ConsumedEntry[],
  modifications: readonly InvalidCartModification[],
) =>
  checkInvalidEntries(
    consumed,
    modifications.filter(({ value }) => value?.statusCode === 'noTvLicence'),
  );

const entriesOf = (entries: readonly CartEntry[], code: string | undefined) =>
  entries.filter(({ product }) => product.code === code);

export function getSashInfo(entries: readonly CartEntry[], code: string | undefined) {
  const [entry] = entriesOf(entries, code);
  if (!entry) return undefined;
  const { sashColour: colour, sashTitle: title, message, promotion } = entry.product.sashOverlay ?? {};
  return { colour, title, message, promotion };
}

export function getFulfilmentDetails(entries: readonly CartEntry[], code: string | undefined) {
  const {
    forCollection = false,
    forDelivery = false,
    fulfilmentDurationDescription = '',
  } = entriesOf(entries, code)[0]?.product ?? {};
  return { forCollection, forDelivery, fulfilmentDurationDescription };
}

const picturesOf = (entries: readonly CartEntry[], code: string | undefined) =>
  entriesOf(entries, code).flatMap(({ product }) => product.images?.[0]?.url ?? []);

export const getProductImage = (entries: readonly CartEntry[], code: string | undefined) =>
  picturesOf(entries, code)[0];

export const getProductName = (entries: readonly CartEntry[], code: string | undefined) =>
  entriesOf(entries, code)[0]?.product.name ?? '';

/** The pictures of all products but the first. */
export const getImages = (consumed: readonly ConsumedEntry[], entries: readonly CartEntry[]) =>
  consumed.slice(1).flatMap(({ productCode }) => picturesOf(entries, productCode));
