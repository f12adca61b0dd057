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
  return {
    async fetch(cacheSeconds = 0) {
      service.settings.minimumFetchIntervalMillis = cacheSeconds * 1000;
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
