import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../shop/accounts';
import { openShop } from '../../shop/serviceTest';
import { phoneAt } from './phonePosition.fixture';

// A dialog needs a page.
jest.mock('@/platform/device/alert', () => ({ showAlert: jest.fn() }));

const TYPED = {
  addressName: 'Mine',
  streetAddress: '3 Main Road',
  suburb: 'Glenwood',
  city: 'Durban',
  suburbPostcode: '4001',
  latitude: -29.871,
  longitude: 30.988,
};
const SEA_POINT = { latitude: -33.915, longitude: 18.388 };

let shop: FastifyInstance;
let app: Awaited<ReturnType<typeof startApp>>;

/** Another start of the app on the same phone. */
async function startApp() {
  jest.resetModules();
  const { authInstance } = await import('@/platform/api/clients');
  const { firebaseAnalytics } = await import('@/platform/analytics/analytics');
  const { regionService } = await import('@/platform/regionService');
  const { keyValueStorage } = await import('@/platform/device/keyValueStorage');
  const { secureStorage } = await import('@/platform/device/secureStorage');
  const { addressService } = await import('./addressService');
  const { onboardingService: service } = await import('./onboardingService');
  const signIn = (name: string) =>
    authInstance.requestAndSaveUserToken({ username: `${name}@telvo.example`, password: TEST_PASSWORD });
  const stored = async () => JSON.parse((await secureStorage.getItem('onboarding.address')) ?? 'null') as unknown;
  const names = () => addressService.addresses?.map(({ addressName }) => addressName);
  return {
    authInstance,
    firebaseAnalytics,
    regionService,
    keyValueStorage,
    secureStorage,
    addressService,
    service,
    signIn,
    stored,
    names,
  };
}

const calls = (part: string) => shop.shop.calls.to(part).length;

beforeEach(async () => {
  for (const channel of ['debug', 'log', 'error'] as const) {
    jest.spyOn(console, channel).mockImplementation(() => undefined);
  }
  shop = await openShop();
  localStorage.clear();
  phoneAt(null, 'denied');
  app = await startApp();
  await app.service.onBoarded();
});
afterEach(() => shop.close());

test('until the first run is done, each start forgets what is on the phone', async () => {
  const { service, keyValueStorage } = app;
  await service.saveAddress(TYPED);
  await keyValueStorage.setItem('onboarding', 'TRUE');
  expect([await service.retrieveOnBoarded(), service.onBoarded$.getValue()]).toEqual([true, true]);

  // A record that can't be read says nothing.
  await keyValueStorage.removeItem('onboarding');
  jest.spyOn(keyValueStorage, 'getItem').mockRejectedValueOnce(new Error('locked'));
  await keyValueStorage.setItem('onboarding', 'true');
  expect(await service.retrieveOnBoarded()).toBe(true);

  await keyValueStorage.removeItem('onboarding');
  await keyValueStorage.setItem('other', 'record');
  expect(await service.retrieveOnBoarded()).toBeNull();
  expect(await keyValueStorage.getItem('other')).toBeNull();
  expect([await app.stored(), service.onBoarded$.getValue(), service.currentAddress]).toEqual([null, false, undefined]);
});

test('an address sets the region, and is kept as the platform writes it', async () => {
  const { service, regionService, stored } = app;
  await service.saveAddress({ ...TYPED, defaultAddress: true });
  const saved = { ...TYPED, addressId: '', autoDetectedAddress: false, deliveryInstructions: '', building: '' };
  expect([regionService.store, service.currentAddress, await stored()]).toEqual(['T30', saved, saved]);

  // A reply without coordinates says nothing about them.
  const { httpClient } = app.authInstance;
  const interceptor = httpClient.interceptors.response.use((reply) => {
    const { addressDetails } = reply.data as { addressDetails?: object };
    if (addressDetails) Object.assign(addressDetails, { latitude: undefined, longitude: 0 });
    return reply;
  });
  await service.saveAddress(TYPED);
  expect(service.currentAddress).toEqual(saved);
  httpClient.interceptors.response.eject(interceptor);

  const asText = { ...TYPED, latitude: '-33.9', longitude: '18.4' } as never;
  await service.saveAddress(asText);
  expect([regionService.store, service.currentAddress]).toEqual(['T30', asText]);
  shop.shop.testers.turn('trouble', { offline: true });
  await service.saveAddress(TYPED);
  expect([regionService.store, service.currentAddress]).toEqual(['T10', TYPED]);
});

