import { Pressable, StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { colours, textSizes, TOUCH_TARGET } from '@/ui/theme';

interface RecentSearchProps {
  searches: readonly string[];
  /** How many letters of each the shopper has typed. */
  typedLength: number;
  onPress: (text: string) => void;
  onDelete: (text: string) => void;
}

/** The shopper's last searches. */
export function RecentSearch({ searches, typedLength, onPress, onDelete }: RecentSearchProps) {
  return (
    <View style={styles.box}>
      <Text weight="700" role="heading" style={styles.title}>
        Recently searched
      </Text>
      {searches.map((text, index) => (
        <View key={text} style={[styles.row, index > 0 && styles.line]}>
          <Link onPress={() => onPress(text)} style={styles.search}>
            <Icons.History width={16} height={16} color="#4d4d4d" />
            <Text numberOfLines={1} style={styles.text}>
              <Text weight="700">{text.slice(0, typedLength)}</Text>
              {text.slice(typedLength)}
            </Text>
          </Link>
          <Pressable role="button" aria-label={`Forget "${text}"`} onPress={() => onDelete(text)} style={styles.delete}>
            <Icons.CloseNew width={16} height={16} color="#4d4d4d" />
          </Pressable>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { paddingTop: 20 },
  title: { marginBottom: 4, fontSize: textSizes.body, color: colours.text },
  row: { flexDirection: 'row', alignItems: 'center' },
  line: { borderTopWidth: 1, borderTopColor: colours.border },
  search: { flex: 1, minHeight: TOUCH_TARGET, flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flexShrink: 1, fontSize: textSizes.body, color: colours.text },
  delete: { width: TOUCH_TARGET, height: TOUCH_TARGET, alignItems: 'center', justifyContent: 'center' },
});
