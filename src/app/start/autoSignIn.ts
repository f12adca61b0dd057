import { addressService } from '@/account/addressService';
import { onboardingService } from '@/account/onboardingService';
import { userService } from '@/account/userService';
import { cartService } from '@/cart/cartService';
import { PaymentOptionsService } from '@/checkout/paymentSelectionService';
import { notificationsService } from '@/notifications/notificationsService';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { Crash } from '@/platform/crash';
import { Identity, type IsStillWanted } from '@/platform/identity';
import { Insider } from '@/platform/marketing/insider';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import { wishlistService } from '@/wishlist/wishlistService';
import { initSignIn, type SignInKind, untilItSucceeds } from './initSignIn';

const identity = new Identity();

const LONGEST_WAIT_MS = 5000;

/** On a slow network the app opens with what the phone remembers; the pages follow what arrives later. */
function soon(open: () => void): () => void {
  const timer = setTimeout(open, LONGEST_WAIT_MS);
  return () => {
    clearTimeout(timer);
    open();
  };
}

/** Signs in what the phone remembers; `onDone` tells when the app knows its shopper. */
export function initAutoSignin(onDone: () => void): void {
  initSignIn({
    onInitialSignIn: (kind) => void greet(kind, onDone),
    onError: (failure, kind) => {
      const isRefused = kind === 'current';
      if (isRefused) {
        void authInstance
          .endRefusedSession(failure)
          .catch(() => untilItSucceeds(() => authInstance.renewToken()))
          .then(() => greet(authInstance.isUser ? 'current' : 'anonymous', onDone));
      }
      // The address bar waits for what the phone holds, whoever the shopper turns out to be.
      void onboardingService.getOnboardingAddress();
      // Without any token nobody is known yet: a later try tells.
      if (isRefused || authInstance.authentication.validator(authInstance.user.getValue())) onDone();
    },
    onSignIn: (isUser) => void welcome(isUser, onDone),
  });
}

async function greet(kind: SignInKind, onDone: () => void) {
  void regionService.getActiveRegions().catch(() => undefined);
  // What a shopper's start needs comes with the token.
  if (kind === 'current') return;
  const open = soon(onDone);
  void onboardingService.getOnboardingAddress();
  addressService.clearAddresses();
  notificationsService.setUser(undefined, false).catch(() => undefined);
  await onboardingService.initRegionLocally();
  open();
}

/** Loads the shopper's things, and merges the trolley that was filled before signing in. */
async function welcome(isUser: boolean, onDone: () => void) {
  Crash.recordAttributes({ key: 'user', data: isUser ? 'signed in' : 'anonymous' });
  if (!isUser) return;
  const isStillHere = identity.remember();
  const open = soon(onDone);
  void onboardingService.getOnboardingAddress();
  void introduce(isStillHere);

  const guestCart = await cartService.getCartId({ toMerge: true });
  if (!isStillHere()) return;
  if (guestCart && guestCart !== 'current') {
    Logger.info('Merge cart');
    await cartService.mergeCart(guestCart);
    if (!isStillHere()) return;
  }
  // The first load may bring a guest's address into the profile, the second one then finds it there.
  for (let load = 1; load <= 2; load++) {
    await onboardingService.getUserAddressFromServer(true);
    if (!isStillHere()) return;
  }
  open();
  wishlistService.fetchWishlists().catch(() => undefined);
}

/** Tells the log, push messages, analytics and marketing who the shopper is. */
async function introduce(isStillHere: IsStillWanted) {
  const user = (await userService.fetchUserInfo())?.data;
  if (!isStillHere()) return;
  if (user?.name) Logger.setUserName(user.name);
  Logger.setUserEmail(user?.uid || 'anonymous');
  if (!user?.uid || !user.customerId) return;
  const isRegistered = await notificationsService.setUser(user.uid, true).then(
    () => true,
    () => false,
  );
  if (!isRegistered || !isStillHere()) return;
  firebaseAnalytics.setUserId(user.customerId);
  await Insider.insiderSetup();
  if (!isStillHere()) return;
  Insider.loginCurrentUser({ ...user, customerId: user.customerId });
  PaymentOptionsService.loadPaymentOptions().catch(() => undefined);
  PaymentOptionsService.setup().catch(() => undefined);
}
