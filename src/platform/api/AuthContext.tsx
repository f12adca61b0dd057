import { createContext, useState, type ReactNode } from 'react';
import { distinctUntilChanged } from 'rxjs';
import { useComponentMount } from '../appHooks';
import { authInstance } from './clients';
import type { AuthToken } from './token';

interface AuthState {
  /** A shopper is signed in, not a guest. */
  isUser: boolean;
  hasToken: boolean;
  /** The token was valid when it arrived. */
  hasValidToken: boolean;
}

const NO_TOKEN: AuthState = { isUser: false, hasToken: false, hasValidToken: false };

export const AuthContext = createContext(NO_TOKEN);

export function AuthContextProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState(NO_TOKEN);

  useComponentMount(() => {
    const subscription = authInstance.user
      .pipe(distinctUntilChanged((before, now) => before?.accessToken === now?.accessToken))
      .subscribe((token) => setState((before) => sameOr(before, stateOf(token))));
    return () => subscription.unsubscribe();
  });

  return <AuthContext value={state}>{children}</AuthContext>;
}

function stateOf(token: AuthToken | undefined): AuthState {
  if (!token) return NO_TOKEN;
  return { isUser: !!token.type, hasToken: true, hasValidToken: authInstance.authentication.validator(token) };
}

/** A renewal changes the token, but seldom what screens read here; they then need not draw again. */
function sameOr(before: AuthState, now: AuthState): AuthState {
  const isSame =
    before.isUser === now.isUser && before.hasToken === now.hasToken && before.hasValidToken === now.hasValidToken;
  return isSame ? before : now;
}
