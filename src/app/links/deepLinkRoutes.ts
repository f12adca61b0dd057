import type { ParamsOf } from '@/navigation/routes';
import { eNavPages } from '@/navigation/routes';
import { type UrlTransformResult, urlTransform } from '@/navigation/links';
import { safeFeedbackAddress, safeWebAddress } from '@/navigation/webAddress';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Logger } from '@/platform/log/logger';
import { type PageName, PAGES } from '../pages';

/** Where a link leads. */
export interface DeepLinkRoute {
  transform: UrlTransformResult;
  route: { name: PageName; params?: object };
  /** Opens one more page of the route, even when one is open. */
  navigationOption?: 'push';
  /** Opens as a bottom drawer: the route's name is the drawer's key. */
  drawer?: true;
  /** For signed-in shoppers only. */
  guarded?: true;
}

type Way = Pick<DeepLinkRoute, 'navigationOption' | 'drawer'>;
const PUSH: Way = { navigationOption: 'push' };

function leadTo<Name extends PageName>(name: Name, params?: ParamsOf<Name>, way?: Way) {
  return { route: { name, params }, ...way, ...(PAGES[name].forShoppers && { guarded: true as const }) };
}

/** "big+tv" is how the web shop writes "Big tv". */
function searchParams(params: Extract<UrlTransformResult, { type: 'search' }>['params']) {
  if (params.text) params.text = (params.text[0]!.toUpperCase() + params.text.slice(1)).replaceAll('+', ' ');
  const title = params.text ?? 'Search results';
  const typed = params.searchTerm;
  return { ...params, title, search_type: 'deep-linking', ...(typed && { typed }) };
}

/** The page for each kind of link; undefined for a kind that has none, null for one that names nothing to open. */
function routeOf(transform: UrlTransformResult): Omit<DeepLinkRoute, 'transform'> | undefined | null {
  const { type, params } = transform;
  switch (type) {
    case 'external': {
      const url = params.url && safeWebAddress(params.url);
      return url ? leadTo(eNavPages.ExternalLink, { ...params, url }) : null;
    }
    case 'home':
      return leadTo(eNavPages.Home);
    case 'contentpage':
    case 'customlistingcontentpage':
      return leadTo(eNavPages.CCP, params, PUSH);
    case 'productlistcontentpage':
      return leadTo(eNavPages.PCP, params, PUSH);
    case 'product': {
      const { productCode } = params;
      if (!productCode) return null;
      return FeatureFlagStore.getInstance().isFlagEnabled('isFullPagePDPEnabled')
        ? leadTo(eNavPages.FullPagePdp, { productCode }, PUSH)
        : leadTo(eNavPages.Product, { productCode }, { drawer: true });
    }
    case 'search':
      return leadTo(eNavPages.PLP, searchParams(params), PUSH);
    case 'orders':
      return transform.variant === 'list'
        ? leadTo(eNavPages.OrderList, transform.params, PUSH)
        : leadTo(eNavPages.ReturnsList, transform.params);
    case 'profile':
      return leadTo(eNavPages.EditDetails, params);
    case 'notification_pref':
      return leadTo(eNavPages.NotificationSettings);
    case 'cart':
      return leadTo(eNavPages.CartPage);
    case 'csat': {
      const url = safeFeedbackAddress(params.url);
      return url ? leadTo(eNavPages.ContactUs, { ...params, url }) : null;
    }
    default:
      return undefined;
  }
}

export function determineRouteAndParameters(url: string): DeepLinkRoute | undefined {
  const transform = urlTransform(url);
  if (!transform) {
    Logger.warn('Deep link', { message: 'App link config has not been set up/or an error occurred', url });
    return undefined;
  }
  const route = routeOf(transform);
  if (route === undefined) {
    Logger.warn('Deep link', { message: 'Link processed but no page navigation was set up', url, transform });
  }
  return route ? { transform, ...route } : undefined;
}
