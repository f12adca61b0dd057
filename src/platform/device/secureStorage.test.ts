/*
 * Runs the phone's storage against an in-memory replacement for expo-secure-store. The mocked
 * functions and the tests share mockPhone, emptied and unlocked before each test, so a test can
 * lock the phone or count the raw records.
 */
import { secureStorage } from './secureStorage';

/** A phone's secure storage that refuses long values, and everything while it is locked. */
const mockPhone = { records: new Map<string, string>(), isLocked: false };

// Jest lifts this call above the imports and lets the factory name an outer variable only if it
// begins with "mock". The functions read mockPhone when they are called, not when the factory
// runs.
jest.mock('expo-secure-store', () => {
  const unlocked = async () => {
    if (mockPhone.isLocked) throw new Error('locked');
  };
  return {
    getItemAsync: (key: string) => unlocked().then(() => mockPhone.records.get(key) ?? null),
    deleteItemAsync: (key: string) => unlocked().then(() => void mockPhone.records.delete(key)),
    setItemAsync: async (key: string, value: string) => {
      await unlocked();
      if (Buffer.byteLength(value) > 2048) throw new Error('too long');
      mockPhone.records.set(key, value);
    },
  };
});

beforeEach(() => {
  mockPhone.records.clear();
  mockPhone.isLocked = false;
});

test.each([
  ['a short value', 'token'],
  ['an empty value', ''],
  ['a long token', 'abc123.-_'.repeat(1000)],
  ['long text with characters of several bytes', 'Café 🛒 €'.repeat(900)],
  ['text that looks like the head of a split value', 'parts:a:3'],
])('keeps %s', async (_, value) => {
  // 5,000 ASCII characters become three parts and a head. Each case thus overwrites a split value,
  // and a part left behind would show in the final count of records.
  await secureStorage.setItem('key', 'x'.repeat(5000));
  await secureStorage.setItem('key', value);
  expect(await secureStorage.getItem('key')).toBe(value);
  await secureStorage.removeItem('key');
  expect(await secureStorage.getItem('key')).toBeNull();
  expect(mockPhone.records.size).toBe(0);
});

test('a locked phone is not an empty one', async () => {
  await secureStorage.setItem('key', 'value');
  mockPhone.isLocked = true;
  await expect(secureStorage.getItem('key')).rejects.toThrow('locked');
  mockPhone.isLocked = false;
  expect(await secureStorage.getItem('key')).toBe('value');
});

test('a write that breaks off leaves the former value', async () => {
  const former = 'a'.repeat(5000);
  await secureStorage.setItem('key', former);
  const set = mockPhone.records.set.bind(mockPhone.records);
  let writes = 0;
  mockPhone.records.set = (key, value) => {
    // The former value lies in set a, so the new one goes to set b: its first part is stored, its
    // second fails, and the head still says "parts:a:3".
    if (++writes > 1) throw new Error('full');
    return set(key, value);
  };
  await expect(secureStorage.setItem('key', 'b'.repeat(5000))).rejects.toThrow('full');
  mockPhone.records.set = set;
  expect(await secureStorage.getItem('key')).toBe(former);
});
