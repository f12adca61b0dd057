import type { Account } from './accounts';
import { type AddressRecord, refusalOf } from './addresses';
import { type Cart, linesOf, type Shortage } from './carts';
import type { OrderGroup } from './orders';
import type { PricedLine, Totals, TrolleyLine } from './pricing';
import type { ProductRecord } from './range/records';
import { isOnlineOnly } from './range/sashes';
import { type StoreRecord, storeOf, storeOrFallback } from './range/stores';
import { storeServing } from './regions';
import type { Shop } from './shop';

/** What travels together: the chain's own goods, or those of one marketplace seller. */
export interface Consignment {
  mode: OrderGroup['mode'];
  lines: PricedLine[];
}

/** A cart as it would be ordered now. The review shows it and the order is made of it, so the two agree. */
export interface Checkout {
  cart: Cart;
  account: Account;
  /** The cart's address, also one that nothing can be delivered to. */
  address?: AddressRecord;
  /** Sets the prices, and supplies the deliveries. */
  store: StoreRecord;
  pickupStore: StoreRecord;
  consignments: Consignment[];
  totals: Totals;
  shortages: Shortage[];
}

export const isDeliverable = (address: AddressRecord | undefined): address is AddressRecord =>
  address !== undefined && !refusalOf(address);

export const canBeDelivered = ({ fee, pickupOnly }: ProductRecord): boolean => !fee && !pickupOnly;

export const canBeCollected = (product: ProductRecord): boolean => !product.fee && !isOnlineOnly(product);

export const hasMode = (consignments: readonly Consignment[], mode: Consignment['mode']): boolean =>
  consignments.some((consignment) => consignment.mode === mode);

/** Whether the store has enough for the line. */
export const supplies = (shop: Shop, store: StoreRecord, { product, quantity }: TrolleyLine): boolean =>
  quantity <= shop.carts.most({ storeCode: store.code }, product);

export const modesOf = ({ consignments }: Checkout): Record<string, Consignment['mode']> =>
  Object.fromEntries(consignments.flatMap(({ mode, lines }) => lines.map(({ product }) => [product.code, mode])));

export function prepareCheckout(shop: Shop, account: Account, cart: Cart): Checkout {
  const address = shop.addresses.deliveryOf({ account }, cart);
  const store = isDeliverable(address) ? storeServing(address) : storeOrFallback(cart.storeCode);
  cart.storeCode = store.code;
  const pickupStore = storeOf(cart.pickupStoreCode ?? '') ?? store;

  const isCollected = (line: TrolleyLine) =>
    line.product.pickupOnly || (cart.wantsPickup && canBeCollected(line.product) && supplies(shop, pickupStore, line));
  const goods = linesOf(cart).filter(({ product }) => !product.fee);
  const totals = shop.carts.totals(cart, { account }, !goods.every(isCollected));
  const consignments = consignmentsOf(totals.lines, (line) => (isCollected(line) ? 'COLLECT' : 'DELIVER'));

  const shortages = goods.flatMap((line) => {
    const { product, quantity } = line;
    const supplier = { storeCode: (isCollected(line) ? pickupStore : store).code };
    const most = shop.carts.most(supplier, product);
    return quantity > most ? [shop.carts.shortage(supplier, product, quantity, most)] : [];
  });
  return { cart, account, address, store, pickupStore, consignments, totals, shortages };
}

function consignmentsOf(
  lines: readonly PricedLine[],
  modeOf: (line: PricedLine) => Consignment['mode'],
): Consignment[] {
  const found = new Map<string, Consignment>();
  // What is owed for a TV licence goes with the first set.
  const firstSet = lines.find(({ product }) => product.tvLicence);
  for (const line of lines) {
    const leader = line.product.fee ? (firstSet ?? line) : line;
    const mode = modeOf(leader);
    const key = `${mode} ${leader.product.seller ?? ''}`;
    found.set(key, { mode, lines: [...(found.get(key)?.lines ?? []), line] });
  }
  return [...found.values()];
}
