import { TEST_PASSWORD } from '../shop/accounts';
import { specialCode } from '../shop/range/specialCases';
import { wishlistsSlice } from '../shop/rooms/wishlist';
import { expect, SHOPPER, type Shopper, test } from './support';

const COFFEE = specialCode('onPromotion');

const kept = ({ shop }: Shopper) =>
  Object.fromEntries(
    (shop.shop.state.of(wishlistsSlice).byCustomer[SHOPPER] ?? []).map(({ name, codes }) => [name, codes]),
  );
const card = ({ page }: Shopper, name: RegExp) => page.getByRole('group', { name }).filter({ visible: true });

/** The sheet names the lists once more, over the page. */
const inSheet = (shopper: Shopper, name: string) => shopper.control(name).last();

/** With lists of these products. */
async function openWishlist(shopper: Shopper, lists: Record<string, string[]>) {
  await shopper.open();
  await shopper.tap(/^Wishlist/, 'tab');
  const { state } = shopper.shop.shop;
  state.of(wishlistsSlice).byCustomer[SHOPPER] = Object.entries(lists).map(([name, codes]) => ({
    name,
    codes,
    createdAt: 0,
    isDefault: name === 'Wish list',
  }));
  await shopper.enterAccount('shopper@telvo.example', TEST_PASSWORD);
}

test('a list is made, gets a product of another one, and goes', async ({ shopper }) => {
  await openWishlist(shopper, { 'Wish list': [COFFEE] });
  await shopper.tap('Create new list');
  await shopper.fill('Name of the list', 'Braai');
  await shopper.tap('Save');
  await expect.poll(() => kept(shopper)).toEqual({ 'Wish list': [COFFEE], Braai: [] });
  await inSheet(shopper, 'Braai').click();

  await shopper.tap('Wish list');
  await shopper.tap(/^Move: /);
  shopper.shop.shop.trouble.fail(400, 1, 'createAndAddProducts');
  await inSheet(shopper, 'Braai').click();
  await expect.poll(() => shopper.shop.shop.calls.to('createAndAddProducts').length).toBe(1);
  expect(kept(shopper)).toEqual({ 'Wish list': [COFFEE], Braai: [] });
  await inSheet(shopper, 'Braai').click();
  await expect.poll(() => kept(shopper)).toEqual({ 'Wish list': [], Braai: [COFFEE] });
  await shopper.sees('This list is empty, you can add an item here by moving it here.');

  await shopper.tap('Braai');
  await expect(card(shopper, /Coffee/)).toBeVisible();
  await shopper.tap('Rename Braai');
  await shopper.fill('Name of the list', 'Weekend');
  await shopper.tap('Save');
  await shopper.tap('Done');
  await inSheet(shopper, 'Weekend').click();
  await shopper.tap('Weekend');
  await shopper.tap('Delete Weekend');
  await shopper.sees('Are you sure you want to delete this list?');
  await shopper.tap('Yes');
  await expect.poll(() => kept(shopper)).toEqual({ 'Wish list': [] });
  await shopper.seesNo('Weekend');
});

test('a product goes into the trolley, and stays on its list when that fails', async ({ shopper }) => {
  await openWishlist(shopper, { 'Wish list': [COFFEE, specialCode('soldOut')] });
  await shopper.tap('Wish list');
  await expect(shopper.control(/^Sold Out/)).toBeDisabled();

  const { carts, trouble } = shopper.shop.shop;
  const units = () => carts.ofShopper(SHOPPER).lines.map(({ quantity }) => quantity);
  trouble.fail(400, 1, 'createAndAddToCart');
  await shopper.tap(/^Add to Trolley/);
  await shopper.sees('Failed to add to trolley');
  await shopper.tap('Ok');
  trouble.fail(400, 1, 'removeItemsFromWishList');
  await shopper.tap(/^Add to Trolley/);
  await shopper.sees('Failed to add to trolley');
  await shopper.tap('Ok');
  expect([units(), kept(shopper)['Wish list']]).toEqual([[], [COFFEE, specialCode('soldOut')]]);

  // Neither list nor trolley gives it up: it is in both.
  await shopper.page.route(/removeItemsFromWishList|updateCartItem/, (route) => route.abort());
  await shopper.tap(/^Add to Trolley/);
  await shopper.sees('Added to trolley');
  expect([units(), kept(shopper)['Wish list']]).toEqual([[1], [COFFEE, specialCode('soldOut')]]);
  await shopper.page.unrouteAll();
  await shopper.seesNo('Added to trolley');

  // It has left the list, though no reply says so, nor can the lists be read.
  trouble.lose(1, 'removeItemsFromWishList');
  trouble.fail(400, 2, 'getAllWishLists');
  await shopper.tap(/^Add to Trolley/);
  await shopper.sees('Added to trolley');
  await shopper.page.reload();
  await shopper.tap(/^Wishlist/, 'tab');
  await shopper.tap('Wish list');
  await expect(card(shopper, /Coffee/)).toHaveCount(0);
  expect([units(), kept(shopper)['Wish list']]).toEqual([[2], [specialCode('soldOut')]]);

  // A row that is still moving up into the gap does not follow the hand: a shopper swipes again.
  await expect(async () => {
    await shopper.drag(shopper.text(/Dumbbell/).first(), -300);
    const question = shopper.text('Are you sure you want to remove this item from "Wish list"?');
    await expect(question.first()).toBeVisible({ timeout: 3000 });
  }).toPass();
  await shopper.tap('Yes');
  await expect.poll(() => kept(shopper)).toEqual({ 'Wish list': [] });
});

test('lists that did not load come with a retry', async ({ shopper }) => {
  shopper.shop.shop.trouble.fail(400, 99, 'getAllWishLists');
  await openWishlist(shopper, { 'Wish list': [COFFEE] });
  await shopper.sees('Your wishlist did not load');
  await shopper.tap('Retry');
  await shopper.sees('Your wishlist did not load');
  shopper.shop.shop.trouble.heal();
  await shopper.tap('Retry');
  await shopper.sees('Create new list');
});

test('a retry that finds no lists says so', async ({ shopper }) => {
  shopper.shop.shop.trouble.fail(400, 99, 'getAllWishLists');
  await openWishlist(shopper, {});
  await shopper.sees('Your wishlist did not load');
  shopper.shop.shop.trouble.heal();
  await shopper.tap('Retry');
  await shopper.sees('Your wishlist is empty');
});

test('who has no list yet makes the first one', async ({ shopper }) => {
  await shopper.page.route(/getAllWishLists/, async (route) => {
    const lists = Object.keys(kept(shopper)).length;
    await (lists ? route.continue() : route.fulfill({ json: { allWishLists: [] } }));
  });
  await openWishlist(shopper, {});
  await shopper.tap('Create new list');
  await shopper.fill('Name of the list', 'Braai');
  await shopper.tap('Save');
  await expect.poll(() => kept(shopper)).toEqual({ Braai: [] });
});
