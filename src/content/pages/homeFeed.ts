import { BehaviorSubject, distinctUntilChanged, map, type Subscription } from 'rxjs';
import { regionService } from '@/platform/regionService';
import type { Published } from '@/platform/useSubject';
import { HomeService, type HomePageUpdate } from '../homeService';
import type { ContentComponent, ContentSlot } from '../records';
import type { ContentListItem, HomeQuickLinks } from '../widgets/ComponentRender';
import { contentList, isMainCarousel, quickLinksOf } from './contentList';

export interface HomeState {
  page: ContentSlot[];
  /** What the list below the header shows. */
  components: ContentListItem[];
  quickLinks: HomeQuickLinks;
  /** More of the page may come; a spinner shows at its foot. */
  canLoadMore: boolean;
}

const START: HomeState = { page: [], components: [], quickLinks: { banner: [], products: [] }, canLoadMore: true };

/** The home page as it grows under the shopper's eyes: reloaded for another store, continued near its end. */
export class HomeFeed {
  private readonly service = new HomeService();
  private readonly pulls = new Set<HomeService>();
  private readonly _state = new BehaviorSubject(START);
  readonly state$: Published<HomeState> = this._state;

  /** Slots that still have to be asked for, in the order of the page. */
  private pending: string[] = [];
  /** The slot load under way; a new page ends it. */
  private slotLoad: object | undefined;
  /** The list has asked for more, and nothing has come since. */
  private isMoreWanted = false;
  /** The store whose page is there or on its way. */
  private askedStore: string | undefined;
  private stores: Subscription | undefined;
  /** The component behind each item of the list. */
  private readonly sources = new WeakMap<ContentListItem, ContentComponent>();

  /** `isShown`: the home page is the one that the shopper sees. */
  open(isShown: () => boolean) {
    this.stores = regionService.currentRegion$
      .pipe(
        map(() => regionService.store),
        distinctUntilChanged(),
      )
      .subscribe(() => {
        // A page that is still on its way is dropped, also when the shopper returns to its store.
        this.askedStore = undefined;
        if (isShown()) this.reload();
      });
  }

  close() {
    this.stores?.unsubscribe();
    this.service.stop();
    this.pulls.forEach((service) => service.stop());
  }

  /** Whatever store it was loaded for, and whether anybody sees it. */
  reload() {
    void this.load(this.service);
  }

  /** The shopper is back on the page, perhaps with another store, or sees it for the first time. */
  reloadForNewStore() {
    if (this.askedStore !== regionService.store) this.reload();
  }

  /** Settles when the first answer is there. A pull has all its tries, whatever failed before it. */
  pull(): Promise<void> {
    const service = new HomeService();
    this.pulls.add(service);
    return this.load(service);
  }

  /** The shopper nears the end of what is there. */
  loadMore() {
    const { page, canLoadMore } = this._state.value;
    if (page.length === 0 || !canLoadMore) return;
    this.isMoreWanted = true;
    void this.loadSlots();
  }

  private load(service: HomeService): Promise<void> {
    this.askedStore = regionService.store;
    return service.refreshHomePage((update) => this.take(update)).catch(() => this.giveUp());
  }

  private take({ data, loading }: HomePageUpdate) {
    if (!data) {
      if (loading) this.change({ canLoadMore: true });
      else this.giveUp();
      return;
    }
    this.slotLoad = undefined;
    this.pending = data.filter(({ components }) => !components?.length).map(({ slotId }) => slotId);
    this.show(data);
    this.change({ canLoadMore: true });
    const showsMore = data.some(({ components }) => components?.some((component) => !isMainCarousel(component)));
    // The list does not ask again for a page that is as high as the one before it.
    if (!showsMore || this.isMoreWanted) void this.loadSlots();
  }

  /** Nothing came and nothing will: the shopper may pull the page down to try again, and so does their return. */
  private giveUp() {
    this.askedStore = undefined;
    if (this.pending.length === 0) this.change({ canLoadMore: false });
  }

  /** Goes on from slot to slot until one brings something to see. */
  private async loadSlots() {
    if (this.slotLoad) return;
    const load = {};
    this.slotLoad = load;
    try {
      for (let found = false; !found && this.pending[0] !== undefined;) {
        const { slots, isComponentAvailable } = await this.service.getContentSlotData(
          this._state.value.page,
          this.pending[0],
        );
        if (this.slotLoad !== load) return;
        this.pending = this.pending.slice(1);
        if (!isComponentAvailable) continue;
        const { length } = this._state.value.components;
        this.show(slots);
        // A slot may have given up all that it had; then the list does not ask again.
        found = this._state.value.components.length > length;
        if (found) this.isMoreWanted = false;
      }
      if (this.pending.length === 0) this.change({ canLoadMore: false });
    } catch {
      if (this.slotLoad === load) this.change({ canLoadMore: false });
    } finally {
      if (this.slotLoad === load) this.slotLoad = undefined;
    }
  }

  /** At once with the quick links that are there; the page's own follow when they are other ones. */
  private show(page: ContentSlot[]) {
    this.change({ page });
    void quickLinksOf(page).then((quickLinks) => {
      const isCurrent = this._state.value.page === page;
      if (isCurrent && JSON.stringify(quickLinks) !== JSON.stringify(this._state.value.quickLinks)) {
        this.change({ quickLinks });
      }
    });
  }

  private change(change: Partial<HomeState>) {
    const state = { ...this._state.value, ...change };
    if (change.page || change.quickLinks) {
      state.components = contentList(state.page, state.quickLinks, state.components, this.sources);
    }
    this._state.next(state);
  }
}
