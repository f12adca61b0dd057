import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { Logger } from '@/platform/log/logger';
import { type ProductListRouteParams, redirectOf } from './listingRoute';
import { searchService, type SearchSuggestions } from './searchService';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    search_overlay: {
      overlay_clicktype: 'category' | 'overlay' | 'product';
      overlay_clickValue?: string;
      search_term: string;
      search_term_length?: number;
    };
  }
}

/** How the text came into the field, as the list's page tells analytics. */
export interface TypedSearch {
  typed?: string;
  /** The text was taken over from a suggested term, by its arrow. */
  usedArrow: boolean;
  /** That term's place, from 1. */
  suggestionIndex?: number;
}

const SUGGESTIONS_MS = 500;

const isFor = ({ term }: SearchSuggestions, text: string) => term?.toLowerCase() === text.toLowerCase();

/** What the shop suggests for the text, if it answers in time; else what it suggested before. */
async function latestSuggestions(text: string, held: SearchSuggestions | null): Promise<SearchSuggestions | null> {
  if (held?.keywordRedirectURL && isFor(held, text)) return held;
  // The request that still waits for the end of typing would overtake this one.
  searchService.debouncedGetSearchSuggestions.clear();
  const inTime = new Promise<undefined>((done) => setTimeout(() => done(undefined), SUGGESTIONS_MS));
  const fetched = searchService.getSearchSuggestions(text.toLowerCase()).catch(() => undefined);
  return (await Promise.race([fetched, inTime])) ?? held;
}

/** The list that a submitted text opens: what was found for it, or where the shop leads with these words. */
export async function listFor(
  text: string,
  held: SearchSuggestions | null,
  { typed, usedArrow, suggestionIndex }: TypedSearch,
): Promise<ProductListRouteParams & { searchTerm: string }> {
  const suggestions = await latestSuggestions(text, held);
  const origin: ProductListRouteParams = {
    typed,
    suggestionIndex,
    suggestionServiceType: suggestions?.isKSV && usedArrow ? 'KSV' : undefined,
    search_type: usedArrow ? 'Suggested' : 'text',
  };
  const transform = suggestions?.keywordTransform;
  const redirect = suggestions && isFor(suggestions, text) && transform?.type === 'search' && redirectOf(transform);
  if (!redirect) return { searchTerm: text, title: 'Search results', ...origin };
  Logger.info('Keyword search', { suggestions, searchTerm: suggestions.term });
  return { title: 'Search results', ...redirect, searchTerm: text, isRedirect: true, ...origin };
}

/** A tap on something that the search suggested. */
export function logSuggestionTap(
  overlay_clicktype: 'category' | 'overlay' | 'product',
  overlay_clickValue: string | undefined,
  search_term: string,
): void {
  const words = overlay_clickValue ?? overlay_clicktype;
  firebaseAnalytics.logEvent('search_overlay', {
    overlay_clicktype,
    overlay_clickValue,
    search_term,
    search_term_length: words ? words.split(' ').length : undefined,
  });
}
