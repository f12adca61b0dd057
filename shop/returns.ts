import type { Core } from './core';
import { linesOfGroup, type Order, paidForOne } from './orders';
import type { ProductRecord } from './range/records';
import { type Answers, type Bar, barOf, faultsOf, RETURNED } from './range/returnRules';
import { invalid } from './refusal';
import { defineSlice } from './state';

/** One line of an order on its way back. */
export interface ReturnedLine {
  entryNumber: number;
  quantity: number;
  reason?: string;
  resolution?: string;
  notes?: string;
  answers: Answers;
  /** Their names in `ReturnPhotos`. */
  photos: string[];
}

/** A return, while it is put together and after it was submitted. */
export interface Return {
  entries: ReturnedLine[];
  addressId?: string;
  pickUpAt?: number;
  fullName?: string;
  contactNumber?: string;
  email?: string;
}

/** What an order holds of one product, whichever way it travelled. */
export interface OrderLine {
  entryNumber: number;
  product: ProductRecord;
  ordered: number;
  /** Units that have not gone back. */
  left: number;
  /** For one unit. */
  paid: number;
  /** Why it can't be returned. */
  bar?: Bar;
}

interface Returns {
  /** By the order's code. */
  open: Record<string, Return>;
  submitted: Record<string, Return[]>;
}

export const returnsSlice = defineSlice<Returns>('returns', () => ({ open: {}, submitted: {} }));

const DAY_MS = 86_400_000;
/** South Africa's clocks are two hours ahead of UTC all year. */
const AHEAD_MS = 7_200_000;

export const isDelivered = ({ status }: Order): boolean => status === 'COMPLETED' || status === 'COLLECTED_FROM_LOCKER';

/** Each order's one open return request, and the returns that it has had. */
export class ReturnKeeper {
  private readonly returns: Returns;

  constructor(private readonly shop: Core) {
    this.returns = shop.state.of(returnsSlice);
  }

  openOf({ code }: Order): Return {
    return (this.returns.open[code] ??= { entries: [] });
  }

  submittedOf({ code }: Order): Return[] {
    return this.returns.submitted[code] ?? [];
  }

  linesOf(order: Order): OrderLine[] {
    const bought = order.groups.flatMap(linesOfGroup);
    const returned = this.submittedOf(order).flatMap(({ entries }) => entries);
    const products = new Map(bought.map(({ product }) => [product.code, product]));
    return [...products.values()].map((product, entryNumber) => {
      const ordered = unitsOf(bought.filter((line) => line.product.code === product.code));
      const left = ordered - unitsOf(returned.filter((line) => line.entryNumber === entryNumber));
      const paid = paidForOne(order, product.code);
      return {
        entryNumber,
        product,
        ordered,
        left,
        paid,
        bar: left > 0 ? barOf(product, isDelivered(order)) : RETURNED,
      };
    });
  }

  /** Puts lines into the request, or gives them another quantity: all of them, or none. */
  choose(order: Order, wanted: { entryNumber?: number; quantity?: number }[]): void {
    const lines = this.linesOf(order);
    const checked = wanted.map(({ entryNumber = -1, quantity = -1 }) => {
      const line = lines[entryNumber];
      if (!line || line.bar) throw invalid('entryNumber', 'This item cannot be returned.');
      if (!Number.isInteger(quantity) || quantity < 0 || quantity > line.left)
        throw invalid('quantity', `At most ${line.left} can be returned.`);
      return { entryNumber, quantity };
    });
    const { entries } = this.openOf(order);
    for (const { entryNumber, quantity } of checked) {
      const known = entries.find((entry) => entry.entryNumber === entryNumber);
      if (known) known.quantity = quantity;
      else entries.push({ entryNumber, quantity, answers: {}, photos: [] });
    }
    entries.sort((one, other) => one.entryNumber - other.entryNumber);
  }

  /** The courier comes from tomorrow on. */
  earliestPickUp(): number {
    return (Math.floor((this.shop.now() + AHEAD_MS) / DAY_MS) + 1) * DAY_MS - AHEAD_MS;
  }

  /** False for a request that is empty or lacks something; it then stays as it is. */
  submit(order: Order, addressId: string | undefined): boolean {
    const request = this.openOf(order);
    const lines = this.linesOf(order);
    const entries = request.entries.filter(({ quantity }) => quantity > 0);
    const isFaulty = (entry: ReturnedLine) =>
      Object.values(faultsOf(entry, lines[entry.entryNumber]!.product)).some(Boolean);
    const canBeFetched = addressId !== undefined && (request.pickUpAt ?? 0) >= this.earliestPickUp();
    if (entries.length === 0 || entries.some(isFaulty) || !canBeFetched) return false;
    this.returns.submitted[order.code] = [...this.submittedOf(order), { ...request, entries, addressId }];
    delete this.returns.open[order.code];
    return true;
  }
}

const unitsOf = (lines: { quantity: number }[]): number => lines.reduce((sum, { quantity }) => sum + quantity, 0);
