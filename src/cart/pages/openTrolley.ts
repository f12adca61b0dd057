import { skip, type Subscription } from 'rxjs';
import { validAddressSub } from '@/account/addressHooks';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { showAlert } from '@/platform/device/alert';
import { regionService } from '@/platform/regionService';
import { wishlistService } from '@/wishlist/wishlistService';
import { cartConfig } from '../cartConfig';
import { wholeQuantity } from '../cartEntries';
import { cartService, type QuantityLine } from '../cartService';
import { cartWrites } from '../cartWrites';
import type { AppliedProductPromotion, CartEntry } from '../records';
import { toastRemoved } from './cartToasts';
import { TrolleyCoupons } from './trolleyCoupons';
import { lineKey, linesWithoutDeal, type TappedRow, type TrolleyRow, unitsMeant } from './trolleyRows';
import { logCartView } from './viewAnalytics';

/** Taps on a quantity that follow each other faster are one change. */
const TAPS_PAUSE_MS = 1000;
const FIRST_RETRY_MS = 1000;
const LONGEST_RETRY_MS = 15_000;

interface Tapped extends TappedRow {
  timer: ReturnType<typeof setTimeout>;
}

/** One trolley on the screen, as a page or as a sheet: all that the shopper does there. */
export class OpenTrolley extends TrolleyCoupons {
  private subscriptions: Subscription[] = [];
  private isOpen = false;
  private retry: ReturnType<typeof setTimeout> | undefined;
  private retryMs = FIRST_RETRY_MS;
  private readonly tapped = new Map<string, Tapped>();
  private isFilling = false;

  /** A guest is on the way to signing in. */
  private isSigningIn = false;
  /** A guest has signed in on the way from here: the trolley that is shown is still to grow. */
  private awaitsMerge = false;
  /** A guest's heart, to be carried out after signing in. */
  private productId: string | undefined;

  protected isHeld(): boolean {
    const isMerging = this.awaitsMerge && (cartService.busyMerging || this.view.hasMergedCart);
    return this.isSigningIn || isMerging;
  }

  /** When the trolley comes on the screen, each time. */
  readonly open = (): void => {
    if (this.isOpen) return;
    this.isOpen = true;
    this.patch({ isOnScreen: true });
    this.refresh();
    this.subscriptions = [
      validAddressSub().subscribe((isValidAddress) => this.patch({ isValidAddress })),
      regionService.currentRegion$.subscribe(() => void this.followRegion()),
      cartService.hasMergedCarts$.subscribe((hasMerged) => {
        // The service lowers its flag once the trolley is loaded; the shopper has not read the message by then.
        if (hasMerged) this.patch({ hasMergedCart: true });
      }),
      cartService.busyMerging$.pipe(skip(1)).subscribe((isMerging) => {
        this.patch();
        // There may have been no trolley for coupons before.
        if (!isMerging) void this.loadCoupons();
      }),
      cartService.cartLoading$.subscribe((isLoading) => this.showLoading(isLoading)),
      cartService.cart$.subscribe(() => void this.guestWishlist()),
      cartWrites.isFilling$.subscribe((isFilling) => this.followWrites(isFilling)),
    ];
  };

  /** When it leaves the screen. What the shopper tapped is still sent. */
  readonly close = (): void => {
    if (!this.isOpen) return;
    this.isOpen = false;
    this.patch({ isOnScreen: false });
    clearTimeout(this.retry);
    this.subscriptions.forEach((subscription) => subscription.unsubscribe());
    this.subscriptions = [];
    this.sendTapped();
    [...this.tapped.keys()].forEach((key) => this.forgetTaps(key));
  };

  /** Loads what the platform holds now, and settles what a sign-in has left open. */
  readonly refresh = (): void => {
    if (!this.isOpen) return;
    void cartService.loadCart().then(logCartView);

    if (authInstance.isGuest) {
      if (this.isSigningIn) this.productId = undefined;
      this.awaitsMerge = false;
    } else if (cartConfig.mergeLoad || this.isSigningIn) this.awaitsMerge = true;
    this.isSigningIn = false;
    cartConfig.mergeLoad = false;
    cartConfig.cartNavigate = false;

    this.patch({ isCouponsLoading: true });
    void this.loadCoupons().then(() => this.patch({ isCouponsLoading: false }));
  };

  /** The shopper is back from another app or window, and may have changed the trolley there. */
  readonly catchUp = (): void => {
    if (!this.isOpen || cartService.cartLoading$.getValue()) return;
    void cartService.loadCart();
    void this.loadCoupons();
  };

