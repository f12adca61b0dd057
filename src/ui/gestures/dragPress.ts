import type { RefObject } from 'react';
import type { View } from 'react-native';

/** A phone takes the touch from what is dragged, so that it is no press. */
export function useDragIsNoPress(_dragged: RefObject<View | null>): void {}
