import { firebase } from '../firebase';
import type { EventParameters } from '../firebase/services';
import { Logger } from '../log/logger';
import { appEvents } from './appEvents';
import type {
  AnalyticsEventName,
  CommerceEvents,
  CouponEvent,
  FieldsOf,
  PaymentEvent,
  SpellCorrection,
  SuggestionArrowEvent,
} from './events';

export { CouponAction } from './events';

export interface PageOptions {
  /** The route has no screen name of its own; its own name stands in. */
  useDefault?: boolean;
  page_type?: string;
}

/** What the app tells analytics. Every call returns at once, and no failure reaches the caller. */
class Analytics {
  /** The shopper tapped the suggested spelling; true until the next search brings its own correction. */
  suggestionTapped = false;
  private spellCorrection: SpellCorrection = {};
  private shownPage: EventParameters | undefined;
  /** The last page shown under each route or drawer, by the logger's name for it. */
  private readonly pages = new Map<string, EventParameters>();

  logEvent<Name extends AnalyticsEventName>(name: Name, ...[fields]: FieldsOf<Name>): void {
    void this.send(name, fields);
  }

  /** Also for the social network's app events. */
  logEventWithFacebook<Name extends AnalyticsEventName>(name: Name, ...[fields]: FieldsOf<Name>): void {
    void this.send(name, fields);
    appEvents.logEvent(name, fields as EventParameters | undefined);
  }

  /** What the server measured for a list, mostly a time; the event has the measure's name. */
  logServerTiming(metric: string, value: number | string): void {
    void this.send(metric, { [`${metric}_value`]: value });
  }

  setPage(page: string, screenName?: string, { useDefault = false, page_type }: PageOptions = {}): void {
    const shown = { screen_class: page, screen_name: screenName || page, page_type, is_default_name: useDefault };
    this.pages.set(Logger.getPage(), shown);
    this.showPage(shown);
  }

  /** After a drawer has closed: later events belong to the page below it again. */
  switchPages(page = Logger.getPage()): void {
    const below = this.pages.get(page);
    if (below && below !== this.shownPage) this.showPage(below);
  }

  private showPage(page: EventParameters) {
    this.shownPage = page;
    void this.send('screen_view', page);
  }

  setUserId(customerId: string): void {
    void quietly(firebase.analytics.setUserId(customerId));
  }

  setStoreId(storeId: string): void {
    void quietly(firebase.analytics.setUserProperty('store_id', storeId));
  }

  setMemberType(customerType: string): void {
    void quietly(firebase.analytics.setUserProperty('member_type', customerType));
  }

  removeMemberType(): void {
    void quietly(firebase.analytics.setUserProperty('member_type', null));
  }

  signOut(): void {
    void quietly(firebase.analytics.setUserId(null));
  }

  /** The staff or pensioner type is empty for other shoppers. */
  logLogin(login: CommerceEvents['login'], staffPensionerType = ''): void {
    void this.send('login', staffPensionerType ? { ...login, staff_pensioner_type: staffPensionerType } : login);
  }

  logSignUp(signUp: CommerceEvents['sign_up']): void {
    void this.send('sign_up', signUp);
  }

  logShare(share: CommerceEvents['share']): void {
    void this.send('share', share);
  }

  logCoupon(coupon: CouponEvent): void {
    void this.send('coupon', coupon);
  }

  logAddToCart(added: CommerceEvents['add_to_cart']): void {
    void this.send('add_to_cart', added);
  }

  logRemoveFromCart(removed: CommerceEvents['remove_from_cart']): void {
    void this.send('remove_from_cart', removed);
  }

  logViewCart(cart: CommerceEvents['view_cart']): void {
    void this.send('view_cart', cart);
  }

  logViewItem(item: CommerceEvents['view_item']): void {
    void this.send('view_item', item);
  }

  logViewItemList(list: CommerceEvents['view_item_list']): void {
    void this.send('view_item_list', list);
  }

  /** Settles once the event has been handed over. */
  logViewItemListWithPromice(list: CommerceEvents['view_item_list']): Promise<void> {
    return this.send('view_item_list', list);
  }

  logViewPromotion(promotion: CommerceEvents['view_promotion']): void {
    void this.send('view_promotion', promotion);
  }

  logAddToWishlist(added: CommerceEvents['add_to_wishlist']): void {
    void this.send('add_to_wishlist', added);
  }

  logBeginCheckout(checkout: CommerceEvents['begin_checkout']): void {
    void this.send('begin_checkout', checkout);
  }

  /** An address that is saved outside the checkout has nothing to tell. */
  logAddShippingInfo(shipping: CommerceEvents['add_shipping_info'] | Record<string, never>): void {
    void this.send('add_shipping_info', shipping);
  }

  logAddPaymentInfo(payment: CommerceEvents['add_payment_info']): void {
    void this.send('add_payment_info', payment);
  }

  logPurchase(purchase: CommerceEvents['purchase']): void {
    void this.send('purchase', purchase);
  }

  logPayment(payment: PaymentEvent): void {
    void this.send('payment', payment);
  }

  logRefund(refund: CommerceEvents['refund']): void {
    void this.send('refund', refund);
  }

  logSearch(search: CommerceEvents['search']): void {
    void this.send('search', search);
  }

  logArrowClick(suggestion: SuggestionArrowEvent): void {
    void this.send('search_arrow_click', suggestion);
  }

  logOOSFilterInteraction(label: string): void {
    void this.send('oos_filter_interaction', { label });
  }

  /** Goes with every event that carries a search term, until it is replaced or cleared by an empty record. */
  setDidYouMeanData(correction: SpellCorrection): void {
    this.spellCorrection = correction;
    this.suggestionTapped = false;
  }

  setSuggestionTapped(tapped: boolean): void {
    this.suggestionTapped = tapped;
  }

  private send(name: string, fields: object | undefined): Promise<void> {
    const corrected = fields && 'search_term' in fields ? { ...this.spellCorrection, ...fields } : fields;
    return quietly(firebase.analytics.logEvent(name, corrected as EventParameters | undefined));
  }
}

function quietly(work: Promise<void>): Promise<void> {
  return work.catch(() => undefined);
}

export const firebaseAnalytics = new Analytics();
