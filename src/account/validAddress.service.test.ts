import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../shop/accounts';
import { openShop } from '../../shop/serviceTest';

// A dialog needs a page.
jest.mock('@/platform/device/alert', () => ({ showAlert: jest.fn() }));

let shop: FastifyInstance;

beforeEach(async () => {
  shop = await openShop();
  localStorage.clear();
});
afterEach(() => shop.close());

test("a guest's address that is left on the phone decides, unless only the shopper's own count", async () => {
  const { authInstance } = await import('@/platform/api/clients');
  const { addressService } = await import('./addressService');
  const { onboardingService } = await import('./onboardingService');
  const { validAddressSub } = await import('./addressHooks');
  const told = { delivery: [] as boolean[], own: [] as boolean[] };
  validAddressSub().subscribe((isValid) => told.delivery.push(isValid));
  validAddressSub(true).subscribe((isValid) => told.own.push(isValid));

  await authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: TEST_PASSWORD });
  for (let load = 0; load < 2; load++) await addressService.fetchAddresses();
  await onboardingService.saveAddress({ streetAddress: '1 Main Road' });
  expect(told).toEqual({ delivery: [false, true, false], own: [false, true] });

  await onboardingService.clearOnboardingAddress();
  addressService.clearAddresses();
  expect(told).toEqual({ delivery: [false, true, false, true, false], own: [false, true, false] });
});
