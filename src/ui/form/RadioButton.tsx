import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { colours } from '../theme';

export interface RadioButtonProps {
  /** Drawn before the mark. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  active?: boolean;
  /** Laid over the filled mark. */
  radioActiveStyle?: StyleProp<ViewStyle>;
  /** Asks for the opposite of `active`; only the owner changes it. */
  onPress?: (next: boolean) => void;
  /** What a screen reader says, when the children don't. */
  accessibilityLabel?: string;
}

export function RadioButton({
  children,
  style,
  active = false,
  radioActiveStyle,
  onPress,
  accessibilityLabel,
}: RadioButtonProps) {
  return (
    <Pressable
      onPress={() => onPress?.(!active)}
      hitSlop={12}
      role="radio"
      aria-checked={active}
      aria-label={accessibilityLabel}
      style={[styles.row, style]}
    >
      {children}
      <View style={[styles.mark, active ? [styles.filled, radioActiveStyle] : styles.empty]} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between' },
  mark: { width: 20, height: 20, borderRadius: 20 },
  filled: { backgroundColor: colours.selected },
  empty: { borderWidth: 1, borderColor: '#AAAAAA' },
});
