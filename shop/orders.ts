import type { AddressRecord } from './addresses';
import { type CustomerType, totalsOf, type Totals, type TrolleyLine } from './pricing';
import { couponOf } from './range/coupons';
import { productOf } from './range/range';
import { specialCode, TV_LICENCE_FEE } from './range/specialCases';
import { storeOrFallback } from './range/stores';
import { notFound } from './refusal';
import type { Core } from './core';
import { defineSlice } from './state';

export const ORDER_STATUSES = [
  'AWAITING_PAYMENT',
  'SYNCING',
  'IN_PROGRESS',
  'COMPLETED',
  'COLLECTED_FROM_LOCKER',
  'CANCELLED',
] as const;

export type OrderStatus = (typeof ORDER_STATUSES)[number];

/** What travels together. */
export interface OrderGroup {
  mode: 'DELIVER' | 'COLLECT';
  lines: { productCode: string; quantity: number }[];
  /** How many of its tracking steps are behind it; the last one is reached when the goods are with the shopper. */
  step: number;
}

export interface Order {
  code: string;
  /** The account's number. */
  customerId: string;
  placedAt: number;
  storeCode: string;
  status: OrderStatus;
  isRetryAllowed: boolean;
  couponCode?: string;
  customer?: CustomerType;
  groups: OrderGroup[];
  /** What the checkout settled; the orders from before the first day have none of it. */
  cartCode?: string;
  /** Where its deliveries go, as the address was on that day. */
  address?: AddressRecord;
  /** Where its collections wait. */
  pickupStoreCode?: string;
  recipient?: Recipient;
  /** The code of the way to pay that was chosen last. */
  paymentMode?: string;
  /** Booked by the card page; `total` is what was paid. */
  payment?: { reference: string; total: number; paidAt: number };
}

/** Who takes the goods. */
export interface Recipient {
  delivery?: { fullName: string; contactNumber: string; notOnSunday: boolean };
  collection?: { idType: string; idNumber: string };
}

interface Orders {
  byCode: Record<string, Order>;
  next: number;
  /** When the shop opened; what was ordered before took nothing of its stock. */
  openedAt: number;
}

const ordersSlice = defineSlice<Orders>('orders', () => ({ byCode: {}, next: 10_000_001, openedAt: 0 }));

const DAY_MS = 86_400_000;

/** Every order of the shop, for all rooms that look into one. */
export class OrderKeeper {
  constructor(private readonly shop: Core) {}

  private get orders(): Orders {
    const orders = this.shop.state.of(ordersSlice);
    if (orders.openedAt === 0) {
      orders.openedAt = this.shop.now();
      for (const { daysAgo, ...order } of FIRST_ORDERS) {
        add(orders, { ...order, placedAt: orders.openedAt - daysAgo * DAY_MS });
      }
      for (const order of staffOrders(orders.openedAt)) orders.byCode[order.code] = order;
    }
    return orders;
  }

  place(order: Omit<Order, 'code' | 'placedAt'>): Order {
    return add(this.orders, { ...order, placedAt: this.shop.now() });
  }

  /** From now on the order is on its way, and can't be paid again. */
  bookPayment(order: Order, reference: string): void {
    order.payment = { reference, total: totalsOfOrder(order).total, paidAt: this.shop.now() };
    order.status = 'SYNCING';
    order.isRetryAllowed = false;
    for (const group of order.groups) group.step = 1;
  }

  /** The newest first. */
  ofCustomer(customerId: string): Order[] {
    return Object.values(this.orders.byCode)
      .filter((order) => order.customerId === customerId)
      .sort((one, other) => other.placedAt - one.placedAt);
  }

  /** Another customer's order looks like none. */
  find(customerId: string, code: string): Order {
    const order = this.withCode(code);
    if (order?.customerId !== customerId) throw notFound('order', `There is no order '${code}'`);
    return order;
  }

  withCode(code: string): Order | undefined {
    const { byCode } = this.orders;
    return Object.hasOwn(byCode, code) ? byCode[code] : undefined;
  }

  unitsSold(productCode: string, storeCode: string): number {
    const { byCode, openedAt } = this.orders;
    return Object.values(byCode)
      .filter((order) => order.placedAt >= openedAt && order.status !== 'CANCELLED')
      .flatMap((order) => order.groups.filter((group) => supplierOf(order, group) === storeCode))
      .flatMap(({ lines }) => lines)
      .reduce((sum, line) => sum + (line.productCode === productCode ? line.quantity : 0), 0);
  }
}

/** The store whose shelves a group comes from. */
const supplierOf = ({ storeCode, pickupStoreCode }: Order, { mode }: OrderGroup): string =>
  (mode === 'COLLECT' && pickupStoreCode) || storeCode;

function add(orders: Orders, order: Omit<Order, 'code'>): Order {
  const code = `TEL${orders.next++}`;
  return (orders.byCode[code] = { code, ...order });
}

export function linesOfGroup({ lines }: OrderGroup): TrolleyLine[] {
  return lines.flatMap(({ productCode, quantity }) => {
    const product = productOf(productCode);
    return product ? [{ product, quantity }] : [];
  });
}

