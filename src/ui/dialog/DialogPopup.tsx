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
          primaryAction={() => dialog.primaryAction()}
          secondaryText={dialog.secondaryText}
          secondaryAction={dialog.secondaryAction && (() => dialog.secondaryAction?.())}
          onClose={() => {
            dialog.onClose();
            dialogPopupService.hideDialog();
          }}
        />
      )}
    </View>
  );
}

/** A question that is left only by one of its buttons or its close icon. */
export function DialogPopup(props: DialogPopupOptions) {
  const { title, message, primaryText, primaryAction, secondaryText, secondaryAction, onClose } = props;
  const { width, height } = useAppSize();
  const answer = (action: () => void) => () => {
    action();
    dialogPopupService.hideDialog();
  };
  return (
    <Modal transparent animationType="none" aria-label={title}>
      <View style={styles.backdrop}>
        {/* Half the width down; in a low window less, so that the buttons stay in reach. */}
        <View style={[styles.card, { width: width - 40, marginTop: Math.min(width / 2, height / 4) }]}>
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
          <Button text={primaryText} onPress={answer(primaryAction)} style={styles.button} />
          {secondaryText && secondaryAction && (
            <Button
              look="outlined"
              text={secondaryText}
              onPress={answer(secondaryAction)}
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
