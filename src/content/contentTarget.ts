import { getPageLevel, isValidUrl } from '@/navigation/links';
import { FeatureFlagStore } from '@/platform/featureFlags';
import type { ContentTarget, TargetPage } from './records';

/** The home page's product row that stands for the top sellers of the shopper's store. */
export const TOP_SELLER_COMPONENT_ID = 'cmsitem_002301110426';

/** What the path of a link ends with: the name of a page. A query that follows it is for the web shop. */
export const lastSegment = (url: string) => pathOf(url).split('/').at(-1)!;

const pathOf = (url: string) => url.split(/[?#]/, 1)[0]!;
const target = (page: TargetPage, value: string, pageLevel = ''): ContentTarget => ({ page, value, pageLevel });

/** Where a link of the web shop leads in the app. */
export function getTarget(url: string): ContentTarget {
  const path = pathOf(url);
  if (path.includes('/ccp/')) return target('CCP', lastSegment(path));
  if (path.includes('/p/')) {
    const code = /\/p\/([^/]+)/.exec(path)?.[1];
    return code ? target('PDP', code) : target('', '');
  }
  if (path.includes('/c/')) {
    const level = getPageLevel(path) ?? '';
    return target(level.length > 2 ? 'PCP' : level ? 'CLP' : '', lastSegment(path), level);
  }
  const parts = path.split('/');
  // The web shop's search stands beside its pages.
  const isPage = isValidUrl(path) && parts.length === 4 && parts[3] !== 'search';
  return isPage && FeatureFlagStore.getInstance().isContentPageL4Enabled() ? target('CCP', parts[3]!) : target('', '');
}

/** A record's own target; one that is incomplete gives way to the first of its links. */
export function targetOf(
  page: string | undefined,
  value: string | undefined,
  ...links: (string | undefined)[]
): ContentTarget {
  const own = target((page ?? '') as TargetPage, value ?? '');
  if (isComplete(own) || !FeatureFlagStore.getInstance().newContentPageEnabled()) return own;
  const link = links.find(Boolean);
  return link ? getTarget(link) : own;
}

export function isComplete({ page, value }: ContentTarget): boolean {
  return page !== '' && value !== '';
}
