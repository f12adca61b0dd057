import { expect, test } from './support';

test('the app opens on an empty phone, and shows what it sells', async ({ shopper }) => {
  shopper.getNewPhone();
  await shopper.open();
  await shopper.tap('Start shopping');
  await shopper.sees(/^R [\d,.]+$/);
  const product = shopper.control(/./, 'link').first();
  await expect(product.locator('img')).toHaveJSProperty('complete', true);
  await product.click();
  await expect(shopper.control('Back').first()).toBeVisible();
});
