import type { TextInputChangeEvent } from 'react-native';

/** A phone does so by itself. */
export function keepCaret(_event: TextInputChangeEvent, _text: string): void {}
