import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';

const GLOBAL = '/getPaymentMethods';
const OF_CART = '/carts/current/paymentMethods';

let shop: FastifyInstance;

beforeAll(async () => {
  shop = await openShop();
});
afterAll(() => shop.close());

async function start(useOrderAPI: boolean) {
  jest.resetModules();
  localStorage.clear();
  shop.shop.startAfresh();
  shop.shop.testers.turn('remoteConfig', { useOrderAPI });
  const { authInstance } = await import('@/platform/api/clients');
  await authInstance.requestAndSaveGuestToken();
  await authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: 'Telvo-2026' });
  const { PaymentOptionsService: service } = await import('./paymentSelectionService');
  await service.setup();
  return service;
}

test('one list serves every trolley until the app ends', async () => {
  const service = await start(false);
  shop.shop.trouble.fail(400, 1);
  await expect(service.loadPaymentOptions('current')).rejects.toThrow();
  const options = await service.loadPaymentOptions('current');
  expect(options[0]).toEqual({
    value: 'CREDIT_CARD',
    label: 'Credit & Debit Card',
    imgs: expect.arrayContaining([`${telvoSettings!.shopUrl}/medias/payment/kaartnet.svg`]),
  });
  expect(await service.loadPaymentOptions()).toBe(options);
  expect(shop.shop.calls.to(GLOBAL)).toHaveLength(2);
});

test('with the remote switch each trolley is asked for its own', async () => {
  const service = await start(true);
  await expect(service.loadPaymentOptions('current')).rejects.toMatchObject({ response: { status: 404 } });
  await service.loadPaymentOptions('  ');
  await service.loadPaymentOptions();
  expect([shop.shop.calls.to(OF_CART).length, shop.shop.calls.to(GLOBAL).length]).toEqual([1, 1]);
});

test('outside production the logos come from the test host', async () => {
  const service = await start(false);
  const { CONFIG } = await import('@/platform/config');
  const { SETTINGS } = await import('@/platform/settings');
  SETTINGS.backOfficeTestUrl = 'https://office.example';
  const logos = () =>
    service.transformResponse({ paymentModes: [{ code: 'a', name: 'A', icons: ['/a.SVG'] }] })[0]!.imgs;
  CONFIG.base = 'QA';
  expect(logos()).toEqual(['https://office.example/a.SVG']);
  CONFIG.base = 'PROD';
  expect(logos()).toEqual([`${CONFIG.baseURL}/a.SVG`]);
});
