import { randomUUID } from 'node:crypto';
import type { Core } from './core';
import type { Order, OrderKeeper } from './orders';
import { defineSlice } from './state';

export const PAYMENT_ICONS = '/medias/payment';

/** A list with one logo, one with bitmaps, and one with more logos than a line has room for. */
export const PAYMENT_MODES = [
  {
    code: 'CREDIT_CARD',
    name: 'Credit & Debit Card',
    logos: ['kaartnet.svg', 'rondo.svg', 'savanna.svg', 'protea.svg'],
  },
  { code: 'INSTANT_EFT', name: 'Instant EFT', logos: ['blitspay.webp'] },
  { code: 'STORE_CARD', name: 'Telvo Store Card or Gift Card', logos: ['spaza.webp', 'kaartnet.svg'] },
].map(({ logos, ...mode }) => ({ ...mode, icons: logos.map((logo) => `${PAYMENT_ICONS}/${logo}`) }));

export const isPaymentMode = (code: string): boolean => PAYMENT_MODES.some((mode) => mode.code === code);

export const awaitsPayment = ({ status, isRetryAllowed }: Order): boolean =>
  status === 'AWAITING_PAYMENT' && isRetryAllowed;

/** One visit to the card page. */
export interface Attempt {
  /** Whoever knows it may use the card page. */
  session: string;
  orderCode: string;
  /** Once it is there, it never changes. */
  outcome?: { isPaid: boolean; reason: string };
}

const paymentsSlice = defineSlice('payments', () => ({ attempts: [] as Attempt[] }));

/** Every attempt to pay. An order has at most one that is open, and at most one that is paid. */
export class PaymentKeeper {
  constructor(private readonly shop: Core & { orders: OrderKeeper }) {}

  get attempts(): readonly Attempt[] {
    return this.shop.state.of(paymentsSlice).attempts;
  }

  begin(order: Order, paymentMode: string): Attempt {
    for (const earlier of this.attempts) {
      if (earlier.orderCode === order.code) this.decline(earlier, 'A newer payment was begun');
    }
    order.paymentMode = paymentMode;
    const attempt = { session: randomUUID(), orderCode: order.code };
    this.shop.state.of(paymentsSlice).attempts.push(attempt);
    return attempt;
  }

  find(session: string): { attempt: Attempt; order: Order } | undefined {
    const attempt = this.attempts.find((known) => known.session === session);
    const order = attempt && this.shop.orders.withCode(attempt.orderCode);
    return attempt && order && { attempt, order };
  }

  approve(attempt: Attempt, order: Order): void {
    if (!awaitsPayment(order)) this.decline(attempt, 'The order awaits no payment');
    if (attempt.outcome) return;
    attempt.outcome = { isPaid: true, reason: 'Approved' };
    this.shop.orders.bookPayment(order, attempt.session);
  }

  decline(attempt: Attempt, reason: string): void {
    attempt.outcome ??= { isPaid: false, reason };
  }
}
