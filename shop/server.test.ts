import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { brotliDecompressSync } from 'node:zlib';
import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from './accounts';
import { createShop } from './server';

const CLIENT = { client_id: 'localapp', client_secret: 'local-shop-01' };
const TOKEN = '/authorizationserver/oauth/token';
const COMMERCE = '/telhybris/v2/telvo';

let time = Date.parse('2026-03-02T10:00:00Z');
let app: FastifyInstance;
const shops: FastifyInstance[] = [];

function open(options = {}) {
  app = createShop({ now: () => time, ...options });
  shops.push(app);
  return app;
}

async function post(url: string, payload: object = {}, token?: string) {
  const reply = await app.inject({
    method: 'POST',
    url,
    payload,
    headers: token ? { authorization: `Bearer ${token}` } : {},
  });
  return { status: reply.statusCode, body: reply.body ? reply.json() : undefined };
}

async function grant(fields: Record<string, string>, token?: string) {
  const reply = await app.inject({
    method: 'POST',
    url: TOKEN,
    payload: new URLSearchParams({ ...CLIENT, ...fields }).toString(),
    headers: {
      'content-type': 'application/x-www-form-urlencoded',
      ...(token && { authorization: `Bearer ${token}` }),
    },
  });
  return { status: reply.statusCode, body: reply.json() };
}

const guest = async (): Promise<string> => (await grant({ grant_type: 'client_credentials' })).body.access_token;
const signIn = async (username = 'shopper@telvo.example', password = TEST_PASSWORD) =>
  grant({ grant_type: 'password', username, password }, await guest());
const renew = (refreshToken: string) =>
  post(`${TOKEN}?${new URLSearchParams({ ...CLIENT, grant_type: 'refresh_token', refresh_token: refreshToken })}`);

/** The newest PIN on the testers' page. */
async function pin(): Promise<string> {
  const { sections } = (await app.inject('/testers/api')).json();
  const { tables } = sections.find(({ name }: { name: string }) => name === 'pins');
  return tables[0].rows[0].pin;
}

beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  open();
});

afterEach(async () => {
  await Promise.all(shops.splice(0).map((shop) => shop.close()));
});

test('guests, shoppers and renewals get their kinds of token, everybody else a refusal', async () => {
  expect((await grant({ grant_type: 'client_credentials' })).body).not.toHaveProperty('refresh_token');
  const { body } = await signIn();
  expect(body).toMatchObject({ access_token: expect.any(String), refresh_token: expect.any(String) });

  const renewed = await renew(body.refresh_token);
  expect(renewed.body).toMatchObject({ refresh_token: body.refresh_token });
  expect(renewed.body.access_token).not.toBe(body.access_token);
  expect((await renew('another')).body).toMatchObject({
    error: 'invalid_grant',
    error_description: expect.stringMatching(/refresh/i),
  });

  expect(await signIn(undefined, 'Wrong-2026')).toMatchObject({
    status: 400,
    body: { errors: [{ message: expect.any(String) }] },
  });
  expect(
    (await grant({ grant_type: 'password', username: 'shopper@telvo.example', password: TEST_PASSWORD })).status,
  ).toBe(401);
  expect((await grant({ grant_type: 'client_credentials', client_secret: 'other' })).status).toBe(401);
});

test('a token opens nothing when it is missing, has run out or belongs to the search service', async () => {
  const url = `${COMMERCE}/register/emailvalidation?emailId=free@telvo.example`;
  const token = await guest();
  expect((await post(url, {}, token)).body.statusCode).toBe('Success');
  expect(await post(url)).toMatchObject({ status: 401, body: { errors: [{ type: 'UnauthorizedError' }] } });

  const config = (await app.inject('/outside/remote-config')).json().entries;
  const { client } = JSON.parse(config.search_endpoint_config);
  const search = await post('/services/api/token', {
    grant_type: 'client_credentials',
    client_id: client.id,
    client_secret: client.secret,
  });
  expect((await post(url, {}, search.body.access_token)).status).toBe(401);

  time += 13 * 3_600_000;
  expect(await post(url, {}, token)).toMatchObject({ status: 401, body: { errors: [{ reason: 'expired' }] } });
});

