import { drawerStackService } from '@/navigation/drawerStack';
import { canGoBack, eNavPages, navigate, push, replacePage } from '@/navigation/navigation';
import type { GaParams } from '@/navigation/routes';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { FeatureFlagStore } from '@/platform/featureFlags';
import type { HostPage } from '@/product/productOrigin';
import type { ContentTarget, TargetPage } from './records';

/** A chip above a product list, which leads to another one of the page that the shopper comes from. */
export interface QuickLink {
  title?: string;
  query: string;
  bannerImage?: string;
  isTwoByOne?: boolean;
}

/** What a shopper tapped. Which of the names are there depends on the element. */
export interface TappedElement {
  target: Partial<ContentTarget> | undefined;
  name?: string;
  title?: string;
  seeAllSearchTitle?: string;
  quickLinks?: readonly QuickLink[];
  analyticsData?: HostPage;
}

type SelectEvent =
  | 'select_banner_ccp'
  | 'select_banner_pcp'
  | 'select_banner_pdp'
  | 'select_banner_2_x_1_ccp'
  | 'select_banner_2_x_1_pdp'
  | 'select_banner_2_x_1_plp'
  | 'select_carousel_ccp'
  | 'select_carousel_pdp'
  | 'select_carousel_plp'
  | 'select_grid_ccp'
  | 'select_grid_pdp';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents extends Record<SelectEvent, { code: string }> {
    navigation_click: { content_type: string; value: string; title?: string };
    select_banner_plp: { query: string };
  }
}

declare module '@/navigation/routes' {
  interface RouteParams {
    CCP: { pageLabelOrId?: string; pageLevel?: string };
  }
}

/** The kinds of pages that a target leads to; "LP" is another word for "CCP". */
const KINDS = ['CCP', 'CLP', 'PCP', 'PDP', 'PLP'] as const satisfies readonly TargetPage[];
type Kind = (typeof KINDS)[number];

interface Behaviour {
  /** "navigation_click" comes first; `titled` with this field as its title. */
  click?: 'untitled' | { titled: 'name' | 'title' };
  events?: Partial<Record<Kind, SelectEvent | 'select_banner_plp'>>;
  /** The field that names the element to analytics, and kinds that are named by another one. */
  label: 'name' | 'title';
  labels?: Partial<Record<Kind, 'name' | 'title'>>;
  /** What a product list is told besides its query. */
  list: (tapped: TappedElement) => Record<string, unknown>;
  /** Takes the place of the page that it is on. */
  replaces?: true;
  /** How a product is named, and whether it always opens in the bottom sheet. */
  product?: { ga: (tapped: TappedElement) => GaParams; inDrawer?: true };
}

const activeOf = ({ quickLinks }: TappedElement, wanted: string | undefined) =>
  quickLinks?.findIndex(({ title }) => title === wanted);

const bannerList = (tapped: TappedElement) => ({
  title: tapped.name,
  quicklinks: tapped.quickLinks,
  activeQuicklink: activeOf(tapped, tapped.name),
  module_type: 'banner',
});

/** Everything that leads somewhere by a target: one table of destinations, and what each element does in its own way. */
const ELEMENTS = {
  banner: {
    click: 'untitled',
    events: {
      CCP: 'select_banner_ccp',
      CLP: 'select_banner_ccp',
      PCP: 'select_banner_ccp',
      PDP: 'select_banner_pdp',
      PLP: 'select_banner_plp',
    },
    label: 'name',
    list: ({ quickLinks }) => ({ quicklinks: quickLinks, module_type: 'banner' }),
  },
  carouselBanner: {
    click: { titled: 'name' },
    events: { CLP: 'select_banner_ccp', PCP: 'select_banner_ccp' },
    label: 'name',
    list: bannerList,
  },
  firstOfPair: {
    click: { titled: 'name' },
    events: {
      CCP: 'select_banner_2_x_1_ccp',
      CLP: 'select_banner_2_x_1_ccp',
      PCP: 'select_banner_ccp',
      PDP: 'select_banner_2_x_1_pdp',
      PLP: 'select_banner_2_x_1_plp',
    },
    label: 'name',
    list: bannerList,
    replaces: true,
  },
  secondOfPair: {
    events: {
      CCP: 'select_banner_2_x_1_ccp',
      CLP: 'select_banner_2_x_1_ccp',
      PDP: 'select_banner_2_x_1_pdp',
      PLP: 'select_banner_2_x_1_plp',
    },
    label: 'name',
    list: bannerList,
  },
  categoryTile: {
    events: { CLP: 'select_banner_ccp', PCP: 'select_banner_ccp' },
    label: 'title',
    list: ({ title }) => ({ title, module_type: 'banner' }),
  },
  carouselSeeAll: {
    click: { titled: 'title' },
    events: {
      CCP: 'select_carousel_ccp',
      CLP: 'select_banner_ccp',
      PCP: 'select_banner_ccp',
      PDP: 'select_carousel_pdp',
      PLP: 'select_carousel_plp',
    },
    label: 'title',
    labels: { CLP: 'name', PCP: 'name' },
    list: (tapped) => ({
      title: tapped.seeAllSearchTitle || tapped.title,
      quicklinks: tapped.quickLinks,
      activeQuicklink: activeOf(tapped, tapped.title),
      module_type: 'carousel',
    }),
    product: {
      ga: ({ analyticsData, title }) => ({
        page: analyticsData?.page,
        screen_name: analyticsData?.screen_name ?? title,
      }),
      inDrawer: true,
    },
  },
  gridSeeAll: {
    click: { titled: 'name' },
    events: {
      CCP: 'select_grid_ccp',
      CLP: 'select_banner_ccp',
      PCP: 'select_banner_pcp',
      PDP: 'select_grid_pdp',
      PLP: 'select_grid_ccp',
    },
    label: 'title',
    labels: { PCP: 'name', PLP: 'name' },
    list: ({ name }) => ({ title: name, module_type: 'carousel' }),
    product: { ga: ({ title }) => ({ screen_name: title }) },
  },
  chip: {
    click: 'untitled',
    label: 'title',
    list: () => ({ search_type: 'banner' }),
    product: { ga: ({ title }) => ({ screen_name: title }) },
  },
} satisfies Record<string, Behaviour>;

