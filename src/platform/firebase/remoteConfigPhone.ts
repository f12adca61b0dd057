import {
  activate,
  ensureInitialized,
  fetchConfig,
  getAll,
  getRemoteConfig,
  getValue,
} from '@react-native-firebase/remote-config';
import { finishedInTime } from './finishedInTime';
import type { RemoteConfigService } from './services';

export function phoneRemoteConfig(): RemoteConfigService {
  const service = getRemoteConfig();
  // The whole record, since reading it gives a copy; and now, since the service takes it up only a moment later.
  service.settings = { ...service.settings, minimumFetchIntervalMillis: 0 };
  return {
    async fetch(cacheSeconds = 0) {
      if (cacheSeconds > 0 && Date.now() - service.fetchTimeMillis < cacheSeconds * 1000) return;
      await finishedInTime(fetchConfig(service));
    },
    activate: () => activate(service),
    ready: () => finishedInTime(ensureInitialized(service)),
    getBoolean: (key) => getValue(service, key).asBoolean(),
    getString: (key) => getValue(service, key).asString(),
    getValue: (key) => getValue(service, key),
    getAll: () => getAll(service),
    async setDefaults(defaults) {
      service.defaultConfig = defaults;
    },
  };
}
