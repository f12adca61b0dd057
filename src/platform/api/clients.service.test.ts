import { getAdapter, type InternalAxiosRequestConfig } from 'axios';
import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../../shop/accounts';
import { SEARCH_CLIENT } from '../../../shop/remoteConfig';
import { openShop } from '../../../shop/serviceTest';

const SHOPPER = { username: 'shopper@telvo.example', password: TEST_PASSWORD };
const TOKEN = '/authorizationserver/oauth/token';
/** Any call that needs a token. */
const CALL = 'telhybris/v2/telvo/regions';

let shop: FastifyInstance;
let requests: { url: string; token: string | undefined }[];
let app: Awaited<ReturnType<typeof startApp>>;

/** A start of the app: what the phone stores is still there, what was in memory is gone. */
async function startApp() {
  jest.resetModules();
  const { authInstance, bffAuthInstance, ksvAuthInstance } = await import('./clients');
  const { BFFEndpoints } = await import('./gatewayOperations');
  const { failureOf } = await import('./failure');
  const { onSignOut } = await import('../signOutHooks');
  const { Logger } = await import('../log/logger');
  const { keyValueStorage } = await import('../device/keyValueStorage');
  const { secureStorage } = await import('../device/secureStorage');
  const call = (settings = {}) => authInstance.httpClient.get(CALL, settings);
  const failure = (promise: Promise<unknown>) => promise.then(() => undefined, failureOf);
  return {
    authInstance,
    bffAuthInstance,
    ksvAuthInstance,
    BFFEndpoints,
    onSignOut,
    Logger,
    keyValueStorage,
    secureStorage,
    call,
    failure,
  };
}

const sent = (part: string) => requests.filter(({ url }) => url.includes(part));
const turn = (section: string, values: Record<string, unknown>) => shop.shop.testers.turn(section, values);
const fail = (status: number, times: number, path = CALL) =>
  shop.shop.testers.act('trouble', 'fail', { status, times, path });

/** Signs in with a token that has its last minutes before it: the app takes it for expired. */
async function signInLongAgo() {
  const token = await app.authInstance.requestUserToken(SHOPPER);
  await app.authInstance.authentication.storage.save({ ...token, expiresAt: new Date(Date.now() + 299_000) });
}

beforeAll(() => {
  jest.spyOn(console, 'debug').mockImplementation(() => undefined);
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
});

beforeEach(async () => {
  shop = await openShop();
  requests = [];
  shop.server.on('request', ({ url = '', headers }) => requests.push({ url, token: headers.authorization }));
  localStorage.clear();
  app = await startApp();
});

afterEach(() => shop.close());

test("a guest's token that comes late signs nobody out", async () => {
  const { authInstance } = app;
  const token = await authInstance.requestUserToken(SHOPPER);
  const late = authInstance.requestAndSaveGuestToken();
  await authInstance.authentication.storage.save(token);
  await late;
  expect(authInstance.isUser).toBe(true);
});

test('a guest becomes a shopper, stays one over a restart, and nobody after signing out', async () => {
  await Promise.all([app.call(), app.call()]);
  expect(sent(TOKEN)).toHaveLength(1);
  expect(app.authInstance).toMatchObject({ isGuest: true, isUser: false, userType: 'anonymous' });

  await expect(app.authInstance.requestAndSaveUserToken({ ...SHOPPER, password: 'a&b=c d' })).rejects.toMatchObject({
    errorCode: 4,
    message: expect.stringMatching(/incorrect/),
    response: { data: { errors: [{ message: expect.any(String) }] } },
  });
  expect(app.authInstance.isGuest).toBe(true);
  await app.authInstance.requestAndSaveUserToken(SHOPPER);
  expect(app.authInstance).toMatchObject({ isUser: true, userType: 'current' });

  app = await startApp();
  requests = [];
  await app.call();
  expect(app.authInstance.isUser).toBe(true);
  expect(sent(TOKEN)).toEqual([]);

  const cleared: string[] = [];
  app.onSignOut('wishlists', () => cleared.push('wishlists'));
  app.onSignOut('trolley', () => {
    cleared.push('trolley');
    throw new Error('A room that fails keeps no other from clearing');
  });
  await app.authInstance.signOut();
  expect(app.authInstance).toMatchObject({ isGuest: false, isUser: false });
  expect(cleared).toEqual(['trolley', 'wishlists']);
  expect(await app.keyValueStorage.getItem('CHECKOUT_STATE')).toBe('DELIVER');

  app = await startApp();
  await app.call();
  expect(app.authInstance.isGuest).toBe(true);
});

test('a new customer is signed in at once; found cards and a wrong PIN sign nobody in', async () => {
  const customer = { firstName: 'Zoë', lastName: 'New', password: 'Fresh-2026' };
  const holder = { ...customer, emailId: 'holder@telvo.example', phoneNumber: '0730000001' };
  const found = await app.authInstance.registerUser(holder);
  expect(found.data).toMatchObject({ statusCode: 'CUSTOMER_CARD_DETAILS' });
  await app.authInstance.getOTPForLogin({ email: SHOPPER.username });
  await app.authInstance.validateLoginOtp({ email: SHOPPER.username, otp: '1' });
  expect(app.authInstance.isUser).toBe(false);

  await app.authInstance.registerUser({ ...customer, emailId: 'new@telvo.example', phoneNumber: '0829990000' });
  expect(app.authInstance.isUser).toBe(true);
  expect((await app.call()).status).toBe(200);
});

