import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';

let shop: FastifyInstance;

beforeAll(async () => {
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  shop = await openShop();
});
afterAll(() => shop.close());

async function lines(): Promise<{ message: string; data?: unknown }[]> {
  const reply = await shop.inject('/outside/log');
  return reply.json().records;
}

async function until(seen: () => Promise<boolean>) {
  while (!(await seen())) await new Promise((resolve) => setTimeout(resolve, 20));
}

test('no secret of a failed call reaches the log stream', async () => {
  await import('./logSetup');
  const { Logger } = await import('./logger');
  const { authInstance } = await import('./api/clients');
  const { CONFIG } = await import('./config');

  const failed = async (call: Promise<unknown>) => {
    const failure = await call.then(
      () => undefined,
      (error: unknown) => error,
    );
    expect(failure).toBeDefined();
    Logger.error('Failed call', failure);
    Logger.error('Failed call with its details', { message: 'It failed', error: failure });
  };
  await failed(authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: 'Wr0ng-Passw0rd' }));
  const { accessToken } = await authInstance.requestAndSaveGuestToken();
  Logger.info('Last line');
  await until(async () => (await lines()).some(({ message }) => message === 'Last line'));
  const text = JSON.stringify(await lines());
  expect(text).toContain('Failed call');
  for (const secret of ['Wr0ng-Passw0rd', CONFIG.client.secret, accessToken]) expect(text).not.toContain(secret);
});
