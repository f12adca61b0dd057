import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useAppSize } from '@/ui/appSize';
import { Draggable } from '@/ui/gestures/Draggable';
import { clamp } from '@/ui/gestures/gestures';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import type { FacetValue } from '../listRecords';
import { getPrices, priceRange, sortValues } from '../priceSteps';

interface PriceSliderProps {
  /** The price steps, in any order, with the number of products in each. */
  data: FacetValue[];
  /** The chosen range, from its first step to the one after its last. */
  minSliderIndex: number;
  maxSliderIndex: number;
  handlePriceFilter: (pairs: string[], label: string, minIndex: number, maxIndex: number) => void;
  /** The handles are to go back to the chosen range. */
  resetSliderHandles: boolean;
  setResetSliderHandles: () => void;
}

interface Range {
  min: number;
  max: number;
}

const SLIDE = { duration: 200 };
const CHART = 100;
const KNOB = 20;
const TOUCH = { width: 40, height: 45 };
/** Handles never come nearer to each other. */
const APART = 30;
/** The margins of the panel, and what the two handles need beside each other. */
const BESIDE = 40 + 16;
const RIGHT_EDGE = 10;

/** Products by price, and two handles to choose from which step to which. */
export function PriceSlider({
  data,
  minSliderIndex,
  maxSliderIndex,
  handlePriceFilter,
  resetSliderHandles,
  setResetSliderHandles,
}: PriceSliderProps) {
  const { width } = useAppSize();
  const steps = sortValues(data);
  const prices = getPrices(steps);
  const count = steps.length;
  const unit = (width - BESIDE) / Math.max(1, count);

  /** Where the handles are: ahead of the chosen range while its products are on their way. */
  const [range, setRange] = useState<Range>({ min: minSliderIndex, max: maxSliderIndex });
  /** The same, not as last drawn but as last moved: a quick drag ends before it is drawn. */
  const newest = useRef(range);
  const moveTo = (next: Range) => {
    newest.current = next;
    setRange(next);
  };
  const dragStart = useRef<Range | undefined>(undefined);
  const left = range.min * unit;
  const right = (count - range.max) * unit + RIGHT_EDGE;
  const leftSlide = useSharedValue(left);
  const rightSlide = useSharedValue(right);
  useEffect(() => {
    leftSlide.set(withTiming(left, SLIDE));
    rightSlide.set(withTiming(right, SLIDE));
  }, [left, right, leftSlide, rightSlide]);

  const [isReset, setReset] = useState(false);
  if (resetSliderHandles !== isReset) {
    setReset(resetSliderHandles);
    if (resetSliderHandles) setRange({ min: minSliderIndex, max: maxSliderIndex });
  }
  useEffect(() => {
    if (!resetSliderHandles) return;
    newest.current = { min: minSliderIndex, max: maxSliderIndex };
    setResetSliderHandles();
  }, [resetSliderHandles, setResetSliderHandles, minSliderIndex, maxSliderIndex]);

  const filterPrice = (next: Range) => {
    const { pairs, label } = priceRange(steps, next.min, next.max);
    handlePriceFilter(pairs, label, next.min, next.max);
  };

  const drag = (end: 'min' | 'max', by: number) => {
    const { min, max } = newest.current;
    const start = (dragStart.current ??= newest.current);
    const finger = start[end] * unit + by;
    const gap = end === 'min' ? max * unit - finger : finger - min * unit;
    if (gap <= APART) return;
    const step = Math.round(finger / unit);
    const next = end === 'min' ? { min: clamp(step, 0, max - 1), max } : { min, max: clamp(step, min + 1, count) };
    if (next[end] !== newest.current[end]) moveTo(next);
  };
  const release = () => {
    dragStart.current = undefined;
    filterPrice(newest.current);
  };

  if (count === 0) return null;
  const most = Math.max(1, ...steps.map((step) => step.count));
  const isOneStep = range.max - range.min === 1;
  return (
    <View style={styles.slider}>
      <View style={styles.ends}>
        <Text style={styles.end}>{prices[0]}</Text>
        <Text style={styles.end}>{prices.at(-1)}</Text>
      </View>
      <View style={styles.chart}>
        {steps.map((step, index) => {
          const isChosen = index >= range.min && index < range.max;
          return (
            <Pressable
              key={step.name}
              role="button"
              aria-label={`${step.name.replace('-', ' to ')}: ${step.count}`}
              aria-pressed={isChosen}
              onPress={() => {
                const next = { min: index, max: index + 1 };
                moveTo(next);
                filterPrice(next);
              }}
              style={styles.column}
            >
              <View style={[styles.bar, { height: (step.count / most) * CHART }, isChosen && styles.chosen]} />
            </Pressable>
          );
        })}
      </View>
      <View style={styles.track}>
        <Line left={leftSlide} right={rightSlide} />
        <Knob at={leftSlide} side="left" label={prices[range.min]!} shift={leftShift(prices, range, count)} />
        <Knob
          at={rightSlide}
          side="right"
          label={prices[range.max]!}
          shift={range.max === count ? -6 * prices[count]!.length : isOneStep ? 25 : 0}
        />
        <Draggable
          x={left - (TOUCH.width - KNOB) / 2}
          shouldReverse
          onDrag={(_, { dx }) => drag('min', dx)}
          onDragRelease={release}
        >
          <View style={styles.touch} />
        </Draggable>
        <Draggable
          x={width - 40 - right - KNOB - (TOUCH.width - KNOB) / 2}
          shouldReverse
          onDrag={(_, { dx }) => drag('max', dx)}
          onDragRelease={release}
        >
          <View style={styles.touch} />
        </Draggable>
      </View>
    </View>
  );
}

