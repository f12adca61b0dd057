import type { AxiosResponse } from 'axios';
import { searchService } from '@/catalogue/searchService';
import { authInstance } from '@/platform/api/clients';
import { failureOf, httpFailureOf } from '@/platform/api/failure';
import { userPath } from '@/platform/api/userPath';
import { CONFIG } from '@/platform/config';
import { showAlert } from '@/platform/device/alert';
import type { IsStillWanted } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import { onSignOut } from '@/platform/signOutHooks';
import { plugInTrolley } from '@/platform/trolleyHook';
import { Turns } from '@/platform/turns';
import { toastService } from '@/ui/toast/toastService';
import {
  type AddLine,
  type AddToCartOptions,
  type CartEventParams,
  logAdded,
  logLineRemoved,
  logQuantityChanged,
  removeInsiderProduct,
} from './cartAnalytics';
import { renumbered, withoutLines } from './cartEntries';
import { cartWrites } from './cartWrites';
import type { CartEntry, CartResponse, CouponReply, Voucher } from './records';
import { type CartReply, skipsLiquorLicence, TrolleyState } from './trolleyState';

export interface QuantityLine {
  entryNumber: number;
  /** 0 removes the line. */
  quantity: number;
}

export interface CouponBody {
  couponCode: string;
  skipLiquorLicense?: boolean;
}

export interface ReplaceCouponBody extends CouponBody {
  /** The applied coupon, which gives way. */
  removeCouponCode: string;
}

interface ChangeOptions {
  /** Lines that are gone when the change has worked. */
  removed?: readonly number[];
  /** After a refusal of the platform everything is as it was, also on the screen. */
  isHarmless?: boolean;
}

const ADD_TO_CART: CartEventParams = { addToCartType: 'add to cart' };

/** The shopper's one trolley, which the commerce platform keeps. Totals and deals are always the platform's. */
export class CartService extends TrolleyState {
  /** Lines are named by numbers that change when one goes, so such changes never overlap. */
  private readonly lineChanges = new Turns();
  /** A guest's first add makes the cart that the next one must go into. */
  private readonly firstAdds = new Turns();
  private openChanges = 0;

  /** Resolves with nothing when a product came back low on stock. */
  addItemToCart(
    entries: readonly AddLine[],
    analyticsOptions: AddToCartOptions = {},
    gaParams: CartEventParams = ADD_TO_CART,
    promotionName?: string,
  ): Promise<CartReply | undefined> {
    const isWanted = this.identity.remember();
    const add = () => this.add(isWanted, entries, analyticsOptions, gaParams, promotionName);
    return cartWrites.follow(() => {
      if (authInstance.isUser || this.cartID$) return add();
      return this.firstAdds.take(async () => {
        if (isWanted()) await this.getCartId();
        return add();
      });
    });
  }

  private async add(
    isWanted: IsStillWanted,
    entries: readonly AddLine[],
    options: AddToCartOptions,
    gaParams: CartEventParams,
    promotionName: string | undefined,
  ): Promise<CartReply | undefined> {
    const { signOuts } = this;
    const makesGuestCart = !authInstance.isUser && !this.cartID$;
    try {
      const reply = await this.change(isWanted, () =>
        authInstance.httpClient.post<CartResponse>(
          userPath`carts/createAndAddToCart`,
          {
            channel: 'NATIVE',
            entries,
            type: 'cartWsDTO',
            skipLiquorLicense: skipsLiquorLicence(),
            ...(!authInstance.isUser && this.cartID$ && { code: this.cartID$ }),
          },
          {
            params: { fields: 'FULL', storeId: regionService.store, channelType: 'NATIVE' },
            sendOnce: true,
            isWanted,
          },
        ),
      );
      const { cart } = reply.data;
      if (!isWanted()) {
        const isSameShopper = authInstance.isUser && signOuts === this.signOuts;
        if (makesGuestCart && isSameShopper && cart?.guid) void this.mergeLate(cart.guid);
        return undefined;
      }
      this.showCount(cart);
      this.isUnsure = true;
      if (!authInstance.isUser && cart?.guid) void this.setGuestCartId(cart.guid);
      if (cart?.modifiedProducts?.some(({ status }) => status === 'lowStock')) return undefined;
      if ((reply.data.status ?? 'Success') !== 'Success') throw new Error('The add was not accepted');
      if (options.cb) {
        options.code = cart?.code;
        options.cb(options);
      } else {
        void this.logAnalyticsEvent(entries, options, gaParams, cart?.code, promotionName);
      }
      return reply;
    } catch (error) {
      if (isWanted()) Logger.error('Failed to add item to cart:', { error });
      throw error;
    }
  }

