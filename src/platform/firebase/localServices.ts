import { analyticsLocal } from './analyticsLocal';
import { crashlyticsLocal } from './crashlyticsLocal';
import { firestoreLocal } from './firestoreLocal';
import { messagingLocal } from './messagingLocal';
import { remoteConfigLocal } from './remoteConfigLocal';
import type { FirebaseServices } from './services';

/** The local shop in place of Firebase. */
export const localServices: FirebaseServices = {
  analytics: analyticsLocal,
  crashlytics: crashlyticsLocal,
  remoteConfig: remoteConfigLocal,
  firestore: firestoreLocal,
  messaging: messagingLocal,
  performance: null,
  inAppMessaging: null,
};
