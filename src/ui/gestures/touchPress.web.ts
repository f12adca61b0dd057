import type { PressableProps } from 'react-native';

/** A browser waits for the click: it would give it to whatever the touch had opened under the finger. */
export function useTouchPress(act: () => void): Pick<PressableProps, 'onPressIn' | 'onPress'> {
  return { onPress: () => act() };
}
