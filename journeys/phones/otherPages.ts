import { specialCode } from '../../shop/range/specialCases';
import type { Words } from './phone';

interface Visit {
  params?: object;
  /** Touched one after the other. A page that they lead to needs no row of its own. */
  taps?: Words[];
  /** Shows that the page has what it loads. */
  sees?: Words;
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

  Profile: { taps: ['No thanks'], sees: 'Profile' },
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
  FAQ: { taps: ['Returns', 'How do I log a return?'], sees: /change my mind/ },
  'T&Cs': { taps: ['11. Complaints procedure'], sees: '11.1.9' },
  Notifications: { sees: 'No new notifications' },
  NotificationSettings: { sees: /SMS/ },

  OrderList: { sees: /TEL10000009/ },
  OrderDetails: { params: { code: 'TEL10000008' }, sees: 'Delivery - 1 of 2' },
  ReturnsList: { sees: '#TEL10000007' },
  ReturnsEntry: { params: { code: 'TEL10000007' }, taps: ['Select all', 'Return selected items'], sees: 'Return 1/3' },
  NewTVLicence: { sees: 'Holiday home' },
  LinkTVLicence: { sees: 'Enter ID number' },
  ApplyForTVLicence: { params: { cellPhoneNumber: '0720000001', idNumber: '8001015009087' }, sees: 'Your details' },

  // These have nothing of their own to show in a shopper's build.
  DebugModePage: {},
  FullscreenImage: {},

  // Last: a sheet closes by an animation, and there is none here.
  QuickAddToTrolleyDrawer: { params: { item: product }, sees: /Kettlewood/ },
  Product: { params: { productCode: product.code }, sees: /Kettlewood/ },
};
