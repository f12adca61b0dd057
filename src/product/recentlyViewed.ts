import { BehaviorSubject } from 'rxjs';
import { authInstance } from '@/platform/api/clients';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import type { Published } from '@/platform/useSubject';
import type { CommerceProduct } from './records';

/** First in, first out. */
export class Queue<Item> {
  private readonly held: Item[];

  constructor(items: readonly Item[] = []) {
    this.held = [...items];
  }

  get items(): Item[] {
    return [...this.held];
  }

  /** `max` 0 is no limit. */
  enqueue(item: Item, max = 0): this {
    while (max && this.held.length >= max) this.held.shift();
    this.held.push(item);
    return this;
  }

  dequeue(): Item | undefined {
    return this.held.shift();
  }

  /** Moves `count` items from a place in the queue to its back. */
  requeue(index: number, count = 1): this {
    this.held.push(...this.held.splice(index, count));
    return this;
  }
}

const LONGEST = 10;

/** The products that the shopper looked at last, the newest at the back. Kept on the phone, also after signing out. */
export class RecentlyViewed {
  readonly storageKey = 'recentlyViewed';
  private readonly _recentProducts = new BehaviorSubject(new Queue<string>());
  readonly recentProducts$: Published<Queue<string>> = this._recentProducts;
  private restoring: Promise<void> | undefined;

  /** Reading it while it is empty looks for a stored list, which is published when it is there. */
  get queue(): Queue<string> {
    const queue = this._recentProducts.value;
    if (queue.items.length === 0) void this.restore();
    return queue;
  }

  addProduct(code: string): void {
    void this.afterRestore((queue) => {
      const place = queue.items.indexOf(code);
      return place < 0 ? queue.enqueue(code, LONGEST) : queue.requeue(place);
    });
  }

  moveProduct(code: string): void {
    void this.afterRestore((queue) => {
      const place = queue.items.indexOf(code);
      return place < 0 ? queue : queue.requeue(place);
    });
  }

  /** The products in the order of their codes, without those that the shop no longer has. */
  readonly getProductInfo = async (codes: readonly string[]): Promise<CommerceProduct[]> => {
    if (codes.length === 0) return [];
    const reply = await authInstance.httpClient.get<{ products?: CommerceProduct[] } | undefined>(
      'telhybris/v2/telvo/products/recentlyViewedProducts',
      { params: { fields: 'APP', pos: regionService.store, productCodes: codes.join(',') } },
    );
    const products = reply.data?.products;
    if (!products) throw reply;
    const received = products.map(({ code }) => code);
    if (received.length < codes.length) {
      const missing = codes.filter((code) => !received.includes(code));
      Logger.warn('Recently Viewed: Missing product data', { requested: codes, received, missing });
    }
    return codes.flatMap((code) => products.find((product) => product.code === code) ?? []);
  };

  /** A view before the stored list was read must not take that list's place. */
  private async afterRestore(change: (queue: Queue<string>) => Queue<string>) {
    if (this._recentProducts.value.items.length === 0) await this.restore();
    const queue = change(new Queue(this._recentProducts.value.items));
    this._recentProducts.next(queue);
    keyValueStorage.setItem(this.storageKey, queue.items.join(',')).catch(() => undefined);
  }

  private restore(): Promise<void> {
    this.restoring ??= this.readStored().finally(() => {
      this.restoring = undefined;
    });
    return this.restoring;
  }

  private async readStored() {
    const stored = await keyValueStorage.getItem(this.storageKey).catch(() => null);
    if (stored) this._recentProducts.next(new Queue([...new Set(stored.split(','))]));
  }
}

export const recentlyViewed = new RecentlyViewed();
