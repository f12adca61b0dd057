import { firebaseAnalytics } from '@/platform/analytics/analytics';
import type { AnalyticsItem, CommerceEvents } from '@/platform/analytics/events';
import { isFalsey } from '@/platform/emptiness';

/** The items of a deal, each field as one text with "|" between the items. */
export interface JoinedItems {
  itemsId?: string;
  itemsName?: string;
  itemsPrice?: string;
  itemsQuantity?: string;
  itemsBrand?: string;
}

export type DealParameters = Partial<CommerceEvents['add_to_cart']>;

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    add_deal: { pageType: string; promotionName: string | undefined } & Omit<DealParameters, 'items'> & JoinedItems;
  }
}

const JOINED = {
  itemsId: 'item_id',
  itemsName: 'item_name',
  itemsPrice: 'price',
  itemsQuantity: 'quantity',
  itemsBrand: 'item_brand',
} as const satisfies Record<keyof JoinedItems, keyof AnalyticsItem>;

class BulkwiseAnalyticsHelper {
  /** A "Bulkwise" deal went into the trolley. */
  logAddDealEvent(pageType: 'Bulkwise' | 'PDP', promotionName: string | undefined, params?: DealParameters) {
    const { updatedParam, itemObj } = this.getItemValue(params);
    firebaseAnalytics.logEvent('add_deal', { pageType, promotionName, ...updatedParam, ...itemObj });
  }

  getItemValue({ items = [], ...updatedParam }: DealParameters = {}) {
    const itemObj: JoinedItems = {};
    for (const [name, field] of Object.entries(JOINED) as [keyof JoinedItems, (typeof JOINED)[keyof JoinedItems]][]) {
      const text = items
        .map((item, index) => (isFalsey(item[field]) ? '' : `${index > 0 ? '|' : ''}${item[field]}`))
        .join('');
      if (text) itemObj[name] = text;
    }
    return { updatedParam, itemObj };
  }
}

export const bulkwiseAnalyticsHelper = new BulkwiseAnalyticsHelper();

/** The list id of a product from a personalised recommendation row. */
export function getItemListIdParam(strategyId?: string, placementId?: string): string {
  return ['p13n', strategyId, placementId].filter(Boolean).join(' | ');
}
