import { applicationId } from 'expo-application';
import { SETTINGS } from './settings';

export interface ApiClientCredentials {
  id: string;
  secret: string;
}

/** The environment record. Mutable: the developer menu may change the channel and the home page label. */
export const CONFIG = {
  channelType: 'NATIVE',
  baseURL: SETTINGS.commerceUrl,
  base: SETTINGS.environment,
  homePageLabelOrId: 'NativeAppHomepage',
  client: { id: SETTINGS.commerceClientId, secret: SETTINGS.commerceClientSecret } as ApiClientCredentials,
  ksv: {
    baseURL: SETTINGS.servicesGatewayUrl,
    client: { id: '', secret: '' } as ApiClientCredentials,
  },
  topSellerBff: { baseURL: SETTINGS.servicesGatewayUrl },
};

export default CONFIG;

/** Commerce addresses that keep the `channelType` of their caller: for all builds, then by environment. */
export const EXCLUDE_FROM_CHANNEL_TYPE_SWITCHING: Readonly<Record<string, readonly string[] | undefined>> = {
  BASE: [
    'telhybris/v2/telvo/users/current/returns/orders',
    'carts/createAndAddToCart',
    'telhybris/v2/telvo/users/current/orders',
    'telhybris/v2/telvo/register',
    'telhybris/v2/telvo/retryPayment',
    'telhybris/v2/telvo/products',
    'coupons/couponsList',
    'telhybris/v2/telvo/getPaymentMethods',
  ],
  PROD: [],
  QA: ['telhybris/v2/telvo/category/', 'telhybris/v2/telvo/products/search', 'telhybris/v2/telvo/products'],
};

/** What the app assumes until remote configuration has arrived. */
export const REMOTE_CONFIG_DEFAULT = {
  maintenance: false,
  maintenanceMode: { MAINTENANCE_MODE_ENABLED: false, appVersions: [] as string[] },
  /** What the store has; `type` is "optional", "required" or "silent". */
  latestAppVersion: { version: '', type: 'silent', message: [] as string[], uri: '' },
  enableReorder: false,
  iTunesItemId: Number(SETTINGS.iTunesItemId),
  iTunesDeveloper: SETTINGS.iTunesDeveloper,
  typeahead_config: 'KSV',
  androidPackage: applicationId ?? undefined,
};
