import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../shop/accounts';
import { openShop } from '../../shop/serviceTest';

// A dialog needs a page.
jest.mock('@/platform/device/alert', () => ({ showAlert: jest.fn() }));

const NEW = { addressName: 'Work', streetAddress: '9 Main Road', suburb: 'Westdene', city: 'Bloemfontein' };

let shop: FastifyInstance;
let dataDir: string;
let app: Awaited<ReturnType<typeof startApp>>;

async function startApp() {
  jest.resetModules();
  const { authInstance } = await import('@/platform/api/clients');
  const { addressService: service } = await import('./addressService');
  const { userService } = await import('./userService');
  const { ProfilePageService: profile } = await import('./profileService');
  const signIn = (name: string) =>
    authInstance.requestAndSaveUserToken({ username: `${name}@telvo.example`, password: TEST_PASSWORD });
  const names = () => service.addresses?.map(({ addressName }) => addressName);
  const marked = (mark: 'selectedAddress' | 'deliveryAddress') =>
    service.addresses?.filter((address) => address[mark]).map(({ addressName }) => addressName);
  const idOf = (name: string) => service.addresses?.find(({ addressName }) => addressName === name)?.addressId ?? '';
  return { authInstance, service, userService, profile, signIn, names, marked, idOf };
}

let logged: jest.SpyInstance;

beforeEach(async () => {
  for (const channel of ['debug', 'log'] as const) jest.spyOn(console, channel).mockImplementation(() => undefined);
  logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  dataDir = mkdtempSync(path.join(tmpdir(), 'telvo-addresses-'));
  shop = await openShop({ dataDir });
  localStorage.clear();
  app = await startApp();
});
afterEach(async () => {
  await shop.close();
  rmSync(dataDir, { recursive: true });
});

test('the list marks the default address until another one is selected', async () => {
  const { service, signIn, marked, idOf } = app;
  expect(service.addresses).toBeNull();
  await signIn('shopper');
  const [home] = await service.fetchAddresses();
  expect(home?.formattedAddress).toBe('14 Main Road, Rivonia, Sandton, 2128');
  expect([marked('selectedAddress'), service.selectedAddress, service.defaultAddress]).toEqual([['Home'], null, home]);

  service.updateAddress(idOf('Parents'));
  expect([marked('selectedAddress'), marked('deliveryAddress')]).toEqual([['Parents'], ['Home', 'Parents']]);
  service.updateAddress('unknown');
  expect([marked('selectedAddress'), service.selectedAddress?.addressName]).toEqual([[], 'Parents']);
  await service.checkSelectedAddressWithCheckoutAddress(idOf('Home'));
  await service.fetchAddresses();
  expect([marked('selectedAddress'), marked('deliveryAddress')]).toEqual([['Home'], ['Home']]);

  shop.shop.testers.turn('trouble', { offline: true });
  expect(await service.fetchAddresses()).toHaveLength(3);
  service.clearAddresses();
  expect([service.addresses, service.selectedAddress]).toEqual([null, null]);
  expect(await service.fetchAddresses()).toEqual([]);
  expect(service.addresses).toEqual([]);
});

test('a removed address is gone at once, and back when the shop refuses', async () => {
  const { service, signIn, names, idOf } = app;
  await signIn('shopper');
  await service.fetchAddresses();
  shop.shop.trouble.fail(400, 1, '/addresses/');
  const refused = service.deleteAddress(idOf('Holiday flat'));
  expect(names()).toEqual(['Home', 'Parents']);
  await expect(refused).rejects.toMatchObject({ response: { status: 400 } });
  expect(names()).toEqual(['Home', 'Holiday flat', 'Parents']);
  await service.deleteAddress(idOf('Home'));
  expect([names(), service.defaultAddress?.addressName]).toEqual([['Holiday flat', 'Parents'], 'Holiday flat']);
});

