import { FREE_DELIVERY_FROM, priceAt, stockAt, stockStatus } from '../../pricing';
import { categoryPath } from '../categories';
import { type DealRecord, dealsOf } from '../deals';
import { productOf } from '../range';
import type { ProductRecord } from '../records';
import { endDateText, isOnlineOnly, type Sash, sashesOf } from '../sashes';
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

// Products as the commerce platform tells them: whole for a product's page, short for lists.

function sashOverlay(sash: Sash, product: ProductRecord, { now }: Asked) {
  return {
    promotion: sash.commerceKey,
    title: sash.title,
    sashTitle: sash.title,
    sashColour: sash.colour,
    message: sash.deal ? sash.deal.description : '',
    endDateFormatted: endDateText(product.code, now),
  };
}

/** A record has room for one sash: "Online Only" shows where there is no other. */
function shownSash(product: ProductRecord): Sash | undefined {
  const sashes = sashesOf(product);
  return sashes.find(({ title }) => title !== 'Online Only') ?? sashes[0];
}

const stockRecord = (units: number) => ({ stockLevelStatus: stockStatus(units), stock: units, stockLevel: units });

/** What every record of a product has, in lists, deals and trolleys too. */
function basics(product: ProductRecord, asked: Asked) {
  const price = priceAt(product, asked.store);
  const units = stockAt(product, asked.store, asked.sold?.(product.code));
  const sash = shownSash(product);
  return {
    code: product.code,
    name: plainName(product),
    brandName: product.brand,
    price: {
      ...money(price.selling),
      priceType: 'BUY',
      originalPriceValue: price.regular,
      formattedOriginalValue: money(price.regular).formattedValue,
    },
    // A promotion without a saving says so: its sash then shows its title.
    ...((price.saving > 0 || sash) && { savingsPrice: money(price.saving) }),
    stock: stockRecord(units),
    shopable: units > 0 && !product.fee,
    ...(sash && { sashOverlay: sashOverlay(sash, product, asked) }),
    availableOnlineOnly: isOnlineOnly(product),
    buyNowEnabled: product.buyNow,
    forSale: !product.fee,
    forViewing: !product.fee,
    liquor: product.liquor,
    marketPlace: product.seller !== undefined,
    tradingType: product.seller ? 'marketplace' : 'NORMAL',
    tvLicenceRequired: product.tvLicence,
    isTvLicenceAdminArticle: product.fee,
    ...(product.limit > 0 && { restrictedOrderQtyCustomer: product.limit }),
    ...(product.units.length > 0 && {
      alternateUnitOfMeasure: { entry: product.units.map(({ key, code }) => ({ key, value: code })) },
    }),
    productCategoryLevels: categoryPath(product.category).map(({ name }, i) => ({
      categorylevel: `Level${i + 1}`,
      name,
    })),
  };
}

/** A product in a list, a carousel or a grid. */
export function listedProduct(product: ProductRecord, asked: Asked) {
  return {
    ...basics(product, asked),
    formattedProductName: bracketedName(product),
    description: product.about[0] ?? '',
    // The tile shows the last one.
    images: product.picture
      ? [
          { url: pictureAddress(asked.origin, product, 'front', 96), format: 'thumbnail', imageType: 'PRIMARY' },
          { url: pictureAddress(asked.origin, product, 'front', 360), format: 'product', imageType: 'PRIMARY' },
        ]
      : [],
  };
}

function dealProduct(product: ProductRecord, quantity: number, asked: Asked) {
  return {
    ...basics(product, asked),
    formattedProductName: barredName(product),
    images: product.picture
      ? [{ altText: plainName(product), url: pictureAddress(asked.origin, product, 'front', 360) }]
      : [],
    promotionData: { countInSelectedPromo: 0, requiredCount: quantity, amount: quantity },
    restrictedOrderQtyCustomer: product.limit,
    isFreeDelivery: priceAt(product, asked.store).selling >= FREE_DELIVERY_FROM,
    promotionStock: true,
    showBulkwiseSash: true,
    canAddOnGrid: true,
    canNationallySource: true,
    customerSpecificPrice: false,
    url: `/p/${product.code}`,
  };
}

