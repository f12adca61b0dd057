import { TEST_PASSWORD } from '../shop/accounts';
import { specialCode } from '../shop/range/specialCases';
import { expect, type Shopper, test } from './support';

/** In the bottom sheet. */
async function openProduct(shopper: Shopper, code: string) {
  const payload = { isNewPDPEnabled: true, isFullPagePDPEnabled: false };
  await shopper.shop.inject({ method: 'POST', url: '/testers/api/remoteConfig', payload });
  await shopper.open(`/shop/p/${code}`);
}
const moreOf = (shopper: Shopper, product: RegExp) =>
  shopper.control(product, 'group').getByRole('button', { name: 'Increase quantity' });
const trolley = (shopper: Shopper) =>
  Object.values(shopper.shop.shop.carts.all).flatMap(({ lines }) => lines.map(({ quantity }) => quantity));

test('three chosen cans make a deal; its card in the trolley leads back to change it', async ({ shopper }) => {
  await openProduct(shopper, specialCode('multiBuy'));
  await shopper.tap('View Bulkwise deals on this product', 'link');
  await shopper.sees('Add 3 more items to get the deal', '0 items');
  await expect(shopper.control(/^Add to trolley/)).toBeDisabled();

  const more = moreOf(shopper, /Cola 330 ml/);
  await more.click();
  await more.click();
  await shopper.sees('Add 1 more item to get the deal');
  await more.click();
  const add = shopper.control('Add to trolley, R 29.90');
  await expect(add).toHaveCSS('background-color', 'rgb(255, 221, 0)');
  await add.click();
  await shopper.sees('Added to trolley');
  expect(trolley(shopper)).toEqual([3]);

  await shopper.tap(/^Trolley/);
  await shopper.tap('Edit this deal');
  await shopper.sees('3 items', 'X1');
  for (let press = 0; press < 3; press += 1) await more.click();
  await shopper.page.route(/updateCartItem/, (route) => route.fulfill({ status: 503, body: 'Busy' }));
  await shopper.tap('Update trolley, R 59.80');
  await shopper.sees('Something went wrong, please try again later');
  await shopper.tap('Confirm');
  await shopper.page.unrouteAll();
  await shopper.sees('6 items');
  await shopper.tap('Update trolley, R 59.80');
  await shopper.sees('Updated trolley');
  expect(trolley(shopper)).toEqual([6]);
});

test('a bundle with a sold-out product cannot be added', async ({ shopper }) => {
  await openProduct(shopper, specialCode('bundleSoldOut'));
  await shopper.tap('View Bulkwise deals on this product', 'link');
  await shopper.sees('Out of stock', 'Input or select quantity');
  await expect(shopper.control('Add to trolley, R 1999')).toBeDisabled();
});

test('a review of 50 characters with stars is sent, and stands with the product from then on', async ({ shopper }) => {
  const text = 'Soft after two hours, and good with chakalaka too';
  await openProduct(shopper, specialCode('noReviews'));
  await shopper.tap(/Write a review/i, 'link');
  await shopper.enterAccount('shopper@telvo.example', TEST_PASSWORD);

  await shopper.fill('Add a headline*', 'Good value');
  await shopper.fill('Add a written review*', text);
  await shopper.fill('Choose your public name*', 'Thandi');
  await shopper.tap('4 stars', 'radio');
  await shopper.sees('Your review should contain a minimum of 50 characters', '49/600');
  await expect(shopper.control('Submit review')).toBeDisabled();

  await shopper.fill('Add a written review*', `${text}!`);
  // It can't be sent now, and everything that was entered stays.
  shopper.shop.shop.trouble.fail(400, 1, 'submitreview');
  await shopper.tap('Submit review');
  await shopper.sees('Failed to submit review');
  await shopper.tap('Submit review');
  await shopper.sees('Review successfully submitted');

  await openProduct(shopper, specialCode('noReviews'));
  await shopper.sees(`${text}!`, /Thandi/);
});
