import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Keyboard, type KeyboardEvent, View, type ViewProps } from 'react-native';

/**
 * Keeps its content above the keyboard; it must fill its place (`flex: 1`). The toolkit's own view for this takes its
 * parent's top for the screen's, and so falls short by the bars above a page.
 */
export function KeyboardRoom({ style, ...props }: Omit<ViewProps, 'onLayout'>) {
  const room = useRef<View>(null);
  const [foot, setFoot] = useState(0);
  const keyboardTop = useKeyboardTop();
  const measure = () => room.current?.measure((_x, _y, _width, height, _left, top) => setFoot(top + height));
  // A room around this one may have lifted it, which is no new layout to this one.
  useLayoutEffect(() => {
    if (keyboardTop) measure();
  }, [keyboardTop]);

  const covered = keyboardTop ? foot - keyboardTop : 0;
  return <View {...props} ref={room} onLayout={measure} style={[style, covered > 0 && { paddingBottom: covered }]} />;
}

/** Where on the screen the keyboard begins, while there is one. */
function useKeyboardTop() {
  const [top, setTop] = useState(() => (Keyboard.isVisible() ? Keyboard.metrics()?.screenY : undefined));
  useEffect(() => {
    const show = ({ endCoordinates }: KeyboardEvent) => setTop(endCoordinates.screenY);
    const hide = () => setTop(undefined);
    // Only iOS tells beforehand.
    const listeners = [
      Keyboard.addListener('keyboardWillShow', show),
      Keyboard.addListener('keyboardDidShow', show),
      Keyboard.addListener('keyboardWillHide', hide),
      Keyboard.addListener('keyboardDidHide', hide),
    ];
    return () => listeners.forEach((listener) => listener.remove());
  }, []);
  return top;
}
