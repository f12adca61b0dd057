import type { ConsumedEntry } from '@/cart/records';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { productService } from '../productService';
import { type DealSource, seedDeal, startDeal } from './dealArithmetic';
import { BffOfferInfoConverter } from './offerConverter';
import type { BulkwiseDeal } from './records';

/** All deals of the product `code`, or the deal `dealCode` of the trolley, which holds `entries`, to change it. */
export interface DealPageParameters {
  code?: string;
  /** The product's number at the gateway. */
  itemId?: string;
  entries?: readonly ConsumedEntry[];
  dealCode?: string;
  /** Bundles in the trolley. */
  dealCount?: number;
  /** The page's button updates the trolley. */
  flag?: boolean;
}

export interface LoadedDeals {
  deals: BulkwiseDeal[];
  source: DealSource;
  /** As analytics name the promotion that is added. */
  promotionName?: string;
}

/** The deals as their page opens with them. Rejects when the product can't be loaded. */
export async function loadDeals(params: DealPageParameters): Promise<LoadedDeals> {
  const { entries, dealCode, dealCount } = params;
  const isGateway = FeatureFlagStore.getInstance().isFlagEnabled('isNewOffersPageEnabled');
  const source: DealSource = isGateway ? 'gateway' : 'commerce';
  const load = isGateway ? gatewayDeals : commerceDeals;

  if (!entries?.length) {
    if (!params.code) return { deals: [], source };
    const { deals, promotionName } = await load(params.code, params.itemId);
    return { deals: deals.map((deal) => startDeal(deal, source)), source, promotionName };
  }
  const code = entries[0]?.productCode;
  if (!dealCode || !code) return { deals: [], source };
  const { deals } = await load(code);
  const edited = deals.find((deal) => deal.code === dealCode);
  return { deals: edited ? [seedDeal(edited, dealCount, entries, source)] : [], source };
}

type ProductDeals = Pick<LoadedDeals, 'deals' | 'promotionName'>;

async function gatewayDeals(code: string, itemId?: string): Promise<ProductDeals> {
  const { data } = await productService.getPromoProduct(itemId || code, !!itemId);
  const [first] = data?.promotions ?? [];
  const [overlay] = first?.sashOverlays ?? [];
  return {
    deals: new BffOfferInfoConverter().convertBffOffersToPotentialPromo(first?.offerInfo ?? []),
    promotionName: overlay?.promotion || overlay?.sashType || '',
  };
}

async function commerceDeals(code: string): Promise<ProductDeals> {
  const { data } = await productService.getBKWProduct(code);
  const deals = (data.potentialPromotions ?? []).map((deal) => ({ ...deal, products: deal.products ?? [] }));
  return { deals, promotionName: data.sashOverlay?.promotion };
}

/** The shopper sees this deal. */
export function extractPromo({ code, promotionType, products }: BulkwiseDeal): void {
  firebaseAnalytics.logViewPromotion({
    promotion_id: code,
    promotion_name: promotionType,
    items: products.map((product) => ({
      item_name: product.name,
      price: product.price?.value,
      item_id: product.code,
    })),
  });
}
