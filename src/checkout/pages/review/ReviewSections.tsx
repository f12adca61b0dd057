import type { CheckoutCart, CheckoutConsignment } from '@/checkout/records';
import { drawerStackService } from '@/navigation/drawerStack';
import { eNavPages, push } from '@/navigation/navigation';
import { useFlag } from '@/platform/useFlag';
import { CheckoutGroup } from '@/ui/CheckoutGroup';
import { getAddress } from './addressChange';
import { onDeliveryAddressChange } from './licenceAddress';
import type { OpenCheckout } from './openCheckout';
import { asksForLicenceAddress, hasDeliveries, hasPickups, isBusy, type ReviewView } from './reviewView';
import { BuyNowProducts } from './sections/BuyNowProducts';
import { CheckboxView } from './sections/CheckboxView';
import { CheckoutAddressBar } from './sections/CheckoutAddressBar';
import { ContactDetails } from './sections/ContactDetails';
import { DeliveryGroups } from './sections/DeliveryGroups';
import { DELIVERY_ONLY, Note } from './sections/parts';
import { PickupNote } from './sections/PickupNote';
import { StorePickup } from './sections/StorePickup';

interface SectionsProps {
  checkout: OpenCheckout;
  view: ReviewView;
  cart: CheckoutCart;
}

export function TrolleySections(props: SectionsProps) {
  const { checkout, view, cart } = props;
  const isSplit = hasPickups(cart) && hasDeliveries(cart);
  const renderDrawer = (isCollectionDrawer: boolean) => (index: number, item: CheckoutConsignment) =>
    drawerStackService.openDrawer(
      isCollectionDrawer ? eNavPages.CheckoutConsignmentCollection : eNavPages.CheckoutConsignmentDeliver,
      {
        isCollectionDrawer,
        hasCollection: hasPickups(cart),
        splitDelivery: view.splitDelivery,
        item,
        deliveryGroupNumber: index + 1,
      },
    );
  const licenceAddress = {
    address: view.selectedTVLicenseAddress,
    showAddressError: !view.additionalCheckout?.isLicenceAddressSaved && !view.selectedTVLicenseAddress,
    onDeliveryAddressChange: () => onDeliveryAddressChange(checkout),
  };
  return (
    <>
      {isSplit && <PickupNote message={view.splitMessage} />}
      {hasPickups(cart) && (
        <StorePickup
          {...pickupOf(props)}
          storeItems={cart.consignmentsForCollect}
          onDeliveryDrawer={renderDrawer(true)}
          licenceAddress={asksForLicenceAddress(view) ? licenceAddress : undefined}
        />
      )}
      {hasDeliveries(cart) && (
        <CheckoutGroup
          key={String(isSplit)}
          title={isSplit ? 'Delivery' : 'Address'}
          subTitle={isSplit && <Note>{DELIVERY_ONLY}</Note>}
          showExpandable={isSplit}
        >
          <Recipient {...props} />
          <DeliveryGroups consignmentsForDeliver={cart.consignmentsForDeliver} onDeliveryDrawer={renderDrawer(false)} />
        </CheckoutGroup>
      )}
    </>
  );
}

export function BuyNowSections(props: SectionsProps) {
  const { view, cart } = props;
  return (
    <>
      {view.splitDelivery ? (
        <StorePickup {...pickupOf(props)} />
      ) : (
        <CheckoutGroup title="Address">
          <Recipient {...props} />
        </CheckoutGroup>
      )}
      <BuyNowProducts
        cart={cart}
        hasSashes={view.isIntelligentSashEnabled}
        hasLicence={!!view.tvLicenseData}
        isInvalidCart={view.isInvalidCart}
        onLinkLicence={() => push(eNavPages.LinkTVLicence, { cartId: view.buyNow?.cartID })}
      />
    </>
  );
}

const pickupOf = ({ checkout, view, cart }: SectionsProps) => ({
  selectedStore: view.additionalCheckout?.selectedStore,
  onlyPickup: !hasDeliveries(cart),
  disabled: isBusy(view),
  onChangeStore: checkout.handleOpenStoreDrawer,
});

/** Where a delivery goes, when not, and whom the driver calls. */
function Recipient({ checkout, view, cart }: SectionsProps) {
  const hasSundayChoice = useFlag('isWeekendDeliveryEnabled');
  const { additionalCheckout } = view;
  return (
    <>
      <CheckoutAddressBar
        address={getAddress(additionalCheckout)}
        isValid={view.validAddress}
        isLoading={view.loadingAddress}
        isLicenceAddress={
          view.isNewTvLicenseEnabled && hasDeliveries(cart) && !!additionalCheckout?.isLicenceAddressSaved
        }
        onSelect={isBusy(view) ? undefined : checkout.address.choose}
        onSave={(addressId) => void checkout.address.updateAddress(addressId)}
      />
      {hasSundayChoice && (
        <CheckboxView
          checkboxMessage="Please don’t deliver this order on Sunday"
          isCheckboxSelected={view.isWeekEndDeliveryDisabled}
          disabled={view.isLoading}
          setIsCheckboxSelected={checkout.updateWeekEndDelivery}
        />
      )}
      <ContactDetails
        number={view.recipientNumber}
        isEditing={view.isEditingNumber}
        isInvalid={view.isInvalidNumber}
        disabled={view.isLoading}
        onToggle={checkout.toggleNumber}
        onChange={checkout.typeNumber}
        onLeave={checkout.checkNumber}
      />
    </>
  );
}
