import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { raiseDoubleTapShield } from './DoubleTapShield';
import { useHeldFocus } from './focus';

interface OverlayProps {
  /** What a screen reader calls it. */
  name: string;
  /** False while it slides away, or waits out of sight: then no keyboard and no screen reader gets in. */
  isOpen?: boolean;
  /** Escape asks for it, and a screen reader's gesture of that name. */
  onEscape: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * A dialog that is drawn in place, over all of its parent. It takes the focus, keeps it inside and gives it back. The
 * second press of a double tap reaches neither the dialog nor what it uncovers. What it covers lies in a `Behind`.
 */
export function Overlay({ name, isOpen = true, onEscape, style, children }: OverlayProps) {
  const layer = useRef<View>(null);
  const keys = useHeldFocus(layer, { name, isOpen, onEscape });
  // With another name it is another dialog.
  useLayoutEffect(() => {
    if (!isOpen) return;
    raiseDoubleTapShield();
    return raiseDoubleTapShield;
  }, [isOpen, name]);
  return (
    <View
      ref={layer}
      role="dialog"
      aria-label={name}
      aria-modal={isOpen}
      aria-hidden={!isOpen}
      onAccessibilityEscape={onEscape}
      collapsable={false}
      {...keys}
      style={[styles.layer, style]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none', outlineWidth: 0, outlineStyle: 'solid' },
});
