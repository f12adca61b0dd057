import { ActivityIndicator, Pressable, StyleSheet, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { colours, textSizes, TOUCH_TARGET } from './theme';
import { Text } from './Text';

export interface ButtonProps {
  text?: string;
  onPress?: () => void;
  /** Filled with the brand yellow, outlined, or a blue text alone. */
  look?: 'filled' | 'outlined' | 'text';
  disabled?: boolean;
  /** Shows a spinner in place of the text, and takes no press. */
  busy?: boolean;
  /** Size, corners and place: they differ from screen to screen. */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

export function Button({
  text,
  onPress,
  look = 'filled',
  disabled = false,
  busy = false,
  style,
  textStyle,
}: ButtonProps) {
  const isOff = disabled || busy;
  return (
    <Pressable
      onPress={onPress}
      disabled={isOff}
      role="button"
      aria-label={text}
      aria-busy={busy}
      aria-disabled={isOff}
      style={({ pressed }) => [
        styles.button,
        styles[look],
        style,
        isOff && look !== 'text' && styles.off,
        pressed && styles.pressed,
      ]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={colours.text} />
      ) : (
        <Text weight="700" style={[styles.caption, look === 'text' && styles.link, textStyle]}>
          {text}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: TOUCH_TARGET, alignItems: 'center', justifyContent: 'center' },
  filled: { backgroundColor: colours.primary },
  outlined: { borderWidth: 1, borderColor: colours.text },
  text: {},
  off: { backgroundColor: '#e8eaee', borderColor: '#e8eaee' },
  pressed: { opacity: 0.6 },
  caption: { fontSize: textSizes.title, color: colours.text, textAlign: 'center' },
  link: { color: colours.link },
});
