import { Logger } from './log/logger';

/** What ends with a shopper's session, in the order in which it is cleared. */
const ORDER = [
  'trolley',
  'checkoutChoice',
  'purchase',
  'analytics',
  'marketing',
  'userInfo',
  'wishlists',
  'orders',
  'addresses',
  'inbox',
] as const;

export type SignOutStep = (typeof ORDER)[number];

const hooks: Partial<Record<SignOutStep, () => unknown>> = {};

/**
 * Each room clears its own part when the shopper signs out or the server ends the session:
 *
 *     onSignOut('wishlists', () => wishlistService.clearWishlists());
 *
 * A step exists only once its module has loaded, and a page's code comes late: what clears the phone's storage belongs
 * to the first load, like `account/userService.ts`.
 */
export function onSignOut(step: SignOutStep, clear: () => unknown) {
  hooks[step] = clear;
}

/** Starts every step; none is waited for, and none that fails keeps the others from clearing. */
export function clearSession() {
  Logger.setUserName('Guest');
  Logger.setUserEmail('anonymous');
  for (const step of ORDER) void clear(step);
}

async function clear(step: SignOutStep) {
  try {
    await hooks[step]?.();
  } catch (error) {
    Logger.error('Sign out', { message: `Failed to clear: ${step}`, error });
  }
}
