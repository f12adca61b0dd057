/*
 * Walks the ways to a product, by words, suggestions, filters and categories, and the way back
 * from it. `search` types as a shopper does, and `products` finds the drawn tiles by their spoken
 * names, from which the tests also read brands and prices. Behind the screen, `shopper.shop.shop`
 * lets a test spoil coming answers with `trouble.fail` and count requests with `calls.to`. A
 * failure has to be set before the step that sends its request.
 */
import type { Locator } from '@playwright/test';
import { expect, type Shopper, test } from './support';

/**
 * Also works from a list of results, where the bar's name still begins with "Search", as in
 * "Search: beer". It doesn't wait for an answer, so the caller has to look for something that the
 * previous screen did not have.
 */
const search = async (shopper: Shopper, words: string) => {
  await shopper.tap(/^Search/);
  await shopper.control('Search', 'textbox').fill(words);
  await shopper.page.keyboard.press('Enter');
};

/** The products that are drawn, by what a screen reader says of them. */
const products = (shopper: Shopper) => shopper.control(/, R \d/, 'link');

test('a suggestion leads to its list, and stays among the last searches', async ({ shopper }) => {
  await shopper.open();
  await shopper.sees('Start your search');
  await shopper.tap(/^Search/);
  // Four letters and no Enter, so the link tapped next is a suggestion and not a result.
  await shopper.control('Search', 'textbox').fill('frid');
  await shopper.tap('Top freezer fridge', 'link');
  await shopper.sees('Search results');
  await expect(shopper.control('Search: top freezer fridge')).toBeVisible();
  await expect(products(shopper).first()).toHaveAccessibleName(/Top Freezer Fridge/);

  await shopper.tap('Search: top freezer fridge');
  await shopper.tap('Clear');
  await shopper.sees('Recently searched');
  await shopper.tap('top freezer fridge', 'link');
  await shopper.sees('Search results');
});

test('words that the shop does not know, spells in another way, or that lead somewhere', async ({ shopper }) => {
  await shopper.open();
  // The open bracket would be a syntax error in a regular expression made of the words as they
  // stand.
  await search(shopper, 'xyzzy (');
  await shopper.sees('Sorry, no results found for "xyzzy ("', 'Please check your spelling or use different keywords.');
  await search(shopper, 'bear');
  await shopper.sees(/Did you mean: beer\?/);
  await shopper.tap('beer', 'link');
  await expect(shopper.control('Search: beer')).toBeVisible();
  await expect(products(shopper).first()).toBeVisible();
  // These words lead to a page of their own instead of a list, and the bar must still show them.
  await search(shopper, 'load shedding');
  await shopper.sees('Power backup');
  await expect(shopper.control('Search: load shedding')).toBeVisible();
  // A bare `%` before a space is malformed in an address, so these words survive only if they are
  // encoded on the way.
  await search(shopper, '2% milk');
  await expect(products(shopper).first()).toHaveAccessibleName(/2% Milk/);
});

