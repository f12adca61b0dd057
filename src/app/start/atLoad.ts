import { onboardingService } from '@/account/onboardingService';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Logger } from '@/platform/log/logger';
import { registerServiceAlerts } from '../alerts/alertSources';
import { initAutoSignin } from './autoSignIn';
import { prepareFirstRun } from './FirstRunPage';

/** When the app was started, for the developer menu. */
export const startedAt = Date.now();

/** The app knows its shopper. Under way before anything is drawn, since the home page waits for it. */
export const signInDone = (async () => {
  // A first run empties the phone's storage, and with it the token: only then is there one to ask for.
  if (!(await onboardingService.retrieveOnBoarded())) prepareFirstRun();
  await new Promise<void>(initAutoSignin);
})();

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
