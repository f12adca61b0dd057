import { type Device, silent, withConstants } from './device';

type Values = Record<string, unknown>;

/** Firebase's library takes only what a module names as its own. */
const doing = (names: string[], more: object = {}) => ({ ...silent(names, () => async () => null), ...more });

/** Below Firebase's own JavaScript, in a build that has its files. */
export function firebaseModules(device: Device) {
  const apps = [{ appConfig: { name: '[DEFAULT]' }, options: { appId: '1:1:phone:1', projectId: 'telvo' } }];
  return {
    RNFBAppModule: withConstants(
      { NATIVE_FIREBASE_APPS: apps, FIREBASE_RAW_JSON: '{}' },
      doing(['eventsNotifyReady', 'eventsAddListener', 'eventsRemoveListener', 'addListener', 'removeListeners']),
    ),
    RNFBAnalyticsModule: doing(['logEvent', 'setUserId', 'setUserProperty', 'setAnalyticsCollectionEnabled']),
    RNFBConfigModule: remoteConfig(device),
    RNFBCrashlyticsModule: doing(['log', 'logPromise', 'setAttributes'], {
      isCrashlyticsCollectionEnabled: true,
      ...silent(
        ['recordError', 'recordErrorPromise', 'crashWithStackPromise'],
        () =>
          async ({ message }: Error) =>
            device.fault(`Crash report: ${message}`),
      ),
    }),
    RNFBFiamModule: doing(['setMessagesDisplaySuppressed']),
    RNFBFirestoreModule: {},
    RNFBFirestoreCollectionModule: doing(['collectionOnSnapshot', 'collectionOffSnapshot']),
    RNFBFirestoreDocumentModule: doing(['documentSet', 'documentUpdate', 'documentDelete', 'documentBatch']),
    RNFBFirestoreTransactionModule: {},
    RNFBMessagingModule: doing(['deleteToken', 'getInitialNotification', 'signalBackgroundMessageHandlerSet'], {
      isRegisteredForRemoteNotifications: true,
      getToken: async () => 'push-token',
    }),
    RNFBPerfModule: doing(['setPerformanceCollectionEnabled']),
  };
}

/** The local shop's values. As the real service, it keeps them for 12 hours unless it is told otherwise. */
function remoteConfig({ shopUrl, request, storage }: Device) {
  const from = (source: string, values: Values) =>
    Object.entries(values).map(([key, value]) => [key, { value: String(value), source }]);
  let settings = { minimumFetchInterval: 12 * 3600, fetchTimeout: 60 };
  let defaults: Values = {};
  let active: Values = {};

  const answering =
    <Given>(change: (given: Given) => unknown) =>
    async (_app: string, given: Given) => {
      await change(given);
      const values = Object.fromEntries([...from('default', defaults), ...from('remote', active)]);
      return { result: true, constants: { ...settings, values, lastFetchTime: storage.remoteConfig.fetchedAt } };
    };
  return {
    ensureInitialized: answering(() => undefined),
    setConfigSettings: answering((given: typeof settings) => (settings = given)),
    setDefaults: answering((given: Values) => (defaults = given)),
    activate: answering(() => (active = storage.remoteConfig.entries)),
    fetch: answering(async (seconds: number) => {
      if (Date.now() - storage.remoteConfig.fetchedAt < (seconds < 0 ? settings.minimumFetchInterval : seconds) * 1000)
        return;
      const { entries } = JSON.parse((await request(`${shopUrl}/outside/remote-config`)).text);
      storage.remoteConfig = { fetchedAt: Date.now(), entries };
    }),
  };
}
