import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';
import { phoneAt } from './phonePosition.fixture';

// A dialog needs a page.
jest.mock('@/platform/device/alert', () => ({ showAlert: jest.fn() }));

let shop: FastifyInstance;
let GeoAddress: (typeof import('./mapsClient'))['GeoAddress'];

beforeAll(async () => {
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  shop = await openShop();
  ({ GeoAddress } = await import('./mapsClient'));
});
afterAll(() => shop.close());

test('places are found by what is typed, by position and by their id', async () => {
  const asked: string[] = [];
  shop.server.on('request', ({ url = '' }) => asked.push(url));
  const maps = new GeoAddress({ params: { key: 'of a caller', language: 'en' } });
  const input = { input: '27 main road sea', components: 'country:uk' };
  const [prediction] = (await maps.getPlaceAutoComplete(input)).data.predictions ?? [];
  expect(prediction?.description).toBe('27 Main Road, Sea Point, Cape Town, South Africa');
  const { result } = (await maps.getPlace({ place_id: prediction!.place_id })).data;
  const [found] = (await maps.getPlaceText({ query: '27 Main Road Sea Point Cape Town 8005' })).data.results ?? [];
  expect(found).toEqual(result);

  const { results } = (await maps.getPlaceFromCoords({ lat: -26.1, long: 28.05 })).data;
  expect(results?.[0]?.formatted_address).toContain('Sandton');
  expect(decodeURIComponent(asked.at(-1)!)).toMatch(/key=local-shop.{29}&language=en&latlng=-26.1,28.05$/);
  expect((await maps.getPlaceFromCoords({ lat: 51.5, long: -0.1 })).data.results).toEqual([]);
});

test('the network tells where a phone is, or null', async () => {
  const maps = new GeoAddress({ isLocationOnIP: true });
  expect(await maps.getLocationOnIP()).toEqual({ lat: -26.146, lng: 28.042 });
  shop.shop.testers.turn('places', { networkSuburb: '' });
  await expect(maps.getLocationOnIP()).rejects.toBeNull();
});

test('the position is read without a question only where that is allowed', async () => {
  const here = { latitude: -33.9, longitude: 18.4 };
  const maps = new GeoAddress();
  const phone = phoneAt(here, 'prompt');
  await expect(maps.getUserLatLong()).rejects.toBeNull();
  expect(phone.questions).toBe(0);
  expect(await maps.requestLocation()).toMatchObject({ granted: true, ...here });
  phoneAt(here, 'denied');
  await expect(maps.requestLocation()).rejects.toMatchObject({ granted: false, canAskAgain: false });
  phoneAt(null, 'granted');
  await expect(maps.getUserLatLong()).rejects.toMatchObject({ granted: true });
});
