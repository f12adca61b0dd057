import { secureStorage } from '../device/secureStorage';
import { SecureLocalStorage } from './secureLocalStorage';
import { UserType } from './token';

const mockRecords = new Map<string, string>();
jest.mock('../device/secureStorage', () => ({
  secureStorage: {
    getItem: async (key: string) => mockRecords.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockRecords.set(key, value),
    removeItem: async (key: string) => void mockRecords.delete(key),
  },
}));

const tokenOf = (type: UserType, accessToken = UserType[type]) => ({ accessToken, expiresAt: new Date(), type });

test('a sign-out that a busy phone does not store is stored later', async () => {
  jest.useFakeTimers();
  const storage = new SecureLocalStorage();
  await storage.save(tokenOf(UserType.user));
  jest.spyOn(secureStorage, 'setItem').mockRejectedValueOnce(new Error('busy'));
  await storage.save(tokenOf(UserType.guest));
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await new SecureLocalStorage().fetch()).toHaveProperty('type', UserType.guest);
});

test('what another window has stored since stays when the profile tells the owner', async () => {
  const storage = new SecureLocalStorage();
  await storage.save(tokenOf(UserType.user));
  await new SecureLocalStorage().save(tokenOf(UserType.user, 'newer'));
  await storage.nameOwner('shopper@telvo.example');
  expect(await new SecureLocalStorage().fetch()).toHaveProperty('accessToken', 'newer');
});

test("a former shopper's token that the phone would not replace is not another window's", async () => {
  const storage = new SecureLocalStorage();
  await storage.save(tokenOf(UserType.user, 'former'));
  jest.spyOn(secureStorage, 'setItem').mockRejectedValueOnce(new Error('full'));
  await storage.save(tokenOf(UserType.user));
  expect(await storage.readStored()).toBeUndefined();
});
