import type { KeyboardEvent } from 'react';
import type { TextProps } from 'react-native';

/** The toolkit leaves Enter on a link to the browser, which follows only links that have an address. */
export const linkKeys: object = {
  onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
    if (event.key !== 'Enter' || event.repeat || event.target !== event.currentTarget) return;
    // The same stroke must not press what gets the focus next.
    event.preventDefault();
    event.currentTarget.click();
  },
};

/** A browser gives a pressable text no keyboard: it joins the tab order, and Enter presses it. */
export function textKeys({ onPress, role, accessibilityRole }: TextProps): object | undefined {
  if (!onPress) return undefined;
  return { tabIndex: 0, role: role ?? accessibilityRole ?? 'button', ...linkKeys };
}

const CHOICES = '[role=switch], [role=checkbox], [role=radio], [role=tab], [role=option]';

/** The toolkit lets Space press buttons only; on a choice it would scroll the page. */
export function letSpaceChoose(): void {
  document.addEventListener('keydown', (event) => {
    const { key, target, repeat } = event;
    if (key !== ' ' || !(target instanceof HTMLDivElement) || !target.matches(CHOICES)) return;
    event.preventDefault();
    if (!repeat) target.click();
  });
}
