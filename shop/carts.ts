import { randomUUID } from 'node:crypto';
import type { Caller } from './access';
import type { AddressRecord, Delivery } from './addresses';
import { couponDiscount, mostUnits, stockAt, totalsOf, type Totals, type TrolleyLine } from './pricing';
import { couponOf, type CouponRecord } from './range/coupons';
import { productOf } from './range/range';
import type { ProductRecord } from './range/records';
import { plainName } from './range/replies/common';
import { TV_LICENCE_ARREARS, TV_LICENCE_FEE } from './range/specialCases';
import { storeOf, type StoreRecord, storeOrFallback } from './range/stores';
import { notFound, Refusal } from './refusal';
import type { Core } from './core';
import { defineSlice } from './state';
import { textOf } from './values';

/** A trolley. Its lines are numbered by their places. */
export interface Cart extends Delivery {
  code: string;
  /** Whoever knows a guest's guid may use that cart. */
  guid: string;
  /** The account's number; absent for a guest's cart. */
  customerId?: string;
  lines: { productCode: string; quantity: number }[];
  /** The store that was last asked for. */
  storeCode: string;
  couponCode?: string;
  /** Holds one product that is bought at once, beside the customer's trolley. */
  isBuyNow?: boolean;
  /** What can be collected is to be collected: from this store, or else from the one that serves the address. */
  wantsPickup?: boolean;
  pickupStoreCode?: string;
  /** Which way each product would go, by its code, as the checkout last told it. */
  toldModes?: Record<string, 'DELIVER' | 'COLLECT'>;
  /** The licence that was shown for its TV sets, with what is owed for it. */
  tvLicence?: { type: string; fee: boolean; arrears: boolean; needsDeclaration: boolean };
  /** The ticks of the checkout's two declarations. */
  isTvDeclared?: boolean;
  isLiquorDeclared?: boolean;
  /** Where the TV sets will stand. */
  tvLicenceAddress?: { streetNumber: string; streetName: string; streetCity: string; streetCode: string };
}

interface Carts {
  byGuid: Record<string, Cart>;
  /** The guid of each customer's cart. */
  ofCustomer: Record<string, string>;
  next: number;
}

const cartsSlice = defineSlice<Carts>('carts', () => ({ byGuid: {}, ofCustomer: {}, next: 50_000_001 }));

/** Without a licence to trade, nobody takes home more bottles than these. */
export const MOST_LIQUOR = 60;

/** Why a product did not go into a trolley as asked. */
export interface Shortage {
  productCode: string;
  reason: string;
  subject: string;
  status: 'lowStock' | 'noStock' | 'maxOrderQuantityExceeded';
  quantity: number;
  quantityAdded: number;
}

/** Every trolley of the shop, for all rooms that look into one. */
export class CartKeeper {
  constructor(private readonly shop: Core & { unitsSold(productCode: string, storeCode: string): number }) {}

  private get carts(): Carts {
    return this.shop.state.of(cartsSlice);
  }

  /** Every trolley by its guid. */
  get all(): Readonly<Record<string, Cart>> {
    return this.carts.byGuid;
  }

  /** The cart of a path: "current", or the code or guid of one that is the caller's own. */
  find({ account }: Pick<Caller, 'account'>, id: string): Cart {
    const { byGuid, ofCustomer } = this.carts;
    const cart =
      id === 'current'
        ? byGuid[(account && ofCustomer[account.id]) ?? '']
        : Object.values(byGuid).find(({ code, guid }) => guid === id || code === id);
    // Another person's cart looks like none; a guest's is known by its guid alone.
    const isOwn = cart && (cart.customerId ? cart.customerId === account?.id : cart.guid === id);
    if (!cart || !isOwn) throw notFound('cart', 'No cart created yet.');
    return cart;
  }

  /** The shopper's own cart, made when there is none. */
  ofShopper(customerId: string): Cart {
    const guid = this.carts.ofCustomer[customerId];
    return (guid && this.carts.byGuid[guid]) || this.create(customerId);
  }

  create(customerId?: string): Cart {
    const { carts } = this;
    const cart: Cart = {
      code: String(carts.next++),
      guid: randomUUID(),
      ...(customerId && { customerId }),
      lines: [],
      storeCode: storeOrFallback(undefined).code,
    };
    carts.byGuid[cart.guid] = cart;
    if (customerId) carts.ofCustomer[customerId] = cart.guid;
    return cart;
  }