  private async logAnalyticsEvent(
    lines: readonly AddLine[],
    options: AddToCartOptions,
    gaParams: CartEventParams,
    cartCode: string | undefined,
    promotionName: string | undefined,
  ): Promise<void> {
    try {
      const { data } = await this.getCartInfo();
      logAdded({ lines, entries: data.cart?.entries ?? [], cartCode, options, gaParams, promotionName });
    } catch (error) {
      Logger.error('Failed to make cart fetch API call Error: ', error);
    }
  }

  /** Resolves with the failure when there was one; the shopper has then been told. */
  updateCartItemQuantity(
    entries: readonly QuantityLine[],
    track = true,
    reload = false,
    gaParams: CartEventParams = ADD_TO_CART,
  ): Promise<CartReply | Error | undefined> {
    for (const line of entries) line.quantity = Math.max(0, line.quantity);
    const isWanted = this.identity.remember();
    const numbers = entries.map(({ entryNumber }) => this.followLine(entryNumber));
    return this.changeLines(async () => {
      try {
        if (this.isUnsure) await this.makeSure();
        const lines = entries.flatMap(({ quantity }, place) => {
          const entryNumber = numbers[place]?.();
          return entryNumber === undefined ? [] : [{ entryNumber, quantity }];
        });
        if (!isWanted() || lines.length === 0) return undefined;
        return await this.changeQuantities(isWanted, lines, track, reload, gaParams);
      } catch (error) {
        if (!isWanted()) return undefined;
        tellRefusal(error);
        return error instanceof Error ? error : new Error(String(error));
      }
    });
  }

  private async changeQuantities(
    isWanted: IsStillWanted,
    lines: readonly QuantityLine[],
    track: boolean,
    reload: boolean,
    gaParams: CartEventParams,
  ): Promise<CartReply | undefined> {
    const changed = track ? lines.map(({ entryNumber }) => this.entryWith(entryNumber)) : [];
    const removed = lines.filter(({ quantity }) => quantity === 0).map(({ entryNumber }) => entryNumber);
    if (track && removed.length > 0) this.dropLines(removed);
    const reply = await this.change(
      isWanted,
      () =>
        authInstance.httpClient.post<CartResponse>(
          userPath`carts/updateCartItem`,
          {
            channel: CONFIG.channelType,
            code: this.ownCartId,
            entries: lines,
            skipLiquorLicense: skipsLiquorLicence(),
          },
          {
            params: { fields: 'FULL', storeId: regionService.store, channelType: CONFIG.channelType },
            sendOnce: removed.length > 0,
            isWanted,
          },
        ),
      { removed, isHarmless: removed.length === 0 },
    );
    if (!isWanted()) return undefined;
    const { cart } = reply.data;
    this.isFreeDelivery$ = !!cart?.isFreeDelivery;
    if (track) {
      lines.forEach((line, place) => {
        const entry = changed[place];
        if (!entry) {
          Logger.critical('Product not existing when updating cart quantity', line);
          return;
        }
        if (line.quantity === 0) removeInsiderProduct(entry, this.cartValue?.cart?.entries);
        logQuantityChanged(entry, line.quantity, cart, gaParams);
      });
    }
    if (reload) await this.loadCart();
    else this.showCount(cart);
    return reply;
  }

