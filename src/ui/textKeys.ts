import type { TextProps } from 'react-native';

/** What else a text that takes a press needs. On a phone the toolkit sees to it. */
export function textKeys(_props: TextProps): object | undefined {
  return undefined;
}
