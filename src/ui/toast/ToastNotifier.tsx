import { useContext, useEffect, useEffectEvent, useState, type ReactElement } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { hapticFailure, hapticSuccess } from '@/platform/device/haptics';
import { useAppSize } from '@/ui/appSize';
import { HAS_NATIVE_DRIVER } from '@/ui/nativeDriver';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { ToastContext } from './ToastContext';
import { toastService } from './toastService';

/** Where the card waits above the screen, and where it rests, a little above its middle. */
const AWAY = -800;
const REST = -10;
const SLIDE = { duration: 400, easing: Easing.inOut(Easing.ease), useNativeDriver: HAS_NATIVE_DRIVER };
const HOLD_MS = 2000;

/** The layer above the screens that shows the current toast and lets touches beside it through. */
export function ToastNotifier() {
  const toast = useContext(ToastContext);
  return (
    <View style={styles.layer} aria-live="polite">
      {toast && (
        <ToastMessage
          message={toast.text}
          icon={toast.icon}
          hapticSuccess={toast.hapticSuccess}
          minorPadding={toast.minorPadding !== false}
          setWidth={toast.setWidth}
          shown={toast}
          onComplete={toastService.clearMessage}
        />
      )}
    </View>
  );
}

interface ToastMessageProps {
  message?: string;
  icon?: ReactElement;
  hapticSuccess?: boolean;
  minorPadding?: boolean;
  setWidth?: number;
  /** Another value here, even with the same text, begins the card's time on show again. */
  shown?: object;
  onComplete?: () => void;
}

/** A card that drops into the middle of the screen, holds and slides away again. */
export function ToastMessage({
  message,
  icon,
  hapticSuccess: isSuccess = false,
  minorPadding = true,
  setWidth,
  shown,
  onComplete,
}: ToastMessageProps) {
  const { width } = useAppSize();
  const [offset] = useState(() => new Animated.Value(AWAY));
  const giveHaptic = useEffectEvent(() => (isSuccess ? hapticSuccess() : hapticFailure()));
  const complete = useEffectEvent(() => onComplete?.());

  useEffect(() => giveHaptic(), []);

  useEffect(() => {
    const show = Animated.sequence([
      Animated.timing(offset, { toValue: REST, ...SLIDE }),
      Animated.delay(HOLD_MS),
      Animated.timing(offset, { toValue: AWAY, ...SLIDE }),
    ]);
    show.start(({ finished }) => finished && complete());
    return () => show.stop();
  }, [offset, shown]);

  return (
    <Animated.View
      style={[
        styles.card,
        { width: setWidth || width * 0.45, paddingHorizontal: width * (minorPadding ? 0.12 : 0.06) },
        { transform: [{ translateY: offset }] },
      ]}
    >
      {message && (
        <Text weight="700" style={styles.text}>
          {message}
        </Text>
      )}
      {icon}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  card: {
    alignItems: 'center',
    gap: 20,
    paddingVertical: 22,
    borderRadius: 10,
    backgroundColor: colours.surface,
    boxShadow: '0 12px 16px rgba(0, 0, 0, 0.58)',
  },
  text: { fontSize: 15, lineHeight: 21, textAlign: 'center', color: colours.text },
});
