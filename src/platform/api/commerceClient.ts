import type { AxiosRequestConfig, AxiosResponse } from 'axios';
import { parseISO } from 'date-fns/parseISO';
import { distinctUntilChanged, map, skip } from 'rxjs';
import { firebaseAnalytics } from '../analytics/analytics';
import { CONFIG, EXCLUDE_FROM_CHANNEL_TYPE_SWITCHING, type ApiClientCredentials } from '../config';
import { keyValueStorage } from '../device/keyValueStorage';
import { beginIdentity } from '../identity';
import { Insider } from '../marketing/insider';
import { Logger } from '../log/logger';
import { clearSession, onSignOut } from '../signOutHooks';
import { Authentication, AuthenticationServiceBase, type TokenChooser } from './authentication';
import { forceChannelType } from './channelType';
import { ErrorHandler } from './errorHandler';
import { httpFailureOf } from './failure';
import { ClientCredentialsGrant, RefreshTokenGrant, UsernamePasswordGrant } from './grants';
import { expiryIn, isValid, tokenOfReply, tokenValidator } from './oauth';
import { RefreshHandler } from './refreshHandler';
import { SecureLocalStorage } from './secureLocalStorage';
import { UserType, type AuthToken } from './token';

const LEAST_EXPIRY_ADJUSTMENT_MS = 1800000;
const PASSING_FAILURES = { ClientError: [408], ServerError: [500, 502, 504] };

export interface Credentials {
  username: string;
  password: string;
}

onSignOut('checkoutChoice', () => keyValueStorage.setItem('CHECKOUT_STATE', 'DELIVER'));
onSignOut('analytics', () => {
  firebaseAnalytics.removeMemberType();
  firebaseAnalytics.signOut();
});
onSignOut('marketing', () => Insider.logoutCurrentUser());

const tailAuth = (step: string) => Logger.info('Authentication state', step);

/** The commerce platform: its token service and every call that a shopper or a guest makes. */
export class TelvoAuthentication extends AuthenticationServiceBase {
  protected readonly _authentication: Authentication;

  private readonly _guestApiConfig: AxiosRequestConfig = {
    method: 'post',
    url: '/authorizationserver/oauth/token',
    baseURL: CONFIG.baseURL,
  };
  private readonly _userConfig: AxiosRequestConfig = {
    method: 'post',
    baseURL: CONFIG.baseURL,
    url: 'authorizationserver/oauth/token',
  };
  private readonly _excludedChannelSwitchURLs = [
    ...(EXCLUDE_FROM_CHANNEL_TYPE_SWITCHING.BASE ?? []),
    ...(EXCLUDE_FROM_CHANNEL_TYPE_SWITCHING[CONFIG.base] ?? []),
  ];
  private endingSession: Promise<AuthToken> | undefined;

  constructor(
    client: ApiClientCredentials,
    authConfig: AxiosRequestConfig,
    config: AxiosRequestConfig,
    storage = new SecureLocalStorage(),
  ) {
    super();
    // Heard before anybody else hears of the token.
    storage.subject
      .pipe(
        map((token) => token?.type === UserType.user),
        distinctUntilChanged(),
        skip(1),
      )
      .subscribe(beginIdentity);
    storage.followSignOuts(clearSession);
    this._authentication = new Authentication({
      client,
      authConfig,
      config,
      validator,
      extractor,
      storage,
      userSubject: this._userSource,
    });
    forceChannelType(this.httpClient, (url) => this._canSwitch(url));
    const offsetFromUtcMs = -new Date().getTimezoneOffset() * 60000;
    RefreshHandler.init(this, { expiresAdjustmentMS: Math.max(offsetFromUtcMs, LEAST_EXPIRY_ADJUSTMENT_MS) });
    ErrorHandler.init(this, {
      retryCount: 3,
      retryDelayMs: 1,
      authRetryErrorCodes: PASSING_FAILURES,
      retryErrorCodes: PASSING_FAILURES,
    });
  }

