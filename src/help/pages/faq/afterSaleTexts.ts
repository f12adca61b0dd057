import { SETTINGS } from '@/platform/settings';
import { SupportContact } from '../../supportContact';
import { emphasis, type Question, returnPolicy, rich, supportNumber, webLink, webShop } from './answers';

const { brandName: brand, broadcaster } = SETTINGS;
const STORE_FINDER = `${SupportContact.webShop}store-finder`;
const storeFinder = webLink(`${STORE_FINDER}/`, STORE_FINDER);

export const RETURNS: Question[] = [
  {
    question: 'Can I return something if I change my mind?',
    answer: [
      'Yes. We exchange or refund it within 14 days of your purchase, as long as it is unused and in its original packaging, with everything that came with it.',
      rich`After 14 days a handling fee may be charged. You will find all the conditions in our ${returnPolicy}.`,
    ],
  },
  {
    question: 'How do I log a return?',
    answer: [
      rich`Before you start, please ${emphasis`check that your item qualifies under our ${returnPolicy}`}.`,
      'Then, in the app:',
      [
        'Tap “Returns & Repairs” on your profile.',
        'Under “Return items”, open the order.',
        'Tick what you are sending back and tap “Return selected items”.',
        'Choose the quantity and the reason for each item.',
        'Answer the questions about its condition.',
        'Add up to three photos if it is damaged or not what you ordered.',
        'Tell us where and when the courier can collect it, and whom to contact.',
        'Tap “Submit item for return”.',
      ],
      rich`You can also log a return on ${emphasis`the ${brand} website`} ${webShop}, or call us on ${supportNumber}.`,
      rich`We assess every item when it reaches us, and then refund, replace or repair it as our ${returnPolicy} sets out.`,
    ],
  },
  {
    question: 'Can I take an online purchase back to a store?',
    answer: [
      `Yes, to any ${brand} store. Bring the item, anything that came free or in a bundle with it, and your order number. Liquor can only be returned in a store.`,
    ],
  },
  {
    question: 'Is there anything that I can’t return?',
    answer: [
      rich`For health, safety and copyright reasons, the 14 days don’t apply to food and drinks, underwear, swimwear, earrings, opened personal care products, unwrapped bedding, unsealed games and software, airtime and vouchers, or goods made to your order. The full list is in our ${returnPolicy}.`,
      'When you log a return, an item that can’t be sent back can’t be ticked.',
    ],
  },
  {
    question: 'What if a product breaks after I have used it?',
    answer: [
      'If it becomes defective within six months after you received it, you may return it for a repair, a replacement or a refund. We have it assessed and give you feedback within 10 days.',
      'After six months, it is repaired or replaced under the manufacturer’s warranty for as long as that runs. Keep your proof of purchase and the warranty card.',
      rich`Once the warranty has ended, we can still arrange a repair after you approve a quotation. Our ${returnPolicy} explains what warranties cover.`,
    ],
  },
  {
    question: 'How and when will I be refunded?',
    answer: [
      'We refund you once we have received and assessed the item. Until then you can follow your return under “Track returns”.',
      `The money goes back the way it came: to your card, your bank account or your ${brand} Store Card. What you paid with a gift voucher comes back as a new voucher.`,
      `You get what you paid for the item. TV licence fees due to the ${broadcaster}, delivery costs already incurred and restocking fees for special orders are not refunded.`,
      'A refund can take up to 10 days to reflect in your account.',
    ],
  },
];

export const ORDER_PROBLEMS: Question[] = [
  {
    question: 'How do I cancel an order?',
    answer: [
      rich`Call our Online Support Centre on ${supportNumber} with your order number, as soon as you can. If the order has already left us, you can return it instead. A refund can take up to 10 days to reflect in your account.`,
    ],
  },
  {
    question: 'Can I change an order after placing it?',
    answer: [
      rich`Not in the app. If the address or contact number is wrong, call us on ${supportNumber} and we will correct it if the order hasn’t left yet. For extra products, please place a new order.`,
    ],
  },
  {
    question: 'How do I know that my order went through?',
    answer: [
      'Tap “View orders” on your profile: every order that reached us is there, the newest first. Look there before you order again. If yours is still awaiting payment, choose “Retry payment” among its options.',
    ],
  },
  {
    question: 'My delivery is late. What can I do?',
    answer: [
      rich`Open the order under “My Orders” to see the estimated date and progress of each delivery. If that date has passed, call us on ${supportNumber} and we will follow up with the courier.`,
    ],
  },
  {
    question: 'Part of my order is missing.',
    answer: [
      'First look at the order’s details. An order can come in several deliveries, and the rest may still be on its way or waiting for pickup.',
      rich`If an item shows as delivered but wasn’t in your parcel, call us on ${supportNumber} and we will send it or refund it.`,
    ],
  },
  {
    question: 'My order arrived damaged.',
    answer: [
      rich`We’re sorry. Under our ${returnPolicy} you may have it repaired, replaced or refunded.`,
      'If you see the damage while the driver is there, note it on the waybill before you sign. Keep the packaging and take photos of it and of the product.',
      rich`Then call us at once on ${supportNumber}, or choose “Log a new return” among the order’s options and add your photos.`,
    ],
  },
  {
    question: 'What happens if I’m not home for my delivery?',
    answer: [
      'Someone has to be at the address to receive and sign for your order. It doesn’t have to be you, but for liquor they must be 18 or older.',
      'The driver phones the contact number that you gave at checkout, so keep that phone close on the day.',
      'If nobody can be reached, the order goes back with the driver and we contact you to arrange another day.',
      'If we still can’t deliver it, we cancel the order and refund you, less the delivery costs already incurred.',
    ],
  },
  {
    question: 'I received the wrong item.',
    answer: [
      rich`Please leave it unused and in its packaging. We collect it at no cost to you, as our ${returnPolicy} sets out.`,
      rich`Call us on ${supportNumber} or log a return in the app. Once the store has assessed the item, we send you the right one.`,
    ],
  },
  {
    question: 'Why was my order cancelled?',
    answer: [
      rich`Usually because it wasn’t paid in time, a product sold out before we could pack it, or a pickup wasn’t collected. We refund what you paid for anything that we cancel. To find out what happened to yours, call us on ${supportNumber}.`,
    ],
  },
  {
    question: 'Money left my account, but my order is still awaiting payment.',
    answer: [
      rich`Please don’t pay again. Your bank’s confirmation can take a few minutes to reach us, so look at “My Orders” again a little later. If nothing has changed, call us on ${supportNumber}.`,
      rich`You can also send your order number and proof of payment to ${SupportContact.email}. Never send us your full card number or your PIN.`,
    ],
  },
  {
    question: 'I can’t collect my order within 10 days.',
    answer: [
      rich`Call us on ${supportNumber} before the 10 days are up, and we will ask the store to hold it for longer. An order that isn’t collected is cancelled and refunded.`,
    ],
  },
  {
    question: 'Can I talk to someone in a store about my order?',
    answer: [
      rich`Of course. Take your order number to the customer service desk of any ${brand} store. You will find the nearest one at ${storeFinder}.`,
    ],
  },
];
