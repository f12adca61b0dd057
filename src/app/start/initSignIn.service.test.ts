import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../../shop/accounts';
import { openShop } from '../../../shop/serviceTest';

const TOKEN = '/oauth/token';
const SHOPPER = { username: 'shopper@telvo.example', password: TEST_PASSWORD };

let shop: FastifyInstance;

async function startApp() {
  jest.resetModules();
  const { authInstance } = await import('@/platform/api/clients');
  const { invalidRefreshToken } = await import('@/platform/api/userHooks');
  const { initSignIn } = await import('./initSignIn');
  const heard: string[] = [];
  const signIn = () =>
    initSignIn({
      onInitialSignIn: (kind) => heard.push(`initial ${kind}`),
      onError: (_, kind) => heard.push(`error ${kind}`),
      onSignIn: (isUser) => heard.push(isUser ? 'shopper' : 'guest'),
    });
  return { authInstance, invalidRefreshToken, heard, signIn };
}

/** A phone on which a shopper has signed in before. */
async function startAgain() {
  const { authInstance } = await startApp();
  await authInstance.requestAndSaveUserToken(SHOPPER);
  return startApp();
}

async function until(condition: () => boolean) {
  const deadline = Date.now() + 10_000;
  while (!condition()) {
    if (Date.now() > deadline) throw new Error(`Waited in vain for ${condition}`);
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
}

beforeEach(async () => {
  for (const channel of ['debug', 'log', 'error'] as const) jest.spyOn(console, channel).mockImplementation();
  shop = await openShop();
  localStorage.clear();
});
afterEach(() => shop.close());

test('an empty phone gets a guest, a known one its shopper; later tokens are told too', async () => {
  const guest = await startApp();
  guest.signIn();
  await until(() => guest.heard.length === 2);
  await guest.authInstance.requestAndSaveUserToken(SHOPPER);
  expect(guest.heard).toEqual(['initial anonymous', 'guest', 'shopper']);

  const shopper = await startApp();
  shopper.signIn();
  await until(() => shopper.heard.length === 2);
  expect(shopper.heard).toEqual(['initial current', 'shopper']);
});

test('only a refusal of the token service ends a session', async () => {
  const app = await startAgain();
  shop.shop.testers.turn('tokens', { refuseRefresh: true });
  app.signIn();
  await until(() => app.heard.length === 1);
  await app.authInstance.requestAndSaveGuestToken();
  expect(app.heard).toEqual(['error current', 'guest']);
  expect(app.invalidRefreshToken).toHaveLength(1);
});

test('a service that can’t be asked leaves the shopper signed in, and is asked again', async () => {
  const app = await startAgain();
  shop.shop.trouble.fail(503, 1, TOKEN);
  app.signIn();
  await until(() => app.heard.length === 4);
  expect(app.heard).toEqual(['error anonymous', 'shopper', 'shopper', 'initial current']);
  expect(app.invalidRefreshToken).toEqual([]);
});

test.each([
  ['a refusal that comes after 5 s ends the session as well, once', 400, ['error current']],
  ['another late failure changes nothing', 503, []],
])('%s', async (_, status, heardLate) => {
  const app = await startAgain();
  shop.shop.testers.turn('trouble', { delayMs: 200 });
  shop.shop.trouble.fail(status, 1, TOKEN);
  jest.spyOn(Date, 'now').mockReturnValueOnce(Date.now() - 5000);
  const renewal = app.authInstance.refreshUserToken();
  app.signIn();
  await until(() => app.heard.length === 2);
  await expect(renewal).rejects.toThrow();
  expect(app.heard).toEqual(['initial current', 'shopper', ...heardLate]);
  expect(app.invalidRefreshToken).toHaveLength(heardLate.length);
});
