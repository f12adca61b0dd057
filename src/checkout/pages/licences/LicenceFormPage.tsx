/*
 * Frames the licence forms with what they share: an address dialog, a photo picker, a footer and a
 * waiting message. The parent owns the details and does the sending, while address and photo are
 * state here. Once all three are there, the footer's button hands them to `onSend`, and the
 * message covers the form until that promise resolves.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { type UseFormReturn, useFormState, useWatch } from 'react-hook-form';
import { Keyboard, ScrollView, StyleSheet } from 'react-native';
import type { PickedImage } from '@/platform/device/pictureRecords';
import { Logger } from '@/platform/log/logger';
import { KeyboardRoom } from '@/ui/form/KeyboardRoom';
import { Footer, LinkTVLicenceStatus } from './formWidgets';
import type { TVLicenceAddressValues } from './licenceAddress';
import type { TVLicenceDetailsValues } from './licenceDetails';
import { styles as shared } from './styles';
import { TVLicenceAddressBar } from './TVLicenceAddressBar';
import { TVLicenceAddressForm, useAddressForm } from './TVLicenceAddressForm';
import { TVLicenceImagePicker } from './TVLicenceImagePicker';
import type { LicenceEntries } from './updateForm';

/**
 * How long the first waiting message stays before another one admits the delay.
 */
const SLOW_MS = 10000;

interface LicenceFormPageProps {
  details: UseFormReturn<TVLicenceDetailsValues>;
  /** A buy-now's; the trolley when absent. */
  cartId?: string;
  primaryButtonText: string;
  /**
   * Its promise sets how long the shopper waits: the form comes back when it resolves. Outcomes,
   * such as closing the page, are the parent's to handle.
   */
  onSend: (entries: LicenceEntries, cartId: string) => Promise<void>;
  onCancel: () => void;
  /** The page's column, with the two parts where it wants them. */
  children: (parts: { addressBar: ReactNode; imagePicker: ReactNode }) => ReactNode;
}

/** What linking and applying share: valid details, an address and a photo are sent while the shopper waits. */
export function LicenceFormPage({
  details,
  cartId,
  primaryButtonText,
  onSend,
  onCancel,
  children,
}: LicenceFormPageProps) {
  const { addressForm, showTVLicenceAddressForm, setShowTVLicenceAddressForm } = useAddressForm();
  const [address, setAddress] = useState<TVLicenceAddressValues>();
  const [image, setImage] = useState<PickedImage>();
  /** Empty while nothing is being sent. */
  const [message, setMessage] = useState('');
  // Subscribes this component to the validity, so the button follows what is typed into the
  // parent's fields.
  const { isValid } = useFormState({ control: details.control });
  // Fills the address bar until a first submit. After that the submitted address wins: with 5
  // submitted, then 7 typed and cancelled, the bar still shows 5.
  const typed = useWatch({ control: addressForm.control });
  // What was typed after a submit and then cancelled has passed no check.
  const { streetNumber, streetAddress } = address ?? typed;

  useEffect(() => {
    if (cartId) Logger.info('Set cart ID', { cartId });
  }, [cartId]);

  async function handleLinkTVLicence() {
    // The button is disabled in these cases already; the check also narrows both types for the
    // call below.
    if (!address || !image) return;
    Keyboard.dismiss();
    setMessage('Hang tight while we communicate with SABC. This might take a few seconds.');
    // `setTimeout` passes its third argument on, so this calls `setMessage` with the text after
    // ten seconds.
    const timer = setTimeout(setMessage, SLOW_MS, 'Communicating with SABC is taking longer than expected.');
    // The details are read at this moment, and 'current' stands for the trolley when no cart was
    // given.
    await onSend({ details: details.getValues(), address, image }, cartId ?? 'current');
    // Cleared before the message is emptied; a timer still running would bring up the second
    // message after the answer and hide the form again.
    clearTimeout(timer);
    setMessage('');
  }

  // While a message shows, the scroll view is hidden but stays mounted, so its fields and scroll
  // position aren't torn down. The status takes the place of the footer, so nothing can be sent
  // twice.
  return (
    <KeyboardRoom style={shared.page}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={message !== '' && styles.covered}
        contentContainerStyle={shared.container}
      >
        {children({
          addressBar: (
            <TVLicenceAddressBar
              streetNumber={streetNumber}
              streetAddress={streetAddress}
              onPress={() => setShowTVLicenceAddressForm(true)}
            />
          ),
          imagePicker: (
            <TVLicenceImagePicker selectedImage={image} onPhotoTaken={setImage} onPhotoSelected={setImage} />
          ),
        })}
      </ScrollView>
      <TVLicenceAddressForm
        visible={showTVLicenceAddressForm}
        form={addressForm}
        onClose={() => setShowTVLicenceAddressForm(false)}
        onSubmit={setAddress}
      />
      {message ? (
        <LinkTVLicenceStatus message={message} />
      ) : (
        <Footer
          primaryButtonText={primaryButtonText}
          linkDisabled={!isValid || !address || !image}
          onLinkTVLicence={() => void handleLinkTVLicence()}
          onCancel={onCancel}
        />
      )}
    </KeyboardRoom>
  );
}

// Out of reach of keys and screen readers too.
const styles = StyleSheet.create({ covered: { display: 'none' } });
