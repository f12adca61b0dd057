import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

interface PageNoticeProps {
  title: string;
  message: string;
  actions: { text: string; onPress: () => void }[];
}

/** Fills a page that has nothing else to show: what is the matter, and the ways on. */
export function PageNotice({ title, message, actions }: PageNoticeProps) {
  return (
    <View style={styles.page}>
      <Text weight="700" style={styles.title} role="heading">
        {title}
      </Text>
      <Text style={styles.message}>{message}</Text>
      {actions.map(({ text, onPress }, index) => (
        <Button
          key={text}
          text={text}
          onPress={onPress}
          look={index === 0 ? 'filled' : 'outlined'}
          style={[styles.button, index === 0 && styles.first]}
        />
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
  button: { width: 220, borderRadius: radii.round },
  first: { marginTop: spacing.m },
});
