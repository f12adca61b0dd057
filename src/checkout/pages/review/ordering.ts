import { addressService } from '@/account/addressService';
import { failedReplyOf } from '@/account/failedReply';
import { onboardingService } from '@/account/onboardingService';
import { cartConfig } from '@/cart/cartConfig';
import { cartService } from '@/cart/cartService';
import { CheckoutPageService } from '@/checkout/checkoutService';
import type { PaymentChoice } from '@/checkout/paymentRecords';
import { PaymentOptionsService } from '@/checkout/paymentSelectionService';
import type { CheckoutCart, PlaceOrderResponse } from '@/checkout/records';
import { drawerStackService } from '@/navigation/drawerStack';
import { eNavPages, navigateAndReplaceWithPaymentGateway, navigateToOrderConfirmation } from '@/navigation/navigation';
import { offerRetry, TRY_LATER } from '@/navigation/retryPopup';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { firstServerError, httpFailureOf, isAbortedAPICall } from '@/platform/api/failure';
import { isSuccess } from '@/platform/api/replyStatus';
import { Logger } from '@/platform/log/logger';
import { goodsOf, logCheckoutError, purchaseOf } from './checkoutAnalytics';
import { orderRequestOf } from './orderRequest';
import { negativeJourney } from './refusals';
import { isCheckoutDisabled } from './reviewView';
import type { ShownCheckout } from './shownCheckout';

/** From the footer's button to the payment page. */
export class Ordering {
  /** The order waits for its answer. */
  isPlacing = false;
  /** The order's coupon goes along to the payment page. */
  isAccepted = false;
  /** Another page has lain over this one since the order left: the trolley may not be the one that was shown. */
  wasCovered = false;
  /** The page that takes this one's place, as soon as no other lies over it. */
  nextPage: (() => void) | undefined;

  constructor(private readonly shown: ShownCheckout) {}

  private get isReady(): boolean {
    const { shown } = this;
    return shown.isOpen() && !this.nextPage && !isCheckoutDisabled(shown.view) && !CheckoutPageService.isOrderOnItsWay;
  }

  /** The ways to pay are asked for first, since the platform looks the cart over for that. */
  readonly paymentOptionDrawer = async (): Promise<void> => {
    const { shown } = this;
    if (!this.isReady) return;
    firebaseAnalytics.logEvent('view_payment_methods', { checkout_flow_type: shown.checkout_flow_type });
    shown.patch({ isLoading: true });
    try {
      await PaymentOptionsService.loadPaymentOptions(shown.cartCode);
      if (!shown.isOpen() || !shown.isOnScreen) return;
      drawerStackService.openDrawer(eNavPages.PaymentSelection, { onSelected: this.handleSelectedPaymentOption });
    } catch (error) {
      if (!shown.isOpen()) return;
      const { subject, reason, message } = firstServerError(error) ?? {};
      const said = subject ?? reason ?? message;
      // A refused token says nothing of the trolley.
      if (said && httpFailureOf(error)?.response?.status !== 401) negativeJourney('Invalid trolley', said);
      else negativeJourney('An unknown error occurred', TRY_LATER);
    } finally {
      shown.patch({ isLoading: false });
    }
  };

  private readonly handleSelectedPaymentOption = ({ value, label }: PaymentChoice): void => {
    // The sheet can still be tapped while it slides away.
    if (drawerStackService.getIndex() === -1) return;
    if (this.isReady) {
      const { checkout_flow_type, view } = this.shown;
      firebaseAnalytics.logEvent('select_payment_method', { method: label, checkout_flow_type });
      this.logPaymentInfo(view.checkoutPage ?? {}, value);
      void this.placeOrder(value);
    }
    drawerStackService.closeDrawer();
  };

  async placeOrder(paymentMode: string): Promise<void> {
    if (!this.isReady) return;
    const { shown } = this;
    const { view } = shown;
    this.isPlacing = true;
    this.wasCovered = !shown.isOnScreen;
    shown.patch({ isLoading: true });
    try {
      const { data } = await CheckoutPageService.placeOrder(orderRequestOf(view, paymentMode));
      if (data.hasValidationErrors) {
        const { checkout_flow_type } = shown;
        this.goOn(() => navigateToOrderConfirmation({ navigateToCart: true, checkout_flow_type }));
      } else if (isSuccess(data)) this.accept(data, view.checkoutPage ?? {}, paymentMode);
      else if (shown.isOpen()) negativeJourney(undefined, data.message);
    } catch (error) {
      if (!isAbortedAPICall(error)) this.fail(error, paymentMode);
    } finally {
      this.isPlacing = false;
      shown.patch({ isLoading: false });
      // The load that the page left out when it came back.
      if (this.wasCovered && shown.isOnScreen && shown.isOpen()) void shown.load();
    }
  }

  private accept({ order, paymentPostURL }: PlaceOrderResponse, cart: CheckoutCart, paymentMode: string) {
    const { checkout_flow_type, isBuyNow } = this.shown;
    this.logPaymentInfo(cart, paymentMode);
    cartConfig.cartNavigate = false;
    cartConfig.mergeLoad = false;
    this.resetCart(!isBuyNow);
    this.goOn(() => {
      const voucher = order?.voucherInfo?.[0];
      this.isAccepted = true;
      CheckoutPageService.gaPurchase = purchaseOf(cart, order, paymentMode);
      CheckoutPageService.coupon = voucher && {
        coupon: voucher.code,
        coupon_description: voucher.description,
        coupon_discount: voucher.value,
      };
      navigateAndReplaceWithPaymentGateway({ uri: paymentPostURL, code: order?.code, checkout_flow_type });
    });
  }

  /** Nobody knows whether there is an order. The platform makes only one of a cart, so trying again is safe. */
  private fail(error: unknown, paymentMode: string) {
    Logger.error('PLACE ORDER ERROR', failedReplyOf(error) ?? error);
    const { message, reason, subject, failureReason, type } = firstServerError(error) ?? {};
    const ownMessage = error instanceof Error ? error.message : undefined;
    logCheckoutError(message || reason || subject || failureReason || type || ownMessage || 'Unknown error');
    this.resetCart(false);
    if (!this.shown.isOpen()) return;
    offerRetry({
      message: 'Something went wrong when attempting checkout. Please try again.',
      retry: () => {
        if (!this.wasCovered) void this.placeOrder(paymentMode);
      },
    });
  }

  private goOn(openPage: () => void) {
    const { shown } = this;
    if (!shown.isOpen()) return;
    this.nextPage = () => {
      shown.end();
      openPage();
    };
    if (shown.isOnScreen) this.nextPage();
  }

  private resetCart(isTrolleyOrdered: boolean) {
    const currentAddress = addressService.selectedAddress?.addressId;
    if (this.shown.isBuyNow && currentAddress) {
      void onboardingService.selectCartAddress(currentAddress, 'current');
      return;
    }
    cartService.clearCart();
    if (!isTrolleyOrdered) void cartService.loadCart();
  }

  private logPaymentInfo(cart: CheckoutCart, payment_type: string) {
    const { checkout_flow_type } = this.shown;
    firebaseAnalytics.logAddPaymentInfo({ ...goodsOf(cart), payment_type, checkout_flow_type });
  }
}
