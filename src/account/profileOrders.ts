import type { OrderRecord, OrderSummary } from '@/orders/records';

const CURRENT = ['awaiting_payment', 'in_progress'];
const MOST_SHOWN = 5;

/** The orders that are still on their way, the newest first. */
export function currentOrders(orders: readonly OrderSummary[]): OrderSummary[] {
  return orders.filter(({ statusValue }) => CURRENT.includes(statusValue.toLowerCase())).slice(0, MOST_SHOWN);
}

/**
 * The newest order whose payment failed and can be tried again. The shopper is told once for each newest order, so
 * there is none when the newest one was looked at before.
 */
export function incompleteOrder(
  orders: readonly OrderSummary[],
  examinedCode: string | null,
): OrderSummary | undefined {
  if (orders[0]?.code === examinedCode) return undefined;
  return orders.find(({ statusValue, isRetryAllowed }) => statusValue === 'AWAITING_PAYMENT' && isRetryAllowed);
}

/** One picture for each product; without an address where there is none. */
export function orderPictures({ consignments = [] }: OrderRecord): { uri?: string }[] {
  return consignments
    .flatMap(({ entries = [] }) => entries)
    .map(({ orderEntry }) => ({ uri: orderEntry?.product?.images?.find(({ url }) => url)?.url }));
}

/** Card numbers are stored with two leading zeros that the card itself doesn't have. */
export const setId = (customerId: string) => customerId.replace(/^00/, '');
