export { FIXED_BUNDLE_PROMOTION } from '../fixedBundle';

export interface BulkwiseDealProduct {
  code: string;
  name?: string;
  formattedProductName?: string;
  images?: { altText?: string; url?: string }[];
  price?: { currencyIso?: string; formattedValue?: string; priceType?: string; value?: number };
  shopable?: boolean;
  restrictedOrderQtyCustomer?: number;
  promotionData?: { countInSelectedPromo?: number; requiredCount?: number; amount?: number };
  itemQuantity?: number;
  stock?: { stockLevel?: number; stockLevelStatus?: string };
  buyNowEnabled?: boolean;
  forSale?: boolean;
  forViewing?: boolean;
  isFreeDelivery?: boolean;
  isTvLicenceAdminArticle?: boolean;
  marketPlace?: boolean;
  promotionStock?: boolean;
  showBulkwiseSash?: boolean;
  canAddOnGrid?: boolean;
  canNationallySource?: boolean;
  customerSpecificPrice?: boolean;
  url?: string;
  /** Units of this product that the shopper chose for the deal. */
  addQty?: number;
}

/** A multi-buy deal with its products. */
export interface BulkwiseDeal {
  code: string;
  title?: string;
  description?: string;
  endDate?: string;
  promotionType?: string;
  qualifyingCount?: number;
  bundlePrice?: number;
  promoCountInCart?: number;
  canAddToCart?: boolean;
  pk?: string;
  products: BulkwiseDealProduct[];
  /** Complete deals or bundles chosen. */
  dealCount?: number;
  /** Items still to choose for the next complete deal. */
  needed?: number;
  /** The savings, beginning with "R ". */
  save?: string;
  /** The savings text last shown for each number of complete deals. */
  savesShown?: Record<number, string>;
  /** The price of what would go into the trolley, beginning with "R ". */
  addValue?: string;
}
