import { CONFIG } from '@/platform/config';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { SETTINGS } from '@/platform/settings';
import { appendParamsForFeedbackUrl, isOrderFeedbackUrl, urlTransform } from './links';

const SHOP = 'https://www.shop.example';
const longCodesHavePages = jest.spyOn(FeatureFlagStore.getInstance(), 'isContentPageL4Enabled');

beforeAll(() => {
  CONFIG.baseURL = SHOP;
  SETTINGS.webShopUrl = 'https://store.example';
});
beforeEach(() => longCodesHavePages.mockReturnValue(false));

const search = (params: object) => ({ type: 'search', variant: 'text', params });
const category = (params: object) => ({ type: 'search', variant: 'category', params });
const page = (pageLabelOrId: string) => ({ type: 'contentpage', params: { pageLabelOrId, pageLevel: '' } });
const order = (code?: string, consignment?: string) => ({
  type: 'orders',
  variant: 'list',
  params: { code, consignment },
});

test.each<[link: string, result: object | null]>([
  // content pages: one segment on the shop's host, whatever it says
  ['/winter-sale', page('winter-sale')],
  ['/winter%20sale/', page('winter sale')],
  ['//winter-sale#top', page('winter-sale')],
  ['/cart', page('cart')],
  ['/search?q=x', page('search')],
  ['/textiles', null],
  ['/', null],
  // categories by the length of their code
  ['/tv/c/12', { type: 'customlistingcontentpage', params: { pageLabelOrId: '12', pageLevel: '12' } }],
  ['/tv/c/123?q=x', { type: 'productlistcontentpage', params: { pageLabelOrId: '123?q=x', category: '123' } }],
  ['/tv/c/1234?q=:relevance', category({ category: '1234', searchQuery: ':relevance' })],
  ['/tv/c/1234?category=9&searchQuery=mine&q=x', category({ category: '9', searchQuery: 'mine' })],
  // searches
  ['/search/?text=big+tv', search({ text: 'big tv', searchTerm: 'big+tv' })],
  ['/search/?text=big%20tv', search({ text: 'big tv', searchTerm: 'big+tv' })],
  ['/search/all?q=:relevance&text=TV', search({ searchQuery: 'tv::relevance', text: 'TV' })],
  ['/search/all?q=tv:relevance&text=TV', search({ searchQuery: 'tv:relevance', text: 'TV' })],
  ['/search/p/1?text=tv&text=radio&empty=', search({ text: 'radio', searchTerm: 'tv' })],
  ['/search/all?text=%zz', search({ text: '%zz', searchTerm: '%zz' })],
  [
    '/search/all?text=tv&__proto__=x&constructor=x&ga=x&quicklinks=x&isRedirect=true&title=Ours',
    search({ text: 'tv', searchTerm: 'tv', title: 'Ours' }),
  ],
  // products, orders and the shopper's own pages
  ['/tv/big-tv/p/100123', { type: 'product', params: { productCode: '100123' } }],
  ['/tv//p//100123/', { type: 'product', params: { productCode: '100123' } }],
  ['/tv/big-tv/p', { type: 'product', params: { productCode: undefined } }],
  ['/my-account/order/77', order('77')],
  ['/my-account/order/77?consignmentCode=a1&consignmentCode=b2', order('77', 'a1')],
  ['/order/returns-history', order('returns-history')],
  ['/my-account/returns-history', { type: 'orders', variant: 'returns', params: { tracking: false } }],
  ['/my-account/my-profile', { type: 'profile', params: { page: 1 } }],
  ['/my-account/my-profile-commprefs', { type: 'notification_pref', params: { openPref: true } }],
  ['/za/cart', { type: 'cart', params: { openCart: true } }],
  ['/za/unknown', null],
])('%s on the shop’s host', (link, result) => {
  expect(urlTransform(SHOP + link)).toEqual(result);
});

const external = (originalUrl: string, url?: string) => ({
  type: 'external',
  params: { openWebview: true, originalUrl, url },
});

test.each<[link: string, result: object | null]>([
  ['telvo://', { type: 'home', params: { openHome: true } }],
  ['', { type: 'home', params: { openHome: true } }],
  ['telvo://cart', { type: 'cart', params: { openCart: true } }],
  [
    'telvo://link:https://other.example/a?b=1',
    external('telvo://link:https://other.example/a?b=1', 'https://other.example/a?b=1'),
  ],
  ['telvo://link:http://a.example/link:b', external('telvo://link:http://a.example/link:b')],
  ["telvo://link:javascript:open('http://a.example')", external("telvo://link:javascript:open('http://a.example')")],
  ['telvo://link:https://m.shop.example/za/cart', { type: 'cart', params: { openCart: true } }],
  ['https://store.example/winter-sale', page('winter-sale')],
  ['telvo://link:https://store.example/za/cart', { type: 'cart', params: { openCart: true } }],
  ['https://other.example/page', null],
  [
    'https://feedback.other.example/survey?id=1',
    {
      type: 'csat',
      params: {
        url: 'https://feedback.other.example/survey?id=1&platform=web&star=0',
        padding: 0,
      },
    },
  ],
  ['https://feedback.other.example/order/1', order('1')],
])('%s', (link, result) => {
  expect(urlTransform(link)).toEqual(result);
});

test('a longer category code has a page of its own once those levels have pages', () => {
  longCodesHavePages.mockReturnValue(true);
  expect(urlTransform(`${SHOP}/tv/c/1234`)).toEqual({
    type: 'productlistcontentpage',
    params: { pageLabelOrId: '1234', category: '1234' },
  });
});

test('a survey is known by its host alone', () => {
  expect(isOrderFeedbackUrl('https://feedback.other.example')).toBe(true);
  expect(isOrderFeedbackUrl('https://other.example/feedback?feedback')).toBe(false);
  expect(isOrderFeedbackUrl('feedback')).toBe(false);
  expect(appendParamsForFeedbackUrl('')).toBe('');
});
