import { specialCode, type SpecialCaseName } from '../shop/range/specialCases';
import { SHOPPER, type Shopper } from './support';

type Units = Partial<Record<SpecialCaseName, number>>;

/** Puts goods into the trolley that the shop keeps for `shopper@telvo.example`. */
export function fillTrolley({ shop: { shop } }: Shopper, units: Units = { onPromotion: 2 }): void {
  const cart = shop.carts.ofShopper(SHOPPER);
  for (const name of Object.keys(units) as SpecialCaseName[]) shop.carts.add(cart, specialCode(name), units[name]!);
}

/** Opens the app signed in, and goes from a trolley with these goods to its review. */
export async function openCheckout(shopper: Shopper, units?: Units): Promise<void> {
  fillTrolley(shopper, units);
  await shopper.isSignedIn();
  await shopper.open();
  await shopper.tap(/^Trolley/, 'tab');
  await shopper.tap(/^Checkout R/);
}

/** On the review page. */
export async function placeOrder(shopper: Shopper, button = /^Place order/): Promise<void> {
  await shopper.tap(button);
  await shopper.tap('Credit & Debit Card');
}

/** While the next page loads, the card page has a second frame. */
export const cardPage = ({ page }: Shopper) =>
  page.locator('iframe[title="Payment page"]').filter({ visible: true }).contentFrame();

/** Presses these buttons of the card page, one after the other. */
export async function answerCardPage(shopper: Shopper, ...buttons: string[]): Promise<void> {
  for (const name of buttons) await cardPage(shopper).getByRole('button', { name, exact: true }).click();
}

/** On the card page. */
export async function pay(shopper: Shopper): Promise<void> {
  await answerCardPage(shopper, 'Approve');
  await shopper.sees('Your payment was successful');
}

/** What was ordered during the journey, the newest first. */
export const placedOrders = ({ shop: { shop } }: Shopper) =>
  shop.orders.ofCustomer(SHOPPER).filter(({ cartCode }) => cartCode);
