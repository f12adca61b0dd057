/*
 * Lets shoppers list, open, track and repeat their orders, and testers move an order on. The
 * routes look orders up with the id from the shopper check, while the testers' action needs the
 * code alone. Progress is kept twice, as a status on the order and a step on each of its groups.
 * moveOn works the status out from the steps and setStatus the steps from the status, so a change
 * to either field elsewhere must keep both in line.
 */
import { askedFor } from '../asked';
import { refuseShortage } from '../carts';
import { linesOfGroup, type Order, ORDER_STATUSES, type OrderStatus } from '../orders';
import { pageOf } from '../paging';
import { lastStep, orderRecord, orderRow, orderTracking } from '../range/replies/orders';
import { storeOf } from '../range/stores';
import type { Room } from '../shop';
import { textOf, type Values } from '../values';

const PATH = '/telhybris/v2/telvo';

/** What a customer has ordered, and where it is now. */
export const ordersRoom: Room = (app, shop) => {
  const { orders } = shop;
  shop.unitsSold = (productCode, storeCode) => orders.unitsSold(productCode, storeCode);

  app.get<{ Querystring: Values }>(`${PATH}/users/current/orders`, async (request) => {
    const { id } = shop.access.shopper(request);
    const { sort, status } = request.query;
    // Splitting an empty text gives one empty entry. The filter drops it, so a request without a
    // status lists all orders instead of none.
    const statuses = textOf(status).split(',').filter(Boolean);
    const all = orders.ofCustomer(id).filter((order) => statuses.length === 0 || statuses.includes(order.status));
    // Reverses in place, which is harmless to the stored orders because filter has made a new
    // array. It comes before pageOf, so that the pages are cut from the sorted list.
    if (textOf(sort) === 'byDateOldest') all.reverse();
    const { shown, pagination } = pageOf(all, request.query);
    return { orders: shown.map((order) => orderRow(order, askedFor(shop, request, order.storeCode))), pagination };
  });

  app.get<{ Params: { code: string } }>(`${PATH}/users/current/orders/:code`, async (request) => {
    const order = orders.find(shop.access.shopper(request).id, request.params.code);
    return orderRecord(order, askedFor(shop, request, order.storeCode));
  });

  app.get<{ Querystring: Values }>(`${PATH}/trackOrder`, async (request) => {
    const order = orders.find(shop.access.shopper(request).id, textOf(request.query.orderCode));
    return orderTracking(order, askedFor(shop, request, order.storeCode), shop.now());
  });

  app.post<{ Body: Values | undefined }>(`${PATH}/orders/repeatOrder`, async (request) => {
    const { id } = shop.access.shopper(request);
    const order = orders.find(id, textOf(request.body?.orderCode));
    const cart = shop.carts.ofShopper(id);
    // Tried on a copy: a shortage leaves the trolley as it was.
    const filled = structuredClone(cart);
    // The store is set before any product is added, so that add works on a cart with the new
    // store. A pos that storeOf doesn't find keeps the trolley's own.
    filled.storeCode = storeOf(textOf(request.body?.pos))?.code ?? cart.storeCode;
    for (const { product, quantity } of order.groups.flatMap(linesOfGroup)) {
      // Fees of the old order are not put into the trolley again. The first shortage throws, and
      // the copy is dropped with whatever was added so far.
      const shortage = product.fee ? undefined : shop.carts.add(filled, product.code, quantity);
      if (shortage) throw refuseShortage(shortage);
    }
    // Copies the fields into the existing cart instead of replacing it, so that whoever holds this
    // object sees the result.
    Object.assign(cart, filled);
    return { code: cart.code, guid: cart.guid };
  });

  shop.testers.add('orders', {
    title: 'Orders',
    actions: {
      move: {
        label: 'Move an order on',
        hint: `Every part of a paid order takes its next step. Or give it a status: ${ORDER_STATUSES.join(', ')}.`,
        fields: { code: '', status: '' },
        run: ({ code = '', status = '' }) => {
          const order = orders.withCode(code);
          if (!order) throw new Error(`There is no order "${code}"`);
          // A mistyped status must throw here, or it would fall through to moveOn like an empty
          // one.
          if (status && !isStatus(status)) throw new Error(`"${status}" is none of ${ORDER_STATUSES.join(', ')}`);
          if (isStatus(status)) setStatus(order, status);
          else moveOn(order);
        },
      },
    },
  });
};

function moveOn(order: Order) {
  // Orders that await payment, are cancelled or have already arrived can't take a step; for them
  // the tester has to give a status.
  if (order.status !== 'SYNCING' && order.status !== 'IN_PROGRESS') {
    throw new Error(`${order.code} is not on its way: it is ${order.status}`);
  }
  // Groups may have different last steps, and the minimum holds back those that have arrived. With
  // last steps 3 and 5 and both groups at 3, one move gives 3 and 4, still IN_PROGRESS, and the
  // next gives 3 and 5, COMPLETED.
  for (const group of order.groups) group.step = Math.min(group.step + 1, lastStep(group));
  order.status = order.groups.every((group) => group.step === lastStep(group)) ? 'COMPLETED' : 'IN_PROGRESS';
}

/** The steps follow, so that the tracking never tells another story. */
function setStatus(order: Order, status: OrderStatus) {
  order.status = status;
  order.isRetryAllowed = status === 'AWAITING_PAYMENT';
  for (const group of order.groups) {
    const last = lastStep(group);
    // IN_PROGRESS keeps a group between step 2 and the last but one: with a last step of 5, step 0
    // becomes 2, 3 stays and 5 becomes 4. Where the last step is below 3 the upper bound wins.
    // CANCELLED leaves each group where it stopped.
    group.step = {
      AWAITING_PAYMENT: 0,
      SYNCING: 1,
      IN_PROGRESS: Math.min(Math.max(group.step, 2), last - 1),
      COMPLETED: last,
      COLLECTED_FROM_LOCKER: last,
      CANCELLED: group.step,
    }[status];
  }
}

const isStatus = (text: string): text is OrderStatus => (ORDER_STATUSES as readonly string[]).includes(text);
