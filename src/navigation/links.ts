import { CONFIG } from '@/platform/config';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { isFalsey } from '@/platform/emptiness';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { SETTINGS } from '@/platform/settings';
import {
  urlTransform as matchLink,
  type LinkKind,
  type LinkResult,
  type LinkTable,
  type UrlTransformInput,
} from './linkMatcher';

/** The host of an address, with its port; empty for what is no full address. */
function hostOf(url: string): string {
  const [, host = ''] = /^\s*[a-z][a-z\d+.-]*:[/\\]+(?:[^/\\?#]*@)?([^/\\?#]*)/i.exec(url) ?? [];
  return host.toLowerCase();
}

/** The commerce platform serves the web shop, which may have a host of its own as well. */
const webShopHosts = () => [CONFIG.baseURL, SETTINGS.webShopUrl].map(hostOf).filter(Boolean);

/** The commerce host without its first label; one that has no other label stands for itself. */
const webShopDomain = () => hostOf(CONFIG.baseURL).replace(/^[^.]*\.(?=.)/, '');

export function isValidUrl(text: string): boolean {
  return text.startsWith('http');
}

/** The category code after "/c/" in a link. Codes past the third level count only while those levels have pages. */
export function getPageLevel(url: string): string | undefined {
  const code = /\/c\/([^/?]+)/.exec(url)?.[1];
  if (!code || code.length <= 3) return code;
  return FeatureFlagStore.getInstance().isContentPageL4Enabled() ? code : undefined;
}

export function anyInArray<Item>(list: readonly Item[] | null | undefined, test: (item: Item) => boolean): boolean {
  if (typeof test !== 'function') {
    console.warn('anyInArray requires a test function');
    return false;
  }
  return (list ?? []).some(test);
}

/** An order-feedback survey. */
export function isOrderFeedbackUrl(url: string | null | undefined): boolean {
  return !isFalsey(url) && hostOf(url).includes('feedback');
}

const CAMPAIGNS: Partial<Record<typeof deviceInfo.platform, string>> = {
  ios: '&utm_source=AppPushCSQT&utm_medium=IOS',
  android: '&utm_source=AppPushCSAT&utm_medium=Android',
};

/** Survey links come with a query of their own, so this goes on with "&". */
export function appendParamsForFeedbackUrl<Url extends string | null | undefined>(url: Url, star = '0'): Url | string {
  if (isFalsey(url)) return url;
  return `${url}&platform=${deviceInfo.platform}&star=${star}${CAMPAIGNS[deviceInfo.platform] ?? ''}`;
}

/**
 * What a search link may set of a product list, beside the query itself. Anybody can write a link, so nothing
 * else gets through to the page.
 */
const SEARCH_PARAMETERS = [
  'text',
  'searchQuery',
  'searchTerm',
  'title',
  'category',
  'categoryFull',
  'banner',
  'typed',
  'search_type',
  'module_type',
  'suggestionServiceType',
  'removeFacet',
  'category_level',
] as const;

export type SearchLinkParams = Partial<Record<(typeof SEARCH_PARAMETERS)[number], string>>;

const holds = (element: string) => (link: UrlTransformInput) => link.path.includes(element);

function after({ path }: UrlTransformInput, marker: string): string | undefined {
  const place = path.indexOf(marker);
  return place < 0 ? undefined : path[place + 1];
}

const firstValue = ({ query }: UrlTransformInput, key: string) => query.find((pair) => pair.key === key)?.value;
const afterLastSlash = (text: string) => text.slice(text.lastIndexOf('/') + 1);

export function handleSearchLinks(link: UrlTransformInput): SearchLinkParams {
  const given: SearchLinkParams = {};
  for (const { key, value } of link.query) {
    const name = SEARCH_PARAMETERS.find((parameter) => parameter === key);
    if (name) given[name] = value || undefined;
  }

  let searchQuery = firstValue(link, 'q');
  const category = after(link, 'c');
  const searched = searchQuery && !category ? undefined : firstValue(link, 'text');
  if (given.text) {
    const words = given.text.toLowerCase();
    if (searchQuery && !searchQuery.toLowerCase().split(':').includes(words)) searchQuery = `${words}:${searchQuery}`;
    given.text = given.text.replaceAll('+', ' ');
  }

  const found: SearchLinkParams = { searchTerm: searched?.replaceAll(' ', '+'), category, searchQuery };
  return withoutEmpty({ ...found, ...withoutEmpty(given) });
}

function withoutEmpty(params: SearchLinkParams): SearchLinkParams {
  return Object.fromEntries(Object.entries(params).filter(([, value]) => !isFalsey(value)));
}

/** A page of another site, carried after "link:". Only a web address is opened. */
function carriedUrl(input: string): string | undefined {
  const pieces = input.split('link:');
  return pieces.length === 2 && /^https?:\/\//i.test(pieces[1]!) ? pieces[1] : undefined;
}

const kind = <Params extends object>(is: LinkKind['is'], handle: LinkKind<Params>['handle']) => ({ is, handle });

/** The kinds of links in the order in which they are tried. */
export const URL_TRANSFORM_CONFIG = {
  external: kind(
    ({ path }) => {
      const elements = path.map((element) => element.toLowerCase());
      const isOurs = (element: string) => element.includes(webShopDomain()) || webShopHosts().includes(element);
      return !elements.some(isOurs) && elements.some((element) => element.includes('http'));
    },
    (link) => ({ openWebview: holds('link:')(link), originalUrl: link.input, url: carriedUrl(link.input) }),
  ),
  home: kind(
    ({ path }) => path.length === 1 && path[0] === '',
    () => ({ openHome: true }),
  ),
  contentpage: kind(
    ({ input, path }) =>
      !['searchTerm', 'searchQuery', 'category', 'text'].some((word) => input.includes(word)) &&
      path.length === 2 &&
      webShopHosts().includes(path[0]!.toLowerCase()),
    ({ path }) => ({ pageLabelOrId: path[1]!, pageLevel: '' }),
  ),
  productlistcontentpage: kind(
    ({ input }) => (getPageLevel(input)?.length ?? 0) >= 3,
    ({ input }) => ({ pageLabelOrId: afterLastSlash(input), category: getPageLevel(input)! }),
  ),
  customlistingcontentpage: kind(
    ({ input }) => !isFalsey(getPageLevel(input)),
    ({ input }) => ({ pageLabelOrId: afterLastSlash(input), pageLevel: getPageLevel(input)! }),
  ),
  search: {
    text: kind(holds('search'), handleSearchLinks),
    category: kind(holds('c'), handleSearchLinks),
  },
  product: kind(holds('p'), (link) => ({ productCode: after(link, 'p') })),
  orders: {
    list: kind(holds('order'), (link) => ({
      code: after(link, 'order'),
      consignment: firstValue(link, 'consignmentCode') || undefined,
    })),
    returns: kind(holds('returns-history'), () => ({ tracking: false })),
  },
  profile: kind(holds('my-profile'), () => ({ page: 1 })),
  notification_pref: kind(holds('my-profile-commprefs'), () => ({ openPref: true })),
  cart: kind(holds('cart'), () => ({ openCart: true })),
  csat: kind(
    ({ input }) => isOrderFeedbackUrl(input),
    ({ input }) => ({ url: appendParamsForFeedbackUrl(input), padding: 0 }),
  ),
} satisfies LinkTable;

export type UrlTransformResult = LinkResult<typeof URL_TRANSFORM_CONFIG>;

/** What a link that reached the app is about; null when the app has nothing for it. */
export function urlTransform(url: string): UrlTransformResult | null {
  return matchLink(URL_TRANSFORM_CONFIG, url);
}

export default urlTransform;