test("a trolley's addresses and that of the TV licence", async () => {
  const { service, signIn, names, idOf } = app;
  await signIn('staff');
  expect((await service.addCartAddress(NEW, 'current'))?.status).toBe(404);
  const licence = await service.addTVLicenseAddress({ ...NEW, suburbPostcode: '93' });
  expect(licence).toMatchObject({ status: 'failure', errorFields: { entry: [{ key: 'suburbPostcode' }] } });
  await service.addTVLicenseAddress({ ...NEW, suburbPostcode: '9301' });

  const asked: string[] = [];
  shop.server.on('request', ({ url = '' }) => asked.push(url));
  const added = await service.addCartAddress({ ...NEW, suburbPostcode: '9301' }, 'current', { pos: 'T20' });
  expect([added?.data.status, names()]).toEqual(['success', ['Work']]);
  const creation = /carts\/current\/address\/delivery\/\?channelType=NATIVE&actionType=CREATE&pos=T20$/;
  expect(asked).toContainEqual(expect.stringMatching(creation));
  expect(await service.addTVLicenseAddressByAddressCode(idOf('Work'))).toMatchObject({
    statusCode: 'ADD_ADDRESS_SUCCESSFUL',
    tvLicenceAddress: { streetNumber: '9', streetName: 'Main Road', streetCity: 'Bloemfontein', streetCode: '9301' },
  });
  await service.deleteCartAddress(idOf('Work'), 'current');
  expect(names()).toEqual([]);
  await expect(service.addTVLicenseAddressByAddressCode('unknown')).rejects.toThrow();
  expect(JSON.stringify(logged.mock.calls)).not.toContain('Main Road');
});

test('addresses outlive the shop, and stay with their shopper', async () => {
  const { service, userService, authInstance, signIn, names } = app;
  await signIn('shopper');
  shop.shop.testers.turn('trouble', { delayMs: 50 });
  const late = [service.fetchAddresses(), userService.fetchUserInfo()];
  await authInstance.signOut();
  await signIn('second');
  expect(await Promise.all(late)).toEqual([[], undefined]);
  expect([names(), userService.user$.getValue()]).toEqual([undefined, null]);
  await userService.fetchUserInfo();
  expect([await service.fetchAddresses(), userService.user$.getValue()?.uid]).toEqual([
    [expect.objectContaining({ suburb: 'Claremont' })],
    'second@telvo.example',
  ]);

  await service.deleteAddress(service.addresses![0]!.addressId!);
  await shop.close();
  shop = await openShop({ dataDir });
  app = await startApp();
  await app.authInstance.fetchOrRefreshUserToken();
  expect(await app.service.fetchAddresses()).toEqual([]);
});

test('the profile is shown, changed and refused', async () => {
  const { userService, profile, signIn } = app;
  expect(await userService.fetchUserInfo()).toMatchObject({ status: 403 });
  await signIn('shopper');
  await userService.fetchUserInfo();
  const user = userService.user$.getValue()!;
  expect(user).toMatchObject({ uid: 'shopper@telvo.example', dateOfBirth: '1988/04/17', formattedDOB: '1988/04/17' });
  expect((await profile.updateUserInfo({ ...user, mobileNumber: '12' })).data.errorFields?.entry).toHaveLength(1);
  await profile.updateUserInfo({ ...user, firstName: 'Lindiwe', dateOfBirth: '1990/01/02' });
  expect((await profile.getProfile()).data).toMatchObject({ firstName: 'Lindiwe', formattedDOB: '02/01/1990' });

  const { data: preferences } = await profile.getCommunicationPrefURL();
  const { config } = await profile.updateCommunicationPrefURL({ ...preferences, optInPhone: true });
  expect(config.data).not.toMatch(/emailId|phoneNumber/);
  expect((await profile.getCommunicationPrefURL()).data).toEqual({ ...preferences, optInPhone: true });

  shop.shop.testers.turn('trouble', { offline: true });
  expect(await userService.fetchUserInfo()).toBeUndefined();
  expect(userService.user$.getValue()).toBe(user);
});
