import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSize } from '@/ui/appSize';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { Modal } from '@/ui/Modal';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { SupportContact } from '../../supportContact';
import { helpStyles } from '../HelpCards';
import { emphasis, rich } from './answers';
import { Spans } from './Spans';

const CONTACT = rich`Please contact our Online Support Centre on ${emphasis`${SupportContact.number}`} or mail us ${emphasis`${SupportContact.email}`} and a representative will assist you.`;

/** For a shopper whose question is not among the others. */
export function HelpBox() {
  const [isShown, setShown] = useState(false);
  return (
    <View style={[helpStyles.card, styles.row, styles.box]}>
      <Text weight="700" style={[helpStyles.text, styles.question]}>
        {"Didn't get what you were looking for?"}
      </Text>
      <Button text="Help" onPress={() => setShown(true)} style={styles.button} />
      <ContactSheet isShown={isShown} onClose={() => setShown(false)} />
    </View>
  );
}

/** Any touch closes it. */
function ContactSheet({ isShown, onClose }: { isShown: boolean; onClose: () => void }) {
  const { width } = useAppSize();
  const { bottom } = useSafeAreaInsets();
  return (
    <Modal visible={isShown} transparent animationType="fade" onRequestClose={onClose} aria-label="Contact us">
      <Pressable onPress={onClose} accessible={false} tabIndex={-1} style={styles.layer}>
        <View style={[styles.sheet, { width, paddingBottom: bottom + spacing.xxl }]}>
          <View style={styles.row}>
            <Text weight="700" role="heading" style={styles.title}>
              Contact us
            </Text>
            <Pressable onPress={onClose} role="button" aria-label="Close" style={styles.close}>
              <Icons.Close width={24} height={24} />
            </Pressable>
          </View>
          <Text style={helpStyles.text}>
            <Spans spans={CONTACT.spans} />
          </Text>
        </View>
      </Pressable>
    </Modal>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  box: { backgroundColor: colours.text },
  question: { flex: 1, marginRight: spacing.m, color: colours.surface },
  button: { paddingHorizontal: 20, borderRadius: 5, backgroundColor: colours.surface },
  layer: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', backgroundColor: colours.overlay },
  sheet: {
    gap: spacing.s,
    paddingTop: spacing.m,
    paddingHorizontal: 20,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: colours.surface,
  },
  title: { flex: 1, fontSize: textSizes.heading, color: colours.text },
  close: { width: TOUCH_TARGET, height: TOUCH_TARGET, alignItems: 'flex-end', justifyContent: 'center' },
});
