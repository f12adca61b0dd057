/** Text records in the browser's local storage that share a prefix, so that one set can be cleared without the others. */
export function browserRecords(prefix: string) {
  const keys = () =>
    Object.keys(localStorage)
      .filter((key) => key.startsWith(prefix))
      .map((key) => key.slice(prefix.length));

  // Asynchronous like the phone's: a browser that refuses its storage rejects instead of throwing.
  return {
    getItem: async (key: string): Promise<string | null> => localStorage.getItem(prefix + key),
    setItem: async (key: string, value: string): Promise<void> => localStorage.setItem(prefix + key, value),
    removeItem: async (key: string): Promise<void> => localStorage.removeItem(prefix + key),
    getAllKeys: async (): Promise<readonly string[]> => keys(),
    clear: async (): Promise<void> => keys().forEach((key) => localStorage.removeItem(prefix + key)),
  };
}
