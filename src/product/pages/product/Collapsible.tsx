import { type ReactNode, useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, TOUCH_TARGET } from '@/ui/theme';

/** The most that a section shows. */
const OPEN_HEIGHT = 2500;
const DURATION_MS = 200;

interface SectionHeaderProps {
  title: string;
  isOpen: boolean;
  onPress: () => void;
}

export function SectionHeader({ title, isOpen, onPress }: SectionHeaderProps) {
  const Chevron = isOpen ? Icons.ChevronUp : Icons.ChevronDown;
  return (
    <Pressable onPress={onPress} role="button" aria-expanded={isOpen} style={styles.header}>
      <Text weight="700" style={styles.title}>
        {title}
      </Text>
      <Chevron width={14} color={colours.text} />
    </Pressable>
  );
}

interface CollapsibleProps {
  isOpen: boolean;
  /** Above the content while it is open. */
  gap?: number;
  children?: ReactNode;
}

/** The body of a section, which grows and shrinks with the flag that its header's arrow follows too. */
export function Collapsible({ isOpen, gap = 12, children }: CollapsibleProps) {
  const heightLimit = useSharedValue(isOpen ? OPEN_HEIGHT : 0);
  useEffect(() => {
    const easing = isOpen ? Easing.in(Easing.exp) : Easing.out(Easing.exp);
    heightLimit.set(withTiming(isOpen ? OPEN_HEIGHT : 0, { duration: DURATION_MS, easing }));
  }, [isOpen, heightLimit]);
  const limited = useAnimatedStyle(() => ({ maxHeight: heightLimit.get() }));
  return (
    <Animated.View style={[styles.body, limited]} {...(isOpen ? null : { inert: true, 'aria-hidden': true })}>
      <View style={{ paddingTop: isOpen ? gap : 2 }}>{children}</View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: TOUCH_TARGET },
  title: { fontSize: 18, color: colours.text },
  body: { overflow: 'hidden' },
});
