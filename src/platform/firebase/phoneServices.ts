import { phoneAnalytics } from './analyticsPhone';
import { phoneCrashlytics } from './crashlyticsPhone';
import { phoneFirestore } from './firestorePhone';
import { phoneMessaging } from './messagingPhone';
import { phoneRemoteConfig } from './remoteConfigPhone';
import type { FirebaseServices } from './services';

export const phoneServices: FirebaseServices = {
  analytics: phoneAnalytics(),
  crashlytics: phoneCrashlytics(),
  remoteConfig: phoneRemoteConfig(),
  firestore: phoneFirestore(),
  messaging: phoneMessaging(),
};
