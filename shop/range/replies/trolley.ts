/*
 * Turns totals that are already worked out into the fields of a trolley reply. The money fields
 * are built on their own, so that replies other than the trolley can carry the same set, and the
 * trolley spreads them in beside its entries, unit count and promotions. Amounts pass through
 * `groupedMoney`, except the free delivery threshold, which goes out as it is.
 */
import { FREE_DELIVERY_FROM, type Totals } from '../../pricing';
import type { CouponRecord } from '../coupons';
import { TV_LICENCE_ARREARS, TV_LICENCE_FEE } from '../specialCases';
import { commercePromotionType, trolleyProduct } from './commerceProduct';
import { type Asked, groupedMoney, type Money } from './common';

// The lines and amounts of a trolley as the commerce platform tells them. Codes and ids are added by who keeps it.

/** A coupon, in the lists of products and trolleys and on a trolley that uses it. */
export const voucher = ({ code, name, description }: CouponRecord) => ({ code, voucherCode: code, name, description });

/** The same money fields stand in trolleys, in checkouts and in orders. */
export function amounts(totals: Totals): Record<string, Money> {
  // The savings fields build on each other: with savings 30, customer discount 50 and coupon 20
  // they read 30, 80 and 100.
  const { customerDiscount, couponDiscount, savings } = totals;
  // Savings are not taken off here, only the two discounts: 500 less 50 and 20 gives a
  // `totalPrice` of 430.
  const goods = totals.subTotal - customerDiscount - couponDiscount;
  // Without such a line the fee is 0, so both licence fields are present in each reply, unlike the
  // two discounts at the end.
  const feeOf = (code: string): number => totals.lines.find(({ product }) => product.code === code)?.total ?? 0;
  return {
    subTotal: groupedMoney(totals.subTotal),
    totalPrice: groupedMoney(goods),
    totalPriceWithTax: groupedMoney(totals.total),
    estimatedTotal: groupedMoney(totals.total),
    totalTax: groupedMoney(totals.tax),
    totalWasPrice: groupedMoney(totals.was),
    totalSavingsWithoutStaffPensioner: groupedMoney(savings),
    totalSavings: groupedMoney(savings + customerDiscount),
    totalSavingsAll: groupedMoney(savings + customerDiscount + couponDiscount),
    totalDiscounts: groupedMoney(savings + customerDiscount + couponDiscount),
    deliveryCost: groupedMoney(totals.delivery),
    tvLicenceFee: groupedMoney(feeOf(TV_LICENCE_FEE)),
    tvLicenceArrears: groupedMoney(feeOf(TV_LICENCE_ARREARS)),
    ...(customerDiscount > 0 && { staffPensionerDiscount: groupedMoney(customerDiscount) }),
    ...(couponDiscount > 0 && { voucherDiscountValue: groupedMoney(couponDiscount) }),
  };
}

/**
 * Entry numbers are positions in `totals.lines`, counted from 0, so they shift when the lines are
 * reordered. Units are summed over quantities: lines of 2 and 3 make 5 units in two entries.
 */
export function trolleyRecord(totals: Totals, asked: Asked) {
  return {
    entries: totals.lines.map((line, entryNumber) => ({
      entryNumber,
      quantity: line.quantity,
      basePrice: groupedMoney(line.price.selling),
      totalPrice: groupedMoney(line.total),
      ...(line.customerDiscount > 0 && { staffPensionerDiscount: groupedMoney(line.customerDiscount) }),
      product: trolleyProduct(line.product, asked),
    })),
    totalUnitCount: totals.lines.reduce((sum, { quantity }) => sum + quantity, 0),
    appliedProductPromotions: totals.deals.map(({ deal, consumed }) => ({
      promotion: { code: deal.code, title: deal.title, promotionType: commercePromotionType(deal) },
      consumedEntries: consumed,
    })),
    isFreeDelivery: totals.freeDelivery,
    orderThresholdValue: FREE_DELIVERY_FROM,
    ...amounts(totals),
  };
}
