import { Logger } from '@/platform/log/logger';
import type { OrderRow } from '../../records';
import { logFailure, ReturnWork } from './returnWork';

export interface ReturnsListView {
  /** Of both tabs, as they were loaded. */
  returnList: OrderRow[];
  /** The first page is on its way. */
  loadingPage: boolean;
  hasFailed: boolean;
  /** There are further pages. */
  enableLoadBtn: boolean;
  isLoadingMore: boolean;
}

/** The shopper's delivered orders and returns, a page at a time. */
export class ReturnsList extends ReturnWork<ReturnsListView> {
  private nextPage = 0;

  constructor() {
    super({ returnList: [], loadingPage: true, hasFailed: false, enableLoadBtn: true, isLoadingMore: false });
  }

  async load(): Promise<void> {
    this.patch({ loadingPage: true });
    const hasLoaded = await this.addPage();
    if (hasLoaded) Logger.info('Load orders');
    this.patch({ loadingPage: false, hasFailed: !hasLoaded });
  }

  async loadMore(): Promise<void> {
    if (this.view.isLoadingMore) return;
    Logger.info('Load more');
    this.patch({ isLoadingMore: true });
    await this.addPage();
    this.patch({ isLoadingMore: false });
  }

  private async addPage(): Promise<boolean> {
    const currentPage = this.nextPage;
    try {
      const { returnList, maxPage = 1 } = await this.service.getReturnOrders({ currentPage });
      this.nextPage = currentPage + 1;
      // A return that was made meanwhile pushes rows down to the next page.
      const known = this.view.returnList;
      const fresh = returnList.filter((row) => !known.some((other) => isSameRow(row, other)));
      this.patch({ returnList: [...known, ...fresh], enableLoadBtn: this.nextPage < maxPage });
      return true;
    } catch (error) {
      logFailure('Failed to get returnable orders', error);
      return false;
    }
  }
}

const isSameRow = (one: OrderRow, other: OrderRow) => one.code === other.code && one.returnable === other.returnable;
