import type { AxiosResponse } from 'axios';
import { BehaviorSubject } from 'rxjs';
import { authInstance } from '@/platform/api/clients';
import { httpFailureOf } from '@/platform/api/failure';
import { REMOTE_CONFIG_DEFAULT } from '@/platform/config';
import { Identity, type IsStillWanted, NewestLoad } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { getConfig } from '@/platform/remoteConfig';
import { onSignOut } from '@/platform/signOutHooks';
import type { Published } from '@/platform/useSubject';
import { orderDate } from './orderDate';
import type { OrderRow, OrderSummary } from './records';

/** A page of the order history as the commerce platform sends it. */
export interface OrderHistoryPage {
  orders: OrderHistoryRow[];
}

export interface OrderHistoryRow {
  code: string;
  placed: string;
  status?: string;
  total: { value: number };
  isRetryAllowed?: boolean;
  returnable?: boolean;
  entries?: { product?: { code?: string; images?: { imageType?: string; url: string }[] } }[];
}

export class OrderListAPIService {
  getOrderList(
    currentPage: number,
    pageSize: number,
    sort = 'byDateNewest',
    status?: string,
    isWanted?: IsStillWanted,
  ): Promise<AxiosResponse<OrderHistoryPage>> {
    return authInstance.httpClient.get('telhybris/v2/telvo/users/current/orders', {
      params: { fields: 'DEFAULT', currentPage, sort, pageSize, ...(status && { status }) },
      isWanted,
    });
  }
}

export class OrderListMappingService {
  map({ orders }: OrderHistoryPage): OrderSummary[] {
    return orders.map(({ entries = [], ...order }) => ({
      ...this.row(order),
      images: entries.map(({ product }) => product?.images?.find((image) => image.imageType === 'PRIMARY')?.url ?? ''),
      productCodes: entries.map(({ product }) => product?.code ?? ''),
    }));
  }

  /** Throws when it lacks its code, its total or its date. */
  row({ code, placed, status = '', total, isRetryAllowed, returnable }: OrderHistoryRow): OrderRow {
    if (!code) throw new TypeError('An order has no code');
    return {
      amount: total.value,
      code,
      date: orderDate(placed),
      status: this.extractText(status),
      statusValue: status,
      isRetryAllowed,
      returnable,
    };
  }

  /** "AWAITING_PAYMENT" reads "Awaiting payment". */
  extractText(status = ''): string {
    const words = status.replaceAll('_', ' ').toLowerCase();
    return words.replace(/\b[a-z]/, (letter) => letter.toUpperCase());
  }
}

/** The signed-in shopper's order history, a page at a time. */
export class OrderListService {
  private readonly _orderList = new BehaviorSubject<OrderSummary[] | undefined>(undefined);
  private readonly api = new OrderListAPIService();
  private readonly mapping = new OrderListMappingService();
  private readonly identity = new Identity();
  private readonly loads = new NewestLoad<OrderSummary[]>(this.identity);

  /** The first page as it was last loaded; nothing before that, and after a sign-out. */
  readonly orderList$: Published<OrderSummary[] | undefined> = this._orderList;

  /** Loads and publishes the first page. Nothing for a guest. */
  async getOrders(currentPage: number, pageSize: number): Promise<OrderSummary[] | undefined> {
    if (!authInstance.isUser) return undefined;
    return this.loads.run(async (isWanted) => {
      try {
        const orders = await this.load(currentPage, pageSize, isWanted);
        if (isWanted()) this._orderList.next(orders);
        return orders;
      } catch (error) {
        const response: Partial<AxiosResponse> | undefined = httpFailureOf(error)?.response;
        delete response?.headers;
        if (isWanted()) Logger.error('Failed to get order list', error);
        throw error;
      }
    });
  }

  /** A further page, for a list that goes on below the first one. */
  async updateOrders(currentPage: number, pageSize: number): Promise<OrderSummary[] | undefined> {
    const isWanted = this.identity.remember();
    try {
      const orders = await this.load(currentPage, pageSize, isWanted);
      return isWanted() ? orders : undefined;
    } catch (error) {
      if (isWanted()) throw error;
      return undefined;
    }
  }

  /** Whether the shopper may put an order's products into the trolley again. */
  async getEnableReorder(): Promise<boolean> {
    const { enableReorder } = await getConfig({ defaults: REMOTE_CONFIG_DEFAULT });
    return enableReorder.value;
  }

  clearOrders() {
    this.identity.begin();
    this._orderList.next(undefined);
  }

  private async load(currentPage: number, pageSize: number, isWanted: IsStillWanted): Promise<OrderSummary[]> {
    const { data } = await this.api.getOrderList(currentPage, pageSize, undefined, undefined, isWanted);
    return this.mapping.map(data);
  }
}

export const OrderListServiceInstance = new OrderListService();

onSignOut('orders', () => OrderListServiceInstance.clearOrders());
