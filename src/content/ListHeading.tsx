import { StyleSheet, View } from 'react-native';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

export const HEADING_HEIGHT = 44;

interface ListHeadingProps {
  text?: string;
  /** Absent: there is no more to see. */
  onSeeAll?: () => void;
  paddingHorizontal?: number;
}

export function ListHeading({ text, onSeeAll, paddingHorizontal = 0 }: ListHeadingProps) {
  if (!text && !onSeeAll) return null;
  return (
    <View style={[styles.row, { paddingHorizontal }]}>
      <Text weight="700" numberOfLines={1} style={styles.text} role="heading">
        {text}
      </Text>
      {onSeeAll && (
        <Link
          onPress={onSeeAll}
          aria-label={text ? `See all: ${text}` : 'See all'}
          style={({ pressed }) => [styles.target, pressed && styles.pressed]}
        >
          <View style={styles.pill}>
            <Text weight="700" style={styles.seeAll}>
              See all
            </Text>
          </View>
        </Link>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    height: HEADING_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
  },
  text: { flex: 1, fontSize: 20, lineHeight: 26, color: colours.text },
  target: { height: 44, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  pill: { height: 28, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 14, backgroundColor: '#242424' },
  seeAll: { fontSize: 12, color: colours.surface },
});
