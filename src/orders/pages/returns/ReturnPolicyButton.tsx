import { Pressable, StyleSheet } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { colours, radii } from '@/ui/theme';

export function ReturnPolicyButton({ onPress, disabled }: { onPress: () => void; disabled?: boolean }) {
  return (
    <Pressable
      role="button"
      aria-label="Return policy"
      hitSlop={2}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Icons.Notes width={24} height={24} color={colours.text} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.round,
    backgroundColor: '#EDEFF2',
  },
  pressed: { opacity: 0.6 },
});