  _canSwitch(fullUrl: string): boolean {
    return !this._excludedChannelSwitchURLs.some((part) => fullUrl.includes(part));
  }

  /** The segment after "users/" in the paths of the shopper's own records. */
  get userType(): 'current' | 'anonymous' {
    return this.isUser ? 'current' : 'anonymous';
  }

  get httpClient() {
    return this._authentication.httpClient;
  }

  requestAndSaveGuestToken(): Promise<AuthToken> {
    tailAuth('Requesting and save guest token');
    return this._authentication.requestTokenAndSave(this._guestApiConfig, new ClientCredentialsGrant());
  }

  requestGuestToken(): Promise<AuthToken> {
    tailAuth('Requesting guest token');
    return this._authentication.requestToken(this._guestApiConfig, new ClientCredentialsGrant());
  }

  fetchOrRefreshGuestToken(): Promise<AuthToken> {
    tailAuth('Fetch or get guest token');
    return this._authentication.fetchOrRefreshToken(() => this.guestRequest());
  }

  async requestAndSaveUserToken(credentials: Credentials): Promise<AuthToken> {
    tailAuth('Requesting and save user token');
    const token = await this.requestUserToken(credentials);
    await this.signIn(token);
    return token;
  }

  async requestUserToken(credentials: Credentials): Promise<AuthToken> {
    tailAuth('Requesting user token');
    const config = await this.signInConfig();
    return this._authentication.requestToken(config, new UsernamePasswordGrant(credentials));
  }

  fetchOrRefreshUserToken(): Promise<AuthToken> {
    tailAuth('Fetch or refresh user token');
    return this._authentication.fetchOrRefreshToken(this.userChooser);
  }

  async refreshGuestToken(): Promise<AuthToken> {
    const token = await this.requestAndSaveGuestToken();
    tailAuth('Received guest token');
    return token;
  }

  /** Always asks for a new token. Rejects when the server refuses the refresh token; `renewToken` goes on as a guest. */
  refreshUserToken(): Promise<AuthToken> {
    return this._authentication.forceRefreshToken(this.userChooser);
  }

  /** The same, but after a few seconds without an answer a token that is still valid serves on. */
  refreshOrKeepUserToken(): Promise<AuthToken> {
    return this._authentication.refreshOrKeepToken(this.userChooser);
  }

  async renewToken(): Promise<AuthToken> {
    return this.refreshUserToken().catch((failure: unknown) => this.endRefusedSession(failure));
  }

  async tokenForRequest(): Promise<AuthToken> {
    const { storage, isRenewing } = this._authentication;
    const known = storage.subject.value;
    if (known && isValid(known) && !isRenewing) return known;
    try {
      return await (isRenewing ? this.refreshOrKeepUserToken() : this.fetchOrRefreshUserToken());
    } catch (failure) {
      // The last minutes of a token still serve when no new one can be had.
      const token = storage.subject.value;
      const isRefused = refusedRefreshToken(failure) !== undefined;
      if (!isRefused && token && token.expiresAt.getTime() > Date.now()) return token;
      return this.endRefusedSession(failure);
    }
  }

  /** Ends the shopper's session on the phone; nobody is signed in afterwards, not even as a guest. */
  signOut(): Promise<void> {
    tailAuth('Sign out');
    beginIdentity();
    clearSession();
    return this._authentication.storage.clear();
  }

  async registerUser<Reply = unknown>(data: object): Promise<AxiosResponse<Reply>> {
    const customer = { ...data, entity: 'B2C' };
    const reply = await this.signUp<Reply>('telhybris/v2/telvo/register', 'NATIVE', customer);
    Insider.signUpConfirmation();
    return reply;
  }

  createLinkUser<Reply = unknown>(data: object): Promise<AxiosResponse<Reply>> {
    return this.signUp('telhybris/v2/telvo/link', CONFIG.channelType, data);
  }

