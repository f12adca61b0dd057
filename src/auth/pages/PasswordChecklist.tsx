/*
 * Renders a fixed list of password requirements as bullets; it takes no input and doesn't change
 * as the shopper types.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, textSizes } from '@/ui/theme';

/**
 * Each text doubles as its row's React key, so no two may be equal. The checks themselves are in
 * the form's validation rules, and a change there needs one here.
 */
const RULES = [
  'Must have 8-100 characters',
  'Must have no spaces',
  'Must include both lower and uppercase letters',
  'Must include at least one number or special character',
  'Must match confirm password field',
];

/** What a new password needs, always in sight. */
export function PasswordChecklist() {
  return (
    <View>
      <Text weight="700" style={styles.line}>
        Password must contain:
      </Text>
      {RULES.map((rule) => (
        <View key={rule} style={styles.rule}>
          <Text style={styles.line}>•</Text>
          <Text style={[styles.line, styles.text]}>{rule}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { fontSize: textSizes.body, lineHeight: 21, color: colours.text },
  rule: { flexDirection: 'row', gap: 8, paddingLeft: 4 },
  text: { flex: 1 },
});
