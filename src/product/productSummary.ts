import type { MoneyWithCurrency } from '@/platform/money';
import type { AlternateUnitOfMeasure, SashOverlay } from './records';

export interface TilePrice extends MoneyWithCurrency {
  originalPriceValue?: number;
  formattedOriginalValue?: string;
}

export interface StockLevel {
  stockLevelStatus?: string;
  stock?: number;
}

/** One product as a list, a carousel or an order shows it. Only `code` is always there. */
export interface ProductSummary {
  code: string;
  name?: string;
  formattedProductName?: string;
  displayName?: string;
  brandName?: string;
  description?: string;
  images?: { url?: string }[];
  price?: Partial<TilePrice>;
  savingsPrice?: Partial<MoneyWithCurrency>;
  stock?: StockLevel;
  /** Stock in the shopper's region; when it is there it alone decides. */
  regionStock?: StockLevel;
  shopable?: boolean;
  sashOverlay?: SashOverlay;
  availableOnlineOnly?: boolean;
  alternateUnitOfMeasure?: AlternateUnitOfMeasure;
  averageOverallRating?: number;
  totalReviewCount?: number;
  buyNowEnabled?: boolean;
  forSale?: boolean;
  forViewing?: boolean;
  liquor?: boolean;
  marketPlace?: boolean;
  tvLicenceRequired?: boolean;
  tradingType?: string;
}