test('the position becomes an estimate', async () => {
  const { service, regionService } = app;
  expect(await service.getAddress('address')).toBe('denied');
  phoneAt({ latitude: 51.5, longitude: -0.1 }, 'granted');
  expect(await service.getAddress('address')).toBe('error');
  phoneAt(SEA_POINT, 'granted');
  expect(await service.getAddress('address')).toBe('granted');
  expect(service.currentAddress).toMatchObject({ suburb: 'Sea Point', autoDetectedAddress: true });
  expect(regionService.store).toBe('T20');
});

test.each([
  [SEA_POINT, 'granted'],
  [null, 'granted'],
  [null, 'denied'],
] as const)(
  'an address typed while the phone asks and searches stays when it finds %j, %s',
  async (place, permission) => {
    const { service, regionService } = app;
    phoneAt(place, permission);
    const results = await Promise.all([service.getAddress('address'), service.saveAddress(TYPED)]);
    expect([results[0], service.currentAddress?.suburb, regionService.store]).toEqual(['granted', 'Glenwood', 'T30']);
  },
);

test.each([
  ['nothing known', undefined, null, 'T10', null],
  ['only where the phone was last', undefined, SEA_POINT, 'T20', 'Sea Point'],
  ['an estimate', { ...TYPED, autoDetectedAddress: true }, null, 'T30', 'Glenwood'],
  ['an estimate, and the phone has moved', { ...TYPED, autoDetectedAddress: true }, SEA_POINT, 'T20', 'Sea Point'],
  ['a typed address', TYPED, SEA_POINT, 'T30', 'Glenwood'],
  ['a typed address without a position', { ...TYPED, latitude: null }, SEA_POINT, 'T20', 'Glenwood'],
])("a guest's start with %s", async (_, known, last, store, suburb) => {
  if (known) await app.service.saveAddress(known);
  phoneAt(last, 'granted');
  app = await startApp();
  await app.service.retrieveOnBoarded();
  await app.service.initRegionLocally();
  expect([app.regionService.store, await app.stored()]).toEqual([store, suburb && expect.objectContaining({ suburb })]);
});

test('a typed address outlives a phone that refuses to read it once', async () => {
  await app.service.saveAddress(TYPED);
  phoneAt(SEA_POINT, 'granted');
  app = await startApp();
  jest.spyOn(app.secureStorage, 'getItem').mockRejectedValueOnce(new Error('busy'));
  await app.service.initRegionLocally();
  expect(await app.stored()).toMatchObject({ suburb: 'Glenwood' });
});

test.each([
  ['nothing else happens', () => undefined, 'Glenwood', 'T30'],
  ['another one was entered', () => app.service.saveAddress({ ...SEA_POINT, suburb: 'Sea Point' }), 'Sea Point', 'T20'],
  ['somebody has signed in', () => app.signIn('second'), undefined, 'T20'],
])('a typed address that is read late, when %s', async (_, meanwhile, suburb, store) => {
  await app.service.saveAddress(TYPED);
  phoneAt(SEA_POINT, 'granted');
  app = await startApp();
  const { service, secureStorage, regionService } = app;
  const read = secureStorage.getItem;
  let whileReading = (): unknown => Promise.reject(new Error('locked'));
  jest.spyOn(secureStorage, 'getItem').mockImplementation(async (key) => {
    const text = await read(key);
    if (key === service.onboardingAddressKey) await whileReading();
    return text;
  });
  const again = jest.spyOn(service as unknown as { readAgain(): Promise<void> }, 'readAgain');
  jest.useFakeTimers({ advanceTimers: true });
  await service.retrieveOnBoarded();
  await Promise.all([service.getOnboardingAddress(), service.initRegionLocally()]);
  expect([service.currentAddress, regionService.store]).toEqual([null, 'T20']);
  expect(await read(service.onboardingAddressKey)).toContain('Glenwood');

  whileReading = () => {
    whileReading = () => undefined;
    return meanwhile();
  };
  await jest.advanceTimersByTimeAsync(5000);
  jest.useRealTimers();
  await again.mock.results[0]!.value;
  expect([service.currentAddress?.suburb, regionService.store]).toEqual([suburb, store]);
});

