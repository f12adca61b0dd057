import type { ReturnOrderDetails, ReturnOrderItem } from '../../returnRecords';
import { returnInWork } from './returnInWork';
import { logFailure, ReturnWork, tellSubmitted } from './returnWork';

export interface SelectionView extends ReturnOrderDetails {
  loading: boolean;
  hasFailed: boolean;
  /** Loaded, and every tick is answered. */
  enableBtn: boolean;
}

/** Rows that were given one mark. */
interface Tick {
  rows: ReturnOrderItem[];
  state: boolean;
}

const unloaded = (code: string): SelectionView => ({
  code: code || 'N/A',
  date: 'N/A',
  price: 'N/A',
  status: 'N/A',
  items: [],
  loading: true,
  hasFailed: false,
  enableBtn: false,
});

const withTick = (items: ReturnOrderItem[], { rows, state }: Tick) =>
  items.map((item) => (rows.some(({ entry }) => entry === item.entry) ? { ...item, state } : item));

const returnable = (items: ReturnOrderItem[]) => items.filter(({ nonReturnable }) => !nonReturnable);

/** Which lines of an order go back. A tick shows at once, and stays when the platform holds it. */
export class ReturnSelection extends ReturnWork<SelectionView> {
  /** As the platform holds them. */
  private saved: ReturnOrderItem[] = [];
  private unanswered: Tick[] = [];
  private showsAll = true;

  constructor(private readonly order: string) {
    super(unloaded(order), returnInWork(order).selecting);
  }

  async load(): Promise<void> {
    if (!this.order) return;
    this.patch(unloaded(this.order));
    try {
      const details = await this.turns.take(() => this.service.getEntriesForReturn(this.order));
      this.saved = details.items;
      this.showsAll = true;
      this.patch({ ...details, loading: false, enableBtn: true });
      this.tellIfSubmitted();
    } catch (error) {
      logFailure('Error getting order return details', error);
      this.patch({ hasFailed: true });
      this.tellFailure();
    }
  }

  async handleStateChange(row: ReturnOrderItem, state: boolean): Promise<void> {
    if (await this.tick({ rows: [row], state }, 'Error updating returnable product'))
      this.toast(state ? 'Product selected' : 'Product unselected', { hapticSuccess: true });
  }

  /** From now on only the rows that can be returned are listed. */
  async handleSelectAll(state: boolean): Promise<void> {
    this.showsAll = false;
    if (await this.tick({ rows: returnable(this.saved), state }, 'Error updating all returnable products'))
      this.toast('Selected items updated');
  }

  /** Who left the return before its submission was answered would make it again. */
  private tellIfSubmitted() {
    const known = returnInWork(this.order);
    if (!known.mayBeSubmitted || !this.isShown) return;
    known.mayBeSubmitted = false;
    if (!this.saved.some(({ state }) => state)) tellSubmitted();
  }

  private async tick(tick: Tick, failure: string): Promise<boolean> {
    this.unanswered.push(tick);
    this.show();
    const { turns, quantity } = returnInWork(this.order);
    const saved = this.turns.take(async () => {
      await quantity;
      return this.save(tick, failure);
    });
    // Nothing that is asked for later overtakes it, least of all the submission.
    void turns.take(() => saved);
    const isSaved = await saved;
    this.unanswered.shift();
    this.show();
    if (!isSaved) this.tellFailure();
    return isSaved;
  }

  private async save(tick: Tick, failure: string): Promise<boolean> {
    const orderEntries = tick.rows.map(({ entry, quantity }) => ({
      entryNumber: entry,
      maxQuantity: quantity,
      quantity: 1,
    }));
    try {
      await this.service.postEntries({ order: this.order, orderEntries }, { remove: !tick.state });
      this.saved = withTick(this.saved, tick);
      return true;
    } catch (error) {
      logFailure(failure, error);
      const held = await this.service.getEntriesForReturn(this.order).catch(() => undefined);
      this.saved = held?.items ?? this.saved;
      return false;
    }
  }

  private show() {
    const items = this.unanswered.reduce(withTick, this.showsAll ? this.saved : returnable(this.saved));
    this.patch({ items, enableBtn: this.unanswered.length === 0 });
  }
}
