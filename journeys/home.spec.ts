import { accountsSlice, accountWithEmail, TEST_PASSWORD } from '../shop/accounts';
import { PRODUCTS } from '../shop/range/range';
import { bracketedName } from '../shop/range/replies/common';
import { wishlistsSlice } from '../shop/rooms/wishlist';
import { expect, reported, SHOPPER, type Shopper, test } from './support';

/** The pages that analytics were told of, by their names. */
const pagesSeen = (shopper: Shopper) => reported(shopper, 'screen_view').map((event) => event?.screen_name);

const opens = (shopper: Shopper, page: string) => expect.poll(() => pagesSeen(shopper)).toContain(page);

/** Scrolls down until it is there: the page brings more as its end comes near. */
async function find(shopper: Shopper, name: string) {
  const wanted = shopper.control(name, 'link').first();
  await shopper.page.mouse.move(200, 600);
  await expect(async () => {
    if ((await wanted.count()) === 0) await shopper.page.mouse.wheel(0, 500);
    await expect(wanted).toBeVisible({ timeout: 200 });
  }).toPass();
  return wanted;
}

test('every kind of content leads where its link says', async ({ shopper }) => {
  await shopper.open();
  for (const [name, page, words] of [
    ['Month-end madness', 'Banner name: Month-end madness', 'Prices cut until Sunday, while stocks last'],
    ['Groceries', 'C1 > Groceries'],
    ['See all: Month-end deals', 'Banner name: Month-end deals'],
    ['Sleep under stars', 'Banner name: Sleep under stars'],
    ['Good boy!', 'Banner name: Good boy!'],
    ['Back to school', 'Banner name: Back to school', 'Pens and pencils'],
    ['Crisp in minutes', 'Banner name: Crisp in minutes'],
  ] as const) {
    await (await find(shopper, name)).click();
    await opens(shopper, page);
    if (words) await shopper.sees(words);
    await shopper.page.goBack();
    await expect(shopper.control('Home', 'tab')).toHaveAttribute('aria-selected', 'true');
  }
});

test('a content page leads on by its chips, and a missing one leads back', async ({ shopper }) => {
  await shopper.open();
  await shopper.tap('Month-end madness', 'link');
  await shopper.tap('Braai season', 'link');
  await shopper.sees('First the fire, then the salad. Here is everything for both.');
  await expect(shopper.control('Braai season', 'link')).toHaveAttribute('aria-current', 'page');
  shopper.shop.shop.trouble.fail(404, 1, '/cms/pages');
  await shopper.tap('Lights on', 'link');
  await shopper.sees('Page not found');
  await shopper.tap('Take me back', 'link');
  await shopper.sees('First the fire, then the salad. Here is everything for both.');
});

for (const hadIt of [false, true]) {
  test(`a guest signs in first, and ${hadIt ? 'still' : 'then'} has the product in the wishlist`, async ({
    shopper,
  }) => {
    const heart = shopper.control(/^Add to wishlist/).first();
    await shopper.open();
    const name = (await heart.getAttribute('aria-label'))!.replace('Add to', '');
    const { state, outside } = shopper.shop.shop;
    const { code } = PRODUCTS.find((product) => name === ` wishlist: ${bracketedName(product)}`)!;
    const list = { name: 'Wish list', codes: hadIt ? [code] : [], createdAt: 0, isDefault: true };
    state.of(wishlistsSlice).byCustomer[SHOPPER] = [list];
    await heart.click();
    await shopper.enterAccount('shopper@telvo.example', TEST_PASSWORD);
    await expect(shopper.control(`Remove from${name}`)).toBeEnabled();
    await shopper.tap('Month-end madness', 'link');
    await opens(shopper, 'Banner name: Month-end madness');
    expect(JSON.stringify(outside.records('analytics'))).not.toContain('remove_from_wishlist');
    expect(list.codes).toEqual([code]);
  });
}

test('a heart fills at once and stays', async ({ shopper }) => {
  // Somebody without an incomplete order, whose card would move the heart from under the finger.
  await shopper.isSignedIn('second@telvo.example');
  await shopper.open();
  const heart = shopper.control(/^Add to wishlist/).first();
  const name = (await heart.getAttribute('aria-label'))!.replace('Add to', '');
  await heart.click();
  await expect(shopper.control(`Remove from${name}`)).toBeVisible();
  await shopper.page.reload();
  await expect(shopper.control(`Remove from${name}`)).toBeVisible();
  await shopper.tap(`Remove from${name}`);
  await expect(shopper.control(`Add to${name}`)).toBeVisible();
});

test('the page fills a high window, also one that grows, and then ends', async ({ shopper, page }) => {
  const more = page.getByLabel('Loading more');
  await page.setViewportSize({ width: 1024, height: 1366 });
  await shopper.open();
  await shopper.sees('Fill the pantry');
  await expect(more).toBeAttached();
  await page.setViewportSize({ width: 1024, height: 4600 });
  await expect(more).not.toBeAttached();
});

test('without an answer the page says so below the address, and comes when it is asked for again', async ({
  shopper,
}) => {
  const { trouble } = shopper.shop.shop;
  trouble.fail(400, 9, '/cms/pages');
  await shopper.open();
  await shopper.sees('Ooops!', 'Add an address');
  trouble.heal();
  await shopper.tap('Try again');
  await shopper.sees('Top sellers in your area');
});

test('what was looked at shows up on the home page', async ({ shopper }) => {
  await shopper.open();
  await shopper.seesNo('Recently Viewed');
  await shopper.tap(/, R \d/, 'link');
  await expect(shopper.control(/^Add, R/)).toBeEnabled();
  await shopper.tap('Back');
  await shopper.sees('Recently Viewed');
});

test('the card of an incomplete order that comes after the finger waits for the next visit', async ({
  shopper,
  page,
}) => {
  let answer!: () => void;
  const touched = new Promise<void>((resolve) => (answer = resolve));
  await page.route(/current\/orders\?/, (route) => touched.then(() => route.continue()));
  await shopper.isSignedIn();
  await shopper.open();
  await shopper.text('Top sellers in your area').tap();
  answer();
  await expect(shopper.control(/^Orders/, 'link')).toHaveText(/1/);
  await shopper.seesNo('Incomplete order');
  await shopper.tap('Categories', 'tab');
  await shopper.tap('Home', 'tab');
  await shopper.sees('Incomplete order');
});

test('an order whose payment failed is shown to its shopper alone', async ({ shopper }) => {
  await shopper.isSignedIn();
  await shopper.open();
  await shopper.sees('Incomplete order');
  const { access, state } = shopper.shop.shop;
  access.revoke(accountWithEmail(state.of(accountsSlice), 'shopper@telvo.example')!);
  // The app gives a session up after a few refusals.
  await expect(async () => {
    await shopper.control('Refresh').press('Enter');
    await expect(shopper.control('Sign in', 'link')).toBeVisible({ timeout: 500 });
  }).toPass();
  await shopper.sees('Top sellers in your area');
  await shopper.seesNo('Incomplete order');
});
