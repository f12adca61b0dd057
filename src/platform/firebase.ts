import { analyticsService } from './firebase/analytics';
import { crashService } from './firebase/crashlytics';
import { remoteConfigService } from './firebase/remoteConfig';
import type {
  AnalyticsService,
  CrashService,
  DynamicLinksService,
  InAppMessagingService,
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
} = {
  analytics: analyticsService,
  crashlytics: crashService,
  remoteConfig: remoteConfigService,
  performance: null,
  inAppMessaging: null,
  // The service has closed down; links of that kind are opened as addresses by now.
  dynamicLinks: null,
};

export const firebaseCrashlytics = firebase.crashlytics;
export const firebaseRemoteConfig = firebase.remoteConfig;
export const firebasePerformance = firebase.performance;
export const firebaseInAppMessaging = firebase.inAppMessaging;
export const firebaseDynamicLinks = firebase.dynamicLinks;
