import { useEffect, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent, type StyleProp, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useBackKey } from '@/platform/device/backKey';
import { useDragIsNoPress } from './gestures/dragPress';
import { SOFT_SPRING, type SpringSettings } from './gestures/gestures';
import { Paginator, type PaginatorProps } from './Paginator';

type Direction = 'BACKWARD' | 'FORWARD' | 'BOTH';

export interface SectionedPagerChildProps {
  selected: number;
  backward: () => void;
  forward: () => void;
  toIndex: (index: number) => void;
  /** The section's own. */
  index: number;
  length: number;
  layout: { height: number; width: number; paginatorHeight?: number };
}

export interface IndexChange {
  index: number;
  length: number;
  lastIndex: number;
  looping: boolean;
}

export interface SectionedPagerProps {
  /** They decide when to move on, so each gets the pager's state and its moves. */
  children?: ((props: SectionedPagerChildProps) => ReactNode)[];
  style?: StyleProp<ViewStyle>;
  paginator?: boolean | PaginatorProps;
  loop?: boolean;
  /** As high as the tallest section, not as the selected one. */
  fixedHeight?: boolean;
  /** On every request, also one that stays where it was. */
  onIndexChanged?: (change: IndexChange) => void;
  duration?: number;
  transitionSpringConfig?: SpringSettings;
  swipeDirection?: Direction;
  backDirection?: Direction;
}

/**
 * How many seconds a swipe goes on at its last speed. That of a drag which comes to rest is 0, or even points back: with
 * more seconds it would turn the drag round.
 */
const CARRIED = 0.1;

/** Where a request leads: around the ends when looping, else no further than them. */
function sectionAt(index: number, length: number, loop: boolean): number {
  const last = Math.max(length - 1, 0);
  if (index < 0) return loop ? last : 0;
  if (index >= length) return loop ? 0 : last;
  return index;
}

/** One of several full-width sections at a time. */
export function SectionedPager({
  children = [],
  style,
  paginator = false,
  loop = false,
  fixedHeight = false,
  onIndexChanged,
  duration = 300,
  transitionSpringConfig,
  swipeDirection,
  backDirection,
}: SectionedPagerProps) {
  const { length } = children;
  const [selected, setSelected] = useState(0);
  const [box, setBox] = useState({ width: 0, height: 0 });
  const [heights, setHeights] = useState<Record<number, number>>({});
  const [paginatorHeight, setPaginatorHeight] = useState<number>();
  const contentHeight = fixedHeight ? Math.max(0, ...Object.values(heights)) : (heights[selected] ?? 0);
  const { width } = box;

  const selectedIndex = useSharedValue(0);
  const readyFade = useSharedValue(0);
  const isReady = width > 0 && contentHeight > 0;
  useEffect(() => selectedIndex.set(withTiming(selected, { duration })), [selected, duration, selectedIndex]);
  useEffect(() => readyFade.set(isReady ? 1 : 0), [isReady, readyFade]);
  const fade = useAnimatedStyle(() => ({ opacity: withSpring(readyFade.get(), SOFT_SPRING) }));
  const spring = { ...SOFT_SPRING, damping: 15, ...transitionSpringConfig };
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateX: withSpring(-selectedIndex.get() * width, spring) }],
  }));

  const toIndex = (asked: number) => {
    const index = sectionAt(asked, length, loop);
    onIndexChanged?.({ index, length, lastIndex: selected, looping: loop });
    setSelected(index);
  };
  const backward = () => toIndex(selected - 1);
  const forward = () => toIndex(selected + 1);

  useBackKey(() => {
    if (backDirection === 'FORWARD') forward();
    else if (backDirection === 'BACKWARD' && selected > 0) backward();
    else return false;
    return true;
  });

  const goesBack = swipeDirection === 'BACKWARD' || swipeDirection === 'BOTH';
  const goesOn = swipeDirection === 'FORWARD' || swipeDirection === 'BOTH';
  const swipe = Gesture.Pan()
    .enabled(goesBack || goesOn)
    // A section may scroll up and down.
    .activeOffsetX([-10, 10])
    .onEnd(({ translationX, velocityX }) => {
      const way = translationX + CARRIED * velocityX;
      if (way > 0 && goesBack) scheduleOnRN(backward);
      if (way < 0 && goesOn) scheduleOnRN(forward);
    });

  const pager = useRef<View>(null);
  useDragIsNoPress(pager);

  const measure = (index: number) => (event: LayoutChangeEvent) => {
    const { height } = event.nativeEvent.layout;
    setHeights((known) => ({ ...known, [index]: fixedHeight ? Math.max(height, known[index] ?? 0) : height }));
  };
  return (
    <GestureDetector gesture={swipe}>
      <Animated.View
        ref={pager}
        style={[styles.pager, style, fade]}
        onLayout={({ nativeEvent }) => setBox(nativeEvent.layout)}
      >
        <Animated.View style={[{ height: contentHeight }, slide]}>
          {(width > 0 ? children : []).map((section, index) => (
            <View
              key={`Sectioned_child_${index}`}
              style={[styles.section, { width, left: index * width }]}
              onLayout={measure(index)}
              // Its neighbours stay mounted, but only the shown one is there for a keyboard and a screen reader.
              {...(index === selected ? null : { inert: true, 'aria-hidden': true })}
            >
              {section({
                selected,
                backward,
                forward,
                toIndex,
                index,
                length,
                layout: { width: box.width, height: box.height, paginatorHeight },
              })}
            </View>
          ))}
        </Animated.View>
        {paginator && (
          <View style={styles.paginator} onLayout={({ nativeEvent }) => setPaginatorHeight(nativeEvent.layout.height)}>
            <Paginator
              gap={6}
              duration={duration}
              {...(paginator === true ? null : paginator)}
              count={length}
              selected={selected}
            />
          </View>
        )}
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  pager: { flex: 1, overflow: 'hidden' },
  section: { position: 'absolute', top: 0 },
  paginator: { alignItems: 'center', justifyContent: 'center' },
});
