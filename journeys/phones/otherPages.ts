import { specialCode } from '../../shop/range/specialCases';
import type { Words } from './phone';

interface Visit {
  params?: object;
  /** Shows that the page has what it loads. */
  sees?: Words;
  /** Closes what the page has laid over the app. */
  taps?: Words;
}

const nothing = () => undefined;
const email = 'second@telvo.example';
const product = { code: specialCode('onPromotion'), formattedProductName: 'Kettlewood Instant Coffee' };

/** How to open each page that does not lie on the way to a paid order. The walk fails for a page that is in neither. */
export const OTHER_PAGES: Record<string, Visit> = {
  Category: { sees: /Groceries/ },
  PLP: { params: { searchTerm: 'rice', title: 'rice' }, sees: /Indlu/ },
  PCP: { params: { pageLabelOrId: 'GBA', category: 'GBA' }, sees: /Washing Machine/ },
  CCP: { params: { pageLabelOrId: 'G', pageLevel: 'G' }, sees: /Freezer/ },
  BKW: { params: { code: specialCode('multiBuy') }, sees: /Kola Kraal/ },
  ReviewForm: {
    params: {
      product,
      setValues: nothing,
      ...{ initialHeadline: '', initialReviewBody: '', initialPublicName: '', initialImages: [], initialScore: 0 },
    },
    sees: 'Submit review',
  },
  Wishlist: { sees: /list/i },

  Profile: { sees: 'Incomplete order', taps: 'No thanks' },
  EditDetails: { params: { page: 1 }, sees: 'Save & exit' },
  Address: { params: { type: 'add', address: 'default' }, sees: 'Add address' },
  Register: { sees: 'Create profile' },
  SigninOtpPage: { params: { email, onReturn: nothing, onChange: nothing }, sees: /PIN|OTP/ },
  ForgotPassword: { params: { email }, sees: /password/i },
  LinkCard: {
    params: {
      customerCards: [{ cardNumber: '1000001', firstName: 'Card', lastName: 'Holder', entity: 'B2C', canSelect: true }],
      customerDetails: {},
      ...{ notificationFlag: false, emailId: email, phoneNumber: '0730000002' },
    },
    sees: /Holder/,
  },

  ReturnPolicy: { sees: /return/i },
  ContactUs: { sees: 'Contact us' },
  ExternalLink: { params: { url: 'http://elsewhere.example' }, sees: /^An error occured/ },
  FAQ: {},
  FAQSub: {},
  'T&Cs': {},
  'SubT&Cs': {},
  Notifications: {},
  NotificationSettings: {},
  OrderList: { sees: /TEL10000009/ },
  OrderDetails: { params: { code: 'TEL10000008' }, sees: /Indlu|Parcel|Delivery/ },
  ReturnsList: {},
  ReturnsDetails: {},
  ReturnsEntry: { params: { code: 'TEL10000007' } },
  NewTVLicence: {},
  LinkTVLicence: {},
  ApplyForTVLicence: { params: { cellPhoneNumber: '0720000001', idNumber: '8001015009087' } },
  // These have nothing of their own to show in a shopper's build.
  DebugModePage: {},
  FullscreenImage: {},

  // Last: a sheet closes by an animation, and there is none here.
  QuickAddToTrolleyDrawer: { params: { item: product }, sees: /Kettlewood/ },
  Product: { params: { productCode: product.code }, sees: /Kettlewood/ },
};
