import { useContext, useEffect } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import type { NegativeJourneyError } from '@/navigation/negativeJourney';
import { negativeJourneyService } from '@/navigation/negativeJourney';
import { NegativeJourneyContext } from '@/navigation/NegativeJourneyContext';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { IMAGES } from '@/platform/images';
import { useAppSize } from '@/ui/appSize';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { Modal } from '@/ui/Modal';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

/** Shows the current failure over the whole app; each new one as a fresh view. */
export function NegativeJourneyNotifier() {
  const error = useContext(NegativeJourneyContext);
  return (
    <View style={styles.layer}>
      {error && (
        <NegativeJourney
          key={error.uuid}
          type={error.type}
          title={error.title}
          message={error.message}
          primaryAction={error.primaryAction}
          primaryText={error.primaryText}
          secondaryAction={error.secondaryAction}
          secondaryText={error.secondaryText}
          onComplete={() => negativeJourneyService.clearError()}
        />
      )}
    </View>
  );
}

interface NegativeJourneyProps extends NegativeJourneyError {
  /** The shopper dismissed the pop-up without a button. */
  onComplete?: () => void;
}

/** A failure in words, as a pop-up or a full screen. Its buttons only run their actions. */
export function NegativeJourney({ type, onComplete, ...error }: NegativeJourneyProps) {
  const { width, height } = useAppSize();
  useEffect(() => firebaseAnalytics.logEvent('negative_journey', { view_type: type }), [type]);

  if (type === 'fullscreen') {
    return (
      <View style={[styles.fullscreen, { width, height }]}>
        <Content {...error} buttonLook="filled" />
      </View>
    );
  }
  if (type !== 'popup') return null;
  return (
    <Modal
      aria-label={error.title || 'Something went wrong'}
      isPopup
      transparent
      animationType="none"
      onRequestClose={onComplete}
    >
      <View style={styles.centre}>
        {/* The close icon says the same to those who cannot tap beside the card. */}
        <Pressable style={styles.backdrop} onPress={onComplete} tabIndex={-1} accessible={false} aria-hidden />
        <View style={styles.card} role="alert">
          <Pressable onPress={onComplete} role="button" aria-label="Close" hitSlop={20} style={styles.close}>
            <Icons.CloseDrawer width={20} height={20} />
          </Pressable>
          <Content {...error} buttonLook="text" />
        </View>
      </View>
    </Modal>
  );
}

type ContentProps = Omit<NegativeJourneyError, 'type'> & { buttonLook: 'filled' | 'text' };

function Content({ buttonLook, ...error }: ContentProps) {
  const { title, message, primaryAction, primaryText, secondaryAction, secondaryText } = error;
  const isText = buttonLook === 'text';
  return (
    <>
      <Text weight="700" style={styles.title} role="heading">
        {title || 'Ooops!'}
      </Text>
      <Image source={IMAGES.NEGATIVE_JOURNEYS.OPEN_BOX} style={styles.picture} alt="" />
      {/* A server's own words can be long; the buttons stay within reach. */}
      <ScrollView style={styles.messageArea}>
        <Text style={styles.message}>{message}</Text>
      </ScrollView>
      <Button
        text={primaryText || 'Try again'}
        onPress={primaryAction}
        look={buttonLook}
        style={isText ? [styles.textButton, styles.firstTextButton] : [styles.button, styles.firstButton]}
        textStyle={styles.caption}
      />
      {secondaryAction && (
        <Button
          text={secondaryText || 'Back'}
          onPress={secondaryAction}
          look={isText ? 'text' : 'outlined'}
          style={isText ? styles.textButton : [styles.button, styles.secondButton]}
          textStyle={styles.caption}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, zIndex: 100, elevation: 100 },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(17, 17, 17, 0.2)' },
  card: {
    width: 330,
    maxWidth: '100%',
    maxHeight: '90%',
    alignItems: 'center',
    paddingTop: 20,
    paddingBottom: 25,
    borderRadius: 12,
    backgroundColor: colours.surface,
  },
  fullscreen: { alignItems: 'center', justifyContent: 'center', backgroundColor: colours.surface },
  close: { position: 'absolute', top: 16, right: 16, zIndex: 1 },
  title: { marginHorizontal: 44, marginBottom: 30, fontSize: 20, textAlign: 'center', color: colours.text },
  picture: { width: 106, height: 92 },
  messageArea: { flexGrow: 0, marginTop: 20 },
  message: {
    marginHorizontal: 35,
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
    color: colours.text,
  },
  textButton: { padding: 15 },
  firstTextButton: { marginTop: 15 },
  button: { width: 220, height: 45, borderRadius: 30 },
  firstButton: { marginTop: 20 },
  secondButton: { marginTop: 24 },
  caption: { fontSize: 18 },
});
