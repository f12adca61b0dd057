import { expect, test } from './support';

test('the app opens on an empty phone, and shows what it sells', async ({ shopper }) => {
  shopper.getNewPhone();
  await shopper.open();
  await shopper.tap('Start shopping');
  await shopper.sees(/^R [\d,.]+$/);
  await shopper.tap(/, R \d/, 'link');
  await expect(shopper.control('Back').first()).toBeVisible();
});
