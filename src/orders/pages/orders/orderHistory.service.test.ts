import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../../../shop/accounts';
import { openShop } from '../../../../shop/serviceTest';

let shop: FastifyInstance;

beforeAll(async () => {
  shop = await openShop();
});
afterAll(() => shop.close());

async function openHistory() {
  jest.resetModules();
  localStorage.clear();
  shop.shop.startAfresh();
  const { authInstance } = await import('@/platform/api/clients');
  await authInstance.requestAndSaveGuestToken();
  await authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: TEST_PASSWORD });
  const history = new (await import('./orderHistory')).OrderHistory();
  await history.loadAnew();
  const shown = () => {
    const { orders, load } = history.history$.getValue();
    return [orders.length, load];
  };
  return { history, shown };
}

test('one page is asked for at a time, a failed one again, and no order shows twice', async () => {
  const { history, shown } = await openHistory();
  shop.shop.trouble.fail(400, 1, 'current/orders');
  await history.updateOrderList();
  expect(shown()).toEqual([6, 'failed']);

  const { orders } = shop.shop;
  const { code: _code, ...again } = orders.withCode('TEL10000001')!;
  orders.place(again);
  await Promise.all([history.updateOrderList(), history.updateOrderList()]);
  expect(shown()).toEqual([10, 'done']);
  expect(shop.shop.calls.to('current/orders')).toHaveLength(3);
});

test('a page that was asked for before the list began anew is dropped', async () => {
  const { history, shown } = await openHistory();
  await Promise.all([history.updateOrderList(), history.loadAnew()]);
  expect(shown()).toEqual([6, 'done']);
  await history.updateOrderList();
  expect(shown()).toEqual([10, 'done']);
});
