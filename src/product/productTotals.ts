import type { BffOfferInfo } from './bundle/offerRecords';
import type { BulkwiseDeal } from './bundle/records';

const MULTI_BUY_PROMOTION = 'TelvoAcceleratorProductMultiBuyPromotion';

/** The multi-buy deals of a product, each as "45.5-3": three for R 45.50. */
export function bulkwisePromotionsOf(deals: readonly BulkwiseDeal[] = []): string[] {
  return deals
    .filter(({ promotionType }) => promotionType === MULTI_BUY_PROMOTION)
    .map(({ bundlePrice, qualifyingCount }) => `${bundlePrice}-${qualifyingCount}`);
}

/** The same of the gateway's offers. A fixed bundle with other products in it says nothing of this one's price. */
export function bulkwisePromotionsOfOffers(productCode: string, offers: readonly BffOfferInfo[] = []): string[] {
  return offers
    .filter(({ offerPriceAmount, offerQualifyingQty }) => offerPriceAmount && offerQualifyingQty)
    .filter(({ offerType, items = [] }) => {
      const codes = items.map(({ itemDetails }) => itemDetails?.itemInfo?.code);
      return offerType !== 'C' || codes.every((code) => code === productCode);
    })
    .map(({ offerPriceAmount, offerQualifyingQty }) => `${Number(offerPriceAmount)}-${offerQualifyingQty}`);
}

interface PricedDeal {
  price: number;
  count: number;
}

function readDeals(bulkwisePromotions: readonly string[]): PricedDeal[] {
  return bulkwisePromotions.flatMap((text) => {
    const [price, count] = text.split('-').map((part) => Number.parseFloat(part));
    return price !== undefined && count && Number.isFinite(price) ? [{ price, count }] : [];
  });
}

/** What `deals` complete deals save against the price of their units one by one. */
const savingOn = ({ price, count }: PricedDeal, unitPrice: number, deals: number) =>
  inCents(unitPrice * count * deals - price * deals);

const inCents = (amount: number) => Math.round(amount * 100) / 100;

/** What the quantity costs: at the unit price, less what the best of its complete deals saves. */
export function totalOf(
  unitPrice: number | undefined,
  quantity: number,
  bulkwisePromotions: readonly string[],
): string {
  const price = unitPrice || 0;
  const savings = readDeals(bulkwisePromotions).map((deal) => savingOn(deal, price, Math.floor(quantity / deal.count)));
  return inCents(price * quantity - Math.max(0, ...savings)).toFixed(2);
}

/** Invites to fill up the next deal, or tells what the complete one saves. Nothing without a deal that saves. */
export function dealHint(
  unitPrice: number | undefined,
  quantity: number,
  bulkwisePromotions: readonly string[],
): string | undefined {
  if (!unitPrice) return undefined;
  let needed = 0;
  let saving = 0;
  let bestNext = 0;
  for (const deal of readDeals(bulkwisePromotions)) {
    const missing = deal.count - (quantity % deal.count);
    const next = savingOn(deal, unitPrice, (quantity + missing) / deal.count);
    if (missing !== deal.count) {
      if (next > saving) [needed, saving] = [missing, next];
    } else if (next > saving && next > bestNext) {
      [needed, saving, bestNext] = [0, savingOn(deal, unitPrice, quantity / deal.count), next];
    }
  }
  if (!saving) return undefined;
  const amount = Number.isInteger(saving) ? saving : saving.toFixed(2);
  return needed ? `Add ${needed} more and save R ${amount}` : `Yay! Add to Trolley and Save R ${amount}`;
}
