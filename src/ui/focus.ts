import type { RefObject } from 'react';
import type { View } from 'react-native';

// A phone moves its screen reader's focus by itself.

export function letBusyButtonsKeepFocus(): void {}

export function showWhatTabReaches(): void {}

export function useFocusReturn(_isOpen: boolean): void {}

export function useFocusHandedOn(_control: RefObject<View | null>): void {}

export function useHeldFocus(
  _layer: RefObject<View | null>,
  _overlay: { name: string; isOpen: boolean; onEscape: () => void },
): object | undefined {
  return undefined;
}
