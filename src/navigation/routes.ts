/** Every route of the app by name. The values are what the navigator, the log and analytics see. */
export const eNavPages = {
  Launch: 'Launch',
  Maintenance: 'Maintenance',
  OnBoarding: 'OnBoarding',
  Home: 'Home',
  SignIn: 'SignIn',
  Profile: 'Profile',
  Register: 'Register',
  LinkCard: 'LinkCard',
  EditDetails: 'EditDetails',
  CheckoutReview: 'CheckoutReview',
  NewTVLicence: 'NewTVLicence',
  ReviewForm: 'ReviewForm',
  PaymentGateway: 'PaymentGateway',
  OrderConfirmation: 'OrderConfirmation',
  Category: 'Category',
  Address: 'Address',
  CartPage: 'CartPage',
  OrderList: 'OrderList',
  OrderDetails: 'OrderDetails',
  ReturnsList: 'ReturnsList',
  ReturnsDetails: 'ReturnsDetails',
  ReturnsEntry: 'ReturnsEntry',
  PLP: 'PLP',
  ForgotPassword: 'ForgotPassword',
  SignInWithOTP: 'SigninOtpPage',
  BKW: 'BKW',
  CCP: 'CCP',
  PCP: 'PCP',
  Wishlist: 'Wishlist',
  LinkTVLicence: 'LinkTVLicence',
  ReturnPolicy: 'ReturnPolicy',
  FAQ: 'FAQ',
  FAQSub: 'FAQSub',
  ContactUs: 'ContactUs',
  ExternalLink: 'ExternalLink',
  TandCs: 'T&Cs',
  SubTandCs: 'SubT&Cs',
  DebugModePage: 'DebugModePage',
  Product: 'Product',
  FullPagePdp: 'FullPagePdp',
  FullscreenImage: 'FullscreenImage',
  QuickAddToTrolleyDrawer: 'QuickAddToTrolleyDrawer',
  CheckoutConsignmentDeliver: 'CheckoutConsignmentDeliver',
  CheckoutConsignmentCollection: 'CheckoutConsignmentCollection',
  CatDrawer: 'CatDrawer',
  Notifications: 'Notifications',
  NotificationSettings: 'NotificationSettings',
  NotificationSetupDrawer: 'NotificationSetupDrawer',
  PaymentSelection: 'PaymentSelection',
  ApplyForTVLicence: 'ApplyForTVLicence',
} as const;

export type RouteName = (typeof eNavPages)[keyof typeof eNavPages];

/** What a route tells analytics about itself, under its parameter `ga`. */
export interface GaParams {
  screen_name?: string;
  ignore?: boolean;
  page_type?: string;
  prefix?: string;
  page?: string;
}

/**
 * The parameters of each route, by the route's value. Every room adds the rows of its own pages:
 *
 *     declare module '@/navigation/routes' {
 *       interface RouteParams {
 *         Category: { index: number; title: string };
 *         'T&Cs': undefined;
 *       }
 *     }
 *
 * A route without a row takes none.
 */
export interface RouteParams {
  Launch: undefined;
}

export type ParamsOf<Name extends RouteName> = Name extends keyof RouteParams
  ? RouteParams[Name] extends undefined
    ? { ga?: GaParams } | undefined
    : RouteParams[Name] & { ga?: GaParams }
  : { ga?: GaParams } | undefined;
