import { SETTINGS } from '@/platform/settings';
import { SupportContact } from '../../supportContact';
import { type Question, rich, supportNumber, webLink } from './answers';

const { brandName: brand, broadcaster } = SETTINGS;
const MARKETPLACE = `${SupportContact.webShop}customer-service/marketplace`;
const marketplace = webLink(MARKETPLACE, MARKETPLACE);
const broadcasterSite = webLink(SETTINGS.broadcasterUrl);

export const REGISTRATION: Question[] = [
  {
    question: 'How do I create a profile?',
    answer: [
      'On the sign-in page, tap “Create profile”. Give us your name, email address, mobile number and date of birth, and choose a password. You must be 18 or older.',
      `If we find a ${brand} card under your details, you can link it to your profile with a one-time PIN (OTP). If you have none, we make you a new one. Your card then shows on your profile, ready to use in store.`,
    ],
  },
  {
    question: 'Do I have to sign in to shop?',
    answer: [
      'You can browse and fill a trolley as a guest. To check out, keep a wishlist or follow an order you need to sign in, and what you put in your trolley as a guest comes with you.',
    ],
  },
  {
    question: 'I’ve forgotten my password. What now?',
    answer: [
      'Enter your email address on the sign-in page, tap “Continue” and then “Forgot Password”. We send you a one-time PIN, with which you can choose a new password.',
      'A password has 8 to 100 characters and no spaces. It needs lowercase and uppercase letters, and at least one number or special character.',
      rich`If the PIN doesn’t arrive, wait for the countdown and tap “Send a new OTP”. Still nothing? Call us on ${supportNumber}.`,
    ],
  },
];

export const SHOPPING: Question[] = [
  {
    question: 'How do I find a product?',
    answer: [
      'Type a product or a brand into the search bar, or tap “Categories” to browse by department. You can sort any list of products, and filter it by price, brand and more.',
    ],
  },
  {
    question: 'Why does a product say that it is supplied by someone else?',
    answer: [
      rich`It comes from one of our marketplace sellers: independent businesses that sell through ${brand}. You pay for it with the rest of your order, but it can only be bought online and is always delivered. Read more about our sellers at ${marketplace}.`,
    ],
  },
  {
    question: 'Why did prices change when I changed my address?',
    answer: [
      'The store nearest to your delivery address serves you, and prices, promotions and stock differ from store to store. Set your address before you start, and you will see the ones that apply to you.',
    ],
  },
  {
    question: 'What do I need to buy a TV?',
    answer: [
      `The law lets us sell a TV only to someone with a paid-up TV licence, so we check yours with the ${broadcaster} before you place your order.`,
      'Choose your type of licence and have its details ready:',
      [
        'Domestic: the licence holder’s ID or passport number.',
        'Holiday home: the ID or passport number on your domestic licence.',
        'Business: the company’s registration number and its TV licence or EasyPay number.',
        'Dealer: the company’s registration number and the dealer’s TV licence or EasyPay number.',
      ],
      'Tap “Verify”, and accept the TV licence declaration when you review your order. If you are asked to link your licence instead, you also need your address and a photo of your ID.',
    ],
  },
  {
    question: 'What if I have no TV licence, or mine is in arrears?',
    answer: [
      rich`You can settle that with your order. We show you the fee for a new licence, or the amount outstanding; tap “Add licence fee and continue” and it is added to your trolley and paid over to the ${broadcaster}. If you are asked to link your licence instead, you can apply for a new one there. For questions about your licence account, visit ${broadcasterSite}.`,
    ],
  },
  {
    question: 'Can I use someone else’s TV licence?',
    answer: [
      'Only if you live permanently with the licence holder and depend on them, or they owe you a duty of support. We may ask you to confirm this before you place your order.',
    ],
  },
  {
    question: 'Can I buy liquor in the app?',
    answer: [
      'Yes, if you are 18 or older. We may ask whoever receives or collects the order for proof of age.',
      'For a large quantity, you are asked to tick the “Liquor Licence Declaration” before you place your order. It confirms that the liquor is for your own use: reselling it without a liquor licence is an offence.',
    ],
  },
  {
    question: 'What is a Bulkwise deal?',
    answer: [
      'A lower price for buying more: several of one product, your own mix from a range, or a fixed bundle. A product’s page shows the deals that it is part of. To change a mix that is already in your trolley, tap “Edit this deal”.',
    ],
  },
  {
    question: 'Why can’t I order as many as I want?',
    answer: [
      'Your trolley takes only as many as we can supply.',
      'There are two reasons why that may be fewer than you asked for:',
      [
        'The store that serves you has no more in stock.',
        'The product is limited per customer, so that everyone gets a fair chance.',
      ],
    ],
  },
  {
    question: 'Is a product reserved once it is in my trolley?',
    answer: [
      'No. Your trolley keeps the product for you, but not its stock or its price. We check both again at checkout and tell you if something is no longer available.',
    ],
  },
  {
    question: 'What does “Available Online Only” mean?',
    answer: [
      'Our stores don’t keep that product on their shelves. You can order it in the app for delivery, but you can’t pick it up at a store.',
    ],
  },
  {
    question: 'How do I save a product for later?',
    answer: [
      'Sign in, tap the heart on the product, and you will find it under “Wishlist”. You can keep several lists, such as one for month-end and one for the braai.',
    ],
  },
  {
    question: 'What does “Buy now” do?',
    answer: ['It takes that one product straight to checkout. Whatever is in your trolley stays there for later.'],
  },
  {
    question: 'Can I order the same things again?',
    answer: [
      'Yes. Tap “View orders” on your profile, then “Re-order” on the order. Its items go into your trolley at today’s prices, and you can change them before you check out.',
    ],
  },
];
