import { useContext } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useAppSize } from '@/ui/appSize';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { Modal } from '@/ui/Modal';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { DialogPopupContext } from './DialogPopupContext';
import { dialogPopupService, type DialogPopupOptions } from './dialogPopupService';

const thenHide = (action: () => void) => () => {
  action();
  dialogPopupService.hideDialog();
};

/** Shows the current question over the whole app. */
export function DialogPopupNotifier() {
  const dialog = useContext(DialogPopupContext);
  return (
    <View style={styles.layer}>
      {dialog && (
        <DialogPopup
          title={dialog.title}
          message={dialog.message}
          primaryText={dialog.primaryText}
          primaryAction={thenHide(dialog.primaryAction)}
          secondaryText={dialog.secondaryText}
          secondaryAction={dialog.secondaryAction && thenHide(dialog.secondaryAction)}
          onClose={thenHide(dialog.onClose)}
        />
      )}
    </View>
  );
}

interface DialogPopupProps extends DialogPopupOptions {
  /** Without it the back key does nothing. */
  onBackKey?: () => void;
  /** The card begins halfway down the screen, and leaves the head of the page in sight. */
  isLow?: boolean;
}

/** What a card needs below its top edge. */
const CARD_ROOM = 320;

/** A question that is left only by one of its buttons or its close icon. */
export function DialogPopup(props: DialogPopupProps) {
  const { title, message, primaryText, primaryAction, secondaryText, secondaryAction, onClose } = props;
  const { width, height } = useAppSize();
  // In a low window it begins further up, so that the buttons stay in reach.
  const marginTop = props.isLow ? Math.min(height / 2, height - CARD_ROOM) : Math.min(width / 2, height / 4);
  return (
    <Modal isPopup transparent animationType="none" aria-label={title} onRequestClose={props.onBackKey}>
      <View style={styles.backdrop}>
        <View style={[styles.card, { width: width - 40, marginTop }]}>
          <View style={styles.header}>
            <Text weight="700" style={styles.title} role="heading">
              {title}
            </Text>
            <Pressable onPress={onClose} role="button" aria-label="Close" hitSlop={10} style={styles.close}>
              <Icons.Close width={24} height={24} />
            </Pressable>
          </View>
          <Text style={styles.message}>{message}</Text>
          <View style={styles.divider} />
          <Button text={primaryText} onPress={primaryAction} style={styles.button} />
          {secondaryText && secondaryAction && (
            <Button
              look="outlined"
              text={secondaryText}
              onPress={secondaryAction}
              style={[styles.button, styles.secondary]}
            />
          )}
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, zIndex: 100, elevation: 100 },
  backdrop: { flex: 1, alignItems: 'center', backgroundColor: 'rgba(17, 17, 17, 0.4)' },
  card: { alignItems: 'center', padding: 20, paddingBottom: 24, borderRadius: 20, backgroundColor: colours.surface },
  header: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, marginHorizontal: 32, fontSize: 18, textAlign: 'center', color: colours.text },
  close: { position: 'absolute', right: 0 },
  message: { marginTop: 16, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colours.text },
  divider: { width: 35, height: 3, marginVertical: 16, borderRadius: 2, backgroundColor: '#d8d8d8' },
  button: { width: 200, borderRadius: 5 },
  secondary: { marginTop: 12, backgroundColor: colours.surface },
});
