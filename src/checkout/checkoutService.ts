/*
 * Makes the checkout's requests: loading its details, moving entries between delivery and pickup,
 * declaring licences, placing orders and retrying payments. They all end in `send`, which checks
 * once the answer is there whether the shopper who asked is still around. What leads to a payment
 * passes through `sendAlone` first, which lets one through at a time. The choice of delivery or
 * pickup lives in device storage, written when entries move and read when the details load. One
 * shared instance holds the purchase data, which is dropped at sign-out.
 */
import { type AxiosRequestConfig, type AxiosResponse, CanceledError } from 'axios';
import { skipsLiquorLicence } from '@/cart/trolleyState';
import { authInstance } from '@/platform/api/clients';
import { path } from '@/platform/api/path';
import { userPath } from '@/platform/api/userPath';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Identity, type IsStillWanted } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import { onSignOut } from '@/platform/signOutHooks';
import { readOrderApiSwitch } from './orderApiSwitch';
import type {
  CheckoutDetails,
  CollectionStore,
  FulfilmentMode,
  LicenceDeclaration,
  PendingCoupon,
  PendingPurchase,
  PlaceOrderRequest,
  PlaceOrderResponse,
} from './records';

const CHECKOUT_STATE = 'CHECKOUT_STATE';
const SHOP = 'telhybris/v2/telvo';
/**
 * Loading the details and the licence declarations may take 25 seconds, placing an order 16. The
 * other calls set no timeout of their own here.
 */
const CHECKOUT_TIMEOUT_MS = 25000;
const ORDER_TIMEOUT_MS = 16000;

/**
 * `deliveryMode` and `pos` replace the stored mode and the region's store when given; the other
 * fields are merely added to the query.
 */
export interface CheckoutQuery {
  channelType?: string;
  isBuyNow?: boolean;
  /** Makes this the cart's delivery address. */
  addressCode?: string;
  deliveryMode?: FulfilmentMode;
  pos?: string;
}

type Reply<Data> = Promise<AxiosResponse<Data>>;

/**
 * `rest` goes into the URL as it stands, so it takes fixed path segments; only the cart code
 * passes through `path`.
 */
const cartPath = (cartCode: string, rest: string) => `${SHOP}/users/current/carts/${path`${cartCode}`}/${rest}`;
/**
 * A function, so that the store is read for each order and not once when the module loads.
 */
const orderQuery = () => ({ fields: 'DEFAULT', channelType: 'NATIVE', storeId: regionService.store });

/** Keeps whether the next checkout begins with delivery or with pickup. */
export function storeFulfilmentMode(mode: FulfilmentMode): void {
  // Nobody waits for the write. If it fails, a warning is logged and the caller's request goes out
  // all the same.
  keyValueStorage
    .setItem(CHECKOUT_STATE, mode)
    .catch((error: unknown) => Logger.warn('Checkout', { message: 'Unable to store the fulfilment mode', error }));
}

async function storedFulfilmentMode(): Promise<string> {
  try {
    // With `||` an empty string counts as nothing stored, just like null. The text is not checked
    // against the known modes, hence the plain `string`.
    return (await keyValueStorage.getItem(CHECKOUT_STATE)) || 'DELIVER';
  } catch {
    // After a failed read the default is also written back, so that the next read can find a
    // value.
    storeFulfilmentMode('DELIVER');
    return 'DELIVER';
  }
}

/**
 * The checkout's calls. Every failure is let through. A call whose shopper has left meanwhile rejects as
 * cancelled (`isAbortedAPICall`), of which nobody is told. A `cartCode` is a cart's code, or "current" for the trolley.
 */
export class CheckoutService {
  /** The order that is on its way to payment, for the analytics of the payment page and the confirmation. */
  gaPurchase: PendingPurchase = {};
  coupon: PendingCoupon | undefined;

  private _useUpdatedOrderAPI = false;
  private readonly identity = new Identity();
  /**
   * Set from the moment an order is sent until it settles. It is both the check for the shopper
   * and the token by which `sendAlone` knows its own order again.
   */
  private ordering: IsStillWanted | undefined;

  /** An order or the retry of a payment waits for its answer; a second one meanwhile rejects as cancelled, unsent. */
  get isOrderOnItsWay(): boolean {
    // Also false once the shopper who ordered has left, so their unanswered order does not hold up
    // the next one.
    return this.ordering?.() ?? false;
  }

  /**
   * The switch is only ever turned on here. The promise does not wait for the configured value, so
   * orders go to `orders` until that has arrived.
   */
  setup(): Promise<void> {
    return readOrderApiSwitch(() => (this._useUpdatedOrderAPI = true));
  }

  forgetPurchase(): void {
    this.gaPurchase = {};
    this.coupon = undefined;
  }

  async loadCheckout(params: CheckoutQuery, cartCode = 'current'): Reply<CheckoutDetails> {
    // Remembered before the storage is read. If the shopper changed during that wait, a later
    // `remember` would take the new one for the one who asked.
    const isWanted = this.identity.remember();
    const deliveryMode = await storedFulfilmentMode();
    return this.send(
      {
        url: userPath`carts/${cartCode}/checkout/checkout-details`,
        params: { deliveryMode, pos: regionService.store, ...params, skipLiquorLicense: skipsLiquorLicence() },
        timeout: CHECKOUT_TIMEOUT_MS,
      },
      isWanted,
    );
  }

  placeOrder(request: PlaceOrderRequest): Reply<PlaceOrderResponse> {
    return this._useUpdatedOrderAPI ? this.placeOrderUpdated(request) : this.postOrder('orders', request);
  }

