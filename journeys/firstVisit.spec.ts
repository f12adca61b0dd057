import { expect, test } from './support';

test('the app opens on an empty phone', async ({ shopper }) => {
  await shopper.open();
  await expect(shopper.control(/./, 'heading').first()).toBeVisible();
});
