import type { GuestAddress } from './addressRecords';

/** What a caller hears of the address that the shopper picked. */
export type AddressChoice = (addressId: string, formattedAddress: string) => void;

/** The drawer in which a signed-in shopper picks, adds, changes and removes addresses. */
export interface AddressDrawerProps {
  /** Fetches the addresses as it opens. */
  open?: boolean;
  /** A tap only reports the choice: the trolley goes where it went. */
  selectIgnoreCartAddress?: boolean;
  onSelected?: AddressChoice;
  onRequestClose?: () => void;
  /** Counts as the selected one, whatever the trolley's address is. */
  selectedAddressId?: string;
  canEditAddresses?: boolean;
  canDeleteAddresses?: boolean;
  /** The address of a TV licence is chosen: nothing is marked as selected. */
  newTVLicenseFlow?: boolean;
}

export type AddressFormType = 'add' | 'edit' | 'save';
/** "offline" begins with the address that the phone keeps for a guest. */
export type AddressFormMode = 'default' | 'offline';

/** The address form in a drawer: whoever opens it gets the finished address. */
export interface AddressFormProps {
  type?: AddressFormType;
  address?: AddressFormMode;
  addressId?: string;
  onPositive?: (address: GuestAddress) => void;
  onNegative?: () => void;
  negativeMessage?: string;
  positiveMessage?: string;
  hideNegative?: boolean;
  hideDefault?: boolean;
  /** Looks the typed address up on the map before it is handed over. */
  updateCoordinates?: boolean;
}

declare module '@/navigation/drawerStack' {
  interface DrawerProps {
    AddressDrawer: AddressDrawerProps;
    OnboardingAddress: AddressFormProps;
  }
}

declare module '@/navigation/routes' {
  interface RouteParams {
    Address: {
      type: 'add' | 'edit';
      address: AddressFormMode;
      addressId?: string;
      cartId?: string | null;
      /** Saves the address of a TV licence, not one of the profile. */
      newTVLicenseFlow?: boolean;
    };
  }
}
