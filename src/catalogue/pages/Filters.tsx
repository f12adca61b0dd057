import type { ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

interface FiltersProps {
  /** The groups of values, in order. */
  renderFilters: ReactElement[];
  isLoadingInitialProducts: boolean;
  /** Unknown while they are counted. */
  totalResults: number | undefined;
  applyFilter: () => void;
  cancelFilter: () => void;
}

const MOST_TOLD = 999;

function applyText(total: number | undefined): string {
  if (total === undefined) return 'Apply';
  return `Apply (${total > MOST_TOLD ? `${MOST_TOLD}+` : total} ${total === 1 ? 'item' : 'items'})`;
}

export function Filters({
  renderFilters,
  isLoadingInitialProducts,
  totalResults,
  applyFilter,
  cancelFilter,
}: FiltersProps) {
  return (
    <View style={styles.panel}>
      <FlatList
        data={renderFilters}
        keyExtractor={({ key }) => String(key)}
        renderItem={({ item }) => item}
        ListHeaderComponent={
          <Text weight="700" role="heading" style={styles.title}>
            Filter
          </Text>
        }
        maxToRenderPerBatch={5}
        windowSize={5}
        removeClippedSubviews
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={styles.groups}
      />
      <View style={styles.bar}>
        <Button text="Cancel" look="outlined" onPress={cancelFilter} style={[styles.button, styles.cancel]} />
        <Button
          text={applyText(totalResults)}
          busy={isLoadingInitialProducts}
          onPress={applyFilter}
          style={[styles.button, styles.apply]}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { flex: 1 },
  list: { flex: 1 },
  groups: { paddingHorizontal: 20, paddingBottom: spacing.l, gap: spacing.xl },
  title: { fontSize: textSizes.heading, color: colours.text },
  bar: {
    flexDirection: 'row',
    gap: spacing.s,
    paddingHorizontal: 20,
    paddingVertical: spacing.m,
    borderTopWidth: 1,
    borderTopColor: colours.border,
  },
  button: { borderRadius: radii.round },
  cancel: { flex: 1 },
  apply: { flex: 2 },
});