test('an expired token is renewed once, before the requests of a screen are sent', async () => {
  await signInLongAgo();
  requests = [];
  await Promise.all([app.call(), app.call(), app.call(), app.authInstance.refreshUserToken()]);
  expect(sent('grant_type=refresh_token')).toHaveLength(1);
  expect(new Set(sent(CALL).map(({ token }) => token)).size).toBe(1);
  expect(sent(CALL)).toHaveLength(3);
});

test.each(['expires_in', 'refresh_token'])('a renewal without %s serves the shopper on', async (field) => {
  await signInLongAgo();
  app.authInstance.authentication.authHttpClient.interceptors.response.use((reply) => {
    delete reply.data[field];
    return reply;
  });
  await app.call();
  await app.call();
  expect(sent('grant_type=refresh_token')).toHaveLength(1);
  expect(app.authInstance.user.getValue()?.refreshToken).toBeDefined();
  expect(app.authInstance.isUser).toBe(true);
});

test('a refused token near its end is renewed and the request sent again, once', async () => {
  turn('tokens', { tokenSeconds: 1200 });
  await app.authInstance.requestAndSaveUserToken(SHOPPER);
  fail(401, 1);
  expect((await app.call()).status).toBe(200);

  requests = [];
  fail(401, 9);
  expect(await app.failure(app.call())).toMatchObject({ kind: 'refused', status: 401 });
  expect(sent('grant_type=refresh_token')).toHaveLength(1);
});

test('a refused token with hours to live is renewed at the third refusal', async () => {
  await app.authInstance.requestAndSaveUserToken(SHOPPER);
  fail(401, 3);
  expect(await app.failure(app.call())).toMatchObject({ status: 401 });
  expect(await app.failure(app.call())).toMatchObject({ status: 401 });
  expect((await app.call()).status).toBe(200);
});

test('while renewed tokens are refused too, the next renewal waits longer and longer', async () => {
  turn('tokens', { tokenSeconds: 1200 });
  await app.authInstance.requestAndSaveUserToken(SHOPPER);
  const { now } = Date;
  let aheadMs = 0;
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + aheadMs);
  const renewalsOfCall = async () => {
    requests = [];
    expect(await app.failure(app.call())).toMatchObject({ status: 401 });
    return sent('grant_type=refresh_token').length;
  };
  fail(401, 1000);
  for (const pauseMs of [5000, 10_000, 20_000, 40_000, 80_000, 160_000, 300_000, 300_000]) {
    expect(await renewalsOfCall()).toBe(1);
    aheadMs += pauseMs - 2000;
    expect(await renewalsOfCall()).toBe(0);
    aheadMs += 2000;
  }
  expect(await renewalsOfCall()).toBe(1);

  // Somebody else begins at once, and so does whose last token was taken.
  shop.shop.trouble.heal();
  await app.authInstance.requestAndSaveUserToken({ ...SHOPPER, username: 'second@telvo.example' });
  for (let refusal = 1; refusal <= 2; refusal++) {
    fail(401, 1);
    expect((await app.call()).status).toBe(200);
  }
  for (const status of [404, 503]) {
    fail(401, 1);
    fail(status, 1);
    expect(await app.failure(app.call())).toMatchObject({ status });
  }
  // A server in trouble has not said whether it takes the token.
  fail(401, 1);
  expect(await renewalsOfCall()).toBe(0);
  // The phone's clock is set back.
  aheadMs -= 60_000;
  fail(401, 1);
  expect((await app.call()).status).toBe(200);
  clock.mockRestore();
});

test('a request that is refused after the renewal, with the former token, goes again with the new one', async () => {
  turn('tokens', { tokenSeconds: 1200 });
  await app.authInstance.requestAndSaveUserToken(SHOPPER);
  fail(401, 3);
  const late = app.call({
    adapter: async (request: InternalAxiosRequestConfig) => {
      if (!request.renewed) expect(await app.failure(app.call())).toMatchObject({ status: 401 });
      return getAdapter('http')(request);
    },
  });
  expect((await late).status).toBe(200);
  expect(sent('grant_type=refresh_token')).toHaveLength(1);
});

test('a refused refresh token ends the session as signing out does; a lost connection does not', async () => {
  await signInLongAgo();
  const cleared = jest.fn();
  app.onSignOut('trolley', cleared);

  // Still good for its last minutes, although the renewal fails.
  fail(503, 1, TOKEN);
  expect((await app.call()).status).toBe(200);
  turn('trouble', { offline: true });
  expect(await app.failure(app.call())).toEqual({ kind: 'offline' });
  turn('trouble', { offline: false });
  expect(app.authInstance.isUser).toBe(true);
  expect(cleared).not.toHaveBeenCalled();

  turn('tokens', { refuseRefresh: true });
  await Promise.all([app.call(), app.call()]);
  expect(app.authInstance.isGuest).toBe(true);
  expect(cleared).toHaveBeenCalledTimes(1);
});

