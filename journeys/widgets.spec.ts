import { expect, test } from './support';

test.beforeEach(async ({ shopper }) => {
  await shopper.getTestBuild();
  await shopper.open('/#gallery');
});

test('a question is answered, and a toast tells of it and goes', async ({ shopper }) => {
  await shopper.tap('Remove item');
  await shopper.sees('Remove this item?');
  await shopper.page.keyboard.press('Escape');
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

test('a drawer is dragged shut, and opens again where it was', async ({ shopper }) => {
  const { mouse } = shopper.page;
  const words = 'Drag it down, press above it, or use the button.';
  for (let time = 0; time < 2; time++) {
    await shopper.tap('Open drawer');
    const heading = shopper.text('Stores');
    await expect(heading).toBeInViewport();
    await heading.hover();
    await mouse.down();
    await mouse.move(200, 800, { steps: 6 });
    await mouse.up();
    await shopper.seesNo(words);
  }
});
