import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from './Text';
import { colours } from './theme';

interface IconButtonProps {
  icon?: ReactNode;
  /** The count bubble's text; no bubble while it is empty. */
  badge?: string;
  backgroundColor?: string;
  onPress?: () => void;
  /** What a screen reader says. */
  accessibilityLabel?: string;
}

export function IconButton({
  icon,
  badge = '',
  backgroundColor = '#f2f2f2',
  onPress,
  accessibilityLabel,
}: IconButtonProps) {
  return (
    <Pressable
      onPress={onPress}
      role="button"
      aria-label={accessibilityLabel}
      hitSlop={2}
      style={({ pressed }) => [styles.button, { backgroundColor }, pressed && styles.pressed]}
    >
      {icon}
      {badge !== '' && (
        <View style={styles.bubble}>
          <Text weight="700" style={styles.badge}>
            {badge}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 40, height: 40, borderRadius: 40, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.2 },
  bubble: {
    position: 'absolute',
    top: -3,
    right: -6,
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.link,
  },
  badge: { fontSize: 12, color: colours.surface },
});
