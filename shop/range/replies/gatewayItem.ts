import { FREE_DELIVERY_FROM, priceAt, stockAt } from '../../pricing';
import { categoryPath } from '../categories';
import { type DealRecord, dealsOf } from '../deals';
import type { PictureView } from '../pictures/productPicture';
import { productOf } from '../range';
import type { ProductRecord } from '../records';
import { compactEndDate, gatewayEndDate, type Sash, sashesOf } from '../sashes';
import {
  type Asked,
  barredName,
  bracketedName,
  deliveryDays,
  descriptionOf,
  money,
  pictureAddress,
  plainName,
} from './common';

// Products as the gateway tells them.

function sashOverlay({ key, title, colour, deal }: Sash, product: ProductRecord, asked: Asked) {
  const { saving } = priceAt(product, asked.store);
  if (!deal) {
    return {
      promotion: key,
      sashType: key,
      // The gateway's own titles name the amount where that is all there is to say.
      sashTitle:
        key === 'OnPromotion' && saving > 0 ? `Save ${money(saving).formattedValue.replace('.00', '')}` : title,
      sashColour: colour,
      endDate: gatewayEndDate(product.code, asked.now),
      label: '',
      message: '',
    };
  }
  return {
    promotion: key,
    sashType: 'BULKWISE_BUNDLE',
    sashTitle: deal.title,
    sashColour: colour,
    endDate: compactEndDate(deal.code, asked.now),
    offerPriceAmount: deal.price,
    offerQualifyingQty: deal.count,
    offerType: offerType(deal),
    type: 'BULKWISE',
    label: deal.description,
    message: deal.description,
  };
}

const offerType = (deal: DealRecord): string => (deal.kind === 'bundle' ? 'C' : 'M');

const pictures = (product: ProductRecord, view: PictureView, { origin }: Asked) => ({
  thumbnail: pictureAddress(origin, product, view, 96),
  small: pictureAddress(origin, product, view, 200),
  medium: pictureAddress(origin, product, view, 360),
  large: pictureAddress(origin, product, view, 800),
});

const pairs = (values: Record<string, string>) => Object.entries(values).map(([key, value]) => ({ key, value }));

function itemDetails(product: ProductRecord, asked: Asked, displayName = bracketedName(product)) {
  const { store } = asked;
  const price = priceAt(product, store);
  const units = product.fee ? 0 : stockAt(product, store, asked.sold?.(product.code));
  const sashes = sashesOf(product);
  const { dimensions } = product;
  const days = deliveryDays(product, store);
  return {
    shoppable: units > 0,
    visible: !product.fee,
    availability: { availableQty: units },
    price: {
      specialPrice: price.selling,
      originalPrice: price.regular,
      savingsAmount: price.saving,
      currencyUnit: 'ZAR',
    },
    fulfilmentDetails: {
      fulfilment: [
        ...(product.pickupOnly ? [] : [{ type: 'DELIVERY', description: `Delivery in ${days}` }]),
        ...(sashes.some(({ title }) => title === 'Online Only') ? [] : [{ type: 'PICKUP', description: days }]),
      ],
    },
    itemInfo: {
      code: product.code,
      itemId: product.itemId,
      itemStatus: 'ACTIVE',
      displayName,
      genericName: plainName(product),
      brand: product.brand,
      description: descriptionOf(product),
      ...(product.model && { shopTicketDesc: product.model }),
      categories: categoryPath(product.category).map(({ name }, i) => ({ categoryLevel: i + 1, categoryName: name })),
      ...(product.picture && {
        images: {
          primaryImages: pictures(product, 'front', asked),
          auxiliaryImages: (['close', 'scene', 'measures'] as const).map((view) => pictures(product, view, asked)),
        },
      }),
      ...(sashes.length > 0 && { sashOverlays: sashes.map((sash) => sashOverlay(sash, product, asked)) }),
      ...(product.limit > 0 && { customerMaxQty: product.limit }),
      flags: {
        buyNowEnabled: product.buyNow,
        tvLicenceRequired: product.tvLicence,
        liquor: product.liquor,
        isFreeDelivery: price.selling >= FREE_DELIVERY_FROM,
        forSale: !product.fee,
        forViewing: !product.fee,
        buyNowisForDelivery: price.selling >= FREE_DELIVERY_FROM,
        isTvLicenceAdminArticle: product.fee,
      },
      attributes: { tradingType: product.seller ? 'MARKETPLACE' : 'NORMAL' },
      ...(product.seller && { vendor: [{ name: product.seller }] }),
      ...(product.variants.length > 0 && {
        variantMatrix: product.variants.map(({ code, names }) => ({
          variantOption: { code },
          variantValueCategories: names.map((name) => ({ name })),
        })),
      }),
      ...(product.units.length > 0 && {
        alternateUnitOfMeasure: { entry: product.units.map(({ key, code }) => ({ key, value: code })) },
      }),
      productSpecifications: {
        classificationInfo: product.classification,
        features: pairs(product.features),
        specialFeatures: [{ key: 'Warranty', value: product.price >= 500 ? '12 months' : 'N/A' }],
        packagingInfo: {
          shippingDimensions: {
            itemLength: dimensions.length,
            itemWidth: dimensions.width,
            itemHeight: dimensions.height,
            itemDimensionUnit: 'CM',
            itemWeight: dimensions.weight,
            itemWeightUnit: 'KG',
          },
        },
      },
    },
  };
}

/** An item of a product's page or of a listing. */
export const gatewayItem = (product: ProductRecord, asked: Asked) => ({ itemDetails: itemDetails(product, asked) });

/** An item of a row of recommendations. */
export function recommendedItem(product: ProductRecord, asked: Asked) {
  const details = itemDetails(product, asked);
  const [sashOverlay] = details.itemInfo.sashOverlays ?? [];
  return {
    requestedItemId: { type: 'UPC', value: product.code },
    itemType: 'PRODUCT',
    itemDetails: {
      ...details,
      itemInfo: {
        ...details.itemInfo,
        ...(sashOverlay && { sashOverlay: { ...sashOverlay, title: sashOverlay.sashTitle } }),
      },
      winningOffer: [
        { price: { specialPrice: details.price.specialPrice, savingsAmount: details.price.savingsAmount } },
      ],
    },
  };
}

/** The deals of a product, as its page and the page of deals read them. */
export function productOffers(product: ProductRecord, asked: Asked) {
  return {
    offerInfo: dealsOf(product.code).map((deal) => ({
      offerId: deal.code,
      offerShortText: deal.title,
      offerLongText: deal.description,
      offerEndDate: compactEndDate(deal.code, asked.now),
      offerType: offerType(deal),
      offerPriceAmount: deal.price,
      offerQualifyingQty: deal.count,
      items: deal.products.flatMap(({ code, quantity }) => {
        const item = productOf(code);
        return item ? [{ itemQuantity: quantity, itemDetails: itemDetails(item, asked, barredName(item)) }] : [];
      }),
    })),
    sashOverlays: sashesOf(product).map((sash) => sashOverlay(sash, product, asked)),
  };
}
