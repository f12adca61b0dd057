import { keyValueStorage } from '@/platform/device/keyValueStorage';

const KEY = 'notification.switchedOff';

/**
 * That the shopper has switched push messages off in the app. The phone may go on permitting them, and the switch
 * otherwise follows the phone. None of the three fails.
 */
export const switchedOff = {
  remember: () => keyValueStorage.setItem(KEY, 'true').catch(() => undefined),
  forget: () => keyValueStorage.removeItem(KEY).catch(() => undefined),
  isRemembered: () => keyValueStorage.getItem(KEY).then(Boolean, () => false),
};
