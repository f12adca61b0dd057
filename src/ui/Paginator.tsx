import { useEffect } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { SOFT_SPRING, type SpringSettings } from './gestures/gestures';

export interface PaginatorProps {
  count?: number;
  /** A dot's height, and its width while it isn't selected. */
  size?: number;
  /** The selected dot's width. */
  activeSize?: number;
  /** -1: none. */
  selected?: number;
  inactiveColor?: string;
  activeColor?: string;
  borderRadius?: number;
  gap?: number;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  duration?: number;
  /** How long a newly selected dot waits; by default until the last one has faded. */
  activeDelay?: number;
  sizeSpringConfig?: SpringSettings;
  colorSpringConfig?: SpringSettings;
}

/** A row of dots, the selected one long. */
export function Paginator({
  count = 1,
  size = 8,
  activeSize = 24,
  selected = -1,
  inactiveColor = '#CFD4E3',
  activeColor = '#929292',
  borderRadius = 2,
  gap,
  style,
  contentContainerStyle,
  duration = 300,
  activeDelay = duration,
  sizeSpringConfig,
  colorSpringConfig,
}: PaginatorProps) {
  const spring = { ...SOFT_SPRING, damping: activeSize };
  const dots = Array.from({ length: count }, (_, index) => (
    <Dot
      key={`Paginator_Dot_${index}`}
      isSelected={index === selected}
      {...{ size, activeSize, inactiveColor, activeColor, borderRadius, duration, activeDelay }}
      sizeSpringConfig={{ ...spring, ...sizeSpringConfig }}
      colorSpringConfig={{ ...spring, ...colorSpringConfig }}
    />
  ));
  return (
    <View
      style={style}
      role="progressbar"
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={selected + 1}
      aria-label={`${selected + 1} of ${count}`}
    >
      <View style={[styles.row, { gap }, contentContainerStyle]}>{dots}</View>
    </View>
  );
}

type DotProps = Required<
  Omit<PaginatorProps, 'count' | 'selected' | 'gap' | 'style' | 'contentContainerStyle'> & { isSelected: boolean }
>;

function Dot({
  isSelected,
  size,
  activeSize,
  inactiveColor,
  activeColor,
  borderRadius,
  duration,
  activeDelay,
  sizeSpringConfig,
  colorSpringConfig,
}: DotProps) {
  const selectedValue = useSharedValue(isSelected ? 1 : 0);

  useEffect(() => {
    const change = withTiming(isSelected ? 1 : 0, { duration });
    selectedValue.set(isSelected ? withDelay(activeDelay, change) : change);
  }, [isSelected, duration, activeDelay, selectedValue]);

  const isLong = useDerivedValue(() => selectedValue.get() !== 0);
  const track = useAnimatedStyle(() => ({ width: withSpring(isLong.get() ? activeSize : size, sizeSpringConfig) }));
  const fill = useAnimatedStyle(() => ({ opacity: withSpring(selectedValue.get(), colorSpringConfig) }));
  return (
    <Animated.View style={[styles.track, { height: size, borderRadius, backgroundColor: inactiveColor }, track]}>
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: activeColor }, fill]} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  track: { overflow: 'hidden' },
});
