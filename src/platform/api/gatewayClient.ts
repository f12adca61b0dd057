import type { AxiosInstance, AxiosResponse } from 'axios';
import { PerimeterXModule } from '../botDefence';
import { deviceInfo } from '../device/deviceInfo';
import { FeatureFlagStore } from '../featureFlags';
import { firebaseRemoteConfig } from '../firebase';
import { Logger } from '../log/logger';
import { masked } from '../log/logMasking';
import { SETTINGS } from '../settings';
import { httpFailureOf } from './failure';
import { getGraphQLDataFor, type BFFEndpoints } from './gatewayOperations';
import { createHttpClient } from './httpClient';
import './requestSettings';

export interface GatewayBody {
  variables: object;
}

/** The GraphQL gateway. It asks for no token and is never asked twice. */
export class BFFAuthentication {
  private readonly baseURL: string;
  private readonly httpClientInstance: AxiosInstance;
  private readonly blockedLogs = [
    '/authorizationserver/oauth/token',
    'authorizationserver/oauth/token',
    '/telhybris/v2/telvo/users/current',
    'telhybris/v2/telvo/users/current',
  ];
  /** Logged requests so far. */
  private _count = 0;

  constructor(commerceUrl: string) {
    this.baseURL = `${commerceUrl}/gvapi/bff/graphql`;
    this.httpClientInstance = createHttpClient({ baseURL: this.baseURL });
    this.attachLoggingInterceptor(this.httpClientInstance);
  }

  get getHttpClientInstance(): AxiosInstance {
    return this.httpClientInstance;
  }

  post<Data = unknown>(endpoint: BFFEndpoints, body: GatewayBody): Promise<AxiosResponse<Data>> {
    return FeatureFlagStore.getInstance().isFlagEnabled('isPerimeterXEnabled')
      ? this.bffPostCallWithPerimeterX<Data>(endpoint, body)
      : this.bffPostCall<Data>(endpoint, body);
  }

  bffPostCall<Data>(
    endpoint: BFFEndpoints,
    body: GatewayBody,
    defenceHeaders: Record<string, string> = {},
  ): Promise<AxiosResponse<Data>> {
    return this.httpClientInstance.post(operationPath(endpoint), body, {
      headers: { ...getBffHeaders(), ...defenceHeaders, ...operationHeaders(endpoint) },
    });
  }

  /** Sends again for as long as the shopper solves the challenge in a refused reply. */
  async bffPostCallWithPerimeterX<Data>(endpoint: BFFEndpoints, body: GatewayBody): Promise<AxiosResponse<Data>> {
    for (;;) {
      const defenceHeaders = await this.getHeadersAsync();
      toConsole('PX-Headers: ', defenceHeaders);
      try {
        return await this.bffPostCall<Data>(endpoint, body, defenceHeaders);
      } catch (failure) {
        const reply = httpFailureOf(failure)?.response;
        if (!reply) throw failure;
        toConsole('PX-Error: ', reply);
        const verdict = await this.sendResponseAsync(reply, `${this.baseURL}/${operationPath(endpoint)}`);
        toConsole('PX-Capta result', verdict);
        if (verdict !== 'solved') {
          toConsole('PX-Throw error');
          throw failure;
        }
        toConsole('PX-Retrying the post call...');
      }
    }
  }

  async getHeadersAsync(): Promise<Record<string, string>> {
    return JSON.parse(await PerimeterXModule.getHTTPHeaders()) as Record<string, string>;
  }

  sendResponseAsync(reply: AxiosResponse, fullUrl: string): Promise<string> {
    return PerimeterXModule.handleResponse(JSON.stringify(reply.data), reply.status, fullUrl);
  }

  attachLoggingInterceptor(httpClient: AxiosInstance) {
    httpClient.interceptors.request.use((request) => {
      const { url, data, method } = request;
      if (!url) return request;
      const message = `API Call: ${this._count}`;
      if (this.blockedLogs.includes(url)) {
        Logger.apiLog('info', { data: { url }, message });
        return request;
      }
      const fullUrl = httpClient.getUri(request);
      if (fullUrl.startsWith(this.baseURL)) {
        request.meta = this._count;
        Logger.apiLog('info', { data: { url: fullUrl, data: parsed(data), method }, message });
        this._count += 1;
      }
      return request;
    });
  }
}

export function getBffHeaders(): Record<string, string> {
  return {
    banner: 'TL',
    'Content-Type': 'application/json',
    GV_TENANT_ID: '30',
    GV_VERTICAL_ID: '0',
    'GV_CONSUMER.ID': SETTINGS.gatewayConsumerId,
    'gv_qos.correlation_id': getUniqueId(),
    request_origin: deviceInfo.platform,
  };
}

function toConsole(text: string, detail?: unknown) {
  if (detail === undefined) console.debug(text);
  else console.debug(text, masked(detail));
}

function operationPath(endpoint: BFFEndpoints): string {
  const { operationName, hash } = getGraphQLDataFor(endpoint);
  return `${operationName}/${hash}`;
}

function operationHeaders(endpoint: BFFEndpoints): Record<string, string> {
  const { operationName, hash } = getGraphQLDataFor(endpoint);
  return {
    'x-apollo-operation-name': operationName,
    'x-apollo-operation-hash': hash,
    GV_BD_OOS: firebaseRemoteConfig?.getBoolean('AddOOSFilterCookie') ? 'Exclude' : 'Include',
  };
}

export function getUniqueId(): string {
  const random = Math.random().toString(36).slice(2);
  const sum = (Math.random() + Math.random()).toString(36).slice(2);
  return Date.now().toString(36) + random + sum;
}

function parsed(body: unknown): unknown {
  if (typeof body !== 'string') return body;
  try {
    return JSON.parse(body);
  } catch {
    return body;
  }
}
