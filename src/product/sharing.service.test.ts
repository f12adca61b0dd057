import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';

let shop: FastifyInstance;

beforeAll(async () => {
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  shop = await openShop();
});
afterAll(() => shop.close());

test('a short link opens what the long one names, and no log line tells the key', async () => {
  await import('@/platform/logSetup');
  const { Logger } = await import('@/platform/logger');
  const lines: unknown[] = [];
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
  expect(lines).toHaveLength(3);
  expect(JSON.stringify(lines)).not.toContain('k3y-0f-l1nks');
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
  expect(bulkwiseAnalyticsHelper.getItemValue(params)).toEqual({
    updatedParam: { cart_id: '7' },
    itemObj: { itemsId: 'A|B', itemsPrice: '10|20', itemsQuantity: '|2', itemsBrand: '|Vuna' },
  });
  expect(params.items).toHaveLength(2);
  expect([getItemListIdParam('S', 'P'), getItemListIdParam(undefined, 'P'), getItemListIdParam('')]).toEqual([
    'p13n | S | P',
    'p13n | P',
    'p13n',
  ]);
});
