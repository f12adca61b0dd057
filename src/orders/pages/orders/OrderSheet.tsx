import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSize } from '@/ui/appSize';
import { Modal } from '@/ui/Modal';
import { colours, spacing } from '@/ui/theme';

interface OrderSheetProps {
  /** It holds a text and nothing to do: a tap anywhere closes it. */
  isAdvice: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** The sheet of an order's page, as high as what it holds. */
export function OrderSheet({ isAdvice, onClose, children }: OrderSheetProps) {
  const { width } = useAppSize();
  const { bottom } = useSafeAreaInsets();
  // Keyboards and screen readers have the cross.
  const closing = { onPress: onClose, accessible: false, tabIndex: -1 } as const;
  return (
    <Modal transparent animationType="fade" aria-label="Order" onRequestClose={onClose}>
      <View style={styles.backdrop}>
        <View style={[styles.sheet, isAdvice && styles.advice, { width, paddingBottom: bottom + spacing.l }]}>
          {isAdvice ? <Pressable {...closing}>{children}</Pressable> : children}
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
    maxHeight: '90%',
    paddingTop: spacing.s,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: colours.surface,
  },
  advice: { backgroundColor: '#F9F9F9' },
});
