import type { CheckoutCart, CheckoutDetails } from '@/checkout/records';

/** As they stood when the page opened. */
export interface ReviewFlags {
  isIntelligentSashEnabled: boolean;
  isNewTvLicenseEnabled: boolean;
  isNewLiquorLicenceEnabled: boolean;
}

export interface ReviewView extends ReviewFlags {
  /** Without it the page shows that it loads. */
  checkoutPage?: CheckoutCart;
  additionalCheckout?: Omit<CheckoutDetails, 'cartData'>;
  /** The checkout is being loaded or changed. */
  checkoutUpdating: boolean;
  loadingText: string;
  /** The ways to pay are being loaded, or the order is on its way. */
  isLoading: boolean;

  /** There once the platform has made a cart for the one product. */
  buyNow?: { productCode?: string; cartID: string };
  /** Buy now: the product needs a TV licence, and the one that is linked. */
  tvLicense: boolean;
  tvLicenseData?: object;

  /** Pickup is chosen; some of the goods may be delivered all the same. */
  splitDelivery: boolean;
  eligibleForDelivery: boolean;
  eligibleForCollection: boolean;
  splitMessage?: string;
  showStoreDrawer: boolean;
  /** "Not on Sunday" is ticked. */
  isWeekEndDeliveryDisabled: boolean;

  /** Somebody could deliver to the shopper's address. */
  validAddress: boolean;
  loadingAddress: boolean;
  /** The address that the shopper is asked about, because the stock is another there. */
  pendingChange?: { addressId: string; checkout: CheckoutDetails };
  /** The product cannot be had at the address. */
  isInvalidCart: boolean;
  selectedTVLicenseAddress: string;

  /** Without the country's code, and mostly without its 0. */
  recipientNumber: string;
  isEditingNumber: boolean;
  isInvalidNumber: boolean;
  name?: string;
  /** The ID number of whoever picks the order up. */
  idPassportText: string;

  tvLicenceType: string;
  isDeclarationSelected: boolean;
  isDeclarationLoading: boolean;
  isLiquorLicenceDeclarationSelected: boolean;
  isLiquorDeclarationLoading: boolean;
}

export const START: Omit<ReviewView, keyof ReviewFlags> = {
  checkoutUpdating: true,
  loadingText: 'Loading',
  isLoading: false,
  tvLicense: false,
  splitDelivery: false,
  eligibleForDelivery: true,
  eligibleForCollection: false,
  showStoreDrawer: false,
  isWeekEndDeliveryDisabled: false,
  validAddress: false,
  loadingAddress: false,
  isInvalidCart: false,
  selectedTVLicenseAddress: '',
  recipientNumber: '',
  isEditingNumber: false,
  isInvalidNumber: false,
  idPassportText: '',
  tvLicenceType: '',
  isDeclarationSelected: false,
  isDeclarationLoading: false,
  isLiquorLicenceDeclarationSelected: false,
  isLiquorDeclarationLoading: false,
};

export const hasDeliveries = (cart: CheckoutCart | undefined) => !!cart?.consignmentsForDeliver?.length;
export const hasPickups = (cart: CheckoutCart | undefined) => !!cart?.consignmentsForCollect?.length;

/** A reply as the page keeps it. */
export const partsOf = ({ cartData, ...rest }: CheckoutDetails) => ({
  checkoutPage: cartData,
  additionalCheckout: rest,
});

/** The platform is at work on the cart: another change would cross it. */
export const isBusy = (view: ReviewView) => view.checkoutUpdating || view.isLoading || view.loadingAddress;

/** A TV that is picked up has no delivery address to give to the SABC. */
export const asksForLicenceAddress = ({ isNewTvLicenseEnabled, checkoutPage }: ReviewView) =>
  isNewTvLicenseEnabled && hasPickups(checkoutPage) && !!checkoutPage?.hasTvLicenceInfo;

export const asksForTvDeclaration = (view: ReviewView) =>
  view.isNewTvLicenseEnabled && !!view.additionalCheckout?.showTVLicenceDeclaration;

export const asksForLiquorDeclaration = (view: ReviewView) =>
  view.isNewLiquorLicenceEnabled && !!view.additionalCheckout?.showLiquorLicenceDeclaration;

/** The first thing on the page that stands in the way of the order. It may lie out of sight, or in a closed group. */
export function obstacleOf(view: ReviewView): string | undefined {
  const isDelivered = hasDeliveries(view.checkoutPage);
  if (!isDelivered && !hasPickups(view.checkoutPage)) return 'There is nothing to order';
  if (asksForLicenceAddress(view) && !view.selectedTVLicenseAddress) return 'Add a TV licence address for the pickup';
  if (isDelivered && !view.validAddress) return 'Add a valid delivery address';
  if (view.isInvalidCart) return 'Choose another delivery address';
  if (view.isInvalidNumber && !view.splitDelivery) return 'Enter a valid contact number';
  // Without a delivery there is no field that could be closed.
  if (isDelivered && view.isEditingNumber) return 'Apply your delivery contact number';
  if (view.tvLicense && !view.tvLicenseData) return 'Link a TV licence';
  if (asksForTvDeclaration(view) && !view.isDeclarationSelected) return 'Accept the TV licence declaration';
  if (asksForLiquorDeclaration(view) && !view.isLiquorLicenceDeclarationSelected) {
    return 'Accept the liquor licence declaration';
  }
  return undefined;
}

/** True while the order cannot be placed. */
export const isCheckoutDisabled = (view: ReviewView) => isBusy(view) || !!obstacleOf(view);
