import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { httpFailureOf } from '@/platform/api/failure';
import { Logger } from '@/platform/log/logger';
import { masked } from '@/platform/log/logMasking';
import { ContentService } from '../contentService';
import type { ContentSlot } from '../records';
import { extractComponentsForPage, extractComponentsForSlots, sortComponents } from '../slotParsing';

export interface ContentPageState {
  slots: ContentSlot[];
  /** More of the page may come. */
  isLoading: boolean;
  hasFailed: boolean;
}

export const LOADING: ContentPageState = { slots: [], isLoading: true, hasFailed: false };

const content = new ContentService();
const REST_AFTER_MS = 1000;

/**
 * Loads a content page, or the page of a category when there is a level: what the server sends at once, and a second
 * later the slots that it held back. Returns what ends it.
 */
export function loadContentPage(
  { pageLabelOrId, pageLevel }: { pageLabelOrId: string; pageLevel: string },
  onChange: (state: ContentPageState) => void,
): () => void {
  let isOpen = true;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const show = (slots: ContentSlot[], isLoading: boolean) => {
    if (isOpen) onChange({ slots, isLoading, hasFailed: false });
  };

  const loadRest = async (slots: ContentSlot[]) => {
    const pending = slots.filter(({ components }) => components === null).map(({ slotId }) => slotId);
    const response = await content.getContentSlots({ contentSlotId: pending.join(',') }).catch(() => undefined);
    if (!response) return show(slots, false);
    try {
      show(extractComponentsForSlots([...slots], response), false);
    } catch (error) {
      Logger.error('Content page mapping', { message: 'Failed to map content page slots', error });
      show(slots, false);
    }
  };

  const load = async () => {
    const request = pageLevel ? content.getCategoryPage(pageLevel) : content.getContentPage({ pageLabelOrId });
    const slots = extractComponentsForPage(sortComponents(await request));
    if (!isOpen) return;
    show(slots, true);
    const name = `contentpage_${pageLabelOrId}`;
    firebaseAnalytics.setPage(name, name);
    timer = setTimeout(() => void loadRest(slots), REST_AFTER_MS);
  };

  load().catch((error: unknown) => {
    console.debug('Failed to load the content page', masked(httpFailureOf(error)?.response ?? error));
    if (isOpen) onChange({ slots: [], isLoading: false, hasFailed: true });
  });

  return () => {
    isOpen = false;
    clearTimeout(timer);
  };
}
