import { recordOutside } from '../outsideRecords';
import type { AnalyticsService } from './services';

/** Every event and user property lies with the local shop, where a tester can read it. */
export const analyticsLocal: AnalyticsService = {
  async setAnalyticsCollectionEnabled() {},
  async logAppOpen() {
    recordOutside('analytics', { event: 'app_open' });
  },
  async logEvent(name, parameters) {
    recordOutside('analytics', { event: name, parameters });
  },
  async setUserId(id) {
    recordOutside('analytics', { userId: id });
  },
  async setUserProperty(name, value) {
    recordOutside('analytics', { userProperty: name, value });
  },
};
