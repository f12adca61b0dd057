import type { FastifyInstance } from 'fastify';
import { openShop } from '../../../shop/serviceTest';
import assert from 'node:assert';
import { TEST_PASSWORD } from '../../../shop/accounts';
import type { LogLine } from './logLine';

let shop: FastifyInstance;

beforeAll(async () => {
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  shop = await openShop();
  await import('./logSetup');
});
afterAll(() => shop.close());

/** All that the stream has received once the line is there. */
async function linesUpTo(message: string): Promise<LogLine[]> {
  for (;;) {
    const lines = shop.shop.outside.records('log') as LogLine[];
    if (lines.some((line) => line.message === message)) return lines;
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
}

test('no secret of a failed sign-in, renewal or trolley call reaches the log stream', async () => {
  const { Logger } = await import('./logger');
  const { authInstance } = await import('../api/clients');
  const { CONFIG } = await import('../config');
  const secrets = [CONFIG.client.secret, 'Wr0ng-Passw0rd'];
  const logFailureOf = async (call: Promise<unknown>) => {
    const failure: unknown = await call.then(
      () => assert.fail('The call should fail'),
      (error: unknown) => error,
    );
    Logger.error('Failed call', failure);
    Logger.error('Failed call with details', { message: `It failed: ${JSON.stringify(failure)}`, error: failure });
  };

  await logFailureOf(
    authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: secrets[1]! }),
  );

  const user = await authInstance.requestAndSaveUserToken({
    username: 'shopper@telvo.example',
    password: TEST_PASSWORD,
  });
  secrets.push(TEST_PASSWORD, user.accessToken, user.refreshToken!);
  await logFailureOf(
    authInstance.httpClient.post('telhybris/v2/telvo/users/current/carts/none/entries', { quantity: 1 }),
  );

  shop.shop.access.refuseRefresh = true;
  await logFailureOf(authInstance.refreshUserToken());

  Logger.info('Last line');
  const lines = await linesUpTo('Last line');
  expect(lines.filter(({ message }) => message === 'Failed call')).toHaveLength(3);
  const text = JSON.stringify(lines);
  for (const secret of secrets) expect(text).not.toContain(secret);
});

test('lines wait for a stream that refuses them, in their order, and past the limit the oldest give way', async () => {
  const { Logger } = await import('./logger');
  shop.shop.trouble.fail(503, 1, '/outside/log');
  for (let line = 1; line <= 2100; line++) Logger.debug(`Line ${line}`);
  // Other lines of the app may stand between and count as dropped.
  const lines = (await linesUpTo('Line 2100')).map(({ message }) => message).filter((line) => /^Line \d+$/.test(line));
  expect(lines).toEqual(Array.from({ length: 2000 }, (_, index) => `Line ${index + 101}`));
}, 15_000);
