import { TEST_PASSWORD } from '../shop/accounts';
import { specialCode } from '../shop/range/specialCases';
import { barriersOn } from './axe';
import { pressOn, tabTo } from './keys';
import { cardPage, fillTrolley } from './ordering';
import { SCREENS } from './screens';
import { expect, test } from './support';

const COFFEE = `/p/${specialCode('onPromotion')}`;
const SHELF = '/c/GCC';
const LIST = '/search/?text=braai';

test('from a search to the card page by keyboard alone', async ({ shopper }) => {
  test.slow();
  const { keyboard } = shopper.page;
  const press = (...control: Parameters<typeof shopper.control>) => pressOn(shopper, shopper.control(...control));
  const pressBehind = (name: string | RegExp) => pressOn(shopper, shopper.control(name), { tab: 'Shift+Tab' });
  await shopper.open();
  await press(/^Search/);
  await expect(shopper.control('Search', 'textbox')).toBeFocused();
  await keyboard.type('kettlewood\n');
  await shopper.sees('Search results');
  await press(/Instant Coffee.*, R \d/, 'link');
  await press(/^Add, R/);
  await shopper.sees('Added to trolley');

  await pressBehind('Back');
  await press('Home', 'tab');
  await press('Sign in', 'link');
  await press('Sign in');
  await tabTo(shopper, shopper.control('Email', 'textbox'));
  await keyboard.type('shopper@telvo.example');
  await keyboard.press('Tab');
  await expect(shopper.control('Continue')).toBeFocused();
  await keyboard.press('Enter');
  await expect(shopper.control('Sign in')).toBeFocused();
  await tabTo(shopper, shopper.control('Password', 'textbox'), 'Shift+Tab');
  await keyboard.type(`${TEST_PASSWORD}\n`);

  await expect(shopper.control('Profile', 'link')).toBeVisible();
  await expect(shopper.control(/^Trolley/, 'tab')).toHaveAccessibleName('Trolley 1');
  await press('Trolley', 'tab');
  await pressBehind(/^Checkout R/);
  await press(/^Place order/);
  await press('Credit & Debit Card');
  await tabTo(shopper, cardPage(shopper).getByRole('button', { name: 'Approve', exact: true }));
});

for (const [name, steps] of Object.entries(SCREENS)) {
  test(`no barriers: ${name}`, async ({ shopper }) => {
    for (const step of steps) await step(shopper);
    // What is still fading in has other colours.
    await expect.poll(() => barriersOn(shopper.page), { timeout: 30_000 }).toEqual([]);
  });
}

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

test('a filter chip that goes hands the focus on, and the closed filter gives it back', async ({ shopper }) => {
  await shopper.open('/c/GBA');
  await pressOn(shopper, shopper.control('Filter'));
  await pressOn(shopper, shopper.control('Blitswas'));
  await expect(shopper.control('In stock')).toBeFocused();
  await pressOn(shopper, shopper.control(/^Apply \(/));
  await expect(shopper.control('Filter')).toBeFocused();
  await pressOn(shopper, shopper.control('Remove Blitswas'), { tab: 'Shift+Tab' });
  await expect(shopper.control('Trolley')).toBeFocused();
});

test('Escape closes a modal that is still fading in', async ({ shopper, page }) => {
  await shopper.open();
  await page.addStyleTag({ content: 'div:has([aria-modal=true]) { animation-duration: 60s !important }' });
  await shopper.tap(/^Search/);
  await expect(shopper.control('Search', 'textbox')).toBeFocused();
  await page.keyboard.press('Escape');
  await page.addStyleTag({ content: 'div:has([aria-modal=true]) { animation-duration: 1ms !important }' });
  await expect(shopper.control('Search', 'textbox')).toHaveCount(0);
});

test('a button that is off while it saves keeps the focus', async ({ shopper }) => {
  fillTrolley(shopper);
  await shopper.isSignedIn();
  await shopper.open();
  await shopper.tap(/^Trolley/, 'tab');
  const more = shopper.control('Increase quantity');
  await tabTo(shopper, more);
  shopper.shop.shop.trouble.delayMs = 300;
  await shopper.page.keyboard.press('Enter');
  await expect(more).toBeDisabled();
  await expect(more).toBeFocused();
  await expect(more).toBeEnabled();
  await expect(more).toBeFocused();
});

test("Tab scrolls clear of a product's footer", async ({ shopper }) => {
  await shopper.open(COFFEE);
  const policy = shopper.control('Return policy', 'link');
  await tabTo(shopper, policy);
  const isSeen = (control: HTMLElement) => {
    const { left, bottom } = control.getBoundingClientRect();
    return control.contains(document.elementFromPoint(left + 5, bottom - 2));
  };
  await expect.poll(() => policy.evaluate(isSeen)).toBe(true);
});

test('Space turns a switch', async ({ shopper }) => {
  const promotions = shopper.control('Show promos only', 'switch');
  await shopper.open(LIST);
  await pressOn(shopper, promotions, { key: 'Space' });
  await expect(promotions).toBeChecked();
});
