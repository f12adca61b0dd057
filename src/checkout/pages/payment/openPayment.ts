import { BehaviorSubject } from 'rxjs';
import { CheckoutPageService } from '@/checkout/checkoutService';
import type { OrderConfirmationParams, PaymentGatewayParams } from '@/checkout/paymentRecords';
import { cartService } from '@/cart/cartService';
import { eNavPages, openAboveHome } from '@/navigation/navigation';
import { authInstance } from '@/platform/api/clients';
import { isSuccess } from '@/platform/api/replyStatus';
import { CONFIG } from '@/platform/config';
import { showAlert } from '@/platform/device/alert';
import { Identity } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { withoutQuery } from '@/platform/log/logMasking';
import type { Published } from '@/platform/useSubject';
import type { WebFailure } from '@/ui/webView/webViewProps';
import { isAuthentication, isCancelPage, isResult, isWebPage, resultAddress } from './paymentAddresses';
import { logPaymentOutcome, NO_REASON } from './paymentAnalytics';

const ABANDONED = 'User cancelled: back button selected';

interface PaymentResponse {
  status?: string;
  paymentTransaction?: { paymentStatusDetails?: string };
}

type Outcome = Pick<OrderConfirmationParams, 'paymentStatus' | 'reason'>;

export interface PaymentState {
  /** A cover lies over the provider's page. */
  isLoading: boolean;
  hideBackButton: boolean;
  /** There once the payment has ended: what takes the page's place. */
  confirmation?: OrderConfirmationParams;
}

/** One payment page from its opening to its one outcome. Whatever comes first decides, and nothing after it counts. */
export class OpenPayment {
  private readonly _state = new BehaviorSubject<PaymentState>({ isLoading: true, hideBackButton: false });
  private readonly isWanted = new Identity().remember();
  private isDecided = false;
  private isAsking = false;

  readonly state$: Published<PaymentState> = this._state;

  constructor(
    private readonly params: PaymentGatewayParams,
    private readonly closePage: () => void,
  ) {
    if (!isWebPage(params.uri)) this.decide({});
  }

  readonly shouldLoad = (address: string): boolean => {
    if (!isResult(address)) return true;
    if (this.takeDecision()) {
      this.change({ isLoading: true });
      void this.fetchResult(address).then((outcome) => this.confirm(outcome));
    }
    return false;
  };

  readonly onProgress = ({ url, progress }: { url: string; progress: number }): void => {
    if (isResult(url)) this.change({ isLoading: true });
    else if (progress === 1 && !this.isDecided) this.change({ isLoading: false });
  };

  readonly onNavigate = ({ url }: { url: string }): void => {
    if (isCancelPage(url)) this.decide({});
    else if (isAuthentication(url)) this.change({ hideBackButton: true });
  };

  /** The provider's page failed: whether it took the money first, nobody knows. */
  fail(message: string, { url, code, description, domain }: WebFailure): void {
    if (this.isDecided) return;
    Logger.error(message, { url: withoutQuery(url), code, description: withoutQuery(description), domain });
    this.decide({});
  }

  askToAbandon(): void {
    if (this.isDecided || this.isAsking) return;
    this.isAsking = true;
    const stay = () => (this.isAsking = false);
    showAlert({
      title: 'Payment incomplete',
      message: 'You have not completed your payment. Are you sure you want to abandon payment?',
      buttons: [
        { text: 'Continue with payment', style: 'cancel', onPress: stay },
        { text: 'Abandon', style: 'destructive', onPress: () => this.abandon() },
      ],
      onDismiss: stay,
    });
  }

  private abandon() {
    if (!this.takeDecision()) return;
    const { code, retry, checkout_flow_type } = this.params;
    const outcome = { paymentStatus: false, reason: ABANDONED };
    cartService.clearCart();
    // This order was not made of the trolley, which is still there.
    if (checkout_flow_type !== 'standard') void cartService.loadCart();
    if (code && !retry) {
      this.confirm(outcome);
      return;
    }
    // No confirmation follows that would tell analytics.
    logPaymentOutcome({ ...outcome, checkout_flow_type });
    CheckoutPageService.forgetPurchase();
    if (retry) this.closePage();
    else openAboveHome({ name: eNavPages.OrderList });
  }

  private async fetchResult(address: string): Promise<Outcome> {
    const url = resultAddress(address, CONFIG.baseURL);
    if (!url) return {};
    try {
      const { data } = await authInstance.httpClient.get<PaymentResponse>(url, { isWanted: this.isWanted });
      return isSuccess(data)
        ? { paymentStatus: true, reason: NO_REASON }
        : { paymentStatus: false, reason: data.paymentTransaction?.paymentStatusDetails };
    } catch (error) {
      Logger.error('Payment GW Error', { error });
      return {};
    }
  }

  /** True for the first one who asks. */
  private takeDecision(): boolean {
    if (this.isDecided || !this.isWanted()) return false;
    this.isDecided = true;
    return true;
  }

  private decide(outcome: Outcome) {
    if (this.takeDecision()) this.confirm(outcome);
  }

  private confirm(outcome: Outcome) {
    const { code, checkout_flow_type } = this.params;
    this.change({ isLoading: true, confirmation: { ...outcome, code, checkout_flow_type } });
  }

  private change(fields: Partial<PaymentState>) {
    this._state.next({ ...this._state.value, ...fields });
  }
}
