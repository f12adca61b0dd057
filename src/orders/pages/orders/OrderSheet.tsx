import { type ReactNode, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSize } from '@/ui/appSize';
import { useHeldFocus } from '@/ui/focus';
import { Modal } from '@/ui/Modal';
import { colours, spacing } from '@/ui/theme';

const NAMES = { options: 'Order options', cancel: 'Cancel order', help: 'Help', tracking: 'Tracking' };

interface OrderSheetProps {
  view: keyof typeof NAMES;
  onClose: () => void;
  children: ReactNode;
}

/** The sheet of an order's page, as high as what it holds. */
export function OrderSheet({ view, onClose, children }: OrderSheetProps) {
  const { width } = useAppSize();
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<View>(null);
  // The button that leads to the next view goes with its own, and would take the focus along.
  const held = useHeldFocus(sheet, { name: view, isOpen: true, onEscape: onClose });
  const isAdvice = view === 'cancel' || view === 'help';
  // Keyboards and screen readers have the cross.
  const closing = { onPress: onClose, accessible: false, tabIndex: -1 } as const;
  return (
    <Modal transparent animationType="fade" aria-label={NAMES[view]} onRequestClose={onClose}>
      <View style={styles.backdrop}>
        <View
          ref={sheet}
          {...held}
          style={[styles.sheet, isAdvice && styles.advice, { width, paddingBottom: bottom + spacing.l }]}
        >
          {/* A tap that nothing in the sheet takes closes it. The tracking scrolls, and its sections take theirs. */}
          {view === 'tracking' ? children : <Pressable {...closing}>{children}</Pressable>}
        </View>
        <Pressable {...closing} style={StyleSheet.absoluteFill} />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', backgroundColor: colours.overlay },
  sheet: {
    zIndex: 1,
    outlineWidth: 0,
    maxHeight: '90%',
    paddingTop: spacing.s,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: colours.surface,
  },
  advice: { backgroundColor: '#F9F9F9' },
});