  /** What was sent from the page before may arrive after the trolley was loaded. */
  private followWrites(isFilling: boolean) {
    this.isFilling = isFilling;
    this.patch({ isOutdated: isFilling || cartService.isUnsure });
    if (!isFilling && cartService.isUnsure && !cartService.cartLoading$.getValue()) void cartService.loadCart();
  }

  private showLoading(isLoading: boolean) {
    // A trolley that is still shown may hold other quantities by now, or a line that was taken off too early.
    const isUnknown = cartService.hasFailedLoad;
    this.patch({ loading: isLoading || isUnknown, isUnreachable: isUnknown });
    if (isLoading) return;
    this.patch({ isOutdated: this.isFilling || cartService.isUnsure });
    clearTimeout(this.retry);
    if (!isUnknown) {
      this.retryMs = FIRST_RETRY_MS;
      return;
    }
    this.retry = setTimeout(() => {
      void cartService.loadCart().then((response) => response && logCartView(response));
      void this.loadCoupons();
    }, this.retryMs);
    this.retryMs = Math.min(this.retryMs * 2, LONGEST_RETRY_MS);
  }

  /** Another store has other prices, stock and coupons. */
  private async followRegion() {
    const address = cartService.cartValue?.cart?.deliveryAddress;
    if (!address || regionService.store === (address.closestStore ?? address.defaultStore)) return;
    this.patch({ isUpdatingCoupons: true });
    await this.change(async () => {
      await Promise.all([this.loadCoupons(), cartService.loadCart()]);
    });
    this.patch({ isUpdatingCoupons: false });
  }

  /** The line that a row stands for, as it is now. */
  private lineOf({ key }: TrolleyRow): CartEntry | undefined {
    const entries = cartService.cartValue?.cart?.entries ?? [];
    return entries.find((entry) => lineKey(entries, entry) === key);
  }

  /** Shows each tap at once, and sends what the taps end at. */
  tapQuantity(row: TrolleyRow, quantity: number): void {
    clearTimeout(this.tapped.get(row.key)?.timer);
    const timer = setTimeout(() => void this.settleTaps(row.key), TAPS_PAUSE_MS);
    this.tapped.set(row.key, { row, quantity, timer });
    this.want({ row, quantity });
  }

  private want(tapped: TappedRow) {
    this.patch({ wanted: { ...this.view.wanted, [tapped.row.key]: tapped } });
  }

  private forgetTaps(key: string) {
    clearTimeout(this.tapped.get(key)?.timer);
    this.tapped.delete(key);
    const { [key]: _answered, ...wanted } = this.view.wanted;
    this.patch({ wanted });
  }

  /** Without waiting for a pause; a question nobody would see is not asked. */
  sendTapped(): void {
    for (const [key, { quantity }] of this.tapped) if (quantity > 0) void this.settleTaps(key);
  }

  /** False when the platform refused the quantity. */
  private async settleTaps(key: string): Promise<boolean> {
    const taps = this.tapped.get(key);
    if (!taps) return true;
    clearTimeout(taps.timer);
    this.tapped.delete(key);
    const { row } = taps;
    let { quantity } = taps;
    if (quantity === 0 && !(await confirmsRemoval())) {
      quantity = 1;
      this.want({ row, quantity });
    }
    const isAccepted = await this.updateQuantity({ row, quantity });
    if (!this.tapped.has(key)) this.forgetTaps(key);
    return isAccepted;
  }

  private updateQuantity(tapped: TappedRow): Promise<boolean> {
    const isSo = (entry: CartEntry | undefined) => !entry || unitsMeant(tapped, entry) === wholeQuantity(entry);
    if (this.isIdle && isSo(this.lineOf(tapped.row))) return Promise.resolve(true);
    return this.changeKnownLines(async () => {
      const entry = this.lineOf(tapped.row);
      if (!entry || isSo(entry)) return true;
      return this.send([{ entryNumber: entry.entryNumber, quantity: unitsMeant(tapped, entry) }]);
    });
  }

  /** How many units stay depends on how many there are: nothing is sent while nobody knows. */
  private changeKnownLines(work: () => Promise<boolean>): Promise<boolean> {
    return this.changeLines(async () => (await cartService.isKnown()) && work());
  }

  private async send(lines: QuantityLine[]): Promise<boolean> {
    const reply = await cartService.updateCartItemQuantity(lines, true, true);
    return !!reply && !(reply instanceof Error);
  }

