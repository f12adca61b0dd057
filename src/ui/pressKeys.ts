import type { TextProps } from 'react-native';

// What else links, choices and texts that take a press need for a keyboard. On a phone the toolkit sees to it.

export const linkKeys: object = {};

export function textKeys(_props: TextProps): object | undefined {
  return undefined;
}

export function letSpaceChoose(): void {}
