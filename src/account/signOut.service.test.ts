import type { FastifyInstance } from 'fastify';
import { specialCode } from '../../shop/range/specialCases';
import { openShop } from '../../shop/serviceTest';

// A dialog needs a page.
jest.mock('@/platform/device/alert', () => ({ showAlert: jest.fn() }));

let shop: FastifyInstance;

beforeAll(async () => {
  jest.spyOn(console, 'debug').mockImplementation();
  shop = await openShop();
});
afterAll(() => shop.close());

test('a sign-out clears every room, or nothing when no guest token can be had', async () => {
  const { authInstance } = await import('@/platform/api/clients');
  const { keyValueStorage } = await import('@/platform/device/keyValueStorage');
  const { regionService } = await import('@/platform/regionService');
  const { Logger } = await import('@/platform/log/logger');
  const { cartService } = await import('@/cart/cartService');
  const { wishlistService } = await import('@/wishlist/wishlistService');
  const { OrderListServiceInstance } = await import('@/orders/orderListService');
  const { notificationsService } = await import('@/notifications/notificationsService');
  const { addressService } = await import('./addressService');
  const { userService } = await import('./userService');
  const { signOutShopper } = await import('./signOut');

  await authInstance.requestAndSaveUserToken({ username: 'staff@telvo.example', password: 'Telvo-2026' });
  await userService.fetchUserInfo();
  regionService.setUserType('staff');
  Logger.setUserEmail('staff@telvo.example');
  await cartService.addItemToCart([{ productCode: specialCode('onPromotion'), quantity: 2 }]);
  await addressService.fetchAddresses();
  await wishlistService.addProductToWishlist(null, specialCode('onPromotion'));
  await OrderListServiceInstance.getOrders(0, 6);
  const shopperId = await notificationsService.setUser('staff@telvo.example', true);
  const kept = ['onboarding', 'recentlyViewed', 'App-review', '@RecentSearches'];
  for (const key of [...kept, 'guest_cart_id', 'login_type', 'Incomplete-code'])
    await keyValueStorage.setItem(key, '1');

  const held = () => ({
    user: userService.user$.getValue()?.firstName,
    badge: cartService.cartBadge$.getValue() || undefined,
    addresses: addressService.addresses ?? undefined,
    orders: OrderListServiceInstance.orderList$.getValue(),
    wishlists: wishlistService.wishlist$.getValue() ?? undefined,
    userType: regionService.userType || undefined,
  });
  const before = held();
  expect(before).toEqual({
    user: 'Sipho',
    badge: 2,
    addresses: [],
    orders: expect.any(Array),
    wishlists: expect.any(Object),
    userType: 'staff',
  });

  shop.shop.trouble.fail(500, 9, '/oauth/token');
  expect(await signOutShopper()).toBe(false);
  expect(held()).toEqual(before);
  expect(await keyValueStorage.getItem('Incomplete-code')).toBe('1');
  shop.shop.trouble.heal();

  expect(await signOutShopper()).toBe(true);
  expect(authInstance.isGuest).toBe(true);
  expect(held()).toEqual({});
  const keys = await keyValueStorage.getAllKeys();
  expect(keys).toEqual(expect.arrayContaining(kept));
  expect(keys).not.toContain('guest_cart_id');
  expect(keys).not.toContain('login_type');
  expect(keys).not.toContain('Incomplete-code');
  expect(await notificationsService.setUser()).not.toBe(shopperId);
  expect(notificationsService.uuid).not.toBe(shopperId);
});
