import type { FastifyInstance } from 'fastify';
import { filter, firstValueFrom } from 'rxjs';
import { TEST_PASSWORD } from '../../../../shop/accounts';
import { openShop } from '../../../../shop/serviceTest';

jest.mock('@/platform/device/alert', () => ({ showAlert: jest.fn() }));

const RESULT = '/telhybris/v2/telvo/paymentResponse';
const code = 'TEL10000010';

let shop: FastifyInstance;

beforeAll(async () => {
  shop = await openShop();
  const { authInstance } = await import('@/platform/api/clients');
  await authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: TEST_PASSWORD });
});
afterAll(() => shop.close());

async function open() {
  const { OpenPayment } = await import('./openPayment');
  const payment = new OpenPayment({ uri: 'https://pay.example/', code, checkout_flow_type: 'standard' }, jest.fn());
  const ended = firstValueFrom(payment.state$.pipe(filter(({ confirmation }) => confirmation !== undefined)));
  return { payment, outcome: ended.then(({ confirmation }) => confirmation) };
}

test('once the result is taken over, only its one fetch decides', async () => {
  const { orders, payments, calls } = shop.shop;
  const order = orders.withCode(code)!;
  const attempt = payments.begin(order, 'CREDIT_CARD');
  payments.approve(attempt, order);
  const url = `${globalThis.telvoSettings?.shopUrl}${RESULT}?session=${attempt.session}`;
  const { payment, outcome } = await open();

  expect([payment.shouldLoad(url), payment.shouldLoad(url)]).toEqual([false, false]);
  payment.fail('Payment GW Error', { url, code: -1, description: 'Interrupted' });
  payment.onNavigate({ url: 'https://pay.example/cancelRedirect.do' });

  expect(await outcome).toMatchObject({ paymentStatus: true, code });
  expect(calls.to(RESULT)).toHaveLength(1);
});

test('a result on another host is neither loaded nor believed', async () => {
  const { payment, outcome } = await open();
  expect(payment.shouldLoad(`https://pay.example${RESULT}?status=success`)).toBe(false);
  expect(await outcome).toEqual({ code, checkout_flow_type: 'standard' });
});
