import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

/** A grey page on which white cards scroll. Where they hold only text, the column itself takes the keyboard's focus. */
export function CardColumn({ isTextOnly, children }: { isTextOnly?: boolean; children: ReactNode }) {
  return (
    <ScrollView tabIndex={isTextOnly ? 0 : undefined} style={styles.page} contentContainerStyle={styles.column}>
      {children}
    </ScrollView>
  );
}

/** Leads to a topic or a section. */
export function TitleCard({ icon, title, onPress }: { icon?: ReactNode; title: string; onPress: () => void }) {
  return (
    <Pressable
      onPress={onPress}
      role="button"
      style={({ pressed }) => [helpStyles.card, styles.row, pressed && styles.pressed]}
    >
      {icon}
      <Text weight="700" style={[helpStyles.text, styles.cardText]}>
        {title}
      </Text>
    </Pressable>
  );
}

export const helpStyles = StyleSheet.create({
  card: { padding: spacing.l, borderRadius: radii.m, backgroundColor: colours.surface },
  text: { fontSize: textSizes.body, lineHeight: 20, color: colours.text },
});

const styles = StyleSheet.create({
  page: { backgroundColor: colours.page },
  column: { gap: 10, padding: 20 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  cardText: { flex: 1 },
  pressed: { opacity: 0.6 },
});