/** Keeps the lower label inside the panel, and clear of the upper one. */
function leftShift(prices: string[], { min, max }: Range, count: number): number {
  if (min === 0) return 6 * Math.max(0, prices[0]!.length - 2);
  if (max - min > 1) return 0;
  return max === count ? -75 : -25;
}

function Line({ left, right }: { left: SharedValue<number>; right: SharedValue<number> }) {
  const place = useAnimatedStyle(() => ({ left: left.get(), right: right.get() }));
  return <Animated.View style={[styles.line, place]} />;
}

interface KnobProps {
  at: SharedValue<number>;
  side: 'left' | 'right';
  label: string;
  /** Of the label, to the right. */
  shift: number;
}

function Knob({ at, side, label, shift }: KnobProps) {
  const place = useAnimatedStyle(() => (side === 'left' ? { left: at.get() } : { right: at.get() }));
  return (
    <Animated.View style={[styles.knobPlace, place]}>
      <View style={styles.knob} />
      <View style={[styles.labelPlace, { transform: [{ translateX: shift }] }]}>
        <Text numberOfLines={1} style={styles.label}>
          {label}
        </Text>
      </View>
    </Animated.View>
  );
}

const GREEN = colours.selected;

const styles = StyleSheet.create({
  slider: { gap: 4 },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  end: {
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 4,
    overflow: 'hidden',
    fontSize: 12,
    backgroundColor: '#F2F2F2',
    color: colours.text,
  },
  chart: { height: CHART, flexDirection: 'row', alignItems: 'flex-end', marginHorizontal: KNOB / 2 },
  column: { flex: 1, height: '100%', justifyContent: 'flex-end', paddingHorizontal: 1 },
  bar: { backgroundColor: '#999', opacity: 0.5 },
  chosen: { backgroundColor: GREEN },
  // The layers of the handles are as large as the window.
  track: { height: 44, marginTop: -KNOB / 2 - 4, overflow: 'hidden' },
  line: { position: 'absolute', top: KNOB / 2 - 1, height: 2, backgroundColor: GREEN },
  knobPlace: { position: 'absolute', top: 0, width: KNOB, alignItems: 'center' },
  knob: {
    width: KNOB,
    height: KNOB,
    borderRadius: KNOB / 2,
    borderWidth: 2,
    borderColor: GREEN,
    backgroundColor: colours.surface,
  },
  labelPlace: { width: 80, marginTop: 6 },
  label: { fontSize: 12, textAlign: 'center', color: colours.text },
  touch: TOUCH,
});
