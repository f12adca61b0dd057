import type { Route } from '@playwright/test';
import { accountsSlice, accountWithEmail, TEST_PASSWORD } from '../shop/accounts';
import { isRegistered, keepNotifications, turnAway } from './pushes';
import { expect, type Shopper, test } from './support';

const accountOf = ({ shop }: Shopper, email = 'shopper@telvo.example') =>
  accountWithEmail(shop.shop.state.of(accountsSlice), email)!;

async function openSettings(shopper: Shopper) {
  await shopper.open();
  await shopper.tap('Notifications', 'tab');
  await shopper.tap('Notification settings');
}

test.beforeEach(({ shopper }) => keepNotifications(shopper));

test('a guest signs in first; a choice shows once it is saved, and stays', async ({ shopper }) => {
  const { trouble, outside } = shopper.shop.shop;
  const email = shopper.control('Email', 'switch');
  accountOf(shopper).consent = {};
  await openSettings(shopper);
  await expect(shopper.control('Sign in')).toBeVisible();
  await shopper.tap('Back');
  await shopper.tap('Notification settings');
  await shopper.enterAccount('shopper@telvo.example', TEST_PASSWORD);
  await shopper.sees('Settings');

  trouble.fail(400, 1, 'updateCommunicationPreferences');
  await email.click();
  await expect.poll(() => JSON.stringify(outside.records('analytics'))).toContain('"email":true');
  await expect(email).toBeEnabled();
  await expect(email).not.toBeChecked();
  await shopper.seesNo('Choose your shopping interest');

  await email.click();
  await shopper.tap('Daily Deals', 'checkbox');
  await shopper.tap('Home & gardening', 'checkbox');
  await expect(shopper.control('Home & gardening', 'checkbox')).toBeChecked();
  await openSettings(shopper);
  await expect(shopper.page.getByRole('checkbox', { checked: true })).toHaveText(['Daily Deals', 'Home & gardening']);
  await shopper.sees('shopper@telvo.example');
});

test('a save carries all nine flags, and the next visit waits for it', async ({ shopper }) => {
  const { page } = shopper;
  await page.route('**/communicationPreferences?*', (route) => route.fulfill({ json: {} }), { times: 1 });
  await shopper.isSignedIn();
  await openSettings(shopper);
  const held = new Promise<Route>((resolve) => void page.route('**/updateCommunicationPreferences?*', resolve));
  await shopper.tap('Call', 'switch');
  const save = await held;
  expect(Object.values(save.request().postDataJSON()).sort()).toEqual([...Array(8).fill(false), true]);
  await shopper.tap('Back');
  await shopper.tap('Notification settings');
  await shopper.sees('Settings');
  await save.continue();
  await expect(shopper.control('Call', 'switch')).toBeChecked();
});

test("no switch shows what is not known, nor the former shopper's choice", async ({ shopper }) => {
  const { trouble, access } = shopper.shop.shop;
  await shopper.isSignedIn();
  await openSettings(shopper);
  await shopper.sees('shopper@telvo.example');

  access.revoke(accountOf(shopper));
  // The third refusal ends the session.
  for (let times = 0; times < 3; times++) await shopper.tap('Call', 'switch');
  await expect(shopper.control('Sign in')).toBeVisible();
  trouble.fail(400, 1, '/communicationPreferences');
  await shopper.enterAccount('second@telvo.example', TEST_PASSWORD);
  await shopper.sees('We could not load your contact settings.');
  await expect(shopper.control(/./, 'switch')).toHaveAccessibleName('Get notifications');
  await shopper.seesNo('shopper@telvo.example');
  await shopper.tap('Try again');
  await shopper.sees('second@telvo.example');
  await expect(shopper.control('Call', 'switch')).not.toBeChecked();
});

test("push that is switched off stays off; without the phone's permission the sheet leads there", async ({
  shopper,
}) => {
  const { page } = shopper;
  const push = shopper.control('Get notifications', 'switch');
  const permit = (permission: string) =>
    page.evaluate((value) => void Object.assign(Notification, { permission: value }), permission);
  const leaveAndReturn = async () => {
    const returns = () => JSON.stringify(shopper.shop.shop.outside.records('log')).split('Stored link').length;
    const before = returns();
    await turnAway(shopper, true);
    await turnAway(shopper, false);
    await expect.poll(returns).toBeGreaterThan(before);
  };
  await shopper.isSignedIn();
  await openSettings(shopper);
  await expect.poll(() => isRegistered(shopper)).toBe(true);
  await push.click();
  await expect.poll(() => isRegistered(shopper)).toBe(false);
  await leaveAndReturn();
  await expect(push).not.toBeChecked();
  expect(isRegistered(shopper)).toBe(false);

  await permit('denied');
  await push.click();
  await shopper.sees('Turn push notifications on');
  await shopper.tap('Open settings');
  await shopper.tap('OK');
  await leaveAndReturn();
  await expect(push).not.toBeChecked();
  await permit('granted');
  await leaveAndReturn();
  await expect(push).toBeChecked();
  await expect.poll(() => isRegistered(shopper)).toBe(true);
});
