import { askedFor } from '../asked';
import { ORDER_STATUSES, type OrderStatus } from '../orders';
import { orderRecord, orderRow, orderTracking } from '../range/replies/orders';
import type { Room } from '../shop';
import { numberOf, textOf, type Values } from '../values';

const PATH = '/telhybris/v2/telvo';
const PAGE_SIZE = 20;
const LARGEST_PAGE = 100;

/** What a customer has ordered, and where it is now. */
export const ordersRoom: Room = (app, shop) => {
  const { orders } = shop;
  shop.unitsSold = (productCode, storeCode) => orders.unitsSold(productCode, storeCode);

  app.get<{ Querystring: Values }>(`${PATH}/users/current/orders`, async (request) => {
    const { id } = shop.access.shopper(request);
    const { currentPage, pageSize, sort, status } = request.query;
    const statuses = textOf(status).split(',').filter(Boolean);
    const all = orders.ofCustomer(id).filter((order) => statuses.length === 0 || statuses.includes(order.status));
    if (textOf(sort) === 'byDateOldest') all.reverse();
    const page = Math.max(0, Math.trunc(numberOf(currentPage) ?? 0));
    const size = Math.min(LARGEST_PAGE, Math.max(1, Math.trunc(numberOf(pageSize) ?? PAGE_SIZE)));
    return {
      orders: all
        .slice(page * size, (page + 1) * size)
        .map((order) => orderRow(order, askedFor(shop, request, order.storeCode))),
      pagination: {
        currentPage: page,
        pageSize: size,
        totalPages: Math.ceil(all.length / size),
        totalResults: all.length,
      },
    };
  });

  app.get<{ Params: { code: string } }>(`${PATH}/users/current/orders/:code`, async (request) => {
    const order = orders.find(shop.access.shopper(request).id, request.params.code);
    return orderRecord(order, askedFor(shop, request, order.storeCode));
  });

  app.get<{ Querystring: Values }>(`${PATH}/trackOrder`, async (request) => {
    const order = orders.find(shop.access.shopper(request).id, textOf(request.query.orderCode));
    return orderTracking(order, askedFor(shop, request, order.storeCode));
  });

  shop.testers.add('orders', {
    title: 'Orders',
    actions: {
      move: {
        label: 'Move an order on',
        hint: `Every part of it takes its next step. Or give it a status: ${ORDER_STATUSES.join(', ')}.`,
        fields: { code: '', status: '' },
        run: ({ code = '', status = '' }) => {
          const order = orders.withCode(code);
          if (!order) throw new Error(`There is no order "${code}"`);
          if (status && !isStatus(status)) throw new Error(`"${status}" is none of ${ORDER_STATUSES.join(', ')}`);
          if (isStatus(status)) order.status = status;
          else
            for (const group of order.groups) group.step = Math.min(group.step + 1, group.mode === 'DELIVER' ? 6 : 5);
        },
      },
    },
  });
};

const isStatus = (text: string): text is OrderStatus => (ORDER_STATUSES as readonly string[]).includes(text);
