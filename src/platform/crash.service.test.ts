import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';

let shop: FastifyInstance;

beforeAll(async () => {
  shop = await openShop();
});
afterAll(() => shop.close());

test('a crash report says where the shopper was, and nothing that they typed', async () => {
  const { Crash } = await import('./crash');
  const screens = [{ name: 'Home' }, { name: 'PLP', params: { text: 'private words' } }];
  Crash.recordAttributes(Crash.transformRouteInfo(screens[1]!, screens));
  Crash.recordAttributes(Crash.transformRouteInfo({ name: 'CatDrawer', isDrawer: true }));
  Crash.recordAttributes({ key: 'lifecycle_current', data: 'background' }, true);
  expect(Crash.getAttribute('route_navigation_history')?.data).toBe('Home > PLP > CatDrawer');

  const cause = new Error('Out of rice');
  const error = { name: 'Error: Out of rice', message: 'A global exception occurred', cause, stack: 'in Shelf' };
  Crash.report({ type: 'Global', isFatal: true, error });
  const reports = () => shop.shop.outside.records('crashes');
  while (reports().length === 0) await new Promise((resolve) => setTimeout(resolve, 20));
  expect(reports()).toEqual([
    expect.objectContaining({
      name: 'Error: Out of rice',
      stack: 'in Shelf',
      log: ['lifecycle_current: background'],
      attributes: expect.objectContaining({ route_name: 'CatDrawer', route_params: '', report_is_fatal: 'true' }),
    }),
  ]);
  expect(JSON.stringify(reports())).not.toContain('private words');
});
