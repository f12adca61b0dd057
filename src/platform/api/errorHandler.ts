import type { AxiosInstance } from 'axios';
import { Logger } from '../log/logger';
import { withoutQuery, withoutQuotes } from '../log/logMasking';
import type { Authentication } from './authentication';
import { httpFailureOf } from './failure';
import './requestSettings';
import { PreparationFailure } from './token';

export type StatusCodeType = 'Information' | 'Successful' | 'Redirection' | 'ClientError' | 'ServerError';

const STATUS_CODE_TYPES: Readonly<Record<number, StatusCodeType | undefined>> = {
  1: 'Information',
  2: 'Successful',
  3: 'Redirection',
  4: 'ClientError',
  5: 'ServerError',
};

export function getStatusCodeType(status: number | undefined): StatusCodeType | undefined {
  return status === undefined ? undefined : STATUS_CODE_TYPES[Math.floor(status / 100)];
}

type ErrorCodes = Partial<Record<StatusCodeType, readonly number[]>>;

export interface ErrorHandlerOptions {
  /** How many times one request may be sent again. */
  retryCount?: number;
  retryDelayMs?: number;
  /** The statuses after which token requests are sent again. */
  authRetryErrorCodes?: ErrorCodes;
  /** The same for all other requests. */
  retryErrorCodes?: ErrorCodes;
}

type RetryLimits = Required<Pick<ErrorHandlerOptions, 'retryCount' | 'retryDelayMs'>>;

/** Sends requests again that timed out or met a passing failure of the server. */
export class _ErrorHandler {
  /** Each HTTP client keeps the limits that it was set up with. */
  private readonly limits = new WeakMap<AxiosInstance, RetryLimits>();
  /** A request that was sent again while another handler waited for it fails there too: the log needs it once. */
  private readonly givenUp = new WeakSet<object>();

  init(
    client: { authentication: Pick<Authentication, 'authHttpClient' | 'httpClient'> },
    { retryCount = 3, retryDelayMs = 1, authRetryErrorCodes = {}, retryErrorCodes = {} }: ErrorHandlerOptions = {},
  ) {
    const { authHttpClient, httpClient } = client.authentication;
    this.attach(authHttpClient, authRetryErrorCodes, { retryCount, retryDelayMs });
    this.attach(httpClient, retryErrorCodes, { retryCount, retryDelayMs });
  }

  private attach(httpClient: AxiosInstance, codes: ErrorCodes, limits: RetryLimits) {
    this.limits.set(httpClient, limits);
    httpClient.interceptors.response.use(undefined, (failure: unknown) => {
      const status = httpFailureOf(failure)?.response?.status;
      const type = getStatusCodeType(status);
      const passing = type !== undefined && status !== undefined && codes[type]?.includes(status);
      // A token request that failed on the way was already repeated by its own client.
      if (!passing || failure instanceof PreparationFailure) return Promise.reject(failure);
      return this.retryHttpError(httpClient, failure);
    });
  }

  async retryHttpError(httpClient: AxiosInstance, failure: unknown) {
    const { config, response } = httpFailureOf(failure) ?? {};
    if (!config || this.givenUp.has(config)) throw failure;
    const { retryCount, retryDelayMs } = this.limits.get(httpClient) ?? { retryCount: 3, retryDelayMs: 1 };
    const { method, sendOnce } = config;
    const url = withoutQuery(config.url);
    const topic = `Retry API: ${config.meta ?? ''}`;
    config.retry ??= 0;

    if (config.retry >= retryCount || sendOnce) {
      this.givenUp.add(config);
      Logger.error(topic, { message: 'Unable to retry request', attempt: config.retry, data: { url, method } });
      throw failure;
    }
    config.retry += 1;
    const resend = new Promise((resolve) => setTimeout(resolve, retryDelayMs));
    Logger.warn(topic, {
      message: 'Retrying request',
      attempt: config.retry,
      data: { url, method, response: { status: response?.status, data: withoutQuotes(response?.data, config) } },
    });
    await resend;
    return httpClient.request(config);
  }
}

export const ErrorHandler = new _ErrorHandler();
export default ErrorHandler;
