import type { AxiosResponse } from 'axios';
import type { CheckoutDetails } from '@/checkout/records';
import { authInstance } from '@/platform/api/clients';
import { userPath } from '@/platform/api/userPath';
import type { IsStillWanted } from '@/platform/identity';
import { regionService } from '@/platform/regionService';

interface BuyNowQuery {
  productCode?: string;
  quantity?: number;
  isBuyNow: true;
  skipLiquorLicense: boolean;
}

export class BuyNowCheckoutService {
  /** Makes a cart for one product, beside the trolley. */
  loadCheckout(params: BuyNowQuery, isWanted: IsStillWanted): Promise<AxiosResponse<CheckoutDetails>> {
    return authInstance.httpClient.get(userPath`buyNowCart/createAndGetCheckoutSummary`, {
      params: {
        pos: regionService.store,
        deliveryMode: 'DELIVER',
        fulfilmentType: 'DELIVER',
        fields: 'DEFAULT',
        ...params,
      },
      isWanted,
    });
  }
}

export const buyNowCheckoutService = new BuyNowCheckoutService();
