import { availableServices } from './firebase/availableServices';
import type { DynamicLinksService, FirebaseServices } from './firebase/services';

/** Every service but analytics may be missing. */
type Handles = Pick<FirebaseServices, 'analytics'> & {
  [Name in Exclude<keyof FirebaseServices, 'analytics'>]: FirebaseServices[Name] | null;
} & {
  dynamicLinks: DynamicLinksService | null;
};

/** The services that the app reports to and reads from. One that is null is not available: skip the call. */
export const firebase: Handles = {
  ...availableServices,
  // The service has closed down; links of that kind are opened as addresses by now.
  dynamicLinks: null,
};

export const firebaseCrashlytics = firebase.crashlytics;
export const firebaseRemoteConfig = firebase.remoteConfig;
export const firebasePerformance = firebase.performance;
export const firebaseInAppMessaging = firebase.inAppMessaging;
export const firebaseDynamicLinks = firebase.dynamicLinks;
export const firebaseFirestore = firebase.firestore;
export const firebaseMessaging = firebase.messaging;
