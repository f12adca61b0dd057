import { type ComponentProps, useEffect, useState } from 'react';
import { useForm } from 'react-hook-form';
import { Keyboard } from 'react-native';
import {
  navigateToForgotPassword,
  navigateToRegister,
  navigateToSignInWithOTP,
  type PageProps,
} from '@/navigation/navigation';
import { closePages, useGoBack } from '@/navigation/pageSteps';
import { offerRetry } from '@/navigation/retryPopup';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { firstServerError } from '@/platform/api/failure';
import { isSuccess } from '@/platform/api/replyStatus';
import { TokenRequestFailure, WRONG_CREDENTIALS } from '@/platform/api/token';
import { useComponentMount } from '@/platform/appHooks';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { useFlag } from '@/platform/useFlag';
import { afterSignIn } from '../afterSignIn';
import { isAccountEmail } from '../emailRules';
import { PIN_FAILED, refusedPinText } from '../pinReplies';
import type { EmailResponse, OtpResponse } from '../records';
import { FormName, LoginType, signInAnalyticsHelper } from '../signInAnalytics';
import { FadeIn } from './FadeIn';
import { formStyles, SignInFrame } from './SignInFrame';
import { CredentialSteps, LEAST_PASSWORD, type SignInForm, StartStep } from './signinSteps';

const START = 0;
const EMAIL = 1;
const PASSWORD = 2;

/** Signing in with e-mail address and password, and the way to everything else that a guest may need. */
export default function SigninPage({ navigation, route }: PageProps<'SignIn'>) {
  const { title, subtitle, action, isPage } = route.params ?? {};
  const { control, getValues, setValue, clearErrors } = useForm<SignInForm>({
    mode: 'onBlur',
    defaultValues: { email: '', password: '' },
  });
  const [step, setStep] = useState(START);
  /** Which button is waiting for an answer. */
  const [busy, setBusy] = useState<'main' | 'pin'>();
  const [isUnknown, setUnknown] = useState(false);
  const [isRefused, setRefused] = useState(false);
  const [opensKeyboard, setOpensKeyboard] = useState(true);
  const hasPins = useFlag('isOTPLoginEnabled');

  useComponentMount(() => firebaseAnalytics.logEvent('start_sign_in'));
  useEffect(() => afterSignIn.wait(action), [action]);
  useEffect(() => {
    if (opensKeyboard) return undefined;
    const timer = setTimeout(() => setOpensKeyboard(true), 2000);
    return () => clearTimeout(timer);
  }, [opensKeyboard]);

  useGoBack(navigation, () => {
    if (step === START) {
      if (!isPage) return false;
      closePages(navigation, 2);
      return true;
    }
    setRefused(false);
    setUnknown(false);
    clearErrors();
    setValue(step === EMAIL ? 'email' : 'password', '');
    setStep(step - 1);
    Keyboard.dismiss();
    return true;
  });

  const hasAccount = async () => {
    const emailId = getValues('email');
    setUnknown(false);
    try {
      const { data } = await authInstance.validateEmailExists<EmailResponse>({ emailId });
      if (emailId !== getValues('email') || data.status === undefined) return false;
      const isKnown = data.status === 'Success';
      setUnknown(!isKnown);
      return isKnown;
    } catch {
      // Nothing is known of the address; the shopper can press again.
      return false;
    }
  };

  const enterPassword = async () => {
    setBusy('main');
    if (await hasAccount()) {
      setStep(PASSWORD);
      Keyboard.dismiss();
    }
    setBusy(undefined);
  };

  const signIn = async (credentials = getValues()) => {
    setBusy('main');
    try {
      await authInstance.requestAndSaveUserToken({ username: credentials.email, password: credentials.password });
    } catch (error) {
      const message = (error as Partial<Error>).message || firstServerError(error)?.message;
      if (message) signInAnalyticsHelper.signInFormError(FormName.login, LoginType.regular, message);
      if (!(error instanceof TokenRequestFailure && error.errorCode === WRONG_CREDENTIALS)) {
        offerRetry({ message: 'An error has occurred while attempting to sign in.', retry: () => void signIn() });
      }
      setRefused(true);
      setBusy(undefined);
      return;
    }
    keyValueStorage.setItem('login_type', LoginType.regular).catch(() => undefined);
    signInAnalyticsHelper.signInFormComplete(FormName.login, LoginType.regular);
    setBusy(undefined);
    afterSignIn.run();
    closePages(navigation);
  };

  const sendPin = async () => {
    const email = getValues('email');
    const sendAgain = () => void sendPin();
    setBusy('pin');
    try {
      const { data } = await authInstance.getOTPForLogin<OtpResponse>({ email });
      if (!isSuccess(data)) {
        offerRetry({ message: refusedPinText(data), retry: sendAgain });
      } else if (email === getValues('email') && navigation.isFocused()) {
        setValue('password', '');
        setRefused(false);
        navigateToSignInWithOTP({
          email,
          registeredMaskedMobileNo: data.registeredMaskedMobileNo,
          onReturn: () => setStep(PASSWORD),
          onChange: () => setStep(EMAIL),
        });
      }
    } catch {
      setRefused(false);
      offerRetry({ message: PIN_FAILED, retry: sendAgain });
    }
    setBusy(undefined);
  };

  const enterPin = async () => {
    setBusy('pin');
    if (await hasAccount()) {
      Keyboard.dismiss();
      await sendPin();
    }
    setBusy(undefined);
  };

  const editPassword = (password: string, before: string) => {
    setRefused(false);
    setUnknown(false);
    if (password.length - before.length <= 1) return;
    // Pasted, or filled in by the phone: the keyboard would only be in the way.
    Keyboard.dismiss();
    setOpensKeyboard(false);
    const email = getValues('email');
    if (step === EMAIL && password.length >= LEAST_PASSWORD && isAccountEmail(email)) {
      void signIn({ email, password });
      setStep(PASSWORD);
    }
  };

  const steps: ComponentProps<typeof CredentialSteps> = {
    control,
    isPasswordStep: step === PASSWORD,
    busy,
    hasPins,
    opensKeyboard,
    isUnknown,
    isRefused,
    onEmailEdited: () => {
      clearErrors('email');
      setRefused(false);
      setUnknown(false);
    },
    onPasswordEdited: editPassword,
    onContinue: () => void enterPassword(),
    onChangeEmail: () => {
      setStep(EMAIL);
      Keyboard.dismiss();
    },
    onSignIn: () => void signIn(),
    onPin: () => void (step === EMAIL ? enterPin() : sendPin()),
    onRegister: () => navigateToRegister(),
    onForgotten: () => {
      // What the reset asks for needs a guest's token.
      authInstance.requestAndSaveGuestToken().catch(() => undefined);
      navigateToForgotPassword({ activePage: 0, email: getValues('email'), isFromLogin: true });
    },
  };
  return (
    <SignInFrame>
      <FadeIn step={step} style={formStyles.step}>
        {step === START ? (
          <StartStep
            title={title}
            subtitle={subtitle}
            isBusy={busy !== undefined}
            onSignIn={() => {
              setStep(EMAIL);
              signInAnalyticsHelper.signInFormStart(FormName.login);
            }}
            onRegister={() => navigateToRegister()}
          />
        ) : (
          <CredentialSteps {...steps} />
        )}
      </FadeIn>
    </SignInFrame>
  );
}
