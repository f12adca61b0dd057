import { codeOf } from './codes';
import type { ProductRecord } from './records';

// Products that show what a rule of the app speaks of. Tests and testers find them by these names.

export type SpecialCase = {
  /** Row and size in the product lists, as in "A57-2". */
  product: string;
  shows: string;
  /** Where the product differs from what its row and its code would make of it. */
  change?: Partial<ProductRecord>;
};

const onPromotion = (
  product: string,
  shows: string,
  sashes: ProductRecord['sashes'],
  price: number,
  promotionPrice?: number,
): SpecialCase => ({ product, shows, change: { sashes, price, promotionPrice } });

export const SPECIAL_CASES = {
  // Sashes
  onPromotion: onPromotion('A33-2', 'Sash with the saving: R40 off', ['OnPromotion'], 169.99, 129.99),
  bigSaving: onPromotion('G2', 'A saving of R3,000', ['OnPromotion'], 15999, 12999),
  promotionWithoutSaving: onPromotion('A30', 'Sash "On Promotion" without a saving', ['OnPromotion'], 89.99),
  lastChance: onPromotion('J2', 'Sash "Last Chance", the saving on a line of its own', ['LastChance'], 2999, 1999),
  myPrice: onPromotion('A18-2', 'Sash "My Price"; the saving has cents', ['MyPrice'], 74.99, 59.49),
  onlinePromotion: onPromotion('I5-2', 'Sash "Online Promotion"', ['OnlinePromotion'], 2799, 2299),
  blackFriday: onPromotion('H3-4', 'Sash "Black Friday"', ['BlackFriday'], 14999, 11999),
  restrictedCampaign: onPromotion(
    'G7',
    'Sash of the restricted campaign, which reads "Black Friday" too',
    ['RESTRICTEDSHOPPINGCAMPAIGN'],
    9999,
    7999,
  ),
  cyberMonday: onPromotion('I3', 'A sash key that is its own title: "Cyber Monday"', ['Cyber Monday'], 24999, 21999),
  limitedOffer: onPromotion('K2', 'Sash "Limited Offer"', ['Limited Offer'], 4999, 4499),
  earnPerkly: onPromotion('E15-2', 'Sash "Earn Perkly", without a saving', ['PERKLY'], 169.99),
  unknownSash: onPromotion('M4-2', 'A sash key that the app does not know', ['Toy Fair Week'], 449, 399),

  // Sold online only
  onlineOnly: onPromotion('I22', 'Sold online only, no other sash', ['OnlineOnly'], 3499),
  onlineOnlyFirst: onPromotion(
    'J21',
    'Online only listed before "Last Chance": the second sash shows',
    ['OnlineExclusive', 'LastChance'],
    12999,
    9999,
  ),
  onlineOnlySecond: onPromotion(
    'L17',
    '"On Promotion" listed before online only: the first sash shows',
    ['OnPromotion', 'OnlineOnly'],
    6999,
    5999,
  ),

  // Deals
  multiBuy: { product: 'A57', shows: 'Any 3 for one price, from several products' },
  twoDeals: { product: 'A14', shows: 'Two deals: a choice and a fixed bundle' },
  freeGift: { product: 'A27', shows: 'Two for the price of one: "Get Free Gift"' },
  fixedBundle: { product: 'A2-2', shows: 'Fixed bundle of three products' },
  bundleWithLicence: { product: 'H7', shows: 'Fixed bundle with a TV: needs a TV licence' },
  bundleSoldOut: {
    product: 'L5-3',
    shows: 'Fixed bundle in which this product is sold out',
    change: { supply: 'none' },
  },

  // Choices
  variants: { product: 'A1-4', shows: 'Several sizes' },
  matrix: { product: 'J17', shows: 'Colours and sizes' },
  units: { product: 'A9', shows: 'Sold one by one and by the case' },
  variantsAndUnits: { product: 'A57-2', shows: 'Several sizes, each also by the case' },

  // Stock
  scarce: { product: 'M2', shows: 'Three left in every store', change: { supply: 'scarce' } },
  soldOut: { product: 'L11-3', shows: 'Sold out everywhere', change: { supply: 'none' } },
  soldOutInCape: {
    product: 'G20',
    shows: 'Sold out in the Western Cape and the Eastern Cape only',
    change: { supply: { soldOutIn: ['ZA-WC', 'ZA-EC'] } },
  },
  limited: { product: 'I14', shows: 'One for each customer' },

  // Who may buy, who sells
  liquor: { product: 'B1', shows: 'Liquor: from 18 years' },
  muchLiquor: { product: 'B10-3', shows: 'Liquor with stock for more than 60, also by "Buy now"' },
  television: { product: 'H2-2', shows: 'Needs a TV licence' },
  marketplace: {
    product: 'K23',
    shows: 'Supplied by a marketplace seller',
    change: { seller: 'Groenvingers Garden Supplies' },
  },
  marketplaceOnline: {
    product: 'L15',
    shows: 'Supplied by a marketplace seller, online only',
    change: { seller: 'Bergpas Outdoor', sashes: ['OnlineOnly'], promotionPrice: undefined },
  },
  pickupOnly: {
    product: 'G28',
    shows: 'For pickup only',
    change: { pickupOnly: true, sashes: [], promotionPrice: undefined },
  },
  coupon: { product: 'I1', shows: 'Two coupons on its page' },

  // Texts and pictures
  longName: {
    product: 'N12',
    shows: 'A very long name',
    change: {
      title:
        'Wireless All-in-One Ink Tank Printer with Automatic Two-Sided Printing, Colour Touch Screen and Four Bottles of Ink for up to 4 500 Pages',
    },
  },
  percent: { product: 'A38', shows: '"%" in the name: "2% Milk"' },
  slash: { product: 'A46', shows: '"/" in the name: "50/50 Butter Spread"' },
  ampersand: { product: 'A61-2', shows: '"%" and "&" in the name' },
  noPicture: { product: 'O18-2', shows: 'Never photographed', change: { picture: undefined } },
  noDescription: { product: 'N9', shows: 'No description', change: { about: [] } },
  richDescription: {
    product: 'H5-2',
    shows: 'A description of several lines, with "<" and "&"',
    change: {
      about: [
        'A billion colours, and fast enough for the last over.',
        'For rooms where you sit < 4 m from the screen. Works with soundbars & game consoles.',
        'In the box: TV, feet, remote, two batteries.',
      ],
    },
  },

  // Reviews
  noReviews: { product: 'A5', shows: 'No reviews', change: { reviews: 0 } },
  oneReview: { product: 'A42', shows: 'One review', change: { reviews: 1 } },
  manyReviews: { product: 'G13', shows: '200 reviews, some with pictures', change: { reviews: 200 } },
} satisfies Record<string, SpecialCase>;

