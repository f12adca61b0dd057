import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** In a browser a press would take the keyboard's focus from the field or dialog that has just got it. */
const KEEPS_FOCUS: object = { onMouseDown: (press: Event) => press.preventDefault() };

/** Keeps every press from what lies below, the menu at its foot too, while something that a tap opened is on its way. */
export function Shield({ children }: { children?: ReactNode }) {
  return (
    <View {...KEEPS_FOCUS} style={styles.shield}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  shield: {
    ...StyleSheet.absoluteFill,
    zIndex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    // Nobody sees it; but gestures on Android pass through what has no colour.
    backgroundColor: 'rgba(0, 0, 0, 0.01)',
  },
});
