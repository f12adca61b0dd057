import { CONFIG } from '../config';
import { Insider } from '../marketing/insider';
import { TelvoAuthentication } from './commerceClient';
import { BFFAuthentication } from './gatewayClient';
import { KsvAuthentication } from './searchClient';

/** The commerce platform: `authInstance.httpClient` carries the token of the shopper or guest. */
export const authInstance = new TelvoAuthentication(
  CONFIG.client,
  { baseURL: CONFIG.baseURL, timeout: 120000 },
  { baseURL: CONFIG.baseURL, timeout: 120000, params: { channelType: CONFIG.channelType } },
);
Insider.askSignedIn(() => authInstance.isUser);

/** The product search service; ask it for its client with `getHttpClient`. */
export const ksvAuthInstance = new KsvAuthentication(
  CONFIG.ksv.client,
  { timeout: 10000 },
  { timeout: 10000, params: { channelType: CONFIG.channelType } },
);

/** The GraphQL gateway. */
export const bffAuthInstance = new BFFAuthentication(CONFIG.baseURL);
