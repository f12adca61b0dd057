import { type ReactNode, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSequence, withTiming } from 'react-native-reanimated';

interface FadeInProps {
  /** Each new step fades in. */
  step?: number;
  duration?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export function FadeIn({ step, duration = 200, style, children }: FadeInProps) {
  const opacity = useSharedValue(0);
  useEffect(
    () => opacity.set(withSequence(withTiming(0, { duration: 0 }), withTiming(1, { duration }))),
    [step, duration, opacity],
  );
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={[style, fade]}>{children}</Animated.View>;
}
