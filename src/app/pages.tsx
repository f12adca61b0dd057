import type { ComponentType } from 'react';
import type { PageProps } from '@/navigation/navigation';
import { eNavPages, type RouteName } from '@/navigation/routes';
import HomePage from '@/content/pages/HomePage';
import { FullscreenImage } from '@/ui/fullscreenImage/FullscreenImage';
import type { StackScreenOptions } from '@/ui/shell/stackOptions';
import type { AppBarConfigEntry } from './bars/barSettings';
import { afterStart, whenOpened } from './lazyPage';
import { FirstRunPage } from './start/FirstRunPage';
import { LaunchPage } from './start/LaunchPage';
import { MaintenancePage } from './start/MaintenancePage';

/** Routes that open as bottom drawers only. */
type DrawerRoute =
  | 'CheckoutConsignmentDeliver'
  | 'CheckoutConsignmentCollection'
  | 'CatDrawer'
  | 'NotificationSetupDrawer'
  | 'PaymentSelection';

export type PageName = Exclude<RouteName, DrawerRoute>;

interface Page<Name extends PageName> {
  /** `afterStart(() => import(…))` for a page of the main road, `whenOpened(…)` for the others. */
  page: ComponentType<PageProps<Name>>;
  /** The bar above; "Self" leaves it to the page, which calls `setAppBar`. Without one, only a back button. */
  appBar?: AppBarConfigEntry;
  /** The tab menu below: with a tab chosen, or none. Without it, no bar. */
  menu?: 'Home' | 'Categories' | 'Notifications' | 'Wishlist' | 'Trolley' | 'no tab';
  /** Analytics knows the page by its route's name, unless the route's parameters name it. */
  isNamedByRoute?: true;
  /** The side menu can be pulled out at the left edge. */
  hasMenuEdge?: true;
  /** Links lead here only who is signed in; a guest signs in first. */
  forShoppers?: true;
  options?: StackScreenOptions;
}

const title = (text: string): AppBarConfigEntry => ({ type: 'Title', text, mode: 'light' });
const search: AppBarConfigEntry = { type: 'SearchProduct', mode: 'light' };
const backOnly: AppBarConfigEntry = { type: 'Empty', mode: 'light' };

const Launch = () => <LaunchPage />;

const overPage = (background: string): StackScreenOptions => ({
  presentation: 'transparentModal',
  contentStyle: { backgroundColor: background },
});

/**
 * Every page of the app. The stack of screens, the bars, the side menu, the links and the names in analytics all
 * follow this table. The app opens with the first one that is in force, so the order of the first four counts.
 */