  placeOrderUpdated(request: PlaceOrderRequest): Reply<PlaceOrderResponse> {
    // Unlike `orders`, this resource is told in the body whether the liquor licence is skipped.
    return this.postOrder('orders-v2', { ...request, skipLiquorLicense: skipsLiquorLicence() });
  }

  /**
   * Shares the lock with `placeOrder`, so a retry and an order exclude each other.
   */
  retryPayment(request: PlaceOrderRequest): Reply<PlaceOrderResponse> {
    return this.sendAlone({ url: `${SHOP}/retryPayment`, params: orderQuery(), data: request });
  }

  moveItems(cartCode: string, pos?: string): Reply<CheckoutDetails> {
    return this.moveEntries(cartCode, 'COLLECT', pos);
  }

  revertItems(cartCode: string, pos?: string): Reply<CheckoutDetails> {
    return this.moveEntries(cartCode, 'DELIVER', pos);
  }

  updateCollectionPoint(cartCode: string, pos?: string): Reply<CheckoutDetails> {
    storeFulfilmentMode('COLLECT');
    return this.send({
      method: 'post',
      url: cartPath(cartCode, 'checkout/setConsignmentDeliveryPos'),
      data: { destination: 'COLLECT', pos: pos ?? regionService.store },
    });
  }

  /**
   * Returns at once, without being awaited, so that the caller can abort a search that has been
   * overtaken through `controller`.
   */
  storesToCollectFromWithSignal(cartCode: string, latitude?: number, longitude?: number) {
    const controller = new AbortController();
    const request = this.send<{ validCollectionStores?: CollectionStore[] }>({
      url: cartPath(cartCode, 'checkout/stock-sources'),
      params: { pos: regionService.store, latitude, longitude, isStoreSearchView: true },
      signal: controller.signal,
    });
    return { request, controller };
  }

  updateDeclarationValue(declarationCheck: boolean): Reply<LicenceDeclaration> {
    return this.declaration('current', 'tvLicense', declarationCheck);
  }

  getDeclarationValue(): Reply<LicenceDeclaration> {
    return this.declaration('current', 'tvLicense');
  }

  updateLiquorDeclarationValue(declarationCheck: boolean, cartCode: string): Reply<LicenceDeclaration> {
    return this.declaration(cartCode, 'liquorLicense', declarationCheck);
  }

  getLiquorDeclarationValue(cartCode: string): Reply<LicenceDeclaration> {
    return this.declaration(cartCode, 'liquorLicense');
  }

  /** Writes where there is something to write, else reads. */
  private declaration(cartCode: string, licence: string, declarationCheck?: boolean): Reply<LicenceDeclaration> {
    // Compared with undefined because false is an answer too: unticking is posted. Without a value
    // the method stays axios's default GET, and axios leaves the undefined parameter out of the
    // query.
    return this.send({
      ...(declarationCheck !== undefined && { method: 'post', data: {} }),
      url: cartPath(cartCode, `${licence}/updateDeclaration`),
      params: { fields: 'DEFAULT', declarationCheck },
      timeout: CHECKOUT_TIMEOUT_MS,
    });
  }

  private moveEntries(cartCode: string, destination: FulfilmentMode, pos?: string): Reply<CheckoutDetails> {
    // Stored before the request is answered, so the next `loadCheckout` asks for this mode even if
    // the move fails.
    storeFulfilmentMode(destination);
    return this.send({
      method: 'post',
      url: cartPath(cartCode, 'checkout/move-entries'),
      data: { destination, pos: pos ?? regionService.store, skipLiquorLicense: skipsLiquorLicence() },
    });
  }

  private postOrder(resource: string, data: object): Reply<PlaceOrderResponse> {
    const paymentOsEnabled = FeatureFlagStore.getInstance().isFlagEnabled('isPaymentOsFlagEnabled');
    return this.sendAlone({
      url: `${SHOP}/users/current/${resource}`,
      params: { ...orderQuery(), paymentOsEnabled },
      data,
      timeout: ORDER_TIMEOUT_MS,
    });
  }

  /** What leads to a payment is never repeated, and never sent beside another one. */
  private async sendAlone(config: AxiosRequestConfig): Reply<PlaceOrderResponse> {
    if (this.isOrderOnItsWay) throw new CanceledError('An order is on its way already');
    // No await stands between the check above and this assignment, so two quick taps can't both
    // get through.
    const isWanted = (this.ordering = this.identity.remember());
    try {
      // The `await` matters: without it the `finally` would release the lock before the answer is
      // there.
      return await this.send({ ...config, method: 'post', sendOnce: true }, isWanted);
    } finally {
      // If the shopper changed meanwhile, another order may hold the lock by now; only its own
      // token is cleared.
      if (this.ordering === isWanted) this.ordering = undefined;
    }
  }

  private send<Data>(config: AxiosRequestConfig, isWanted = this.identity.remember()): Reply<Data> {
    // Throwing inside `finally` replaces the outcome, so an answer and an error alike turn into a
    // cancellation once the shopper has left.
    return authInstance.httpClient.request<Data>({ ...config, isWanted }).finally(() => {
      if (!isWanted()) throw new CanceledError('The shopper has left');
    });
  }
}

export const CheckoutPageService = new CheckoutService();

// The instance outlives a session, so the purchase and coupon of one shopper would otherwise be
// there for the next.
onSignOut('purchase', () => CheckoutPageService.forgetPurchase());
