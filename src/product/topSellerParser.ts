import { FeatureFlagStore } from '@/platform/featureFlags';
import { Logger } from '@/platform/log/logger';
import type { ProductSummary } from '@/product/productSummary';
import type { BffSashOverlay, SashOverlay } from '@/product/records';
import { getSashColorForKSV, getSashTitleForBff, isOnlineOnlySash, sashColourKey } from '@/product/sashes';
import { colours } from '@/ui/theme';

/** A product as the group's recommendation service sends it. */
export interface RecommendedItem {
  requestedItemId: { value: string };
  itemDetails: {
    shoppable?: boolean;
    itemInfo: {
      displayName?: string;
      genericName?: string;
      images?: { primaryImages?: { medium?: string } };
      /** One sash, or all of them: the two ways to ask answer differently. */
      sashOverlay?: { title?: string; sashColour?: string; promotion?: string } | null;
      sashOverlays?: BffSashOverlay[] | null;
    };
    winningOffer: { price?: { specialPrice?: number; savingsAmount?: number | string } }[];
  };
}

interface TileSash {
  sash?: SashOverlay;
  availableOnlineOnly: boolean;
}

const DEFAULT_COLOUR = colours.promotion;

/** Turns recommended items into the records that tiles show. */
export class TopSellersBffResponseParser {
  /** `isP13n`: the items are recommendations, which always carry all their sashes. */
  async parseProducts(items: readonly RecommendedItem[] | undefined, isP13n = false): Promise<ProductSummary[]> {
    if (!items) return [];
    const flags = FeatureFlagStore.getInstance();
    const hasAllSashes = isP13n || flags.isNQRYTopSellersEnabled();
    const sashOf = (item: RecommendedItem) =>
      hasAllSashes ? sashOfList(item, flags.isIntelligentSashEnabled()) : singleSash(item);
    const products = items.flatMap((item) => {
      try {
        return tileOf(item, sashOf(item));
      } catch (error) {
        Logger.error('Top Seller Parser Error', { error, product: item });
        return [];
      }
    });
    if (products.length !== items.length) {
      Logger.warn('Top Seller Parser Products Mismatch', { initialData: items, parsedData: products });
    }
    return products;
  }
}

export const topSellerParser = new TopSellersBffResponseParser();

function tileOf(item: RecommendedItem, { sash, availableOnlineOnly }: TileSash): ProductSummary {
  const { itemInfo, shoppable, winningOffer } = item.itemDetails;
  const { specialPrice, savingsAmount } = winningOffer[0]?.price ?? {};
  const saving = Number(savingsAmount);
  return {
    code: item.requestedItemId.value,
    price: { value: specialPrice, formattedValue: formattedPrice(specialPrice) },
    shopable: shoppable ?? false,
    name: itemInfo.genericName,
    formattedProductName: itemInfo.displayName,
    images: [{ url: itemInfo.images?.primaryImages?.medium }],
    stock: { stockLevelStatus: 'instock' },
    sashOverlay: sash ?? {},
    savingsPrice: saving ? { value: saving, formattedValue: formattedPrice(saving) } : {},
    availableOnlineOnly,
  };
}

function formattedPrice(amount: number | undefined): string | undefined {
  if (typeof amount !== 'number') return undefined;
  return `R ${amount}${Number.isInteger(amount) ? '.00' : ''}`;
}

function singleSash({ itemDetails }: RecommendedItem): TileSash {
  const { sashOverlay } = itemDetails.itemInfo;
  if (isOnlineOnlySash(sashOverlay?.promotion)) return { availableOnlineOnly: true };
  if (!sashOverlay) return { availableOnlineOnly: false };
  const { title, sashColour, promotion } = sashOverlay;
  return { sash: { title, sashTitle: title, sashColour, promotion }, availableOnlineOnly: false };
}

/** "Online only" has a mark of its own and gives way to the next sash. */
function sashOfList({ itemDetails }: RecommendedItem, intelligent: boolean): TileSash {
  const sashes = itemDetails.itemInfo.sashOverlays ?? [];
  const availableOnlineOnly = sashes.some(({ promotion }) => isOnlineOnlySash(promotion));
  const shown = isOnlineOnlySash(sashes[0]?.promotion) ? sashes[1] : sashes[0];
  if (!shown) return { availableOnlineOnly };
  if (intelligent) {
    const { sashTitle = '', sashColour, sashType = '', label = '' } = shown;
    const title = isFreeGift(shown, itemDetails.winningOffer[0]?.price?.specialPrice) ? 'Get Free Gift' : sashTitle;
    const sash = {
      title,
      sashTitle: title,
      sashColour: sashColour || DEFAULT_COLOUR,
      promotion: sashType,
      message: label,
    };
    return { sash, availableOnlineOnly };
  }
  const { promotion = '' } = shown;
  const title = getSashTitleForBff(promotion);
  const sashColour = getSashColorForKSV(sashColourKey(promotion));
  return { sash: { title, sashTitle: title, sashColour, promotion }, availableOnlineOnly };
}

/** Two for the price of one: the second is the gift. */
function isFreeGift({ sashType, offerPriceAmount, offerQualifyingQty }: BffSashOverlay, price?: number): boolean {
  return (
    !!sashType?.includes('BULKWISE_BUNDLE') &&
    Number(offerPriceAmount) === Number(price) &&
    Number(offerQualifyingQty) === 2
  );
}
