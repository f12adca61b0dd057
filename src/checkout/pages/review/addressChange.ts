import type { ProfileAddress } from '@/account/addressRecords';
import { addressService } from '@/account/addressService';
import { formatAddress } from '@/account/addressText';
import { failedReplyOf } from '@/account/failedReply';
import { onboardingService } from '@/account/onboardingService';
import { CheckoutPageService, storeFulfilmentMode } from '@/checkout/checkoutService';
import type { CheckoutDetails } from '@/checkout/records';
import { drawerStackService } from '@/navigation/drawerStack';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { isFailure } from '@/platform/api/replyStatus';
import { Logger } from '@/platform/log/logger';
import { goodsOf } from './checkoutAnalytics';
import { hasPickups, isBusy, partsOf } from './reviewView';
import type { ShownCheckout } from './shownCheckout';

/** The address that the cart goes to. */
export function getAddress({ addressList, selectedAddressCode }: CheckoutDetails = {}): ProfileAddress | undefined {
  if (!addressList?.addresses?.length) return undefined;
  const address =
    addressList.addresses.find(({ addressId }) => addressId === selectedAddressCode) ?? addressService.selectedAddress;
  return address ? formatAddress({ ...address }) : undefined;
}

/** Another store of another region serves the address, and the platform remarks on its stock. */
const hasOtherStock = (before: CheckoutDetails, after: CheckoutDetails) =>
  before.selectedRegion?.defaultPointOfService !== after.selectedRegion?.defaultPointOfService &&
  before.selectedStore?.name !== after.selectedStore?.name &&
  /stock/i.test(JSON.stringify(after.cartData?.invalidCartModifications ?? []));

/**
 * Another delivery address, and the question that comes with another stock. Asking for an address already puts it on
 * the cart, so after any failure the page loads again: it shows where the order goes.
 */
export class AddressChange {
  constructor(private readonly shown: ShownCheckout) {}

  readonly choose = (): void => {
    const { shown } = this;
    drawerStackService.openDrawer('AddressDrawer', {
      selectedAddressId: getAddress(shown.details)?.addressId,
      selectIgnoreCartAddress: true,
      onSelected: (addressId) => {
        // Another window may have chosen another one meanwhile, which a load is about to bring.
        const isKnown = addressId === shown.details.selectedAddressCode && !isBusy(shown.view);
        if (!isKnown) void this.updateAddress(addressId);
      },
    });
  };

  readonly updateAddress = (addressId: string): Promise<void> => {
    const { shown } = this;
    return shown.change({ loadingAddress: true }, async (isWanted) => {
      const before = shown.details;
      try {
        const query = { addressCode: addressId, isBuyNow: shown.isBuyNow, deliveryMode: 'DELIVER' } as const;
        const reply = await CheckoutPageService.loadCheckout(query, shown.cartCode);
        if (!isWanted()) return;
        if (reply.data.hasValidationErrors) return shown.patch({ pendingChange: { addressId, checkout: before } });
        const after = shown.checked(reply);
        if (isFailure(after)) throw new Error(after.message);
        if (hasOtherStock(before, after)) return shown.patch({ pendingChange: { addressId, checkout: after } });
        const isSelected = await this.select(addressId);
        if (!isWanted()) return;
        this.onAddressChanged(after, false);
        if (isSelected) return;
      } catch (error) {
        if (!isWanted()) return;
        Logger.error('Checkout address update', failedReplyOf(error) ?? error);
      }
      void shown.load();
    });
  };

  /** The trolley shows what has changed. A product that is bought at once stays, and cannot be ordered. */
  readonly continueChange = async (): Promise<void> => {
    const { shown } = this;
    const { pendingChange } = shown.view;
    if (!pendingChange) return;
    const { addressId, checkout } = pendingChange;
    await shown.change({ loadingAddress: true }, async (isWanted) => {
      const isSelected = await this.select(addressId);
      if (!isWanted()) return;
      if (!shown.isBuyNow) return shown.leave();
      this.onAddressChanged({ ...checkout, selectedAddressCode: addressId }, true);
      if (!isSelected) void shown.load();
    });
  };

  /** Without an address before, there is none to go back to. */
  readonly cancelChange = (): void => {
    const { selectedAddressCode } = this.shown.details;
    if (selectedAddressCode) void this.updateAddress(selectedAddressCode);
    else this.dismissChange();
  };

  /** Without an answer the trolley keeps the address that was asked about, and its page must know. */
  readonly dismissChange = (): void => {
    if (!this.shown.isBuyNow) void onboardingService.getUserAddressFromServer();
    this.shown.leave();
  };

  private async select(addressId: string): Promise<boolean> {
    const cartId = this.shown.view.checkoutPage?.code ?? this.shown.cartCode;
    const reply = await (this.shown.isBuyNow
      ? onboardingService.selectCartAddressforBuyNow(addressId, cartId, this.shown)
      : onboardingService.selectCartAddress(addressId, cartId, this.shown));
    return !!reply && !(reply instanceof Error) && reply.status < 400;
  }

  private onAddressChanged(details: CheckoutDetails, isInvalidCart: boolean) {
    const { view, checkout_flow_type, isBuyNow } = this.shown;
    firebaseAnalytics.logAddShippingInfo({ ...goodsOf(view.checkoutPage ?? {}), checkout_flow_type });
    // The new address was asked for as a delivery, which may have ended a pickup.
    const splitDelivery = view.splitDelivery && hasPickups(details.cartData);
    if (!splitDelivery && !isBuyNow) storeFulfilmentMode('DELIVER');
    this.shown.patch({ ...partsOf(details), splitDelivery, isInvalidCart });
  }
}
