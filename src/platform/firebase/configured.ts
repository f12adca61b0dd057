import { getApps } from '@react-native-firebase/app';

/** Whether this build carries Firebase's configuration files. Without them a phone uses the local forms. */
export const firebaseConfigured = isConfigured();

function isConfigured(): boolean {
  try {
    return getApps().length > 0;
  } catch {
    return false;
  }
}
