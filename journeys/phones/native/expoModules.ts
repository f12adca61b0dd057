import { createHash, randomUUID } from 'node:crypto';
import { expo as app } from '../../../app.json';
import { type Device, lenient, nothing, type Reply, silent } from './device';

const SILENT = [
  ...['ExpoClipboard', 'ExpoFontUtils', 'ExpoHaptics', 'ExpoLinking', 'ExpoStoreReview', 'ExponentImagePicker'],
  ...['ExpoBackgroundNotificationTasksModule', 'ExpoBadgeModule', 'ExpoNotificationChannelGroupManager'],
  ...['ExpoNotificationPresenter', 'ExpoNotificationScheduler', 'ExpoNotificationsEmitter'],
  ...['ExpoNotificationsHandlerModule', 'ExpoPushTokenManager', 'ExpoTopicSubscriptionModule'],
  ...['NotificationsServerRegistrationModule'],
];

const granted = async () => ({ granted: true, status: 'granted', canAskAgain: true, expires: 'never' });
const inSeaPoint = async () => ({ coords: { latitude: -33.915, longitude: 18.388 } });

/** The global `expo`, with its modules. One that is not named here is not on the phone. */
export function expoGlobal(device: Device) {
  const { platform, fault } = device;
  const { secrets } = device.storage;
  // Made for each start, since the app adds to them.
  class EventEmitter {
    addListener() {
      return { remove: nothing };
    }
    removeListener() {}
    removeAllListeners() {}
  }
  class SharedObject extends EventEmitter {}

  class NativeResponse extends SharedObject {
    reply?: Reply;
    get status() {
      return this.reply?.status;
    }
    get _rawHeaders() {
      return Object.entries(this.reply?.headers ?? {});
    }
    async text() {
      return this.reply?.text;
    }
  }
  class NativeRequest {
    constructor(private readonly response: NativeResponse) {}
    async start(url: string, { method, headers }: RequestInit, body: Uint8Array | null) {
      this.response.reply = await device.request(url, { method, headers, body: body && Buffer.from(body) });
    }
    cancel() {}
  }

  const modules = {
    ...silent(SILENT, () => ({})),
    ExpoFetchModule: { NativeRequest, NativeResponse },
    ExponentConstants: { manifest: JSON.stringify(app), executionEnvironment: 'bare' },
    ExpoApplication: {
      applicationId: 'example.telvo.app',
      nativeApplicationVersion: app.version,
      nativeBuildVersion: '1',
    },
    ExpoDevice: { brand: 'Maker', modelName: 'Phone', deviceType: 1 },
    ExpoAsset: { downloadAsync: async (uri: string) => uri },
    ExpoFontLoader: { getLoadedFonts: () => [] },
    ExpoImage: { Image: class extends SharedObject {} },
    ExpoCrypto: {
      randomUUID: () => randomUUID(),
      digestStringAsync: async (_: string, text: string) => createHash('sha256').update(text).digest('hex'),
    },
    ExpoCryptoAES: { EncryptionKey: class {}, SealedData: class {} },
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key: string) => secrets.get(key) ?? null,
      setValueWithKeyAsync: async (value: string, key: string) => void secrets.set(key, value),
      deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
    },
    ExpoLocation: {
      getForegroundPermissionsAsync: granted,
      requestForegroundPermissionsAsync: granted,
      getCurrentPositionAsync: inSeaPoint,
      getLastKnownPositionAsync: inSeaPoint,
    },
    ExpoNotificationPermissionsModule: { getPermissionsAsync: granted, requestPermissionsAsync: granted },
    ExpoNotificationChannelManager: {
      async setNotificationChannelAsync(_: string, { sound }: { sound?: string }) {
        if (sound) fault(`The app has no sound file "${sound}"`);
      },
    },
    ExpoNotificationCategoriesModule: {
      async setNotificationCategoryAsync(id: string, actions: unknown[]) {
        if (platform === 'android' && actions.length === 0) fault(`The category "${id}" has no action`);
      },
    },
    // A database that keeps nothing.
    ExpoSQLite: {
      defaultDatabaseDirectory: '/',
      NativeDatabase: function () {
        return lenient({});
      },
      NativeStatement: function () {
        return lenient({
          runAsync: async () => ({ lastInsertRowId: 1, changes: 0 }),
          getAllAsync: async () => [],
          getColumnNamesAsync: async () => [],
        });
      },
    },
  };

  return {
    EventEmitter,
    SharedObject,
    SharedRef: SharedObject,
    NativeModule: EventEmitter,
    getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    modules: Object.fromEntries(
      Object.entries(modules).map(([name, own]) => [name, lenient(Object.assign(new EventEmitter(), own))]),
    ),
  };
}
