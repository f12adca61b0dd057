import { addressReply } from '../../addresses';
import { linesOfGroup, type Order, type OrderGroup, type OrderStatus, paidForOne, totalsOfOrder } from '../../orders';
import { listedProduct } from './commerceProduct';
import { amounts } from './trolley';
import { type Asked, groupedMoney } from './common';

// Orders as the commerce platform tells them.

type Step = readonly [key: string, value: string];

const STEPS: Readonly<Record<OrderGroup['mode'], readonly Step[]>> = {
  DELIVER: [
    ['ORDER_PLACED', 'Order placed'],
    ['PACKING', 'Being packed'],
    ['SCHEDULED', 'Delivery planned'],
    ['IN_TRANSIT', 'On its way'],
    ['OUT_FOR_DELIVERY', 'Out for delivery'],
    ['DELIVERED', 'Delivered'],
  ],
  COLLECT: [
    ['ORDER_PLACED', 'Order placed'],
    ['PACKING', 'Being packed'],
    ['SCHEDULED', 'Collection planned'],
    ['READY_FOR_COLLECTION', 'Ready for collection'],
    ['COLLECTED', 'Collected'],
  ],
};

/** The step at which the goods are with the shopper. */
export const lastStep = ({ mode }: OrderGroup): number => STEPS[mode].length;

const FRIENDLY: Readonly<Record<OrderStatus, string>> = {
  AWAITING_PAYMENT: 'AWAITING_PAYMENT',
  SYNCING: 'PROCESSING',
  IN_PROGRESS: 'IN_PROGRESS',
  COMPLETED: 'COMPLETED',
  COLLECTED_FROM_LOCKER: 'COLLECTED_FROM_LOCKER',
  CANCELLED: 'CANCELLED',
};

const PAYMENT_DAYS = 3;
const DAY_MS = 86_400_000;

const timestamp = (time: number): string => new Date(time).toISOString().replace(/\.\d+Z$/, '+0000');

/** "4 Mar 2026". */
function dayText(time: number): string {
  const [, day = '', month, year] = new Date(time).toUTCString().split(' ');
  return `${Number(day)} ${month} ${year}`;
}

/** The step at which a group is; none before the order is paid. */
function currentStep({ status }: Order, { mode, step }: OrderGroup): Step | undefined {
  return status === 'AWAITING_PAYMENT' ? undefined : STEPS[mode][Math.max(0, step - 1)];
}

function groupStatus(order: Order, group: OrderGroup) {
  if (order.status === 'CANCELLED') return { statusCode: 'CANCELLED', statusFriendly: 'Cancelled' };
  const [statusCode, statusFriendly] = currentStep(order, group) ?? ['AWAITING_PAYMENT', 'Awaiting payment'];
  return { statusCode, statusFriendly };
}

const consignmentCode = ({ code }: Order, index: number) => `${code}-${index + 1}`;

function groupEntries(order: Order, group: OrderGroup, asked: Asked) {
  return linesOfGroup(group).map(({ product, quantity }) => ({
    quantity,
    orderEntry: {
      quantity,
      totalPrice: groupedMoney(paidForOne(order, product.code) * quantity),
      product: listedProduct(product, asked),
    },
  }));
}

function deliveryGroup(order: Order, group: OrderGroup, index: number, asked: Asked) {
  return {
    consignmentCode: consignmentCode(order, index),
    selectedFufilmentMode: group.mode,
    ...groupStatus(order, group),
    entries: groupEntries(order, group, asked),
  };
}

/** What was paid stays what it was, whatever the goods cost later. */
const orderTotal = (order: Order) => groupedMoney(order.payment?.total ?? totalsOfOrder(order).total);

/** A row of the order history. */
export function orderRow(order: Order, asked: Asked) {
  return {
    code: order.code,
    placed: timestamp(order.placedAt),
    status: order.status,
    statusDisplay: order.status.toLowerCase(),
    total: orderTotal(order),
    isRetryAllowed: order.isRetryAllowed,
    returnable: order.status === 'COMPLETED',
    entries: order.groups
      .flatMap(linesOfGroup)
      .map(({ product, quantity }) => ({ quantity, product: listedProduct(product, asked) })),
  };
}

export function orderRecord(order: Order, asked: Asked) {
  const groups = order.groups.map((group, index) => deliveryGroup(order, group, index, asked));
  return {
    code: order.code,
    status: order.status,
    statusFriendly: FRIENDLY[order.status],
    created: timestamp(order.placedAt),
    ...(order.status === 'AWAITING_PAYMENT' && {
      paymentCutoffDate: timestamp(order.placedAt + PAYMENT_DAYS * DAY_MS),
    }),
    isRetryAllowed: order.isRetryAllowed,
    ...amounts(totalsOfOrder(order)),
    totalPrice: orderTotal(order),
    ...(order.address && { deliveryAddress: addressReply(order.address) }),
    fufilmentModes: [...new Set(order.groups.map(({ mode }) => mode))].join(','),
    consignments: groups.map((group, index) => ({
      code: group.consignmentCode,
      status: group.statusCode,
      estimatedFulfilmentDescription: dayText(order.placedAt + (index + 2) * DAY_MS),
      entries: group.entries,
      deliveryGroups: [group],
    })),
    deliveryGroups: groups,
  };
}

/** The same groups in the same order, with how far each has come. */
export function orderTracking(order: Order, asked: Asked, now: number) {
  return {
    deliveryGroups: order.groups.map((group, index) => {
      const steps = STEPS[group.mode];
      const current = currentStep(order, group);
      return {
        ...deliveryGroup(order, group, index, asked),
        trackingAvailable: current !== undefined && order.status !== 'CANCELLED',
        trackingProgressStepsList: steps.map(([key, value]) => ({ key, value })),
        trackingProgressStep: current?.[0],
        // Its text comes first; a step without one has a record all the same.
        trackingProgressDetails: steps.slice(0, group.step).map(([key], behind) => ({
          ...(behind % 2 === 0 && { message: dayText(Math.min(now, order.placedAt + (behind * DAY_MS) / 2)) }),
          trackingProgressStep: key,
        })),
      };
    }),
  };
}