test.each([
  ['a token that another window has renewed serves this one on', SHOPPER.username, 0],
  ["another shopper's token from there begins with nothing of the former one's", 'second@telvo.example', 1],
])('%s', async (_, username, clears) => {
  await signInLongAgo();
  const cleared = jest.fn();
  app.onSignOut('trolley', cleared);
  const other = await startApp();
  const stored = await other.authInstance.requestAndSaveUserToken({ ...SHOPPER, username });

  turn('tokens', { refuseRefresh: true });
  expect((await app.call()).status).toBe(200);
  expect(app.authInstance.user.getValue()?.accessToken).toBe(stored.accessToken);
  expect(cleared).toHaveBeenCalledTimes(clears);
});

test('a renewal that is under way at sign-out signs nobody in again', async () => {
  await app.authInstance.requestAndSaveUserToken(SHOPPER);
  turn('trouble', { delayMs: 50 });
  const renewal = app.authInstance.refreshUserToken();
  await new Promise((resolve) => setTimeout(resolve, 20));
  await app.authInstance.signOut();
  await renewal;
  expect(app.authInstance).toMatchObject({ isUser: false, isGuest: true });
});

test('passing failures are met with three more attempts, except for requests that may be sent once', async () => {
  await app.call();
  const warn = jest.spyOn(app.Logger, 'warn');
  const error = jest.spyOn(app.Logger, 'error');
  fail(504, 3);
  expect((await app.call()).status).toBe(200);
  expect(warn.mock.calls.map(([, data]) => data)).toMatchObject([{ attempt: 1 }, { attempt: 2 }, { attempt: 3 }]);
  expect(error).not.toHaveBeenCalled();

  fail(504, 4);
  expect(await app.failure(app.call())).toMatchObject({ kind: 'refused', status: 504 });
  expect(error).toHaveBeenCalledTimes(1);
  expect(error).toHaveBeenCalledWith('Retry API: ', expect.objectContaining({ attempt: 3 }));

  fail(504, 1);
  expect(await app.failure(app.call({ sendOnce: true }))).toMatchObject({ status: 504 });
  expect((await app.call()).status).toBe(200);
});

test('callers learn why there was no answer', async () => {
  await app.call();
  turn('trouble', { delayMs: 100 });
  expect(await app.failure(app.call({ timeout: 10 }))).toEqual({ kind: 'timedOut' });
  expect(await app.failure(app.call({ signal: AbortSignal.abort() }))).toEqual({ kind: 'cancelled' });
});

test('damaged records make a guest; a locked phone keeps its shopper', async () => {
  await app.secureStorage.setItem('user', '{"accessToken":');
  await app.call();
  expect(app.authInstance.isGuest).toBe(true);

  await app.authInstance.requestAndSaveUserToken(SHOPPER);
  app = await startApp();
  const locked = jest.spyOn(app.secureStorage, 'getItem').mockRejectedValue(new Error('locked'));
  await app.call();
  expect(app.authInstance.isGuest).toBe(true);
  locked.mockRestore();
  await app.authInstance.authentication.storage.fetch();
  expect(app.authInstance.isUser).toBe(true);
});

test('a phone that refuses one read at the start keeps its shopper', async () => {
  await app.authInstance.requestAndSaveUserToken(SHOPPER);
  app = await startApp();
  jest.spyOn(app.secureStorage, 'getItem').mockRejectedValueOnce(new Error('busy'));
  expect(await app.authInstance.refreshUserToken()).toHaveProperty('refreshToken');
  expect(app.authInstance.isUser).toBe(true);
  app = await startApp();
  await app.call();
  expect(app.authInstance.isUser).toBe(true);
});

test('the search service is asked for one token, which outlives a restart', async () => {
  const ask = () => app.ksvAuthInstance.getHttpClient(`${globalThis.telvoSettings?.shopUrl}/services`, SEARCH_CLIENT);
  await Promise.all([ask(), ask()]);
  app = await startApp();
  await ask();
  expect(sent('/api/token')).toHaveLength(1);
});

test('a gateway call goes again once the shopper has solved its challenge', async () => {
  const { PerimeterXModule } = await import('../botDefence');
  const verdict = jest.spyOn(PerimeterXModule, 'handleResponse');
  verdict.mockResolvedValueOnce('solved').mockResolvedValueOnce('cancelled');
  fail(403, 2, 'graphql');
  const call = app.bffAuthInstance.bffPostCallWithPerimeterX(app.BFFEndpoints.search, { variables: {} });
  expect(await app.failure(call)).toMatchObject({ kind: 'refused', status: 403 });
  expect(sent('/gvapi/bff/graphql/Search/')).toHaveLength(2);
});

test('a reply that is cut on its way counts as no connection', async () => {
  await app.call();
  shop.shop.trouble.lose(1, CALL);
  expect(await app.failure(app.call())).toEqual({ kind: 'offline' });
});
