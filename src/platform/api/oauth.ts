import type { AuthToken } from './token';

const VALID_BEFORE_EXPIRY_MS = 300000;
const ASSUMED_LIFE_MS = 1200000;

/**
 * A token counts as expired five minutes early, so that it does not run out on the way; a short-lived one after half
 * of its life, or it would never serve at all.
 */
export function isValid({ expiresAt, lifeMs = Infinity }: AuthToken): boolean {
  return Date.now() < expiresAt.getTime() - Math.min(VALID_BEFORE_EXPIRY_MS, Math.max(0, lifeMs / 2));
}

/** Says of a stored token whether it may still be used, and tells the log how it came to that. */
export function tokenValidator(log: (step: string) => void) {
  return (token: AuthToken | undefined): boolean => {
    log('Validating token');
    if (!token?.expiresAt) {
      log('Invalid token');
      return false;
    }
    const valid = isValid(token);
    log(valid ? 'Valid token' : 'Expired token');
    return valid;
  };
}

/**
 * When a token ends that was granted just now. Without a life that can be believed it gets a short one: taken for
 * expired, it would be renewed without end, and if it ends sooner the server's refusal renews it.
 */
export function expiryIn(toldMs: number): Pick<AuthToken, 'expiresAt' | 'lifeMs'> {
  const lifeMs = toldMs > 0 ? toldMs : ASSUMED_LIFE_MS;
  return { expiresAt: new Date(Date.now() + lifeMs), lifeMs };
}

/** The token in an HTTP reply of an OAuth service, if there is one. */
export function tokenOfReply(reply: unknown): AuthToken | undefined {
  const { data } = (reply ?? {}) as {
    data?: { access_token?: string; expires_in?: number; refresh_token?: string };
  };
  if (!data?.access_token) return undefined;
  return {
    accessToken: data.access_token,
    ...expiryIn((data.expires_in ?? 0) * 1000),
    refreshToken: data.refresh_token,
  };
}
