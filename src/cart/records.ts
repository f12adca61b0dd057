import type { Money } from '@/platform/money';
import type { CommerceProduct } from '@/product/records';

/** What the platform says of a line that it changed or refused. */
export interface EntryNote {
  quantity?: number;
  quantityAdded?: number;
  statusCode?: string;
  statusMessage?: string;
}

export type CartEntryProduct = Omit<CommerceProduct, 'vendor'> & {
  forCollection?: boolean;
  forDelivery?: boolean;
  fulfilmentDurationDescription?: string;
  vendor?: string;
};

export interface CartEntry {
  /** The line's number in the cart; every operation on a line names it by this number. */
  entryNumber: number;
  quantity: number;
  basePrice?: Money;
  totalPrice?: Money;
  staffPensionerDiscount?: Money;
  product: CartEntryProduct;
  invalidModifications?: EntryNote[];
  /** The platform's quantity of a line of which deals consume units. */
  trueQuantity?: number;
  /** False when an applied deal consumes this product, true when deals consume only others. */
  prodCheck?: boolean;
}

export interface InvalidCartModification {
  value?: EntryNote & {
    entry?: { entryNumber?: number; product?: { code?: string } };
  };
}

export interface ConsumedEntry {
  productCode: string;
  quantity: number;
  unitPrice?: number;
  adjustedUnitPrice?: number;
  adjustedEntryPrice?: number;
}

export interface AppliedProductPromotion {
  promotion?: { code?: string; title?: string; promotionType?: string };
  consumedEntries?: ConsumedEntry[];
  /** How many copies of this deal the cart earns, from 2. */
  bundle?: number;
}

export interface Voucher {
  /** The code that the shopper types. */
  voucherCode: string;
  /** The one that analytics know the coupon by. */
  code?: string;
  description?: string;
  name?: string;
}

export interface CartRecord {
  code?: string;
  guid?: string;
  entries?: CartEntry[];
  totalUnitCount?: number;
  /** Places are kept when deals are folded together, so some may be empty. */
  appliedProductPromotions?: (AppliedProductPromotion | undefined)[];
  appliedVouchers?: Voucher[];
  isFreeDelivery?: boolean;
  orderThresholdValue?: number;
  subTotal?: Money;
  estimatedTotal?: Money;
  totalPrice?: Money;
  totalPriceWithTax?: Money;
  totalSavings?: Money;
  totalSavingsAll?: Money;
  totalSavingsWithoutStaffPensioner?: Money;
  totalDiscounts?: Money;
  totalWasPrice?: Money;
  voucherDiscountValue?: Money;
  deliveryCost?: Money;
  staffPensionerDiscount?: Money;
  tvLicenceFee?: Money;
  tvLicenceArrears?: Money;
  tvLicenseNotAdded?: boolean;
  modifiedProducts?: { status?: string }[];
  cartErrors?: { errors?: { failureReason?: string; failureSubject?: string }[] };
  deliveryAddress?: { closestStore?: string; defaultStore?: string };
}

export interface CartResponse {
  cart?: CartRecord;
  invalidCartModifications?: InvalidCartModification[];
  cartValid?: boolean;
  status?: string;
}

export interface CouponReply {
  status?: string;
  couponApplied?: boolean;
  message?: string;
}
