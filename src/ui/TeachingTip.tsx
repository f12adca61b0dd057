import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Pressable, StyleSheet, View, type FlexAlignType, type LayoutChangeEvent } from 'react-native';
import { SOFT_SPRING } from './gestures/gestures';
import { Icons } from './icons/Icons';
import { HAS_NATIVE_DRIVER } from './nativeDriver';
import { Text } from './Text';

export interface TeachingTipProps {
  text?: string;
  /** What the tip explains. */
  children?: ReactNode;
  show?: boolean;
  /** The arrow is below the bubble and points down. Where the tip lies, `offset` alone says. */
  showAbove?: boolean;
  /** From the bottom of what it explains up to the tip's top. */
  offset?: number;
  /** Shows a "Close" link, also while the tip is hidden. */
  hasClose?: boolean;
  closeClick?: () => void;
  leftOffset?: number;
  /** Where the arrow sits along the bubble. */
  arrowAlignSelf?: FlexAlignType;
  bgColor?: string;
  textColor?: string;
  fontSize?: number;
  /** Moves the arrow away from the bubble's right end. */
  paddingRight?: number;
}

const FADE_OUT = 300;
const NO_SIZE = { width: 0, height: 0 };

/** A speech bubble beside a piece of a screen. It takes no touches. */
export function TeachingTip({
  text,
  children,
  show = false,
  showAbove = false,
  offset = 26,
  hasClose = false,
  closeClick,
  leftOffset,
  arrowAlignSelf = 'flex-end',
  bgColor = '#E5F1FF',
  textColor = '#000000',
  fontSize,
  paddingRight = 10,
}: TeachingTipProps) {
  const [box, setBox] = useState(NO_SIZE);
  const [tip, setTip] = useState(NO_SIZE);
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const fade = show
      ? Animated.spring(opacity, { toValue: 1, ...SOFT_SPRING, useNativeDriver: HAS_NATIVE_DRIVER })
      : Animated.timing(opacity, { toValue: 0, duration: FADE_OUT, useNativeDriver: HAS_NATIVE_DRIVER });
    fade.start();
    return () => fade.stop();
  }, [show, opacity]);

  const measured =
    (keep: typeof setBox) =>
    ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      keep(layout);
  const arrow = (
    <View style={[styles.arrow, { alignSelf: arrowAlignSelf, paddingRight }, showAbove ? styles.below : styles.above]}>
      <Icons.TooltipArrow color={bgColor} style={showAbove && styles.down} />
    </View>
  );
  return (
    <View style={styles.box} onLayout={measured(setBox)}>
      {!showAbove && children}
      <Animated.View
        onLayout={measured(setTip)}
        aria-hidden={!show}
        style={[styles.tip, { top: box.height - offset }, leftOffset ? { left: leftOffset } : null, { opacity }]}
      >
        {!showAbove && arrow}
        <View style={[styles.bubble, hasClose && styles.withClose, { backgroundColor: bgColor }]}>
          <Text weight="700" style={{ fontSize: fontSize || 14, color: textColor || '#000000' }}>
            {text}
          </Text>
        </View>
        {showAbove && arrow}
      </Animated.View>
      {showAbove && children}
      {hasClose && (
        <Pressable
          onPress={closeClick}
          hitSlop={10}
          role="button"
          aria-label="Close"
          style={[styles.close, { left: tip.width - 122, top: box.height - offset + tip.height - 40 }]}
        >
          <Text weight="700" style={[styles.link, { fontSize: fontSize || 12, color: textColor || '#000000' }]}>
            Close
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { overflow: 'visible', elevation: 1, zIndex: 1 },
  tip: { position: 'absolute', alignSelf: 'flex-end', paddingRight: 70, pointerEvents: 'none' },
  // One point over the bubble, so that no seam shows.
  arrow: { marginHorizontal: 6, zIndex: 1 },
  above: { marginBottom: -1 },
  below: { marginTop: -1 },
  down: { transform: [{ rotate: '180deg' }] },
  bubble: { padding: 10, borderRadius: 6 },
  withClose: { paddingBottom: 30 },
  close: { position: 'absolute', height: 25, padding: 4 },
  link: { textDecorationLine: 'underline' },
});
