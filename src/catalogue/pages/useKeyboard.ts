import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useComponentMount } from '@/platform/appHooks';

/** The height of the phone's keyboard; 0 while it is hidden. */
export function useKeyboard(): number {
  const [height, setHeight] = useState(0);
  useComponentMount(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => setHeight(endCoordinates.height)),
      Keyboard.addListener('keyboardDidHide', () => setHeight(0)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  });
  return height;
}
