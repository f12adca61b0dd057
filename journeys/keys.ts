import type { Locator } from '@playwright/test';
import { expect, type Shopper } from './support';

/** More than anybody would press on one screen. */
const MOST_TABS = 80;

const hasFocus = (control: Locator) => control.evaluate((element) => element.matches(':focus'));

/** Presses Tab, or Shift+Tab, until the first of these controls has the focus. */
export async function tabTo({ page }: Shopper, controls: Locator, tab = 'Tab'): Promise<void> {
  const control = controls.first();
  await expect(control).toBeEnabled();
  for (let tabs = 0; tabs < MOST_TABS && !(await hasFocus(control)); tabs++) await page.keyboard.press(tab);
  await expect(control).toBeFocused();
}

/** Reaches a control by Tab and presses a key on it. */
export async function pressOn(shopper: Shopper, control: Locator, { key = 'Enter', tab = 'Tab' } = {}): Promise<void> {
  await tabTo(shopper, control, tab);
  await shopper.page.keyboard.press(key);
}