test('a list is narrowed by brands and prices, sorted, and shows promotions only', async ({ shopper }) => {
  const { page } = shopper;
  await shopper.open();
  await search(shopper, 'braai');
  await shopper.tap('Filter');
  await shopper.tap('Dromvuur');
  await shopper.tap('Goldveld');
  await shopper.tap(/^Apply \(\d+ items?\)/);
  await expect(shopper.control('Remove Dromvuur')).toBeVisible();
  // Two brands widen each other, so a tile may have either. `evaluateAll` takes the tiles of that
  // moment without waiting, which is why the applied filter is awaited first.
  for (const name of await products(shopper).evaluateAll((tiles) => tiles.map((tile) => tile.ariaLabel))) {
    expect(name).toMatch(/Dromvuur|Goldveld/);
  }

  await shopper.tap('Filter');
  await shopper.tap('Clear all');
  await shopper.tap(/^R100 to R250:/);
  await expect(shopper.control('R100-R250')).toBeVisible();
  // Clearing and choosing a price were only a draft in the sheet: cancelling drops both, and the
  // brands applied earlier are still in force.
  await shopper.tap('Cancel');
  await expect(shopper.control('Remove Dromvuur')).toBeVisible();

  await shopper.tap('Filter');
  await shopper.tap('Clear all');
  await shopper.tap(/^Apply \(/);
  await shopper.tap('Sort');
  await shopper.tap('Price (lowest first)', 'radio');
  await expect(products(shopper).first()).toBeVisible();
  // A name with ", R 1,299.00" gives "1,299.00", and without its comma the number 1299. A comma
  // that follows the price is caught by the pattern too, and goes the same way.
  const prices = await products(shopper).evaluateAll((tiles) =>
    tiles.map((tile) => Number(/, R ([\d.,]+)/.exec(tile.ariaLabel ?? '')![1]!.replace(/,/g, ''))),
  );
  // `sort` works in place, so it gets a copy; otherwise the list would be compared with itself.
  expect(prices).toEqual([...prices].sort((a, b) => a - b));

  await shopper.tap('Show promos only', 'switch');
  await expect(shopper.control('Show promos only', 'switch')).toBeChecked();
  await expect(products(shopper).first()).toBeVisible();
  // One step leads to the start, so the filters, the sorting and the switch must not have left
  // steps of their own in the history.
  await page.goBack();
  await shopper.sees('Start your search');
});

test('a price is chosen by a drag that ends before anything is drawn', async ({ shopper }) => {
  await shopper.open('/search/all?text=braai');
  await shopper.tap('Filter');
  const bar = shopper.control(/^R0 to R50:/);
  // Once the sheet is at rest.
  await bar.hover();
  const { x, y, width, height } = (await bar.boundingBox())!;
  // The mouse of `page` waits for the app after each step.
  const browser = await shopper.page.context().newCDPSession(shopper.page);
  // `x` is the bar's left edge and `y + height` its foot, so `by` moves the pointer sideways only.
  const send = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', by: number) =>
    browser.send('Input.dispatchMouseEvent', { type, x: x + by, y: y + height, button: 'left', buttons: 1 });
  // Sent together, so that no step waits for the app to draw the one before. The press is on the
  // bar from R0, the release two bar widths to the right, where the prices begin at R100: hence
  // the range from R100.
  await Promise.all([send('mousePressed', 0), send('mouseMoved', 2 * width), send('mouseReleased', 2 * width)]);
  await expect(shopper.control('R100-R10000')).toBeVisible();
});

test('from the categories to a product and back to the same place', async ({ shopper }) => {
  const { page } = shopper;
  await shopper.open();
  // Two answers are refused, yet nothing below taps a retry: the way down to the kettles has to
  // recover by itself.
  shopper.shop.shop.trouble.fail(404, 2, 'categories/ZH');
  await shopper.tap('Categories', 'tab');
  await shopper.tap('Appliances');
  await shopper.tap('Small Appliances');
  await shopper.tap('Kettles & Toasters');
  await expect(shopper.control('Kettles & Toasters')).toHaveAttribute('aria-pressed', 'true');
  await shopper.tap('Heaters & Fans');
  // The first text with this name may be the one just tapped, so a second is asked for.
  await expect(shopper.text('Heaters & Fans').nth(1)).toBeVisible();

  const tile = products(shopper).nth(3);
  await tile.scrollIntoViewIfNeeded();
  // Read after the scroll and before the click, as both are needed to find the tile again. A
  // precision of 0 below lets its place differ by less than half a pixel.
  const [name, place] = [await tile.getAttribute('aria-label'), (await tile.boundingBox())!.y];
  await tile.click();
  await expect(shopper.control(/Add to trolley/).first()).toBeVisible();
  await page.goBack();
  const same = shopper.control(name!, 'link').first();
  await expect(same).toBeVisible();
  expect((await same.boundingBox())!.y).toBeCloseTo(place, 0);
});

test('far down a long list few products are drawn, and the place is kept over a product', async ({ shopper }) => {
  const { page } = shopper;
  await shopper.open('/search?searchQuery=:relevance');
  // The wheel turns whatever is beneath the pointer, so the pointer has to be over the list first.
  await products(shopper).first().hover();
  // Each try scrolls and then counts, so the scrolling goes on until at least five listings have
  // been asked for.
  await expect(async () => {
    await page.mouse.wheel(0, 2500);
    expect(shopper.shop.shop.calls.to('graphql/CategoryListing').length).toBeGreaterThan(4);
  }).toPass({ intervals: [100] });

  // Runs inside the page and gives the name of the link under one fixed point of the window, or
  // undefined in a gap between tiles.
  const inTheMiddle = () =>
    page.evaluate(() => document.elementsFromPoint(360, 422).find(({ role }) => role === 'link')?.ariaLabel);
  // Asked once: the list may still be moving, and have a gap there a moment later.
  let name: string | null | undefined;
  // Nudges the list up by 30 pixels a try until a tile, and not a gap, lies under the point.
  await expect(async () => {
    await page.mouse.wheel(0, -30);
    name = await inTheMiddle();
    expect(name).toBeTruthy();
  }).toPass();
  const tile = shopper.control(name!, 'link');
  // Hovering waits until the tile has stopped moving, so the place read next is one at rest.
  await tile.hover();
  const place = (await tile.boundingBox())!.y;
  // Five or more listings were asked for by now, but the number of drawn tiles has to stay
  // bounded.
  expect(await products(shopper).count()).toBeLessThanOrEqual(60);
  await tile.click();
  // Going back too early would leave the list itself, so the product must have covered it first.
  await expect(tile).toBeHidden();
  await page.goBack();
  await expect.poll(async () => (await tile.boundingBox())?.y).toBeCloseTo(place, 0);
});

test('a list that fails can be had again, and so can its next page', async ({ shopper }) => {
  const { trouble, calls } = shopper.shop.shop;
  await shopper.open();
  trouble.fail(500, 1, 'graphql/Search');
  await search(shopper, 'braai');
  await shopper.tap('Try again');
  await expect(products(shopper).first()).toHaveAccessibleName(/Braai/);

  trouble.fail(500, 1, 'graphql/Search');
  await products(shopper).first().hover();
  await expect(async () => {
    await shopper.page.mouse.wheel(0, 500);
    // The four are the refused list, its repeat by "Try again", the refused next page and its
    // repeat, for which scrolling is enough.
    expect(calls.to('graphql/Search')).toHaveLength(4);
  }).toPass();
  await expect(shopper.control('Loading more', 'progressbar')).toHaveCount(0);
});

test('the search and the filters open without a connection, the field where the bar is', async ({ shopper }) => {
  await shopper.open('/search/all?text=braai');
  await expect(products(shopper).first()).toBeVisible();
  const bar = shopper.control(/^Search/);
  const middleOf = (what: Locator) => what.boundingBox().then((box) => box!.y + box!.height / 2);
  const before = await middleOf(bar);
  await shopper.page.context().setOffline(true);
  // Without a connection the bar moves down by more than 20 pixels, so `before` no longer tells
  // where it is.
  await expect.poll(() => middleOf(bar)).toBeGreaterThan(before + 20);

  await shopper.tap('Filter');
  await shopper.tap('Cancel');
  // Measured anew for the field to be held against. A precision of -1 allows a difference of less
  // than 5 pixels.
  const below = await middleOf(bar);
  await bar.click();
  await expect.poll(() => middleOf(shopper.control('Search', 'textbox'))).toBeCloseTo(below, -1);
});

// Both addresses go through the same steps; the first word of each pair keeps the titles apart,
// since Playwright refuses two equal ones in a file.
for (const [page, link] of [
  ['a list', '/search/all?category=GBA'],
  ['the page of a category', '/c/GBA'],
]) {
  test(`on ${page} the switch for promotions stays, when it fails and when there are none`, async ({ shopper }) => {
    const toggle = shopper.control('Show promos only', 'switch');
    await shopper.open(link);
    await expect(products(shopper).first()).toHaveAccessibleName(/Loader|Washing|Tub/);
    // Only the first of three clicks meets this failure, and the switch falls back to off. The
    // second finds no promotions, and the third turns the switch off and brings the products back.
    shopper.shop.shop.trouble.fail(500, 1, 'graphql/CategoryListing');
    await toggle.click();
    await shopper.sees('Try again');
    await expect(toggle).not.toBeChecked();

    await toggle.click();
    await shopper.sees('We have loads of promotions for you,');
    await toggle.click();
    await expect(products(shopper).first()).toBeVisible();
  });
}

test('a few products from the commerce platform are not followed by an offer of more', async ({ shopper }) => {
  // Set before the app is opened, so that the list is asked for with this value already in place.
  shopper.shop.shop.testers.act('remoteConfig', 'set', { key: 'isCategoryBffEnabled', value: 'false' });
  await shopper.open('/search/all?category=GDA');
  await shopper.tap('Filter');
  await shopper.tap('Kettlewood');
  // A single digit in the pattern: nine products at most are left.
  await shopper.tap(/^Apply \(\d items?\)/);
  await expect(shopper.control('Remove Kettlewood')).toBeVisible();
  await shopper.seesNo('Show more products');
});

test("the search's own back button forgets the words, the phone's keeps them", async ({ shopper }) => {
  await shopper.open();
  await shopper.tap(/^Search/);
  await shopper.control('Search', 'textbox').fill('milk');
  // The browser's step back stands for the phone's button and leaves the words in the bar; the
  // button in the dialog empties it.
  await shopper.page.goBack();
  await shopper.tap('Search: milk');
  await shopper.page.getByRole('dialog').getByRole('button', { name: 'Back' }).click();
  await shopper.sees('Start your search');
});

test('a search from above the open filters comes back to them with one step, applied', async ({ shopper }) => {
  await shopper.open('/search/all?text=braai');
  await shopper.tap('Filter');
  await shopper.tap('Goldveld');
  // The brand is chosen but "Apply" was not tapped, and the sheet is still open. One step back
  // from the milk must nevertheless show the list with that brand applied.
  await search(shopper, 'milk');
  await expect(products(shopper).first()).toHaveAccessibleName(/Milk/);
  await shopper.page.goBack();
  await expect(shopper.control('Remove Goldveld')).toBeVisible();
});

test("a category's page shows what editors put there, and its products without it", async ({ shopper }) => {
  await shopper.open('/c/GCC');
  await expect(shopper.control('Crisp in minutes', 'link')).toBeVisible();
  // The first visit proved that the editors' link is there, so its absence now comes from this one
  // refused answer, which must not take the products with it.
  shopper.shop.shop.trouble.fail(404, 1, 'pageType=CategoryPage');
  await shopper.open('/c/GCC');
  await expect(products(shopper).first()).toHaveAccessibleName(/Air Fryer/);
  await expect(shopper.control('Crisp in minutes', 'link')).toHaveCount(0);
});
