import type { FastifyInstance } from 'fastify';
import { openShop } from '../../../shop/serviceTest';

interface Received {
  event?: string;
  parameters?: Record<string, unknown>;
}

let shop: FastifyInstance;

beforeAll(async () => {
  shop = await openShop();
});
afterAll(() => shop.close());

test('events tell the page and the search they belong to', async () => {
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  await import('../log/logSetup');
  const { Logger } = await import('../log/logger');
  const { firebaseAnalytics } = await import('./analytics');

  Logger.setPage('PLP');
  firebaseAnalytics.setPage('PLP', 'Search: rice');
  firebaseAnalytics.setDidYouMeanData({ originalterm: 'rise', spellterm: 'rice', spelltermtype: 'autocorrect' });
  firebaseAnalytics.logSearch({ search_term: 'rice', search_type: 'text' });
  firebaseAnalytics.logSignUp({ method: 'email' });
  Logger.setPage('Product');
  firebaseAnalytics.setPage('Product');
  Logger.setPage('PLP');
  firebaseAnalytics.switchPages();
  firebaseAnalytics.switchPages();
  firebaseAnalytics.setDidYouMeanData({});
  firebaseAnalytics.logSearch({ search_term: 'beans' });

  const events = () => shop.shop.outside.records('analytics') as Received[];
  const isAllSent = () => events().length > 0 && shop.shop.outside.records('log').length > 0;
  while (!isAllSent()) await new Promise((resolve) => setTimeout(resolve, 20));
  expect(events().map(({ event, parameters }) => [event, parameters?.screen_name ?? parameters?.spellterm])).toEqual([
    ['app_open', undefined],
    ['screen_view', 'Search: rice'],
    ['search', 'rice'],
    ['sign_up', undefined],
    ['screen_view', 'Product'],
    ['screen_view', 'Search: rice'],
    ['search', undefined],
  ]);
});
