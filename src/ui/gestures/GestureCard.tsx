import { useEffect, useRef, type ReactNode } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import ReanimatedSwipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { useDragIsNoPress } from './dragPress';
import { Text } from '../Text';
import { colours } from '../theme';

export interface GestureCardProps {
  children?: ReactNode;
  /** "Remove" or "Dismiss": what lies behind the row. */
  primaryActionText?: string;
  /** The action has been swiped open. The row stays open until its owner closes or removes it. */
  onPrimaryGesture?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  childrenContainerStyle?: StyleProp<ViewStyle>;
  primaryActionStyle?: StyleProp<ViewStyle>;
  /** True asks the row to close; it answers with `setResetSwipe`, in which the owner clears the flag. */
  resetSwipe?: boolean;
  setResetSwipe?: () => void;
}

/** A row with one action, which a swipe to the left uncovers and runs. */
export function GestureCard({
  children,
  primaryActionText,
  onPrimaryGesture,
  containerStyle,
  childrenContainerStyle,
  primaryActionStyle,
  resetSwipe = false,
  setResetSwipe,
}: GestureCardProps) {
  const row = useRef<SwipeableMethods>(null);
  const card = useRef<View>(null);
  useDragIsNoPress(card);

  useEffect(() => {
    if (!resetSwipe || !setResetSwipe) return;
    row.current?.close();
    setResetSwipe();
  }, [resetSwipe, setResetSwipe]);

  return (
    <View ref={card}>
      <ReanimatedSwipeable
        ref={row}
        containerStyle={containerStyle}
        childrenContainerStyle={childrenContainerStyle}
        onSwipeableOpen={onPrimaryGesture}
        renderRightActions={() => (
          <View style={[styles.panel, primaryActionStyle]} aria-hidden>
            <Text weight="700" style={styles.action}>
              {primaryActionText}
            </Text>
          </View>
        )}
      >
        {children}
      </ReanimatedSwipeable>
      {primaryActionText && (
        <Pressable
          onPress={() => row.current?.openRight()}
          role="button"
          aria-label={primaryActionText}
          style={(state) => [styles.shortcut, 'focused' in state && state.focused ? styles.focused : styles.unseen]}
        >
          <Text weight="700" style={styles.action}>
            {primaryActionText}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    width: '100%',
    alignItems: 'flex-end',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 6,
    backgroundColor: colours.error,
  },
  action: { fontSize: 13, color: colours.surface },
  // The swipe's counterpart for a keyboard, which sees it once it is there, and for a screen reader.
  shortcut: { position: 'absolute', top: 0, right: 0, justifyContent: 'center', overflow: 'hidden' },
  focused: { bottom: 0, paddingHorizontal: 14, borderRadius: 6, backgroundColor: colours.error },
  unseen: { width: 1, height: 1 },
});
