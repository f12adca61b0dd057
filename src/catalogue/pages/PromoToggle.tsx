import { useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { Text } from '@/ui/Text';
import { colours, TOUCH_TARGET } from '@/ui/theme';

interface PromoToggleProps {
  isActive: boolean;
  /** The knob slides; otherwise it is there at once. */
  slides: boolean;
  onPress: () => void;
}

const OFF = -2;
const ON = 22;

/** "Show promos only", with a switch whose knob covers the mark of its state. */
export function PromoToggle({ isActive, slides, onPress }: PromoToggleProps) {
  const place = isActive ? ON : OFF;
  const slide = useSharedValue(place);
  useEffect(() => slide.set(withTiming(place, { duration: slides ? 100 : 0 })), [slide, place, slides]);
  const move = useAnimatedStyle(() => ({ transform: [{ translateX: slide.get() }] }));
  return (
    <Pressable role="switch" aria-label="Show promos only" aria-checked={isActive} onPress={onPress} style={styles.row}>
      <Text style={styles.label}>Show promos only</Text>
      <View style={styles.track}>
        <Text weight="700" style={styles.mark}>
          NO
        </Text>
        <Text weight="700" style={styles.mark}>
          YES
        </Text>
        <Animated.View style={[styles.knob, { backgroundColor: isActive ? colours.selected : '#B3B3B3' }, move]} />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: TOUCH_TARGET, flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { fontSize: 12, color: colours.text },
  track: {
    width: 46,
    height: 20,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 5,
    borderRadius: 10,
    backgroundColor: '#EDEFF2',
  },
  mark: { fontSize: 9, lineHeight: 12, color: '#4d4d4d' },
  knob: { position: 'absolute', left: 0, width: 26, height: 24, borderRadius: 12 },
});