test('a new customer registers; found cards are linked with a PIN that only their holder gets', async () => {
  const token = await guest();
  const details = {
    emailId: 'New@telvo.example',
    firstName: 'Zoë',
    lastName: 'New',
    password: 'Fresh-2026',
    phoneNumber: '0829990000',
  };
  const registered = await post(`${COMMERCE}/register`, details, token);
  expect(registered.body).toMatchObject({
    statusCode: 'ACCESS_TOKEN',
    response: { accessToken: { value: expect.any(String), refreshToken: { value: expect.any(String) } } },
  });
  expect((await signIn('new@telvo.example', details.password)).status).toBe(200);
  expect(
    (await post(`${COMMERCE}/register`, details, token)).body.response.insufficientInfo.errorFields.entry[0].key,
  ).toBe('emailId');

  const holder = { ...details, emailId: 'holder@telvo.example', phoneNumber: '0730000001' };
  const found = await post(`${COMMERCE}/register`, holder, token);
  expect(found.body.statusCode).toBe('CUSTOMER_CARD_DETAILS');
  const { customerCards } = found.body.response.cardDetails.customerDataList;
  expect(customerCards.map(({ entity, canSelect }: Record<string, unknown>) => [entity, canSelect])).toEqual([
    ['B2B', false],
    ['B2C', false],
    ['B2C', true],
  ]);
  const card = { ...holder, cardId: customerCards[2].cardNumber, otpIndicator: 'C' };
  expect((await post(`${COMMERCE}/sendOTPToLinkCard`, { cellPhone: '0821112222' }, token)).status).toBe(404);
  expect((await post(`${COMMERCE}/sendOTPToLinkCard`, { cellPhone: holder.phoneNumber }, token)).body.status).toBe(
    'Success',
  );
  expect((await post(`${COMMERCE}/linkcard`, { ...card, otp: '1' }, token)).body.status).toBe('Failure');
  expect((await post(`${COMMERCE}/linkcard`, { ...card, otp: await pin() }, token)).body.statusCode).toBe(
    'ACCESS_TOKEN',
  );
});

test('a PIN signs in once, runs out, and is neither tried nor asked for without end', async () => {
  const token = await guest();
  const email = 'shopper@telvo.example';
  const ask = async () => (await post(`${COMMERCE}/sendloginOTP`, { email }, token)).body;
  const check = async (otp: string) => (await post(`${COMMERCE}/validateloginOTP`, { email, otp }, token)).body;

  expect(await ask()).toMatchObject({ status: 'success', registeredMaskedMobileNo: '0001' });
  const first = await pin();
  expect(await check(first)).toMatchObject({ status: 'success', refresh_token: expect.any(String) });
  expect((await check(first)).status).toBe('Failure');

  await ask();
  time += 101_000;
  expect((await check(await pin())).message).toMatch(/expired/i);

  await ask();
  for (let tries = 0; tries < 3; tries += 1) await check('1');
  expect((await check(await pin())).message).toMatch(/expired/i);

  await ask();
  await ask();
  expect((await ask()).message).toMatch(/max tries/i);
});

