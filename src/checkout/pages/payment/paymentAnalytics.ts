import { CheckoutPageService } from '@/checkout/checkoutService';
import type { OrderConfirmationParams } from '@/checkout/paymentRecords';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { type CheckoutFlowType, CouponAction, type PaymentEvent } from '@/platform/analytics/events';
import { Insider } from '@/platform/marketing/insider';
import { parsePaymentStatus } from './paymentStatus';

export const NO_REASON = 'Not available';

/** How the payment of the pending purchase ended. */
export function logPaymentOutcome({ paymentStatus, reason, checkout_flow_type }: OrderConfirmationParams): void {
  const { payment_method, transaction_id } = CheckoutPageService.gaPurchase;
  firebaseAnalytics.logPayment({
    payment_status: parsePaymentStatus<PaymentEvent['payment_status']>(
      paymentStatus,
      'Timeout or unknown error',
      'Payment successful',
      'Payment unsuccessful',
    ),
    ...(!paymentStatus && { payment_failure_reason: reason || NO_REASON }),
    payment_method,
    checkout_flow_type,
    transaction_id,
  });
}

/** The pending purchase is paid. */
export function logPurchase(checkout_flow_type: CheckoutFlowType): void {
  const { gaPurchase, coupon } = CheckoutPageService;
  const { transaction_id = '', currency = '', items = [], product_images = [] } = gaPurchase;
  firebaseAnalytics.logPurchase({ ...gaPurchase, checkout_flow_type });
  items.forEach(({ item_id = '', item_name = '', price = 0, quantity = 0, ...item }, index) => {
    const taxonomy = [item.item_category, item.item_category2, item.item_category3, item.item_category4].flatMap(
      (name) => name || [],
    );
    const picture = product_images[index] ?? '';
    const product = Insider.createNewProduct(item_id, item_name, taxonomy, picture, price, currency);
    if (!product) return;
    product.setQuantity(quantity);
    Insider.itemPurchased(transaction_id, product);
  });
  if (coupon) firebaseAnalytics.logCoupon({ coupon_action: CouponAction.Purchase, ...coupon });
}
