import type { KeyboardEvent } from 'react';
import type { TextProps } from 'react-native';

/** A browser gives a pressable text no keyboard: it joins the tab order, and Enter presses it. */
export function textKeys({ onPress, role, accessibilityRole }: TextProps): object | undefined {
  if (!onPress) return undefined;
  return {
    tabIndex: 0,
    role: role ?? accessibilityRole ?? 'button',
    onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
      if (event.key === 'Enter') event.currentTarget.click();
    },
  };
}
