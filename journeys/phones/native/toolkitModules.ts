import { type Device, lenient, SCREEN, silent, withConstants } from './device';

type Done = (error?: null, result?: unknown) => void;

const SILENT = [
  ...['AccessibilityInfo', 'AccessibilityManager', 'AlertManager', 'Appearance', 'DeviceEventManager'],
  ...['DialogManagerAndroid', 'FileReaderModule', 'HeadlessJsTaskSupport', 'KeyboardObserver', 'ModalManager'],
  ...['SettingsManager', 'SoundManager', 'WebSocketModule', 'WorkletsModule'],
  ...['RNCDatePicker', 'RNCTimePicker', 'RNCMaterialDatePicker', 'RNCMaterialTimePicker', 'RNCSafeAreaContext'],
  ...['RNSVGRenderableModule', 'RNSVGSvgViewModule'],
];

/** The modules of React Native and of the libraries built on it. One that is not named here is not on the phone. */
export function toolkitModules(device: Device) {
  const { platform, fault, later } = device;
  const { records } = device.storage;
  const size = { width: SCREEN.width, height: SCREEN.height, scale: 3, fontScale: 1 };
  const linking = lenient({ getInitialURL: async () => null });
  const animated = lenient({
    startAnimatingNode(_id: number, _node: number, { iterations }: { iterations: number }, end: (how: object) => void) {
      if (iterations !== -1) later(() => end({ finished: true }), 100);
    },
  });
  return {
    ...silent(SILENT, () => withConstants({})),
    NativeAnimatedModule: animated,
    NativeAnimatedTurboModule: animated,
    NativeMicrotasksCxx: { queueMicrotask: (call: () => void) => void Promise.resolve().then(call).catch(fault) },
    NativeReactNativeFeatureFlagsCxx: { enableBridgelessArchitecture: () => true },
    NativeIdleCallbacksCxx: {
      requestIdleCallback: (call: () => void) => later(call),
      cancelIdleCallback: clearTimeout,
    },
    NativeDOMCxx: lenient({
      getBoundingClientRect: () => [0, 0, SCREEN.width, SCREEN.height],
      linkRootNode: () => ({}),
      getChildNodes: () => [],
    }),
    PlatformConstants: withConstants({
      reactNativeVersion: { major: 0, minor: 86, patch: 3 },
      Version: 35,
      osVersion: '18.0',
      interfaceIdiom: 'phone',
    }),
    SourceCode: withConstants({
      scriptURL: platform === 'ios' ? 'file:///app/main.jsbundle' : 'assets://index.android.bundle',
    }),
    DeviceInfo: withConstants({ Dimensions: { window: size, screen: size } }),
    AppState: withConstants({ initialAppState: 'active' }),
    StatusBarManager: withConstants({ HEIGHT: 47, DEFAULT_BACKGROUND_COLOR: 0 }),
    I18nManager: withConstants({ isRTL: false }),
    ExceptionsManager: lenient({
      reportException: ({ message, stack }: Exception) => fault(message + framesOf(stack)),
    }),
    ImageLoader: lenient({ getSize: async () => ({ width: 1, height: 1 }) }),
    IntentAndroid: linking,
    LinkingManager: linking,
    Networking: networking(device),
    RNCAsyncStorage: {
      multiGet(keys: string[], done: Done) {
        const found = keys.map((key) => [key, records.get(key) ?? null]);
        done(null, found);
      },
      multiSet(pairs: [string, string][], done: Done) {
        for (const [key, value] of pairs) records.set(key, value);
        done();
      },
      multiRemove(keys: string[], done: Done) {
        for (const key of keys) records.delete(key);
        done();
      },
      clear(done: Done) {
        records.clear();
        done();
      },
      getAllKeys: (done: Done) => done(null, [...records.keys()]),
    },
    RNCNetInfo: lenient({
      getCurrentState: async () => ({ type: 'wifi', isConnected: true, isInternetReachable: true }),
    }),
    RNGestureHandlerModule: lenient({ install: () => true }),
    ReanimatedModule: { installTurboModule: () => true },
  };
}

interface Exception {
  message: string;
  stack: { file: string; lineNumber: number; column: number }[];
}

const framesOf = (stack: Exception['stack']) =>
  stack.map(({ file, lineNumber, column }) => `\n    at ${file}:${lineNumber}:${column + 1}`).join('');

type Body = { string?: string };

function networking({ platform, request, emit }: Device) {
  const send = (method: string, url: string, id: number, headers: HeadersInit, data: Body) =>
    request(url, { method, headers, body: data.string }).then(
      (reply) => {
        emit('didReceiveNetworkResponse', [id, reply.status, reply.headers, url]);
        emit('didReceiveNetworkData', [id, reply.text]);
        emit('didCompleteNetworkResponse', [id, null, false]);
      },
      (error) => emit('didCompleteNetworkResponse', [id, String(error), false]),
    );
  if (platform === 'android') return lenient({ sendRequest: send });

  let requests = 0;
  return lenient({
    sendRequest(
      asked: { method: string; url: string; headers: HeadersInit; data: Body },
      started: (id: number) => void,
    ) {
      started(++requests);
      void send(asked.method, asked.url, requests, asked.headers, asked.data);
    },
  });
}
