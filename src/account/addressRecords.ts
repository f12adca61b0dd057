import type { Region } from '@/platform/regionService';

/** An address as the commerce platform keeps it. */
export interface ProfileAddress {
  addressId?: string;
  addressName?: string;
  building?: string;
  streetAddress?: string;
  suburb?: string;
  city?: string;
  suburbPostcode?: string;
  deliveryInstructions?: string;
  latitude?: number | null;
  longitude?: number | null;
  defaultAddress?: boolean;
  countryIso?: string;
  formattedAddress?: string;
  /** Set in the app: this is the trolley's delivery address. */
  selectedAddress?: boolean;
  deliveryAddress?: boolean;
}

/** A guest's address, kept in the phone's secure storage. */
export interface GuestAddress extends ProfileAddress {
  /** True when it was estimated from a position, false when the shopper typed it. */
  autoDetectedAddress?: boolean;
  ftl?: { persistent: true; type: 'address' | 'suburb'; grantType: 'always' | 'once' | 'none' };
}

export interface LocationUserDetails {
  customerId?: string;
  customerUid?: string;
  customerType?: string;
  staffPensionerType?: string;
  firstName?: string;
  lastName?: string;
}

export interface DeliveryLocation {
  addressDetails?: ProfileAddress;
  region?: Region;
  cartDetails?: { totalUnitCount?: number };
  userDetails?: LocationUserDetails;
}

export interface FieldErrors {
  entry?: { key: string; value?: string }[];
}

export interface AddressSaveReply {
  addressData?: ProfileAddress;
  status?: string;
  message?: string;
  errorFields?: FieldErrors;
}

export interface TVLicenceAddress {
  streetNumber?: string;
  streetName?: string;
  streetCity?: string;
  streetCode?: string;
}

export interface TVLicenceAddressReply {
  status?: string;
  statusCode?: string;
  message?: string;
  errorFields?: FieldErrors;
  tvLicenceAddress?: TVLicenceAddress;
}

export interface AddressValidation {
  valid: boolean;
  validationAddress: ProfileAddress;
}
