import { CONFIG } from '@/platform/config';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import { ContentService } from './contentService';
import { TOP_SELLER_COMPONENT_ID } from './contentTarget';
import { CmsTypeCode, type ContentComponent, type ContentSlot } from './records';
import { extractComponentsForPage, extractComponentsForSingleSlot } from './slotParsing';
import { topSellersService } from './topSellers';

export interface HomePageUpdate {
  type: 'home';
  /** Absent while no page of the shopper's store has arrived. */
  data?: ContentSlot[];
  /** Another try will follow. */
  loading: boolean;
}

export type OnHomePageUpdate = (update: HomePageUpdate) => void;

export interface SlotLoadResult {
  /** All slots, with the loaded one in its place. */
  slots: ContentSlot[];
  isComponentAvailable: boolean;
}

const RETRY_AFTER_MS = 2000;

/**
 * Loads the home page: its first slot at once, the others one by one when they are asked for. The slots that it
 * gives are never changed afterwards; what changes comes as a new record.
 */
export class HomeService {
  private readonly content = new ContentService();
  /** Tries left for the life of this instance. */
  private failedToLoadCound = 3;
  private last: { store: string; page: ContentSlot[] } | undefined;
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();
  private isStopped = false;

  /** Settles when the first request is dealt with; later tries tell of themselves through `onUpdate`. */
  getHomePage(onUpdate: OnHomePageUpdate): Promise<void> {
    return this.load(onUpdate);
  }

  refreshHomePage(onUpdate: OnHomePageUpdate): Promise<void> {
    return this.load(onUpdate);
  }

  /** A failed request counts as an empty slot; a reply that can't be read rejects. */
  async getContentSlotData(slots: ContentSlot[], contentSlotId: string): Promise<SlotLoadResult> {
    const isEnabled = topSellersService.isTopSellersEnabled();
    const nothing = { slots, isComponentAvailable: false };
    let response;
    try {
      response = await this.content.getContentSlot({ contentSlotId });
    } catch (error) {
      Logger.error('Error while fetching empty content slots API on home page', error);
      return nothing;
    }
    // The server leaves an empty list out.
    if (!response.data?.component) return nothing;
    const loaded = extractComponentsForSingleSlot(response, contentSlotId);
    if (!loaded?.[0]?.components) return nothing;
    const [slot] = await withTopSellers(loaded, isEnabled);
    const page = slots.map((before) => (before.slotId === contentSlotId ? slot! : before));
    return { slots: restructured(page), isComponentAvailable: true };
  }

  /** The page closes: no further try, and no further update. */
  stop() {
    this.isStopped = true;
    this.timers.forEach(clearTimeout);
    this.timers.clear();
  }

  /** Another store's page has other prices, and is no stand-in. */
  private get lastPage(): ContentSlot[] | undefined {
    return this.last?.store === regionService.store ? this.last.page : undefined;
  }

  private async load(onUpdate: OnHomePageUpdate): Promise<void> {
    const { store } = regionService;
    const isWanted = () => !this.isStopped && store === regionService.store;
    const isEnabled = topSellersService.isTopSellersEnabled();
    let response;
    try {
      response = await this.content.getContentPage({
        pageLabelOrId: CONFIG.homePageLabelOrId,
        contentSlotLimit: 1,
      });
    } catch {
      if (!isWanted()) return;
      onUpdate({ type: 'home', data: this.lastPage, loading: true });
      const timer = setTimeout(() => {
        this.timers.delete(timer);
        this.retry(onUpdate);
      }, RETRY_AFTER_MS);
      this.timers.add(timer);
      return;
    }
    if (!isWanted()) return;
    if (!response.data) return this.retry(onUpdate);
    const page = restructured(await withTopSellers(extractComponentsForPage(response), isEnabled));
    // The shopper's store may have changed while the products came.
    if (!isWanted()) return;
    this.last = { store, page };
    onUpdate({ type: 'home', data: page, loading: false });
  }

  private retry(onUpdate: OnHomePageUpdate) {
    if (this.failedToLoadCound <= 0) {
      onUpdate({ type: 'home', data: this.lastPage, loading: false });
      return;
    }
    this.failedToLoadCound -= 1;
    this.load(onUpdate).catch(() => onUpdate({ type: 'home', data: this.lastPage, loading: false }));
  }
}

const isTopSellers = ({ uid }: ContentComponent) => uid === TOP_SELLER_COMPONENT_ID;

/** Fills the row that stands for the store's top sellers, or takes it out. */
async function withTopSellers(slots: ContentSlot[], isEnabled: Promise<boolean>): Promise<ContentSlot[]> {
  const slot = slots.find(({ components }) => components?.some(isTopSellers));
  if (!slot?.components) return slots;
  const inPlace = (components: ContentComponent[]) =>
    slots.map((each) => (each === slot ? { ...slot, components } : each));
  if (!(await isEnabled)) return inPlace(slot.components.filter((component) => !isTopSellers(component)));

  const { title, products } = await topSellersService.getTopSellingProducts();
  if (!title || products.length === 0) return slots;
  const row = slot.components.find(isTopSellers);
  return inPlace(
    slot.components.map((each) => (each === row ? ({ ...row, title, products } as ContentComponent) : each)),
  );
}

const isCollection = ({ typeCode }: ContentComponent) =>
  typeCode === CmsTypeCode.bannerCollection || typeCode === CmsTypeCode.twoByOneBannerCollection;

/** The first carousel of banners goes to the top of the page; in its favour each slot gives up a single banner, once. */
function restructured(slots: ContentSlot[]): ContentSlot[] {
  const main = slots.flatMap(({ components }) => components ?? []).find(isCollection);
  if (!main) return slots;
  return slots.map((slot) => {
    const { components } = slot;
    if (!components) return slot;
    const banner = slot.hasLostBanner ? -1 : components.findIndex(({ typeCode }) => typeCode === CmsTypeCode.banner);
    const mustMark = components.includes(main) && !('mainBannerCarousel' in main);
    if (banner < 0 && !mustMark) return slot;
    const kept = components
      .filter((_, index) => index !== banner)
      .map((component) =>
        component === main ? ({ ...main, mainBannerCarousel: true } as ContentComponent) : component,
      );
    return { ...slot, components: kept, ...(banner >= 0 && { hasLostBanner: true as const }) };
  });
}
