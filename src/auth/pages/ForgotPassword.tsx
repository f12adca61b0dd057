import { useState } from 'react';
import { useForm } from 'react-hook-form';
import { ScrollView, StyleSheet, View } from 'react-native';
import { navigateToForgotPassword, type PageProps } from '@/navigation/navigation';
import { negativeJourneyService } from '@/navigation/negativeJourney';
import { closePages, useGoBack } from '@/navigation/pageSteps';
import { offerRetry } from '@/navigation/retryPopup';
import { usePageTitle } from '@/navigation/usePageTitle';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { firstServerError, httpFailureOf } from '@/platform/api/failure';
import { isSuccess } from '@/platform/api/replyStatus';
import { IMAGE_URIS, IMAGES } from '@/platform/images';
import { masked } from '@/platform/log/logMasking';
import { useFlag } from '@/platform/useFlag';
import { DefaultImage } from '@/ui/DefaultImage';
import { KeyboardRoom } from '@/ui/form/KeyboardRoom';
import { colours, spacing } from '@/ui/theme';
import { afterSignIn } from '../afterSignIn';
import { maskedEmail } from '../emailRules';
import { ForgotPasswordService } from '../forgotPasswordService';
import { newPassword } from '../newPassword';
import { isExpired } from '../pinReplies';
import type { EmailResponse, OtpResponse, RegistrationResponse } from '../records';
import { welcomeNewCustomer } from '../signedUp';
import { FormName, LoginType, signInAnalyticsHelper } from '../signInAnalytics';
import { FadeIn } from './FadeIn';
import { ChannelStep, DoneStep, NewPasswordStep, PinStep, type ResetForm } from './forgotPasswordSteps';
import { formStyles } from './SignInFrame';
import { PIN_SECONDS, useCountdown } from './useCountdown';

const CHANNEL = 0;
const PIN = 1;
const NEW_PASSWORD = 2;
const DONE = 3;

const WRONG_PIN = 'Incorrect OTP Provided.';
const EXPIRED_PIN = 'OTP Expired. Please send a new OTP to continue.';
const SEND_FAILED = 'An error occurred while attempting to send the OTP.';
const NO_PIN = 'Unable to generate OTP';

/** For whoever looks into the console: the answer alone, since the request holds what the shopper typed. */
function debugAnswer(step: string, error: unknown): number | undefined {
  const { status, data } = httpFailureOf(error)?.response ?? {};
  console.debug(step, status, masked(data));
  return status;
}

const reportLinkError = (message?: string) =>
  signInAnalyticsHelper.signInFormError(FormName.signup, LoginType.storecard, message);

