import { localServices } from './localServices';
import type { FirebaseServices } from './services';

/* eslint-disable @typescript-eslint/no-require-imports -- without their native modules these fail at import */

/** A build without Firebase's native modules or configuration files, such as a fresh clone's, has no app there. */
function hasFirebaseApp(): boolean {
  try {
    return (require('@react-native-firebase/app') as typeof import('@react-native-firebase/app')).getApps().length > 0;
  } catch {
    return false;
  }
}

export const availableServices: FirebaseServices = hasFirebaseApp()
  ? (require('./phoneServices') as typeof import('./phoneServices')).phoneServices
  : localServices;
