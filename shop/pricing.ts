import { between, chance } from './range/chance';
import type { CouponRecord } from './range/coupons';
import { type DealRecord, DEALS } from './range/deals';
import type { ProductRecord } from './range/records';
import { type StoreRecord } from './range/stores';

// What things cost and how many there are: the same answers for products, listings, trolleys and orders.

export const FREE_DELIVERY_FROM = 750;
const DELIVERY_FEE = 65;

const VAT = 0.15;
/** At or below this many units a product counts as nearly sold out. */
const LOW_STOCK = 5;
const STAFF_PERCENT = 10;
const PENSIONER_PERCENT = 5;

export const cents = (value: number): number => Math.round((value + Number.EPSILON) * 100) / 100;

export interface Price {
  regular: number;
  /** What the shopper pays for one. */
  selling: number;
  saving: number;
}

/** Some products cost more where they have to travel further. */
function regionalFactor(product: ProductRecord, store: StoreRecord): number {
  if (product.fee || store.region === 'ZA-GP' || chance(product.code, 'regional price') > 0.12) return 1;
  return 1 + between(product.code, store.region, 1, 6) / 100;
}

export function priceAt(product: ProductRecord, store: StoreRecord): Price {
  const factor = regionalFactor(product, store);
  const regular = cents(product.price * factor);
  const selling = cents((product.promotionPrice ?? product.price) * factor);
  return { regular, selling, saving: cents(regular - selling) };
}

/** Units that a store can still sell, after those that the shop has sold already. */
export function stockAt(product: ProductRecord, store: StoreRecord, sold = 0): number {
  const { supply, code } = product;
  const delivered = (): number => {
    if (supply === 'none') return 0;
    if (supply === 'scarce') return 3;
    if (typeof supply === 'object' && supply.soldOutIn.includes(store.region)) return 0;
    // The largest store always has all that is in the range.
    if (store.code !== 'T10' && chance(`${code}${store.code}`, 'sold out') < 0.03) return 0;
    return between(`${code}${store.code}`, 'stock', 20, 240);
  };
  return Math.max(0, delivered() - sold);
}

export type StockStatus = 'inStock' | 'lowStock' | 'outOfStock';

export function stockStatus(units: number): StockStatus {
  if (units <= 0) return 'outOfStock';
  return units <= LOW_STOCK ? 'lowStock' : 'inStock';
}

/** The most units of a product that one trolley may hold. */
export function mostUnits(product: ProductRecord, store: StoreRecord, sold = 0): number {
  const stock = stockAt(product, store, sold);
  return product.limit ? Math.min(stock, product.limit) : stock;
}

export interface TrolleyLine {
  product: ProductRecord;
  quantity: number;
}

/** One complete deal that a trolley earns. */
export interface EarnedDeal {
  deal: DealRecord;
  saving: number;
  consumed: {
    productCode: string;
    quantity: number;
    unitPrice: number;
    /** The unit's share of the deal's price. */
    adjustedUnitPrice: number;
  }[];
}

/** Units taken for one complete deal, or nothing when the trolley lacks some. */
function unitsFor(
  deal: DealRecord,
  left: Map<string, number>,
  priceOf: Map<string, number>,
): Map<string, number> | undefined {
  if (deal.kind === 'bundle') {
    const complete = deal.products.every(({ code, quantity }) => (left.get(code) ?? 0) >= quantity);
    return complete ? new Map(deal.products.map(({ code, quantity }) => [code, quantity])) : undefined;
  }
  const taken = new Map<string, number>();
  let needed = deal.count;
  // The dearest first: that is best for the shopper.
  const choice = deal.products.map(({ code }) => code).sort((a, b) => (priceOf.get(b) ?? 0) - (priceOf.get(a) ?? 0));
  for (const code of choice) {
    const units = Math.min(needed, left.get(code) ?? 0);
    if (units > 0) taken.set(code, units);
    needed -= units;
  }
  return needed === 0 ? taken : undefined;
}

/** The deals of a trolley, one entry for each complete deal. No unit counts for two of them. */
export function earnedDeals(lines: readonly TrolleyLine[], store: StoreRecord, deals = DEALS): EarnedDeal[] {
  const left = new Map<string, number>();
  const priceOf = new Map<string, number>();
  for (const { product, quantity } of lines) {
    left.set(product.code, (left.get(product.code) ?? 0) + quantity);
    priceOf.set(product.code, priceAt(product, store).selling);
  }
  const earned: EarnedDeal[] = [];
  for (const deal of deals) {
    for (;;) {
      const taken = unitsFor(deal, left, priceOf);
      if (!taken) break;
      const apart = [...taken].reduce((sum, [code, quantity]) => sum + quantity * (priceOf.get(code) ?? 0), 0);
      if (apart <= deal.price) break;
      for (const [code, quantity] of taken) left.set(code, (left.get(code) ?? 0) - quantity);
      earned.push({
        deal,
        saving: cents(apart - deal.price),
        consumed: [...taken].map(([productCode, quantity]) => {
          const unitPrice = priceOf.get(productCode) ?? 0;
          return { productCode, quantity, unitPrice, adjustedUnitPrice: (unitPrice * deal.price) / apart };
        }),
      });
    }
  }
  return earned;
}

