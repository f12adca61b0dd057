import type { AddressValidation, GuestAddress, ProfileAddress } from './addressRecords';

const isPresent = (text: string | undefined | null) => !!text?.trim();

/** Whether somebody could deliver there: street, suburb and town are named, and the postal code has its four digits. */
export function validateOnboardingAddress(address: ProfileAddress | GuestAddress): AddressValidation {
  const { streetAddress, suburb, city, suburbPostcode, addressName } = address;
  return {
    valid: [streetAddress, suburb, city].every(isPresent) && /^\d{4}$/.test(suburbPostcode?.trim() ?? ''),
    validationAddress: {
      ...(typeof addressName === 'string' && { addressName }),
      building: address.building?.trim() ?? '',
      streetAddress: streetAddress?.trim() ?? '',
      suburb: suburb?.trim() ?? '',
      city: city?.trim() ?? '',
      suburbPostcode: suburbPostcode?.trim() ?? '',
      deliveryInstructions: address.deliveryInstructions ?? '',
      latitude: address.latitude ?? null,
      longitude: address.longitude ?? null,
      defaultAddress: address.defaultAddress ?? false,
    },
  };
}