export type SpecialCaseName = keyof typeof SPECIAL_CASES;

/** The code of the product that shows a special case. */
export const specialCode = (name: SpecialCaseName): string => codeOf(SPECIAL_CASES[name].product);

export const TV_LICENCE_FEE = '000000000000027862_EA';
export const TV_LICENCE_ARREARS = '000000000000172842_EA';

const fee = (code: string, title: string, price: number): ProductRecord => ({
  code,
  itemId: `79${Number(code.slice(0, 18))}`,
  brand: 'SABC',
  title,
  size: '',
  inCase: 1,
  category: 'HC',
  about: ['Charged with the order and paid on to the broadcaster.'],
  features: {},
  classification: {},
  dimensions: { length: 0.1, width: 21, height: 15, weight: 0.01 },
  picture: { kind: 'letter', colour: 'white', accent: 'navy' },
  price,
  sashes: [],
  supply: 'plenty',
  variants: [],
  units: [],
  limit: 1,
  liquor: false,
  tvLicence: false,
  buyNow: false,
  fee: true,
  reviews: 0,
});

/** Lines that the shop itself puts into a trolley; they are in no listing and no search. */
export const FEES: ProductRecord[] = [
  fee(TV_LICENCE_FEE, 'Annual TV Licence Fee', 265),
  fee(TV_LICENCE_ARREARS, 'Outstanding TV Licence Fee', 318),
];
