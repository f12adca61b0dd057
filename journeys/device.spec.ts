import { expect, test } from './support';

test.beforeEach(async ({ shopper }) => {
  await shopper.getTestBuild();
  await shopper.open('/#gallery');
});

test('a platform alert goes only by its buttons', async ({ shopper }) => {
  const alert = shopper.control('Payment incomplete', 'alertdialog');
  await shopper.tap('Leave');
  await expect(alert).toBeVisible();
  for (let press = 0; press < 3; press++) await shopper.page.keyboard.press('Escape');
  await shopper.page.mouse.click(10, 10);
  await shopper.page.goBack();
  await expect(alert).toBeVisible();
  await shopper.tap('Abandon');
  await expect(alert).toHaveCount(0);
  await expect(shopper.control('Abandoned')).toBeVisible();
});

test('a date is chosen in a calendar, and only one that may be', async ({ shopper }) => {
  await shopper.tap('Wed Jan 31 1990');
  await shopper.fill('Date of Birth', '2990-12-05');
  await shopper.tap('OK');
  await shopper.fill('Date of Birth', '1985-12-05');
  await shopper.tap('OK');
  await expect(shopper.control('Thu Dec 05 1985')).toBeVisible();
});

test('a list is refreshed by a pull and by the keyboard', async ({ shopper }) => {
  const { page } = shopper;
  const list = shopper.text('Refreshed 0 times');
  await list.scrollIntoViewIfNeeded();
  const { x, y } = (await list.boundingBox())!;
  await page.mouse.move(x + 50, y + 10);
  await page.mouse.down();
  await page.mouse.move(x + 50, y + 60, { steps: 5 });
  await page.mouse.move(x + 50, y + 160, { steps: 5 });
  await page.mouse.up();
  await expect(shopper.control('Refreshing', 'progressbar')).toBeVisible();
  await shopper.sees('Refreshed 1 times');
  await page.getByRole('button', { name: 'Refresh', exact: true }).focus();
  await page.keyboard.press('Enter');
  await shopper.sees('Refreshed 2 times');
});
