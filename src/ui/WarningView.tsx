import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from './Text';
import { colours, radii } from './theme';

export interface WarningViewProps {
  text?: string;
  buttonText?: string;
  action?: () => void;
}

/** Something to know, and the one thing to do about it. */
export function WarningView({ text, buttonText, action }: WarningViewProps) {
  return (
    <View style={styles.box}>
      <Text style={styles.text}>{text}</Text>
      <Pressable
        onPress={action}
        hitSlop={4}
        role="button"
        aria-label={buttonText}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <Text style={styles.caption}>{buttonText}</Text>
      </Pressable>
    </View>
  );
}

export default WarningView;

const styles = StyleSheet.create({
  box: { borderWidth: 1, borderStyle: 'dashed', borderColor: colours.text, borderRadius: 10, opacity: 0.9 },
  text: { padding: 10, fontSize: 14, lineHeight: 20, color: '#0F0F0F' },
  button: {
    width: 210,
    height: 40,
    marginLeft: 10,
    marginVertical: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.m,
    backgroundColor: colours.text,
  },
  pressed: { opacity: 0.7 },
  caption: { fontSize: 14, lineHeight: 23, letterSpacing: 0.042, textAlign: 'center', color: colours.surface },
});
