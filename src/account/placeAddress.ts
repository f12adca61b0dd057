import type { PlaceReply, PlacesReply } from './mapsClient';

export interface PlaceAddress {
  building?: string;
  streetAddress?: string;
  suburb?: string;
  suburbPostcode?: string;
  city?: string;
  latitude?: number;
  longitude?: number;
}

/** Which kinds of component tell a field, the best one first. */
const SOURCES = {
  building: ['floor', 'subpremise', 'premise'],
  suburb: ['sublocality', 'sublocality_level_1', 'neighborhood'],
  suburbPostcode: ['postal_code'],
  city: ['locality', 'postal_town', 'administrative_area_level_2'],
} as const;

/** The address that the maps service found; a field that it doesn't know is left out. False when it found none. */
export function transformPlaceToAddress(data: PlacesReply & PlaceReply): PlaceAddress | false {
  const places = data.results ?? (data.result ? [data.result] : []);
  const place = places.find(({ address_components }) => address_components?.length);
  if (!place) return false;

  const component = (...types: readonly string[]) =>
    types
      .map((type) => place.address_components?.find((part) => part.types?.includes(type))?.long_name)
      .find((name) => name);
  const address: PlaceAddress = {};
  for (const field of Object.keys(SOURCES) as (keyof typeof SOURCES)[]) {
    const name = component(...SOURCES[field]);
    if (name) address[field] = name;
  }
  const road = component('route');
  if (road) address.streetAddress = [component('street_number'), road].filter(Boolean).join(' ');
  if (place.geometry?.location) {
    address.latitude = place.geometry.location.lat;
    address.longitude = place.geometry.location.lng;
  }
  return address;
}
