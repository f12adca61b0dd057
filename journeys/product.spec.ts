import { TEST_PASSWORD } from '../shop/accounts';
import { specialCode } from '../shop/range/specialCases';
import { wishlistsSlice } from '../shop/rooms/wishlist';
import { expect, reported, SHOPPER, type Shopper, test } from './support';

type Page = 'sheet' | 'commerce sheet' | 'full page';

/** What the shop has a product open as. */
function choosePage({ shop: { shop } }: Shopper, page: Page) {
  shop.testers.turn('remoteConfig', {
    isNewPDPEnabled: page !== 'commerce sheet',
    isFullPagePDPEnabled: page === 'full page',
  });
}

const openProduct = (shopper: Shopper, name: Parameters<typeof specialCode>[0]) =>
  shopper.open(`/p/${specialCode(name)}`);

const trolleys = ({ shop: { shop } }: Shopper) =>
  Object.values(shop.carts.all).map(({ lines }) => lines.map(({ quantity }) => quantity));

test('an add that the shop answers but does not accept is no success', async ({ shopper, page }) => {
  await page.route(/createAndAddToCart/, (route) => route.fulfill({ json: { status: 'Failure' } }));
  await openProduct(shopper, 'onPromotion');
  await shopper.tap(/^Add, R/);
  await shopper.sees('Failed to add to trolley');
});

for (const page of ['sheet', 'commerce sheet', 'full page'] as const) {
  test(`from a tile into the trolley: ${page}`, async ({ shopper }) => {
    choosePage(shopper, page);
    await shopper.open();
    await shopper.tap(/, R [\d,.]+/, 'link');
    const add = shopper.control(/^Add, R/);
    const priceOf = async () => Number((await add.getAttribute('aria-label'))?.replace(/[^\d.]/g, ''));
    await expect(add).toBeEnabled();
    const price = await priceOf();
    await shopper.tap('Increase quantity');
    await shopper.tap('Increase quantity');
    await expect.poll(priceOf).toBeCloseTo(3 * price);
    await add.click();
    await shopper.sees('Added to trolley');
    await expect.poll(() => trolleys(shopper)).toEqual([[3]]);
    // The sheet closes; a page of its own stays.
    await expect(add).toHaveCount(page === 'full page' ? 1 : 0);
    if (page === 'full page') await expect(shopper.control('Trolley, 3 items')).toBeVisible();
    else await expect(shopper.control('Trolley', 'tab')).toHaveText(/3/);
    // One for each quantity that was shown.
    await expect.poll(() => reported(shopper, 'view_item').length).toBe(3);
    await expect.poll(() => reported(shopper, 'add_to_cart')).toMatchObject([{ page_type: 'PDP' }]);
  });
}

test('a coupon is copied, and its section closes and opens', async ({ shopper }) => {
  choosePage(shopper, 'sheet');
  await shopper.page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await openProduct(shopper, 'coupon');
  await shopper.tap(/^Copy code TECH300/);
  await shopper.sees('Copied to clipboard');
  expect(await shopper.page.evaluate(() => navigator.clipboard.readText())).toBe('TECH300');
  const section = shopper.control('Your available coupons');
  await section.click();
  await expect(section).toHaveAttribute('aria-expanded', 'false');
  await expect(shopper.control(/^Copy code/)).toHaveCount(0);
  await section.click();
  await expect(shopper.control(/^Copy code/)).toHaveCount(2);
});

test('reviews come by fives until there are no more', async ({ shopper }) => {
  choosePage(shopper, 'sheet');
  await openProduct(shopper, 'multiBuy');
  const more = shopper.control('Load more reviews');
  const reviews = shopper.page.getByText(/^\d+\/\d+\/20\d\d$/);
  await expect(reviews).toHaveCount(3);
  const count = Number((await shopper.text(/^\(\d+ reviews\)$/).innerText()).replace(/\D/g, ''));
  for (let shown = 8; (await more.count()) > 0; shown += 5) {
    await more.click();
    await expect(reviews).toHaveCount(Math.min(shown, count));
  }
  await expect(reviews).toHaveCount(count);
});

test('another size brings its own price; when it does not come, the shown one stays', async ({ shopper }) => {
  choosePage(shopper, 'sheet');
  await openProduct(shopper, 'variants');
  const add = shopper.control(/^Add, R/);
  await shopper.tap('Increase quantity');
  const before = await add.getAttribute('aria-label');
  shopper.shop.shop.trouble.fail(500, 1, 'graphql/Items');
  await shopper.tap('5 kg', 'radio');
  await expect(shopper.control('10 kg', 'radio')).toBeChecked();
  await expect(add).toHaveAttribute('aria-label', before!);

  await shopper.tap('5 kg', 'radio');
  await expect(shopper.control('5 kg', 'radio')).toBeChecked();
  await expect(shopper.page.getByLabel('Quantity 2')).toBeVisible();
  await expect(add).not.toHaveAttribute('aria-label', before!);
});

