import { filter, firstValueFrom } from 'rxjs';
import { addressService } from '@/account/addressService';
import { failedReplyOf } from '@/account/failedReply';
import { onboardingService } from '@/account/onboardingService';
import { cartConfig } from '@/cart/cartConfig';
import { cartService } from '@/cart/cartService';
import { CheckoutPageService } from '@/checkout/checkoutService';
import type { PaymentChoice } from '@/checkout/paymentRecords';
import { PaymentOptionsService } from '@/checkout/paymentSelectionService';
import type { CheckoutCart, CheckoutConsignment, CheckoutDetails, PlaceOrderResponse } from '@/checkout/records';
import { drawerStackService } from '@/navigation/drawerStack';
import { eNavPages, navigateAndReplaceWithPaymentGateway, navigateToOrderConfirmation } from '@/navigation/navigation';
import { offerRetry, TRY_LATER } from '@/navigation/retryPopup';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { firstServerError, httpFailureOf, isAbortedAPICall } from '@/platform/api/failure';
import { isSuccess } from '@/platform/api/replyStatus';
import { Logger } from '@/platform/log/logger';
import { getAddress } from './addressChange';
import { goodsOf, logCheckoutError, purchaseOf } from './checkoutAnalytics';
import { orderRequestOf } from './orderRequest';
import { negativeJourney } from './refusals';
import { isBusy, isCheckoutDisabled } from './reviewView';
import type { ShownCheckout } from './shownCheckout';

const goodsIn = (consignments: readonly CheckoutConsignment[] = []) =>
  consignments.map(({ estimatedFulfilmentDescription, entries = [] }) => [
    estimatedFulfilmentDescription,
    ...entries.map(({ quantity, orderEntry }) => [orderEntry?.product?.code, quantity, orderEntry?.totalPrice?.value]),
  ]);

/** What the shopper says yes to: which goods come or are picked up, where, and for how much. */
const termsOf = (details: CheckoutDetails): string => {
  const { consignmentsForDeliver, consignmentsForCollect, totalPriceWithTax } = details.cartData ?? {};
  return JSON.stringify([
    goodsIn(consignmentsForDeliver),
    goodsIn(consignmentsForCollect),
    totalPriceWithTax?.value,
    getAddress(details)?.formattedAddress,
    details.selectedStore?.name,
  ]);
};

/** From the footer's button to the payment page. */
export class Ordering {
  /** The order waits for its answer. */
  isPlacing = false;
  /** The order's coupon goes along to the payment page. */
  isAccepted = false;
  /** The page that takes this one's place, as soon as no other lies over it. */
  nextPage: (() => void) | undefined;

  /** What was shown when the shopper pressed "Place order". */
  private terms = '';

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
    this.terms = termsOf(shown.details);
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

  readonly closeWaysToPay = (): void => {
    if (drawerStackService.dataObj$.getValue()?.key === eNavPages.PaymentSelection) drawerStackService.closeDrawer();
  };

  /** After each load: who is about to pay for something else sees that first. */
  readonly lookAgain = (): void => {
    if (this.shown.isOnScreen && termsOf(this.shown.details) !== this.terms) this.closeWaysToPay();
  };

  private readonly handleSelectedPaymentOption = ({ value, label }: PaymentChoice): void => {
    // The sheet can still be tapped while it slides away.
    if (drawerStackService.getIndex() === -1) return;
    const { checkout_flow_type, view } = this.shown;
    firebaseAnalytics.logEvent('select_payment_method', { method: label, checkout_flow_type });
    this.logPaymentInfo(view.checkoutPage ?? {}, value);
    void this.placeMeantOrder(value);
    drawerStackService.closeDrawer();
  };

  /** A load may be under way: only what it brings tells whether the order would still be the one that was shown. */
  private async placeMeantOrder(paymentMode: string): Promise<void> {
    const { shown } = this;
    // The next load may begin in the moment in which one ends.
    await firstValueFrom(shown.view$.pipe(filter(() => !isBusy(shown.view))));
    if (shown.isOnScreen && termsOf(shown.details) === this.terms) await this.placeOrder(paymentMode);
  }

  async placeOrder(paymentMode: string): Promise<void> {
    if (!this.isReady) return;
    const { shown } = this;
    const { view } = shown;
    this.terms = termsOf(shown.details);
    this.isPlacing = true;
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
      if (shown.isBuyNow && !shown.isOpen()) this.showTrolleysAddress();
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
    this.shown.mayBeOrdered = true;
    if (!this.shown.isOpen()) return;
    offerRetry({
      message: 'Something went wrong when attempting checkout. Please try again.',
      retry: () => void this.placeMeantOrder(paymentMode),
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
      void onboardingService.selectCartAddress(currentAddress, 'current', this.shown);
      return;
    }
    cartService.clearCart();
    if (!isTrolleyOrdered) void cartService.loadCart();
  }

  /** Once the page has gone: what was bought at once may have had another address than the trolley. */
  readonly showTrolleysAddress = (): void => {
    if (!this.isAccepted && !this.isPlacing && authInstance.isUser) void onboardingService.getUserAddressFromServer();
  };

  private logPaymentInfo(cart: CheckoutCart, payment_type: string) {
    const { checkout_flow_type } = this.shown;
    firebaseAnalytics.logAddPaymentInfo({ ...goodsOf(cart), payment_type, checkout_flow_type });
  }
}
