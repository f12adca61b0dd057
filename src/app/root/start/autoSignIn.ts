import { eNavPages, navigationRef } from '@/app/services/navigation';
import { cartService } from '@/cart/cartService';
import { authInstance } from '@/platform/api/clients';
import { Crash } from '@/platform/crash';
import { Identity } from '@/platform/identity';
import { Logger } from '@/platform/logger';
import { regionService } from '@/platform/regionService';
import { wishlistService } from '@/wishlist/wishlistService';
import { initSignIn, type SignInKind, untilItSucceeds } from './initSignIn';

const identity = new Identity();

/** Signs in what the phone remembers; `onDone` tells when the app knows its shopper. */
export function initAutoSignin(onDone: () => void): void {
  initSignIn({
    onInitialSignIn: (kind) => void greet(kind, onDone),
    onError: (_, kind) => {
      const isRefused = kind === 'current';
      if (isRefused && navigationRef.getCurrentRoute()?.name === eNavPages.Launch) {
        const requestGuest = () => authInstance.requestAndSaveGuestToken();
        void requestGuest().catch(() => untilItSucceeds(requestGuest).then(() => greet('anonymous', onDone)));
      }
      // Without any token nobody is known yet: a later try tells.
      if (isRefused || authInstance.authentication.validator(authInstance.user.getValue())) onDone();
    },
    onSignIn: (isUser) => void welcome(isUser, onDone),
  });
}

async function greet(kind: SignInKind, onDone: () => void) {
  void regionService.getActiveRegions().catch(() => undefined);
  // What a shopper's start needs comes with the token.
  if (kind === 'anonymous') onDone();
}

/** Loads the shopper's things, and merges the trolley that was filled before signing in. */
async function welcome(isUser: boolean, onDone: () => void) {
  Crash.recordAttributes({ key: 'user', data: isUser ? 'signed in' : 'anonymous' });
  if (!isUser) return;
  const isStillHere = identity.remember();

  const guestCart = await cartService.getCartId({ toMerge: true });
  if (!isStillHere()) return;
  if (guestCart && guestCart !== 'current') {
    Logger.info('Merge cart');
    await cartService.mergeCart(guestCart);
    if (!isStillHere()) return;
  }
  onDone();
  void wishlistService.fetchWishlists();
}
