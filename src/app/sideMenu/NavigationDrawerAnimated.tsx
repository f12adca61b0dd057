import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useAppSize } from '@/ui/appSize';
import { useDragIsNoPress } from '@/ui/gestures/dragPress';
import { Overlay } from '@/ui/Overlay';
import { colours } from '@/ui/theme';
import { dragThreshold, menuWidthIn } from './menuGeometry';

interface NavigationDrawerAnimatedProps {
  isOpen: boolean;
  /** The menu can be pulled out at the left edge. */
  canPeek: boolean;
  /** A drag ended, or the shopper closes the menu. */
  onChange: (isOpen: boolean) => void;
  /** The menu, given what closes it. */
  menu: (close: () => void) => ReactNode;
  /** The narrower one counts; 80 % of the window and 300 when absent. */
  menuWidth?: { dynamic: number; fixed: number };
  /** Width of the strip at the edge, and how far a long press on it pulls the menu out. */
  peek?: number;
  longPressDurMs?: number;
  longPressResetDurMs?: number;
  /** Share of the window's width that decides at the end of a drag. */
  autoThreshold?: { closePerc: number; openPerc: number };
  overlayOpacity?: number;
  showPeekArea?: boolean;
  showHandle?: boolean;
}

const THRESHOLD = { closePerc: 0.6, openPerc: 0.4 };

/** A menu that slides in from the left over everything, and follows the finger. */
export default function NavigationDrawerAnimated({
  isOpen,
  canPeek,
  onChange,
  menu,
  menuWidth: widths,
  peek = 20,
  longPressDurMs = 600,
  longPressResetDurMs = 300,
  autoThreshold = THRESHOLD,
  overlayOpacity = 0.2,
  showPeekArea = false,
  showHandle = false,
}: NavigationDrawerAnimatedProps) {
  const { width } = useAppSize();
  const menuWidth = menuWidthIn(width, widths);
  const panel = useRef<View>(null);
  useDragIsNoPress(panel);
  const peekOffset = useSharedValue(0);
  const dragOffset = useSharedValue(0);
  /** Where the last drag has left the menu. */
  const committed = useSharedValue(0);
  const dimming = useSharedValue(0);

  const settle = (open: boolean) => {
    dragOffset.set(open ? withSpring(menuWidth, { mass: 0.2 }) : withTiming(0));
    committed.set(open ? menuWidth : 0);
    dimming.set(withTiming(open ? overlayOpacity : 0));
    onChange(open);
  };
  const close = () => onChange(false);
  const follow = useEffectEvent(settle);
  useEffect(() => follow(isOpen), [isOpen, menuWidth]);

  const drag = () => {
    const isFarEnough = () => {
      'worklet';
      const share = committed.get() > 0 ? autoThreshold.closePerc : autoThreshold.openPerc;
      return dragOffset.get() >= dragThreshold(width, share, menuWidth);
    };
    return (
      Gesture.Pan()
        // The menu's own list scrolls up and down.
        .activeOffsetX([-10, 10])
        .onUpdate(({ translationX }) => {
          dragOffset.set(Math.min(committed.get() + translationX, menuWidth));
          dimming.set(withTiming(isFarEnough() ? overlayOpacity : 0, { duration: 300 }));
        })
        .onEnd(() => scheduleOnRN(settle, isFarEnough()))
    );
  };
  const longPress = Gesture.LongPress()
    .minDuration(longPressDurMs)
    .onStart(() => peekOffset.set(withSpring(peek)))
    .onFinalize(() => peekOffset.set(withDelay(longPressResetDurMs, withSpring(0))));

  const slide = useAnimatedStyle(() => ({
    transform: [{ translateX: Math.max(peekOffset.get(), dragOffset.get()) - width }],
  }));
  const dim = useAnimatedStyle(() => ({ opacity: dimming.get() }));

  return (
    <>
      <Overlay name="Menu" isOpen={isOpen} onEscape={close}>
        <GestureDetector gesture={drag()}>
          <Animated.View ref={panel} style={[styles.panel, { width, paddingLeft: width - menuWidth }, slide]}>
            {menu(close)}
          </Animated.View>
        </GestureDetector>
        {/* Above the menu too, whose items take the taps all the same. */}
        <Animated.View style={[styles.dimming, dim]} />
        {isOpen && (
          <Pressable
            role="button"
            aria-label="Close menu"
            tabIndex={-1}
            onPress={close}
            style={[styles.beside, { left: menuWidth }]}
          />
        )}
      </Overlay>
      {canPeek && !isOpen && (
        <GestureDetector gesture={Gesture.Simultaneous(drag(), longPress)}>
          <Animated.View style={[styles.edge, { width: peek }, showPeekArea && styles.shownEdge]}>
            {showHandle && <View style={[styles.handle, { right: peek / 2, borderRadius: peek }]} />}
          </Animated.View>
        </GestureDetector>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  panel: { position: 'absolute', top: 0, bottom: 0, left: 0, backgroundColor: colours.text },
  dimming: { ...StyleSheet.absoluteFill, backgroundColor: '#000', pointerEvents: 'none' },
  beside: { position: 'absolute', top: 0, bottom: 0, right: 0 },
  edge: { position: 'absolute', top: 0, bottom: 0, left: 0, justifyContent: 'center' },
  shownEdge: { backgroundColor: 'rgba(255, 221, 0, 0.2)' },
  handle: { position: 'absolute', width: 4, height: 40, backgroundColor: colours.text, opacity: 0.3 },
});
