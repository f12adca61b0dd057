import type { ProfileAddress } from './addressRecords';

const DEFAULTS = {
  building: '',
  deliveryInstructions: '',
  city: '',
  streetAddress: '',
  suburb: '',
  suburbPostcode: '',
  latitude: null,
  longitude: null,
  defaultAddress: false,
};

/** What the platform is sent of an address: whatever it carries, over the defaults. */
export interface AddressWriteBody extends ProfileAddress {
  countryIso: 'ZA';
  /** Asked for a trolley's address and for that of a TV licence. */
  verifyAddressViolation?: true;
}

export const addressWriteBody = (address: ProfileAddress): AddressWriteBody => ({
  ...DEFAULTS,
  ...address,
  countryIso: 'ZA',
});
