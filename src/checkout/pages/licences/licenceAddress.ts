import type { PlaceReply, PlacesReply } from '@/account/mapsClient';

/** Where the TV will stand. It goes to the broadcaster, and not into the shopper's profile. */
export const NO_ADDRESS = {
  streetNumber: '',
  streetAddress: '',
  suburb: '',
  buildingNumber: '',
  buildingName: '',
  city: '',
  postalCode: '',
  province: '',
};

export type TVLicenceAddressValues = typeof NO_ADDRESS;

/** A place fills every field but the building's name, and empties those that it does not know. */
export type PlaceValues = Omit<TVLicenceAddressValues, 'buildingName'>;

/** The first place that the maps service found, as the form's fields. */
export function getPlace({ results, result }: PlacesReply & PlaceReply): PlaceValues | undefined {
  const components = (results?.[0] ?? result)?.address_components;
  if (!components?.length) return undefined;
  const named = (...wanted: string[]) =>
    components.find(({ types }) => wanted.every((type) => types?.includes(type)))?.long_name ?? '';
  return {
    streetNumber: named('street_number'),
    streetAddress: named('route'),
    suburb: named('sublocality'),
    buildingNumber: named('floor'),
    city: named('locality'),
    postalCode: named('postal_code'),
    province: named('administrative_area_level_1', 'political'),
  };
}
