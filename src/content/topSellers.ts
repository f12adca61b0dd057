import { bffAuthInstance } from '@/platform/api/clients';
import { BFFEndpoints } from '@/platform/api/gatewayOperations';
import { CONFIG } from '@/platform/config';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { createHttpClient } from '@/platform/api/httpClient';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { firebaseRemoteConfig } from '@/platform/firebase';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import { getConfig } from '@/platform/remoteConfig';
import { SETTINGS } from '@/platform/settings';
import type { ProductSummary } from '@/product/productSummary';
import { type RecommendedItem, topSellerParser } from '@/product/topSellerParser';

interface TopSellersReply {
  data?: {
    p13nRecommendation?: {
      errors?: { code?: string; message?: string }[];
      modules?: { results?: { items?: RecommendedItem[]; strategyMessage?: string }[] }[];
    };
  };
}

export interface TopSellers {
  products: ProductSummary[];
  title?: string;
}

const PLACEMENT = 'top_sellers.home_page';
const PATIENCE_MS = 10_000;

/** The home page waits for this row, but not for ever. */
function inTime<Reply>(reply: Promise<Reply>): Promise<Reply> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('No answer in time')), PATIENCE_MS);
    reply.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/** What the two ways to ask for top sellers send. */
export class TopSellerHelper {
  private readonly isTest = CONFIG.base === 'QA';
  private readonly origin: string = deviceInfo.platform;
  private readonly today = new Date().toISOString().slice(0, 10);

  getTopSellerUrl(): string {
    return `${CONFIG.topSellerBff.baseURL}/bdapi/bff-browse/graphql`;
  }

  getTopSellerHeader() {
    return {
      headers: {
        banner: 'TL',
        'Content-Type': 'application/json',
        'GV_CONSUMER.ID': this.isTest ? SETTINGS.topSellersTestConsumerId : SETTINGS.topSellersConsumerId,
        'GV_SVC.NAME': 'BD-BFF-BROWSE',
        'GV_SVC.ENV': this.isTest ? 'stage' : 'prod',
        GV_TENANT_ID: '30',
        request_origin: this.origin,
      },
    };
  }

  getTopSellerVariable(storeId: string) {
    return {
      variables: {
        preferredSellerId: '0',
        customerDetails: { customerType: 'B2C', targetGroups: [] },
        modulesInfo: { limit: '10', placement: PLACEMENT },
        pageInfo: { pageId: 'homepage', requestOrigin: this.origin },
        userContextInfo: { storeId, shipDate: this.today },
      },
    };
  }

  /** Values go into the query as JSON texts, so that none of them can change the query. */
  getTopSellerQuery(storeId: string): string {
    const text = (value: string) => JSON.stringify(value);
    const query = `{
      p13nRecommendation(
        preferredSellerId: "0"
        userContextInfo: { storeId: ${text(storeId)}, shipDate: ${text(this.today)} }
        pageInfo: { pageId: "homepage", requestOrigin: ${text(this.origin)} }
        modulesInfo: [{ placement: ${text(PLACEMENT)}, limit: "10" }]
      ) {
        status
        errors { code message }
        modules {
          errors { code message }
          results {
            items {
              requestedItemId { type value }
              itemDetails {
                shoppable
                itemInfo {
                  displayName
                  genericName
                  sashOverlay { title sashColour promotion }
                  images { primaryImages { thumbnail small medium large } }
                }
                winningOffer
              }
            }
            itemType
            strategyId
            strategyMessage
            totalResult
          }
          placement
        }
      }
    }`;
    return JSON.stringify({ query, variables: {} });
  }
}

export const topSellerHelper = new TopSellerHelper();

/** The products that sell best in the shopper's store. No call fails. */
export class TopSellersService {
  async isTopSellersEnabled(): Promise<boolean> {
    try {
      await this.refreshConfig();
      const { isTopSellersEnabled } = await getConfig({ defaults: { isTopSellersEnabled: false } });
      const isEnabled = isTopSellersEnabled.value === true;
      Logger.info(`Top Seller Feature Flag ${isEnabled}`);
      return isEnabled;
    } catch (error) {
      Logger.error('Top Seller Feature Flag Error', error);
      return false;
    }
  }

  async getTopSellingProducts(): Promise<TopSellers> {
    try {
      const reply = (await inTime(this.ask(regionService.store))).data?.p13nRecommendation;
      const row = reply?.modules?.[0]?.results?.[0];
      if (!row?.items) return { products: [] };
      const [error] = reply?.errors ?? [];
      if (row.items.length === 0 && error) {
        Logger.error('Top Seller API Error', error);
        return { products: [] };
      }
      return { products: await topSellerParser.parseProducts(row.items), title: row.strategyMessage };
    } catch (error) {
      Logger.error('Failed to fetch top sellers', error);
      return { products: [] };
    }
  }

  /** Without an answer the values that were activated last still count. */
  private async refreshConfig() {
    try {
      await firebaseRemoteConfig?.fetch(0);
      await firebaseRemoteConfig?.activate();
    } catch (error) {
      Logger.error('Top Seller Feature Flag Error', error);
    }
  }

  private async ask(store: string): Promise<TopSellersReply> {
    const isGateway = FeatureFlagStore.getInstance().isNQRYTopSellersEnabled();
    const { data } = isGateway
      ? await bffAuthInstance.post<TopSellersReply>(
          BFFEndpoints.p13nRecommendation,
          topSellerHelper.getTopSellerVariable(store),
        )
      : await createHttpClient().post<TopSellersReply>(
          topSellerHelper.getTopSellerUrl(),
          topSellerHelper.getTopSellerQuery(store),
          topSellerHelper.getTopSellerHeader(),
        );
    return data;
  }
}

export const topSellersService = new TopSellersService();
