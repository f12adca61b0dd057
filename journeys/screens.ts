import { TEST_PASSWORD } from '../shop/accounts';
import { specialCode } from '../shop/range/specialCases';
import { ID_WITHOUT_LICENCE } from '../shop/range/tvLicences';
import { wishlistsSlice } from '../shop/rooms/wishlist';
import { fillLinkForm, openLinkForm } from './licenceForms';
import { answerCardPage, cardPage, fillTrolley, openCheckout, pay, placeOrder } from './ordering';
import { keepNotifications, send, waitForInbox } from './pushes';
import { SHOPPER, type Shopper } from './support';

type Step = (shopper: Shopper) => Promise<unknown> | void;

const GOODS = [specialCode('onPromotion'), specialCode('units')];

const open =
  (link?: string): Step =>
  (shopper) =>
    shopper.open(link);
const tap =
  (...control: Parameters<Shopper['tap']>): Step =>
  (shopper) =>
    shopper.tap(...control);
const sees =
  (words: string | RegExp): Step =>
  (shopper) =>
    shopper.sees(words);
const fill =
  (label: string, value: string): Step =>
  (shopper) =>
    shopper.fill(label, value);
const product = (name: Parameters<typeof specialCode>[0]) => open(`/p/${specialCode(name)}`);

const inSheet =
  (isNewPDPEnabled: boolean): Step =>
  ({ shop }) =>
    void shop.shop.testers.turn('remoteConfig', { isNewPDPEnabled, isFullPagePDPEnabled: false });

/** With something in the trolley and on a wishlist. */
const signedIn: Step = (shopper) => {
  const { state } = shopper.shop.shop;
  fillTrolley(shopper, { onPromotion: 2, units: 2 });
  state.of(wishlistsSlice).byCustomer[SHOPPER] = [
    { name: 'Wish list', codes: [...GOODS], createdAt: 0, isDefault: true },
  ];
  return shopper.isSignedIn();
};

