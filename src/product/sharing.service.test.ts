/*
 * Exercises link sharing from the service call up to the hook inside a drawn page, then the
 * flattening of a deal's items into analytics fields. The first two tests share one `shop`, opened
 * once and closed at the end. The first leaves it offline, so the second has to heal it before it
 * asks for links. The code under test is imported inside each test, after `beforeAll` has opened
 * the shop.
 */
import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';

let shop: FastifyInstance;

beforeAll(async () => {
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  shop = await openShop();
});
afterAll(() => shop.close());

test('a short link opens what the long one names, and no log line tells the key', async () => {
  await import('@/platform/log/logSetup');
  const { Logger } = await import('@/platform/log/logger');
  const lines: unknown[] = [];
  // `createLink` reports success through `info` and failure through `error`, so one collector
  // behind both levels catches whatever it logs.
  for (const level of ['info', 'error'] as const) {
    jest.spyOn(Logger, level).mockImplementation((...line) => void lines.push(line));
  }
  const { SharingService } = await import('./sharing');
  const link = 'https://www.shop.example/p/000000000000103302_EA';
  const asked = {
    link,
    dynamicLinkDomain: `${globalThis.telvoSettings!.shopUrl}/links`,
    dynamicLinkApiKey: 'k3y-0f-l1nks',
  };

  const short = await new SharingService().createLink(asked);
  const reply = await shop.inject(new URL(short!).pathname);
  expect(reply.headers.location).toBe(link);

  shop.shop.trouble.fail(500, 1, 'shortLinks');
  expect(await new SharingService().createLink(asked)).toBeUndefined();
  shop.shop.trouble.offline = true;
  expect(await new SharingService().createLink(asked)).toBeUndefined();
  // One line for each call: one success and two failures. Searching the serialised lines also
  // covers nested fields such as `args`, `body` and `error`.
  expect(lines).toHaveLength(3);
  expect(JSON.stringify(lines)).not.toContain('k3y-0f-l1nks');
});

test('a page shares the short link of what it shows now', async () => {
  shop.shop.trouble.heal();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
  const { createElement, useEffect } = await import('react');
  const { act, create } = await import('react-test-renderer');
  const { REMOTE_CONFIG_DEFAULT: defaults } = await import('@/platform/config');
  const { RemoteConfigProvider, useRemoteConfig } = await import('@/platform/remoteConfig');
  const { useBuildShareLink } = await import('./useBuildShareLink');
  // The effect in `Page` has no dependency list, so it runs after each committed render and `seen`
  // keeps the states in between, not just the last one.
  const seen: ReturnType<typeof useBuildShareLink>[] = [];
  let isReady = false;
  function Page({ link }: { link?: string }) {
    isReady = !useRemoteConfig().config.fetching;
    const shared = useBuildShareLink({ link });
    useEffect(() => void seen.push(shared));
    return null;
  }
  const draw = (link?: string) =>
    createElement(RemoteConfigProvider, { defaults, children: createElement(Page, { link }) });
  const until = async (isDone: () => boolean) => {
    // Waits in real time, 10 ms a turn, inside `act`, so that state set by an answer is flushed
    // before the condition is read again.
    while (!isDone()) await act(() => new Promise((done) => setTimeout(done, 10)));
  };
  const [first, second] = ['https://www.shop.example/p/1', 'https://www.shop.example/p/2'];

  let page!: ReturnType<typeof create>;
  await act(async () => void (page = create(draw())));
  await until(() => isReady);
  await act(async () => page.update(draw(first)));
  expect(seen.at(-1)).toEqual({ link: first, fetching: true });
  await until(() => !seen.at(-1)!.fetching);
  const short = seen.at(-1)!.link!;
  expect(short).toMatch(/\/links\/.{8}$/);

  // Emptied so that only renders with the second link count: none of them may still carry the
  // first one's short link, not even while the new one is fetched.
  seen.length = 0;
  await act(async () => page.update(draw(second)));
  await until(() => !seen.at(-1)!.fetching);
  expect(seen.at(-1)!.link).toMatch(/\/links\/.{8}$/);
  expect(seen.map(({ link }) => link)).not.toContain(short);
  act(() => page.unmount());
});

test("a deal's items become one text for each field", async () => {
  const { bulkwiseAnalyticsHelper, getItemListIdParam } = await import('./productAnalytics');
  const params = {
    cart_id: '7',
    items: [
      { item_id: 'A', price: 10, quantity: 0 },
      { item_id: 'B', price: 20, quantity: 2, item_brand: 'Vuna' },
    ],
  };
  // Positions must stay aligned between fields: quantity 0 and a missing brand each leave an empty
  // slot, hence '|2' and '|Vuna'.
  expect(bulkwiseAnalyticsHelper.getItemValue(params)).toEqual({
    updatedParam: { cart_id: '7' },
    itemObj: { itemsId: 'A|B', itemsPrice: '10|20', itemsQuantity: '|2', itemsBrand: '|Vuna' },
  });
  // The items are left out of the result, but the caller's own object must keep them.
  expect(params.items).toHaveLength(2);
  expect([getItemListIdParam('S', 'P'), getItemListIdParam(undefined, 'P'), getItemListIdParam('')]).toEqual([
    'p13n | S | P',
    'p13n | P',
    'p13n',
  ]);
});