  /** Resolves with nothing when the line could not be removed; the trolley is then loaded again. */
  removeItemFromCart(
    entryNumber: number,
    omitChannelType = true,
    storeId = regionService.store,
    reload = false,
  ): Promise<CartReply | undefined> {
    const isWanted = this.identity.remember();
    const number = this.followLine(entryNumber);
    return this.changeLines(async () => {
      try {
        if (this.isUnsure) await this.makeSure();
        const line = number();
        if (!isWanted() || line === undefined) return undefined;
        const entry = this.entryWith(line);
        const answer = this.change(
          isWanted,
          () =>
            authInstance.httpClient.delete<CartResponse>(userPath`carts/${this.ownCartId}/entries/${line}`, {
              params: { storeId, ...(!omitChannelType && { channelType: CONFIG.channelType }) },
              sendOnce: true,
              isWanted,
            }),
          { removed: [line] },
        );
        logLineRemoved(entry, this.cartValue?.cart?.code, searchService.getSearchTerm());
        this.dropLines([line]);
        const reply = await answer;
        if (!isWanted()) return undefined;
        const { cart } = reply.data;
        this.isFreeDelivery$ = !!cart?.isFreeDelivery;
        removeInsiderProduct(entry, this.cartValue?.cart?.entries);
        this.showCount(cart);
        if (reload) await this.loadCart();
        return reply;
      } catch (error) {
        if (!isWanted()) return undefined;
        Logger.error('Failed to remove item from cart:', { error: httpFailureOf(error)?.response });
        return undefined;
      }
    });
  }

  /** Resolves with nothing when the trolley could not be emptied; the shopper has then been told. */
  removeAllItemsFromCart(): Promise<CartReply | undefined> {
    const isWanted = this.identity.remember();
    return this.changeLines(async () => {
      if (!isWanted()) return undefined;
      try {
        const reply = await this.change(isWanted, () =>
          authInstance.httpClient.delete<CartResponse>(userPath`carts/${this.ownCartId}`, {
            params: { storeId: regionService.store },
            sendOnce: true,
            isWanted,
          }),
        );
        if (!isWanted()) return undefined;
        await this.loadCart();
        return reply;
      } catch (error) {
        if (!isWanted()) return undefined;
        toastService.notify({
          text: 'Failed to remove all items from cart!',
          minorPadding: false,
          hapticSuccess: false,
        });
        Logger.error('Failed to remove all items from cart:', { error: httpFailureOf(error)?.response });
        return undefined;
      }
    });
  }

  /** The coupons that the shopper may use; nothing while there is no trolley. */
  async getCartCoupons(): Promise<Voucher[] | undefined> {
    if (!this.cartID$) await this.getCartId();
    if (!this.cartID$) return undefined;
    const isWanted = this.identity.remember();
    try {
      const { data } = await authInstance.httpClient.get<{ vouchers?: Voucher[] }>(this.couponPath('couponsList'), {
        params: { fields: 'DEFAULT', channelType: 'NATIVE' },
        isWanted,
      });
      return isWanted() ? (data.vouchers ?? []) : undefined;
    } catch (error) {
      Logger.error('Failed to fetch cart coupons:', httpFailureOf(error)?.response);
      throw error;
    }
  }

  addCartCoupons(body: CouponBody) {
    return this.changeCoupon('apply', body, 'Failed to add cart coupon:');
  }

  removeCartCoupons(body: CouponBody) {
    return this.changeCoupon('remove', body, 'Failed to remove cart coupon:');
  }

  replaceCartCoupons(body: ReplaceCouponBody) {
    return this.changeCoupon(
      'replace',
      { ...body, skipLiquorLicense: skipsLiquorLicence() },
      'Failed to replace cart coupon:',
    );
  }

  private async changeCoupon(
    operation: 'apply' | 'remove' | 'replace',
    body: CouponBody,
    failure: string,
  ): Promise<AxiosResponse<CouponReply>> {
    const isWanted = this.identity.remember();
    try {
      if (!this.cartID$) throw new Error('There is no trolley for a coupon');
      const params = { fields: 'DEFAULT', channelType: 'NATIVE', pos: regionService.store };
      const send = () =>
        authInstance.httpClient.post<CouponReply>(this.couponPath(operation), body, { params, isWanted });
      return await cartWrites.follow(() => this.change(isWanted, send, { isHarmless: true }));
    } catch (error) {
      Logger.error(failure, httpFailureOf(error)?.response);
      throw error;
    }
  }

