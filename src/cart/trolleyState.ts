import type { AxiosResponse } from 'axios';
import { BehaviorSubject } from 'rxjs';
import { authInstance } from '@/platform/api/clients';
import { firstServerError, httpFailureOf } from '@/platform/api/failure';
import { userPath } from '@/platform/api/userPath';
import { CONFIG } from '@/platform/config';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Identity, type IsStillWanted, NewestLoad } from '@/platform/identity';
import { Insider } from '@/platform/marketing/insider';
import { Logger } from '@/platform/log/logger';
import { masked } from '@/platform/log/logMasking';
import { regionService } from '@/platform/regionService';
import { changesOf, type Published } from '@/platform/useSubject';
import { gaTotal, itemAddedToInsider } from './cartAnalytics';
import { completeLines, noteInvalidModifications } from './cartEntries';
import type { CartRecord, CartResponse } from './records';

export type CartReply = AxiosResponse<CartResponse>;

const GUEST_CART_ID = 'guest_cart_id';
const never: IsStillWanted = () => false;

export const skipsLiquorLicence = () => FeatureFlagStore.getInstance().isFlagEnabled('isNewLiquorLicenceEnabled');

/** Which cart is the shopper's, and what the commerce platform says is in it. */
export class TrolleyState {
  protected readonly _cart = new BehaviorSubject<CartResponse | null>(null);
  private readonly _cartLoading = new BehaviorSubject(false);
  /** Region detection and the delivery location put the counts of their own replies on it. */
  readonly _cartBadge = new BehaviorSubject<number | null>(null);
  private readonly _hasMergedCarts = new BehaviorSubject(false);
  private readonly _busyMerging = new BehaviorSubject(false);

  readonly cart$: Published<CartResponse | null> = this._cart;
  readonly cartLoading$ = changesOf(this._cartLoading);
  /** Units in the trolley; null before a count has arrived. */
  readonly cartBadge$ = changesOf(this._cartBadge);
  /** A trolley filled as a guest has just been merged into the shopper's own. */
  readonly hasMergedCarts$ = changesOf(this._hasMergedCarts);
  /** A merge request is on its way. */
  readonly busyMerging$ = changesOf(this._busyMerging);

  /** Empty before it is known, a guest's cart guid, null for a guest without a cart, "current" for a shopper. */
  cartID$: string | null = '';
  isFreeDelivery$ = false;
  /** The last load failed without an answer to whether there is a trolley. */
  hasFailedLoad = false;

  protected readonly identity = new Identity();
  /** How many changes the platform has answered. */
  protected changes = 0;
  /** How many carts were loaded and shown. */
  protected shown = 0;
  /** The platform may have another trolley than the one that is shown: true until the next load has worked. */
  isUnsure = false;

  private readonly loads = new NewestLoad<CartResponse>(this.identity, (isLoading) =>
    this._cartLoading.next(isLoading),
  );
  /** Whether the cart that is shown belongs to who uses the app now. */
  private isOwnCart = never;
  /** A guest's cart whose id the phone may have failed to store. */
  private guestId: string | null = null;
  /** How often a shopper has signed out: what was asked for before is nobody's any more. */
  protected signOuts = 0;

  constructor() {
    this.identity.ended$.subscribe(() => this._busyMerging.next(false));
    void this.getCartId();
  }

  get cartValue(): CartResponse | null {
    return this._cart.value;
  }

  get hasMergedCarts(): boolean {
    return this._hasMergedCarts.value;
  }

  get busyMerging(): boolean {
    return this._busyMerging.value;
  }

  /** The id in paths: whatever a guest has left behind, a shopper's cart is "current". */
  get ownCartId(): string {
    return authInstance.isUser ? 'current' : (this.cartID$ ?? '');
  }

