import type { FastifyInstance } from 'fastify';
import { createShop } from './server';
import type { ShopOptions } from './shop';

/**
 * Starts a shop of its own for a service test and points the app at it. The app reads its settings when
 * it loads, so import its modules afterwards:
 *
 *     const shop = await openShop();
 *     const { regionService } = await import('@/platform/regionService');
 *
 * `jest.resetModules()` and another import are a restart of the app: its storage stays.
 */
export async function openShop(options: ShopOptions = {}): Promise<FastifyInstance> {
  const shop = createShop(options);
  globalThis.telvoSettings = { shopUrl: await shop.listen({ port: 0, host: 'localhost' }) };
  // Expo sets a trap under this name that a second start of the app within one test would fall into.
  Object.assign(globalThis, { __fbBatchedBridgeConfig: undefined });
  globalThis.localStorage ??= browserStorage();
  globalThis.navigator ??= { userAgent: 'Node', language: 'en-ZA', onLine: true } as Navigator;
  return shop;
}

/** What Node lacks of a browser's storage. Its records are the object's own keys. */
function browserStorage(): Storage {
  const operations = {
    getItem(this: Record<string, string>, key: string) {
      return Object.hasOwn(this, key) ? this[key] : null;
    },
    setItem(this: Record<string, string>, key: string, value: string) {
      this[key] = String(value);
    },
    removeItem(this: Record<string, string>, key: string) {
      delete this[key];
    },
    clear(this: Record<string, string>) {
      for (const key of Object.keys(this)) delete this[key];
    },
  };
  return Object.create(operations) as Storage;
}
