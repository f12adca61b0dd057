import { createContext, runInContext } from 'node:vm';
import { type Device, lenient, nothing } from './device';
import { expoGlobal } from './expoModules';
import { firebaseModules } from './firebaseModules';
import { toolkitModules } from './toolkitModules';
import { Views } from './views';
import { WebViewSide } from './webView';

/** What Node's engine has and that of the phones has not. */
const LACKING = [
  ...['console', 'WebAssembly', 'FinalizationRegistry', 'Array.prototype.toSorted'],
  ...['DisplayNames', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat', 'Segmenter'].map(
    (it) => `Intl.${it}`,
  ),
];
const WARNING = 2;

export const SCRIPT_NAME = 'app.js';

export interface Installation extends Pick<Device, 'platform' | 'shopUrl' | 'storage' | 'fault'> {
  script: string;
  hasFirebase: boolean;
}

/** Starts a production bundle in a context that has nothing of Node or of a browser, over a stand-in native side. */
export function startApp({ script, hasFirebase, ...installation }: Installation) {
  const { shopUrl, fault } = installation;
  let hasEnded = false;
  const guarded = (call: () => void) => () => {
    try {
      if (!hasEnded) call();
    } catch (error) {
      fault(error);
    }
  };
  const device: Device = {
    ...installation,
    later: (call, ms) => setTimeout(guarded(call), ms).unref(),
    emit: (name, data) => guarded(() => app.__rctDeviceEventEmitter.emit(name, data))(),
    async request(url, init) {
      if (!url.startsWith(`${shopUrl}/`)) {
        fault(`A request left the shop: ${url}`);
        throw new Error('No connection');
      }
      try {
        const reply = await fetch(url, init);
        return { status: reply.status, headers: Object.fromEntries(reply.headers), text: await reply.text() };
      } finally {
        // An app that has ended hears of nothing more.
        if (hasEnded) await new Promise(nothing);
      }
    },
  };
  const views = new Views(device);
  const webView = new WebViewSide(device, views);
  // Timers are numbers on a phone.
  const clear = (timer: number) => clearTimeout(timer);

  const app = createContext({
    telvoSettings: { shopUrl },
    TextEncoder,
    atob,
    btoa,
    setTimeout: (call: (...given: unknown[]) => void, ms?: number, ...given: unknown[]) =>
      Number(device.later(() => call(...given), ms)),
    setInterval: (call: () => void, ms: number) => Number(setInterval(guarded(call), ms).unref()),
    requestAnimationFrame: (call: (time: number) => void) => Number(device.later(() => call(Date.now()), 16)),
    clearTimeout: clear,
    clearInterval: clear,
    cancelAnimationFrame: clear,
    nativePerformanceNow: Date.now,
    nativeLoggingHook: (text: string, level: number) => level >= WARNING && fault(text),
    // Without `hasPromise` React Native brings promises of its own, which never end here.
    HermesInternal: { hasPromise: () => true, enablePromiseRejectionTracker: nothing },
    RN$Bridgeless: true,
    RN$registerCallableModule: nothing,
    RN$LegacyInterop_UIManager_getConstants: () => ({ ViewManagerNames: [], genericDirectEventTypes: {} }),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => null,
    __nativeComponentRegistry__hasComponent: () => true,
    nativeFabricUIManager: views.manager,
    nativeModuleProxy: {
      ...toolkitModules(device),
      ...(hasFirebase && firebaseModules(device)),
      RNCWebViewModule: webView.module,
    },
    expo: expoGlobal(device),
    // No second thread: nothing is animated, and a shared value keeps its first one.
    _WORKLET: false,
    // Worklets know the phone's objects, not the stand-in's, which all come from outside the app's context.
    __customSerializationRegistry: [{ determine: (value: unknown) => value instanceof Object, pack: nothing }],
    __workletsModuleProxy: lenient({}, () => ({})),
    __reanimatedModuleProxy: lenient({ getStaticFeatureFlag: () => false, getSettledUpdates: () => [] }),
  });

  runInContext(LACKING.map((name) => `delete globalThis.${name};`).join(''), app);
  guarded(() => {
    runInContext(script, app, { filename: SCRIPT_NAME, displayErrors: false });
    app.RN$AppRegistry.runApplication('main', { rootTag: 1, initialProps: {}, fabric: true });
  })();
  return { views, webView, emit: device.emit, end: () => void (hasEnded = true) };
}
