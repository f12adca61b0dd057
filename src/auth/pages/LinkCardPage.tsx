/*
 * Turns the card a shopper picks into one of three outcomes: a password reset for that card, a PIN
 * that leads to linking it, or a fresh account. The chosen number and the running action are the
 * only local state, and the card itself and the button's meaning are derived from them at each
 * render. Linking and creating both pass through one function that logs, marks the page busy and
 * catches what is thrown. A reply that arrives but reports no success is dealt with inside the
 * step that asked for it.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { navigateToForgotPassword, type PageProps } from '@/navigation/navigation';
import { closePages } from '@/navigation/pageSteps';
import { offerRetry } from '@/navigation/retryPopup';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { firstServerError, httpFailureOf } from '@/platform/api/failure';
import { isSuccess } from '@/platform/api/replyStatus';
import { masked } from '@/platform/log/logMasking';
import { useFlag } from '@/platform/useFlag';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, spacing } from '@/ui/theme';
import { newPassword } from '../newPassword';
import type { CustomerCard, OtpResponse, RegistrationRequest, RegistrationResponse } from '../records';
import { welcomeNewCustomer } from '../signedUp';
import { FormName, LoginType, signInAnalyticsHelper } from '../signInAnalytics';
import { RadioButtonGroup } from './RadioButtonGroup';
import { formStyles } from './SignInFrame';

type Action = 'CREATE' | 'LINK';

const LOGIN_TYPES = { CREATE: LoginType.regular, LINK: LoginType.storecard };

/** A card that has an online profile is taken over by a new password; one without is linked to the new profile. */
function isOnlineUser(card: CustomerCard | undefined): boolean {
  // All four conditions must hold, and no card counts as not online. A selectable B2C card with
  // registeredProfileExists true but profileExists false gives false, so it goes the way of
  // linking.
  return Boolean(card?.canSelect && card.entity !== 'B2B' && card.registeredProfileExists && card.profileExists);
}

