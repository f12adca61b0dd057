import { useEffect, useEffectEvent, useState } from 'react';
import { distinctUntilKeyChanged, map } from 'rxjs';
import { useComponentMount } from '../appHooks';
import { Identity } from '../identity';
import { authInstance } from './clients';
import { UserType, type AuthToken } from './token';

/** Refresh tokens that the token service refused during this run. Their tokens sign nobody in. */
export const invalidRefreshToken: string[] = [];

const NOBODY = {
  isAuthenticated: false,
  isUser: false,
  isGuest: false,
  expiresAt: undefined as Date | undefined,
  hasRefresh: false,
};

/** Who is signed in, for a screen that draws it. */
export function useUser() {
  const [user, setUser] = useState(NOBODY);

  useComponentMount(() => {
    const subscription = authInstance.user
      .pipe(
        map((token) => ({ token, accessToken: token?.accessToken })),
        distinctUntilKeyChanged('accessToken'),
      )
      .subscribe(({ token }) => {
        if (token?.refreshToken && invalidRefreshToken.includes(token.refreshToken)) return;
        setUser(token ? userOf(token) : NOBODY);
      });
    return () => subscription.unsubscribe();
  });

  return user;
}

function userOf({ type, refreshToken, expiresAt }: AuthToken): typeof NOBODY {
  const hasRefresh = !!refreshToken;
  const isUser = type === UserType.user && hasRefresh;
  return { isAuthenticated: true, isUser, isGuest: !isUser, expiresAt, hasRefresh };
}

const identity = new Identity();

/**
 * For a page that itself holds a shopper's data: it forgets them when somebody else signs in over it, or when the
 * token service ends the session.
 */
export function useShopperChange(forget: () => void): void {
  const onChange = useEffectEvent(forget);
  useEffect(() => {
    const subscription = identity.ended$.subscribe(onChange);
    return () => subscription.unsubscribe();
  }, []);
}
