import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { Logger } from '@/platform/log/logger';
import { DrawerStackConfig, DrawerStackService, type DrawerKey } from './drawerStack';

let drawers: DrawerStackService;
let page: string;
jest.spyOn(Logger, 'getPage').mockImplementation(() => page);
jest.spyOn(Logger, 'setPage').mockImplementation((name) => (page = name));

beforeEach(() => {
  page = 'Home';
  drawers = new DrawerStackService(DrawerStackConfig);
});

test('the page below a drawer gets its name back, once', () => {
  drawers.openDrawer('Sorts', { renderSorts: null });
  expect([page, drawers.getIndex()]).toEqual(['Sorts', 0]);
  drawers.closeDrawer();
  expect([page, drawers.getIndex()]).toEqual(['Home', -1]);

  // The sheet tells of its close after the app has moved on.
  page = 'CartPage';
  drawers.closeDrawer();
  expect(page).toBe('CartPage');
});

test('a second drawer takes the place of the first', () => {
  drawers.openDrawer('Product', { productCode: '1' });
  drawers.openDrawer('OnboardingAddress', {});
  expect(drawers.dataObj$.getValue()).toMatchObject({ key: 'OnboardingAddress', componentProps: {}, index: 0 });
  drawers.closeDrawer();
  expect(page).toBe('Product');
});

test('analytics hear of the page below, whatever drawers replaced each other', () => {
  const switchPages = jest.spyOn(firebaseAnalytics, 'switchPages');
  const openTwice = () => {
    drawers.openDrawer('Product', { productCode: '1' });
    drawers.openDrawer('Product', { productCode: '2' });
  };
  openTwice();
  drawers.closeDrawer();
  drawers.closeDrawer();
  openTwice();
  drawers.closeDrawer();
  expect(switchPages.mock.calls).toEqual([['Home'], ['Home']]);
});

test('a caller that names the next page itself keeps that name', () => {
  drawers.openDrawer('Product', { productCode: '1' });
  page = 'CheckoutReview';
  drawers.closeDrawer(false);
  drawers.closeDrawer();
  expect(page).toBe('CheckoutReview');
});

test.each(['', 'Nowhere', 'constructor'])('the unknown drawer "%s" opens nothing', (key) => {
  drawers.openDrawer(key as DrawerKey);
  expect([drawers.dataObj$.getValue(), drawers.getIndex(), page]).toEqual([null, -1, 'Home']);
});
