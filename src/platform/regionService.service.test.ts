import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';

const CAPE_TOWN = { city: 'Cape Town', suburbPostcode: '8001', latitude: -33.92, longitude: 18.42 };

let shop: FastifyInstance;

beforeAll(async () => {
  shop = await openShop();
});
afterAll(() => shop.close());

/** A start of the app with this record on the phone. */
async function startWith(stored: string | null) {
  jest.resetModules();
  const { keyValueStorage } = await import('./device/keyValueStorage');
  const { plugInTrolley } = await import('./trolleyHook');
  await keyValueStorage.clear();
  if (stored !== null) await keyValueStorage.setItem('region', stored);
  const { regionService } = await import('./regionService');
  const settled = async () => {
    await new Promise((resolve) => setTimeout(resolve, 5));
    return { store: regionService.store, stored: await keyValueStorage.getItem('region') };
  };
  return { regionService, plugInTrolley, settled };
}

test.each([
  [null, 'T10', '"T10"'],
  ['"T22"', 'T22', '"T22"'],
  ['{"defaultPointOfService":"T31","closestPointOfService":"T32"}', 'T32', expect.any(String)],
  ['{"region', 'T10', '{"region'],
])('a start with %s on the phone uses store %s', async (record, store, stored) => {
  const { settled } = await startWith(record);
  expect(await settled()).toEqual({ store, stored });
});

test.each([null, '"T22"'])('a region that is set at once stands against the stored one, %s', async (record) => {
  const { regionService, settled } = await startWith(record);
  regionService.setRegion('T40');
  regionService.setRegion('T41');
  expect(await settled()).toEqual({ store: 'T41', stored: '"T41"' });
});

test('detection names the store of an address, and the default one when nobody answers', async () => {
  const { regionService, plugInTrolley } = await startWith(null);
  const showUnitCount = jest.fn();
  plugInTrolley({ cartId: () => null, showUnitCount });

  const result = await regionService.determineRegionAndStoreId(CAPE_TOWN);
  expect(regionService.region).toEqual(result?.region);
  expect(regionService.store).not.toBe('T10');

  shop.shop.testers.turn('trouble', { offline: true });
  expect(await regionService.determineRegionAndStoreId(CAPE_TOWN)).toEqual({
    region: { name: 'Default', defaultPointOfService: 'T10' },
  });
  expect(regionService.store).toBe('T10');
});
