import type { Money, MoneyWithCurrency } from '@/platform/money';
import type { BulkwiseDeal } from './bundle/records';

/** The promotional sash of a product as the commerce platform sends it. */
export interface SashOverlay {
  promotion?: string;
  title?: string;
  sashTitle?: string;
  sashColour?: string;
  message?: string;
  endDateFormatted?: string;
}

export interface ProductCategoryLevel {
  /** "Level1" to "Level4". */
  categorylevel?: string;
  name: string;
}

export interface ProductImage {
  url: string;
  format?: string;
  imageType?: string;
  altText?: string;
}

export interface KeyedValue {
  key: string;
  value: string;
}

/** Selling units: unit name in lower case, and the code of the product sold in that unit. */
export interface AlternateUnitOfMeasure {
  entry?: Partial<KeyedValue>[];
}

export interface FulfilmentText {
  header?: string;
  message?: string;
}

export interface CommerceProduct {
  code: string;
  name?: string;
  formattedProductName?: string;
  brandName?: string;
  description?: string;
  categories?: { name: string }[];
  productCategoryLevels?: ProductCategoryLevel[];
  images?: ProductImage[];
  price?: MoneyWithCurrency;
  savingsPrice?: Money;
  sashOverlay?: SashOverlay;
  potentialPromotions?: BulkwiseDeal[];
  addToCartInfo?: { buttonEnabled?: boolean; addToCartButtonText?: string };
  shopable?: boolean;
  buyNowEnabled?: boolean;
  restrictedOrderQtyCustomer?: number;
  availableOnlineOnly?: boolean;
  pointOfServices?: { stockLevelStatus?: string }[];
  variantMatrix?: { variantOption?: { code?: string }; variantValueCategory?: { name?: string } }[];
  alternateUnitOfMeasure?: AlternateUnitOfMeasure;
  collectionInfo?: FulfilmentText;
  deliveryInfo?: FulfilmentText;
  isFreeDelivery?: boolean;
  tvLicenceRequired?: boolean;
  tvLicenseInfo?: { header?: string };
  liquor?: boolean;
  marketPlace?: boolean;
  vendor?: { name?: string };
  productSpecifications?: {
    classificationInfo?: Record<string, string | KeyedValue[]>;
    features?: Record<string, string>;
    packagingInfo?: Record<string, string>;
  };
  bvUserToken?: string;
}

/** One entry of a gateway item's sashes. */
export interface BffSashOverlay {
  promotion?: string;
  sashType?: string;
  sashTitle?: string;
  sashColour?: string;
  endDate?: string;
  offerPriceAmount?: number | string;
  offerQualifyingQty?: number;
  offerType?: string;
  type?: string;
  label?: string;
  message?: string;
}

export interface BffImage {
  medium?: string;
  large?: string;
}

export interface BffItemInfo {
  code: string;
  itemId?: string;
  /** "ACTIVE" for what is sold. */
  itemStatus?: string;
  displayName?: string;
  genericName?: string;
  brand?: string;
  description?: string;
  shopTicketDesc?: string;
  categories?: { categoryLevel: number; categoryName: string }[];
  images?: { primaryImages?: BffImage; auxiliaryImages?: BffImage[] };
  sashOverlays?: BffSashOverlay[];
  customerMaxQty?: number;
  flags?: {
    buyNowEnabled?: boolean;
    tvLicenceRequired?: boolean;
    liquor?: boolean;
    isFreeDelivery?: boolean;
    forSale?: boolean;
    forViewing?: boolean;
    buyNowisForDelivery?: boolean;
    isTvLicenceAdminArticle?: boolean;
  };
  attributes?: { tradingType?: string };
  vendor?: { name?: string }[];
  variantMatrix?: { variantOption?: { code?: string }; variantValueCategories?: { name?: string }[] }[];
  alternateUnitOfMeasure?: AlternateUnitOfMeasure;
  productSpecifications?: {
    classificationInfo?: Record<string, string | KeyedValue[]>;
    features?: KeyedValue[];
    specialFeatures?: KeyedValue[];
    packagingInfo?: {
      shippingDimensions?: {
        itemLength?: number | string;
        itemWidth?: number | string;
        itemHeight?: number | string;
        itemDimensionUnit?: string;
        itemWeight?: number | string;
        itemWeightUnit?: string;
      };
    };
  };
}

export interface BffItemDetails {
  shoppable?: boolean;
  visible?: boolean;
  availability?: { availableQty?: number };
  price?: {
    specialPrice?: number;
    originalPrice?: number;
    savingsAmount?: number | string;
    currencyUnit?: string;
  };
  fulfilmentDetails?: { fulfilment?: { type?: string; description?: string }[] };
  itemInfo: BffItemInfo;
}

/** A product as the GraphQL gateway sends it. */
export interface BffItem {
  itemDetails: BffItemDetails;
}
