import { deviceInfo } from '@/platform/device/deviceInfo';

const CUSTOMER = { customerType: 'B2C', targetGroups: [] };
const LIMIT = '10';

/** What every question for personal recommendations says of the app. */
class RecommendationHelper {
  readonly platform = deviceInfo.platform;

  /** The service plans with the day on which an order would leave. */
  get today(): string {
    return new Date().toISOString().slice(0, 10);
  }

  protected ofProduct(placement: string, storeId: string, skuId: string) {
    return {
      variables: {
        customerDetails: CUSTOMER,
        modulesInfo: { limit: LIMIT, placement },
        pageInfo: { pageId: null, requestOrigin: this.platform, skuId },
        userContextInfo: { storeId: String(storeId), shipDate: this.today },
      },
    };
  }
}

export class ViewedAlsoViewedHelper extends RecommendationHelper {
  getViewedAlsoViewedVariable(storeId: string, skuId: string) {
    return this.ofProduct('pdp_page.viewed_also_viewed', storeId, skuId);
  }
}

export class SimilarItemsHelper extends RecommendationHelper {
  getSimilarItemsVariable(storeId: string, skuId: string) {
    return this.ofProduct('pdp_page.similar_items', storeId, skuId);
  }
}

export class P13NCartRecommendationHelper extends RecommendationHelper {
  getCartRecomendationVariable(storeId: string, cartContents: readonly string[]) {
    return {
      variables: {
        customerDetails: CUSTOMER,
        modulesInfo: [
          { limit: LIMIT, placement: 'add_to_cart.cart_groceries' },
          { limit: LIMIT, placement: 'add_to_cart.gm1_LP' },
          { limit: LIMIT, placement: 'add_to_cart.gm2_HP' },
        ],
        pageInfo: { pageId: 'cartpage', requestOrigin: this.platform },
        userContextInfo: { storeId: String(storeId), cartContents },
      },
    };
  }
}

export const viewedAlsoViewedHelper = new ViewedAlsoViewedHelper();
export const similarItemsHelper = new SimilarItemsHelper();
export const p13NCartRecommendationHelper = new P13NCartRecommendationHelper();