  createLinkCardUser<Reply = unknown>(data: object): Promise<AxiosResponse<Reply>> {
    return this.signUp('telhybris/v2/telvo/linkcard', CONFIG.channelType, data);
  }

  sendOtpToLinkCard<Reply = unknown>(data: object): Promise<AxiosResponse<Reply>> {
    return this.signUp('telhybris/v2/telvo/sendOTPToLinkCard', 'NATIVE', data);
  }

  /** Whether the address is free for a new account. */
  validateEmail<Reply = unknown>({ emailId }: { emailId: string }): Promise<AxiosResponse<Reply>> {
    return this.asGuest({
      method: 'post',
      url: 'telhybris/v2/telvo/register/emailvalidation',
      params: { emailId, fieldToValidate: 'email', channelType: CONFIG.channelType },
    });
  }

  /** Whether there is an account with the address. */
  validateEmailExists<Reply = unknown>({ emailId }: { emailId: string }): Promise<AxiosResponse<Reply>> {
    return this.asGuest({
      method: 'get',
      url: 'telhybris/v2/telvo/emailvalidation',
      params: { emailId, fieldToValidate: 'email', channelType: CONFIG.channelType },
    });
  }

  getOTPForLogin<Reply = unknown>(data: { email: string; resendOtp?: boolean }): Promise<AxiosResponse<Reply>> {
    return this.asGuest({
      method: 'post',
      url: 'telhybris/v2/telvo/sendloginOTP',
      params: { resendOTP: data.resendOtp, channelType: CONFIG.channelType },
      data,
      sendOnce: true,
    });
  }

  async validateLoginOtp<Reply = unknown>(data: { email: string; otp: string }): Promise<AxiosResponse<Reply>> {
    const reply = await this.asGuest<Reply>({
      method: 'post',
      url: 'telhybris/v2/telvo/validateloginOTP',
      params: { channelType: CONFIG.channelType },
      data,
    });
    await this.saveTokenOf(reply);
    return reply;
  }

  private guestRequest() {
    return { config: this._guestApiConfig, grant_type: new ClientCredentialsGrant() };
  }

  private readonly userChooser: TokenChooser = (stored) => {
    if (!stored?.refreshToken) {
      tailAuth('Refreshing guest');
      return this.guestRequest();
    }
    tailAuth('Refreshing user');
    return { config: { ...this._userConfig }, grant_type: new RefreshTokenGrant(stored.refreshToken) };
  };

  private async signInConfig(): Promise<AxiosRequestConfig> {
    const { accessToken } = await this.requestGuestToken();
    tailAuth('Received guest token');
    return { ...this._userConfig, headers: { Authorization: `Bearer ${accessToken}` } };
  }

  /** A step of signing up, whose reply holds the new shopper's token when it was the last one. */
  private async signUp<Reply>(url: string, channelType: string, data: object): Promise<AxiosResponse<Reply>> {
    const reply = await this.asGuest<Reply>({ method: 'post', url, params: { channelType }, data, sendOnce: true });
    await this.saveTokenOf((reply.data as { response?: unknown } | undefined)?.response);
    return reply;
  }

  /** Calls that nobody is signed in for yet go out with a guest token of their own. */
  private async asGuest<Reply>(config: AxiosRequestConfig): Promise<AxiosResponse<Reply>> {
    const { accessToken } = await this.requestGuestToken();
    return this.sendWith(accessToken, config);
  }

  private async sendWith<Reply>(accessToken: string, config: AxiosRequestConfig): Promise<AxiosResponse<Reply>> {
    try {
      return await this._authentication.authHttpClient.request({
        baseURL: CONFIG.baseURL,
        ...config,
        headers: { Authorization: `Bearer ${accessToken}` },
      });
    } catch (failure) {
      console.debug(`${config.url} failed: ${httpFailureOf(failure)?.message}`);
      throw failure;
    }
  }

