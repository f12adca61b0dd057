import { expect, test } from './support';

test.beforeEach(async ({ shopper }) => {
  await shopper.getTestBuild();
  await shopper.open('/#gallery');
});

test('a question is answered, and a toast tells of it and goes', async ({ shopper }) => {
  await shopper.tap('Remove item');
  await shopper.sees('Remove this item?');
  await shopper.page.keyboard.press('Escape');
  await shopper.page.goBack();
  await shopper.sees('Remove this item?');
  await shopper.tap('Yes');
  await shopper.seesNo('Remove this item?');
  await shopper.sees('Removed from trolley');
  await shopper.seesNo('Removed from trolley');
});

test('a failure is dismissed beside its card, and its buttons run their actions', async ({ shopper }) => {
  await shopper.tap('Fail to sign in');
  await shopper.sees('Ooops!');
  await shopper.page.mouse.click(10, 10);
  await shopper.seesNo('Ooops!');
  await shopper.tap('Fail to sign in');
  await shopper.tap('Close');
  await shopper.seesNo('Ooops!');
});

test("the browser's back button closes what lies over the page, and leaves the page", async ({ shopper }) => {
  for (const [control, words] of [
    ['Fail to sign in', 'Ooops!'],
    ['Open drawer', 'Stores'],
    ['Reason for return', 'Changed my mind'],
  ] as const) {
    await shopper.tap(control);
    await shopper.sees(words);
    await shopper.page.goBack();
    await shopper.seesNo(words);
    await expect(shopper.control(control)).toBeVisible();
  }
});

test('a drawer is dragged shut, and opens again where it was', async ({ shopper }) => {
  for (let time = 0; time < 2; time++) {
    await shopper.tap('Open drawer');
    const heading = shopper.text('Stores');
    await expect(heading).toBeInViewport();
    // From above the sheet: there is room to drag it more than half the window down, however slowly.
    await shopper.drag(shopper.control('Close').first(), 0, 530);
    await expect(heading).toHaveCount(0);
  }
});

test('a row is swiped away after a question; without a yes it closes again', async ({ shopper }) => {
  const row = shopper.text('Rooibos tea').first();
  const { x } = (await row.boundingBox())!;
  await shopper.drag(row, -300);
  await shopper.sees('Remove Rooibos tea?');
  await shopper.tap('No');
  await expect.poll(async () => (await row.boundingBox())?.x).toBe(x);
  await shopper.drag(row, -300);
  await shopper.tap('Yes');
  await shopper.seesNo('Rooibos tea');
});

test('a picture is zoomed, moved no further than its edge, and closed by a press', async ({ shopper }) => {
  const { page } = shopper;
  await shopper.tap('Look closer');
  const picture = page.getByRole('dialog').locator('img');
  const edges = async () => {
    const { x, width, height } = (await picture.boundingBox())!;
    return [x, x + width, height].map(Math.round);
  };
  // A banner of 760 by 365, with a margin at each side.
  await expect.poll(edges).toEqual([20, 370, 168]);
  // Just opened, it takes no press yet.
  await page.getByRole('dialog').click({ trial: true });
  await page.mouse.dblclick(195, 422);
  await expect.poll(async () => (await edges())[2]).toBe(844);
  await shopper.drag(page.getByRole('dialog'), 190);
  for (let pulls = 0; pulls < 4; pulls++) await shopper.drag(page.getByRole('dialog'), 190);
  expect((await edges())[0]).toBe(0);
  await page.mouse.click(195, 422);
  await expect(picture).toHaveCount(0);
});

test('a quantity is stepped within its limits and told once the taps pause', async ({ shopper }) => {
  const more = shopper.control('Increase quantity').first();
  // Without the pointer's way to the button, which on a busy machine takes longer than the pause.
  for (let taps = 0; taps < 3; taps++) await more.dispatchEvent('click');
  await expect(more).toBeDisabled();
  await shopper.sees('In the trolley: 1', 'In the trolley: 4');
});

test('a reason is chosen from a list', async ({ shopper }) => {
  await shopper.tap('Reason for return');
  await shopper.tap('Changed my mind', 'option');
  await expect(shopper.control('Reason for return, Changed my mind')).toBeVisible();
  await expect(shopper.control('Changed my mind', 'option')).toHaveCount(0);
});
