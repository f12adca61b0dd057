import { type Destination, journeyOf, type TappableElement, type TappedElement } from './followTarget';
import type { TargetPage } from './records';

const quickLinks = [
  { title: 'Wine', query: 'wine' },
  { title: 'Braai', query: 'braai' },
];
const tap = (page: string, fields: Partial<TappedElement> = {}, pageLevel = ''): TappedElement => ({
  target: { page: page as TargetPage, value: 'V', pageLevel },
  name: 'Braai',
  title: 'Heading',
  quickLinks,
  ...fields,
});
const leadsTo = (element: TappableElement, tapped: TappedElement, fullPages = true) => {
  const { events, destination } = journeyOf(element, tapped, fullPages);
  return [events.map(([name]) => name).join(), destination && summary(destination)];
};
const summary = ({ by, to, params: { ga, ...params } }: Destination) => [`${by} ${to}`, params, ga.screen_name];

const NAMED = 'Banner name: Braai';
const TITLED = 'Banner name: Heading';
const page = (pageLabelOrId: string, pageLevel = '') => ({ pageLabelOrId, pageLevel });
const product = { productCode: 'V' };

test.each<[TappableElement, string, string, string, string, object, string]>([
  // element, target, level; events, page, its parameters, its name in analytics
  ['banner', 'LP', '', 'navigation_click,select_banner_ccp', 'push CCP', page('V'), NAMED],
  ['banner', 'CLP', 'AB', 'navigation_click,select_banner_ccp', 'push CCP', page('AB', 'AB'), NAMED],
  ['banner', 'CLP', '', 'navigation_click,select_banner_ccp', 'push CCP', page('V'), NAMED],
  ['banner', 'PCP', '', 'navigation_click,select_banner_ccp', 'push PCP', { category: 'V' }, NAMED],
  ['banner', 'PDP', '', 'navigation_click,select_banner_pdp', 'push FullPagePdp', product, NAMED],
  ['carouselBanner', 'CCP', '', 'navigation_click', 'push CCP', page('V'), NAMED],
  ['carouselBanner', 'PCP', 'ABC', 'navigation_click,select_banner_ccp', 'push PCP', { category: 'ABC' }, NAMED],
  ['firstOfPair', 'CCP', '', 'navigation_click,select_banner_2_x_1_ccp', 'replace CCP', page('V'), NAMED],
  ['firstOfPair', 'CLP', 'AB', 'navigation_click,select_banner_2_x_1_ccp', 'replace CCP', page('V', 'AB'), NAMED],
  ['firstOfPair', 'PCP', 'ABC', 'navigation_click,select_banner_ccp', 'replace PCP', { category: 'V' }, NAMED],
  ['secondOfPair', 'CLP', 'AB', 'select_banner_2_x_1_ccp', 'push CCP', page('AB', 'AB'), NAMED],
  ['secondOfPair', 'PCP', 'ABC', '', 'push PCP', { category: 'ABC' }, NAMED],
  ['categoryTile', 'CLP', '', 'select_banner_ccp', 'push CCP', page('V'), TITLED],
  ['carouselSeeAll', 'CCP', '', 'navigation_click,select_carousel_ccp', 'push CCP', page('V'), TITLED],
  ['carouselSeeAll', 'PCP', 'ABC', 'navigation_click,select_banner_ccp', 'push PCP', { category: 'ABC' }, NAMED],
  ['carouselSeeAll', 'PDP', '', 'navigation_click,select_carousel_pdp', 'drawer Product', product, 'Heading'],
  ['gridSeeAll', 'PCP', 'ABC', 'navigation_click,select_banner_pcp', 'push PCP', { category: 'ABC' }, NAMED],
  ['gridSeeAll', 'PDP', '', 'navigation_click,select_grid_pdp', 'push FullPagePdp', product, 'Heading'],
  ['chip', 'CCP', '', 'navigation_click', 'push CCP', page('V'), TITLED],
  ['chip', 'PCP', '', 'navigation_click', 'push PCP', { category: 'V' }, TITLED],
  ['chip', 'PDP', '', 'navigation_click', 'push FullPagePdp', product, 'Heading'],
])('%s to %s with level "%s"', (element, kind, level, events, ...destination) => {
  expect(leadsTo(element, tap(kind, {}, level))).toEqual([events, destination]);
});

test.each<[TappableElement, object, string]>([
  ['banner', { quicklinks: quickLinks, module_type: 'banner' }, NAMED],
  ['carouselBanner', { title: 'Braai', quicklinks: quickLinks, activeQuicklink: 1, module_type: 'banner' }, NAMED],
  ['categoryTile', { title: 'Heading', module_type: 'banner' }, TITLED],
  [
    'carouselSeeAll',
    { title: 'Heading', quicklinks: quickLinks, activeQuicklink: -1, module_type: 'carousel' },
    TITLED,
  ],
  ['gridSeeAll', { title: 'Braai', module_type: 'carousel' }, NAMED],
  ['chip', { search_type: 'banner' }, TITLED],
])('%s to a product list', (element, fields, name) => {
  const [, destination] = leadsTo(element, tap('PLP'));
  expect(destination).toEqual(['navigate PLP', { searchQuery: 'V', ...fields }, name]);
});

test('without full pages a product opens in the drawer; an unknown target leads nowhere', () => {
  expect(leadsTo('banner', tap('PDP'), false)[1]).toEqual(['drawer Product', product, NAMED]);
  expect(leadsTo('banner', tap('constructor'))).toEqual(['navigation_click', undefined]);
  expect(leadsTo('categoryTile', tap(''))).toEqual(['', undefined]);
});
