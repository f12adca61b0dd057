import { StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import type { GroupType } from './orderRules';

interface TrackingListProps {
  text: string;
  index: number;
  progress?: string;
  /** The key of the step at which the goods are, and that of this one. */
  active?: string;
  item?: string;
  type: GroupType;
}

const FIRST_ICONS = [Icons.Clipboard, Icons.Stopwatch, Icons.CalendarNext];
const ICONS = {
  Delivery: [...FIRST_ICONS, Icons.PinAlt, Icons.Attribution, Icons.Smile],
  'Store pickup': [...FIRST_ICONS, Icons.Collection, Icons.Smile],
};

/** One step on the goods' way. */
export function TrackingList({ text, index, progress, active, item, type }: TrackingListProps) {
  const Picture = ICONS[type][index];
  const isLast = index === ICONS[type].length - 1;
  const isCurrent = !!item && item === active;
  const spoken = [text, progress, isCurrent && 'current step'].filter(Boolean).join(', ');
  return (
    <View accessible role="listitem" aria-label={spoken} style={[styles.row, !isLast && styles.apart]}>
      <View style={styles.icon}>{Picture && <Picture width={24} height={24} />}</View>
      {!isLast && <View style={styles.connector} />}
      <View style={[styles.label, isCurrent && styles.current]}>
        <Text weight="700" style={[styles.text, isCurrent && styles.white]}>
          {text}
        </Text>
        {!!progress && <Text style={[styles.progress, isCurrent && styles.white]}>{progress}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  apart: { paddingBottom: 20 },
  icon: { width: 24 },
  connector: { position: 'absolute', left: 11, top: 50, width: 2, height: 31, backgroundColor: '#E0E0E0' },
  label: { flex: 1, height: 56, justifyContent: 'center', paddingHorizontal: spacing.m, borderRadius: radii.m },
  current: { backgroundColor: colours.selected },
  text: { fontSize: textSizes.body, color: colours.text },
  progress: { fontSize: textSizes.small, color: colours.text },
  white: { color: colours.surface },
});
