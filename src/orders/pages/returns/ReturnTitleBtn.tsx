import { Pressable, StyleSheet } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, radii, textSizes } from '@/ui/theme';

export function ReturnTitleBtn({ title, active, onPress }: { title: string; active: boolean; onPress: () => void }) {
  return (
    <Pressable
      role="tab"
      aria-selected={active}
      hitSlop={2}
      onPress={onPress}
      style={[styles.pill, active && styles.active]}
    >
      <Text weight="700" style={[styles.title, active && styles.activeTitle]}>
        {title}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: { height: 40, justifyContent: 'center', paddingHorizontal: 10, borderRadius: radii.round },
  active: { backgroundColor: colours.link },
  title: { fontSize: textSizes.body, color: colours.text },
  activeTitle: { color: colours.surface },
});
