import { REGION_NAMES, STORES, type StoreRecord, mainStoreOf, nearestStore, storeOrFallback } from './range/stores';
import { type Values, numberOf, textOf } from './values';

/** The store that serves an address: the nearest by position, else one in the same town, else the fallback store. */
export function storeServing(address: Values): StoreRecord {
  const latitude = numberOf(address.latitude);
  const longitude = numberOf(address.longitude);
  if (latitude && longitude) return nearestStore({ latitude, longitude });
  const same = (field: 'suburb' | 'city', value: unknown) => {
    const name = textOf(value).toLowerCase();
    return name ? STORES.find((store) => store[field].toLowerCase() === name) : undefined;
  };
  const postcode = textOf(address.suburbPostcode);
  return (
    same('suburb', address.suburb) ??
    same('city', address.city) ??
    (postcode.length === 4
      ? STORES.find(({ postalCode }) => postalCode.startsWith(postcode.slice(0, 2)))
      : undefined) ??
    storeOrFallback(undefined)
  );
}

/** A region as the commerce API gives it, for a shopper served by this store. */
export function regionReply(store: StoreRecord) {
  return {
    name: REGION_NAMES[store.region],
    isocode: store.region,
    defaultPointOfService: mainStoreOf(store.region).code,
    closestPointOfService: store.code,
  };
}