  /**
   * The id of the cart to use. Only the sign-in step asks with `toMerge`: it gets the cart that was filled before
   * signing in, for as long as that one has not been merged.
   */
  async getCartId({ toMerge = false } = {}): Promise<string | null> {
    const isWanted = this.identity.remember();
    const before = this.cartID$;
    let guestId: string | null;
    try {
      guestId = (await keyValueStorage.getItem(GUEST_CART_ID)) || this.guestId;
    } catch {
      return null;
    }
    if (!isWanted()) return null;
    if (authInstance.isUser) {
      this.cartID$ = 'current';
      return (toMerge && guestId) || 'current';
    }
    // A first add may have made the cart while the phone was reading.
    if (this.cartID$ === before) this.cartID$ = guestId;
    return this.cartID$;
  }

  async setGuestCartId(id: string): Promise<void> {
    if (this.cartID$) return;
    this.cartID$ = id;
    await this.keepGuestId(id);
  }

  private async keepGuestId(id: string) {
    this.guestId = id;
    try {
      await keyValueStorage.setItem(GUEST_CART_ID, id);
    } catch (error) {
      console.error('Error caching guest cart ID:', error);
    }
  }

  async clearGuestCartId(): Promise<void> {
    const isWanted = this.identity.remember();
    try {
      await keyValueStorage.removeItem(GUEST_CART_ID);
      if (!isWanted()) return;
      this.guestId = null;
      this.cartID$ = 'current';
    } catch (error) {
      console.error('Failed to remove guest cart ID:', error);
    }
  }

  /** The trolley may have been changed elsewhere, also since a load that is under way began. */
  doubt(): void {
    this.changes += 1;
    this.isUnsure = this.cartValue !== null;
  }

  /** Resolves with nothing when there is no cart or it could not be loaded. Never rejects. */
  loadCart(): Promise<CartResponse | undefined> {
    return this.loads.run((isWanted) => this.load(isWanted));
  }

  private async load(isWanted: IsStillWanted): Promise<CartResponse | undefined> {
    if (authInstance.isUser) this.cartID$ = 'current';
    else await this.getCartId();
    if (!isWanted()) return undefined;
    if (!this.cartID$) {
      this.hasFailedLoad = false;
      this.isUnsure = false;
      console.log('Cannot fetch cart as a guest without a valid cart ID');
      return undefined;
    }
    try {
      const { data: response } = await this.latestCart(isWanted);
      if (!isWanted()) return undefined;
      if (!response) throw new Error('The reply holds no cart');
      this.show(response);
      return response;
    } catch (error) {
      if (isWanted()) this.loadFailed(error);
      return undefined;
    }
  }

  /** Asks again when something was changed meanwhile: the reply may not know of it. */
  private async latestCart(isWanted: IsStillWanted): Promise<CartReply> {
    for (;;) {
      const { changes } = this;
      const answer = this.getCartInfo(isWanted);
      await answer.catch(() => undefined);
      if (!isWanted() || changes === this.changes) return answer;
    }
  }

  private show(response: CartResponse) {
    const { cart } = response;
    completeLines(response);
    noteInvalidModifications(response);
    if (!authInstance.isUser && cart?.guid) void this.setGuestCartId(cart.guid);
    this.isOwnCart = this.identity.remember();
    this.shown += 1;
    this.isUnsure = false;
    this.hasFailedLoad = false;
    this._cart.next(response);
    this.isFreeDelivery$ = !!cart?.isFreeDelivery;
    this.showCount(cart);
  }

  protected showCount(cart: CartRecord | undefined) {
    this._cartBadge.next(cart?.totalUnitCount ?? null);
  }

  /** The shopper goes on seeing the trolley that was loaded last, unless the platform says that there is none. */
  private loadFailed(error: unknown) {
    Logger.error('Failed to fetch cart:', { error });
    console.error('Failed to fetch cart:', masked(error));
    if (firstServerError(error)?.reason === 'notFound') {
      // A shopper without a cart may still have the one from before signing in.
      if (!authInstance.isUser) this.forgetGuestId();
      this.showNoCart();
      return;
    }
    this.hasFailedLoad = true;
    if (this.cartValue && !this.isOwnCart()) {
      this._cart.next(null);
      this._cartBadge.next(null);
    }
  }