  private async saveTokenOf(reply: unknown) {
    const token = extractor(reply);
    if (token) await this.signIn(token);
  }

  private signIn(token: AuthToken): Promise<void> {
    // Whoever was signed in before may be somebody else.
    if (this.isUser) {
      beginIdentity();
      clearSession();
    }
    return this._authentication.storage.save(token);
  }

  /** A refresh token that the server refuses ends the session like a sign-out, and the app goes on as a guest. */
  endRefusedSession(failure: unknown): Promise<AuthToken> {
    const refused = refusedRefreshToken(failure);
    if (refused === undefined) return Promise.reject(failure);
    this.endingSession ??= this.goOnWithout(refused).finally(() => (this.endingSession = undefined));
    return this.endingSession;
  }

  private async goOnWithout(refused: string): Promise<AuthToken> {
    const { storage } = this._authentication;
    const held = storage.subject.value;
    if (held?.refreshToken === refused) {
      // Another window of the browser may have renewed it, and the token service takes each one only once.
      const stored = await storage.readStored();
      const other = stored?.refreshToken && stored.refreshToken !== refused ? stored : undefined;
      const isSameShopper = other !== undefined && (await this.haveOneOwner(held, other));
      const goOn = () => {
        if (!other) return this.signOut();
        return isSameShopper ? storage.save(other) : this.signIn(other);
      };
      // Somebody may have signed in or out meanwhile.
      if (storage.subject.value === held) {
        await goOn().catch((error: unknown) => Logger.error('Sign out', { message: 'Token not removed', error }));
      }
    }
    try {
      return await this._authentication.fetchOrRefreshToken(this.userChooser);
    } catch (failure) {
      // The other one may have ended too.
      const next = refusedRefreshToken(failure);
      if (next === undefined) throw failure;
      return this.goOnWithout(next);
    }
  }

  private async haveOneOwner(one: AuthToken, other: AuthToken): Promise<boolean> {
    const [owner, otherOwner] = await Promise.all([this.ownerOf(one), this.ownerOf(other)]);
    return owner !== undefined && owner === otherOwner;
  }

  /** Only the profile tells whose token it is; nothing when it can't be had. */
  private async ownerOf({ owner, accessToken }: AuthToken): Promise<string | undefined> {
    if (owner) return owner;
    const url = 'telhybris/v2/telvo/users/current';
    const profile = this.sendWith<{ uid?: string }>(accessToken, { url, params: { channelType: CONFIG.channelType } });
    return profile.then(
      ({ data }) => data.uid,
      () => undefined,
    );
  }
}

/** The refresh token that the token service itself refused; none when it could not be asked. */
export function refusedRefreshToken(failure: unknown): string | undefined {
  const { config, response } = httpFailureOf(failure) ?? {};
  return response?.status === 400 || response?.status === 401 ? config?.params?.refresh_token : undefined;
}

const validator = tokenValidator(tailAuth);

/** The record that sign-up replies carry. */
interface SignUpToken {
  value?: string;
  expiration?: string | number;
  refreshToken?: { value?: string };
}

/** Reads a token out of an answer of the token service or out of a sign-up reply. */
function extractor(reply: unknown): AuthToken | undefined {
  tailAuth('Extracting token');
  const token = tokenOfReply(reply) ?? tokenOfSignUp(reply);
  if (!token) {
    tailAuth('Failed to extract token');
    return undefined;
  }
  return { ...token, type: token.refreshToken ? UserType.user : UserType.guest };
}

function tokenOfSignUp(reply: unknown): AuthToken | undefined {
  const { accessToken } = (reply ?? {}) as { accessToken?: SignUpToken };
  if (!accessToken?.value) return undefined;
  const { expiration = 0 } = accessToken;
  const end = typeof expiration === 'string' ? parseISO(expiration).getTime() : expiration;
  return {
    accessToken: accessToken.value,
    ...expiryIn(end - Date.now()),
    refreshToken: accessToken.refreshToken?.value,
  };
}
