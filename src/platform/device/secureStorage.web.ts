import { browserRecords } from './browserRecords';
import { checkSecureKey, type SecureStorage } from './secureStorageKeys';

/** A browser has no safer place than its storage for this address. */
const PREFIX = 'telvo-secure/';
const records = browserRecords(PREFIX);

export const secureStorage: SecureStorage = {
  getItem: async (key) => {
    checkSecureKey(key);
    return records.getItem(key);
  },
  setItem: async (key, value) => {
    checkSecureKey(key);
    return records.setItem(key, value);
  },
  removeItem: async (key) => {
    checkSecureKey(key);
    return records.removeItem(key);
  },
  watchItem: (key, listener) =>
    globalThis.addEventListener?.('storage', (event) => {
      // Without a key the whole storage was emptied.
      if (event.key === PREFIX + key || event.key === null) listener(event.newValue);
    }),
};
