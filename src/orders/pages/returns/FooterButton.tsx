import { ActivityIndicator, Pressable, type PressableProps, StyleSheet } from 'react-native';
import { useAppSize } from '@/ui/appSize';
import { Text } from '@/ui/Text';
import { colours, NARROW, radii, spacing, textSizes } from '@/ui/theme';

interface FooterButtonProps extends Pick<PressableProps, 'onPress' | 'onPressIn'> {
  text: string;
  /** Yellow. It stays so while it is off for a moment, or it would blink at every change. */
  isReady: boolean;
  disabled: boolean;
  busy?: boolean;
}

/** The way on, below a page of the returns. */
export function FooterButton({ text, isReady, busy = false, ...press }: FooterButtonProps) {
  const isNarrow = useAppSize().width < NARROW;
  return (
    <Pressable
      {...press}
      role="button"
      aria-label={text}
      aria-busy={busy}
      style={({ pressed }) => [styles.button, isReady && styles.ready, pressed && styles.pressed]}
    >
      {busy ? (
        <ActivityIndicator color={colours.text} />
      ) : (
        <Text weight="700" style={[styles.text, isNarrow && styles.small, isReady && styles.readyText]}>
          {text}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flex: 1,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.s,
    borderRadius: radii.round,
    backgroundColor: '#E8EAEE',
  },
  ready: { backgroundColor: colours.primary },
  pressed: { opacity: 0.6 },
  text: { fontSize: textSizes.title, textAlign: 'center', color: colours.textMuted },
  small: { fontSize: textSizes.body },
  readyText: { color: colours.text },
});
