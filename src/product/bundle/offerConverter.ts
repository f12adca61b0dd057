import type { BffOfferInfo, BffOfferItem } from './offerRecords';
import { type BulkwiseDeal, type BulkwiseDealProduct, FIXED_BUNDLE_PROMOTION } from './records';

/** Turns the gateway's offers into the deals that every bundle screen works on. */
export class BffOfferInfoConverter {
  convertBffOffersToPotentialPromo(offers: readonly BffOfferInfo[]): BulkwiseDeal[] {
    return offers.map((offer) => {
      const qualifyingCount = offer.offerQualifyingQty ?? 0;
      // Without an amount it is not a number, which counts as no price.
      const bundlePrice = Number(offer.offerPriceAmount ?? Number.NaN);
      return {
        code: offer.offerId,
        title: offer.offerShortText,
        description: offer.offerLongText,
        endDate: offer.offerEndDate,
        promotionType: offer.offerType === 'C' ? FIXED_BUNDLE_PROMOTION : offer.offerType,
        qualifyingCount,
        bundlePrice,
        products: this.convertToBKWProducts(offer.items ?? [], qualifyingCount, bundlePrice),
        promoCountInCart: 0,
        canAddToCart: true,
        pk: '',
      };
    });
  }

  convertToBKWProducts(items: readonly BffOfferItem[], requiredCount: number, amount: number): BulkwiseDealProduct[] {
    return items.map(({ itemQuantity, itemDetails }) => {
      const { itemInfo, price, shoppable } = itemDetails ?? {};
      const name = this.removeEmptyBrackets(itemInfo?.displayName);
      return {
        code: itemInfo?.code ?? '',
        name,
        formattedProductName: name,
        images: [{ altText: '', url: itemInfo?.images?.primaryImages?.medium }],
        price: {
          value: price?.specialPrice ?? 0,
          formattedValue: price?.specialPrice == null ? '' : `R${Number(price.specialPrice).toFixed(2)}`,
          currencyIso: price?.currencyUnit ?? 'ZAR',
          priceType: '',
        },
        shopable: shoppable,
        restrictedOrderQtyCustomer: itemInfo?.customerMaxQty ?? 0,
        itemQuantity: itemQuantity ?? 0,
        promotionData: { countInSelectedPromo: 0, requiredCount, amount },
        buyNowEnabled: itemInfo?.flags?.buyNowEnabled,
        forSale: itemInfo?.flags?.forSale,
        forViewing: itemInfo?.flags?.forViewing,
        isFreeDelivery: itemInfo?.flags?.buyNowisForDelivery,
        isTvLicenceAdminArticle: itemInfo?.flags?.isTvLicenceAdminArticle,
        marketPlace: itemInfo?.attributes?.tradingType?.toLowerCase() === 'marketplace',
        stock: { stockLevel: 0, stockLevelStatus: '' },
        url: '',
        canAddOnGrid: true,
        canNationallySource: true,
        customerSpecificPrice: true,
        promotionStock: true,
        showBulkwiseSash: true,
      };
    });
  }

  removeEmptyBrackets(text: string | null | undefined): string {
    return (text ?? '').replace('()', '').trim();
  }
}
