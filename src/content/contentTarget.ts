import { getPageLevel, isValidUrl } from '@/app/services/links';
import { FeatureFlagStore } from '@/platform/featureFlags';
import type { ContentTarget, TargetPage } from './records';

/** The home page's product row that stands for the top sellers of the shopper's store. */
export const TOP_SELLER_COMPONENT_ID = 'cmsitem_002301110426';

const afterLastSlash = (url: string) => url.slice(url.lastIndexOf('/') + 1);
const target = (page: TargetPage, value: string, pageLevel = ''): ContentTarget => ({ page, value, pageLevel });

/** Where a link of the web shop leads in the app. */
export function getTarget(url: string): ContentTarget {
  if (url.includes('/ccp/')) return target('CCP', afterLastSlash(url));
  if (url.includes('/p/')) {
    const code = /\/p\/([^/?]+)/.exec(url)?.[1];
    return code ? target('PDP', code) : target('', '');
  }
  if (url.includes('/c/')) {
    const level = getPageLevel(url) ?? '';
    return target(level.length > 2 ? 'PCP' : level ? 'CLP' : '', afterLastSlash(url), level);
  }
  const parts = url.split('/');
  const isPage = FeatureFlagStore.getInstance().isContentPageL4Enabled() && isValidUrl(url) && parts.length === 4;
  return isPage ? target('CCP', parts[3]!) : target('', '');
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
