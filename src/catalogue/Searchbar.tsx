import { useContext } from 'react';
import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { radii, textSizes } from '@/ui/theme';
import { SearchContext } from './SearchContext';

interface SearchbarProps {
  mode?: 'default' | 'compact';
  /** Laid over the pill's own style. */
  styles?: StyleProp<ViewStyle>;
  onPress?: () => void;
  navigation?: unknown;
}

/** The search pill with what was last searched for. */
export function Searchbar({ mode = 'default', styles: style, onPress }: SearchbarProps) {
  const { searchTerm } = useContext(SearchContext);
  return (
    <Pressable role="button" aria-label="Search" onPress={onPress} style={[styles.pill, style]}>
      <Icons.Search width={16} height={16} color="#4d4d4d" />
      {mode === 'default' && (
        <Text style={styles.term} numberOfLines={1}>
          {searchTerm || 'Start your search'}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    flex: 1,
    minHeight: 35,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: radii.round,
    backgroundColor: '#EDEFF2',
  },
  term: { flexShrink: 1, fontSize: textSizes.body, color: '#4d4d4d' },
});
