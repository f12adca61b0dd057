import type { Route } from '@playwright/test';
import { specialCode } from '../shop/range/specialCases';
import { openCheckout } from './ordering';
import { expect, type Shopper, test } from './support';

const CANNOT_OPEN = 'We could not open this. Please check your connection and try again.';

/** These scripts of the app do not come. Returns what lets them through again. */
async function lose({ page }: Shopper, scripts: RegExp) {
  await page.route(scripts, (route) => route.abort());
  return () => page.unroute(scripts);
}

test.afterEach(async ({ page }) => expect(await page.pageErrors()).toEqual([]));

for (const [what, link, script, control, opened] of [
  ['a drawer', '/', /DrawerSheet-/, /^Add to trolley: /, /^Add to trolley, R/],
  ["a guest's address form", '/', /AddressOnboardingFormDrawer-/, /(Change|Add an address)$/, 'Save and continue'],
  ['a picture', `/p/${specialCode('onPromotion')}`, /GestureImage-/, 'Picture 1 of 4', 'Picture'],
] as const) {
  test(`${what} whose code does not come says so, and opens at a later tap`, async ({ shopper }) => {
    const regain = await lose(shopper, script);
    await shopper.open(link);
    await shopper.tap(control);
    await shopper.sees(CANNOT_OPEN);
    await regain();
    await shopper.tap(control);
    await expect(shopper.control(opened).or(shopper.control(opened, 'dialog'))).toBeVisible();
  });
}

test("back while a drawer's code is on its way takes the tap back, and leaves the page", async ({ shopper, page }) => {
  const asked = new Promise<Route>((resolve) => void page.route(/DrawerSheet-/, resolve));
  await openCheckout(shopper);
  await shopper.tap('Show: Delivery 1');
  const code = await asked;
  await page.goBack();
  await code.continue();
  await shopper.tap(/^Place order/);
  await shopper.sees('Credit & Debit Card');
});

test('a drawer whose code is still on its way after ten seconds gives the page back', async ({ shopper, page }) => {
  await page.clock.install();
  const asked = new Promise<Route>((resolve) => void page.route(/DrawerSheet-/, resolve));
  await shopper.open();
  await shopper.tap(/^Add to trolley: /);
  await asked;
  await expect(page.getByLabel('Loading').last()).toBeVisible();
  await page.clock.fastForward(10_000);
  await shopper.sees(CANNOT_OPEN);
  await shopper.tap('Trolley', 'tab');
  await expect(shopper.control('Trolley', 'heading')).toBeVisible();
});

test('without any later code home stands and a page says so; both catch up by themselves', async ({ shopper }) => {
  // Every later script waits for this one.
  const regain = await lose(shopper, /__common-/);
  await shopper.isSignedIn();
  await shopper.open();
  await shopper.sees('Top sellers in your area');
  await shopper.tap(/^Trolley/, 'tab');
  await shopper.tap('Try again');
  await shopper.sees(CANNOT_OPEN);
  await regain();
  await shopper.seesNo(CANNOT_OPEN);
  await expect(shopper.control('Trolley', 'heading')).toBeVisible();
  await shopper.tap('Home', 'tab');
  await shopper.sees('Incomplete order');
});
