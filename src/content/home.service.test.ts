import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';
import type { HomeFeed } from './pages/homeFeed';
import type { ContentSlot } from './records';

let shop: FastifyInstance;
let feed: HomeFeed;

async function startApp(values: Record<string, string> = {}) {
  for (const [key, value] of Object.entries(values)) shop.shop.testers.act('remoteConfig', 'set', { key, value });
  jest.resetModules();
  const { firebaseRemoteConfig } = await import('@/platform/firebase');
  await firebaseRemoteConfig?.fetch(0);
  await firebaseRemoteConfig?.activate();
  const { regionService } = await import('@/platform/regionService');
  const homeFeed = await import('./pages/homeFeed');
  feed = new homeFeed.HomeFeed();
  return { regionService };
}

beforeEach(async () => {
  for (const method of ['debug', 'log', 'warn'] as const) jest.spyOn(console, method).mockImplementation();
  shop = await openShop();
  localStorage.clear();
});
afterEach(async () => {
  jest.useRealTimers();
  feed.close();
  await shop.close();
});

const state = () => feed.state$.getValue();
const until = async (isThere: () => boolean) => {
  while (!isThere()) await new Promise((wake) => setTimeout(wake, 10));
};
const kindsOf = (page: ContentSlot[]) =>
  page.flatMap(({ components }) => (components ?? []).map(({ typeCode }) => typeCode));

test('the page comes with its first slot, its banners at the top and the top sellers; the rest when it is asked for', async () => {
  await startApp();
  feed.open(() => true);
  await until(() => state().page.length > 0);
  const first = state();
  expect(first.page[0]!.components).toMatchObject([{ mainBannerCarousel: true }, { title: expect.stringMatching(/./) }, {}]);
  expect(first.components[0]).toMatchObject({ title: 'Top sellers in your area', products: { length: 10 } });
  expect(first.page.slice(1).every(({ components }) => components === null)).toBe(true);

  while (state().canLoadMore) {
    const { components } = state();
    feed.loadMore();
    await until(() => state().components.length > components.length || !state().canLoadMore);
    // What was there before is not drawn again, unless its quick links are other ones.
    if (state().quickLinks === first.quickLinks) expect(state().components[0]).toBe(components[0]);
  }
  expect(state().page.every(({ components }) => components?.length)).toBe(true);
  // Of the two single banners in one slot the carousel has taken the place of the first.
  expect(kindsOf(state().page).filter((kind) => kind === 'SimpleBannerComponent')).toHaveLength(1);
  expect(state().quickLinks.banner).toContainEqual(
    expect.objectContaining({ title: 'Front row at home', query: 'tv' }),
  );
});

test('top sellers can be switched off, and come from the browse service too', async () => {
  await startApp({ isTopSellersEnabled: 'false' });
  feed.open(() => true);
  await until(() => state().page.length > 0);
  expect(state().components[0]).toMatchObject({ title: 'Month-end deals' });
  feed.close();

  await startApp({ isTopSellersEnabled: 'true', isNQRYTopSellersEnabled: 'false' });
  const { topSellersService, topSellerHelper } = await import('./topSellers');
  const { title, products } = await topSellersService.getTopSellingProducts();
  expect([title, products.length]).toEqual(['Top sellers in your area', 10]);
  expect(products[0]).toMatchObject({ shopable: true, price: { formattedValue: expect.stringMatching(/^R \d+\.\d+$/) } });
  const { query } = JSON.parse(topSellerHelper.getTopSellerQuery('T1" }) { evil }')) as { query: string };
  expect(query).toContain('storeId: "T1\\" }) { evil }"');

  shop.shop.trouble.fail(503, 1, '/outside/remote-config');
  expect(await topSellersService.isTopSellersEnabled()).toBe(true);
  shop.shop.trouble.fail(503, 1, '/bff-browse/');
  expect(await topSellersService.getTopSellingProducts()).toEqual({ products: [] });
});

test('the page waits for its top sellers, but not for ever', async () => {
  await startApp();
  jest.useFakeTimers({ advanceTimers: true });
  const { bffAuthInstance } = await import('@/platform/api/clients');
  const asked = jest.spyOn(bffAuthInstance, 'post').mockReturnValue(new Promise(() => undefined));
  feed.open(() => true);
  await until(() => asked.mock.calls.length > 0);
  expect(state().page).toEqual([]);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(state().page).not.toEqual([]);
});

