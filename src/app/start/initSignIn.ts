import { distinctUntilKeyChanged, filter } from 'rxjs';
import { authInstance } from '@/platform/api/clients';
import { refusedRefreshToken } from '@/platform/api/commerceClient';
import { type AuthToken, UserType } from '@/platform/api/token';
import { invalidRefreshToken } from '@/platform/api/userHooks';
import { watchConnection } from '@/platform/device/netInfo';
import { Insider } from '@/platform/marketing/insider';

/** A shopper's session or a guest's. */
export type SignInKind = 'current' | 'anonymous';

export interface SignInCallbacks {
  /** The token is renewed at last, also after failures. */
  onInitialSignIn: (kind: SignInKind) => void;
  /** The first renewal failed; "current" when the token service refused the shopper's refresh token. */
  onError: (failure: unknown, kind: SignInKind) => void;
  /** For the current token and each later one. */
  onSignIn: (isUser: boolean) => void;
}

const FIRST_PAUSE_MS = 1000;
const LONGEST_PAUSE_MS = 30000;

/** Signs a returning shopper in with what the phone remembers, or a guest; then tells of every new token. */
export function initSignIn({ onInitialSignIn, onError, onSignIn }: SignInCallbacks): void {
  const succeed = ({ refreshToken }: AuthToken) => onInitialSignIn(refreshToken ? 'current' : 'anonymous');
  const fail = (failure: unknown) => {
    const refused = refusedRefreshToken(failure);
    if (refused !== undefined) {
      invalidRefreshToken.push(refused);
      void Insider.logoutCurrentUser();
    }
    onError(failure, refused === undefined ? 'anonymous' : 'current');
    // The service could not be asked, which says nothing about the shopper.
    if (refused === undefined) void untilItSucceeds(() => authInstance.renewToken()).then(succeed);
  };
  const renewal = authInstance.refreshUserToken();
  const begin = (token: AuthToken) => {
    succeed(token);
    // A slow token service may yet refuse the shopper whose token serves on.
    renewal.catch((failure: unknown) => {
      if (refusedRefreshToken(failure) !== undefined) fail(failure);
    });
  };
  void authInstance
    .refreshOrKeepUserToken()
    .then(begin, fail)
    .then(() =>
      authInstance.user
        .pipe(
          filter((token) => token !== undefined),
          distinctUntilKeyChanged('accessToken'),
          filter(({ refreshToken }) => !refreshToken || !invalidRefreshToken.includes(refreshToken)),
        )
        .subscribe(({ type }) => onSignIn(type === UserType.user)),
    );
}

/** Tries again with growing pauses, and at once when the connection returns. */
export async function untilItSucceeds(request: () => Promise<AuthToken>): Promise<AuthToken> {
  for (let pause = FIRST_PAUSE_MS; ; pause = Math.min(pause * 2, LONGEST_PAUSE_MS)) {
    await pauseOrConnection(pause);
    try {
      return await request();
    } catch {
      // The next try may do better.
    }
  }
}

function pauseOrConnection(pause: number): Promise<void> {
  return new Promise((resolve) => {
    let wasAway = false;
    const stop = watchConnection((isConnected) => {
      if (!isConnected) wasAway = true;
      else if (wasAway) end();
    });
    const timer = setTimeout(end, pause);
    function end() {
      clearTimeout(timer);
      stop();
      resolve();
    }
  });
}