/** The new customer has store cards already: they take one over or get another. */
export default function LinkCardPage({ navigation, route }: PageProps<'LinkCard'>) {
  const { customerCards, customerDetails, notificationFlag, emailId, phoneNumber } = route.params;
  const [cardNumber, setCardNumber] = useState('');
  const [busy, setBusy] = useState<Action>();
  const canLink = useFlag('isOTPFlowForLinkCardEnabled');
  // Looked up from its number at each render, so card and number can't disagree. It is undefined
  // when nothing matches, hence the optional chaining further down.
  const card = customerCards.find((other) => other.cardNumber === cardNumber);
  const isOnline = isOnlineUser(card);
  // With the flag off a reset is the one way to take over a card. With it on, a card that is not
  // online gives false, and the same button then reads "Continue" and sends a PIN.
  const isReset = !canLink || isOnline;

  // An empty otpEmail falls back to the customer's own address too, as || skips empty strings as
  // well as missing ones.
  const getActiveEmailID = () => card?.otpEmail || customerDetails.emailId;

  const redirectToForgotPassword = () =>
    navigateToForgotPassword({
      activePage: 0,
      email: getActiveEmailID(),
      cardNumber,
      isFromLinkFlow: false,
    });

  const reportError = (action: Action, message?: string) =>
    signInAnalyticsHelper.signInFormError(FormName.signup, LOGIN_TYPES[action], message);

  const negativeJourneyPopUp = (action: Action, message?: string) =>
    offerRetry({
      message: message || 'An error has ocurred while attempting to create an account',
      // The retry enters by the outer function, so logging, the busy state and error handling
      // apply to it as to the first attempt.
      retry: () => void createOrLinkCard(action),
    });

  const createOrLinkCard = async (action: Action) => {
    firebaseAnalytics.logEvent('user_card', { card: action });
    setBusy(action);
    try {
      // Awaited inside the try, so that a rejection from either step lands in the catch below and
      // not with the caller, which discards the promise.
      await (action === 'LINK' ? sendPin() : createAccountWithLinkCard());
    } catch (error) {
      // For an error that is no HTTP failure the empty object leaves status and data undefined
      // instead of throwing here.
      const { status, data } = httpFailureOf(error)?.response ?? {};
      console.debug('Store card', action, status, masked(data));
      const message = firstServerError(error)?.message;
      // A failed LINK without a server message goes unreported, while a failed CREATE is reported
      // even then. The popup gets no message from here, so it shows its general text.
      if (message || action === 'CREATE') reportError(action, message);
      negativeJourneyPopUp(action);
    }
    // Reached after success and after a handled failure alike, since the catch doesn't rethrow;
    // otherwise both buttons would stay disabled.
    setBusy(undefined);
  };

  const sendPin = async () => {
    const indicator = card?.otpIndicator;
    // Spreading false adds no key, so the indicator decides where the PIN goes: 'E' sends only
    // email, 'C' only cellPhone, 'B' both.
    const { data } = await authInstance.sendOtpToLinkCard<OtpResponse>({
      ...((indicator === 'E' || indicator === 'B') && { email: emailId }),
      ...((indicator === 'C' || indicator === 'B') && { cellPhone: phoneNumber }),
      isResendOtp: false,
    });
    // A refusal in the reply doesn't throw, so it is reported here, and the return keeps the PIN's
    // page from opening.
    if (!isSuccess(data)) {
      reportError('LINK', data.message);
      negativeJourneyPopUp('LINK', data.message);
      return;
    }
    // The PIN's page closes this one with itself: over another page it would close that one.
    if (navigation.isFocused()) redirectToOTPFlow(data.message);
  };

  const redirectToOTPFlow = (message?: string) => {
    const { birthDate, titleCode, firstName, lastName } = customerDetails;
    // Email and phone are the route's own, the pair that sendPin used. Those in customerDetails
    // can differ, as RegisterPage lets the shop's record override them there.
    navigateToForgotPassword({
      activePage: 1,
      email: emailId,
      cardNumber,
      isFromLinkFlow: true,
      message,
      dateOfBirth: birthDate,
      titleCode,
      firstName,
      lastName,
      phoneNumber,
      otpIndicator: card?.otpIndicator,
      notificationFlag,
    });
  };

  const createAccountWithLinkCard = async () => {
    // The password comes from the shared holder that RegisterPage fills before it opens this page.
    // Here forceRegistration is true, where the first request sent false.
    const { data } = await authInstance.registerUser<RegistrationResponse>({
      emailId: customerDetails.emailId,
      firstName: customerDetails.firstName,
      lastName: customerDetails.lastName,
      phoneNumber: customerDetails.phoneNumber,
      titleCode: customerDetails.titleCode,
      birthDate: customerDetails.birthDate,
      password: newPassword.get(),
      smsNotification: notificationFlag,
      emailNotification: notificationFlag,
      phoneNotification: notificationFlag,
      forceRegistration: true,
    } satisfies RegistrationRequest);
    if (data.statusCode === 'ACCESS_TOKEN') {
      welcomeNewCustomer(LoginType.regular);
      // One more than RegisterPage closes at the same point, because this page was opened from
      // that one.
      closePages(navigation, 3);
    } else {
      reportError('CREATE', data.message);
      negativeJourneyPopUp('CREATE');
    }
  };

  return (
    <ScrollView keyboardShouldPersistTaps="handled" style={styles.page} contentContainerStyle={styles.content}>
      <Text style={formStyles.text}>
        {'The following Telvo card/s were found linked to '}
        <Text weight="700">{isOnline ? 'an online' : 'a store'}</Text>
        {' profile with your details.'}
      </Text>
      <RadioButtonGroup
        data={customerCards}
        circleSize={8}
        selectedBtn={(chosen) => {
          // Also called for the row the list selects by itself, so the main button can be enabled
          // before any press. A card without a number leaves the previous choice in place.
          if (chosen.cardNumber) setCardNumber(chosen.cardNumber);
        }}
      />
      <Button
        text={isReset ? 'Reset password' : 'Continue'}
        disabled={cardNumber === '' || busy !== undefined}
        busy={busy === 'LINK'}
        onPress={isReset ? redirectToForgotPassword : () => void createOrLinkCard('LINK')}
        style={formStyles.button}
      />
      <Text weight="700" style={[formStyles.text, formStyles.centred]}>
        OR
      </Text>
      <Button
        look="outlined"
        text="Create new card"
        disabled={busy !== undefined}
        busy={busy === 'CREATE'}
        onPress={() => void createOrLinkCard('CREATE')}
        style={formStyles.button}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.page },
  content: { padding: spacing.l, gap: spacing.l },
});
