import { BehaviorSubject, combineLatest, filter, type Observable, Subject, type Subscription } from 'rxjs';
import type { TVLicenceAddress } from '@/account/addressRecords';
import { addressService } from '@/account/addressService';
import { failedReplyOf } from '@/account/failedReply';
import { cartWrites } from '@/cart/cartWrites';
import { CheckoutPageService, type CheckoutQuery, storeFulfilmentMode } from '@/checkout/checkoutService';
import type { CheckoutDetails } from '@/checkout/records';
import { TRY_LATER } from '@/navigation/retryPopup';
import type { ParamsOf } from '@/navigation/routes';
import type { CheckoutFlowType } from '@/platform/analytics/events';
import { firstServerError } from '@/platform/api/failure';
import { isFailure } from '@/platform/api/replyStatus';
import { CONFIG } from '@/platform/config';
import { showAlert } from '@/platform/device/alert';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Identity, type IsStillWanted } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { Turns } from '@/platform/turns';
import type { Published } from '@/platform/useSubject';
import { logBuyNow } from './buyNowAnalytics';
import { buyNowCheckoutService } from './buyNowCheckoutService';
import { logCheckoutBegun } from './checkoutAnalytics';
import { isValidPhoneNumber, numberOnFile } from './contactNumber';
import { licenceAddressText } from './licenceAddress';
import { listedError, negativeJourney } from './refusals';
import { hasDeliveries, hasPickups, isBusy, partsOf, type ReviewView, START } from './reviewView';

const SLOW_MS = 10000;
const NOT_LOADED = 'Checkout failed to load';

/** The page that shows the checkout. */
export interface ReviewHost {
  params: ParamsOf<'CheckoutReview'>;
  /** Closes this page, whatever lies over it. */
  close(): void;
}

type Work = (isWanted: IsStillWanted) => Promise<void>;

/** What the review page shows, and the loads that bring it. Of loads and changes that overlap, the newest counts. */
export class ShownCheckout {
  private readonly _view: BehaviorSubject<ReviewView>;
  readonly view$: Published<ReviewView>;
  private readonly _loaded = new Subject<CheckoutDetails>();
  /** Tells of each full load once it is shown; not of a change, nor of the load that makes a buy-now cart. */
  readonly loaded$: Observable<CheckoutDetails> = this._loaded;

  readonly isBuyNow: boolean;
  readonly checkout_flow_type: CheckoutFlowType;
  /** No other page lies over it. */
  isOnScreen = false;
  /** An order without an answer may have taken the cart along. */
  mayBeOrdered = false;

  private readonly identity = new Identity();
  private readonly turns = new Turns();
  /** The cart may have changed since the last load was sent. */
  private readonly isOutdated = new BehaviorSubject(false);
  private newest = 0;
  private slowTimer: ReturnType<typeof setTimeout> | undefined;
  private firebaseLogged = false;
  /** False once the page has gone, or its shopper. */
  isOpen: IsStillWanted = () => false;

  constructor(protected readonly host: ReviewHost) {
    const flags = FeatureFlagStore.getInstance();
    this.view$ = this._view = new BehaviorSubject<ReviewView>({
      ...START,
      isIntelligentSashEnabled: flags.isFlagEnabled('isIntelligentSashEnabled'),
      isNewTvLicenseEnabled: flags.isFlagEnabled('isNewTvLicenseEnabled'),
      isNewLiquorLicenceEnabled: flags.isFlagEnabled('isNewLiquorLicenceEnabled'),
    });
    this.isBuyNow = !!host.params.buyNow;
    this.checkout_flow_type = this.isBuyNow ? 'buy_now' : 'standard';
  }

  get view(): ReviewView {
    return this._view.value;
  }

  /** How calls name the cart. */
  get cartCode(): string {
    return this.view.buyNow?.cartID ?? 'current';
  }

  get details(): CheckoutDetails {
    return { ...this.view.additionalCheckout, cartData: this.view.checkoutPage };
  }

  patch(changes: Partial<ReviewView>): void {
    this._view.next({ ...this.view, ...changes });
  }

  protected begin(): void {
    this.isOpen = this.identity.remember();
  }

  /** Somebody may have changed the cart: the page loads again before anything can be ordered. */
  readonly catchUp = (): void => this.isOutdated.next(true);

