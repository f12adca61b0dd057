import { isCancel } from 'axios';
import type { FastifyInstance } from 'fastify';
import { specialCode } from '../../shop/range/specialCases';
import { ID_WITHOUT_LICENCE } from '../../shop/range/tvLicences';
import { openShop } from '../../shop/serviceTest';
import { LicenceType, TVLicenceAction } from './licenceRecords';

const { Domestic } = LicenceType;

let shop: FastifyInstance;
beforeAll(async () => {
  shop = await openShop();
  jest.spyOn(console, 'log').mockImplementation();
});
afterAll(() => shop.close());

async function start() {
  jest.resetModules();
  localStorage.clear();
  shop.shop.startAfresh();
  shop.shop.carts.add(shop.shop.carts.ofShopper('0010000001'), specialCode('television'), 1);
  const { authInstance } = await import('@/platform/api/clients');
  await authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: 'Telvo-2026' });
  return import('./tvLicenceService');
}

type App = Awaited<ReturnType<typeof start>>;
const form = (action: TVLicenceAction) => (app: App) =>
  app.tvLicenceService.actionTVLicence(action, new FormData(), 'current');

test.each<[string, number, (app: App) => Promise<unknown>]>([
  ['an application', 1, form(TVLicenceAction.New)],
  ['a link', 4, form(TVLicenceAction.Update)],
  ['a confirmation', 1, (app) => app.newTvLicenceService.linkTVLicence(Domestic, '', ID_WITHOUT_LICENCE, '')],
  ['a verification', 4, (app) => app.newTvLicenceService.queryTVLicence(Domestic, '', ID_WITHOUT_LICENCE, '')],
])('%s that times out at the gateway is sent %i times', async (_case, times, send) => {
  const app = await start();
  shop.shop.trouble.fail(504, 9, 'tvLicense');
  await expect(send(app)).rejects.toMatchObject({ response: { status: 504 } });
  expect(shop.shop.calls.to('tvLicense')).toHaveLength(times);
  expect(JSON.stringify(jest.mocked(console.log).mock.calls)).not.toContain(ID_WITHOUT_LICENCE);
});

test('a refused form is an ordinary reply, and a lost one fails as it was', async () => {
  const app = await start();
  const parts = new FormData();
  parts.append('licenceType', Domestic);
  expect(await app.tvLicenceService.actionTVLicence(TVLicenceAction.New, parts, 'current')).toMatchObject({
    status: 'Failure',
  });
  shop.shop.trouble.offline = true;
  await expect(form(TVLicenceAction.New)(app)).rejects.toMatchObject({ isAxiosError: true });
});

test("the next shopper gets no answer to the last one's question", async () => {
  const app = await start();
  const asked = app.newTvLicenceService.queryTVLicence(Domestic, '', ID_WITHOUT_LICENCE, '').catch(isCancel);
  (await import('@/platform/identity')).beginIdentity();
  expect(await asked).toBe(true);
  expect(shop.shop.calls.to('tvLicense')).toEqual([]);
});
