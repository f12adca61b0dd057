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

test('a first start asks once for a token and for the configuration, and tells its log no secret', async ({
  shopper,
}) => {
  const { calls, outside } = shopper.shop.shop;
  const tokenReply = shopper.page.waitForResponse(/\/oauth\/token/);
  shopper.getNewPhone();
  await shopper.open();
  const { access_token: token } = (await (await tokenReply).json()) as { access_token: string };
  await expect(shopper.control('Continue')).toBeVisible();
  await expect.poll(() => outside.records('log').length).toBeGreaterThan(0);
  expect([calls.to('/oauth/token').length, calls.to('/remote-config').length]).toEqual([1, 1]);
  const told = JSON.stringify([outside.records('log'), outside.records('analytics'), outside.records('crashes')]);
  for (const secret of [token, 'local-shop-01', 'local-search-01']) expect(told).not.toContain(secret);
});
