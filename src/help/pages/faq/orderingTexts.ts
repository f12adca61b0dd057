import { SETTINGS } from '@/platform/settings';
import { type Question, rich, supportNumber, webShop } from './answers';

const { brandName: brand, cardProcessor, country } = SETTINGS;

export const GETTING_YOUR_ORDER: Question[] = [
  {
    question: 'Where do you deliver, and what does it cost?',
    answer: [
      `We deliver to street addresses in ${country}, but not to PO boxes. Your address needs a street, suburb, town and postal code.`,
      'Your trolley shows the delivery fee before you check out, and larger orders are delivered free. You never pay a fee for store pickup.',
    ],
  },
  {
    question: 'How does store pickup work?',
    answer: [
      'Choose “Pickup” when you review your order. We suggest the closest store; tap “Change” to choose another.',
      'Wait until we tell you that your order is ready, then bring:',
      ['your order number;', 'your ID or passport;', `your ${brand} card, which is on your profile in the app.`],
      'Please collect your order within 10 days of being notified.',
    ],
  },
  {
    question: 'When will my order arrive?',
    answer: [
      'Each delivery shows its expected delivery time before you place your order; afterwards, the order’s details give the estimated date. If Sundays don’t suit you, tick “Please don’t deliver this order on Sunday” when you review your order.',
    ],
  },
  {
    question: 'How do I track my order?',
    answer: [
      'Tap “View orders” on your profile and open the order. Each delivery and pickup shows its status; open one to see its “Tracking Progress”.',
      rich`Not near your phone? Sign in at ${webShop} with the same email address and password.`,
    ],
  },
  {
    question: 'Can I have an order delivered to a different address?',
    answer: [
      'Yes. Before you place the order, tap “Change” beside “Shipping to” and choose or add an address. If another store serves that address and its stock differs, we ask you before we go on.',
      rich`Your addresses are saved to your profile, so they are also there when you shop at ${webShop}.`,
    ],
  },
  {
    question: 'Why is my order coming in more than one part?',
    answer: [
      'Products that are online only, or supplied by a marketplace seller, travel separately from those that your store packs. They can’t be picked up either, so a pickup order that includes them is split into a pickup and a delivery. You see every part before you place the order.',
    ],
  },
];

export const CHECKOUT: Question[] = [
  {
    question: 'How can I pay?',
    answer: [
      rich`By credit or debit card, by Instant EFT, or with a ${brand} Store Card or Gift Card. Tap “Place order” and you will see the methods that are available for your order. We don’t take cash on delivery. If you need a hand with paying, call us on ${supportNumber}.`,
    ],
  },
  {
    question: 'Is it safe to pay by card in the app?',
    answer: [
      `Yes. You enter your card details on the secure page of our payment provider, ${cardProcessor}, and the app never stores them. Your bank may ask you to approve the payment with a one-time PIN or in its own app.`,
    ],
  },
  {
    question: 'My payment didn’t go through. Must I order again?',
    answer: [
      'No, your order is kept for you. Tap “Retry payment” straight away, or find it later among the order’s options under “My Orders”. You can choose another payment method if you like.',
      'The order’s details show by when you need to pay. We start packing only once it is paid.',
    ],
  },
  {
    question: 'Why can’t I tap “Place order”?',
    answer: [
      'Something on the page still needs your attention. Check that your delivery address is complete or a pickup store is chosen, that your contact number is valid, and that you have ticked any TV or liquor licence declaration.',
    ],
  },
  {
    question: 'What is included in the total?',
    answer: [
      'Your products, including VAT, plus any delivery fee and TV licence fees.',
      'Promotions, Bulkwise deals and your coupon have already been taken off. The total that you see when you place your order is the amount that you pay.',
    ],
  },
];

export const REWARDS: Question[] = [
  {
    question: 'Do pensioners and staff get a discount?',
    answer: [
      `Yes, on selected products. If your ${brand} card is registered as a pensioner’s or a staff card, just sign in: the discount comes off by itself and shows in your trolley. It doesn’t apply to every product or deal.`,
    ],
  },
  {
    question: 'How do I use a coupon?',
    answer: [
      'In your trolley, tap “Apply” on one of your available coupons, or enter or paste a code and tap “Apply” beside it. You will find codes on product pages and under “Redeemable” in your notifications.',
      'You can use one coupon per order: if you choose another, we ask whether it should replace the first. Some coupons have an end date or a minimum spend, or are for certain products only.',
    ],
  },
  {
    question: 'Can I spend a gift card in the app?',
    answer: [
      `Yes. Tap “Place order”, choose “${brand} Store Card or Gift Card” and enter the card’s details on the payment page. A gift card is a way to pay, so you can use a coupon on the same order.`,
    ],
  },
];
