import type { ConsumedEntry } from '@/cart/records';
import { type BulkwiseDeal, type BulkwiseDealProduct, FIXED_BUNDLE_PROMOTION } from './records';

/**
 * Where a fixed bundle's units of each product stand: the gateway's deals and the commerce platform's
 * have them in different fields. "isNewOffersPageEnabled" says which server the deals come from.
 */
export type DealSource = 'gateway' | 'commerce';

/** Units in the trolley that a deal there has taken up. */
export type DealEntry = Pick<ConsumedEntry, 'productCode' | 'quantity'>;

const NOTHING = 'R 0.00';

export const isFixedBundle = ({ promotionType }: BulkwiseDeal) => promotionType === FIXED_BUNDLE_PROMOTION;

export function unitsPerBundle(
  product: Pick<BulkwiseDealProduct, 'itemQuantity' | 'promotionData'>,
  source: DealSource,
): number {
  return (source === 'gateway' ? product.itemQuantity : product.promotionData?.requiredCount) ?? 0;
}

/** Two decimals, but none for whole rand. */
export const priceText = (amount: number) => `R ${amount % 1 === 0 ? amount : amount.toFixed(2)}`;

/** A deal as its page opens with it: one bundle, or nothing chosen yet. */
export function startDeal(deal: BulkwiseDeal, source: DealSource): BulkwiseDeal {
  const opened = { ...deal, save: NOTHING, addValue: NOTHING, savesShown: {} };
  return isFixedBundle(deal)
    ? updateBundle({ ...opened, dealCount: 1 }, source)
    : { ...opened, dealCount: 0, needed: deal.qualifyingCount };
}

/** A deal of the trolley as its page opens with it to change it. `bundles` is the number of fixed bundles there. */
export function seedDeal(
  deal: BulkwiseDeal,
  bundles: number | undefined,
  entries: readonly DealEntry[],
  source: DealSource,
): BulkwiseDeal {
  const opened = { ...deal, save: NOTHING, addValue: NOTHING, savesShown: {} };
  const begun =
    isFixedBundle(deal) && bundles !== undefined
      ? updateBundle({ ...opened, dealCount: bundles }, source)
      : { ...opened, dealCount: 0, needed: deal.qualifyingCount };
  const products = begun.products.map((product) => {
    const taken = entries.filter(({ productCode }) => productCode === product.code);
    const addQty = taken.length > 0 ? sum(taken, ({ quantity }) => quantity) : (product.addQty ?? 0);
    return { ...product, addQty };
  });
  const seeded = { ...begun, products };
  return isFixedBundle(deal) ? seeded : setDeal(seeded);
}

/** Another number of a product for a mix-and-match deal. */
export function updateQuantity(deal: BulkwiseDeal, productIndex: number, quantity: number): BulkwiseDeal {
  const before = deal.products[productIndex]?.addQty ?? 0;
  const products = deal.products.map((product, index) => ({
    ...product,
    addQty: index === productIndex ? quantity : (product.addQty ?? 0),
  }));
  const count = sum(products, ({ addQty, price }) => (price?.value ? addQty : 0));
  return recount({ ...deal, products }, count, quantity < before);
}

/** Counts a mix-and-match deal that came from the trolley: there, products without a price count too. */
export function setDeal(deal: BulkwiseDeal): BulkwiseDeal {
  const products = deal.products.map((product) => ({ ...product, addQty: product.addQty ?? 0 }));
  return recount(
    { ...deal, products },
    sum(products, ({ addQty }) => addQty),
    false,
  );
}

function recount(deal: BulkwiseDeal, promoCountInCart: number, isLess: boolean): BulkwiseDeal {
  const qualifyingCount = deal.qualifyingCount || 0;
  const bundlePrice = deal.bundlePrice || 0;
  const extra = qualifyingCount ? promoCountInCart % qualifyingCount : 0;
  const dealCount = qualifyingCount ? Math.floor(promoCountInCart / qualifyingCount) : 0;
  const total = sum(deal.products, ({ addQty, price }) => (addQty ?? 0) * (price?.value ?? 0));
  const saving = total - bundlePrice * dealCount;

  let save = NOTHING;
  if (dealCount > 0 && bundlePrice && saving > 0) {
    // Extra items are no part of the saving, and nobody can say which they are: the last exact text stays.
    if (extra === 0) save = `R ${saving.toFixed(2)}`;
    else save = (isLess ? deal.savesShown?.[dealCount] : deal.save) ?? NOTHING;
  }
  return {
    ...deal,
    promoCountInCart,
    dealCount,
    needed: qualifyingCount - extra,
    save,
    savesShown: { ...deal.savesShown, [dealCount]: save },
    addValue: dealCount > 0 && bundlePrice ? priceText(bundlePrice * dealCount) : NOTHING,
  };
}

/** Works out a fixed bundle from its `dealCount`, the number of bundles. */
export function updateBundle(deal: BulkwiseDeal, source: DealSource): BulkwiseDeal {
  const bundles = deal.dealCount ?? 0;
  const bundlePrice = deal.bundlePrice || 0;
  const products = deal.products.map((product) => ({
    ...product,
    promotionData: { ...product.promotionData, amount: bundles * (product.promotionData?.requiredCount ?? 0) },
    addQty: bundles * unitsPerBundle(product, source),
  }));
  const saving =
    source === 'gateway'
      ? (sum(products, ({ price, itemQuantity }) => (price?.value ?? 0) * (itemQuantity ?? 0)) - bundlePrice) * bundles
      : sum(products, ({ price, promotionData }) => (price?.value ?? 0) * promotionData.amount) - bundlePrice * bundles;
  return {
    ...deal,
    products,
    promoCountInCart: sum(products, ({ addQty }) => addQty),
    addValue: bundlePrice ? priceText(bundlePrice * bundles) : NOTHING,
    save: bundlePrice && saving > 0 ? priceText(saving) : NOTHING,
  };
}

/** Whether the deal can go into the trolley: whole deals only, and at least one. */
export function isDealReady(deal: BulkwiseDeal): boolean {
  if (!deal.dealCount || !deal.promoCountInCart) return false;
  return isFixedBundle(deal) || deal.promoCountInCart % (deal.qualifyingCount || 0) === 0;
}

function sum<Item>(items: readonly Item[], amountOf: (item: Item) => number | undefined): number {
  return items.reduce((total, item) => total + (amountOf(item) ?? 0), 0);
}
