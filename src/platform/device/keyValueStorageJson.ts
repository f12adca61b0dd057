/** Text records that outlive the app's run. What a shopper must not lose to other apps belongs in secure storage. */
export interface TextRecords {
  /** The stored text, or null when there is none. */
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  getAllKeys(): Promise<readonly string[]>;
  /** Removes every record of the key-value storage; secure storage stays. */
  clear(): Promise<void>;
}

export interface KeyValueStorage extends TextRecords {
  /** The stored value, or null when there is none or the text is damaged. The caller parses it into its record. */
  getJson(key: string): Promise<unknown>;
  setJson(key: string, value: unknown): Promise<void>;
}

export function withJson(records: TextRecords): KeyValueStorage {
  return {
    ...records,
    getJson: async (key) => {
      const text = await records.getItem(key);
      if (text === null) return null;
      try {
        return JSON.parse(text) as unknown;
      } catch {
        return null;
      }
    },
    setJson: (key, value) => records.setItem(key, JSON.stringify(value ?? null)),
  };
}
