import { skipsLiquorLicence } from '@/cart/trolleyState';
import { authInstance } from '@/platform/api/clients';
import { path } from '@/platform/api/path';
import { CONFIG } from '@/platform/config';
import { regionService } from '@/platform/regionService';
import { SETTINGS } from '@/platform/settings';
import { readOrderApiSwitch } from './orderApiSwitch';
import type { PaymentMode, PaymentOption } from './paymentRecords';

interface PaymentMethodsResponse {
  paymentModes: PaymentMode[];
}

/** The ways to pay that the commerce platform offers. */
export class PaymentSelectionService {
  /** The list for any trolley; once it is there, it stays until the app ends. */
  private paymentOptions: PaymentOption[] = [];
  /** Each trolley has methods of its own. */
  private _useUpdatedOrderAPI = false;

  /** Reads the remote switch for methods by trolley. */
  setup(): Promise<void> {
    return readOrderApiSwitch(() => (this._useUpdatedOrderAPI = true));
  }

  async loadPaymentOptions(cartId?: string): Promise<PaymentOption[]> {
    if (this._useUpdatedOrderAPI && cartId?.trim()) return this.getPaymentMethodsUpdated(cartId);
    if (this.paymentOptions.length > 0) return this.paymentOptions;
    const { data } = await authInstance.httpClient.get<PaymentMethodsResponse>(
      '/telhybris/v2/telvo/getPaymentMethods',
      {
        params: {
          fields: 'DEFAULT',
          deliveryMode: 'DELIVER',
          pos: regionService.store,
          channelType: 'NATIVE',
        },
      },
    );
    this.paymentOptions = this.transformResponse(data);
    return this.paymentOptions;
  }

  async getPaymentMethodsUpdated(cartId: string): Promise<PaymentOption[]> {
    const { data } = await authInstance.httpClient.get<PaymentMethodsResponse>(
      path`/telhybris/v2/telvo/users/current/carts/${cartId}/paymentMethods`,
      {
        params: {
          fields: 'DEFAULT',
          pos: regionService.store,
          storeId: regionService.store,
          channelType: 'NATIVE',
          skipLiquorLicense: skipsLiquorLicence(),
        },
      },
    );
    return this.transformResponse(data);
  }

  transformResponse({ paymentModes }: PaymentMethodsResponse): PaymentOption[] {
    const iconHost = CONFIG.base === 'PROD' ? CONFIG.baseURL : SETTINGS.backOfficeTestUrl;
    return paymentModes.flatMap(({ code, name, icons = [] }) =>
      code ? { value: code, label: name || code, imgs: icons.map((icon) => `${iconHost}${icon}`) } : [],
    );
  }
}

export const PaymentOptionsService = new PaymentSelectionService();
