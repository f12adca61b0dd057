import type { ProfileAddress } from './addressRecords';

/** What the platform is sent of an address: whatever it carries, over these defaults. */
export function addressWriteBody(address: ProfileAddress) {
  return {
    building: '',
    deliveryInstructions: '',
    city: '',
    streetAddress: '',
    suburb: '',
    suburbPostcode: '',
    latitude: null,
    longitude: null,
    defaultAddress: false,
    ...address,
    countryIso: 'ZA',
  };
}
