/*
 * Chooses the crash service once, when the module loads, and binds the library's functions to one
 * handle. Without configuration phoneCrashlytics is not called, because getCrashlytics needs a
 * Firebase app.
 */
import { crash, getCrashlytics, log, recordError, setAttributes } from '@react-native-firebase/crashlytics';
import { firebaseConfigured } from './configured';
import { crashlyticsLocal } from './crashlyticsLocal';
import type { CrashService } from './services';

function phoneCrashlytics(): CrashService {
  const service = getCrashlytics();
  return {
    crash: () => crash(service),
    log: (line) => log(service, line),
    recordError: (error, name) => recordError(service, error, name),
    async setAttributes(attributes) {
      await setAttributes(service, attributes);
    },
  };
}

export const crashService = firebaseConfigured ? phoneCrashlytics() : crashlyticsLocal;
