import type { AxiosError, AxiosInstance, InternalAxiosRequestConfig } from 'axios';
import { BehaviorSubject, filter, firstValueFrom } from 'rxjs';
import { Identity } from '../identity';
import { Logger } from '../log/logger';
import { withoutQuery } from '../log/logMasking';
import type { Authentication } from './authentication';
import { failureOf, httpFailureOf } from './failure';
import './requestSettings';
import { PreparationFailure, type AuthToken } from './token';

const FIRST_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 300000;

interface RefreshState {
  refreshing: boolean;
  token?: string;
}

export interface RefreshHandlerOptions {
  /** How long before its expiry a refused token is taken for dead. */
  expiresAdjustmentMS: number;
}

export interface RefreshableClient {
  authentication: Authentication;
  /** The token that the next request leaves with; an expired one is renewed first. */
  tokenForRequest(): Promise<AuthToken>;
  /** A new token: the shopper's, or a guest's when the server has ended the session. */
  renewToken(): Promise<AuthToken>;
}

/** Renews a token that the server refuses, while all other requests wait, and sends the refused request again. */
export class _RefreshHandler {
  private readonly _refreshSource = new BehaviorSubject<RefreshState>({ refreshing: false });
  /** Refused requests since the last renewal. */
  private _authError = 0;
  /** A renewal runs because the server called the refresh token invalid. */
  private _invalidRefresh = false;
  private _authentication: RefreshableClient | undefined;
  private _options: RefreshHandlerOptions = { expiresAdjustmentMS: 0 };
  private renewedAt = 0;
  /**
   * How long the next renewal must wait after the last one, until a new token is taken or somebody else is here. Each
   * new token has the app load the shopper's things again: where none is taken, this would go on without end.
   */
  private pauseMs = 0;

  constructor() {
    new Identity().ended$.subscribe(() => (this.pauseMs = 0));
  }

  init(client: RefreshableClient, options: RefreshHandlerOptions) {
    this._authentication = client;
    this._options = options;
    const { httpClient } = client.authentication;
    httpClient.interceptors.request.use((request) => this.prepare(client, request));
    httpClient.interceptors.response.use(undefined, (failure: unknown) => this.handle(httpClient, failure));
  }

  private get refreshing() {
    return this._refreshSource.value.refreshing;
  }

  /** Holds a request back until there is a token that it can be sent with. */
  private async prepare(client: RefreshableClient, request: InternalAxiosRequestConfig) {
    await firstValueFrom(this._refreshSource.pipe(filter(({ refreshing }) => !refreshing)));
    try {
      await client.tokenForRequest();
    } catch (failure) {
      const requestError = httpFailureOf(failure);
      throw requestError ? new PreparationFailure(requestError, request) : failure;
    }
    return request;
  }

  private async handle(httpClient: AxiosInstance, failure: unknown) {
    const error = httpFailureOf(failure);
    // A request that never left has nothing to be refused; its token was already asked for.
    if (!error?.response || failure instanceof PreparationFailure || error.config?.renewed) throw failure;

    const { status, data } = error.response;
    if (!this._invalidRefresh && saysInvalidRefreshToken(data)) {
      Logger.warn('Authentication', {
        message: 'Invalid refresh token, signing in as guest',
        error: { status, data, url: withoutQuery(error.config?.url) },
      });
      this._invalidRefresh = true;
      this._authError += 1;
      try {
        return await this.reAuthenticate(httpClient, error);
      } finally {
        this._invalidRefresh = false;
      }
    }
    if (status === 401 && !this.refreshing) {
      this._authError += 1;
      return this.reAuthenticate(httpClient, error);
    }
    throw failure;
  }

  async reAuthenticate(httpClient: AxiosInstance, failure: AxiosError) {
    const { config } = failure;
    const { expiresAt, accessToken } = this._authentication?.authentication.storage.subject.value ?? {};
    if (!config || !expiresAt || this.refreshing) throw failure;

    const now = Date.now();
    const expires_in = expiresAt.getTime() - now;
    const isNearExpiry = expires_in <= this._options.expiresAdjustmentMS;
    if (!isNearExpiry && this._authError < 3 && !this._invalidRefresh) throw failure;
    // A clock that is set back must not lengthen the pause.
    if (Math.abs(now - this.renewedAt) < this.pauseMs && !this._invalidRefresh) {
      // What left with the former token may still go well with the new one.
      if (config.headers.get('Authorization') !== `Bearer ${accessToken}`) return this.sendAgain(httpClient, config);
      throw failure;
    }

    this._refreshSource.next({ refreshing: true });
    Logger.warn('Re-authenticating API', {
      message: 'Attempting to re-authenticate token',
      expires_in,
      now,
      recurring_error: this._authError,
      apiThatFailed: { url: withoutQuery(config.url), params: config.params },
    });
    let token: string | undefined;
    try {
      token = (await this._refresh()).accessToken;
      this._authError = 0;
      this.renewedAt = Date.now();
      this.pauseMs = Math.min(Math.max(FIRST_PAUSE_MS, 2 * this.pauseMs), LONGEST_PAUSE_MS);
    } finally {
      // Also after a failure: whoever waits must not wait for ever.
      this._refreshSource.next({ refreshing: false, token });
    }
    return this.sendAgain(httpClient, config);
  }

  private async sendAgain(httpClient: AxiosInstance, config: InternalAxiosRequestConfig) {
    config.renewed = true;
    const answer = httpClient.request(config);
    const isTaken = await answer.then(
      () => true,
      (error: unknown) => {
        const failure = failureOf(error);
        // No answer, or that of a server in trouble, says nothing of the token.
        return failure.kind === 'refused' && failure.status !== 401 && failure.status < 500;
      },
    );
    if (isTaken) this.pauseMs = 0;
    return answer;
  }

  private async _refresh(): Promise<AuthToken> {
    if (!this._authentication) throw new Error('There is no client to renew a token with');
    return this._authentication.renewToken();
  }
}

function saysInvalidRefreshToken(body: unknown): boolean {
  const { error, error_description: description } = (body ?? {}) as { error?: unknown; error_description?: unknown };
  return error === 'invalid_grant' && /refresh/i.test(String(description ?? ''));
}

export const RefreshHandler = new _RefreshHandler();
export default RefreshHandler;
