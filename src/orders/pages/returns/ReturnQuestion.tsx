import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, radii, TOUCH_TARGET } from '@/ui/theme';

interface ReturnQuestionProps {
  text: string;
  isTrue: boolean;
  /** The answer is being saved. */
  busy: boolean;
  disabled: boolean;
  onChange: (answer: boolean) => void;
}

/** A yes/no question. The whole row is its switch. */
export function ReturnQuestion({ text, isTrue, busy, disabled, onChange }: ReturnQuestionProps) {
  return (
    <Pressable
      role="switch"
      disabled={disabled || busy}
      onPress={() => onChange(!isTrue)}
      aria-label={text}
      aria-checked={isTrue}
      aria-busy={busy}
      style={styles.box}
    >
      <Text style={styles.text}>{text}</Text>
      {busy ? (
        <ActivityIndicator color={colours.selected} style={styles.slot} />
      ) : (
        <View style={[styles.slot, styles.pill]}>
          <Word word="NO" chip={isTrue ? undefined : colours.textMuted} />
          <Word word="YES" chip={isTrue ? colours.selected : undefined} />
        </View>
      )}
    </Pressable>
  );
}

function Word({ word, chip }: { word: string; chip?: string }) {
  return (
    <View style={[styles.chip, { backgroundColor: chip }]}>
      <Text weight="700" style={[styles.word, chip !== undefined && styles.chosen]}>
        {word}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    minHeight: TOUCH_TARGET,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: radii.s,
    backgroundColor: '#EAEDF5',
  },
  text: { flex: 1, fontSize: 13, color: colours.text },
  slot: { width: 51, height: 20 },
  pill: { flexDirection: 'row', borderRadius: radii.round, backgroundColor: colours.surface },
  chip: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: radii.round },
  word: { fontSize: 10, color: colours.textMuted },
  chosen: { color: colours.surface },
});
