import { getDiscountObject, productItem } from '@/cart/cartAnalytics';
import type { CheckoutCart, PendingPurchase, PlaceOrderResponse } from '@/checkout/records';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { type AnalyticsItem, type CheckoutFlowType, CouponAction } from '@/platform/analytics/events';
import { productOf } from './entryCards';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    checkout_error: { error_message?: string };
    view_delivery_group: undefined;
  }
}

/** What is delivered, then what is picked up. */
const countedLines = ({ consignmentsForDeliver = [], consignmentsForCollect = [] }: CheckoutCart) =>
  [...consignmentsForDeliver, ...consignmentsForCollect].flatMap(({ deliveryGroups = [], selectedFufilmentMode }) =>
    deliveryGroups.flatMap(({ entries = [] }) => entries.map((entry) => ({ entry, mode: selectedFufilmentMode }))),
  );

const getFirebaseData = (cart: CheckoutCart): AnalyticsItem[] =>
  countedLines(cart).map(({ entry: { orderEntry, quantity }, mode }) => ({
    ...productItem(orderEntry?.product),
    quantity,
    price: orderEntry?.product?.price?.value ?? orderEntry?.totalPrice?.value,
    item_category5: mode,
    ...getDiscountObject(orderEntry?.staffPensionerDiscount, true),
  }));

const getProductImageUrls = (cart: CheckoutCart) =>
  countedLines(cart).map(({ entry }) => productOf(entry)?.images?.[0]?.url ?? '');

const getVoucherCode = (cart: CheckoutCart) => cart.voucherInfo?.[0]?.code;

/** What every event of the checkout says of its cart. */
export const goodsOf = (cart: CheckoutCart) => ({
  currency: 'ZAR',
  value: cart.subTotal?.value,
  ...getDiscountObject(cart.staffPensionerDiscount),
  items: getFirebaseData(cart),
});

export function logCheckoutBegun(cart: CheckoutCart, checkout_flow_type: CheckoutFlowType): void {
  firebaseAnalytics.logBeginCheckout({
    ...goodsOf(cart),
    cart_id: cart.code,
    checkout_flow_type,
    coupon: getVoucherCode(cart),
    coupon_discount: cart.voucherDiscountValue?.value,
  });
  const voucher = cart.voucherInfo?.[0];
  if (!voucher) return;
  firebaseAnalytics.logCoupon({
    coupon_action: CouponAction.Checkout,
    coupon: voucher.code,
    coupon_description: voucher.description,
  });
}

export const logCheckoutError = (error_message: string | undefined) =>
  firebaseAnalytics.logEvent('checkout_error', { error_message });

export const purchaseOf = (
  cart: CheckoutCart,
  order: PlaceOrderResponse['order'],
  payment_method: string,
): PendingPurchase => ({
  ...goodsOf(cart),
  transaction_id: order?.code,
  payment_method,
  shipping: cart.deliveryCost?.value,
  tax: cart.totalTax?.value,
  order_fulfillment_mode: order?.fufilmentModes,
  coupon: getVoucherCode(cart),
  product_images: getProductImageUrls(cart),
});
