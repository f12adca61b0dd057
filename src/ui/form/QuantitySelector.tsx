import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '../Text';

export interface QuantitySelectorProps {
  /** 0: none above 0. */
  min?: number;
  /** 0: none. */
  max?: number;
  disabled?: boolean;
  /** Shown at first, and again whenever it changes. */
  initialQuantity?: number;
  /** On every accepted press. */
  onChange?: (count: number) => void;
  debounceTimeout?: number;
  /** Once the presses pause, or at once when the selector goes away before. `reset` takes a refused count back. */
  debouncedOnChange?: (count: number, reset: (count: number) => void) => void;
}

interface Waiting {
  count: number;
  timer: ReturnType<typeof setTimeout>;
}

const doNothing = () => undefined;

/** Minus, count and plus in a pill. */
export function QuantitySelector({
  min = 0,
  max = 999,
  disabled = false,
  initialQuantity = 1,
  onChange = doNothing,
  debounceTimeout = 2000,
  debouncedOnChange = doNothing,
}: QuantitySelectorProps) {
  const [count, setCount] = useState(initialQuantity);
  const [seed, setSeed] = useState({ initialQuantity, disabled });
  const waiting = useRef<Waiting | null>(null);
  const owner = useRef(debouncedOnChange);

  if (!Object.is(seed.initialQuantity, initialQuantity) || seed.disabled !== disabled) {
    setSeed({ initialQuantity, disabled });
    if (!disabled) setCount(initialQuantity);
  }

  useEffect(() => {
    owner.current = debouncedOnChange;
  });

  useEffect(
    () => () => {
      if (!waiting.current) return;
      clearTimeout(waiting.current.timer);
      if (waiting.current.count > 0) owner.current(waiting.current.count, doNothing);
      waiting.current = null;
    },
    [],
  );

  const change = (next: number) => {
    setCount(next);
    onChange(next);
    clearTimeout(waiting.current?.timer);
    const settle = () => {
      waiting.current = null;
      owner.current(next, setCount);
    };
    waiting.current = { count: next, timer: setTimeout(settle, debounceTimeout) };
  };

  const canDrop = !disabled && count > min && count > 0;
  const canRise = !disabled && (max === 0 || count < max);
  return (
    <View style={[styles.pill, disabled && styles.pillOff]}>
      <Step sign="-" name="Decrease quantity" isOff={!canDrop} style={styles.minus} onPress={() => change(count - 1)} />
      <Text
        weight="700"
        numberOfLines={1}
        aria-live="polite"
        aria-label={`Quantity ${count}`}
        style={[styles.count, { fontSize: countSize(count) }, disabled && styles.off]}
      >
        {count}
      </Text>
      <Step sign="+" name="Increase quantity" isOff={!canRise} style={styles.plus} onPress={() => change(count + 1)} />
    </View>
  );
}

export default QuantitySelector;

interface StepProps {
  sign: string;
  name: string;
  isOff: boolean;
  style: object;
  onPress: () => void;
}

function Step({ sign, name, isOff, style, onPress }: StepProps) {
  return (
    <Pressable
      onPress={onPress}
      disabled={isOff}
      role="button"
      aria-label={name}
      style={({ pressed }) => [styles.step, style, pressed && styles.pressed]}
    >
      <Text weight="700" style={[styles.sign, isOff && styles.off]}>
        {sign}
      </Text>
    </Pressable>
  );
}

const PADDING = 11.5;
/** What a step takes in the pill; the finger gets 44 by 44, part of it around the pill. */
const STEP = { width: 28, height: 25 };
const AROUND = (44 - STEP.height) / 2;
const INSIDE = 44 - STEP.width - PADDING;

/** More than two digits are smaller, so that the pill shows them all. */
const countSize = (count: number) => Math.min(23, Math.floor(61 / String(count).length));

const styles = StyleSheet.create({
  pill: {
    width: 120,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: PADDING,
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: 30,
    borderColor: '#000000',
  },
  pillOff: { borderColor: '#E6E6ED' },
  step: {
    width: 44,
    height: 44,
    marginVertical: -AROUND,
    alignItems: 'center',
    justifyContent: 'center',
    zIndex: 1,
  },
  minus: { marginLeft: -PADDING, marginRight: -INSIDE, paddingLeft: PADDING, paddingRight: INSIDE },
  plus: { marginRight: -PADDING, marginLeft: -INSIDE, paddingRight: PADDING, paddingLeft: INSIDE },
  pressed: { opacity: 0.4 },
  sign: { fontSize: 21, lineHeight: 20, color: '#000000' },
  count: { flexShrink: 1, lineHeight: 25, color: '#000000', fontVariant: ['tabular-nums'] },
  off: { color: '#E6E6ED' },
});
