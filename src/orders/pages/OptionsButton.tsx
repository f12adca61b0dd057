import { Pressable, StyleSheet } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { TOUCH_TARGET } from '@/ui/theme';

/** The three dots in the corner of an order's card. */
export function OptionsButton({ onPress }: { onPress: () => void }) {
  return (
    <Pressable role="button" aria-label="Order options" onPress={onPress} style={styles.button}>
      <Icons.MoreAlt width={24} height={24} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: TOUCH_TARGET, height: TOUCH_TARGET, margin: -10, alignItems: 'center', justifyContent: 'center' },
});
