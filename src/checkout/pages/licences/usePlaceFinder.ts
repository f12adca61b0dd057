import { useState } from 'react';
import { GeoAddress, type PlacePrediction, type PlaceReply, type PlacesReply } from '@/account/mapsClient';
import { locationPermissionGrantService } from '@/platform/permissions';
import { getPlace, type PlaceValues } from './licenceAddress';

const MAPS_TIMEOUT_MS = 20000;

type MapsReply = { data?: PlacesReply & PlaceReply } | undefined;

/** Finds an address by a search or by the phone's position. After a failure the shopper types it. */
export function usePlaceFinder(onFound: (place: PlaceValues) => void) {
  const [isSearching, setSearching] = useState(false);
  const [isLocating, setLocating] = useState(false);

  async function find(ask: (maps: GeoAddress) => Promise<MapsReply>, setBusy: (isBusy: boolean) => void) {
    setBusy(true);
    const reply = await ask(new GeoAddress({ timeout: MAPS_TIMEOUT_MS })).catch(() => undefined);
    const place = reply?.data && getPlace(reply.data);
    if (place) onFound(place);
    setBusy(false);
  }

  return {
    isSearching,
    isLocating,
    onPlaceSelected: ({ place_id }: PlacePrediction) => void find((maps) => maps.getPlace({ place_id }), setSearching),
    locate: () => void find(placeOfPhone, setLocating),
  };
}

async function placeOfPhone(maps: GeoAddress): Promise<MapsReply> {
  await locationPermissionGrantService.requestPermission();
  const permission = locationPermissionGrantService.currentResponse;
  if (!permission) return undefined;
  if (!permission.granted && permission.status.toLowerCase() !== 'granted' && !permission.canAskAgain) {
    locationPermissionGrantService.showDeniedPopup().catch(() => undefined);
    return undefined;
  }
  const { latitude, longitude } = await maps.getUserLatLong();
  return maps.getPlaceFromCoords({ lat: latitude, long: longitude });
}