export type CustomerType = 'staff' | 'pensioner' | '';

function customerDiscount(product: ProductRecord, price: Price, freeUnits: number, customer: CustomerType): number {
  const onlineOnly = product.sashes.some((sash) => sash === 'OnlineOnly' || sash === 'OnlineExclusive');
  if (!customer || onlineOnly || product.fee || (customer === 'pensioner' && price.saving > 0)) return 0;
  return cents((freeUnits * price.selling * (customer === 'staff' ? STAFF_PERCENT : PENSIONER_PERCENT)) / 100);
}

/** What a coupon takes off, or why it can't be used. */
export function couponDiscount(
  coupon: CouponRecord,
  lines: readonly TrolleyLine[],
  store: StoreRecord,
): { discount: number } | { refusal: string } {
  if (coupon.expired) return { refusal: `Coupon ${coupon.code} has expired` };
  const value = lines
    .filter(({ product }) => !product.fee && product.category.startsWith(coupon.category))
    .reduce((sum, { product, quantity }) => sum + quantity * priceAt(product, store).selling, 0);
  if (value === 0) return { refusal: `Coupon ${coupon.code} is not valid for the products in your trolley` };
  if (value < coupon.from) {
    return { refusal: `Spend R${cents(coupon.from - value).toFixed(2)} more to use coupon ${coupon.code}` };
  }
  const { off } = coupon;
  return { discount: cents('rand' in off ? Math.min(off.rand, value) : (value * off.percent) / 100) };
}

export interface PricedLine extends TrolleyLine {
  price: Price;
  total: number;
  customerDiscount: number;
}

export interface Totals {
  lines: PricedLine[];
  deals: EarnedDeal[];
  /** At regular prices, before anything was saved. */
  was: number;
  /** What promotions and deals save. */
  savings: number;
  /** The goods after promotions and deals: delivery is free from a certain amount of this. */
  subTotal: number;
  customerDiscount: number;
  couponDiscount: number;
  /** Fees that the trolley carries for others, such as the TV licence. */
  fees: number;
  freeDelivery: boolean;
  delivery: number;
  total: number;
  tax: number;
}

export interface TotalsOptions {
  store: StoreRecord;
  coupon?: CouponRecord;
  customer?: CustomerType;
  /** False when everything is collected in the store. */
  delivered?: boolean;
}

export function totalsOf(trolley: readonly TrolleyLine[], options: TotalsOptions): Totals {
  const { store, coupon, customer = '', delivered = true } = options;
  const deals = earnedDeals(trolley, store);
  const inDeals = new Map<string, number>();
  for (const { productCode, quantity } of deals.flatMap(({ consumed }) => consumed)) {
    inDeals.set(productCode, (inDeals.get(productCode) ?? 0) + quantity);
  }
  const lines = trolley.map(({ product, quantity }): PricedLine => {
    const price = priceAt(product, store);
    const freeUnits = Math.max(0, quantity - (inDeals.get(product.code) ?? 0));
    return {
      product,
      quantity,
      price,
      total: cents(quantity * price.selling),
      customerDiscount: customerDiscount(product, price, freeUnits, customer),
    };
  });
  const sum = (of: readonly PricedLine[], value: (line: PricedLine) => number): number =>
    cents(of.reduce((total, line) => total + value(line), 0));
  const goods = lines.filter(({ product }) => !product.fee);
  const was = sum(goods, ({ price, quantity }) => price.regular * quantity);
  const savings = cents(
    sum(goods, ({ price, quantity }) => price.saving * quantity) +
      deals.reduce((total, { saving }) => total + saving, 0),
  );
  const subTotal = cents(was - savings);
  const customerOff = sum(goods, (line) => line.customerDiscount);
  const couponResult = coupon ? couponDiscount(coupon, trolley, store) : undefined;
  const couponOff = Math.min(
    couponResult && 'discount' in couponResult ? couponResult.discount : 0,
    subTotal - customerOff,
  );
  const fees = sum(lines, ({ product, total }) => (product.fee ? total : 0));
  const freeDelivery = subTotal >= FREE_DELIVERY_FROM;
  const delivery = goods.length > 0 && delivered && !freeDelivery ? DELIVERY_FEE : 0;
  const taxed = subTotal - customerOff - couponOff + delivery;
  return {
    lines,
    deals,
    was,
    savings,
    subTotal,
    customerDiscount: customerOff,
    couponDiscount: cents(couponOff),
    fees,
    freeDelivery,
    delivery,
    total: cents(taxed + fees),
    tax: cents((taxed * VAT) / (1 + VAT)),
  };
}