  createBuyNow(customerId: string): Cart {
    return Object.assign(this.create(), { customerId, isBuyNow: true });
  }

  /** A guest's cart goes to where the guest says to be. */
  deliverGuestTo(guid: string, address: AddressRecord): void {
    const cart = this.carts.byGuid[guid];
    if (cart && !cart.customerId) cart.guestAddress = address;
  }

  /** What an order has taken over, or another cart. The next add begins a new one. */
  remove({ guid, customerId, isBuyNow }: Cart): void {
    delete this.carts.byGuid[guid];
    if (customerId && !isBuyNow) delete this.carts.ofCustomer[customerId];
  }

  /** The most units that the cart may hold of a product. */
  most(cart: Pick<Cart, 'storeCode'>, product: ProductRecord): number {
    return mostUnits(product, storeOrFallback(cart.storeCode), this.shop.unitsSold(product.code, cart.storeCode));
  }

  /** Puts in as many as there are, and says where that was fewer than asked. */
  add(cart: Cart, productCode: string, quantity: number): Shortage | undefined {
    const product = productOf(productCode);
    if (!product || product.fee) throw notFound(`There is no product '${productCode}'`, 'Unknown product');
    const line = cart.lines.find((known) => known.productCode === productCode);
    const quantityAdded = Math.max(0, Math.min(quantity, this.most(cart, product) - (line?.quantity ?? 0)));
    if (line) line.quantity += quantityAdded;
    else if (quantityAdded > 0) cart.lines.push({ productCode, quantity: quantityAdded });
    return quantityAdded < quantity ? this.shortage(cart, product, quantity, quantityAdded) : undefined;
  }

  shortage(cart: Pick<Cart, 'storeCode'>, product: ProductRecord, quantity: number, quantityAdded: number): Shortage {
    const stock = stockAt(product, storeOrFallback(cart.storeCode), this.shop.unitsSold(product.code, cart.storeCode));
    const isLimit = product.limit > 0 && product.limit <= stock;
    const name = plainName(product);
    const common = { productCode: product.code, quantity, quantityAdded };
    if (isLimit) {
      const subject = `You may buy ${product.limit} of ${name}`;
      return { ...common, status: 'maxOrderQuantityExceeded', reason: 'Limit for each customer', subject };
    }
    return stock === 0
      ? { ...common, status: 'noStock', reason: 'Out of stock', subject: `${name} is sold out` }
      : { ...common, status: 'lowStock', reason: 'Not enough stock', subject: `Only ${stock} of ${name} left` };
  }

  totals(cart: Cart, { account }: Pick<Caller, 'account'>, delivered?: boolean): Totals {
    const store = storeOrFallback(cart.storeCode);
    const customer = account?.staffPensionerType ?? '';
    return totalsOf(linesOf(cart), { store, coupon: usedCoupon(cart, store), customer, delivered });
  }
}

/** The store that a call names becomes the cart's. */
export function takeStore(cart: Cart, storeCode: unknown): void {
  const store = storeOf(textOf(storeCode));
  if (store) cart.storeCode = store.code;
}

/** A coupon counts while the trolley fulfils its terms. */
export function usedCoupon(cart: Cart, store: StoreRecord): CouponRecord | undefined {
  const coupon = cart.couponCode ? couponOf(cart.couponCode) : undefined;
  return coupon && 'discount' in couponDiscount(coupon, linesOf(cart), store) ? coupon : undefined;
}

export const needsTvLicence = (lines: readonly TrolleyLine[]): boolean =>
  lines.some(({ product }) => product.tvLicence);

/** The lines with their products; what is owed for a TV licence comes last. */
export function linesOf({ lines, tvLicence }: Cart): TrolleyLine[] {
  const products = lines.flatMap(({ productCode, quantity }) => {
    const product = productOf(productCode);
    return product ? [{ product, quantity }] : [];
  });
  if (!tvLicence || !needsTvLicence(products)) return products;
  const owed = [tvLicence.fee && TV_LICENCE_FEE, tvLicence.arrears && TV_LICENCE_ARREARS];
  return [...products, ...owed.flatMap((code) => (code ? [{ product: productOf(code)!, quantity: 1 }] : []))];
}

/** Refuses with the first shortage, in the words that pop-ups and alerts show. */
export function refuseShortage({ reason, subject, status }: Shortage): Refusal {
  const error = { type: 'InsufficientStockError', reason: status, subject, message: reason };
  return new Refusal(400, { errors: [{ ...error, failureReason: reason, failureSubject: subject }] });
}
