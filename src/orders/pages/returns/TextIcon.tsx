import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useTouchPress } from '@/ui/gestures/touchPress';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing } from '@/ui/theme';

const GLYPHS = { 'chevron-down': Icons.ChevronDown, calendar: Icons.CalendarDates, 'clock-o': Icons.Clock };

interface TextIconProps {
  /** What a screen reader says before the value. */
  label: string;
  value: string;
  icon: keyof typeof GLYPHS;
  onPress: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A field whose value is chosen elsewhere. */
export function TextIcon({ label, value, icon, onPress, disabled, style }: TextIconProps) {
  const press = useTouchPress(onPress);
  const Glyph = GLYPHS[icon];
  return (
    <Pressable
      {...press}
      role="button"
      aria-label={`${label}, ${value}`}
      hitSlop={1}
      disabled={disabled}
      style={[styles.box, style]}
    >
      <Text numberOfLines={1} style={styles.value}>
        {value}
      </Text>
      <Glyph width={icon === 'chevron-down' ? 12 : 18} color={colours.text} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: {
    height: 42,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: 10,
    borderRadius: radii.m,
    backgroundColor: '#F3F3F4',
  },
  value: { flex: 1, fontSize: 13, color: colours.text },
});
