import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, radii, TOUCH_TARGET } from '@/ui/theme';

interface YesNoSwitchProps {
  /** What it switches, for who hears it. */
  name: string;
  on: boolean;
  /** Shows a spinner and takes no press, but keeps a keyboard's focus. */
  busy: boolean;
  onPress?: () => void;
}

export function YesNoSwitch({ name, on, busy, onPress }: YesNoSwitchProps) {
  return (
    <Pressable
      onPress={onPress}
      disabled={busy}
      role="switch"
      aria-label={name}
      aria-checked={on}
      aria-busy={busy}
      style={styles.target}
    >
      {busy ? (
        <ActivityIndicator size="small" color={colours.text} />
      ) : (
        <View style={styles.track} aria-hidden>
          <View style={styles.strip}>
            <Text weight="700" style={styles.behind}>
              NO
            </Text>
            <Text weight="700" style={styles.behind}>
              YES
            </Text>
          </View>
          <View style={[styles.knob, on ? styles.on : styles.off]}>
            <Text weight="700" style={styles.answer}>
              {on ? 'YES' : 'NO'}
            </Text>
          </View>
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  target: { width: 64, height: TOUCH_TARGET, justifyContent: 'center' },
  track: {
    height: 30,
    borderWidth: 1,
    borderColor: colours.border,
    borderRadius: radii.m,
    backgroundColor: colours.surface,
  },
  strip: { position: 'absolute', top: 5, left: 4, width: 51, flexDirection: 'row', justifyContent: 'space-between' },
  behind: { fontSize: 10, lineHeight: 18, color: '#9D9D9D' },
  knob: {
    position: 'absolute',
    top: 1,
    width: 27,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
  },
  on: { left: 30, backgroundColor: colours.selected },
  off: { left: 1, backgroundColor: '#ACB7C3' },
  answer: { fontSize: 10, color: colours.surface },
});
