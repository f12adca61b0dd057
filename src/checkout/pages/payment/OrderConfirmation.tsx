import { useEffect, useEffectEvent, useState } from 'react';
import { CheckoutPageService, storeFulfilmentMode } from '@/checkout/checkoutService';
import type { OrderConfirmationParams } from '@/checkout/paymentRecords';
import { PaymentOptionsService } from '@/checkout/paymentSelectionService';
import { useRetryPayment } from '@/checkout/retryPayment';
import { eNavPages, openAboveHome, type PageProps } from '@/navigation/navigation';
import { closePages, useGoBack } from '@/navigation/pageSteps';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { useShopperChange } from '@/platform/api/userHooks';
import { logPaymentOutcome, logPurchase } from './paymentAnalytics';
import { PaymentOutcome } from './PaymentOutcome';

/** The end of every checkout: how the payment went, and the way on. */
export default function OrderConfirmation({ route, navigation }: PageProps<'OrderConfirmation'>) {
  const { paymentStatus, code, checkout_flow_type } = route.params;
  // Kept here, since a retry that is abandoned empties the service's.
  const [purchase] = useState(() => CheckoutPageService.gaPurchase);
  const retry = useRetryPayment();

  const onOpen = useEffectEvent(() => {
    storeFulfilmentMode('DELIVER');
    if (paymentStatus) logPurchase(checkout_flow_type);
    logPaymentOutcome(route.params);
  });
  useEffect(() => onOpen(), []);

  useShopperChange(() => closePages(navigation));
  useGoBack(navigation, () => {
    CheckoutPageService.forgetPurchase();
    return false;
  });

  const retryPayment = () => {
    firebaseAnalytics.logEvent('payment_retry');
    // The drawer asks again for a list that does not come.
    PaymentOptionsService.loadPaymentOptions().catch(() => undefined);
    retry.begin({
      code,
      purchase: () => purchase,
      onChosen: ({ label }) =>
        firebaseAnalytics.logEvent('select_payment_method', { method: label, checkout_flow_type: 'retry payment' }),
    });
  };

  return (
    <PaymentOutcome
      paymentStatus={paymentStatus}
      isRetrying={retry.isRunning}
      onOk={() => goOn(route.params)}
      onRetry={retryPayment}
    />
  );
}

function goOn({ code, navigateToCart }: OrderConfirmationParams) {
  CheckoutPageService.forgetPurchase();
  if (!code) {
    openAboveHome({ name: navigateToCart ? eNavPages.CartPage : eNavPages.OrderList });
    return;
  }
  const params = { canShowNotificationSetup: true, code, ga: { screen_name: `Order Details: ${code}` } };
  openAboveHome({ name: eNavPages.OrderList }, { name: eNavPages.OrderDetails, params });
}
