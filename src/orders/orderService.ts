import { itemAddedToInsider, productItem } from '@/cart/cartAnalytics';
import { cartService } from '@/cart/cartService';
import { cartWrites } from '@/cart/cartWrites';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { CONFIG } from '@/platform/config';
import { Identity, type IsStillWanted } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import { OrderDetailService } from './orderDetailsService';

/** Puts the goods of a past order into the trolley again. */
export class OrderService {
  private readonly identity = new Identity();
  private readonly running = new Map<string, Promise<unknown>>();

  /** Who asks while the same order is on its way gets that answer: both order pages may be open. */
  reorder(orderCode: string): Promise<unknown> {
    const work = this.running.get(orderCode) ?? this.repeat(orderCode).finally(() => this.running.delete(orderCode));
    this.running.set(orderCode, work);
    return work;
  }

  private async repeat(orderCode: string): Promise<unknown> {
    const isWanted = this.identity.remember();
    try {
      const settings = { params: { fields: 'BASIC', channelType: CONFIG.channelType }, sendOnce: true, isWanted };
      const { data } = await cartWrites.follow(() =>
        authInstance.httpClient
          .post<{ errors?: unknown[] }>(
            'telhybris/v2/telvo/orders/repeatOrder',
            { orderCode, pos: regionService.store },
            settings,
          )
          .finally(() => cartService.doubt()),
      );
      if (data.errors?.length) throw new Error('The order was not repeated', { cause: data.errors });
      if (isWanted()) await this.report(orderCode, isWanted);
      return data;
    } catch (error) {
      if (isWanted()) Logger.error('Failed to reorder', error);
      throw error;
    }
  }

  private async report(orderCode: string, isWanted: IsStillWanted): Promise<void> {
    try {
      const { data } = await new OrderDetailService().getOrderDetails(orderCode);
      if (!isWanted()) return;
      const lines = (data.deliveryGroups ?? []).flatMap(({ entries = [] }) => entries).map((each) => each.orderEntry);
      firebaseAnalytics.logAddToCart({
        cart_id: cartService.cartValue?.cart?.code,
        currency: 'ZAR',
        add_to_cart_type: 're-order',
        items: lines.map(({ product, totalPrice, quantity }) => ({
          ...productItem(product),
          price: totalPrice?.value,
          quantity,
        })),
      });
      for (const line of lines) itemAddedToInsider(line, line.quantity ?? 0, line.totalPrice?.value ?? 0);
    } catch (error) {
      if (isWanted()) Logger.error('Failed to fetch order details for Re-order add-to-cart GA event', error);
    }
  }
}

export const orderService = new OrderService();
