/*
 * Chooses the analytics service once, when the module loads: Firebase's where the build is
 * configured for it, otherwise the local one. phoneAnalytics binds a single service handle to the
 * library's functions, so callers never pass it.
 */
import {
  getAnalytics,
  logAppOpen,
  logEvent,
  setAnalyticsCollectionEnabled,
  setUserId,
  setUserProperty,
} from '@react-native-firebase/analytics';
import { analyticsLocal } from './analyticsLocal';
import { firebaseConfigured } from './configured';
import type { AnalyticsService } from './services';

function phoneAnalytics(): AnalyticsService {
  const service = getAnalytics();
  return {
    setAnalyticsCollectionEnabled: (enabled) => setAnalyticsCollectionEnabled(service, enabled),
    logAppOpen: () => logAppOpen(service),
    logEvent: async (name: string, parameters) => logEvent(service, name, parameters),
    setUserId: (id) => setUserId(service, id),
    setUserProperty: (name, value) => setUserProperty(service, name, value),
  };
}

/**
 * getAnalytics needs a Firebase app, so phoneAnalytics may run only in the configured branch.
 */
export const analyticsService = firebaseConfigured ? phoneAnalytics() : analyticsLocal;
