import { expect, test } from './support';

test('the app opens on an empty phone, and shows what it sells', async ({ shopper }) => {
  shopper.getNewPhone();
  await shopper.standIn(-33.915, 18.388);
  await shopper.open();
  await shopper.tap('Continue');
  await shopper.tap('Use location');
  await shopper.tap('Maybe later');
  await shopper.sees(/^R [\d,.]+$/);
  await shopper.tap(/, R \d/, 'link');
  await expect(shopper.control('Back').first()).toBeVisible();
});
