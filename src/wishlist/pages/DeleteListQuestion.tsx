/*
 * Asks in a modal window whether a list should go, and reports the answer through two callbacks.
 * It neither deletes nor hides anything itself: the parent holds `visible` and must turn it off
 * after either answer.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { Modal } from '@/ui/Modal';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

interface DeleteListQuestionProps {
  visible: boolean;
  onDelete: () => void;
  onClose: () => void;
}

export function DeleteListQuestion({ visible, onDelete, onClose }: DeleteListQuestionProps) {
  // The backdrop, the cross, Cancel and the system's own close request all end in `onClose`. The
  // backdrop comes before the card as its sibling, so the card lies on top and a press on the card
  // does not close the window.
  return (
    <Modal aria-label="Delete this list?" transparent animationType="fade" visible={visible} onRequestClose={onClose}>
      <View style={styles.window}>
        <Pressable onPress={onClose} role="button" aria-label="Cancel" style={styles.backdrop} />
        <View style={styles.card}>
          <Pressable onPress={onClose} role="button" aria-label="Close" hitSlop={12} style={styles.close}>
            <Icons.CloseDrawer width={20} height={20} />
          </Pressable>
          <Text style={styles.question}>Are you sure you want to delete this list?</Text>
          <View style={styles.answers}>
            <Button text="Yes" look="text" onPress={onDelete} style={styles.answer} />
            <Button text="Cancel" look="text" onPress={onClose} style={styles.answer} textStyle={styles.cancel} />
          </View>
        </View>
      </View>
    </Modal>
  );
}

/**
 * The card is 330 wide but at most 94% of the window: 320 gives about 301. Its top padding of 44
 * clears the cross, which ends at 12 + 20 = 32.
 */
const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  card: {
    width: 330,
    maxWidth: '94%',
    paddingTop: 44,
    paddingHorizontal: 20,
    borderRadius: 12,
    backgroundColor: colours.surface,
  },
  close: { position: 'absolute', top: 12, right: 12 },
  question: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: colours.text },
  answers: { flexDirection: 'row', marginVertical: 10 },
  answer: { flex: 1 },
  cancel: { color: colours.text },
});
