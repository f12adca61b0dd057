import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';

const SHOPPER = { username: 'shopper@telvo.example', password: 'Telvo-2026' };

let shop: FastifyInstance;

beforeAll(async () => {
  shop = await openShop();
});
afterAll(() => shop.close());

async function start() {
  jest.resetModules();
  localStorage.clear();
  const { authInstance } = await import('@/platform/api/clients');
  const { OrderListServiceInstance: orderList, OrderListMappingService } = await import('./orderListService');
  return { authInstance, orderList, mapping: new OrderListMappingService() };
}

test('a shopper sees the newest orders, the next page ends, and nothing stays after the sign-out', async () => {
  const { authInstance, orderList } = await start();
  await authInstance.requestAndSaveGuestToken();
  expect(await orderList.getOrders(0, 6)).toBeUndefined();

  await authInstance.requestAndSaveUserToken(SHOPPER);
  const first = (await orderList.getOrders(0, 6))!;
  expect(first).toHaveLength(6);
  expect(first[0]).toMatchObject({ status: 'Awaiting payment', isRetryAllowed: true, amount: expect.any(Number) });
  expect(first[0]!.images).toHaveLength(first[0]!.productCodes.length);
  expect(orderList.orderList$.getValue()).toBe(first);

  const rest = (await orderList.updateOrders(1, 6))!;
  expect(new Set([...first, ...rest].map(({ statusValue }) => statusValue)).size).toBe(6);
  expect(await orderList.updateOrders(9, 6)).toEqual([]);
  expect(orderList.orderList$.getValue()).toBe(first);

  const late = orderList.getOrders(0, 6);
  await authInstance.signOut();
  expect(await late).toBeUndefined();
  expect(orderList.orderList$.getValue()).toBeUndefined();
});

test('a failure is told as it was, with or without a reply, and the shown orders stay', async () => {
  const { authInstance, orderList } = await start();
  await authInstance.requestAndSaveGuestToken();
  await authInstance.requestAndSaveUserToken(SHOPPER);
  const shown = await orderList.getOrders(0, 6);
  shop.shop.trouble.fail(400, 1);
  await expect(orderList.getOrders(0, 6)).rejects.toMatchObject({ response: { status: 400 } });
  const { httpClient } = authInstance;
  const offline = httpClient.interceptors.request.use(() => Promise.reject(new Error('No connection')));
  await expect(orderList.getOrders(0, 6)).rejects.toThrow('No connection');
  httpClient.interceptors.request.eject(offline);
  expect(orderList.orderList$.getValue()).toBe(shown);
});

test('rows are made for reading, and pictures keep their products', async () => {
  const { mapping } = await start();
  const picture = (imageType: string, url: string) => ({ imageType, url });
  const product = (code: string, ...images: object[]) => ({ product: { code, images: images as never } });
  const entries = [
    product('1', picture('GALLERY', 'a'), picture('PRIMARY', 'b')),
    product('2', picture('GALLERY', 'c')),
  ];
  const row = { code: 'TEL1', placed: '2026-03-05T12:00:00+0000', total: { value: 45.5 } };
  expect(mapping.map({ orders: [{ ...row, status: 'COLLECTED_FROM_LOCKER', entries }, row] })).toEqual([
    expect.objectContaining({
      date: '5 Mar 2026',
      status: 'Collected from locker',
      images: ['b', ''],
      productCodes: ['1', '2'],
    }),
    expect.objectContaining({ status: '', statusValue: '', images: [], productCodes: [] }),
  ]);
  expect(() => mapping.map({ orders: [{ ...row, placed: 'yesterday' }] })).toThrow(RangeError);
  expect(() => mapping.map({ orders: [{ ...row, code: undefined as never }] })).toThrow(TypeError);
});

test('an order and its tracking hold the same groups in the same order', async () => {
  const { authInstance, orderList } = await start();
  await authInstance.requestAndSaveGuestToken();
  await authInstance.requestAndSaveUserToken(SHOPPER);
  const { OrderDetailService } = await import('./orderDetailsService');
  const service = new OrderDetailService();
  const { code } = (await orderList.getOrders(0, 6))!.find(({ statusValue }) => statusValue === 'IN_PROGRESS')!;
  const [{ data: order }, { data: tracking }] = await Promise.all([
    service.getOrderDetails(code),
    service.getOrderTracking(code),
  ]);
  const codes = tracking.deliveryGroups!.map((group) => group.consignmentCode);
  expect(codes).toHaveLength(3);
  expect(order.deliveryGroups!.map((group) => group.consignmentCode)).toEqual(codes);
  expect(order.consignments!.map((consignment) => consignment.code)).toEqual(codes);
  expect(tracking.deliveryGroups!.map((group) => group.trackingProgressStepsList!.length)).toEqual([6, 6, 5]);

  await authInstance.requestAndSaveUserToken({ ...SHOPPER, username: 'second@telvo.example' });
  await expect(service.getOrderDetails(code)).rejects.toMatchObject({ response: { status: 404 } });
});