export type TappableElement = keyof typeof ELEMENTS;

type ContentPage = { pageLabelOrId: string; pageLevel: string; ga: GaParams };
type CategoryPage = { category: string; ga: GaParams };
type ProductPage = { productCode: string; ga: GaParams };

export type Destination =
  | { by: 'push' | 'replace'; to: 'CCP'; params: ContentPage }
  | { by: 'push' | 'replace'; to: 'PCP'; params: CategoryPage }
  | { by: 'push'; to: 'FullPagePdp'; params: ProductPage }
  | { by: 'drawer'; to: 'Product'; params: ProductPage }
  | { by: 'navigate'; to: 'PLP'; params: { searchQuery: string; ga: GaParams } & Record<string, unknown> };

interface Journey {
  /** What analytics hear, in this order, before the page opens. */
  events: [name: 'navigation_click' | 'select_banner_plp' | SelectEvent, fields: Record<string, string | undefined>][];
  /** None for a target of an unknown kind. */
  destination?: Destination;
}

/** Where a tap leads. `fullPageProducts` is the flag "isFullPagePDPEnabled". */
export function journeyOf(element: TappableElement, tapped: TappedElement, fullPageProducts: boolean): Journey {
  const behaviour: Behaviour = ELEMENTS[element];
  const { page = '', value = '', pageLevel = '' } = tapped.target ?? {};
  const kind = KINDS.find((each) => each === (page === 'LP' ? 'CCP' : page));
  const events: Journey['events'] = [];

  const { click } = behaviour;
  if (click) {
    const title = click === 'untitled' ? undefined : { title: tapped[click.titled] };
    events.push(['navigation_click', { content_type: page, value, ...title }]);
  }
  // Editors may have typed a kind that the app does not know.
  if (!kind) return { events };
  const event = behaviour.events?.[kind];
  if (event) events.push([event, event === 'select_banner_plp' ? { query: value } : { code: value }]);

  const ga = { screen_name: `Banner name: ${tapped[behaviour.labels?.[kind] ?? behaviour.label] ?? ''}` };
  const by = behaviour.replaces ? 'replace' : 'push';
  const destinations: Record<Kind, () => Destination> = {
    CCP: () => ({ by, to: 'CCP', params: { pageLabelOrId: value, pageLevel: '', ga } }),
    CLP: () => ({
      by,
      to: 'CCP',
      params: { pageLabelOrId: behaviour.replaces ? value : pageLevel || value, pageLevel, ga },
    }),
    PCP: () => ({ by, to: 'PCP', params: { category: behaviour.replaces ? value : pageLevel || value, ga } }),
    PDP: () => {
      const params = { productCode: value, ga: behaviour.product?.ga(tapped) ?? ga };
      return fullPageProducts && !behaviour.product?.inDrawer
        ? { by: 'push', to: 'FullPagePdp', params }
        : { by: 'drawer', to: 'Product', params };
    },
    PLP: () => ({ by: 'navigate', to: 'PLP', params: { searchQuery: value, ...behaviour.list(tapped), ga } }),
  };
  return { events, destination: destinations[kind]() };
}

/** Tells analytics of the tap and opens the page that the target names. */
export function followTarget(element: TappableElement, tapped: TappedElement) {
  const fullPageProducts = FeatureFlagStore.getInstance().getFullPagePDPEnabled();
  const { events, destination } = journeyOf(element, tapped, fullPageProducts);
  for (const [name, fields] of events) firebaseAnalytics.logEvent(name, fields as never);
  if (destination) open(destination);
}

function open({ by, to, params }: Destination) {
  // The first page stays: without it "back" would lead nowhere.
  const openPage = by === 'replace' && canGoBack() ? replacePage : push;
  switch (to) {
    case 'CCP':
      return openPage(eNavPages.CCP, params);
    case 'PCP':
      return openPage(eNavPages.PCP, params);
    case 'FullPagePdp':
      return push(eNavPages.FullPagePdp, params);
    case 'Product':
      return drawerStackService.openDrawer('Product', params);
    case 'PLP':
      return navigate(eNavPages.PLP, params);
  }
}
