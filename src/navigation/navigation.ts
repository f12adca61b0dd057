import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationProp,
  type RouteProp,
  StackActions,
} from '@react-navigation/native';
import { eNavPages, type ParamsOf, type RouteName } from './routes';

export { eNavPages };

export type NavigationParams = { [Name in RouteName]: ParamsOf<Name> };

/** What the page of a route is given. */
export interface PageProps<Name extends RouteName> {
  route: RouteProp<NavigationParams, Name>;
  navigation: NavigationProp<NavigationParams, Name>;
}

/** A route's parameters as arguments: they may be left out when all of them are optional. */
type Arguments<Name extends RouteName> =
  Partial<ParamsOf<Name>> extends ParamsOf<Name> ? [params?: ParamsOf<Name>] : [params: ParamsOf<Name>];

/** The app's navigation container, for code that is no screen. */
export const navigationRef = createNavigationContainerRef<NavigationParams>();

/** Goes back to the nearest page of that name and gives it the new parameters, or else opens one on top. */
export function navigate<Name extends RouteName>(name: Name, ...[params]: Arguments<Name>) {
  if (navigationRef.isReady()) navigationRef.dispatch(CommonActions.navigate(name, params));
}

/** Opens a page on top, even when one of that name is open. */
export function push<Name extends RouteName>(name: Name, ...[params]: Arguments<Name>) {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.push(name, params ?? {}));
}

/** Puts a page in place of the top one. */
export function replacePage<Name extends RouteName>(name: Name, ...[params]: Arguments<Name>) {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.replace(name, params ?? {}));
}

/** Puts home, which loads anew, and these pages above it in place of all that are open. */
export function openAboveHome(...pages: { [Name in RouteName]: { name: Name; params?: ParamsOf<Name> } }[RouteName][]) {
  const routes = [{ name: eNavPages.Home, params: { isRefreshNeeded: true } }, ...pages];
  if (navigationRef.isReady()) navigationRef.dispatch(CommonActions.reset({ index: pages.length, routes }));
}

export function goBack() {
  if (navigationRef.isReady()) navigationRef.goBack();
}

export function canGoBack(): boolean {
  return navigationRef.isReady() && navigationRef.canGoBack();
}

/** For pages that take nothing. What a press handler hands over is not passed on. */
const navigatesTo = (name: RouteName) => () => navigate(name as 'Launch', {});

const navigatesWith =
  <Name extends RouteName>(name: Name) =>
  (...params: Arguments<Name>) =>
    navigate(name, ...params);

const pushesWith =
  <Name extends RouteName>(name: Name) =>
  (...params: Arguments<Name>) =>
    push(name, ...params);

const replacesWith =
  <Name extends RouteName>(name: Name) =>
  (...params: Arguments<Name>) =>
    replacePage(name, ...params);

export const navigateToLaunch = navigatesTo(eNavPages.Launch);
export const navigateToMaintenance = navigatesTo(eNavPages.Maintenance);
export const navigateToOnBoarding = navigatesTo(eNavPages.OnBoarding);
export const navigateToHome = navigatesTo(eNavPages.Home);
export const navigateToProfile = navigatesTo(eNavPages.Profile);
export const navigateToCartPage = navigatesTo(eNavPages.CartPage);
export const navigateToWishlist = navigatesTo(eNavPages.Wishlist);
export const navigateToLinkTVLicence = navigatesTo(eNavPages.LinkTVLicence);
export const navigateToReturnPolicy = navigatesTo(eNavPages.ReturnPolicy);
export const navigateToFAQ = navigatesTo(eNavPages.FAQ);
export const navigateToTandCs = navigatesTo(eNavPages.TandCs);
export const navigateToDebugModePage = navigatesTo(eNavPages.DebugModePage);
export const navigateToProduct = navigatesTo(eNavPages.Product);
export const navigateToFullscreenImage = navigatesTo(eNavPages.FullscreenImage);
export const navigateToNotificationSettings = navigatesTo(eNavPages.NotificationSettings);

export const navigateToReturnsList = () => navigate(eNavPages.ReturnsList, { ga: { screen_name: 'ReturnsList' } });
export const navigateToNotifications = () =>
  navigate(eNavPages.Notifications, { ga: { screen_name: `${eNavPages.Notifications} > All` } });

