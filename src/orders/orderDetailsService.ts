import type { AxiosResponse } from 'axios';
import { authInstance } from '@/platform/api/clients';
import { path } from '@/platform/api/path';
import type { OrderRecord, OrderTracking } from './records';

/** One placed order: what was bought, and where it is now. */
export class OrderDetailService {
  getOrderDetails(code: string): Promise<AxiosResponse<OrderRecord>> {
    return authInstance.httpClient.get(path`telhybris/v2/telvo/users/current/orders/${code}`, {
      params: { fields: 'DEFAULT' },
    });
  }

  getOrderTracking(orderCode: string): Promise<AxiosResponse<OrderTracking>> {
    return authInstance.httpClient.get('telhybris/v2/telvo/trackOrder', { params: { fields: 'DEFAULT', orderCode } });
  }
}
