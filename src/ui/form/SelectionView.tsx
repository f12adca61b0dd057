import { Pressable, StyleSheet, View } from 'react-native';
import { Icons } from '../icons/Icons';
import { Text } from '../Text';
import { colours, radii } from '../theme';

export interface SelectionViewProps<Id> {
  text?: string;
  /** Drawn as chosen. */
  iconSelected?: boolean;
  id?: Id;
  completion?: (id: Id) => void;
}

/** One choice of several, on its own panel. */
export function SelectionView<Id = string>({ text, iconSelected = false, id, completion }: SelectionViewProps<Id>) {
  const Mark = iconSelected ? Icons.RadioSelected : Icons.RadioUnselected;
  return (
    <Pressable
      onPress={() => completion?.(id as Id)}
      role="radio"
      aria-checked={iconSelected}
      aria-label={text}
      style={styles.panel}
    >
      <View style={styles.row}>
        <Mark width={20} height={20} />
        <Text weight="700" style={styles.text}>
          {text}
        </Text>
      </View>
    </Pressable>
  );
}

export default SelectionView;

const styles = StyleSheet.create({
  panel: { width: '100%', marginBottom: 10, borderRadius: radii.m, backgroundColor: '#F2F2F3', opacity: 0.9 },
  row: { flexDirection: 'row', alignItems: 'center', padding: 10 },
  text: { flexShrink: 1, padding: 10, fontSize: 14, lineHeight: 22.5, letterSpacing: 0.042, color: colours.text },
});