export const navigateToSignIn = (params: ParamsOf<'SignIn'> = {}) => navigate(eNavPages.SignIn, params);
export const navigateToRegister = navigatesWith(eNavPages.Register);
export const navigateToLinkCard = navigatesWith(eNavPages.LinkCard);
export const navigateToEditDetails = navigatesWith(eNavPages.EditDetails);
export const navigateToCheckoutReview = (params: ParamsOf<'CheckoutReview'> = {}) =>
  navigate(eNavPages.CheckoutReview, params);
export const navigateToReviewForm = navigatesWith(eNavPages.ReviewForm);
export const navigateToReviewFormNew = navigateToReviewForm;
export const navigateToPaymentGateway = (params: ParamsOf<'PaymentGateway'> = { checkout_flow_type: 'standard' }) =>
  navigate(eNavPages.PaymentGateway, params);
export const navigateToAddress = navigatesWith(eNavPages.Address);
export const navigateToOrderList = navigatesWith(eNavPages.OrderList);
export const navigateToPLP = navigatesWith(eNavPages.PLP);
export const navigateToForgotPassword = navigatesWith(eNavPages.ForgotPassword);
export const navigateToSignInWithOTP = navigatesWith(eNavPages.SignInWithOTP);
export const navigateToBKW = navigatesWith(eNavPages.BKW);
export const navigateToCCP = navigatesWith(eNavPages.CCP);
export const navigateToPCP = navigatesWith(eNavPages.PCP);
export const navigateToFAQSub = navigatesWith(eNavPages.FAQSub);
export const navigateToContactUs = (params: ParamsOf<'ContactUs'> = {}) => navigate(eNavPages.ContactUs, params);
export const navigateToSubTandCs = navigatesWith(eNavPages.SubTandCs);
export const navigateToQuickAddToTrolleyDrawer = navigatesWith(eNavPages.QuickAddToTrolleyDrawer);

// These pages are named to analytics by what they show; a caller's own `ga` is replaced.
export const navigateToCategories = (params: ParamsOf<'Category'> & { title: string }) =>
  navigate(eNavPages.Category, { ...params, ga: { screen_name: `C1 > ${params.title}` } });
export const navigateToOrderDetails = (params: ParamsOf<'OrderDetails'> & { code: string }) =>
  navigate(eNavPages.OrderDetails, { ...params, ga: { screen_name: `Order Details: ${params.code}` } });
export const navigateToReturnsEntry = (params: ParamsOf<'ReturnsEntry'> & { code: string }) =>
  navigate(eNavPages.ReturnsEntry, { ...params, ga: { screen_name: `Returns Entry: ${params.code}` } });
export const navigateToReturnsDetails = (params: ParamsOf<'ReturnsDetails'>) =>
  navigate(eNavPages.ReturnsDetails, { ...params, ga: { ignore: true } });

export const pushToCCP = pushesWith(eNavPages.CCP);
export const pushToPCP = pushesWith(eNavPages.PCP);
export const pushToFullPagePDP = pushesWith(eNavPages.FullPagePdp);
export function navigateToExternalLink(params?: ParamsOf<'ExternalLink'>) {
  if (params?.url) push(eNavPages.ExternalLink, params);
}

export const navigateAndReplaceWithPaymentGateway = (
  params: ParamsOf<'PaymentGateway'> = { checkout_flow_type: 'standard' },
) => replacePage(eNavPages.PaymentGateway, params);
/**
 * Takes the place of the payment or checkout page, so that "back" does not lead there again, nor from a paid order to an
 * earlier confirmation that offers to pay it.
 */
export function navigateToOrderConfirmation(
  params: ParamsOf<'OrderConfirmation'> = { checkout_flow_type: 'standard' },
) {
  const name = eNavPages.OrderConfirmation;
  const isEarlier = (route: { name: string; params?: object }) =>
    route.name === name && (route.params as typeof params).code === params.code;
  if (!navigationRef.isReady()) return;
  navigationRef.dispatch((state) => {
    const below = state.routes.slice(0, -1).filter((route) => !isEarlier(route));
    return CommonActions.reset({ ...state, routes: [...below, { name, params }], index: below.length });
  });
}
export const replaceWithPLP = replacesWith(eNavPages.PLP);
export const replaceWithBKW = replacesWith(eNavPages.BKW);
export const replaceToCCP = replacesWith(eNavPages.CCP);
export const replaceToPCP = replacesWith(eNavPages.PCP);
export const replaceToFullPagePDP = replacesWith(eNavPages.FullPagePdp);
