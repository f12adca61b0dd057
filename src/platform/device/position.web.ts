import { PermissionStatus } from 'expo-location';
import { PositionTimeout, type DevicePosition, type LocationPermission, type PositionReader } from './positionRecords';

const STATUS = {
  granted: PermissionStatus.GRANTED,
  denied: PermissionStatus.DENIED,
  prompt: PermissionStatus.UNDETERMINED,
};

/** Once refused, only the shopper can change it, in the browser's menu. */
const permissionOf = (state: PermissionState): LocationPermission => ({
  status: STATUS[state],
  granted: state === 'granted',
  canAskAgain: state !== 'denied',
  expires: 'never',
});

const read = (options: PositionOptions): Promise<DevicePosition> =>
  new Promise((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
      reject,
      options,
    );
  });

const isRefusal = (error: unknown) =>
  error instanceof GeolocationPositionError && error.code === error.PERMISSION_DENIED;
const isTimeout = (error: unknown) => error instanceof GeolocationPositionError && error.code === error.TIMEOUT;

async function getPermission(): Promise<LocationPermission> {
  // Where there is no position to be had, there is nothing to refuse: the search for it fails.
  if (!navigator.geolocation) return permissionOf('granted');
  return permissionOf((await navigator.permissions.query({ name: 'geolocation' })).state);
}

export const position: PositionReader = {
  getPermission,

  // A browser asks only when a position is read, and counts the time from the answer. Any old position will do.
  requestPermission: async () => {
    const permission = await getPermission();
    if (permission.status !== PermissionStatus.UNDETERMINED) return permission;
    try {
      await read({ maximumAge: Infinity, timeout: 1 });
    } catch (error) {
      // Closing the question is no refusal: the browser asks again next time.
      if (isRefusal(error)) return { ...(await getPermission()), status: PermissionStatus.DENIED };
    }
    return permissionOf('granted');
  },

  getPosition: async (timeoutMs) => {
    try {
      return await read({ enableHighAccuracy: true, timeout: timeoutMs });
    } catch (error) {
      throw isTimeout(error) ? new PositionTimeout() : error;
    }
  },

  getLastKnownPosition: async () => {
    const { granted } = await getPermission();
    return granted ? read({ maximumAge: Infinity, timeout: 0 }).catch(() => null) : null;
  },
};
