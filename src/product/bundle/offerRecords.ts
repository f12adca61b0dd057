import type { BffItemDetails } from '../records';

export interface BffOfferItem {
  itemQuantity?: number;
  itemDetails?: Partial<BffItemDetails>;
}

/** A deal as the GraphQL gateway sends it. */
export interface BffOfferInfo {
  offerId: string;
  offerShortText?: string;
  offerLongText?: string;
  offerEndDate?: string;
  /** "C" for a fixed bundle. */
  offerType?: string;
  offerPriceAmount?: number | string;
  offerQualifyingQty?: number;
  items?: BffOfferItem[];
}
