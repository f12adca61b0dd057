import { createHash, randomBytes } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { type Account, accountsSlice } from './accounts';
import { Refusal, refusal } from './refusal';
import { SEARCH_CLIENT } from './remoteConfig';
import type { Core } from './core';
import { defineSlice } from './state';

export interface TokenReply {
  access_token: string;
  token_type: 'bearer';
  expires_in: number;
  refresh_token?: string;
  scope: string;
}

interface Grant {
  clientId: string;
  /** The account's number; absent for a guest. */
  customerId?: string;
  expiresAt: number;
}

/** Who stands behind a request's token. */
export interface Caller {
  /** Absent for a guest. */
  account?: Account;
  /** The same for as long as the token is used: what a guest's things are kept under. */
  tokenId: string;
}

/** Each server has clients of its own: a token of one opens nothing at the other. */
export type Server = 'commerce' | 'search';

const CLIENTS: Readonly<Record<Server, Readonly<Record<string, string>>>> = {
  commerce: { localapp: 'local-shop-01' },
  search: { [SEARCH_CLIENT.id]: SEARCH_CLIENT.secret },
};
const TOKEN_SECONDS = 12 * 60 * 60;
const REFRESH_SECONDS = 30 * 24 * 60 * 60;

const grantsSlice = defineSlice('tokens', () => ({
  access: {} as Record<string, Grant>,
  refresh: {} as Record<string, Grant>,
}));

/** Only a token's hash is kept, so that the state file opens no door. */
const idOf = (token: string) => createHash('sha256').update(token).digest('base64url').slice(0, 32);

const newToken = () => randomBytes(24).toString('base64url');

/** Hands out tokens and says who may do what. */
export class Access {
  /** How long new tokens last. */
  tokenSeconds = TOKEN_SECONDS;

  refuseRefresh = false;

  constructor(private readonly shop: Core) {
    shop.testers.add('tokens', {
      title: 'Tokens',
      switches: {
        tokenSeconds: {
          kind: 'number',
          label: 'New tokens last (s)',
          hint: 'The app renews a token 5 minutes before it ends, a short-lived one after half its life.',
          read: () => this.tokenSeconds,
          write: (value) => (this.tokenSeconds = Math.max(1, Math.round(value))),
        },
        refuseRefresh: {
          kind: 'toggle',
          label: 'Refuse refresh tokens',
          read: () => this.refuseRefresh,
          write: (value) => (this.refuseRefresh = value),
        },
      },
      actions: {
        expire: {
          label: 'Let all tokens run out now',
          hint: 'Refresh tokens stay good.',
          run: () => {
            for (const grant of Object.values(this.grants.access)) grant.expiresAt = this.shop.now();
          },
        },
      },
    });
  }

  private get grants() {
    return this.shop.state.of(grantsSlice);
  }

  private accountOf(grant: Grant | undefined): Account | undefined {
    return grant?.customerId ? this.shop.state.of(accountsSlice).byId[grant.customerId] : undefined;
  }

  checkClient(server: Server, id: string | undefined, secret: string | undefined): string {
    if (!id || !secret || !Object.hasOwn(CLIENTS[server], id) || CLIENTS[server][id] !== secret) {
      throw new Refusal(401, { error: 'invalid_client', error_description: 'Bad client credentials' });
    }
    return id;
  }

  issue(clientId: string, account?: Account): TokenReply {
    const reply = this.issueAccess(clientId, account);
    if (!account) return reply;
    const refreshToken = newToken();
    const expiresAt = this.shop.now() + REFRESH_SECONDS * 1000;
    this.grants.refresh[idOf(refreshToken)] = { clientId, customerId: account.id, expiresAt };
    return { ...reply, refresh_token: refreshToken };
  }

