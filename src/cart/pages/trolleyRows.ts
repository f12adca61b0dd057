import { TV_LICENCE_FEE_PRODUCT_CODE } from '@/product/tvLicenceProducts';
import { getProductSashColor, getProductTitle, isOnlineOnlySash } from '@/product/sashes';
import { colours } from '@/ui/theme';
import { wholeQuantity } from '../cartEntries';
import { getInvalidEntriesList } from '../regroupBundles';
import type { AppliedProductPromotion, CartEntry, CartEntryProduct, CartRecord, CartResponse } from '../records';

/** A line, or what deals have left over of one. */
export type RowKind = 'ordinary' | 'remainder';

export interface TrolleyRow {
  entry: CartEntry;
  kind: RowKind;
  /** The line's name for as long as it lives: its number changes when another line goes. */
  key: string;
}

/** What the shopper wants a row to show, and the row as it was when they tapped. */
export interface TappedRow {
  row: TrolleyRow;
  quantity: number;
}

const unitsInDeals = (entry: CartEntry): number => wholeQuantity(entry) - entry.quantity;

/** All units that the line is to have: a deal made since the tap takes up single ones, one that has gone leaves none. */
export const unitsMeant = ({ row, quantity }: TappedRow, now: CartEntry): number =>
  quantity + Math.min(unitsInDeals(row.entry), unitsInDeals(now));

/** How many of them lie outside deals. */
export const unitsShown = (tapped: TappedRow, now: CartEntry): number =>
  Math.max(0, unitsMeant(tapped, now) - unitsInDeals(now));

/** A product can have several lines. */
export function lineKey(entries: readonly CartEntry[], entry: CartEntry): string {
  const { code } = entry.product;
  return `item-${code}-${entries.filter(({ product }) => product.code === code).indexOf(entry)}`;
}

/** The deals with their places; those that were folded into another one have left theirs empty. */
export function dealsOf({ cart }: CartResponse): { deal: AppliedProductPromotion; place: number }[] {
  return (cart?.appliedProductPromotions ?? []).flatMap((deal, place) => (deal ? [{ deal, place }] : []));
}

export function rowsOf(response: CartResponse, isNewTvLicenseEnabled: boolean): TrolleyRow[] {
  const { entries = [], appliedProductPromotions: deals = [] } = response.cart ?? {};
  const brokenBundles = getInvalidEntriesList(response.invalidCartModifications, deals);
  const kindOf = (entry: CartEntry): RowKind | undefined => {
    const { product, quantity, basePrice, prodCheck, trueQuantity } = entry;
    const isFee = product.code === TV_LICENCE_FEE_PRODUCT_CODE;
    if (basePrice?.value === 0) return undefined;
    if (deals.length === 0) return isFee && !isNewTvLicenseEnabled ? undefined : 'ordinary';
    if (isFee) return undefined;
    if (prodCheck || trueQuantity === undefined || brokenBundles.includes(product.code)) return 'ordinary';
    return quantity > 0 ? 'remainder' : undefined;
  };
  return entries.flatMap((entry) => {
    const kind = kindOf(entry);
    return kind ? [{ entry, kind, key: lineKey(entries, entry) }] : [];
  });
}

export interface Sash {
  title?: string;
  colour?: string;
}

export function sashOf(product: CartEntryProduct, isIntelligentSashEnabled: boolean): Sash {
  const { sashOverlay } = product;
  if (isIntelligentSashEnabled) return { title: sashOverlay?.sashTitle, colour: sashOverlay?.sashColour };
  if (!sashOverlay || isOnlineOnlySash(sashOverlay.promotion)) return { title: '', colour: colours.surface };
  return {
    title: getProductTitle(product) ?? sashOverlay.title,
    colour: getProductSashColor(product) ?? sashOverlay.sashColour,
  };
}

/** The lines that a deal consumed when the shopper saw it, each with what is left of it when the deal goes. */
export function linesWithoutDeal(
  { appliedProductPromotions = [], entries = [] }: CartRecord = {},
  { promotion, consumedEntries = [] }: AppliedProductPromotion,
): { entryNumber: number; quantity: number }[] {
  if (!appliedProductPromotions.some((applied) => applied && applied.promotion?.code === promotion?.code)) return [];
  const consumed = new Map<string, number>();
  for (const { productCode, quantity } of consumedEntries) {
    consumed.set(productCode, (consumed.get(productCode) ?? 0) + quantity);
  }
  return entries.flatMap((entry) => {
    const left = consumed.get(entry.product.code) ?? 0;
    const taken = Math.min(left, wholeQuantity(entry));
    consumed.set(entry.product.code, left - taken);
    return taken > 0 ? [{ entryNumber: entry.entryNumber, quantity: wholeQuantity(entry) - taken }] : [];
  });
}
