import { failureOf } from '@/platform/api/failure';
import { CONFIG, REMOTE_CONFIG_DEFAULT, type ApiClientCredentials } from '@/platform/config';
import { randomUUID } from '@/platform/device/hashes';
import { recordOf } from '@/platform/recordOf';
import { getConfig } from '@/platform/remoteConfig';
import { SETTINGS } from '@/platform/settings';

type Setting = string | number | boolean;

/** Where remote configuration puts the product search service. */
export interface SearchEndpoint {
  baseUrl: string;
  url: string;
  method: string;
  headers: Record<string, Setting>;
  params: Record<string, Setting>;
  /** None when neither the configuration nor the app has an id with its secret. */
  client: ApiClientCredentials | undefined;
}

/** None when nothing is configured, or an address that tokens and searches must not be sent to. */
export async function getSearchEndpoint(): Promise<SearchEndpoint | undefined> {
  const { search_endpoint_config: entry } = await getConfig({ defaults: REMOTE_CONFIG_DEFAULT });
  const { baseUrl, url, method, headers, params, client } = recordOf(entry?.value);
  if (typeof baseUrl !== 'string' || !isSafe(baseUrl)) return undefined;
  // A whole address as `url` takes the place of the base.
  if (typeof url === 'string' && /^\s*([a-z][a-z\d+.-]*:|\/\/)/i.test(url) && !isSafe(url)) return undefined;
  return {
    baseUrl,
    url: typeof url === 'string' ? url : '',
    method: typeof method === 'string' ? method : 'GET',
    headers: settingsOf(headers),
    params: settingsOf(params),
    client: credentialsOf(client ?? CONFIG.ksv.client),
  };
}

/** The configured headers as they are sent: "<<uuid>>" stands for a fresh id. */
export function headersFor({ headers }: SearchEndpoint): Record<string, string> {
  return Object.fromEntries(
    Object.entries(headers).map(([name, value]) => {
      const text = String(value);
      return [name, /<<uuid>>/i.test(text) ? text.toLowerCase().replace('<<uuid>>', randomUUID()) : text];
    }),
  );
}

/** The service doesn't take the token, which may last for long yet: callers ask the commerce platform. */
export function isTokenRefused(error: unknown): boolean {
  const failure = failureOf(error);
  return failure.kind === 'refused' && [401, 403].includes(failure.status);
}

/** An encrypted address, or the local shop's own. */
function isSafe(baseUrl: string): boolean {
  return /^https:\/\/[^/\\?#@\s]+(\/|$)/i.test(baseUrl) || `${baseUrl}/`.startsWith(`${SETTINGS.shopUrl}/`);
}

function credentialsOf(client: unknown): ApiClientCredentials | undefined {
  const { id, secret } = recordOf(client);
  return typeof id === 'string' && typeof secret === 'string' && id && secret ? { id, secret } : undefined;
}

function settingsOf(value: unknown): Record<string, Setting> {
  return Object.fromEntries(
    Object.entries(recordOf(value)).filter((entry): entry is [string, Setting] =>
      ['string', 'number', 'boolean'].includes(typeof entry[1]),
    ),
  );
}
