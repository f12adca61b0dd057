import type { UrlTransformResult } from '@/navigation/links';
import type { GaParams } from '@/navigation/routes';
import { initialQuery } from './listingQuery';

/** A chip above a list, which leads to a list beside it: of the same page of content, or of a sister category. */
export interface QuickLink {
  title?: string;
  query?: string;
  category?: string;
  bannerImage?: string;
  isTwoByOne?: boolean;
}

/** What the product list and the category's product page are opened with. */
export interface ProductListRouteParams {
  /** A whole query. Without one the list is made of `searchTerm`. */
  searchQuery?: string;
  /** What the shopper searched for. */
  searchTerm?: string;
  title?: string;
  /** Code of the category to list. */
  category?: string;
  /** Name of the category above a suggested one. */
  categoryFull?: string;
  quicklinks?: readonly QuickLink[];
  /** The list's own chip; -1 for none. */
  activeQuicklink?: number;
  /** With one, no better spelling is offered. */
  banner?: string;
  /** What the shopper had typed. */
  typed?: string;
  /** The search is one of the shopper's last ones. */
  suggested?: boolean;
  search_type?: string;
  module_type?: string;
  suggestionIndex?: number;
  suggestionServiceType?: string;
  /** A category was chosen in the search: the search bar shows the title. */
  isSearch?: boolean;
  /** The words of a search led here. They lead no further. */
  isRedirect?: boolean;
  /** The shopper took the better spelling. */
  isSuggestion?: boolean;
  /** Code of a facet that the list never offers. */
  removeFacet?: string;
  /** "C2", "C3", "P2" or "P3" */
  category_level?: string;
  text?: string;
  pageLabelOrId?: string;
  /** `prefix` is the way to the category, as in "C2 > Groceries >". */
  ga?: GaParams;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    PLP: ProductListRouteParams;
    PCP: ProductListRouteParams;
  }
}

/** "power+backup" is how the web shop writes "Power backup". */
function titleOf(text: string): string {
  return (text.charAt(0).toUpperCase() + text.slice(1)).replaceAll('+', ' ');
}

/**
 * The list to which the words of a search lead, by the link that the shop names for them: its query, its words or its
 * category. Nothing for a link to another kind of page, or to no list in particular.
 */
export function redirectOf(transform: UrlTransformResult | null | undefined): ProductListRouteParams | undefined {
  switch (transform?.type) {
    case 'search': {
      const { text, searchTerm, searchQuery, category, removeFacet, banner } = transform.params;
      const words = searchTerm ?? (category ? undefined : text);
      if (!searchQuery && !words && !category) return undefined;
      return {
        ...(text && { text, title: titleOf(text) }),
        searchQuery: initialQuery({ searchQuery, searchTerm: words }),
        category,
        removeFacet,
        banner,
      };
    }
    case 'productlistcontentpage':
      return { searchQuery: initialQuery({}), category: transform.params.category };
    case 'customlistingcontentpage':
      return { searchQuery: initialQuery({}), category: transform.params.pageLevel };
    default:
      return undefined;
  }
}
