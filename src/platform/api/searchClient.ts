import type { AxiosInstance, AxiosRequestConfig } from 'axios';
import { CONFIG, type ApiClientCredentials } from '../config';
import { Authentication, AuthenticationBasicServiceBase } from './authentication';
import { forceChannelType } from './channelType';
import { ErrorHandler } from './errorHandler';
import { ClientCredentialsGrant } from './grants';
import { tokenOfReply, tokenValidator } from './oauth';
import { SecureLocalStorage } from './secureLocalStorage';
import type { AuthToken } from './token';

const PASSING_FAILURES = { ClientError: [408], ServerError: [500, 502, 504] };

/** The engine, which also knows the address that remote configuration last named for the service. */
export class KSVAuthentication extends Authentication {
  baseURL: string | undefined;
}

/** The product search service, an optional back end of product lists and suggestions. */
export class KsvAuthentication extends AuthenticationBasicServiceBase<KSVAuthentication> {
  protected readonly _authentication: KSVAuthentication;
  private readonly _excludedChannelSwitchURLs: readonly string[] = [];

  constructor(
    client: ApiClientCredentials,
    authConfig: AxiosRequestConfig,
    config: AxiosRequestConfig,
    storage = new SecureLocalStorage('_ksv_user'),
  ) {
    super();
    this._authentication = new KSVAuthentication({
      client,
      authConfig,
      config,
      validator,
      extractor,
      storage,
      userSubject: this._userSource,
    });
    forceChannelType(this.httpClient, (url) => this._canSwitch(url));
    ErrorHandler.init(this, {
      retryCount: 2,
      retryDelayMs: 10,
      authRetryErrorCodes: PASSING_FAILURES,
      retryErrorCodes: PASSING_FAILURES,
    });
  }

  get httpClient(): AxiosInstance {
    return this._authentication.httpClient;
  }

  _canSwitch(fullUrl: string): boolean {
    return !this._excludedChannelSwitchURLs.some((part) => fullUrl.includes(part));
  }

  refreshToken(baseURL?: string, client?: ApiClientCredentials): Promise<AuthToken> {
    return this._authentication.forceRefreshToken(() => ({
      config: { baseURL: baseURL ?? CONFIG.ksv.baseURL, url: '/api/token', method: 'POST' },
      grant_type: new ClientCredentialsGrant(client),
    }));
  }

  /** The client with a valid token. Rejects when there is none to be had; callers then use their other back end. */
  async getHttpClient(baseURL?: string, client?: ApiClientCredentials): Promise<AxiosInstance> {
    const { storage } = this._authentication;
    if (baseURL) this._authentication.baseURL = baseURL;
    await storage.fetch().catch(() => undefined);
    if (!validator(storage.subject.value)) await this.refreshToken(baseURL, client);
    return this.httpClient;
  }
}

const log = (step: string) => console.debug('KSV Auth:', step);

const validator = tokenValidator(log);

function extractor(reply: unknown): AuthToken | undefined {
  log('Extracting token');
  const token = tokenOfReply(reply);
  if (!token) log('Failed to extract token');
  return token;
}