test.each([
  ['sendForgotPwdOTP', 'validateForgotPwdOTP', 'resetForgotPassword'],
  ['sendOTP', 'validateOTP', 'resetPassword'],
])(
  'a forgotten password is set anew by %s, and the old one and its tokens are done with',
  async (send, validate, reset) => {
    const token = await guest();
    const old = (await signIn()).body;
    const emailAddress = 'shopper@telvo.example';
    const call = (name: string, fields: Record<string, string>) =>
      post(`${COMMERCE}/forgottenpasswordtokens/${name}?${new URLSearchParams(fields)}`, fields, token);

    await call(send, { emailAddress });
    const person = { email: emailAddress, customerUid: emailAddress };
    expect((await call(validate, { ...person, otp: '1' })).status).toBe(400);
    const { secureToken } = (await call(validate, { ...person, otp: await pin() })).body;
    expect((await call(reset, { pwd: 'Other-2026', checkPwd: 'Else-2026', token: secureToken })).status).toBe(400);
    const body = { pwd: 'Other-2026', checkPwd: 'Other-2026', token: secureToken };
    expect((await call(reset, body)).body.status).toBe('Success');
    expect((await call(reset, body)).status).toBe(400);

    expect((await signIn()).status).toBe(400);
    expect((await signIn(undefined, 'Other-2026')).status).toBe(200);
    expect((await renew(old.refresh_token)).status).toBe(400);
  },
);

test.each([
  [{ latitude: -33.92, longitude: 18.42 }, 'T20', 'ZA-WC'],
  [{ city: 'durban' }, 'T30', 'ZA-KZN'],
  [{ city: 'Nowhere', suburbPostcode: '' }, 'T10', 'ZA-GP'],
])('an address %j is served by %s', async (address, closestPointOfService, isocode) => {
  const token = await guest();
  const reply = await post(`${COMMERCE}/users/anonymous/detectMyLocation`, address, token);
  expect(reply.body.region).toMatchObject({ closestPointOfService, isocode });
  expect((await post(`${COMMERCE}/users/current/detectMyLocation`, address, token)).status).toBe(403);
});

test('the state outlives the shop, without a password or token in the clear', async () => {
  const dataDir = mkdtempSync(path.join(tmpdir(), 'telvo-shop-'));
  open({ dataDir });
  const { refresh_token: refreshToken } = (await signIn()).body;
  await app.close();
  expect(readFileSync(path.join(dataDir, 'shop.json'), 'utf8')).not.toMatch(
    new RegExp(`${refreshToken}|${TEST_PASSWORD}`),
  );

  open({ dataDir });
  expect((await renew(refreshToken)).status).toBe(200);
  await app.close();
  rmSync(dataDir, { recursive: true });
});

test('testers make calls fail, slow and offline, and change remote configuration', async () => {
  const url = `${COMMERCE}/emailvalidation?emailId=a`;
  const status = async () => (await app.inject(url)).statusCode;
  await post('/testers/api/trouble/fail', { status: 504, times: 2 });
  expect([await status(), await status(), await status()]).toEqual([504, 504, 401]);

  expect(app.shop.calls.to('/emailvalidation')).toMatchObject([{ status: 504 }, { status: 504 }, { status: 401 }]);

  await post('/testers/api/trouble', { offline: true });
  const address = await app.listen({ port: 0, host: '127.0.0.1' });
  await expect(fetch(`${address}${url}`)).rejects.toThrow();
  await post('/testers/api/trouble', { offline: false });
  expect((await fetch(`${address}${url}`)).status).toBe(401);

  await post('/testers/api/remoteConfig/set', { key: 'enableReorder', value: 'false' });
  expect((await app.inject('/outside/remote-config')).json().entries.enableReorder).toBe('false');
  expect((await post('/testers/api/trouble', { offline: 'yes' })).status).toBe(400);
});

test('a browser may send the gateway its headers, and the gateway checks them', async () => {
  const preflight = await app.inject({
    method: 'OPTIONS',
    url: '/gvapi/bff/graphql/Search/1',
    headers: {
      origin: 'http://localhost:8081',
      'access-control-request-headers': 'gv_qos.correlation_id,gv_tenant_id',
    },
  });
  expect(preflight.headers['access-control-allow-headers']).toBe('gv_qos.correlation_id,gv_tenant_id');
  expect((await post('/gvapi/bff/graphql/Search/1')).body.errors[0].message).toMatch(/header/i);
});

