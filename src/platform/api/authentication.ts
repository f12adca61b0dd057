import {
  AxiosError,
  CanceledError,
  isAxiosError,
  type AxiosInstance,
  type AxiosRequestConfig,
  type AxiosResponse,
} from 'axios';
import { BehaviorSubject } from 'rxjs';
import type { ApiClientCredentials } from '../config';
import type { Published } from '../useSubject';
import { firstServerError } from './failure';
import { RefreshTokenGrant, UsernamePasswordGrant, type AuthenticationGrantType } from './grants';
import { createHttpClient } from './httpClient';
import { isValid } from './oauth';
import './requestSettings';
import type { SecureLocalStorage } from './secureLocalStorage';
import { TokenRequestFailure, UserType, WRONG_CREDENTIALS, type AuthToken } from './token';

const RENEWAL_PATIENCE_MS = 5000;

export interface AuthenticationOptions {
  client: ApiClientCredentials;
  /** Settings of the HTTP client that asks for tokens. */
  authConfig: AxiosRequestConfig;
  /** Settings of the HTTP client that carries them. */
  config: AxiosRequestConfig;
  validator: (token: AuthToken | undefined) => boolean;
  extractor: (reply: unknown) => AuthToken | undefined;
  storage: SecureLocalStorage;
  userSubject: BehaviorSubject<AuthToken | undefined>;
}

/** Says, from the stored token, how to ask for the next one. */
export type TokenChooser = (stored: AuthToken | undefined) => {
  config: AxiosRequestConfig;
  grant_type: AuthenticationGrantType;
};

/** Obtains the tokens of one service, keeps the current one and puts it into every request of `httpClient`. */
export class Authentication {
  readonly httpClient: AxiosInstance;
  readonly authHttpClient: AxiosInstance;
  readonly storage: SecureLocalStorage;
  readonly validator: AuthenticationOptions['validator'];
  readonly extractor: AuthenticationOptions['extractor'];

  private readonly client: ApiClientCredentials;
  private renewal: Promise<AuthToken> | undefined;
  private renewalBegan = 0;

  constructor({ client, authConfig, config, validator, extractor, storage, userSubject }: AuthenticationOptions) {
    this.client = client;
    this.validator = validator;
    this.extractor = extractor;
    this.storage = storage;
    storage.subject.subscribe((token) => userSubject.next(token));

    this.authHttpClient = createHttpClient(authConfig);
    this.httpClient = createHttpClient(config);
    // The first request interceptor runs last, so this is the newest token whatever the others waited for.
    this.httpClient.interceptors.request.use((request) => {
      if (request.isWanted?.() === false) throw new CanceledError('Asked for by another shopper', request);
      const token = storage.subject.value;
      if (token) request.headers.set('Authorization', `Bearer ${token.accessToken}`);
      return request;
    });
  }

  /** Asks for a token and stores nothing. */
  async requestToken(config: AxiosRequestConfig, grant: AuthenticationGrantType): Promise<AuthToken> {
    let reply: AxiosResponse;
    try {
      reply = await this.authHttpClient.request(grant.handle({ ...config }, this.client.id, this.client.secret));
    } catch (error) {
      throw tokenFailure(isAxiosError(error) ? error : AxiosError.from(error), grant);
    }
    const token = this.extractor(reply);
    if (!token) {
      const { config: sent, request } = reply;
      const message = 'The reply holds no token';
      throw tokenFailure(new AxiosError(message, AxiosError.ERR_BAD_RESPONSE, sent, request, reply), grant);
    }
    return token;
  }

  async requestTokenAndSave(config: AxiosRequestConfig, grant: AuthenticationGrantType): Promise<AuthToken> {
    const isUser = () => this.storage.subject.value?.type === UserType.user;
    const wasUser = isUser();
    const token = await this.requestToken(config, grant);
    // A guest's token that comes late must not sign out who has signed in meanwhile.
    if (wasUser || !isUser()) await this.storage.save(token);
    return token;
  }

  async fetchOrRefreshToken(chooser: TokenChooser): Promise<AuthToken> {
    const stored = await this.storage.fetch().catch(() => this.storage.subject.value);
    return stored && this.validator(stored) ? stored : this.forceRefreshToken(chooser);
  }

  get isRenewing(): boolean {
    return this.renewal !== undefined;
  }

  /** Renews the token also while it is valid. Who asks while a renewal runs gets that one's token. */
  forceRefreshToken(chooser: TokenChooser): Promise<AuthToken> {
    if (!this.renewal) this.renewalBegan = Date.now();
    this.renewal ??= this.renew(chooser).finally(() => (this.renewal = undefined));
    return this.renewal;
  }

  /** The same, but a token that is still valid serves on while the token service is slow to answer. */
  refreshOrKeepToken(chooser: TokenChooser): Promise<AuthToken> {
    const renewal = this.forceRefreshToken(chooser);
    return new Promise((resolve, reject) => {
      const keep = () => {
        const held = this.storage.subject.value;
        if (held && isValid(held)) resolve(held);
      };
      const timer = setTimeout(keep, Math.max(0, this.renewalBegan + RENEWAL_PATIENCE_MS - Date.now()));
      void renewal.then(resolve, reject).finally(() => clearTimeout(timer));
    });
  }

  private async renew(chooser: TokenChooser): Promise<AuthToken> {
    const stored = await this.storage.fetch().catch(() => this.storage.subject.value);
    const { config, grant_type } = chooser(stored);
    const wasReplaced = () => this.storage.subject.value !== stored;
    try {
      let token = await this.requestToken(config, grant_type);
      if (grant_type instanceof RefreshTokenGrant) {
        // A token service need not send a new refresh token; the shopper is no guest for that.
        const refreshToken = token.refreshToken ?? stored?.refreshToken;
        token = { ...token, refreshToken, type: UserType.user, owner: stored?.owner };
      }
      if (!wasReplaced()) await this.storage.save(token);
      if (this.storage.subject.value === token) return token;
    } catch (failure) {
      if (!wasReplaced()) throw failure;
    }
    // Somebody signed in or out meanwhile, or the phone told of its shopper at last: this answer is not for them.
    const current = this.storage.subject.value;
    return current && this.validator(current) ? current : this.renew(chooser);
  }
}

function tokenFailure(error: AxiosError, grant: AuthenticationGrantType): TokenRequestFailure {
  const status = error.response?.status;
  const refused = grant instanceof UsernamePasswordGrant && (status === 400 || status === 401);
  const message = firstServerError(error)?.message ?? error.message;
  return new TokenRequestFailure(message, refused ? WRONG_CREDENTIALS : (status ?? 0), error);
}

/** What the clients with tokens have in common: their engine and the stream of the current token. */
export abstract class AuthenticationBasicServiceBase<Engine extends Authentication = Authentication> {
  protected readonly _userSource = new BehaviorSubject<AuthToken | undefined>(undefined);
  protected abstract readonly _authentication: Engine;

  get authentication(): Engine {
    return this._authentication;
  }

  get user(): Published<AuthToken | undefined> {
    return this._userSource;
  }
}

export abstract class AuthenticationServiceBase extends AuthenticationBasicServiceBase {
  get isUser(): boolean {
    return this._userSource.value?.type === UserType.user;
  }

  get isGuest(): boolean {
    return this._userSource.value !== undefined && !this.isUser;
  }
}