  /** For as long as the page is on the screen. */
  protected keepUpToDate(): Subscription {
    const subscription = cartWrites.isChanging$(this).pipe(filter(Boolean)).subscribe(this.catchUp);
    // In the very moment in which the page has come to rest: its button never works in between.
    subscription.add(
      combineLatest([this.isOutdated, this.view$])
        .pipe(filter(([isOutdated, view]) => isOutdated && !isBusy(view) && this.isOpen()))
        .subscribe(() => void this.load({ isRefresh: true })),
    );
    return subscription;
  }

  /** From here on no reply shows anything or leads anywhere. */
  end(): void {
    this.identity.begin();
    clearTimeout(this.slowTimer);
  }

  leave(): void {
    this.end();
    this.host.close();
  }

  /** `shown` holds until the newest change has ended. */
  change(shown: Partial<ReviewView>, work: Work): Promise<void> {
    return this.run(shown, (isWanted) => cartWrites.follow(() => work(isWanted), this));
  }

  /** What the platform is at work on is not taken back when the page goes. */
  protected workEnds(): Promise<void> {
    return this.turns.take(() => Promise.resolve());
  }

  /** In the order in which it was asked for: a load sets mode, store and address too, and would undo a newer change. */
  private async run(shown: Partial<ReviewView>, work: Work): Promise<void> {
    const mine = (this.newest += 1);
    const isWanted = () => this.isOpen() && mine === this.newest;
    this.patch({ pendingChange: undefined, ...shown });
    clearTimeout(this.slowTimer);
    this.slowTimer = setTimeout(
      () => this.patch({ loadingText: 'Hold on, this is taking longer than expected' }),
      SLOW_MS,
    );
    await this.turns.take(async () => (isWanted() ? work(isWanted) : undefined));
    if (!isWanted()) return;
    clearTimeout(this.slowTimer);
    const loadingAddress = !!this.view.pendingChange;
    this.patch({ checkoutUpdating: false, loadingAddress, loadingText: START.loadingText });
  }

  /** Asks the platform what would be ordered now. Whatever is changing the cart belongs in the answer. */
  load({ isRefresh = false } = {}): Promise<void> {
    return this.run({ checkoutUpdating: true }, async (isWanted) => {
      while (cartWrites.isChanging(this)) await cartWrites.othersEnd(this);
      if (!isWanted()) return;
      this.isOutdated.next(false);
      const isNew = this.isBuyNow && !this.view.buyNow;
      await cartWrites.follow(() => (isNew ? this.makeBuyNowCart(isWanted) : this.checkout(isWanted, isRefresh)), this);
    });
  }

  /** Throws for a reply that neither refuses nor brings the page's cart: "Buy now" must never order the trolley. */
  checked({ data }: { data: CheckoutDetails }): CheckoutDetails {
    if (isFailure(data)) return data;
    const code = data.cartData?.code;
    if (!code || (this.view.buyNow && code !== this.cartCode)) throw new Error('The reply is not about this cart');
    return data;
  }

  private async checkout(isWanted: IsStillWanted, isRefresh: boolean): Promise<void> {
    const { isBuyNow } = this;
    const query: CheckoutQuery = { channelType: CONFIG.channelType, isBuyNow };
    const shownAddress = this.view.additionalCheckout?.selectedAddressCode;
    if (isBuyNow) {
      query.addressCode = isRefresh && shownAddress ? shownAddress : addressService.selectedAddress?.addressId;
      query.deliveryMode = this.view.splitDelivery ? 'COLLECT' : 'DELIVER';
    } else Logger.info('Normal checkout');
    try {
      const details = this.checked(await CheckoutPageService.loadCheckout(query, this.cartCode));
      if (!isWanted()) return;
      if (isFailure(details) && query.addressCode && this.view.checkoutPage) {
        // The shopper has been asked already, and goes on without the product.
        if (this.view.isInvalidCart && query.addressCode === shownAddress) return;
        this.patch({ pendingChange: { addressId: query.addressCode, checkout: this.details } });
        return;
      }
      if (!this.handleCheckoutResponse(details, isRefresh)) return;
      this.takeChoices(details);
      const hasOtherAddress = details.selectedAddressCode !== shownAddress && !details.hasValidationErrors;
      this.patch({
        isInvalidCart: this.view.isInvalidCart && !hasOtherAddress,
        tvLicenceType: details.tvLicenceType ?? '',
        isInvalidNumber: !isValidPhoneNumber(this.view.recipientNumber),
      });
      this._loaded.next(details);
    } catch (error) {
      if (!isWanted()) return;
      // The shopper has been asked to try again, which tells of the order.
      const isOrdered = this.mayBeOrdered && firstServerError(error)?.reason === 'notFound';
      if (isOrdered && this.view.checkoutPage) return;
      logFailure('Normal', error);
      const listed = listedError(error);
      if (listed) showAlert({ title: 'Error', message: listed.message });
      else showAlert({ title: NOT_LOADED, message: 'An error occurred. Please try again later' });
      this.leave();
    }
  }

