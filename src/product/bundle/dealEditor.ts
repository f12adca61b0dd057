import type { AddLine } from '@/cart/cartAnalytics';
import { wholeQuantity } from '@/cart/cartEntries';
import { cartService } from '@/cart/cartService';
import { cartWrites } from '@/cart/cartWrites';
import type { CartEntry, CartResponse } from '@/cart/records';
import type { CartReply } from '@/cart/trolleyState';
import type { DealEntry } from './dealArithmetic';
import type { BulkwiseDeal } from './records';

/** One product of the deal, and how many units of it the trolley is to hold, this deal's and all others. */
interface Line {
  code: string;
  /** Units for this deal. */
  chosen: number;
  quantity: number;
  /** The trolley's line of the product, if it has one. */
  entry?: CartEntry;
}

export type EditOutcome =
  | { kind: 'updated' }
  | { kind: 'failed'; error: Error | undefined }
  /** Nothing was sent: nobody knows what the trolley holds. */
  | { kind: 'trolley unknown' }
  | { kind: 'added'; reply: CartReply | undefined }
  | { kind: 'add refused'; error: unknown; isAlone: boolean };

const countUnits = (trolley: CartResponse | null) =>
  new Map(trolley?.cart?.entries?.map((entry) => [entry.product.code, wholeQuantity(entry)]));

/**
 * Changes one deal that lies in the trolley and leaves alone what other deals and the shopper's single items hold of the
 * same products. For that it keeps which units are this deal's, from edit to edit.
 */
export class DealEditor {
  private readonly held = new Map<string, number>();
  /** The trolley when it was last looked at, and all its units of each product. */
  private seen = cartService.cartValue;
  private units = countUnits(this.seen);
  /** What the last edit sent, until a loaded trolley shows what came of it. */
  private sent: { lines: Line[]; isUpdated: boolean } = { lines: [], isUpdated: false };

  /** `dealCode` is the deal's in the trolley. */
  constructor(
    entries: readonly DealEntry[],
    private readonly dealCode: string | undefined,
  ) {
    for (const { productCode, quantity } of entries) {
      this.held.set(productCode, (this.held.get(productCode) ?? 0) + quantity);
    }
  }

  /** Call `reload` after it, before the next one. */
  async update(deal: BulkwiseDeal): Promise<EditOutcome> {
    // The shopper may have changed the trolley meanwhile, in the sheet over the page or from another product.
    if (!(await this.reload())) return { kind: 'trolley unknown' };
    const lines = this.linesOf(deal);
    const updates = lines.flatMap(({ entry, quantity }) =>
      entry && quantity !== wholeQuantity(entry) ? [{ entryNumber: entry.entryNumber, quantity }] : [],
    );
    const adds = lines.flatMap(({ entry, code, quantity }) =>
      !entry && quantity > 0 ? [{ productCode: code, quantity }] : [],
    );
    if (updates.length === 0 && adds.length === 0) return { kind: 'updated' };

    this.sent = { lines, isUpdated: updates.length === 0 };
    if (updates.length > 0) {
      const reply = await cartService.updateCartItemQuantity(updates, adds.length === 0, false, {
        addToCartType: 'bulkwise',
        promotion_id: deal.code,
        promotion_name: deal.title,
      });
      // Half an edit is no deal: without the updates, the adds would only make the trolley dearer.
      if (!reply || reply instanceof Error) return { kind: 'failed', error: reply };
      this.sent.isUpdated = true;
    }
    if (adds.length === 0) return { kind: 'updated' };
    return this.addUpdateToCart(adds, deal, updates.length === 0);
  }

  private async addUpdateToCart(
    adds: readonly AddLine[],
    { code, promotionType }: BulkwiseDeal,
    isAlone: boolean,
  ): Promise<EditOutcome> {
    try {
      const reply = await cartService.addItemToCart(adds, undefined, {
        addToCartType: 'bulkwise',
        promotion_id: code,
        promotion_name: promotionType,
      });
      return { kind: 'added', reply };
    } catch (error) {
      return { kind: 'add refused', error, isAlone };
    }
  }

  /** Loads the trolley, and says whether it is known now. */
  async reload(): Promise<boolean> {
    // A product that was just added elsewhere may still be on its way.
    while (cartWrites.isChanging(this)) await cartWrites.othersEnd(this);
    const response = await cartService.loadCart();
    // Without an id there is no trolley, which is as good as an empty one.
    const isKnown = response !== undefined || !cartService.cartID$;
    if (isKnown) this.settle();
    return isKnown;
  }

  private linesOf({ products }: BulkwiseDeal): Line[] {
    const entries = cartService.cartValue?.cart?.entries ?? [];
    return products.map(({ code, addQty: chosen = 0 }) => {
      const entry = entries.find(({ product }) => product.code === code);
      const others = entry ? Math.max(0, wholeQuantity(entry) - (this.held.get(code) ?? 0)) : 0;
      return { code, chosen, quantity: others + chosen, entry };
    });
  }

  /** The trolley itself tells what went through, also when a reply was lost. */
  private settle() {
    const before = this.units;
    this.seen = cartService.cartValue;
    this.units = countUnits(this.seen);
    const unitsNow = (code: string) => this.units.get(code) ?? 0;

    const { lines, isUpdated } = this.sent;
    this.sent = { lines: [], isUpdated: false };
    for (const { code, chosen, quantity, entry } of lines) {
      if (!entry) this.held.set(code, Math.min(chosen, unitsNow(code)));
      else if (isUpdated || unitsNow(code) === quantity) this.held.set(code, chosen);
    }
    if (lines.length > 0) return;
    for (const [code, held] of this.held) {
      // Taken out by the shopper in the trolley: with the whole deal, or from the single items beside it.
      if (unitsNow(code) < (before.get(code) ?? 0)) this.held.set(code, Math.min(held, this.unitsInDeal(code)));
    }
  }

  private unitsInDeal(code: string): number {
    return (this.seen?.cart?.appliedProductPromotions ?? [])
      .filter((deal) => deal?.promotion?.code === this.dealCode)
      .flatMap((deal) => deal?.consumedEntries ?? [])
      .reduce((sum, { productCode, quantity }) => sum + (productCode === code ? quantity : 0), 0);
  }
}
