import { SETTINGS } from '@/platform/settings';
import { isOrderFeedbackUrl } from './links';

function parsed(text: string): URL | undefined {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}

/**
 * A page of another site as the app opens it: always over https, except from a local shop, and never with a user
 * name in front of the host, behind which another site can hide. Undefined for what is no web page.
 */
export function safeWebAddress(text: string): string | undefined {
  const url = parsed(text);
  if (!url || !['http:', 'https:'].includes(url.protocol)) return undefined;
  if (url.host !== parsed(SETTINGS.shopUrl)?.host) url.protocol = 'https:';
  url.username = '';
  url.password = '';
  return url.href;
}

/** An order-feedback survey. Where a survey host is configured, only that one gets the shopper's order. */
export function safeFeedbackAddress(text: string): string | undefined {
  const url = parsed(text);
  if (!url || !isOrderFeedbackUrl(text)) return undefined;
  if (url.protocol !== 'https:' && url.host !== parsed(SETTINGS.shopUrl)?.host) return undefined;
  if (SETTINGS.surveyHost && url.host !== SETTINGS.surveyHost) return undefined;
  return safeWebAddress(text);
}
