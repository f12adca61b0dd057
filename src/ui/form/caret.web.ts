import type { TextInputChangeEvent } from 'react-native';

/** Where the app keeps another text than was typed, a browser throws the caret to the end, and the next key hits there. */
export function keepCaret({ target }: TextInputChangeEvent, text: string): void {
  const input = target as unknown as HTMLInputElement;
  if (input.value === text) return;
  const place = text.length - (input.value.length - (input.selectionEnd ?? 0));
  input.value = text;
  input.setSelectionRange(place, place);
}
