import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';

interface PageNoticeProps {
  title: string;
  message: string;
  actions: { text: string; onPress: () => void }[];
}

/** Fills a page that has nothing else to show: what is the matter, and the ways on. */
export function PageNotice({ title, message, actions }: PageNoticeProps) {
  return (
    <View style={styles.page}>
      <Text weight="700" style={styles.title} accessibilityRole="header">
        {title}
      </Text>
      <Text style={styles.message}>{message}</Text>
      {actions.map(({ text, onPress }, index) => (
        <Pressable
          key={text}
          onPress={onPress}
          accessibilityRole="button"
          style={[styles.button, index === 0 ? styles.first : styles.other]}
        >
          <Text weight="700" style={styles.buttonText}>
            {text}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: spacing.xxl,
    gap: spacing.m,
    backgroundColor: colours.surface,
  },
  title: { fontSize: textSizes.heading, color: colours.text, textAlign: 'center' },
  message: { fontSize: textSizes.body, lineHeight: 21, color: colours.text, textAlign: 'center' },
  button: {
    width: 220,
    minHeight: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.round,
  },
  first: { backgroundColor: colours.primary, marginTop: spacing.m },
  other: { borderWidth: 1, borderColor: colours.text },
  buttonText: { fontSize: textSizes.title, color: colours.text },
});
