/*
 * Lists the ways to pay, begins payments and reports how they ended. A retry passes its checks and
 * then goes to paymentInvitation, which begins a payment and answers with the address of the card
 * page. The response route finds a payment by its session and reads the outcome without changing
 * anything. The logos of the payment methods are drawn here too, as SVG or as a bitmap made from
 * it.
 */
import type { FastifyRequest } from 'fastify';
import { askedFor, originOf } from '../asked';
import { refuseShortage } from '../carts';
import { prepareCheckout } from '../checkout';
import { type Order, totalsOfOrder } from '../orders';
import { awaitsPayment, isPaymentMode, PAYMENT_ICONS, PAYMENT_MODES } from '../payments';
import { couponOf } from '../range/coupons';
import { bitmapOf } from '../range/pictures/bitmap';
import { inkOn, picture, rect } from '../range/pictures/kit';
import { voucherInfo } from '../range/replies/checkout';
import { orderRecord } from '../range/replies/orders';
import { failure, invalid, notFound } from '../refusal';
import type { Room, Shop } from '../shop';
import { textOf, type Values } from '../values';
import { cardPagePath, PAYMENT_RESPONSE } from './cardPage';

const PATH = '/telhybris/v2/telvo';

/** Made-up names on coloured plates. */
const LOGOS: Readonly<Record<string, { text: string; colour: string }>> = {
  kaartnet: { text: 'Kaartnet', colour: '#1b3a8a' },
  rondo: { text: 'Rondo', colour: '#d9432f' },
  savanna: { text: 'Savanna', colour: '#0f7a55' },
  protea: { text: 'Protea', colour: '#8a2c6b' },
  blitspay: { text: 'BlitsPay', colour: '#ffb81c' },
  spaza: { text: 'Spaza', colour: '#20242b' },
};

/** Ways to pay, paying again, and how a payment ended. */
export const paymentRoom: Room = (app, shop) => {
  app.get(`${PATH}/getPaymentMethods`, async (request) => {
    shop.access.caller(request);
    return { paymentModes: PAYMENT_MODES };
  });

  // Refuses a trolley that can't be ordered as it is.
  app.get<{ Params: { cart: string } }>(`${PATH}/users/current/carts/:cart/paymentMethods`, async (request) => {
    const account = shop.access.shopper(request);
    const cart = shop.carts.find({ account }, request.params.cart);
    // An empty trolley has no shortage to report, so it needs this check of its own.
    if (cart.lines.length === 0) throw invalid('Your trolley is empty', 'There is nothing to pay for');
    // Takes the first shortage only; with an empty list it is undefined and the ways to pay are
    // returned.
    const [shortage] = prepareCheckout(shop, account, cart).shortages;
    if (shortage) throw refuseShortage(shortage);
    return { paymentModes: PAYMENT_MODES };
  });

  app.post<{ Body: Values | undefined }>(`${PATH}/retryPayment`, async (request) => {
    const order = shop.orders.find(shop.access.shopper(request).id, textOf(request.body?.orderNumber));
    const paymentMode = textOf(request.body?.paymentMode);
    // The order of the checks picks the message: a paid order hears that it is paid, and not
    // merely that it can't be paid any more. These refusals are returned as failure replies, while
    // no payment is begun.
    if (order.payment) return failure('This order has been paid already.');
    if (!awaitsPayment(order)) return failure('This order can no longer be paid.');
    if (!isPaymentMode(paymentMode)) return failure('Please choose a way to pay.');
    return paymentInvitation(shop, request, order, paymentMode);
  });

  // Only reports: a browser's frame comes here before the app can stop it.
  app.get<{ Querystring: Values }>(PAYMENT_RESPONSE, async (request) => {
    const { id } = shop.access.shopper(request);
    const found = shop.payments.find(textOf(request.query.session));
    // An unknown session, another customer's order and a payment that hasn't ended all give
    // undefined, and so the same notFound. The reply therefore doesn't reveal that someone else's
    // session exists.
    const outcome = found?.order.customerId === id ? found.attempt.outcome : undefined;
    if (!outcome) throw notFound('payment', 'No such payment has ended');
    return {
      status: outcome.isPaid ? 'SUCCESS' : 'FAILURE',
      paymentTransaction: { paymentStatusDetails: outcome.reason },
    };
  });

  app.get<{ Params: { file: string } }>(`${PAYMENT_ICONS}/:file`, async (request, reply) => {
    // 'rondo.webp' gives the name 'rondo' and the form 'webp'. Without a dot the form is
    // undefined, and the request is refused below.
    const [name = '', form] = request.params.file.split('.');
    const logo = Object.hasOwn(LOGOS, name) ? LOGOS[name] : undefined;
    if (!logo || (form !== 'svg' && form !== 'webp')) throw notFound('picture', 'There is no such picture');
    const drawing = drawingOf(logo);
    // Lets a picture be kept for a day, 24 times 3600 seconds. It is set after the checks, so a
    // refusal doesn't carry it.
    reply.header('cache-control', 'public, max-age=86400');
    return form === 'svg'
      ? reply.type('image/svg+xml').send(drawing)
      : reply.type('image/webp').send(await bitmapOf(drawing));
  });
};

/** Begins a payment, and says where it is made: the reply to an accepted order or retry. */
export function paymentInvitation(shop: Shop, request: FastifyRequest, order: Order, paymentMode: string) {
  // Each call begins a payment while the reply is being built, so call this once, after all checks
  // have passed. voucherInfo stands after the spread of orderRecord and would replace a field of
  // that name.
  return {
    status: 'Success',
    paymentPostURL: `${originOf(request)}${cardPagePath('pay', shop.payments.begin(order, paymentMode))}`,
    order: {
      ...orderRecord(order, askedFor(shop, request, order.storeCode)),
      voucherInfo: voucherInfo(couponOf(order.couponCode ?? ''), totalsOfOrder(order)),
    },
  };
}

function drawingOf({ text, colour }: { text: string; colour: string }): string {
  // The text goes into the markup as it is, so a new name in LOGOS must not contain '&' or '<'. At
  // x 50 with a middle anchor it is centred on the drawing's width of 100.
  const name = `<text x="50" y="39" text-anchor="middle" font-size="19" font-weight="bold" fill="${inkOn(colour)}">${text}</text>`;
  // Bitmaps have no see-through corners.
  const ground = `<path d="${rect(0, 0, 100, 60)}" fill="#fff"/>`;
  // What comes later covers what came before: white ground, coloured plate, name. The view of 100
  // by 60 is shown at twice its size, 200 by 120.
  return picture(200, 120, '0 0 100 60', `${ground}<path d="${rect(0, 0, 100, 60, 6)}" fill="${colour}"/>${name}`);
}