const list = [open('/search/?text=braai'), sees(/^R \d/)];
const signIn = [open(), tap('Sign in', 'link')];
const email = [...signIn, tap('Sign in'), sees('Sign into Telvo Online')];
const password: Step[] = [...email, fill('Email', 'shopper@telvo.example'), tap('Continue')];
const cards: Step[] = [
  (shopper) => shopper.shop.shop.testers.turn('remoteConfig', { isTitleAndDobChangesEnabled: true }),
  ...signIn,
  tap('Create profile'),
  fill('*Name', 'Zanele'),
  fill('*Surname', 'Dube'),
  fill('*Email', 'zanele@telvo.example'),
  fill('*Mobile Number', '0730000001'),
  fill('*Password', TEST_PASSWORD),
  fill('*Confirm password', TEST_PASSWORD),
  tap('Create profile'),
  sees('This card cannot be linked as it is blocked.'),
];
const profile = [signedIn, open(), tap('Profile', 'link'), sees('Incomplete order'), tap('Close')];
const orders = [signedIn, open(), tap('Orders', 'link'), sees(/TEL\d+/)];
const returns = [signedIn, open('/my-account/returns-history')];
const tracking = [...orders, tap(/open order #TEL10000008/), tap(/^Delivery - 1/), sees('Order placed')];
const returnItems = [...returns, tap(/open order #TEL10000007/), sees('Select all')];
const returnStep = [...returnItems, tap(/Wheelbarrow/, 'checkbox'), tap('Return selected item'), sees('0/600')];
const returnReason = (reason: string) => [...returnStep, tap(/^Select reason/), tap(reason, 'option')];
const pickup: Step[] = [
  (shopper) => openCheckout(shopper, { onPromotion: 1, onlineOnly: 1 }),
  tap('Pickup', 'radio'),
  tap('Open Store pickup'),
];
const buyNow = [signedIn, product('soldOutInCape'), tap('Buy now')];
const menu = [open('/c/GCC'), tap('Menu')];
const addresses = [signedIn, open(), tap(/Change$/), sees('Parents')];
const inbox = [open(), tap('Notifications', 'tab'), sees('No new notifications')];
const settings = [signedIn, ...inbox, tap('Notification settings'), sees('Choose your shopping interest')];
const terms = [...menu, tap('Ts & Cs', 'link'), sees('Terms of use')];
const questions = [...menu, tap('Help', 'link'), tap('Returns')];

const messagesArrive: Step = async (shopper) => {
  await waitForInbox(shopper);
  await send(shopper, { title: 'R50 for you', body: 'Use TELVO50 today.', type: 'redeem', code: 'TELVO50' });
  await send(shopper, { title: 'How did we do?', type: 'order', deeplink: 'https://feedback.example/survey?order=1' });
};

/** The main screens, each with the way to it. The last step waits for what the screen is there to show. */
export const SCREENS: Record<string, Step[]> = {
  'the first run': [(shopper) => shopper.getNewPhone(), open(), sees(/Welcome to Telvo/)],
  home: [signedIn, open(), sees('Top sellers in your area')],
  search: [open(), tap(/^Search/), (shopper) => shopper.control('Search', 'textbox').fill('frid'), sees(/^R \d/)],
  categories: [open(), tap('Categories', 'tab'), sees('Groceries')],
  'a list of products': list,
  "a category's page": [open('/c/GCC'), sees(/^R \d/)],
  'the side menu': [...menu, sees(/^Version/)],
  filters: [...list, tap('Filter'), sees(/^Apply \(/)],
  sorts: [...list, tap('Sort'), sees('Price (lowest first)')],
  'a product': [product('variantsAndUnits'), sees('Product Reviews')],
  "a product's sheet": [inSheet(true), product('multiBuy'), sees('Product Reviews')],
  "a product's sheet from the commerce platform": [inSheet(false), product('multiBuy'), sees('Product Reviews')],
  deals: [product('multiBuy'), tap(/Bulkwise/, 'link'), sees('0 items')],
  'the review form': [signedIn, product('onPromotion'), tap('Write a review', 'link'), sees(/^Overall rating/i)],
  'the return policy': [product('television'), tap('Return policy', 'link'), sees('Refunds')],
  'quick add': [open(), tap(/^Add to trolley: /), sees('Show more about this product..')],
  'the trolley': [signedIn, open('/shop/cart/'), sees(/^Checkout R/)],
  wishlists: [signedIn, open(), tap('Wishlist', 'tab'), tap('Wish list'), sees('Add to Trolley')],
  'signing in': [...signIn, sees(/^Sign in$/)],
  'an unknown e-mail address': [
    ...email,
    fill('Email', 'nobody@telvo.example'),
    tap('Continue'),
    sees(/^No account found/),
  ],
  'the password': [...password, sees('Your registered email address')],
  'a one-time PIN': [...password, sees('Forgot Password'), tap('Sign in with OTP'), sees(/^OTP expires in/)],
  'a forgotten password': [...password, tap('Forgot Password'), sees('Send OTP')],
  registering: [...signIn, tap('Create profile'), sees('Your Details')],
  'the store cards that were found': cards,
  'the PIN that links a card': [...cards, tap('Continue'), sees('Verify')],
  'the profile': [...profile, sees('My current order')],
  'personal details': [...profile, tap('Personal details'), sees('Your details')],
  'saved addresses': [...profile, tap('My Addresses'), sees('Selected')],
  'choosing an address': addresses,
  'the review of an order': [openCheckout, sees(/^Place order/)],
  "a delivery's goods": [openCheckout, tap('Show: Delivery 1'), sees('In Stock')],
  'a wrong contact number': [
    openCheckout,
    tap('Change: contact number'),
    (shopper) => shopper.fill('Mobile number', '12'),
    sees(/^Please enter a valid mobile/),
  ],
  'a split order': [...pickup, tap('Open Delivery'), sees('Contact details')],
  'the stores for a pickup': [
    (shopper) => shopper.standIn(-33.915, 18.388),
    ...pickup,
    tap('Change: store'),
    tap('Use location'),
    sees('Stores near you'),
  ],
  'buying at once': [...buyNow, sees(/^Buy now R/)],
  'an address with another stock': [
    ...buyNow,
    tap(/^Shipping to/),
    (shopper) =>
      shopper
        .text(/Sea Point/)
        .last()
        .click(),
    sees('Stock availability'),
  ],
  'the ways to pay': [openCheckout, tap(/^Place order/), sees('Credit & Debit Card')],
  'the card page': [openCheckout, placeOrder, (shopper) => cardPage(shopper).getByText('Approve').first().waitFor()],
  "an order's confirmation": [openCheckout, placeOrder, pay],
  'a failed payment': [
    openCheckout,
    placeOrder,
    (shopper) => answerCardPage(shopper, 'Decline'),
    sees('Retry payment'),
  ],
  orders,
  'an order': [...orders, tap(/TEL\d+/), sees('Subtotal')],
  "an order's options": [...orders, tap('Order options'), sees('Log a new return')],
  tracking,
  'help with an order': [...tracking, tap('Help'), sees('Questions about your order?')],
  returns: [...returns, sees(/TEL\d+/)],
  'choosing what goes back': returnItems,
  'lines that cannot go back': [
    (shopper) => shopper.isSignedIn('staff@telvo.example'),
    open('/my-account/returns-history'),
    tap(/open order #TEL09000023/),
    sees('Perishable'),
  ],
  'a step of a return': returnStep,
  'the reasons for a return': [...returnStep, tap(/^Select reason/), sees('It arrived damaged')],
  'the photos of a return': [...returnReason('It arrived damaged'), sees(/^Upload Image/)],
  'the collection of a return': [...returnReason('It does not work'), tap('Submit item for return'), sees('Home')],
  'a TV licence': [(shopper) => openCheckout(shopper, { television: 1 }), sees('Verify')],
  'linking a licence': [openLinkForm, sees('Your details')],
  "a licence's address": [openLinkForm, tap('Add an address'), sees('This Field is required')],
  'applying for a licence': [
    openLinkForm,
    (shopper) => fillLinkForm(shopper, ID_WITHOUT_LICENCE),
    tap('Link TV licence'),
    sees('Apply for a TV Licence'),
  ],
  'a declaration': [(shopper) => openCheckout(shopper, { muchLiquor: 61 }), sees('Liquor Licence Declaration')],
  'the inbox': inbox,
  messages: [keepNotifications, ...inbox, messagesArrive, sees('Copy code'), sees('Very Poor')],
  'notification settings': settings,
  'turning notifications on': [...settings, tap('Get notifications', 'switch'), sees('Open settings')],
  'questions and answers': [...questions, tap('How do I log a return?'), sees('Then, in the app:')],
  'how to reach us': [...questions, tap('Help'), sees('Contact us')],
  'the terms': terms,
  'a section of the terms': [...terms, tap(/^17\. /), sees('17.1.18')],
  'the address form': [...addresses, tap('Add a new address'), sees('This field is required')],
};
