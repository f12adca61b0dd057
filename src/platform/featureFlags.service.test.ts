/*
 * Checks the flag store inside a running shop service, whose testers' address changes the remote
 * values. The modules under test are imported within the tests, after beforeAll has opened the
 * shop.
 */
import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';

let shop: FastifyInstance;

beforeAll(async () => {
  shop = await openShop();
});
afterAll(() => shop.close());

test('a flag follows remote configuration while the app runs, asked by its own name', async () => {
  const { firebaseRemoteConfig } = await import('./firebase');
  const { FeatureFlagStore } = await import('./featureFlags');
  const flags = FeatureFlagStore.getInstance();
  const set = async (key: string, value: string) => {
    await shop.inject({ method: 'POST', url: '/testers/api/remoteConfig/set', payload: { key, value } });
    // The 0 is the greatest age in seconds that kept values may have, so new ones are fetched;
    // they count only once activated.
    await firebaseRemoteConfig!.fetch(0);
    await firebaseRemoteConfig!.activate();
  };
  for (const value of [true, false]) {
    await set('isNewOnboardingEnabled', String(value));
    expect(flags.isFlagEnabled('isNewOnboardingEnabled')).toBe(value);
    expect(flags.isNewOnboardingFlowEnabled()).toBe(value);
    // This is the accessor's name, not the flag's key, so the lookup by name must give false even
    // while the flag is on.
    expect(flags.isFlagEnabled('isNewOnboardingFlowEnabled' as never)).toBe(false);
  }
  // The row says "always on", which outranks a remote "false".
  await set('isPlpRedesignEnabled', 'false');
  expect(flags.isPlpRedesignEnabled()).toBe(true);
});

test('each selection is its own, and only that of the cloud log outlives the run', async () => {
  const { FeatureFlagStore } = await import('./featureFlags');
  const { keyValueStorage } = await import('./device/keyValueStorage');
  const flags = FeatureFlagStore.getInstance();
  flags.setSeeAllCustomPageEnabled('Force On');
  flags.setNewContentPageEnabled('Force Off');
  flags.setAWSFlag('Force On');
  // The third selection was never set, so it shows that the setters don't write into each other's
  // fields.
  expect([flags.getSeeAllCustomPageEnabled(), flags.getNewContentPageEnabled(), flags.getNewCartMod()]).toEqual([
    'Force On',
    'Force Off',
    'Honor Firebase',
  ]);
  expect(await keyValueStorage.getItem('AWS_ENABLED')).toBe('Force On');
});
