import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useAppSize } from '../appSize';
import { DefaultImage } from '../DefaultImage';
import { clamp } from '../gestures/gestures';
import { Icons } from '../icons/Icons';
import { bounded, boxOf, maxImageScale, UNZOOMED, zoomedAround, type Zoom } from './zoom';

const AnimatedImage = Animated.createAnimatedComponent(DefaultImage);

/** In milliseconds: until a picture that was let go off its bounds is back, and until a double tap has zoomed. */
const RETURN = 200;
const DOUBLE_TAP = 100;
/** How long a press waits for a second one before it closes the picture. */
const SECOND_TAP = 250;

interface GestureImageProps {
  source: string | null;
  onClose: () => void;
}

/** A picture to pinch, drag and double tap; a press closes it. */
export default function GestureImage({ source, onClose }: GestureImageProps) {
  const { width, height } = useAppSize();
  const [imageAspectRatio, setAspectRatio] = useState(1);
  const window = { width, height };
  const box = boxOf(window, imageAspectRatio);
  const largest = maxImageScale(window, box);

  /** Where the picture is, or is on its way to. */
  const zoom = useSharedValue(UNZOOMED);
  const atStart = useSharedValue(UNZOOMED);
  /** The point between the fingers, from the window's centre; taken once for each pinch. */
  const focus = useSharedValue<{ x: number; y: number } | null>(null);
  const scale = useSharedValue(1);
  const translateX = useSharedValue(0);
  const translateY = useSharedValue(0);
  const transform = useAnimatedStyle(() => ({
    transform: [{ translateX: translateX.get() }, { translateY: translateY.get() }, { scale: scale.get() }],
  }));

  const moveTo = (next: Zoom, duration = 0) => {
    'worklet';
    const move = (to: number) => (duration ? withTiming(to, { duration }) : to);
    zoom.set(next);
    scale.set(move(next.scale));
    translateX.set(move(next.x));
    translateY.set(move(next.y));
  };

  const pinch = Gesture.Pinch()
    .onStart(() => {
      atStart.set(zoom.get());
      focus.set(null);
    })
    .onUpdate(({ scale: factor, focalX, focalY }) => {
      const start = atStart.get();
      // Some devices tell the point only after the first step.
      if (!focus.get() && (focalX > 0 || focalY > 0)) focus.set({ x: focalX - width / 2, y: focalY - height / 2 });
      const { x, y } = focus.get() ?? start;
      const allowed = clamp(start.scale * factor, 1, largest) / start.scale;
      moveTo(zoomedAround(start, allowed, x, y));
    })
    .onEnd(() => moveTo(bounded(zoom.get(), window, box), RETURN));

  const pan = Gesture.Pan()
    .maxPointers(1)
    .onStart(() => atStart.set(zoom.get()))
    .onUpdate(({ translationX, translationY }) => {
      const { x, y, scale: kept } = atStart.get();
      moveTo(bounded({ scale: kept, x: x + translationX, y: y + translationY }, window, box));
    });

  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .maxDelay(SECOND_TAP)
    .onEnd(() => {
      const next = { ...zoom.get(), scale: zoom.get().scale < largest ? largest : 1 };
      moveTo(bounded(next, window, box), DOUBLE_TAP);
    });
  const press = Gesture.Tap().onEnd(() => scheduleOnRN(onClose));

  return (
    <GestureDetector gesture={Gesture.Race(pinch, pan, Gesture.Exclusive(doubleTap, press))}>
      <View style={styles.window}>
        <AnimatedImage
          source={{ uri: source }}
          fullSize
          onLoad={({ width: ownWidth, height: ownHeight }) => {
            if (ownWidth > 0 && ownHeight > 0) setAspectRatio(ownWidth / ownHeight);
          }}
          style={[box, transform]}
        />
        <Pressable onPress={onClose} role="button" aria-label="Close" hitSlop={8} style={styles.close}>
          <Icons.CloseChip width={30} height={30} />
        </Pressable>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  close: { position: 'absolute', top: 20, right: 20, zIndex: 400 },
});
