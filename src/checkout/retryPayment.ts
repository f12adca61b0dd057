import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { productItem } from '@/cart/cartAnalytics';
import { drawerStackService } from '@/navigation/drawerStack';
import { eNavPages, navigateToPaymentGateway } from '@/navigation/navigation';
import { showPopup } from '@/navigation/retryPopup';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { isSuccess } from '@/platform/api/replyStatus';
import { masked } from '@/platform/log/logMasking';
import { CheckoutPageService } from './checkoutService';
import type { PaymentChoice } from './paymentRecords';
import type { PendingPurchase, PlaceOrderResponse } from './records';

type Order = NonNullable<PlaceOrderResponse['order']>;

/** One wish to pay an order again. */
export interface Retry {
  /** The order's code. Without one nothing is sent. */
  code: string | undefined;
  /** For the page's own events. */
  onChosen?: (choice: PaymentChoice) => void;
  /** What analytics are told once it is paid. Without it: the order as the retry's reply has it. */
  purchase?: (choice: PaymentChoice) => PendingPurchase;
  /** The payment page is about to open above the page. */
  onAccepted?: () => void;
}

const checkout_flow_type = 'retry payment';

/**
 * For a page that offers to pay again: `begin` asks for a way to pay, and the payment page then opens on top.
 * One retry runs at a time, and who has left the page hears nothing of its reply.
 */
export function useRetryPayment(): { isRunning: boolean; begin: (retry: Retry) => void } {
  const navigation = useNavigation();
  const [isRunning, setRunning] = useState(false);

  const choose = (retry: Retry, choice: PaymentChoice) => {
    // The sheet can still be tapped while it slides away.
    if (drawerStackService.getIndex() === -1) return;
    retry.onChosen?.(choice);
    drawerStackService.closeDrawer();
    if (!retry.code) return;
    setRunning(true);
    retryPayment(retry.code, retry, choice, () => navigation.isFocused())
      .catch((error: unknown) => console.debug('Failed to retry a payment:', masked(error)))
      .finally(() => setRunning(false));
  };

  const begin = (retry: Retry) => {
    if (CheckoutPageService.isOrderOnItsWay) return;
    firebaseAnalytics.logEvent('view_payment_methods', { checkout_flow_type });
    drawerStackService.openDrawer(eNavPages.PaymentSelection, { onSelected: (choice) => choose(retry, choice) });
  };

  return { isRunning, begin };
}

async function retryPayment(code: string, retry: Retry, choice: PaymentChoice, isOnShow: () => boolean) {
  firebaseAnalytics.logEvent('payment_retry_start', { transaction_id: code });
  const { data } = await CheckoutPageService.retryPayment({ cartId: '', paymentMode: choice.value, orderNumber: code });
  const { status, message, order = {}, paymentPostURL } = data;
  if (!status || !isOnShow()) return;
  if (!isSuccess(data)) {
    showPopup(undefined, message);
    return;
  }
  CheckoutPageService.gaPurchase = retry.purchase?.(choice) ?? purchaseOf(order, choice);
  const [voucher] = order.voucherInfo ?? [];
  if (voucher) CheckoutPageService.coupon = { coupon: voucher.code, coupon_description: voucher.description };
  retry.onAccepted?.();
  navigateToPaymentGateway({ uri: paymentPostURL, code, retry: true, checkout_flow_type });
}

/** An order that was placed earlier, as analytics count it. */
export function purchaseOf(order: Order, { value: payment_method }: PaymentChoice): PendingPurchase {
  const lines = (order.consignments ?? [])
    .flatMap(({ deliveryGroups = [] }) => deliveryGroups)
    .flatMap(({ entries = [], selectedFufilmentMode: mode }) => entries.map((entry) => ({ ...entry, mode })));
  return {
    transaction_id: order.code,
    currency: 'ZAR',
    value: (order.totalPrice?.value ?? 0) - (order.deliveryCost?.value ?? 0),
    payment_method,
    items: lines.map(({ orderEntry, quantity, mode }) => ({
      ...productItem(orderEntry?.product),
      price: orderEntry?.product?.price?.value ?? orderEntry?.totalPrice?.value,
      quantity: orderEntry?.quantity ?? quantity,
      item_category5: mode,
    })),
    shipping: order.deliveryCost?.value,
    order_fulfillment_mode: order.fufilmentModes,
    product_images: lines.map(({ orderEntry }) => orderEntry?.product?.images?.[0]?.url ?? ''),
  };
}