test('both servers list the same products for the same question, and refuse unknown ones', async () => {
  const headers = { authorization: `Bearer ${await guest()}` };
  const get = async (url: string) => (await app.inject({ url: `${COMMERCE}/${url}`, headers })).json();
  const first = await get('products/search?query=:price-asc:sashOverlayTitle:On+Promotion&pos=T20');
  const { topValues, values } = first.facets.find(({ code }: { code: string }) => code === 'brand');
  const narrowed = await get(
    `products/search?pos=T20&query=${encodeURIComponent((topValues ?? values)[0].query.query.value)}`,
  );
  expect(narrowed.pagination.totalResults).toBe(values[0].count);

  const operation = 'Search';
  const hash = '1cbe4d083f87195e5797b1ba7587ce50a5e91a4ca2f44342718d48012c68f8c3';
  const reply = await app.inject({
    method: 'POST',
    url: `/gvapi/bff/graphql/${operation}/${hash}`,
    headers: {
      banner: 'TL',
      gv_tenant_id: '30',
      gv_vertical_id: '0',
      'gv_consumer.id': 'test',
      'gv_qos.correlation_id': '1',
      request_origin: 'web',
      'x-apollo-operation-name': operation,
      'x-apollo-operation-hash': hash,
    },
    payload: {
      variables: {
        keyword: '',
        filterQuery: { sash_overlay_title: ['On Promotion'], brand: [values[0].name] },
        offset: 0,
        sortBy: 'price',
        sortOrder: 'asc',
        storeId: 'T20',
      },
    },
  });
  const { items } = reply.json().data.search.data.results;
  const codes = narrowed.products.map(({ code }: { code: string }) => code);
  expect(items).toMatchObject(codes.map((code: string) => ({ itemDetails: { itemInfo: { code } } })));
  expect(items).toHaveLength(codes.length);

  const { code, images } = first.products[0];
  expect((await get(`products/${code}?pos=T20`)).price).toEqual(first.products[0].price);
  expect((await app.inject(new URL(images[0].url).pathname)).body).not.toMatch(/^{/);
  expect((await get('products/unknown')).errors[0].reason).toBe('notFound');
});

test('the served page carries the settings, its files come compressed, and nothing else can be read', async () => {
  const webDir = mkdtempSync(path.join(tmpdir(), 'telvo-web-'));
  writeFileSync(path.join(webDir, 'index.html'), '<html><head></head></html>');
  const script = 'x'.repeat(5000);
  writeFileSync(path.join(webDir, 'app.js'), script);
  open({ webDir, settings: { environment: 'QA</script>' } });

  const visit = (url: string) => app.inject({ url, headers: { accept: 'text/html' } });
  const page = await visit('/product/100');
  expect(page.body).toContain('telvoSettings={"environment":"QA\\u003c/script>"}');
  expect((await app.inject('/app.js')).body).toBe(script);
  const compressed = await app.inject({ url: '/app.js', headers: { 'accept-encoding': 'gzip, br' } });
  expect(brotliDecompressSync(compressed.rawPayload).toString()).toBe(script);
  expect((await visit('/..%2f..%2f..%2fetc%2fhosts')).body).toBe(page.body);
  expect((await visit('/missing.js')).statusCode).toBe(404);
  expect((await app.inject(`${COMMERCE}/missing`)).statusCode).toBe(404);
  rmSync(webDir, { recursive: true });
});

test.each([
  ['POST', '/testers/api/trouble', 'https://other.example', 403],
  ['GET', '/outside/log', 'null', 403],
  ['GET', '/outside/log', 'http://localhost:4000', 200],
  ['POST', '/outside/log', 'https://other.example', 204],
] as const)('%s %s from a page of %s is answered with %d', async (method, url, origin, status) => {
  open();
  const payload = method === 'POST' ? { records: [] } : undefined;
  const reply = await app.inject({ method, url, payload, headers: { origin, host: 'localhost:4000' } });
  expect(reply.statusCode).toBe(status);
});
