import { useEffect, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useAppSize } from '../appSize';
import { clamp, snapPoint, SPRING_CONFIG } from '../gestures/gestures';
import { Icons } from '../icons/Icons';
import { KeyboardRoom } from '../form/KeyboardRoom';
import { Modal } from '../Modal';
import { Text } from '../Text';
import { colours } from '../theme';

/** Above the sheet there is always room to press or drag it away. */
const LEAST_ABOVE = 140;
const ABOVE = 196;

export interface GestureDrawerProps {
  /** What a screen reader calls it. */
  name: string;
  children?: ReactNode;
  visible?: boolean;
  borderRadius?: number;
  backgroundColor?: string;
  /** 196 less than the window's height when absent. */
  maxHeight?: number;
  header?: ReactNode;
  showHeader?: boolean;
  /** How dark what lies behind is; less than usual for a drawer drawn in place. */
  dimming?: string;
  /** False draws it in place, as long as it is mounted. */
  modal?: boolean;
  /** Every way out calls it; only the owner closes the drawer. */
  onClose?: () => void;
}

const doNothing = () => undefined;

/** A sheet that belongs to its page, and that a drag, a press above it, its button or "back" asks to close. */
export function GestureDrawer({
  name,
  visible = false,
  modal = true,
  dimming = modal ? 'rgba(64, 64, 64, 0.25)' : 'rgba(64, 64, 64, 0.1)',
  onClose = doNothing,
  ...sheet
}: GestureDrawerProps) {
  if (!modal) return <Sheet {...sheet} dimming={dimming} onClose={onClose} isShown />;
  return (
    <Modal transparent animationType="slide" visible={visible} onRequestClose={onClose} aria-label={name}>
      <Sheet {...sheet} dimming={dimming} onClose={onClose} isShown={visible} />
    </Modal>
  );
}

interface SheetProps extends Omit<GestureDrawerProps, 'name' | 'visible' | 'modal'> {
  onClose: () => void;
  isShown: boolean;
}

function Sheet({
  children,
  borderRadius = 10,
  backgroundColor = colours.surface,
  maxHeight,
  header,
  showHeader = true,
  onClose,
  isShown,
  dimming,
}: SheetProps) {
  const { width, height } = useAppSize();
  const { bottom } = useSafeAreaInsets();
  const translateY = useSharedValue(0);
  const isDragged = useSharedValue(false);
  const slide = useAnimatedStyle(() => ({ transform: [{ translateY: translateY.get() }] }));

  useEffect(() => {
    if (isShown) translateY.set(0);
  }, [isShown, translateY]);

  const drag = () =>
    Gesture.Pan()
      .onBegin(() => isDragged.set(false))
      .onStart(() => isDragged.set(true))
      .onUpdate(({ translationY }) => translateY.set(clamp(translationY, 0, height)))
      .onEnd(({ velocityY }) => {
        const rest = snapPoint(translateY.get(), velocityY, [0, height]);
        translateY.set(
          withSpring(rest, { ...SPRING_CONFIG, velocity: velocityY * 10 }, () => {
            if (rest === height) scheduleOnRN(onClose);
          }),
        );
      });
  // A browser counts a drag that ends above the sheet as a press too.
  const pressAbove = () => {
    if (!isDragged.get()) onClose();
  };

  const title = renderHeader(header, showHeader, borderRadius, onClose, backgroundColor);
  return (
    <GestureHandlerRootView style={styles.window}>
      <GestureDetector gesture={drag()}>
        <View style={[StyleSheet.absoluteFill, { backgroundColor: dimming }]} />
      </GestureDetector>
      <KeyboardRoom style={[styles.column, { width }]}>
        <GestureDetector gesture={drag()}>
          <Pressable style={styles.above} onPress={pressAbove} role="button" aria-label="Close" />
        </GestureDetector>
        <Animated.View
          style={[
            styles.sheet,
            {
              maxHeight: maxHeight ?? height - ABOVE,
              paddingBottom: bottom,
              backgroundColor,
              borderTopLeftRadius: borderRadius,
              borderTopRightRadius: borderRadius,
            },
            slide,
          ]}
        >
          {title && (
            <GestureDetector gesture={drag()}>
              <View>{title}</View>
            </GestureDetector>
          )}
          {children}
        </Animated.View>
      </KeyboardRoom>
    </GestureHandlerRootView>
  );
}

/** The row at the top of a sheet, with its close button. */
export function renderHeader(
  header: ReactNode,
  showHeader: boolean,
  borderRadius: number,
  onClose: (() => void) | undefined,
  backgroundColor: string,
) {
  if (!showHeader) return null;
  const corners = { borderTopLeftRadius: borderRadius, borderTopRightRadius: borderRadius };
  return (
    <View style={[styles.header, corners, { backgroundColor }]}>
      {header ?? (
        <Text weight="700" style={styles.title}>
          Drawer
        </Text>
      )}
      {onClose && (
        <Pressable onPress={onClose} role="button" aria-label="Close" hitSlop={8} style={styles.close}>
          <Icons.CloseDrawer width={30} height={30} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', paddingTop: LEAST_ABOVE },
  column: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  above: { flex: 1 },
  sheet: { width: '100%', flexShrink: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingTop: 18,
    paddingBottom: 20,
    paddingHorizontal: 20,
  },
  title: { fontSize: 20, lineHeight: 22, color: colours.text },
  close: { width: 30, height: 30, marginLeft: 12, borderRadius: 30, backgroundColor: '#e6e6e6' },
});
