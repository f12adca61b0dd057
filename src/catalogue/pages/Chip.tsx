import { type ReactNode, useRef } from 'react';
import { Pressable, StyleSheet, type View } from 'react-native';
import { useFocusHandedOn } from '@/ui/focus';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

interface ChipProps {
  text: string;
  onPress: () => void;
  /** Filled: the value is chosen. */
  isSelected?: boolean;
  /** After the text. */
  icon?: ReactNode;
  /** What a screen reader says in place of the text. */
  label?: string;
}

/** Its press may take it away. In a row, its place is its key: the one that moves up then keeps the focus. */
export function Chip({ text, onPress, isSelected = false, icon, label = text }: ChipProps) {
  const chip = useRef<View>(null);
  useFocusHandedOn(chip);
  return (
    <Pressable
      ref={chip}
      role="button"
      aria-label={label}
      aria-pressed={isSelected}
      onPress={onPress}
      hitSlop={4}
      style={({ pressed }) => [styles.chip, isSelected && styles.selected, pressed && styles.pressed]}
    >
      <Text style={[styles.text, isSelected && styles.selectedText]} numberOfLines={1}>
        {text}
      </Text>
      {icon}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    height: 36,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: colours.border,
    backgroundColor: colours.surface,
  },
  selected: { backgroundColor: colours.link, borderColor: colours.link },
  pressed: { opacity: 0.6 },
  text: { flexShrink: 1, fontSize: 13, color: colours.text },
  selectedText: { color: colours.surface },
});
