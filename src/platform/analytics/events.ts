/** A product as analytics lists it. Callers leave out what they do not know. */
export interface AnalyticsItem {
  item_id?: string;
  item_name?: string;
  item_brand?: string;
  price?: number;
  quantity?: number;
  item_category?: string;
  item_category2?: string;
  item_category3?: string;
  item_category4?: string;
  item_list_id?: string;
  item_list_name?: string;
  DS_Items_Discounts?: unknown;
}

/**
 * The name of each event with the fields it carries. Every room adds its own rows:
 *
 *     declare module '@/platform/analytics/events' {
 *       interface AnalyticsEvents {
 *         select_category: { category_name: string };
 *         view_faq: undefined;
 *       }
 *     }
 */
export interface AnalyticsEvents {
  negative_journey: { view_type: string };
}

export type AnalyticsEventName = keyof AnalyticsEvents;
