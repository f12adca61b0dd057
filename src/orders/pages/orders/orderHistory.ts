import { BehaviorSubject } from 'rxjs';
import { OrderListServiceInstance } from '@/orders/orderListService';
import type { OrderSummary } from '@/orders/records';
import { Identity } from '@/platform/identity';
import type { Published } from '@/platform/useSubject';

const PAGE_SIZE = 6;

interface History {
  orders: OrderSummary[];
  /** Of the page that was asked for last. */
  load: 'running' | 'done' | 'failed';
}

/** The orders that the list shows, one page after the other. */
export class OrderHistory {
  private readonly _history = new BehaviorSubject<History>({ orders: [], load: 'running' });
  private readonly identity = new Identity();
  private nextPage = 0;
  private atBottom = false;

  readonly history$: Published<History> = this._history;

  /** Also drops a page that is still on its way. */
  forget(): void {
    this.identity.begin();
    this.nextPage = 0;
    this._history.next({ orders: [], load: 'done' });
  }

  loadAnew(): Promise<void> {
    this.forget();
    return this.updateOrderList();
  }

  /** Only coming near the end asks for more, so a history that has ended is not asked at every scroll. */
  scrolled(isCloseToBottom: boolean): void {
    if (isCloseToBottom === this.atBottom) return;
    this.atBottom = isCloseToBottom;
    if (isCloseToBottom && this.nextPage > 0) void this.updateOrderList();
  }

  async updateOrderList(): Promise<void> {
    const { orders, load } = this._history.value;
    if (load === 'running') return;
    const isWanted = this.identity.remember();
    this._history.next({ orders, load: 'running' });
    try {
      const page = (await this.fetchPage(this.nextPage)) ?? [];
      if (!isWanted()) return;
      if (page.length > 0) {
        this.nextPage += 1;
        this.atBottom = false;
      }
      // An order that was placed meanwhile pushes one that is shown already onto the next page.
      const unseen = page.filter(({ code }) => !orders.some((shown) => shown.code === code));
      this._history.next({ orders: [...orders, ...unseen], load: 'done' });
    } catch {
      if (isWanted()) this._history.next({ orders, load: 'failed' });
    }
  }

  private fetchPage(page: number) {
    return page === 0
      ? OrderListServiceInstance.getOrders(page, PAGE_SIZE)
      : OrderListServiceInstance.updateOrders(page, PAGE_SIZE);
  }
}
