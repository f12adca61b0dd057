import type { position as Position } from './position';

const CODES = { PERMISSION_DENIED: 1, POSITION_UNAVAILABLE: 2, TIMEOUT: 3 };
class PositionError {
  constructor(readonly code: number) {
    Object.assign(this, CODES);
  }
}

/** A browser that asks as soon as a position is read. */
function openBrowser({ hasPermissions = true } = {}) {
  const status = { state: 'prompt', onchange: null as (() => void) | null };
  const reading = { succeed: jest.fn(), fail: jest.fn() };
  Object.defineProperties(navigator, {
    geolocation: {
      value: { getCurrentPosition: (...[succeed, fail]: jest.Mock[]) => Object.assign(reading, { succeed, fail }) },
      configurable: true,
    },
    permissions: { value: hasPermissions ? { query: async () => status } : undefined, configurable: true },
  });
  return {
    status,
    change(state: string) {
      status.state = state;
      status.onchange?.();
    },
    findPosition: () => reading.succeed({ coords: { latitude: -33.9, longitude: 18.4 } }),
    failWith: (code: keyof typeof CODES) => reading.fail(new PositionError(CODES[code])),
  };
}
type Browser = ReturnType<typeof openBrowser>;

let position: typeof Position;

beforeAll(() => Object.assign(globalThis, { GeolocationPositionError: PositionError }));
beforeEach(() => {
  jest.useFakeTimers();
  // Expo sets a trap under this name that a second start of the app would fall into.
  Object.assign(globalThis, { __fbBatchedBridgeConfig: undefined });
  jest.resetModules();
  ({ position } = jest.requireActual<{ position: typeof Position }>('./position'));
});
afterEach(() => jest.useRealTimers());

test.each<[string, (browser: Browser) => unknown, string, boolean]>([
  ['allowed', ({ change }) => change('granted'), 'granted', true],
  ['allowed, as only the reading tells', ({ findPosition }) => findPosition(), 'granted', true],
  ['allowed, but there is no position', ({ failWith }) => failWith('POSITION_UNAVAILABLE'), 'granted', true],
  ['refused', ({ change }) => change('denied'), 'denied', false],
  ['closed', ({ failWith }) => failWith('PERMISSION_DENIED'), 'denied', true],
  ['left open', () => jest.advanceTimersByTime(1000), 'undetermined', true],
])("after 59 s the browser's question is %s", async (_, answer, status, canAskAgain) => {
  const browser = openBrowser();
  const end = jest.fn();
  const permission = position.requestPermission().finally(end);
  await jest.advanceTimersByTimeAsync(59_000);
  expect(end).not.toHaveBeenCalled();
  answer(browser);
  expect(await permission).toMatchObject({ status, granted: status === 'granted', canAskAgain });
  expect([jest.getTimerCount(), browser.status.onchange]).toEqual([0, null]);
});

test.each([true, false])('a yes holds for the run where the browser keeps it to itself: %s', async (hasPermissions) => {
  const { findPosition, change } = openBrowser({ hasPermissions });
  expect(await position.getPermission()).toMatchObject({ granted: false });
  const permission = position.requestPermission();
  await jest.advanceTimersByTimeAsync(0);
  findPosition();
  await permission;
  expect(await position.getPermission()).toMatchObject({ granted: true });
  change('denied');
  expect(await position.getPermission()).toMatchObject({ granted: !hasPermissions });
});
