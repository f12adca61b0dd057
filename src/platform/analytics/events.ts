/** A product as analytics lists it. Callers leave out what they do not know. */
export interface AnalyticsItem {
  item_id?: string;
  item_name?: string;
  item_brand?: string;
  item_variant?: string;
  price?: number;
  quantity?: number;
  item_category?: string;
  item_category2?: string;
  item_category3?: string;
  item_category4?: string;
  item_category5?: string;
  item_list_id?: string;
  item_list_name?: string;
  DS_Items_Discounts?: unknown;
}

/** An item of a refund, which spells its categories in its own way. */
export interface RefundItem extends Omit<AnalyticsItem, 'item_category2' | 'item_category3' | 'item_category4'> {
  item_category_2?: string;
  item_category_3?: string;
  item_category_4?: string;
}

/**
 * The name of each event with the fields it carries; `undefined` is an event without fields. Every room
 * adds its own rows:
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
  form_start: { form_name: string };
  form_complete: FormEvent;
  form_error: FormEvent & { form_validation_errors?: string };
}

/** A form by its name, with what its shopper wanted. */
interface FormEvent {
  form_name: string;
  login_type?: string;
  tv_license_type?: string;
}

export type AnalyticsEventName = keyof AnalyticsEvents;

/** The fields as a call's last argument: left out where the event has none, or may have none. */
export type FieldsOf<Name extends AnalyticsEventName> = undefined extends AnalyticsEvents[Name]
  ? [fields?: AnalyticsEvents[Name]]
  : [fields: AnalyticsEvents[Name]];

export type CheckoutFlowType = 'standard' | 'buy_now' | 'retry payment';
export type AddToCartType = 'add to cart' | 'buy now' | 're-order' | 'bulkwise';

/** How the shopper came to a product: by a search, a carousel or a list. */
export interface ProductJourney {
  page?: string;
  page_type?: string;
  screen_name?: string;
  search_term?: string;
  search_type?: string;
  search_term_length?: number;
  search_results_total?: number;
  search_dropdown_position?: number | string;
  search_dropdown_category?: string;
  search_dropdown_selected?: boolean | string;
  category_level?: number | string;
  category_name?: string;
  module_type?: string;
  /** A place in a list, or in the search's suggestions: "overlay_0". */
  index?: number | string;
  item_stock_status?: string;
  list_name?: string;
  list_item_count?: number;
  p13n_strategy?: string;
  placement_id?: string;
  carousal_position?: number;
  volume_of_trolley?: number;
}

interface Amount {
  currency?: string;
  value?: number;
}

/** The staff or pensioner discount, while that feature is on. */
interface Discounted {
  DS_Discount?: unknown;
}

/** The shop's own moments under the analytics service's recommended names. */
export interface CommerceEvents {
  add_to_cart: ProductJourney &
    Amount &
    Discounted & {
      cart_id?: string;
      add_to_cart_type?: AddToCartType;
      promotion_id?: string;
      promotion_name?: string;
      items: AnalyticsItem[];
    };
  remove_from_cart: ProductJourney & Amount & { cart_id?: string; items: AnalyticsItem[] };
  view_cart: Amount & Discounted & { cart_id?: string; checkout_flow_type: CheckoutFlowType; items?: AnalyticsItem[] };
  view_item: ProductJourney & Amount & { items: AnalyticsItem[] };
  view_item_list: { item_list_name?: string; item_list_id?: string; items: AnalyticsItem[] };
  view_promotion: { promotion_id?: string; promotion_name?: string; items: AnalyticsItem[] };
  add_to_wishlist: ProductJourney & Amount & { items: AnalyticsItem[] };
  begin_checkout: Amount &
    Discounted & {
      cart_id?: string;
      checkout_flow_type?: CheckoutFlowType;
      items: AnalyticsItem[];
      coupon?: string;
      coupon_discount?: number;
    };
  add_shipping_info: Amount & Discounted & { items: AnalyticsItem[]; checkout_flow_type?: CheckoutFlowType };
  add_payment_info: Amount &
    Discounted & { items: AnalyticsItem[]; payment_type?: string; checkout_flow_type?: CheckoutFlowType };
  purchase: Amount &
    Discounted & {
      transaction_id?: string;
      items?: AnalyticsItem[];
      payment_method?: string;
      shipping?: number;
      tax?: number;
      order_fulfillment_mode?: string;
      coupon?: string;
      product_images?: unknown;
      checkout_flow_type?: CheckoutFlowType;
    };
  refund: Amount & { items: RefundItem[] };
  search: Omit<ProductJourney, 'index'> & {
    search_category?: string;
    /** Whether the list offered sold-out products, and what the shopper chose: "in_stock-checked". */
    availability_filter?: string;
    /** Of the first page's products, how many can be bought. */
    shopable_ratio?: number;
    shopable_ratio_str?: string;
    non_shopable_ratio?: number;
    non_shopable_ratio_str?: string;
  };
  share: { item_id: string; method: 'system'; content_type: string };
  login: { method: 'email'; user_id: string; login_type: string };
  sign_up: { method: 'email' };
}

export interface CouponEvent {
  coupon_action: CouponAction;
  coupon?: string;
  coupon_description?: string;
  coupon_status?: 'valid' | 'invalid';
}

export enum CouponAction {
  Apply = 'apply',
  Available = 'available',
  Checkout = 'checkout',
  Copy = 'copy',
  Purchase = 'purchase',
  Remove = 'remove',
  Replace = 'replace',
}

export interface PaymentEvent {
  payment_status: 'Payment successful' | 'Payment unsuccessful' | 'Timeout or unknown error';
  transaction_id?: string;
  payment_failure_reason?: string;
  payment_method?: string;
  checkout_flow_type?: CheckoutFlowType;
}

export type SuggestionArrowEvent = Pick<
  ProductJourney,
  'search_type' | 'search_dropdown_position' | 'search_dropdown_selected' | 'search_term'
>;

/** How the server corrected the current search; empty when it did not. */
export interface SpellCorrection {
  originalterm?: string;
  spellterm?: string;
  spelltermtype?: 'suggestion' | 'autocorrect';
}
