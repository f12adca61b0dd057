import { analyticsService } from './firebase/analytics';
import { crashService } from './firebase/crashlytics';
import type { DocumentDatabase } from './firebase/documentDatabase';
import { firestoreService } from './firebase/firestore';
import { messagingService } from './firebase/messaging';
import { remoteConfigService } from './firebase/remoteConfig';
import type {
  AnalyticsService,
  CrashService,
  DynamicLinksService,
  InAppMessagingService,
  MessagingService,
  PerformanceService,
  RemoteConfigService,
} from './firebase/services';

/** The services that the app reports to and reads from. One that is null is not available: skip the call. */
export const firebase: {
  analytics: AnalyticsService;
  crashlytics: CrashService | null;
  remoteConfig: RemoteConfigService | null;
  performance: PerformanceService | null;
  inAppMessaging: InAppMessagingService | null;
  dynamicLinks: DynamicLinksService | null;
  firestore: DocumentDatabase | null;
  messaging: MessagingService | null;
} = {
  analytics: analyticsService,
  crashlytics: crashService,
  remoteConfig: remoteConfigService,
  performance: null,
  inAppMessaging: null,
  // The service has closed down; links of that kind are opened as addresses by now.
  dynamicLinks: null,
  firestore: firestoreService,
  messaging: messagingService,
};

export const firebaseCrashlytics = firebase.crashlytics;
export const firebaseRemoteConfig = firebase.remoteConfig;
export const firebasePerformance = firebase.performance;
export const firebaseInAppMessaging = firebase.inAppMessaging;
export const firebaseDynamicLinks = firebase.dynamicLinks;
export const firebaseFirestore = firebase.firestore;
export const firebaseMessaging = firebase.messaging;