test('a tile in the sheet leads back to the size that the sheet was opened with', async ({ shopper }) => {
  for (const page of ['sheet', 'commerce sheet'] as const) {
    choosePage(shopper, page);
    // Nappies, of which one size is recommended with another.
    await shopper.open('/p/000000000000400203_EA');
    await shopper.tap('Size 3', 'radio');
    await expect(shopper.control('Size 3', 'radio')).toBeChecked();
    await shopper.control('Product', 'dialog').getByRole('link', { name: /Nappies.*Size 5/ }).click();
    await expect(shopper.control('Size 5', 'radio')).toBeChecked();
  }
});

test("a guest's tap on a heart adds the product after signing in, and never removes it", async ({ shopper }) => {
  choosePage(shopper, 'sheet');
  const { state, calls } = shopper.shop.shop;
  const kept = () => state.of(wishlistsSlice).byCustomer[SHOPPER]?.map(({ codes }) => codes);
  for (const codes of [[], [specialCode('onPromotion')]]) {
    state.of(wishlistsSlice).byCustomer[SHOPPER] = [{ name: 'Wish list', codes, createdAt: 0, isDefault: true }];
    await openProduct(shopper, 'onPromotion');
    await shopper.tap('Add to wishlist');
    await shopper.enterAccount('shopper@telvo.example', TEST_PASSWORD);
    // Signed in, and back on the page below.
    await shopper.seesNo('Continue');
    await shopper.tap(/^Wishlist/, 'tab');
    await shopper.tap('Wish list');
    await expect(shopper.control(/Coffee/, 'group')).toBeVisible();
    expect(kept()).toEqual([[specialCode('onPromotion')]]);
    await shopper.page.evaluate(() => localStorage.clear());
  }
  expect(calls.to('createAndAddProducts')).toHaveLength(1);
});

test('going back from a picture leads to its product', async ({ shopper }) => {
  for (const page of ['sheet', 'full page'] as const) {
    choosePage(shopper, page);
    await openProduct(shopper, 'onPromotion');
    await shopper.tap('Picture 1 of 4');
    await expect(shopper.control('Picture', 'dialog')).toBeVisible();
    await shopper.page.goBack();
    await expect(shopper.control('Picture', 'dialog')).toHaveCount(0);
    await shopper.sees('Product Reviews');
  }
});

test('a product that is not there leads back', async ({ shopper }) => {
  for (const page of ['sheet', 'full page'] as const) {
    choosePage(shopper, page);
    await shopper.open('/p/000');
    await shopper.sees('Product not found');
    await shopper.tap('Take me back');
    await shopper.seesNo('Product not found');
  }
});

test('a product that could not be loaded comes with another try', async ({ shopper }) => {
  for (const page of ['sheet', 'commerce sheet', 'full page'] as const) {
    choosePage(shopper, page);
    const request = page === 'commerce sheet' ? `telvo/products/${specialCode('onPromotion')}` : 'graphql/Items';
    shopper.shop.shop.trouble.fail(500, 99, request);
    await openProduct(shopper, 'onPromotion');
    await shopper.sees('Take me back');
    shopper.shop.shop.trouble.heal();
    await shopper.tap('Try again');
    await shopper.sees('Product Reviews');
  }
});

test('added straight from a list; a refusal is told, and the product is a tap away', async ({ shopper }) => {
  choosePage(shopper, 'sheet');
  await shopper.open();
  const addFrom = async () => {
    await shopper.tap(/^Add to trolley: /);
    await shopper.tap('Increase quantity');
    await shopper.tap(/^Add to trolley, R/);
  };
  await addFrom();
  await shopper.sees('Added to trolley');
  expect(trolleys(shopper)).toEqual([[2]]);
  // Home is no product's page.
  await expect.poll(() => reported(shopper, 'add_to_cart').map((event) => event?.page_type)).toEqual([undefined]);

  shopper.shop.shop.trouble.fail(500, 9, 'createAndAddToCart');
  await addFrom();
  await shopper.sees('Failed to add to trolley');
  await shopper.tap('Ok');
  await shopper.tap(/^Add to trolley: /);
  await shopper.tap('Show more about this product..');
  await shopper.sees('Product Reviews');
});

test('the return policy goes to the chosen section, and to no other by itself', async ({ shopper }) => {
  choosePage(shopper, 'sheet');
  await openProduct(shopper, 'television');
  await shopper.tap('Return policy', 'link');
  const refunds = shopper.control('Refunds', 'heading');
  await expect(refunds).not.toBeInViewport();
  await shopper.tap('Refunds', 'tab');
  await expect(refunds).toBeInViewport();
  await shopper.control('Out of Warranty Repair', 'heading').scrollIntoViewIfNeeded();
  await expect(shopper.control('Refunds', 'tab')).toHaveAttribute('aria-selected', 'true');
  await shopper.tap('Return process', 'tab');
  await expect(shopper.page.getByRole('img', { name: 'Step 1' })).toBeInViewport();
  await expect(refunds).not.toBeInViewport();
});