test('after signing in, a typed address goes into the profile and the trolley goes there', async () => {
  const { service, signIn, addressService, regionService, keyValueStorage, names, stored } = app;
  await service.saveAddress(TYPED);
  await keyValueStorage.setItem('login_type', 'OTP');
  const logLogin = jest.spyOn(app.firebaseAnalytics, 'logLogin');
  await signIn('second');
  // Whether the first attempt worked, nobody hears.
  shop.shop.trouble.lose(1, '/addresses?');
  for (let time = 0; time < 2; time++) await service.getUserAddressFromServer(true);
  expect([names(), addressService.selectedAddress?.addressName, regionService.store]).toEqual([
    ['Home', 'Mine'],
    'Mine',
    'T30',
  ]);
  expect([service.currentAddress, await stored()]).toEqual([undefined, null]);
  expect(logLogin.mock.calls).toEqual([[{ method: 'email', user_id: '0010000002', login_type: 'OTP' }, '']]);
});

test.each([
  ['an estimate', { ...TYPED, autoDetectedAddress: true }],
  ['an address that lacks its street', { ...TYPED, streetAddress: '' }],
])('after signing in, %s is forgotten', async (_, address) => {
  const { service, signIn, names } = app;
  await service.saveAddress(address);
  await signIn('second');
  await service.getUserAddressFromServer();
  expect([names(), await app.stored()]).toEqual([['Home'], null]);
});

test('what the shopper chooses stays chosen', async () => {
  const { service, signIn, addressService, regionService, names } = app;
  await service.saveAddress(TYPED);
  await signIn('shopper');
  await addressService.fetchAddresses();
  const idOf = (name: string) => addressService.addresses!.find((address) => address.addressName === name)!.addressId!;
  const chosen = () => [addressService.selectedAddress?.addressName, regionService.store];

  await service.selectCartAddress(idOf('Holiday flat'), 'current');
  expect([names()?.length, ...chosen()]).toEqual([4, 'Holiday flat', 'T20']);
  shop.shop.testers.turn('trouble', { lateMs: 60 });
  await Promise.all(['Parents', 'Home'].map((name) => service.selectCartAddress(idOf(name), 'current')));
  expect(chosen()).toEqual(['Home', 'T10']);
  shop.shop.testers.turn('trouble', { lateMs: 0 });

  shop.shop.trouble.fail(400, 1, 'my-delivery-location');
  expect(await service.selectCartAddress(idOf('Parents'), 'current')).toMatchObject({ status: 400 });
  expect(chosen()[0]).toBe('Parents');
});

test('addresses are added, changed and refused', async () => {
  const { service, signIn, addressService, regionService, names } = app;
  await signIn('staff');
  expect((await service.addAddress({ ...TYPED, city: '' }))?.data).toMatchObject({
    status: 'failure',
    errorFields: { entry: [{ key: 'city' }] },
  });
  const added = await service.addAddress(TYPED);
  expect([names(), regionService.store]).toEqual([['Mine'], 'T30']);
  await service.editAddress({ ...added!.data.addressData!, ...SEA_POINT, addressName: 'Moved' });
  expect([names(), addressService.selectedAddress?.addressName, regionService.store]).toEqual([
    ['Moved'],
    'Moved',
    'T20',
  ]);
  shop.shop.testers.turn('trouble', { offline: true });
  expect(await service.addAddress(TYPED)).toBeUndefined();
});

test("a reply for a former shopper changes nothing of the next one's", async () => {
  const { service, signIn, authInstance, regionService, addressService } = app;
  await signIn('shopper');
  shop.shop.testers.turn('trouble', { delayMs: 40 });
  // The second choice waits for the first.
  const choices = ['1', '2'].map((addressId) => service.selectCartAddress(addressId, 'current'));
  const late = [service.getUserAddressFromServer(), service.addAddress(TYPED), ...choices];
  await authInstance.signOut();
  await signIn('second');
  expect(await Promise.all(late)).toEqual(late.map(() => undefined));
  expect([addressService.addresses, regionService.store, calls('my-delivery-location')]).toEqual([null, 'T10', 0]);
});
