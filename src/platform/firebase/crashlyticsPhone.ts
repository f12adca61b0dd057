/*
 * Wraps the library's crash functions as a CrashService around one handle, fetched when
 * phoneCrashlytics is called; a Firebase app must exist by then.
 */
import { crash, getCrashlytics, log, recordError, setAttributes } from '@react-native-firebase/crashlytics';
import type { CrashService } from './services';

export function phoneCrashlytics(): CrashService {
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