  /** The cart as the platform has it now; publishes nothing. */
  async getCartInfo(isWanted = this.identity.remember()): Promise<CartReply> {
    return authInstance.httpClient.get<CartResponse>(userPath`carts/${this.ownCartId}`, {
      params: {
        fields: 'FULL',
        storeId: regionService.store,
        channelType: CONFIG.channelType,
        isEnhancedTvLicenseFlow: FeatureFlagStore.getInstance().isFlagEnabled('isNewTvLicenseEnabled'),
        skipLiquorLicense: skipsLiquorLicence(),
      },
      isWanted,
    });
  }

  /** Signing out forgets also the trolley that was filled as a guest. */
  forgetCarts(): void {
    this.signOuts += 1;
    this.forgetGuestId();
    this.clearCart();
  }

  /** Forgets the shopper's trolley on the phone. One that was filled as a guest still waits for its merge. */
  clearCart(): void {
    this.identity.begin();
    this._hasMergedCarts.next(false);
    this.showNoCart();
  }

  private forgetGuestId() {
    this.guestId = null;
    keyValueStorage.removeItem(GUEST_CART_ID).catch((error: unknown) => {
      console.error('Failed to remove guest cart ID:', error);
    });
  }

  private showNoCart() {
    this.cartID$ = '';
    this.isFreeDelivery$ = false;
    this.isUnsure = false;
    this.hasFailedLoad = false;
    this._cartBadge.next(null);
    this._cart.next(null);
    Insider.cartCleared();
  }

  /** Puts the trolley that was filled before signing in into the shopper's own. Never rejects. */
  async mergeCart(
    anonymousGuid: string,
    storeId = regionService.store,
    fields = 'FULL',
    channelType = CONFIG.channelType,
  ): Promise<void> {
    if (!authInstance.isUser || !anonymousGuid || anonymousGuid === 'current' || this.busyMerging) return;
    const isWanted = this.identity.remember();
    this._busyMerging.next(true);
    try {
      await authInstance.httpClient.post('/telhybris/v2/telvo/users/current/carts', undefined, {
        params: { fields, anonymousGuid, storeId, channelType, skipLiquorLicense: skipsLiquorLicence() },
        sendOnce: true,
        isWanted,
      });
    } catch (error) {
      if (!isWanted()) return;
      this._busyMerging.next(false);
      Logger.error('Failed to merge cart:', httpFailureOf(error)?.response);
      // Merged before, with a reply that never came, or no longer there.
      if (firstServerError(error)?.reason === 'notFound') void this.clearGuestCartId();
      this.changes += 1;
      void this.loadCart();
      return;
    }
    if (!isWanted()) return;
    this._hasMergedCarts.next(true);
    this._busyMerging.next(false);
    this.changes += 1;
    void this.clearGuestCartId();
    const merged = await this.loadCart();
    for (const entry of merged?.cart?.entries ?? []) {
      // Also the units in deals.
      const units = entry.trueQuantity ?? entry.quantity;
      itemAddedToInsider(entry, units, gaTotal(entry, units));
    }
    this._hasMergedCarts.next(false);
  }

  /**
   * A guest's first add was answered only after signing in: nobody knew of its cart when the trolleys were merged.
   * Kept until a merge has worked, as every guest's cart.
   */
  protected async mergeLate(guid: string): Promise<void> {
    const isWanted = this.identity.remember();
    await this.keepGuestId(guid);
    if (isWanted()) await this.mergeCart(guid);
  }

  /** The shopper has seen that the trolleys were merged. */
  clearMerged(): void {
    this._hasMergedCarts.next(false);
  }
}
