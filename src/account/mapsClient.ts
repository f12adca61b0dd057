import type { AxiosInstance, AxiosResponse, CreateAxiosDefaults } from 'axios';
import { createHttpClient } from '@/platform/api/httpClient';
import { position } from '@/platform/device/position';
import type { DevicePosition, LocationPermission } from '@/platform/device/positionRecords';
import { locationPermissionGrantService } from '@/platform/permissions';
import { SETTINGS } from '@/platform/settings';

export const GoogleConfig = {
  key: SETTINGS.mapsKey,
  /** Serves geocoding and places. */
  base: SETTINGS.mapsUrl,
  /** Serves positions by network address. */
  base2: SETTINGS.geolocationUrl,
};

const POSITION_TIMEOUT_MS = 60000;

export interface GeoAddressOptions extends CreateAxiosDefaults {
  /** For `getLocationOnIP` only. */
  isLocationOnIP?: boolean;
}

export type UserPosition = LocationPermission & DevicePosition;

export interface MapPosition {
  lat: number;
  lng: number;
}

export interface Place {
  address_components?: { long_name: string; short_name?: string; types?: string[] }[];
  geometry?: { location?: MapPosition };
  formatted_address?: string;
  place_id?: string;
}

export interface PlacesReply {
  results?: Place[];
}

export interface PlaceReply {
  result?: Place;
}

export interface PlacePrediction {
  description: string;
  place_id: string;
  matched_substrings: { offset: number; length: number }[];
}

/** The maps service and the device's position. It gives replies as they come; make one wherever it is needed. */
export class GeoAddress {
  private readonly httpClient: AxiosInstance;

  constructor({ isLocationOnIP = false, params, ...settings }: GeoAddressOptions = {}) {
    this.httpClient = createHttpClient({
      ...settings,
      baseURL: isLocationOnIP ? GoogleConfig.base2 : GoogleConfig.base,
      params: { ...(params as object | undefined), key: GoogleConfig.key },
    });
  }

  /**
   * Rejects with null while the position may not be read without asking, else with the platform's answer, which
   * was a refusal or came without a position. With `force` the platform asks the shopper.
   */
  async getUserLatLong(force = false, longestMs = POSITION_TIMEOUT_MS): Promise<UserPosition> {
    // What it rejects with are plain records: callers look at the permission, not at a failure.
    if (!force && !(await this.CanRequest())) throw null;
    const permission = await position.requestPermission();
    if (!permission.granted) throw permission;
    try {
      const { latitude, longitude } = await position.getPosition(longestMs);
      return { ...permission, latitude, longitude };
    } catch (error) {
      const { code, message } = error as { code?: unknown; message?: unknown };
      console.log('went into error and code is', error);
      console.warn(code, message);
      throw permission;
    }
  }

  requestLocation(): Promise<UserPosition> {
    return this.getUserLatLong(true);
  }

  CanRequest(): Promise<boolean> {
    return locationPermissionGrantService.canUse();
  }

  getPlaceFromCoords({ lat, long }: { lat: number; long: number }): Promise<AxiosResponse<PlacesReply>> {
    return this.httpClient.get('maps/api/geocode/json', { params: { latlng: `${lat},${long}` } });
  }

  /** Where the network says that the phone is. Rejects with null. */
  async getLocationOnIP(): Promise<MapPosition> {
    const reply = await this.httpClient
      .post<{ location?: MapPosition }>('geolocation/v1/geolocate', { considerIp: true })
      .catch(() => undefined);
    const location = reply?.data.location;
    if (!location) throw null;
    return { lat: location.lat, lng: location.lng };
  }

  getPlace(params: { place_id: string }): Promise<AxiosResponse<PlaceReply>> {
    return this.httpClient.get('maps/api/place/details/json', { params });
  }

  getPlaceAutoComplete(params: { input: string }): Promise<AxiosResponse<{ predictions?: PlacePrediction[] }>> {
    return this.httpClient.get('maps/api/place/autocomplete/json', {
      params: { ...params, components: 'country:za' },
    });
  }

  getPlaceText(params: { query: string }): Promise<AxiosResponse<PlacesReply>> {
    return this.httpClient.get('maps/api/place/textsearch/json', { params });
  }
}
