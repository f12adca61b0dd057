import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Logger } from '@/platform/logger';
import { initI18n } from '@/platform/strings';
import { registerServiceAlerts } from '../alerts/alertSources';

/** When the app was started, for the developer menu. */
export const startedAt = Date.now();

initI18n();

// The keys alone: the values are personal.
keyValueStorage.getAllKeys().then(
  (keys) => Logger.info('Cache Value-Pairs', keys),
  () => undefined,
);

keyValueStorage
  .getItem('AWS_ENABLED')
  .catch(() => null)
  .then((stored) => {
    FeatureFlagStore.getInstance().awsSelection = stored === 'Force On' ? 'Force On' : 'Force Off';
  });

registerServiceAlerts();
