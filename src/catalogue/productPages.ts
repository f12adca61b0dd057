import { BehaviorSubject } from 'rxjs';
import type { Published } from '@/platform/useSubject';
import type { ProductSummary } from '@/product/productSummary';

interface FurtherPages {
  /** All that came after the first page. */
  products: ProductSummary[];
  moreToCome: boolean;
  /** A page is on its way. */
  isLoading: boolean;
  /** The last request failed; it is sent again as the shopper scrolls on. */
  hasFailed: boolean;
}

/** After a failure, scrolling asks again, but not with each movement. */
const PAUSE_MS = 1000;

/** The pages of a list after its first one, which are fetched as the shopper comes near its end. */
export class ProductPages {
  private readonly _state = new BehaviorSubject<FurtherPages>({
    products: [],
    moreToCome: true,
    isLoading: false,
    hasFailed: false,
  });
  readonly state$: Published<FurtherPages> = this._state;
  /** Numbers of pages; the first one is page 0. */
  private lastLoaded = 0;
  private lastRequested = 0;
  private failedAt = -PAUSE_MS;

  constructor(
    private readonly firstPage: readonly ProductSummary[],
    private readonly loadMore: (page: number) => Promise<ProductSummary[]>,
    private readonly totalPages: number | undefined,
  ) {}

  /** Asks once for each page, however often it is called. What the shopper asks for by a tap is sent at once. */
  async endReached(isTap = false): Promise<void> {
    const page = this.lastLoaded + 1;
    if (!this._state.value.moreToCome || this.lastRequested === page) return;
    if (this.totalPages !== undefined && this.totalPages === this.lastRequested)
      return this.patch({ moreToCome: false });
    if (!isTap && Date.now() - this.failedAt < PAUSE_MS) return;

    this.lastRequested = page;
    this.patch({ isLoading: true, hasFailed: false });
    try {
      const further = await this.loadMore(page);
      const { products } = this._state.value;
      const shownLast = products.at(-1) ?? this.firstPage.at(-1);
      // Some back ends answer a page past the end with the last one again.
      const isNew = further.length > 0 && further.at(-1)?.code !== shownLast?.code;
      if (!isNew) return this.patch({ isLoading: false, moreToCome: false });
      this.lastLoaded = page;
      this.patch({ isLoading: false, products: [...products, ...further] });
    } catch {
      this.lastRequested = this.lastLoaded;
      this.failedAt = Date.now();
      this.patch({ isLoading: false, hasFailed: true });
    }
  }

  private patch(fields: Partial<FurtherPages>): void {
    this._state.next({ ...this._state.value, ...fields });
  }
}
