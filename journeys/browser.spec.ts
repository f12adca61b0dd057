/*
 * Checks what a desktop browser adds to the shop: moving a row by mouse alone, the title of the
 * tab, and a shared address opened in it. The settings before the tests give them a wide window
 * without touch. The journeys go through the `shopper` fixture and use its `page` for hovering,
 * titles and history.
 */
import { specialCode } from '../shop/range/specialCases';
import { expect, test } from './support';

test.use({ viewport: { width: 1280, height: 800 }, isMobile: false, hasTouch: false });

test('a mouse gets along a sideways row, and back', async ({ shopper }) => {
  const arrow = (title: string) => shopper.page.getByTitle(title, { exact: true });
  const first = shopper.control('Groceries', 'link');
  await shopper.open();
  await first.hover();
  await expect(arrow('Back')).toBeHidden();
  await arrow('More').click();
  await expect(first).not.toBeInViewport();
  await arrow('Back').click();
  await expect(first).toBeInViewport();
});

test("the browser's tab has the title of the page on top", async ({ shopper }) => {
  const { page } = shopper;
  await shopper.open('/search/?text=braai');
  await expect(page).toHaveTitle('Braai | Telvo');
  await shopper.tap(/Kettle Braai.*, R \d/, 'link');
  await expect(page).toHaveTitle(/Kettle Braai.* \| Telvo$/);
  await page.goBack();
  await expect(page).toHaveTitle('Braai | Telvo');
  await shopper.tap('Trolley', 'tab');
  await expect(page).toHaveTitle('Trolley | Telvo');
  await shopper.tap('Home', 'tab');
  await expect(page).toHaveTitle('Telvo');
});

test('a shared link opens its product', async ({ shopper }) => {
  await shopper.open(`/p/${specialCode('onPromotion')}`);
  await shopper.tap(/^Share/);
  // Takes the address from the dialog's words, up to the next white space; with none there, `exec`
  // gives null and the test ends here.
  const [link] = /http\S+/.exec(await shopper.control(/^Share/, 'alertdialog').innerText())!;
  await shopper.page.goto(link);
  await expect(shopper.page).toHaveTitle(/^Kettlewood Instant Coffee/);
});
