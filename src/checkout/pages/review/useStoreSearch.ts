import { useEffect, useRef, useState } from 'react';
import { GeoAddress, type PlacePrediction } from '@/account/mapsClient';
import { CheckoutPageService } from '@/checkout/checkoutService';
import type { CollectionStore } from '@/checkout/records';
import { showPopup } from '@/navigation/retryPopup';
import { isAbortedAPICall } from '@/platform/api/failure';
import type { DevicePosition, LocationPermission } from '@/platform/device/positionRecords';
import type { IsStillWanted } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { locationPermissionGrantService } from '@/platform/permissions';

type Way = 'place' | 'location';
type Locate = (isWanted: IsStillWanted) => Promise<DevicePosition | void>;

/** The stores that have the cart's goods, near a place or near the phone. A new search ends the one before it. */
export function useStoreSearch(cartId: string) {
  const [stores, setStores] = useState<CollectionStore[]>([]);
  const [searching, setSearching] = useState<Way>();
  const newest = useRef<AbortController>(null);
  useEffect(() => () => newest.current?.abort(), []);

  const search = async (way: Way, locate: Locate) => {
    newest.current?.abort();
    newest.current = new AbortController();
    const { signal } = newest.current;
    setSearching(way);
    const position = await locate(() => !signal.aborted);
    const found = position && !signal.aborted ? await getStoreList(cartId, position, signal) : undefined;
    if (signal.aborted) return;
    if (found) setStores(found);
    setSearching(undefined);
  };

  return {
    stores,
    searchLoading: searching === 'place',
    usingLocation: searching === 'location',
    searchPlace: ({ place_id }: PlacePrediction) => {
      if (place_id) void search('place', () => positionOfPlace(place_id));
    },
    handleLocation: () => void search('location', positionOfPhone),
  };
}

async function getStoreList(cartId: string, { latitude, longitude }: DevicePosition, signal: AbortSignal) {
  const { request, controller } = CheckoutPageService.storesToCollectFromWithSignal(cartId, latitude, longitude);
  signal.addEventListener('abort', () => controller.abort());
  try {
    return (await request).data.validCollectionStores ?? [];
  } catch (error) {
    if (isAbortedAPICall(error)) Logger.info('Aborted API call');
    else Logger.error('Store search error', error);
    return undefined;
  }
}

async function positionOfPlace(place_id: string): Promise<DevicePosition | undefined> {
  const reply = await new GeoAddress().getPlace({ place_id }).catch(() => undefined);
  const location = reply?.data?.result?.geometry?.location;
  return location && { latitude: location.lat, longitude: location.lng };
}

const positionOfPhone: Locate = async (isWanted) => {
  const tell = (title: string, message: string) => (isWanted() ? showPopup(title, message) : undefined);
  await locationPermissionGrantService.hasPermission();
  await locationPermissionGrantService.requestPermission();
  const response = locationPermissionGrantService.currentResponse;
  if (!response) return tell('GPS error', 'An error occurred while trying to access your GPS location.');
  getAndLogGrantedType(response);
  // Nobody has answered the browser's question.
  if (response.status.toLowerCase() === 'undetermined') return undefined;
  if (!response.granted && response.status.toLowerCase() !== 'granted') {
    return tell('Permission denied', 'We cannot get your location since permission was not granted.');
  }
  return new GeoAddress().getUserLatLong().catch(() => tell('GPS Failed', 'Failed to get the GPS coordinates'));
};

function getAndLogGrantedType(response: LocationPermission) {
  Logger.info('Retrieve Store Location Permission', {
    grantedType: grantedTypeOf(response),
    permissionResponse: { ...response },
  });
}

function grantedTypeOf({ ios, android, expires }: LocationPermission): 'always' | 'once' | 'none' {
  if (ios?.scope === 'always' || ios?.scope === 'none') return ios.scope;
  if (ios?.scope === 'whenInUse') return 'once';
  if (!ios && !android) return 'none';
  return expires === 'never' ? 'always' : 'once';
}
