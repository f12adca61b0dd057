import type { LocationPermissionResponse } from 'expo-location';

/** The platform's own record of the foreground location permission. */
export type LocationPermission = LocationPermissionResponse;

export interface DevicePosition {
  latitude: number;
  longitude: number;
}

export interface PositionReader {
  /** Looks without asking the shopper. */
  getPermission(): Promise<LocationPermission>;
  /**
   * The platform asks the shopper when it still may. A phone waits for the answer; a browser's question can be left
   * open, and counts as unanswered after `longestMs`, by default a minute.
   */
  requestPermission(longestMs?: number): Promise<LocationPermission>;
  /** A new, exact position. Rejects with a `code` and a `message` when none came in time. */
  getPosition(timeoutMs: number): Promise<DevicePosition>;
  /** What the device remembers, without a new measurement; null when it remembers none. */
  getLastKnownPosition(): Promise<DevicePosition | null>;
}

export class PositionTimeout extends Error {
  readonly code = 'E_LOCATION_TIMEOUT';

  constructor() {
    super('The device found no position in time');
  }
}
