import { getInAppMessaging, setMessagesDisplaySuppressed } from '@react-native-firebase/in-app-messaging';
import { getPerformance } from '@react-native-firebase/perf';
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
  performance: {
    async setPerformanceCollectionEnabled(enabled) {
      getPerformance().dataCollectionEnabled = enabled;
    },
  },
  inAppMessaging: {
    async setMessagesDisplaySuppressed(suppressed) {
      await setMessagesDisplaySuppressed(getInAppMessaging(), suppressed);
    },
  },
};