  private couponPath(operation: string): string {
    return `/${userPath`carts/${this.ownCartId}/coupons/${operation}`}`;
  }

  private changeLines<Reply>(work: () => Promise<Reply>): Promise<Reply> {
    return cartWrites.follow(() => this.lineChanges.take(work));
  }

  /** False when the platform may have another trolley than the one that is shown, and can't be asked. */
  async isKnown(): Promise<boolean> {
    if (this.isUnsure) await this.loadCart();
    return !this.isUnsure;
  }

  /** Which number a line has must be known before it is used: another line would change or go instead. */
  private async makeSure() {
    if (!(await this.isKnown())) throw new Error('The trolley could not be loaded');
  }

  /**
   * Sends a change. When it failed, or when another one was answered meanwhile, nobody knows which answer tells the
   * latest: the trolley is then loaded again, so that no line is hidden that would be paid for.
   */
  private async change<Reply>(
    isWanted: IsStillWanted,
    send: () => Promise<Reply>,
    { removed = [], isHarmless = false }: ChangeOptions = {},
  ): Promise<Reply> {
    const { changes, shown } = this;
    let isUnsure = false;
    this.openChanges += 1;
    try {
      const reply = await send();
      if (removed.length > 0 && isWanted()) isUnsure = shown !== this.shown || !this.numberAnew(removed);
      return reply;
    } catch (error) {
      isUnsure = !isHarmless || failureOf(error).kind !== 'refused';
      throw error;
    } finally {
      this.openChanges -= 1;
      isUnsure ||= this.openChanges > 0 || changes !== this.changes;
      this.changes += 1;
      if (isUnsure && isWanted()) {
        this.isUnsure = true;
        void this.loadCart();
      }
    }
  }

  private entryWith(entryNumber: number): CartEntry | undefined {
    return this.cartValue?.cart?.entries?.find((entry) => entry.entryNumber === entryNumber);
  }

  /** The number that a line has later on; none once it has gone. A line that is not shown keeps the number given. */
  private followLine(entryNumber: number): () => number | undefined {
    const code = this.entryWith(entryNumber)?.product.code;
    if (code === undefined) return () => entryNumber;
    return () => {
      if (this.entryWith(entryNumber)?.product.code === code) return entryNumber;
      return this.cartValue?.cart?.entries?.find(({ product }) => product.code === code)?.entryNumber;
    };
  }

  /** Takes lines off the screen before the platform has confirmed it. */
  private dropLines(removed: readonly number[]) {
    this.showEntries((entries) => withoutLines(entries, removed));
  }

  /** The lines left over, as the platform now numbers them; false when the removed ones are still shown. */
  private numberAnew(removed: readonly number[]): boolean {
    if (removed.some((entryNumber) => this.entryWith(entryNumber))) return false;
    this.showEntries((entries) => renumbered(entries, removed));
    return true;
  }

  private showEntries(change: (entries: readonly CartEntry[]) => CartEntry[]) {
    const response = this.cartValue;
    const cart = response?.cart;
    if (!cart?.entries?.length) return;
    // Whoever holds the reply of the load sees the change too; screens draw again for a new record only.
    cart.entries = change(cart.entries);
    this._cart.next({ ...response, cart: { ...cart } });
  }
}

function tellRefusal(error: unknown) {
  const failure = failureOf(error);
  if (failure.kind !== 'refused' || !failure.error) return;
  const { message = '', subject } = failure.error;
  showAlert({ title: message, message: subject || 'Something went wrong, please try again later' });
}

export const cartService = new CartService();

plugInTrolley({
  cartId: () => cartService.ownCartId || undefined,
  showUnitCount: (count) => cartService._cartBadge.next(count),
});
onSignOut('trolley', () => cartService.forgetCarts());