  private issueAccess(clientId: string, account: Account | undefined): TokenReply {
    this.dropExpired();
    const accessToken = newToken();
    const customerId = account?.id;
    this.grants.access[idOf(accessToken)] = {
      clientId,
      customerId,
      expiresAt: this.shop.now() + this.tokenSeconds * 1000,
    };
    return { access_token: accessToken, token_type: 'bearer', expires_in: this.tokenSeconds, scope: 'basic' };
  }

  renew(clientId: string, refreshToken: string | undefined): TokenReply {
    const grant = refreshToken ? this.grants.refresh[idOf(refreshToken)] : undefined;
    const account = this.accountOf(grant);
    const good = grant && grant.clientId === clientId && grant.expiresAt > this.shop.now() && !this.refuseRefresh;
    if (!refreshToken || !account || !good) {
      throw new Refusal(400, { error: 'invalid_grant', error_description: 'Invalid refresh token' });
    }
    // The same refresh token stays good: a reply that gets lost must not sign anybody out.
    return { ...this.issueAccess(clientId, account), refresh_token: refreshToken };
  }

  /** A text that nobody can guess. */
  secret(): string {
    return newToken();
  }

  /** Ends every token of an account, as a new password does. */
  revoke({ id: customerId }: Account): void {
    for (const grants of [this.grants.access, this.grants.refresh]) {
      for (const [id, grant] of Object.entries(grants)) if (grant.customerId === customerId) delete grants[id];
    }
  }

  /** Anybody with a valid token of the commerce API: a guest or a shopper. */
  caller(request: FastifyRequest): Caller {
    return this.bearer(request, 'commerce');
  }

  /** The search service knows no shoppers, only its client. */
  checkSearchToken(request: FastifyRequest): void {
    this.bearer(request, 'search');
  }

  private bearer(request: FastifyRequest, server: Server): Caller {
    const token = /^Bearer (\S+)$/i.exec(request.headers.authorization ?? '')?.[1];
    if (!token) {
      throw refusal(401, {
        type: 'UnauthorizedError',
        reason: 'missingToken',
        subject: 'token',
        message: 'Full authentication is required to access this resource',
      });
    }
    const tokenId = idOf(token);
    const found = this.grants.access[tokenId];
    const grant = found && Object.hasOwn(CLIENTS[server], found.clientId) ? found : undefined;
    if (!grant || grant.expiresAt <= this.shop.now()) {
      const reason = grant ? 'expired' : 'invalid';
      throw refusal(401, {
        type: 'InvalidTokenError',
        reason,
        subject: 'token',
        message: grant ? 'Access token expired' : 'Invalid access token',
      });
    }
    const account = this.accountOf(grant);
    if (grant.customerId && !account) {
      throw refusal(401, {
        type: 'InvalidTokenError',
        reason: 'invalid',
        subject: 'token',
        message: 'Unknown account',
      });
    }
    return { account, tokenId };
  }

  /** A signed-in shopper. A guest is refused. */
  shopper(request: FastifyRequest): Account {
    const { account } = this.caller(request);
    if (!account) throw forbidden('A guest may not do this');
    return account;
  }

  /**
   * Who is meant by the segment after `users/`: "current" is the shopper of the token, "anonymous" a guest;
   * anybody else's id is refused.
   */
  user(request: FastifyRequest, segment: string): Caller {
    const caller = this.caller(request);
    if (segment === 'anonymous') return { tokenId: caller.tokenId };
    const { account } = caller;
    if (!account) throw forbidden('A guest may not do this');
    if (segment !== 'current' && segment !== account.id && segment.toLowerCase() !== account.email) {
      throw forbidden('These are the data of another customer');
    }
    return caller;
  }

  private dropExpired(): void {
    const now = this.shop.now();
    for (const grants of [this.grants.access, this.grants.refresh]) {
      for (const [id, grant] of Object.entries(grants)) if (grant.expiresAt + 86_400_000 < now) delete grants[id];
    }
  }
}

export function forbidden(message: string): Refusal {
  return refusal(403, { type: 'ForbiddenError', reason: 'forbidden', subject: 'user', message });
}
