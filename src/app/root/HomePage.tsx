import { ScrollView, StyleSheet } from 'react-native';
import { navigate } from '@/app/services/navigation';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes } from '@/ui/theme';
import { UNBUILT } from './unbuiltRoutes';

/** Leads to every page until the shop window stands here. */
export function HomePage() {
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <Text weight="700" style={styles.title} role="heading">
        Telvo
      </Text>
      {UNBUILT.map((name) => (
        <Button key={name} look="text" text={name} onPress={() => navigate(name)} />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { padding: spacing.xl, gap: spacing.s },
  title: { fontSize: textSizes.display, color: colours.text },
});