  /** Of a remainder, the units in deals stay. False when the line is still there. */
  async removeItemFromCart(row: TrolleyRow): Promise<boolean> {
    this.forgetTaps(row.key);
    return this.changeKnownLines(async () => {
      const entry = this.lineOf(row);
      if (!entry) return true;
      const { entryNumber } = entry;
      const kept = unitsMeant({ row, quantity: 0 }, entry);
      const isRemoved =
        kept > 0
          ? await this.send([{ entryNumber, quantity: kept }])
          : !!(await cartService.removeItemFromCart(entryNumber, false, regionService.store, true));
      if (isRemoved) toastRemoved();
      return isRemoved;
    });
  }

  /** Takes out what the deal consumes, and leaves the other units of its products. */
  async removeBkwDealFromCart(deal: AppliedProductPromotion): Promise<boolean> {
    return this.changeKnownLines(async () => {
      const lines = linesWithoutDeal(cartService.cartValue?.cart, deal);
      if (lines.length === 0) return true;
      const isRemoved = await this.send(lines);
      if (isRemoved) toastRemoved();
      return isRemoved;
    });
  }

  /**
   * The heart of a row: into the first list, or out of all. The product stays in the trolley, except for a guest, who
   * signs in first. False when the lists are as they were.
   */
  async moveToWishList({ product }: CartEntry, isWished: boolean, signIn: () => void): Promise<boolean> {
    const { code, name } = product;
    const price = product.price?.value;
    if (authInstance.isGuest) {
      this.productId = code;
      this.isSigningIn = true;
      this.patch();
      signIn();
      return false;
    }
    return this.changeLines(async () => {
      try {
        if (isWished) {
          await wishlistService.addProductToWishlist({ price }, code);
          // A removal goes by the lists that are held.
          await wishlistService.fetchWishlists().catch(() => null);
        } else {
          firebaseAnalytics.logEvent('remove_from_wishlist', { name, id: code, price });
          await wishlistService.removeProductFromAllWishlists(code);
        }
      } catch {
        return false;
      }
      await cartService.loadCart();
      return true;
    });
  }

  /** What a guest's heart was meant to do, in the shopper's own trolley: into the list, then out of the trolley. */
  private async guestWishlist(): Promise<void> {
    if (!this.productId || !authInstance.isUser) return;
    const isMerged = (await cartService.getCartId({ toMerge: true })) === 'current';
    const { productId } = this;
    const { busyMerging, cartValue } = cartService;
    const entry = cartValue?.cart?.entries?.find(({ product }) => product.code === productId);
    if (!isMerged || busyMerging || this.view.hasMergedCart || !productId || !entry) return;
    this.productId = undefined;
    await this.changeLines(async () => {
      try {
        await wishlistService.addProductToWishlist({ price: entry.product.price?.value }, productId);
      } catch {
        return;
      }
      const entries = cartService.cartValue?.cart?.entries ?? [];
      const line = entries.find(({ product }) => product.code === productId);
      if (line) await cartService.removeItemFromCart(line.entryNumber);
      await cartService.loadCart();
    });
  }

  /** The shopper has read that the trolleys were merged. */
  closeMerge(): void {
    cartService.clearMerged();
    cartConfig.mergeLoad = false;
    this.awaitsMerge = false;
    this.patch({ hasMergedCart: false });
    void this.guestWishlist();
  }

  /** Sends what was tapped last and waits for it: nobody pays for another quantity than the one on the screen. */
  async readyForCheckout(): Promise<boolean> {
    this.patch({ isCartUpdating: true });
    const accepted = await Promise.all([...this.tapped.keys()].map((key) => this.settleTaps(key)));
    await this.change(() => Promise.resolve());
    return this.isOpen && accepted.every(Boolean);
  }

  /** A guest signs in on the way to the checkout. */
  leaveForSignIn(): void {
    this.isSigningIn = authInstance.isGuest;
    this.patch();
  }
}

const confirmsRemoval = () =>
  new Promise<boolean>((answer) =>
    showAlert({
      title: 'Remove item',
      message: 'Are you sure you want to remove this item from your cart?',
      buttons: [
        { text: 'Remove', style: 'default', onPress: () => answer(true) },
        { text: 'Cancel', style: 'cancel', onPress: () => answer(false) },
      ],
      cancelable: true,
      onDismiss: () => answer(false),
    }),
  );