export const PAGES: { readonly [Name in PageName]: Page<Name> } = {
  [eNavPages.Launch]: {
    page: Launch,
    appBar: 'Hidden',
    isNamedByRoute: true,
  },
  [eNavPages.Maintenance]: {
    page: MaintenancePage,
    appBar: 'Hidden',
    isNamedByRoute: true,
  },
  [eNavPages.OnBoarding]: {
    page: FirstRunPage,
    appBar: { type: 'Hidden', mode: 'light' },
  },
  [eNavPages.Home]: {
    page: HomePage,
    appBar: 'Self',
    menu: 'Home',
    isNamedByRoute: true,
  },
  [eNavPages.SignIn]: {
    page: afterStart(() => import('@/auth/pages/SigninPage')),
    appBar: backOnly,
    isNamedByRoute: true,
  },
  [eNavPages.Profile]: {
    page: whenOpened(() => import('@/account/pages/ProfilePage')),
    appBar: title('Profile'),
    menu: 'no tab',
    isNamedByRoute: true,
  },
  [eNavPages.Register]: {
    page: whenOpened(() => import('@/auth/pages/RegisterPage')),
    appBar: backOnly,
    isNamedByRoute: true,
  },
  [eNavPages.LinkCard]: {
    page: whenOpened(() => import('@/auth/pages/LinkCardPage')),
    appBar: title('Your card has been found'),
    isNamedByRoute: true,
  },
  [eNavPages.EditDetails]: {
    page: whenOpened(() => import('@/account/pages/EditDetailsPage')),
    appBar: 'Self',
    isNamedByRoute: true,
    forShoppers: true,
  },
  [eNavPages.CheckoutReview]: {
    page: whenOpened(() => import('@/checkout/pages/review/CheckoutReview')),
    appBar: title('Review Order'),
    isNamedByRoute: true,
  },
  [eNavPages.NewTVLicence]: {
    page: whenOpened(() => import('@/checkout/pages/licences/NewTVLicence')),
    appBar: title('TV Licence'),
  },
  [eNavPages.ReviewForm]: {
    page: whenOpened(() => import('@/product/pages/reviews/ReviewForm')),
    appBar: title('Rate a product'),
    isNamedByRoute: true,
  },
  [eNavPages.PaymentGateway]: {
    // With the confirmation: who has paid must not be left without it by a weak connection.
    page: whenOpened(() =>
      Promise.all([
        import('@/checkout/pages/payment/PaymentGateway'),
        import('@/checkout/pages/payment/OrderConfirmation'),
      ]).then(([page]) => page),
    ),
    appBar: 'Self',
    isNamedByRoute: true,
  },
  [eNavPages.OrderConfirmation]: {
    page: whenOpened(() => import('@/checkout/pages/payment/OrderConfirmation')),
    appBar: 'Hidden',
    isNamedByRoute: true,
  },
  [eNavPages.CCP]: {
    page: afterStart(() => import('@/content/pages/CustomContentPage')),
    appBar: search,
    menu: 'no tab',
    hasMenuEdge: true,
  },
  [eNavPages.PCP]: {
    page: afterStart(() => import('@/catalogue/pages/PCPPage')),
  },
  [eNavPages.Category]: {
    page: afterStart(() => import('@/catalogue/pages/Browse')),
    appBar: search,
    menu: 'Categories',
  },
  [eNavPages.Address]: {
    page: whenOpened<PageProps<'Address'>>(() => import('@/account/pages/AddressPage')),
    isNamedByRoute: true,
  },
  [eNavPages.CartPage]: {
    page: afterStart(() => import('@/cart/pages/CartPage')),
    appBar: title('Trolley'),
    menu: 'Trolley',
    isNamedByRoute: true,
  },
  [eNavPages.OrderList]: {
    page: whenOpened(() => import('@/orders/pages/orders/OrderListPage')),
    appBar: 'Self',
    isNamedByRoute: true,
    forShoppers: true,
  },
  [eNavPages.OrderDetails]: {
    page: whenOpened(() => import('@/orders/pages/orders/OrderDetailsPage')),
    appBar: 'Self',
  },
  [eNavPages.ReturnsList]: {
    page: whenOpened(() => import('@/orders/pages/returns/ReturnsListPage')),
    appBar: title('Returns & exchange'),
    isNamedByRoute: true,
    forShoppers: true,
  },
  [eNavPages.ReturnsDetails]: {
    page: whenOpened(() => import('@/orders/pages/returns/ReturnDetailsPage')),
    appBar: title('Returns & exchange'),
  },
  [eNavPages.ReturnsEntry]: {
    page: whenOpened(() => import('@/orders/pages/returns/ReturnEntryPage')),
    appBar: title('Returns & exchange'),
  },
  [eNavPages.PLP]: {
    // With the search, which mostly leads here: whoever taps it wants to type at once.
    page: afterStart(() =>
      Promise.all([import('@/catalogue/pages/ProductList'), import('@/catalogue/pages/SearchModal')]).then(
        ([page]) => page,
      ),
    ),
    appBar: search,
    menu: 'no tab',
    hasMenuEdge: true,
  },
  [eNavPages.ForgotPassword]: {
    page: whenOpened(() => import('@/auth/pages/ForgotPassword')),
    appBar: { type: 'Empty', mode: 'dark' },
    isNamedByRoute: true,
  },
  [eNavPages.SignInWithOTP]: {
    page: whenOpened(() => import('@/auth/pages/SigninOtpPage')),
  },
  [eNavPages.BKW]: {
    page: afterStart(() => import('@/product/pages/deals/BKWPage')),
    appBar: search,
  },
  [eNavPages.Wishlist]: {
    page: whenOpened(() => import('@/wishlist/pages/Wishlist')),
    appBar: title('Wishlist'),
    menu: 'Wishlist',
    isNamedByRoute: true,
    hasMenuEdge: true,
  },
  [eNavPages.LinkTVLicence]: {
    page: whenOpened(() => import('@/checkout/pages/licences/LinkTVLicence')),
    isNamedByRoute: true,
  },
  [eNavPages.ReturnPolicy]: {
    page: whenOpened(() => import('@/help/pages/ReturnPolicy')),
    isNamedByRoute: true,
  },
  [eNavPages.FAQ]: {
    page: whenOpened(() => import('@/help/pages/helpPages').then(({ FAQ: page }) => ({ default: page }))),
    appBar: title('FAQs'),
    isNamedByRoute: true,
  },
  [eNavPages.FAQSub]: {
    page: whenOpened(() => import('@/help/pages/helpPages').then(({ FAQSub: page }) => ({ default: page }))),
    appBar: 'Self',
    isNamedByRoute: true,
  },
  [eNavPages.ContactUs]: {
    page: whenOpened<PageProps<'ContactUs'>>(() => import('@/help/pages/ContactUs')),
    appBar: 'Self',
    isNamedByRoute: true,
  },
  [eNavPages.ExternalLink]: {
    page: whenOpened<PageProps<'ExternalLink'>>(() => import('@/help/pages/ContactUs')),
  },
  [eNavPages.TandCs]: {
    page: whenOpened(() => import('@/help/pages/helpPages').then(({ TandC: page }) => ({ default: page }))),
    appBar: title('Terms of use'),
    isNamedByRoute: true,
  },
  [eNavPages.SubTandCs]: {
    page: whenOpened(() => import('@/help/pages/helpPages').then(({ SubTandC: page }) => ({ default: page }))),
    appBar: 'Self',
    isNamedByRoute: true,
  },
  [eNavPages.DebugModePage]: {
    page: whenOpened(() => import('./developerMenu/DebugModePage')),
    appBar: 'Empty',
  },
  [eNavPages.Notifications]: {
    page: whenOpened(() => import('@/notifications/pages/NotificationPage')),
    appBar: 'Self',
    menu: 'Notifications',
  },
  [eNavPages.NotificationSettings]: {
    page: whenOpened(() => import('@/notifications/pages/NotificationPrefs')),
    appBar: title('Notifications'),
    forShoppers: true,
  },
  [eNavPages.ApplyForTVLicence]: {
    page: whenOpened(() => import('@/checkout/pages/licences/ApplyForTVLicence')),
  },
  [eNavPages.FullPagePdp]: {
    page: whenOpened(() => import('@/product/pages/product/FullPagePDPProduct')),
    appBar: search,
  },
  [eNavPages.Product]: {
    page: whenOpened(() => import('@/product/pages/product/ProductRoute')),
    appBar: 'Hidden',
    options: overPage('#00000050'),
  },
  [eNavPages.FullscreenImage]: {
    page: FullscreenImage,
    options: overPage('#40404040'),
  },
  [eNavPages.QuickAddToTrolleyDrawer]: {
    page: whenOpened<PageProps<'QuickAddToTrolleyDrawer'>>(() => import('@/cart/pages/QuickAddToTrolley')),
    options: overPage('#40404040'),
  },
};

/** In the order of the table. */
export const PAGE_NAMES = Object.keys(PAGES) as PageName[];
