import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../../shop/accounts';
import { openShop } from '../../../shop/serviceTest';

let shop: FastifyInstance;

beforeAll(async () => {
  shop = await openShop();
});
afterAll(() => shop.close());

const callNames = () => shop.shop.outside.records('marketing').map((record) => (record as { call: string }).call);

test('the marketing service hears of a signed-in shopper and a named partner only', async () => {
  const { authInstance } = await import('../api/clients');
  const { Insider } = await import('./insider');
  const setupWith = async (partner: string) => {
    const payload = { key: 'insiderPartnerName', value: partner };
    await shop.inject({ method: 'POST', url: '/testers/api/remoteConfig/set', payload });
    await Insider.insiderSetup();
    return Insider.active;
  };

  await authInstance.requestAndSaveGuestToken();
  expect(await setupWith('abcd')).toBe(false);
  await authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: TEST_PASSWORD });
  expect(await setupWith('abc')).toBe(false);
  expect(Insider.createNewProduct('1', 'Rice', [], '', 10, 'ZAR')).toBeUndefined();
  Insider.visitHomePage();

  expect(await setupWith('1234')).toBe(true);
  Insider.loginCurrentUser({ customerId: '7', name: 'Thandi' });
  Insider.itemAddedToCart(Insider.createNewProduct('1', 'Rice', ['Food'], '', 10, 'ZAR')!.setQuantity(2));
  Insider.tagEvent('search_tab_clicked')?.build();
  Insider.logoutCurrentUser();
  Insider.cartCleared();
  while (!callNames().includes('logout')) await new Promise((resolve) => setTimeout(resolve, 20));
  expect(callNames().slice(3)).toEqual(['login', 'setName', 'itemAddedToCart', 'tagEvent', 'logout']);
});

test('the link of an opened notification reaches whoever listens, once', async () => {
  const { Insider } = await import('./insider');
  const { marketingSdk } = await import('./marketingSdk');
  const links: (string | null)[] = [];
  Insider.link$.subscribe((link) => links.push(link));
  marketingSdk.openNotification({});
  marketingSdk.openNotification({ data: { deeplink: 'https://shop/p/1' } });
  expect(links).toEqual([null, 'https://shop/p/1']);
});
