import { CONFIG } from '@/platform/config';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Logger } from '@/platform/log/logger';
import { determineRouteAndParameters } from './deepLinkRoutes';

const SHOP = 'https://www.shop.example';
const flags = jest.spyOn(FeatureFlagStore.getInstance(), 'isFlagEnabled');

beforeEach(() => {
  CONFIG.baseURL = SHOP;
  flags.mockReturnValue(false);
});

const push = { navigationOption: 'push' };
const guarded = { guarded: true };

test.each([
  ['telvo://', { name: 'Home' }, {}],
  ['telvo://cart', { name: 'CartPage' }, {}],
  ['telvo://link:http://me@other.example/a', { name: 'ExternalLink', params: { url: 'https://other.example/a' } }, {}],
  [`${SHOP}/winter-sale`, { name: 'CCP', params: { pageLabelOrId: 'winter-sale' } }, push],
  [`${SHOP}/tv/c/12`, { name: 'CCP', params: { pageLevel: '12' } }, push],
  [`${SHOP}/tv/c/123`, { name: 'PCP', params: { category: '123' } }, push],
  [`${SHOP}/tv/big-tv/p/77`, { name: 'Product', params: { productCode: '77' } }, { drawer: true }],
  [
    `${SHOP}/search/?text=big+tv`,
    {
      name: 'PLP',
      params: { text: 'Big tv', title: 'Big tv', searchTerm: 'big+tv', typed: 'big+tv', search_type: 'deep-linking' },
    },
    push,
  ],
  [`${SHOP}/x/search/all?q=:relevance`, { name: 'PLP', params: { title: 'Search results' } }, push],
  [`${SHOP}/my-account/order/9`, { name: 'OrderList', params: { code: '9' } }, { ...push, ...guarded }],
  [`${SHOP}/my-account/returns-history`, { name: 'ReturnsList' }, guarded],
  [`${SHOP}/my-account/my-profile`, { name: 'EditDetails', params: { page: 1 } }, guarded],
  [`${SHOP}/my-account/my-profile-commprefs`, { name: 'NotificationSettings' }, guarded],
  ['https://feedback.other.example/survey?id=1', { name: 'ContactUs', params: { padding: 0 } }, {}],
])('%s', (url, route, way) => {
  const found = determineRouteAndParameters(url);
  expect(found).toMatchObject({ route, ...way });
  expect(Object.keys(found!).sort()).toEqual(['route', 'transform', ...Object.keys(way)].sort());
});

test('a product has a page of its own once the flag is on', () => {
  flags.mockReturnValue(true);
  expect(determineRouteAndParameters(`${SHOP}/p/77`)).toMatchObject({ route: { name: 'FullPagePdp' }, ...push });
});

test('what names nothing to open leads nowhere; an unknown link is told to the log', () => {
  const warn = jest.spyOn(Logger, 'warn').mockImplementation();
  expect(determineRouteAndParameters('telvo://link:javascript:open("http://other.example")')).toBeUndefined();
  expect(warn).not.toHaveBeenCalled();
  expect(determineRouteAndParameters(`${SHOP}/za/unknown`)).toBeUndefined();
  expect(warn).toHaveBeenCalledTimes(1);
});