export const commercePromotionType = (deal: DealRecord): string =>
  deal.kind === 'bundle' ? 'TelvoProductQuantityBundlePromotion' : 'TelvoAcceleratorProductMultiBuyPromotion';

function potentialPromotion(deal: DealRecord, asked: Asked) {
  return {
    code: deal.code,
    title: deal.title,
    description: deal.description,
    endDate: endDateText(deal.code, asked.now),
    promotionType: commercePromotionType(deal),
    qualifyingCount: deal.count,
    bundlePrice: deal.price,
    promoCountInCart: 0,
    canAddToCart: true,
    pk: deal.code.replace(/\D/g, ''),
    products: deal.products.flatMap(({ code, quantity }) => {
      const product = productOf(code);
      return product ? [dealProduct(product, quantity, asked)] : [];
    }),
  };
}

/** A product with all that its page shows. */
export function commerceProduct(product: ProductRecord, asked: Asked) {
  const known = basics(product, asked);
  const { dimensions } = product;
  const deals = dealsOf(product.code);
  const days = deliveryDays(product, asked.store);
  const picture = (view: 'front' | 'close' | 'scene' | 'measures', size: number): string =>
    pictureAddress(asked.origin, product, view, size);
  return {
    ...known,
    formattedProductName: barredName(product),
    description: descriptionOf(product),
    categories: categoryPath(product.category).map(({ code, name }) => ({ code, name })),
    images: product.picture
      ? [
          { url: picture('front', 96), format: 'thumbnail', imageType: 'PRIMARY' },
          { url: picture('front', 360), format: 'product', imageType: 'PRIMARY' },
          ...(['front', 'close', 'scene', 'measures'] as const).map((view) => ({
            url: picture(view, 800),
            format: 'zoom',
            imageType: 'GALLERY',
          })),
        ]
      : [],
    ...(deals.length > 0 && { potentialPromotions: deals.map((deal) => potentialPromotion(deal, asked)) }),
    addToCartInfo: {
      buttonEnabled: known.shopable,
      addToCartButtonText: known.shopable ? 'Add to trolley' : 'Sold out',
    },
    pointOfServices: [{ name: asked.store.code, displayName: asked.store.name, ...known.stock }],
    ...(product.variants.length > 0 && {
      variantMatrix: product.variants.map(({ code, names }) => ({
        variantOption: { code },
        variantValueCategory: { name: names[names.length - 1] ?? '' },
      })),
    }),
    ...(!isOnlineOnly(product) && {
      collectionInfo: {
        header: product.seller ? `Pickup in ${days}` : 'Next Day Pickup',
        message: `At ${asked.store.name}, for orders placed before 12:00 pm`,
      },
    }),
    ...(!product.pickupOnly && { deliveryInfo: { header: `Delivery in ${days}`, message: 'We deliver nation-wide' } }),
    isFreeDelivery: known.price.value >= FREE_DELIVERY_FROM,
    ...(product.tvLicence && { tvLicenseInfo: { header: 'TV license required' } }),
    ...(product.seller && { vendor: { name: product.seller } }),
    productSpecifications: {
      classificationInfo: product.classification,
      features: { ...(product.model && { Model: product.model }), ...product.features },
      packagingInfo: {
        'Shipping Dimensions': `${dimensions.length}cm(L) x ${dimensions.width}cm(W) x ${dimensions.height}cm(H)`,
        'Shipping Weight': `${dimensions.weight}kg`,
      },
    },
  };
}

/** A product on a line of the trolley, which names its seller by a text. */
export function trolleyProduct(product: ProductRecord, asked: Asked) {
  return {
    ...listedProduct(product, asked),
    forCollection: !isOnlineOnly(product),
    forDelivery: !product.pickupOnly,
    fulfilmentDurationDescription: deliveryDays(product, asked.store),
    ...(product.seller && { vendor: product.seller }),
  };
}
