import { FIXED_BUNDLE_PROMOTION } from '@/product/fixedBundle';
import type { AppliedProductPromotion, CartResponse, ConsumedEntry, InvalidCartModification } from './records';

type Deals = (AppliedProductPromotion | undefined)[];

/**
 * Shows each deal once, with how many copies the trolley earns, and on each line the units outside deals.
 * Changes the response in place; places of folded deals stay in the list, since flags of the trolley page go by
 * position. Running again on the same response changes nothing more.
 */
export function regroupBundles(response: CartResponse): void {
  const deals = response.cart?.appliedProductPromotions;
  if (!deals?.length) return;
  if (deals.length >= 2) mergeDuplicates(deals);
  countUnitsOutsideDeals(response, deals);
  foldCopies(deals);
}

const consumedBy = (deal: AppliedProductPromotion | undefined): ConsumedEntry[] => deal?.consumedEntries ?? [];

/** Within a deal, one consumed entry for each product. */
function mergeDuplicates(deals: Deals) {
  deals.forEach((deal, place) => {
    if (!deal?.consumedEntries) {
      deals[place] = undefined;
      return;
    }
    const kept = new Map<string, ConsumedEntry>();
    for (const entry of deal.consumedEntries) {
      const price = entry.quantity * (entry.adjustedUnitPrice ?? 0);
      const first = kept.get(entry.productCode);
      if (first) {
        first.quantity += entry.quantity;
        first.adjustedEntryPrice = (first.adjustedEntryPrice ?? 0) + price;
      } else {
        entry.adjustedEntryPrice ??= price;
        kept.set(entry.productCode, entry);
      }
    }
    deal.consumedEntries = [...kept.values()];
  });
}

/**
 * The products of fixed bundles that can't be sold as they are: one of them was refused or changed. A bundle that lacks
 * a TV licence stays together, whatever else is wrong with it: the licence can still be added.
 */
export function getInvalidEntriesList(
  modifications: readonly InvalidCartModification[] = [],
  deals: readonly (AppliedProductPromotion | undefined)[] = [],
): string[] {
  const codeOf = ({ value }: InvalidCartModification) => value?.entry?.product?.code;
  const invalid = modifications.map(codeOf);
  const unlicensed = modifications.filter(({ value }) => value?.statusCode === 'noTvLicence').map(codeOf);
  return deals
    .filter((deal) => deal?.promotion?.promotionType === FIXED_BUNDLE_PROMOTION)
    .map((deal) => consumedBy(deal).map(({ productCode }) => productCode))
    .filter((codes) => codes.some((code) => invalid.includes(code)) && !codes.some((code) => unlicensed.includes(code)))
    .flat();
}

function countUnitsOutsideDeals(response: CartResponse, deals: Deals) {
  const consumed = deals.flatMap(consumedBy);
  if (consumed.length === 0) return;
  const invalid = getInvalidEntriesList(response.invalidCartModifications, deals);
  for (const entry of response.cart?.entries ?? []) {
    const { code } = entry.product;
    const own = consumed.filter(({ productCode }) => productCode === code);
    entry.prodCheck = own.length === 0;
    if (own.length === 0) continue;
    entry.trueQuantity ??= entry.quantity;
    const inDeals = invalid.includes(code) ? 0 : own.reduce((sum, { quantity }) => sum + quantity, 0);
    entry.quantity = entry.trueQuantity - inDeals;
  }
}

/**
 * The first copy of a deal takes up the units of the others, whose places are emptied. Where the shopper chooses the
 * products, each copy can consume others, at a price of its own.
 */
function foldCopies(deals: Deals) {
  deals.forEach((deal, place) => {
    if (!deal) return;
    for (let later = place + 1; later < deals.length; later += 1) {
      const copy = deals[later];
      if (!copy || copy.promotion?.code !== deal.promotion?.code) continue;
      for (const consumed of consumedBy(copy)) {
        const entry = consumedBy(deal).find(({ productCode }) => productCode === consumed.productCode);
        if (entry) takeUp(entry, consumed);
        else deal.consumedEntries?.push({ ...consumed });
      }
      deal.bundle = (deal.bundle ?? 1) + 1;
      deals[later] = undefined;
    }
  });
}

function takeUp(entry: ConsumedEntry, { quantity, adjustedUnitPrice }: ConsumedEntry) {
  const units = entry.quantity + quantity;
  if (entry.adjustedUnitPrice !== adjustedUnitPrice) {
    const price = entry.quantity * (entry.adjustedUnitPrice ?? 0) + quantity * (adjustedUnitPrice ?? 0);
    entry.adjustedUnitPrice = price / units;
  }
  entry.quantity = units;
}
