import { useEffect, useState } from 'react';
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AlertType, alertService, type ShownAlert } from '@/navigation/alerts';
import { useSubject } from '@/platform/useSubject';
import { Icons } from '@/ui/icons/Icons';
import { FlexSVGWrapper } from '@/ui/SVGWrapper';
import { Text } from '@/ui/Text';

const HEIGHT = 42;
const SLIDE_MS = 300;

const LOOKS = {
  [AlertType.error]: { background: '#ffebee', border: '#f44336', disc: '#f44336', Icon: Icons.Warning },
  [AlertType.info]: { background: '#e3f2fd', border: '#1976d2', disc: '#1976d2', Icon: Icons.Info },
  [AlertType.warning]: { background: '#fef7ea', border: '#f5deb6', disc: '#ee9500', Icon: Icons.Warning },
};

const slide = (height: Animated.Value, toValue: number) =>
  Animated.timing(height, { toValue, duration: SLIDE_MS, useNativeDriver: false });

/** A strip above the bars for what concerns the whole app. */
export function AlertBanner() {
  const { top } = useSafeAreaInsets();
  const alert = useSubject(alertService.alert$);
  useEffect(() => alertService.start(), []);

  /** A tapped alert is there until it has slid away; one whose reason is gone goes at once. */
  const [leaving, setLeaving] = useState<ShownAlert | null>(null);
  const shown = alert ?? leaving;
  const isUp = alert !== null;
  const isShown = shown !== null;
  const [height] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (isUp) slide(height, HEIGHT).start();
    else if (!isShown) height.setValue(0);
  }, [isUp, isShown, height]);

  const press = () => {
    alertService.press();
    if (alertService.alert$.getValue()) return;
    setLeaving(alert);
    slide(height, 0).start(() => setLeaving(null));
  };
  return (
    <Animated.View style={[styles.box, { marginTop: isUp ? top : 0, height }]}>
      {shown && <Strip {...shown} onPress={press} />}
    </Animated.View>
  );
}

function Strip({ type, message, onPress }: ShownAlert) {
  const { background, border, disc, Icon } = LOOKS[type];
  return (
    <Pressable
      role="alert"
      onPress={onPress}
      style={[styles.strip, { backgroundColor: background, borderColor: border }]}
    >
      <View style={[styles.disc, { backgroundColor: disc }]}>
        <FlexSVGWrapper aspectRatio={1} flex={0.6}>
          <Icon color={background} />
        </FlexSVGWrapper>
      </View>
      <Text style={styles.message} numberOfLines={2}>
        {message}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', overflow: 'hidden' },
  strip: {
    width: '100%',
    height: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 4,
    borderTopWidth: 1,
    borderBottomWidth: 1,
  },
  disc: {
    height: '80%',
    minWidth: 24,
    minHeight: 24,
    aspectRatio: 1,
    borderRadius: 999,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  message: { flex: 1, fontSize: 12, textAlign: 'center' },
});
