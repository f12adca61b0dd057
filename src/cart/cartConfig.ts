import { navigateToCartPage } from '@/navigation/navigation';
import { authInstance } from '@/platform/api/clients';

/**
 * A checkout that began in the trolley's sheet and was interrupted, by signing in for instance. Pages that come into
 * focus read it and lead a signed-in shopper on to the trolley.
 */
export const cartConfig = { cartNavigate: false, mergeLoad: false };

/** What such a page does when it comes into focus. */
export function resumeCheckout(): void {
  if (cartConfig.cartNavigate && !authInstance.isGuest) {
    navigateToCartPage();
  } else {
    cartConfig.cartNavigate = false;
    cartConfig.mergeLoad = false;
  }
}
