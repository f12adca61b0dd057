import type { ReactNode } from 'react';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useAppSize } from '../appSize';
import { clamp, snapPoint, SPRING_CONFIG } from './gestures';

/** Gone, and at rest. */
const SNAP_POINTS = [-100, 0] as const;

export interface GestureNotificationProps {
  children?: ReactNode;
  /** The notice was pushed away: its owner removes it. */
  onDismiss?: () => void;
}

const doNothing = () => undefined;

/** A notice that is pushed up and away. */
export function GestureNotification({ children, onDismiss = doNothing }: GestureNotificationProps) {
  const { height } = useAppSize();
  const translateY = useSharedValue(0);
  const slide = useAnimatedStyle(() => ({ transform: [{ translateY: translateY.get() }] }));

  const push = Gesture.Pan()
    .onUpdate(({ translationY }) => translateY.set(clamp(translationY, -height, 0)))
    .onEnd(({ velocityY }) => {
      const rest = snapPoint(translateY.get(), velocityY, SNAP_POINTS);
      translateY.set(withSpring(rest, { ...SPRING_CONFIG, overshootClamping: false, velocity: velocityY }));
      if (rest !== 0) scheduleOnRN(onDismiss);
    });

  return (
    <GestureDetector gesture={push}>
      <Animated.View style={slide}>{children}</Animated.View>
    </GestureDetector>
  );
}
