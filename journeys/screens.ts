import { TEST_PASSWORD } from '../shop/accounts';
import { specialCode } from '../shop/range/specialCases';
import { wishlistsSlice } from '../shop/rooms/wishlist';
import { cardPage, fillTrolley, openCheckout, pay, placeOrder, SHOPPER } from './ordering';
import type { Shopper } from './support';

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
const menu = [open('/c/GCC'), tap('Menu')];
const addresses = [signedIn, open(), tap(/Change$/), sees('Parents')];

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
  'the ways to pay': [openCheckout, tap(/^Place order/), sees('Credit & Debit Card')],
  'the card page': [openCheckout, placeOrder, (shopper) => cardPage(shopper).getByText('Approve').first().waitFor()],
  "an order's confirmation": [openCheckout, placeOrder, pay],
  orders,
  'an order': [...orders, tap(/TEL\d+/), sees('Subtotal')],
  returns: [...returns, sees(/TEL\d+/)],
  'choosing what goes back': [...returns, tap(/open order #TEL10000007/), sees(/^Return selected item/)],
  'a TV licence': [(shopper) => openCheckout(shopper, { television: 1 }), sees('Verify')],
  'the inbox': [open(), tap('Notifications', 'tab'), sees('No new notifications')],
  'questions and answers': [...menu, tap('Help', 'link'), tap('Returns'), sees('How do I log a return?')],
  'the address form': [...addresses, tap('Add a new address'), sees('This field is required')],
};
