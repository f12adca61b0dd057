import { Icons } from '@/ui/icons/Icons';
import { ORDER_PROBLEMS, RETURNS } from './afterSaleTexts';
import { CHECKOUT, GETTING_YOUR_ORDER, REWARDS } from './orderingTexts';
import { REGISTRATION, SHOPPING } from './shoppingTexts';

/** In the order of the list. The key heads a topic's page, and its card too unless it has a label. */
export const TOPICS = [
  { key: 'Registration & sign in', label: 'Registration and Sign in', icon: Icons.Profile, questions: REGISTRATION },
  { key: 'Shopping, products & licences', icon: Icons.Cart, questions: SHOPPING },
  { key: 'Getting your order', icon: Icons.Box, questions: GETTING_YOUR_ORDER },
  { key: 'Returns', icon: Icons.Returns, questions: RETURNS },
  { key: 'Checkout & payment', label: 'Checkout & Payment', icon: Icons.CreditCard, questions: CHECKOUT },
  { key: 'Rewards, gifts & coupons', icon: Icons.Gift, questions: REWARDS },
  { key: 'Order problems', icon: Icons.Danger, questions: ORDER_PROBLEMS },
];