  /**
   * Shows the reply of a load or a change. False when it was a refusal: the page has then closed. Of a refresh
   * analytics hear nothing.
   */
  handleCheckoutResponse(details: CheckoutDetails, isRefresh = false): boolean {
    const cart = details.cartData;
    if (isFailure(details) || !cart) {
      showAlert({ title: NOT_LOADED, message: details.message || TRY_LATER });
      this.leave();
      return false;
    }
    const { splitDelivery, checkoutPage, additionalCheckout } = this.view;
    this.patch({
      ...partsOf(details),
      // What could not be moved to pickup leaves it chosen. A pickup that has ended elsewhere ends here too.
      splitDelivery: hasPickups(cart) || (splitDelivery && !hasPickups(checkoutPage)),
      tvLicenseData: details.tvLicenseAccountData,
    });
    this.updateTvAddress(details.tvLicenceAddress);
    storeFulfilmentMode(hasPickups(cart) ? 'COLLECT' : 'DELIVER');
    if (!this.firebaseLogged && !isRefresh) {
      logCheckoutBegun(cart, this.checkout_flow_type);
      this.firebaseLogged = true;
    }
    const { selectedAddressCode } = details;
    if (!isRefresh || selectedAddressCode !== additionalCheckout?.selectedAddressCode) {
      void addressService.checkSelectedAddressWithCheckoutAddress(selectedAddressCode);
    }
    return true;
  }

  /** A reply without an address leaves the one that is shown. */
  protected updateTvAddress(address: TVLicenceAddress | undefined): void {
    const selectedTVLicenseAddress = licenceAddressText(address);
    if (selectedTVLicenseAddress) this.patch({ selectedTVLicenseAddress });
  }

  /** What only a load tells. A number that the shopper has typed stays. */
  private takeChoices(details: CheckoutDetails) {
    const { recipientNumber, isEditingNumber } = this.view;
    this.patch({
      recipientNumber: recipientNumber || isEditingNumber ? recipientNumber : numberOnFile(details.cartData),
      eligibleForCollection: !!details.eligibleForCollection,
      eligibleForDelivery: !!details.eligibleForDelivery,
      splitMessage: details.autoSplitMessage,
    });
  }

  private async makeBuyNowCart(isWanted: IsStillWanted): Promise<void> {
    const { params } = this.host;
    const { productCode, quantity } = params;
    const refuse = (message: string | undefined) => {
      negativeJourney('Failed to go to Checkout', message);
      this.leave();
    };
    Logger.info('Buy now checkout', { productCode, quantity });
    try {
      const { data } = await buyNowCheckoutService.loadCheckout(
        { productCode, quantity, isBuyNow: true, skipLiquorLicense: this.view.isNewLiquorLicenceEnabled },
        isWanted,
      );
      if (!isWanted()) return;
      const cart = data.cartData;
      if (isFailure(data) || !cart?.code) return refuse(data.message);
      keyValueStorage.setItem('buynow_cart_id', cart.code).catch(() => undefined);
      this.takeChoices(data);
      logBuyNow(cart, params);
      this.patch({
        ...partsOf(data),
        buyNow: { productCode, cartID: cart.code },
        tvLicense: !!data.tvLicenseRequired,
        // What can only be picked up must not look as if it came to an address.
        splitDelivery: hasPickups(cart) && !hasDeliveries(cart),
      });
      void addressService.checkSelectedAddressWithCheckoutAddress(data.selectedAddressCode);
    } catch (error) {
      if (!isWanted()) return;
      logFailure('Buy now', error);
      refuse(firstServerError(error)?.message);
    }
  }
}

function logFailure(type: string, error: unknown) {
  const reply = failedReplyOf(error);
  if (reply) Logger.error('Checkout error', { type, error: reply });
}
