import { specialCode } from '../shop/range/specialCases';
import { pressOn } from './keys';
import { expect, test } from './support';

const COFFEE = `/p/${specialCode('onPromotion')}`;
const SHELF = '/c/GCC';
const LIST = '/search/?text=braai';

for (const [name, link, opener] of [
  ['Add to trolley', '/', /^Add to trolley: /],
  ['Menu', SHELF, 'Menu'],
  ['Search', '/', /^Search/],
  ['Filter', LIST, 'Filter'],
  ['Sort', LIST, 'Sort'],
  ['Picture', COFFEE, 'Picture 1 of 4'],
] as const) {
  test(`the dialog "${name}" takes the focus, keeps it, and gives it back on Escape`, async ({ shopper }) => {
    const { keyboard } = shopper.page;
    const dialog = shopper.control(name, 'dialog');
    const focusInside = dialog.and(shopper.page.locator(':focus-within'));
    await shopper.open(link);
    await pressOn(shopper, shopper.control(opener));
    await expect(focusInside).toBeVisible();
    await expect(dialog.getByRole('button').last()).toBeVisible();
    for (const key of [...Array<string>(5).fill('Shift+Tab'), ...Array<string>(12).fill('Tab')]) {
      await keyboard.press(key);
      await expect(focusInside).toHaveCount(1);
    }
    await keyboard.press('Escape');
    await expect(dialog).toHaveCount(0);
    await expect(shopper.control(opener).first()).toBeFocused();
  });
}

test('Space turns a switch', async ({ shopper }) => {
  const promotions = shopper.control('Show promos only', 'switch');
  await shopper.open(LIST);
  await pressOn(shopper, promotions, 'Space');
  await expect(promotions).toBeChecked();
});
