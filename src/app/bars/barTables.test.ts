import { PAGE_NAMES } from '../pages';
import { appBarOf, bottomBarOf, entryFor } from './barSettings';
import { appBarConfig, bottomBarConfigPlpRedesign, navDrawerPeek } from './barTables';

const DEFAULTS = { variant: 'empty', mode: 'light', hideBackOnDisable: true } as const;
const appBar = (page: string) => appBarOf(entryFor(appBarConfig, page), DEFAULTS);
const tab = (page: string) => bottomBarOf(entryFor(bottomBarConfigPlpRedesign, page), { variant: 'nav' });

test.each([
  ['cartpage', { variant: 'text', title: 'Trolley', mode: 'light' }, { variant: 'nav', selected: 4 }],
  ['Category', { variant: 'search', mode: 'light' }, { variant: 'nav', selected: 1 }],
  ['PLP', { variant: 'search' }, { variant: 'nav', selected: undefined }],
  ['ForgotPassword', { variant: 'empty', mode: 'dark' }, { variant: 'hidden' }],
  ['T&Cs', { variant: 'text', title: 'Terms of use' }, { variant: 'hidden' }],
  ['Launch', { variant: 'hidden', mode: 'light' }, { variant: 'hidden' }],
  ['Address', DEFAULTS, { variant: 'hidden' }],
])('%s has its bars', (page, above, below) => {
  expect(appBar(page)).toMatchObject(above);
  expect(tab(page)).toMatchObject(below);
});

test('a page that sets its own bar keeps the last one until then', () => expect(appBar('Home')).toBeUndefined());

test('a record without a mode clears the default one', () =>
  expect(appBarOf({ type: 'Empty' }, DEFAULTS)?.mode).toBeUndefined());

test('the table of pages', () => {
  expect(navDrawerPeek).toEqual(['CCP', 'PLP', 'Wishlist']);
  expect(PAGE_NAMES.slice(0, 4)).toEqual(['Launch', 'Maintenance', 'OnBoarding', 'Home']);
});
