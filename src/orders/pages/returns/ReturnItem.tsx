import { Pressable, StyleSheet, View } from 'react-native';
import { useFlag } from '@/platform/useFlag';
import { colours, radii, spacing } from '@/ui/theme';
import type { ReturnOrderItem } from '../../returnRecords';
import { Chip, ReturnedProduct } from './ReturnedProduct';

interface ReturnItemProps extends ReturnOrderItem {
  onStateChange: (state: boolean) => void;
}

/** A line to be ticked, or with the reason why it can't be. */
export function ReturnItem({ nonReturnable, state, onStateChange, ...product }: ReturnItemProps) {
  const isPale = useFlag('isLogAReturnChangesEnabled');
  if (nonReturnable) {
    const { reason, color = colours.error } = nonReturnable;
    const chip = reason ? <Chip text={reason} color={color} /> : undefined;
    return (
      <View style={styles.row}>
        <ReturnedProduct product={product} nameLines={3} isPale={isPale} below={chip} />
      </View>
    );
  }
  return (
    <Pressable role="checkbox" onPress={() => onStateChange(!state)} aria-checked={state} style={styles.row}>
      <ReturnedProduct product={product} nameLines={3} />
      <View style={[styles.mark, state ? styles.ticked : styles.empty]} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingVertical: spacing.m,
    borderBottomWidth: 1,
    borderColor: '#E8EAEE',
  },
  mark: { width: 20, height: 20, borderRadius: radii.round },
  ticked: { backgroundColor: colours.selected },
  empty: { borderWidth: 1, borderColor: '#AAAAAA' },
});
