import type { ProfileAddress, TVLicenceAddress } from '@/account/addressRecords';
import type { InvalidCartModification } from '@/cart/records';
import type { OrderRecord } from '@/orders/records';
import type { CommerceEvents } from '@/platform/analytics/events';
import type { Money } from '@/platform/money';
import type { CommerceProduct } from '@/product/records';

export type FulfilmentMode = 'DELIVER' | 'COLLECT';

export interface CheckoutEntry {
  quantity?: number;
  orderEntry?: {
    code?: string;
    quantity?: number;
    totalPrice?: Money;
    staffPensionerDiscount?: Money;
    product?: Partial<CommerceProduct> & { tradingType?: string };
  };
}

/** Goods that arrive, or are picked up, together. */
export interface CheckoutConsignment {
  code?: string;
  estimatedFulfilmentDescription?: string;
  /** Spelt so by the platform. */
  selectedFufilmentMode?: string;
  /** What the shopper is shown. */
  entries?: CheckoutEntry[];
  /** The same goods, as analytics count them. */
  deliveryGroups?: { entries?: CheckoutEntry[] }[];
}

export interface VoucherInfo {
  code?: string;
  description?: string;
  value?: number;
}

export interface CheckoutCart {
  code?: string;
  consignmentsForDeliver?: CheckoutConsignment[];
  consignmentsForCollect?: CheckoutConsignment[];
  subTotal?: Money;
  totalPriceWithTax?: Money;
  totalTax?: Money;
  deliveryCost?: Money;
  isFreeDelivery?: boolean;
  orderThresholdValue?: number;
  totalSavings?: Money;
  totalSavingsWithoutStaffPensioner?: Money;
  staffPensionerDiscount?: Money;
  voucherDiscountValue?: Money;
  totalDiscounts?: Money;
  totalWasPrice?: Money;
  tvLicenceFee?: Money;
  tvLicenceArrears?: Money;
  hasTvLicenceInfo?: boolean;
  voucherInfo?: VoucherInfo[];
  recipientDetailsDeliver?: { contactNumber?: string };
  invalidCartModifications?: InvalidCartModification[];
}

export interface OpeningDay {
  weekDay?: string;
  closed?: boolean;
  openingTime?: { formattedHour?: string };
  closingTime?: { formattedHour?: string };
}

export interface CollectionStore {
  /** The store's code. */
  name?: string;
  displayName?: string;
  distanceKm?: number | string;
  address?: { formattedAddress?: string; phone?: string };
  openingHours?: { weekDayOpeningList?: OpeningDay[] };
}

/** A refusal comes as a normal reply too, with the status "failure" in any letter case. */
export interface CheckoutDetails {
  status?: string;
  message?: string;
  cartData?: CheckoutCart;
  eligibleForDelivery?: boolean;
  eligibleForCollection?: boolean;
  autoSplitMessage?: string;
  selectedFulfilmentMode?: string;
  selectedStore?: CollectionStore;
  selectedRegion?: { defaultPointOfService?: string };
  addressList?: { addresses?: ProfileAddress[] };
  selectedAddressCode?: string;
  /** After a change of address: the stock is another there. */
  hasValidationErrors?: boolean;
  showTVLicenceDeclaration?: boolean;
  showLiquorLicenceDeclaration?: boolean;
  tvLicenceType?: string;
  isLicenceAddressSaved?: boolean;
  tvLicenceAddress?: TVLicenceAddress;
  tvLicenseRequired?: boolean;
  /** Buy now: there when a licence is linked to the cart. */
  tvLicenseAccountData?: object;
}

export interface RecipientInfo {
  recipientDetailsCollect?: { idType: 'ID' | 'PASSPORT'; idNumber: string; nominatedRecipient: false };
  recipientDetailsDeliver?: { fullName: string; contactNumber: string; nominatedRecipient: true };
  /** True means "not on Sunday". */
  deliveryOnWeekend?: boolean;
}

/** A new order names its cart, the retry of a payment its order; the other one is empty. */
export interface PlaceOrderRequest {
  cartId: string;
  paymentMode: string;
  orderNumber: string;
  recipientInfo?: RecipientInfo;
}

export interface PlaceOrderResponse {
  /** "success" in any letter case: accepted. */
  status?: string;
  message?: string;
  /** The trolley must be looked over first. */
  hasValidationErrors?: boolean;
  paymentPostURL?: string;
  /** `fufilmentModes` is spelt so by the platform. */
  order?: Partial<OrderRecord> & { fufilmentModes?: string; voucherInfo?: VoucherInfo[] };
}

/** A read answers `isChecked`, a write `status`. */
export interface LicenceDeclaration {
  isChecked?: boolean;
  status?: string;
}

/** What analytics are told of an order once it is paid. */
export type PendingPurchase = Omit<CommerceEvents['purchase'], 'product_images' | 'checkout_flow_type'> & {
  /** In the order of `items`; empty where a product has none. */
  product_images?: string[];
};

export interface PendingCoupon {
  coupon?: string;
  coupon_description?: string;
  coupon_discount?: number;
}
