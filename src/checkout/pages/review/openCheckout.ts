import { combineLatest, filter, merge, Subscription, take } from 'rxjs';
import { validAddressSub } from '@/account/addressHooks';
import { addressService } from '@/account/addressService';
import { ProfilePageService } from '@/account/profileService';
import { cartService } from '@/cart/cartService';
import { CheckoutPageService } from '@/checkout/checkoutService';
import type { CheckoutDetails } from '@/checkout/records';
import { eNavPages, navigateToCartPage, navigateToSignIn, navigationRef, replacePage } from '@/navigation/navigation';
import { authInstance } from '@/platform/api/clients';
import { showAlert } from '@/platform/device/alert';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import { readDeclarations } from '../licences/declaration';
import { AddressChange } from './addressChange';
import { cleanedNumber, isValidPhoneNumber } from './contactNumber';
import { Ordering } from './ordering';
import { negativeJourney } from './refusals';
import { hasDeliveries, isBusy, type ReviewView } from './reviewView';
import { ShownCheckout } from './shownCheckout';

const ACCOUNT_PAGES: string[] = [eNavPages.SignIn, eNavPages.Register, eNavPages.LinkCard];

const openPages = () => (navigationRef.isReady() && navigationRef.getRootState()?.routes.map(({ name }) => name)) || [];

/** One checkout on the screen: all that the shopper does there. It serves one shopper. */
export class OpenCheckout extends ShownCheckout {
  readonly address = new AddressChange(this);
  readonly ordering = new Ordering(this);

  private hasAskedToSignIn = false;

  /** Returns what to call when the page goes. */
  open(): () => void {
    this.begin();
    CheckoutPageService.setup().catch(() => undefined);
    void this.getIDandPassportDetails();
    const subscriptions = new Subscription();
    subscriptions.add(this.loaded$.subscribe(() => readDeclarations(this)));
    subscriptions.add(this.loaded$.subscribe(this.ordering.lookAgain));
    subscriptions.add(validAddressSub(true).subscribe((validAddress) => this.patch({ validAddress })));
    subscriptions.add(
      addressService._tvLicenseAddress.subscribe((reply) => this.updateTvAddress(reply?.tvLicenceAddress)),
    );
    if (this.isBuyNow) subscriptions.add(this.awaitAddress());
    return () => {
      this.end();
      subscriptions.unsubscribe();
      if (!this.ordering.isAccepted) CheckoutPageService.coupon = undefined;
      if (this.isBuyNow) void this.workEnds().then(this.ordering.showTrolleysAddress);
    };
  }

  /** Each time the page comes on the screen. Returns what to call when another one covers it. */
  focus(): () => void {
    this.isOnScreen = true;
    const watch = new Subscription();
    if (this.isOpen()) watch.add(this.arrive());
    watch.add(this.keepUpToDate());
    return () => {
      this.isOnScreen = false;
      this.ordering.closeWaysToPay();
      watch.unsubscribe();
    };
  }

  private arrive(): Subscription | void {
    const { nextPage, isPlacing } = this.ordering;
    if (nextPage) return nextPage();
    if (isPlacing) return this.catchUp();
    const isBehindAccountPage = ACCOUNT_PAGES.includes(openPages().at(-1) ?? '');
    if (!authInstance.isUser) {
      Logger.info('Not signed in');
      if (isBehindAccountPage || this.hasAskedToSignIn) return this.leave();
      this.hasAskedToSignIn = true;
      return navigateToSignIn({ isPage: !this.isBuyNow });
    }
    if (this.isBuyNow) return void this.load();
    if (isBehindAccountPage && !cartService.busyMerging) return this.leave();
    const merging = merge(cartService.busyMerging$, cartService.hasMergedCarts$)
      .pipe(filter(Boolean), take(1))
      .subscribe(() => this.showTrolley());
    if (this.isOpen()) void this.load();
    return merging;
  }

  /** An address typed as a guest may reach the profile only after the buy-now cart was made without one. */
  private awaitAddress(): Subscription {
    return combineLatest([this.view$, addressService.selectedAddress$])
      .pipe(
        filter(([view, address]) => !!address && !isBusy(view) && !view.additionalCheckout?.selectedAddressCode),
        take(1),
      )
      .subscribe(() => void this.load());
  }

  /** Whose trolley has grown by signing in looks at it once more. */
  private showTrolley() {
    this.end();
    if (openPages().includes(eNavPages.CartPage)) navigateToCartPage();
    else replacePage(eNavPages.CartPage);
  }

  /** Without an answer the order goes out without them. */
  private async getIDandPassportDetails(): Promise<void> {
    if (!authInstance.isUser) return;
    const profile = (await ProfilePageService.getProfile().catch(() => undefined))?.data;
    if (profile) this.patch({ name: profile.name, idPassportText: profile.idNumber?.trim() ?? '' });
  }

  readonly typeNumber = (text: string): void => {
    this.patch({ recipientNumber: cleanedNumber(text) });
    this.checkNumber();
  };

  readonly checkNumber = (): void => {
    this.patch({ isInvalidNumber: !isValidPhoneNumber(this.view.recipientNumber) });
  };

  /** "Change" and "Apply". */
  readonly toggleNumber = (): void => {
    const { isEditingNumber } = this.view;
    if (isEditingNumber) this.checkNumber();
    this.patch({ isEditingNumber: !isEditingNumber || this.view.isInvalidNumber });
  };

  readonly updateWeekEndDelivery = (isWeekEndDeliveryDisabled: boolean): void =>
    this.patch({ isWeekEndDeliveryDisabled });

  /** The platform moves what it can; the rest stays where it was. */
  readonly moveItems = async (toPickup: boolean, isNotEligible: boolean): Promise<void> => {
    if (isNotEligible) {
      negativeJourney(undefined, `No items in your cart is available for ${toPickup ? 'pickup' : 'delivery'}`);
      return;
    }
    await this.rebuild({ splitDelivery: toPickup }, 'Error moving items', () =>
      toPickup ? CheckoutPageService.moveItems('current') : CheckoutPageService.revertItems('current'),
    );
  };

  readonly handleOpenStoreDrawer = (): void => this.patch({ showStoreDrawer: true });
  readonly handleStoreClose = (): void => this.patch({ showStoreDrawer: false });

  readonly handleStoreSelect = (name: string): void => {
    const update = () => void this.updateCollectionPoint(name);
    if (name === regionService.store || !hasDeliveries(this.view.checkoutPage)) return update();
    showAlert({
      title: 'Region change',
      message: 'This could change your region as well as your address, are you sure you want to continue?',
      buttons: [
        { text: 'Yes', onPress: update },
        { text: 'No', style: 'cancel', onPress: this.handleStoreClose },
      ],
      cancelable: false,
    });
  };

  updateCollectionPoint(name: string): Promise<void> {
    return this.rebuild({ showStoreDrawer: false }, 'Error setting collection point', () =>
      CheckoutPageService.updateCollectionPoint(this.cartCode, name),
    );
  }

  /** A change after which the whole page is drawn anew. After a failure only a load tells what came of it. */
  private rebuild(shown: Partial<ReviewView>, failure: string, send: () => Promise<{ data: CheckoutDetails }>) {
    return this.change({ ...shown, checkoutUpdating: true, checkoutPage: undefined }, async (isWanted) => {
      try {
        const details = this.checked(await send());
        if (isWanted()) this.handleCheckoutResponse(details);
      } catch (error) {
        if (!isWanted()) return;
        Logger.error(failure, error);
        void this.load();
      }
    });
  }
}