export function totalsOfOrder({ groups, storeCode, couponCode, customer }: Order): Totals {
  return totalsOf(groups.flatMap(linesOfGroup), {
    store: storeOrFallback(storeCode),
    coupon: couponCode ? couponOf(couponCode) : undefined,
    customer,
    delivered: groups.some(({ mode }) => mode === 'DELIVER'),
  });
}

/** What one unit of a product cost in this order, after its share of deals, discounts and the coupon. */
export function paidForOne(order: Order, productCode: string): number {
  const { lines, deals, couponDiscount } = totalsOfOrder(order);
  const category = (order.couponCode && couponOf(order.couponCode)?.category) || '';
  const priceOf = (some: typeof lines) => some.reduce((sum, { total }) => sum + total, 0);
  const own = lines.filter(({ product }) => product.code === productCode);
  const takesCoupon = ({ product }: TrolleyLine) => !product.fee && product.category.startsWith(category);

  const dealShare = deals
    .flatMap(({ consumed }) => consumed)
    .filter((unit) => unit.productCode === productCode)
    .reduce((sum, { quantity, unitPrice, adjustedUnitPrice }) => sum + quantity * (unitPrice - adjustedUnitPrice), 0);
  const couponShare =
    couponDiscount && (couponDiscount * priceOf(own.filter(takesCoupon))) / priceOf(lines.filter(takesCoupon));
  const discount = own.reduce((sum, { customerDiscount }) => sum + customerDiscount, 0);
  const units = own.reduce((sum, { quantity }) => sum + quantity, 0);
  return (priceOf(own) - dealShare - couponShare - discount) / units;
}

type Lines = OrderGroup['lines'];

const line = (name: Parameters<typeof specialCode>[0], quantity = 1) => ({ productCode: specialCode(name), quantity });
const delivery = (step: number, ...lines: Lines): OrderGroup => ({ mode: 'DELIVER', step, lines });
const collection = (step: number, ...lines: Lines): OrderGroup => ({ mode: 'COLLECT', step, lines });

type FirstOrder = Omit<Order, 'code' | 'placedAt'> & { daysAgo: number };

function firstOrder(daysAgo: number, status: OrderStatus, ...groups: OrderGroup[]): FirstOrder {
  const isRetryAllowed = status === 'AWAITING_PAYMENT';
  return { customerId: '0010000001', storeCode: 'T10', daysAgo, status, isRetryAllowed, groups };
}

/** What the test accounts ordered before the first day: every status, and more than one page of them. */
const FIRST_ORDERS: readonly FirstOrder[] = [
  firstOrder(210, 'COMPLETED', delivery(6, line('matrix', 2))),
  firstOrder(160, 'CANCELLED', delivery(1, line('lastChance'))),
  firstOrder(95, 'COMPLETED', collection(5, line('onPromotion', 2), line('fixedBundle'))),
  firstOrder(61, 'COLLECTED_FROM_LOCKER', collection(5, line('coupon'))),
  { ...firstOrder(40, 'AWAITING_PAYMENT', delivery(0, line('percent', 3))), isRetryAllowed: false },
  // The licence fee comes first, so the order's picture is not that of a product.
  firstOrder(33, 'COMPLETED', delivery(6, { productCode: TV_LICENCE_FEE, quantity: 1 }, line('television'))),
  firstOrder(12, 'COMPLETED', delivery(6, line('multiBuy', 6), line('units', 4)), delivery(6, line('marketplace'))),
  firstOrder(
    2,
    'IN_PROGRESS',
    delivery(4, line('variants'), line('ampersand', 2)),
    delivery(2, line('marketplaceOnline')),
    collection(4, line('myPrice', 2)),
  ),
  firstOrder(0.2, 'SYNCING', delivery(1, line('noPicture'), line('slash', 2))),
  firstOrder(0.1, 'AWAITING_PAYMENT', delivery(0, line('onlinePromotion'), line('freeGift', 2))),
  { ...firstOrder(20, 'COMPLETED', delivery(6, line('twoDeals', 2))), customerId: '0010000002' },
];

/** More than a page of delivered orders, numbered apart. The newest has every kind of line that can't be returned. */
function staffOrders(now: number): Order[] {
  const goods = ['manyReviews', 'matrix', 'onPromotion', 'marketplace', 'myPrice'] as const;
  const barred = [line('liquor', 2), line('oneReview'), { productCode: TV_LICENCE_FEE, quantity: 1 }];
  return Array.from({ length: 23 }, (_, index) => ({
    code: `TEL0${9_000_023 - index}`,
    customerId: '0010000003',
    customer: 'staff',
    placedAt: now - (index + 1) * 7 * DAY_MS,
    storeCode: 'T10',
    status: 'COMPLETED',
    isRetryAllowed: false,
    groups: [
      delivery(6, line(goods[index % goods.length]!, 2), ...(index === 0 ? [line('television'), ...barred] : [])),
    ],
  }));
}
