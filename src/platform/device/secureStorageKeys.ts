/** Small secrets: tokens, the guest's address, ids. Each operation rejects when the platform refuses it. */
export interface SecureStorage {
  /** The stored text, or null when there is none. A locked phone rejects: that is not the same as no record. */
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  /** Tells, for as long as the app runs, what another of its windows stores under the key. */
  watchItem(key: string, listener: (text: string | null) => void): void;
}

/** What a phone's secure storage takes as a key. The browser checks it too, so that a wrong key shows up there. */
export function checkSecureKey(key: string): void {
  if (!/^[A-Za-z0-9._-]+$/.test(key)) {
    throw new Error(`"${key}" can't be a secure storage key: letters, digits, ".", "-" and "_" only`);
  }
}
