import { OrderDetailService } from '@/orders/orderDetailsService';
import type { OrderSummary } from '@/orders/records';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { requestStoreReview } from '@/platform/device/storeReview';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    in_app_rating: undefined;
  }
}

const KEY = 'App-review';
const YEAR_MS = 365 * 86_400_000;
const DONE_ORDERS = ['COMPLETED', 'COLLECTED_FROM_LOCKER'];
const DONE_CONSIGNMENTS = ['COMPLETED', 'DELIVERED', 'COLLECTED'];

let isChecking = false;

/**
 * Asks for a review in the app store after a finished order, at most once in 365 days. One check at a time: two of
 * them would both find that it is time to ask.
 */
export async function askForReview(orders: readonly OrderSummary[]): Promise<void> {
  const [newest] = orders;
  if (isChecking || !newest) return;
  isChecking = true;
  try {
    if (!(await isDue()) || !(await hasArrived(newest))) return;
    if (await requestStoreReview()) firebaseAnalytics.logEvent('in_app_rating');
    await keyValueStorage.setItem(KEY, String(Date.now()));
  } catch {
    // The next list of orders asks again.
  } finally {
    isChecking = false;
  }
}

async function isDue(): Promise<boolean> {
  return Date.now() - Number((await keyValueStorage.getItem(KEY)) ?? 0) >= YEAR_MS;
}

async function hasArrived({ code, statusValue }: OrderSummary): Promise<boolean> {
  if (DONE_ORDERS.includes(statusValue)) return true;
  const { data } = await new OrderDetailService().getOrderDetails(code);
  return (data?.consignments ?? []).some(({ status = '' }) => DONE_CONSIGNMENTS.includes(status));
}
