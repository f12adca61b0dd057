import {
  getAnalytics,
  logEvent,
  setAnalyticsCollectionEnabled,
  setUserId,
  setUserProperty,
} from '@react-native-firebase/analytics';
import type { AnalyticsService } from './services';

export function phoneAnalytics(): AnalyticsService {
  const service = getAnalytics();
  // Asynchronous each, so that a value which the service won't take rejects instead of throwing.
  return {
    setAnalyticsCollectionEnabled: async (enabled) => setAnalyticsCollectionEnabled(service, enabled),
    logAppOpen: async () => logEvent(service, 'app_open'),
    logEvent: async (name: string, parameters) => logEvent(service, name, parameters),
    setUserId: async (id) => setUserId(service, id),
    setUserProperty: async (name, value) => setUserProperty(service, name, value),
  };
}
