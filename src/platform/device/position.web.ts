import { PermissionStatus } from 'expo-location';
import { PositionTimeout, type DevicePosition, type LocationPermission, type PositionReader } from './positionRecords';

const STATUS = {
  granted: PermissionStatus.GRANTED,
  denied: PermissionStatus.DENIED,
  prompt: PermissionStatus.UNDETERMINED,
};

const LONGEST_QUESTION_MS = 60_000;

/** The shopper has said yes in this run. Safari 17 and 18 go on saying "prompt" then. */
let isAllowed = false;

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

/** Nothing in a browser that tells only by asking the shopper. */
const lookUp = async () => navigator.permissions?.query({ name: 'geolocation' });

async function getPermission(): Promise<LocationPermission> {
  // Where there is no position to be had, there is nothing to refuse: the search for it fails.
  if (!navigator.geolocation) return permissionOf('granted');
  const state = (await lookUp())?.state ?? 'prompt';
  return permissionOf(state === 'prompt' && isAllowed ? 'granted' : state);
}

export const position: PositionReader = {
  getPermission,

  // A browser asks only when a position is read; any old one will do. Some tell of the answer by that reading alone,
  // and some never end it while the question is open.
  requestPermission: async (longestMs = LONGEST_QUESTION_MS) => {
    const permission = await getPermission();
    if (permission.status !== PermissionStatus.UNDETERMINED) return permission;
    const status = await lookUp();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const change = new Promise<void>((resolve) => {
      timer = setTimeout(resolve, longestMs);
      if (status) status.onchange = () => resolve();
    });
    try {
      const found = await Promise.race([change, read({ maximumAge: Infinity, timeout: longestMs })]);
      if (found) isAllowed = true;
    } catch (error) {
      // Closing the question is no refusal: the browser asks again next time.
      if (isRefusal(error)) return { ...(await getPermission()), status: PermissionStatus.DENIED };
      // Allowed, but there is no position to be had.
      if (!isTimeout(error)) isAllowed = true;
    } finally {
      clearTimeout(timer);
      if (status) status.onchange = null;
    }
    return getPermission();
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