/** A one-time PIN, and with it a new password; or a store card linked to the account that is being made. */
export default function ForgotPassword({ navigation, route }: PageProps<'ForgotPassword'>) {
  usePageTitle('Forgot Password');
  // What the page was opened with; later parameters change nothing.
  const [params] = useState(route.params ?? {});
  const { cardNumber, isFromLogin = false, isFromLinkFlow = false, phoneNumber } = params;
  const { control, getValues, setValue, setError, setFocus, clearErrors, trigger } = useForm<ResetForm>({
    mode: 'onBlur',
    defaultValues: { otp: '', password: '', confirmation: '' },
  });
  const [step, setStep] = useState<number>(params.activePage ?? CHANNEL);
  const [isSms, setSms] = useState(true);
  const [busy, setBusy] = useState<'sending' | 'verifying'>();
  const [secondsLeft, restart] = useCountdown(params.isFromLinkFlow === undefined ? 0 : PIN_SECONDS);
  const [email, setEmail] = useState(params.email ?? '');
  const [message, setMessage] = useState(params.message ?? '');
  const [destination, setDestination] = useState('');
  const [token, setToken] = useState('');
  /** The password that the shop has taken already, though signing in with it failed. */
  const [changedTo, setChangedTo] = useState<string>();
  const isCurrent = useFlag('isOTPFlowForLinkCardEnabled');
  const isLinking = isCurrent && isFromLinkFlow;

  useGoBack(navigation, () => {
    if (step === CHANNEL || step === DONE || (step === PIN && isLinking)) return false;
    setStep(step - 1);
    return true;
  });

  const sendOTP = async (isResendOtp: boolean) => {
    const retry = () => void sendOTP(isResendOtp);
    const service = new ForgotPasswordService();
    setBusy('sending');
    setValue('otp', '');
    clearErrors('otp');
    firebaseAnalytics.logEvent('password_reset_otp', { sms: isSms, email: !isSms, resend_otp: isResendOtp });
    try {
      const { data } = await (isCurrent
        ? service.sendOTP({
            isSms,
            isResendOtp,
            isEmailAndSms: false,
            ...(isFromLogin ? { emailAddress: email } : { cardNumber }),
          })
        : service.sendOTPOldVersion({ emailAddress: email, isSms, isResendOtp }));
      if (data.status !== undefined && !isSuccess(data)) {
        offerRetry({
          title: isCurrent ? NO_PIN : undefined,
          message: data.message || SEND_FAILED,
          text: 'Retry',
          retry,
        });
      } else {
        if (isCurrent) setMessage(data.message ?? '');
        else if (!isSms) setDestination(maskedEmail(email));
        else if (data.registeredMaskedMobileNo) setDestination(`******${data.registeredMaskedMobileNo}`);
        setStep(PIN);
        restart();
      }
    } catch (error) {
      debugAnswer('Send PIN', error);
      if (isCurrent) offerRetry({ title: NO_PIN, message: SEND_FAILED, text: 'Retry', retry });
      else await explainFailedSend(retry);
    }
    setBusy(undefined);
  };

  /** The older call doesn't say whether there is an account. */
  const explainFailedSend = async (retry: () => void) => {
    const isFree = await authInstance.validateEmail<EmailResponse>({ emailId: email }).then(
      ({ data }) => data.statusCode === 'Success',
      () => false,
    );
    if (!isFree) {
      offerRetry({ message: SEND_FAILED, text: 'Retry', retry });
      return;
    }
    negativeJourneyService.showError({
      type: 'popup',
      title: NO_PIN,
      message: 'We are unable to generate an OTP for the email address provided as the account does not exist.',
      primaryText: 'Close',
      primaryAction: negativeJourneyService.clearError,
    });
  };

  const sendOTPToLinkCard = async () => {
    const { otpIndicator = 'C' } = params;
    setBusy('sending');
    try {
      const { data } = await authInstance.sendOtpToLinkCard<OtpResponse>({
        ...(otpIndicator !== 'C' && { email }),
        ...(otpIndicator !== 'E' && { cellPhone: phoneNumber }),
        isResendOtp: true,
      });
      if (isSuccess(data)) {
        setMessage(data.message ?? '');
        restart();
      } else {
        reportLinkError(data.message);
        offerRetry({ message: data.message || SEND_FAILED, text: 'Retry', retry: () => void sendOTPToLinkCard() });
      }
    } catch (error) {
      debugAnswer('Send PIN for a card', error);
      const reason = firstServerError(error)?.message;
      if (reason) reportLinkError(reason);
      offerRetry({ message: SEND_FAILED, text: 'Retry', retry: () => void sendOTPToLinkCard() });
    }
    setBusy(undefined);
  };

  const refusePin = (reply: OtpResponse) => setError('otp', { message: isExpired(reply) ? EXPIRED_PIN : WRONG_PIN });

  const failPin = (error: unknown, retry: () => void) => {
    const isRefused = debugAnswer('Check PIN', error) === 400;
    refusePin({ message: isRefused ? firstServerError(error)?.message : undefined });
    if (isRefused) return;
    offerRetry({ message: 'An error occurred while attempting to validate the OTP', text: 'Retry', retry });
  };

  const validateOTP = async () => {
    const otp = getValues('otp');
    const service = new ForgotPasswordService();
    setBusy('verifying');
    firebaseAnalytics.logEvent('password_reset_otp_validation');
    try {
      const { data } = await (isCurrent
        ? service.validateOTP({ otp, ...(isFromLogin ? { email } : { cardNumber }) })
        : service.validateOTPOldVersion({ customerUid: email, otp }));
      if (data.status === 'Success') {
        clearErrors('otp');
        if (isCurrent && data.emailId) setEmail(data.emailId);
        setToken(data.secureToken ?? '');
        setStep(NEW_PASSWORD);
      } else {
        refusePin(data);
      }
    } catch (error) {
      failPin(error, () => void validateOTP());
    }
    setBusy(undefined);
  };

  const registerWithLinkCard = async () => {
    const { dateOfBirth, titleCode, firstName, lastName, otpIndicator, notificationFlag = false } = params;
    setBusy('verifying');
    try {
      const { data } = await authInstance.createLinkCardUser<RegistrationResponse>({
        dateOfBirth,
        titleCode,
        firstName,
        lastName,
        cardId: cardNumber,
        emailId: email,
        phoneNumber,
        entity: 'B2C',
        password: newPassword.get(),
        smsNotification: notificationFlag,
        emailNotification: notificationFlag,
        phoneNotification: notificationFlag,
        selectedCardEntityType: 'B2C',
        forceRegistration: false,
        businessRegistered: false,
        otp: getValues('otp'),
        useOtp: true,
        otpIndicator,
      });
      if (data.statusCode === 'ACCESS_TOKEN') {
        welcomeNewCustomer(LoginType.storecard);
        closePages(navigation, 4);
        return;
      }
      reportLinkError(data.message);
      refusePin(data);
    } catch (error) {
      reportLinkError((error as Partial<Error>).message);
      failPin(error, () => void registerWithLinkCard());
    }
    setBusy(undefined);
  };

  const verify = () => {
    if (getValues('otp') === '') setError('otp', { message: MISSING_PIN });
    else void (isLinking ? registerWithLinkCard() : validateOTP());
  };

  const failChange = (text = 'An error occurred while attempting to change your password') =>
    offerRetry({ message: text, text: 'Retry', retry: () => void resetPassword() });

  const resetPassword = async () => {
    const { password: pwd, confirmation: checkPwd } = getValues();
    setBusy('verifying');
    if (pwd !== changedTo) {
      const service = new ForgotPasswordService();
      firebaseAnalytics.logEvent('password_reset');
      try {
        const { data } = await (isCurrent
          ? service.resetPassword({ pwd, checkPwd, token })
          : service.resetPasswordOldVersion({ pwd, checkPwd, token }));
        if (data.status !== 'Success') {
          failChange();
          setBusy(undefined);
          return;
        }
      } catch (error) {
        const isDifferent = debugAnswer('Reset password', error) === 400 && isCurrent;
        failChange(isDifferent ? 'Passwords do not match.' : undefined);
        setBusy(undefined);
        return;
      }
      setChangedTo(pwd);
    }
    await signIn(pwd);
    setBusy(undefined);
  };

  const signIn = async (password: string) => {
    setBusy('verifying');
    try {
      await authInstance.requestAndSaveUserToken({ username: email, password });
    } catch {
      offerRetry({
        message: 'An error has occurred while attempting to sign in.',
        text: 'Retry',
        retry: () => void signIn(password),
      });
      setBusy(undefined);
      return;
    }
    afterSignIn.run();
    closePages(navigation, isFromLogin ? 2 : 4);
    navigateToForgotPassword({ activePage: DONE, email });
  };

  return (
    <KeyboardRoom style={styles.page}>
      <ScrollView keyboardShouldPersistTaps="handled">
        <View style={styles.band}>
          <DefaultImage
            source={{ uri: IMAGE_URIS.TELVO_LOGO }}
            fallbackImage={IMAGES.TELVO_LOGO_WHITE}
            style={styles.logo}
            contentFit="contain"
            alt="Telvo"
          />
        </View>
        <FadeIn step={step} duration={400} style={[formStyles.step, styles.content]}>
          {step === CHANNEL && (
            <ChannelStep
              isSms={isSms}
              onChoose={setSms}
              isBusy={busy === 'sending'}
              onSend={() => void sendOTP(false)}
            />
          )}
          {step === PIN && (
            <PinStep
              control={control}
              explanation={isCurrent ? message : olderExplanation(isSms, destination)}
              secondsLeft={secondsLeft}
              busy={busy}
              onEdited={(text) => (text === '' ? setError('otp', { message: MISSING_PIN }) : clearErrors('otp'))}
              onVerify={verify}
              onResend={() => void (isLinking ? sendOTPToLinkCard() : sendOTP(true))}
            />
          )}
          {step === NEW_PASSWORD && (
            <NewPasswordStep
              {...{ control, trigger, clearErrors, setFocus, email }}
              isBusy={busy === 'verifying'}
              onReset={() => void resetPassword()}
            />
          )}
          {step === DONE && <DoneStep onContinue={() => closePages(navigation)} />}
        </FadeIn>
      </ScrollView>
    </KeyboardRoom>
  );
}

const MISSING_PIN = 'Please enter OTP to proceed';

function olderExplanation(isSms: boolean, destination: string): string {
  const shown = destination && ` (${destination})`;
  return `Please confirm the One Time Pin sent to your ${isSms ? 'Mobile number' : 'e-mail address'}${shown}`;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  band: { alignItems: 'center', padding: spacing.l, backgroundColor: '#000' },
  logo: { width: 150, height: 30 },
  content: { padding: spacing.xl },
});
