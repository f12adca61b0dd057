import { cloneElement, useEffect, useEffectEvent, useRef, useState, type ReactElement, type RefObject } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { ENOUGH, followPulls } from './pullGesture';
import type { RefreshControlProps } from './refreshControlProps';
import { Text } from '../Text';
import { colours, radii, spacing, TOUCH_TARGET } from '../theme';

/** What the list adds to its control: its own style, and the scroll view to draw. */
interface GivenByList {
  style?: StyleProp<ViewStyle>;
  children?: ReactElement<{ style?: StyleProp<ViewStyle> }>;
}

/** Where the list stands is now the frame's business; the list inside it fills the frame. */
const FILLS_FRAME: ViewStyle = {
  margin: 0,
  marginHorizontal: 0,
  marginVertical: 0,
  marginTop: 0,
  marginRight: 0,
  marginBottom: 0,
  marginLeft: 0,
  position: 'relative',
  top: 0,
  right: 0,
  bottom: 0,
  left: 0,
  width: '100%',
  height: '100%',
  maxWidth: '100%',
  maxHeight: '100%',
  minWidth: 0,
  minHeight: 0,
};
const SHARED_LAYOUT = ['flex', 'flexGrow', 'flexShrink', 'flexBasis', 'alignSelf', 'zIndex', 'display'] as const;

function splitStyle(style: StyleProp<ViewStyle>) {
  const all = StyleSheet.flatten(style) ?? {};
  const has = (key: string) => key in all;
  const pick = (from: ViewStyle, keys: readonly string[]): ViewStyle =>
    Object.fromEntries(Object.entries(from).filter(([key]) => keys.includes(key)));
  const placing = Object.keys(FILLS_FRAME).filter(has);
  return { frame: pick(all, [...placing, ...SHARED_LAYOUT]), list: pick(FILLS_FRAME, placing) };
}

export function RefreshControl({ style, children, ...control }: RefreshControlProps & GivenByList) {
  const frame = useRef<View>(null);
  const styles = splitStyle(style);
  return (
    <View ref={frame} style={[sheet.frame, styles.frame]} aria-busy={control.refreshing}>
      <Pull {...control} frame={frame} />
      {children && cloneElement(children, { style: [children.props.style, styles.list] })}
    </View>
  );
}

/** Apart from the list, which must not draw again while it is pulled. */
function Pull({
  refreshing,
  onRefresh,
  enabled = true,
  progressViewOffset = 0,
  frame,
}: RefreshControlProps & { frame: RefObject<View | null> }) {
  const [distance, setDistance] = useState(0);
  const [isFocused, setFocused] = useState(false);
  const refresh = useEffectEvent(() => onRefresh());
  const canPull = enabled && !refreshing;

  useEffect(() => {
    const node = frame.current as unknown as HTMLElement | null;
    return canPull && node ? followPulls(node, { onMove: setDistance, onRefresh: refresh }) : undefined;
  }, [canPull, frame]);

  const shown = refreshing ? ENOUGH : distance;
  return (
    <>
      {enabled && (
        <Pressable
          role="button"
          onPress={refreshing ? undefined : onRefresh}
          aria-disabled={refreshing}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          style={[sheet.button, isFocused ? { top: progressViewOffset + spacing.s } : sheet.unseen]}
        >
          <Text weight="700">Refresh</Text>
        </Pressable>
      )}
      {shown > 0 && (
        <View
          style={[sheet.spinner, { top: progressViewOffset - SPINNER, transform: [{ translateY: shown + spacing.s }] }]}
        >
          <ActivityIndicator
            animating={refreshing}
            hidesWhenStopped={false}
            color={colours.text}
            aria-label={refreshing ? 'Refreshing' : 'Pull to refresh'}
            style={{ opacity: Math.min(shown / ENOUGH, 1), transform: [{ rotate: `${distance * 4}deg` }] }}
          />
        </View>
      )}
    </>
  );
}

const SPINNER = 40;

const sheet = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1, minHeight: 0, overflow: 'hidden' },
  // Comes into sight when the keyboard reaches it; a screen reader finds it always.
  button: {
    position: 'absolute',
    zIndex: 2,
    alignSelf: 'center',
    minHeight: TOUCH_TARGET,
    justifyContent: 'center',
    paddingHorizontal: spacing.l,
    borderRadius: radii.round,
    backgroundColor: colours.primary,
  },
  unseen: { top: -2 * TOUCH_TARGET },
  spinner: {
    position: 'absolute',
    zIndex: 2,
    alignSelf: 'center',
    width: SPINNER,
    height: SPINNER,
    borderRadius: SPINNER / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.surface,
    boxShadow: '0 1px 6px rgba(0, 0, 0, 0.25)',
    pointerEvents: 'none',
  },
});