test('what the list had asked for comes also when a new page takes the place of the old one', async () => {
  await startApp();
  feed.open(() => true);
  await until(() => state().page.length > 0);
  const { length } = state().components;
  const { ContentService } = await import('./contentService');
  jest.spyOn(ContentService.prototype, 'getContentSlot').mockReturnValueOnce(new Promise(() => undefined));
  feed.loadMore();
  await feed.pull();
  await until(() => state().components.length > length);
});

test('another store brings another page, but only to who sees it', async () => {
  const { regionService } = await startApp();
  let isShown = true;
  const pages = new Set<ContentSlot[]>();
  feed.state$.subscribe(({ page }) => pages.add(page));
  feed.open(() => isShown);
  // The page of the store that is left at once never shows.
  regionService.setRegion('T20');
  await until(() => state().page.length > 0);
  expect(pages.size).toBe(2);

  isShown = false;
  regionService.setRegion({ closestPointOfService: 'T30' });
  feed.reloadForNewStore();
  await until(() => pages.size === 3);
  feed.reloadForNewStore();
  await new Promise((wake) => setTimeout(wake, 100));
  expect(pages.size).toBe(3);
});

test('a page that cannot be read ends the waiting, and a pull brings it', async () => {
  await startApp();
  const { ContentService } = await import('./contentService');
  const unreadable = jest.spyOn(ContentService.prototype, 'getContentPage').mockResolvedValue({ data: {} } as never);
  feed.open(() => true);
  await until(() => !state().canLoadMore);
  expect(state().page).toEqual([]);
  unreadable.mockRestore();
  await feed.pull();
  expect(state()).toMatchObject({ canLoadMore: true, page: { length: 6 } });
});

test('under a whole page nothing more is waited for when a pull fails', async () => {
  await startApp();
  feed.open(() => true);
  while (state().canLoadMore) {
    feed.loadMore();
    await new Promise((wake) => setTimeout(wake, 10));
  }
  const { page } = state();
  jest.useFakeTimers({ advanceTimers: true });
  const { ContentService } = await import('./contentService');
  jest.spyOn(ContentService.prototype, 'getContentPage').mockRejectedValue(new Error('Offline'));
  await feed.pull();
  expect(state().canLoadMore).toBe(true);
  await jest.advanceTimersByTimeAsync(8000);
  expect(state()).toMatchObject({ canLoadMore: false, page });
});

test('a slot that comes without its list is passed over', async () => {
  await startApp();
  const { ContentService } = await import('./contentService');
  jest.spyOn(ContentService.prototype, 'getContentSlot').mockResolvedValueOnce({ data: {} } as never);
  feed.open(() => true);
  await until(() => state().page.length > 0);
  const { page } = state();
  feed.loadMore();
  await until(() => state().page !== page || !state().canLoadMore);
  expect(state().page[2]!.components).not.toBeNull();
});

test("a store whose page never came gets no other store's page, and is asked for again on return", async () => {
  const { regionService } = await startApp();
  feed.open(() => true);
  await until(() => state().page.length > 0);
  const { page } = state();
  feed.loadMore();
  await until(() => state().page !== page);
  const grown = state().page;

  jest.useFakeTimers({ advanceTimers: true });
  const { ContentService } = await import('./contentService');
  const asked = jest.spyOn(ContentService.prototype, 'getContentPage').mockRejectedValue(new Error('Offline'));
  regionService.setRegion('T20');
  await jest.advanceTimersByTimeAsync(8000);
  expect(asked).toHaveBeenCalledTimes(4);
  expect(state().page).toBe(grown);
  asked.mockRestore();
  feed.reloadForNewStore();
  await until(() => state().page !== grown);
});

test('pages that were closed ask for nothing more', async () => {
  await startApp();
  jest.useFakeTimers({ advanceTimers: true });
  const { ContentService } = await import('./contentService');
  const { loadContentPage } = await import('./pages/contentPageLoad');
  const pages = jest.spyOn(ContentService.prototype, 'getContentPage');
  const slots = jest.spyOn(ContentService.prototype, 'getContentSlots');

  shop.shop.trouble.fail(400, 1, '/cms/pages');
  await feed.pull();
  feed.close();
  await new Promise<void>((shown) => {
    const close = loadContentPage({ pageLabelOrId: 'month-end', pageLevel: '' }, () => {
      void Promise.resolve().then(close).then(shown);
    });
  });
  await jest.advanceTimersByTimeAsync(3000);
  expect(pages).toHaveBeenCalledTimes(2);
  expect(slots).not.toHaveBeenCalled();
});
