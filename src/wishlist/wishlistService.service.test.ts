import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../shop/accounts';
import { specialCode } from '../../shop/range/specialCases';
import { openShop } from '../../shop/serviceTest';

const [COFFEE, HONEY] = [specialCode('onPromotion'), specialCode('promotionWithoutSaving')];

let shop: FastifyInstance;
let dataDir: string;
let app: Awaited<ReturnType<typeof startApp>>;

async function startApp() {
  jest.resetModules();
  const { authInstance } = await import('@/platform/api/clients');
  const { wishlistService: service } = await import('./wishlistService');
  const signIn = (name: string) =>
    authInstance.requestAndSaveUserToken({ username: `${name}@telvo.example`, password: TEST_PASSWORD });
  const names = () => service.wishlist$.getValue()?.allWishLists.map((list) => list.name);
  return { authInstance, service, signIn, names };
}

/** Until the fetch that follows every change has settled. */
const settled = () => app.service.fetchWishlists().catch(() => null);

beforeEach(async () => {
  jest.spyOn(console, 'debug').mockImplementation(() => undefined);
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  dataDir = mkdtempSync(path.join(tmpdir(), 'telvo-wishlists-'));
  shop = await openShop({ dataDir });
  localStorage.clear();
  app = await startApp();
});
afterEach(async () => {
  await shop.close();
  rmSync(dataDir, { recursive: true });
});

test('lists are made, filled, renamed and deleted, and outlive the shop', async () => {
  const { service, signIn, names } = app;
  expect(await service.fetchWishlists()).toBeNull();
  await signIn('shopper');
  await expect(service.fetchWishlists()).rejects.toMatchObject({ response: { status: 404 } });
  expect([service.hasNoWishlists, service.failedLoadWishList]).toEqual([true, true]);

  await service.addProductToWishlist({ price: 129 }, COFFEE);
  for (const name of ['cake', 'Apples', 'bread']) await service.createWishlist(name);
  await service.addProductToWishlist(null, `${COFFEE}, ${HONEY}`, 'bread');
  await settled();
  expect(names()).toEqual(['Wish list', 'Apples', 'bread', 'cake']);
  expect([service.hasNoWishlists, service.failedLoadWishList, service.canEdit$.getValue()]).toEqual([
    false,
    false,
    true,
  ]);
  expect(service.currentWishlist$.getValue()?.name).toBe('Wish list');

  service.setCurrentWishlist('bread');
  await service.updateWishlistDetails('bread', 'Zebra');
  expect(service.currentWishlist$.getValue()).toMatchObject({ name: 'Zebra', entries: [{}, {}] });
  const removal = service.removeProductFromWishlist(HONEY, 'Zebra');
  expect(service.isProductInWishlist(HONEY, 'Zebra')).toBe(false);
  await removal;
  await service.deleteWishlist('Zebra');
  await settled();
  expect(service.currentWishlist$.getValue()?.name).toBe('Wish list');
  expect(service.isProductInAnyWishlist(COFFEE)).toBe(true);

  await shop.close();
  shop = await openShop({ dataDir });
  app = await startApp();
  await app.signIn('shopper');
  await app.service.fetchWishlists();
  expect(app.names()).toEqual(['Wish list', 'Apples', 'cake']);
});

test('what fails leaves the lists as they were', async () => {
  const { service, signIn, names } = app;
  await signIn('shopper');
  await service.addProductToWishlist(null, COFFEE);
  await service.createWishlist('Braai');
  await settled();

  shop.shop.trouble.offline = true;
  await expect(service.deleteWishlist('Braai')).rejects.toThrow();
  await expect(service.removeProductFromWishlist(COFFEE)).rejects.toThrow();
  await expect(service.fetchWishlists()).rejects.toThrow();
  expect(service.isProductInWishlist(COFFEE)).toBe(true);
  expect([names(), service.failedLoadWishList, service.hasNoWishlists]).toEqual([['Wish list', 'Braai'], true, false]);
  shop.shop.trouble.heal();
  await expect(service.createWishlist('braai')).rejects.toMatchObject({ response: { status: 400 } });
  await settled();
  expect(names()).toEqual(['Wish list', 'Braai']);
});

test("a reply for one shopper never shows up in another's lists", async () => {
  const { authInstance, service, signIn, names } = app;
  await signIn('shopper');
  await service.addProductToWishlist(null, COFFEE);
  await settled();

  shop.shop.trouble.delayMs = 100;
  const [late, change] = [service.fetchWishlists(), service.createWishlist('Mine')];
  await authInstance.signOut();
  expect(names()).toBeUndefined();
  expect(await late).toBeNull();
  await expect(change).resolves.toBeUndefined();
  shop.shop.trouble.heal();
  await signIn('second');
  await expect(service.fetchWishlists()).rejects.toMatchObject({ response: { status: 404 } });
  expect(names()).toBeUndefined();
});
