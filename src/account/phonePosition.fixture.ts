interface Position {
  latitude: number;
  longitude: number;
}

class PositionError extends Error {
  readonly PERMISSION_DENIED = 1;
  readonly TIMEOUT = 3;

  constructor(readonly code: number) {
    super('No position');
  }
}

/** A phone at this place, or one that finds no position, for service tests. Counts how often its owner was asked. */
export function phoneAt(place: Position | null, permission: PermissionState) {
  const phone = { permission, questions: 0 };
  const geolocation = {
    getCurrentPosition(done: (found: { coords: Position }) => void, fail: (error: PositionError) => void) {
      if (phone.permission === 'prompt') {
        phone.questions += 1;
        phone.permission = 'granted';
      }
      if (phone.permission === 'denied') fail(new PositionError(1));
      else if (place) done({ coords: place });
      else fail(new PositionError(3));
    },
  };
  const permissions = { query: async () => ({ state: phone.permission }) };
  Object.defineProperties(navigator, {
    geolocation: { value: geolocation, configurable: true },
    permissions: { value: permissions, configurable: true },
  });
  Object.assign(globalThis, { GeolocationPositionError: PositionError });
  return phone;
}
