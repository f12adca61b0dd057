import { useState } from 'react';
import { useForm, useWatch } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import type { PageProps } from '@/navigation/navigation';
import { closePages } from '@/navigation/pageSteps';
import { offerRetry } from '@/navigation/retryPopup';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { firstServerError } from '@/platform/api/failure';
import { isSuccess } from '@/platform/api/replyStatus';
import { useComponentMount } from '@/platform/appHooks';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { afterSignIn } from '../afterSignIn';
import { isExpired, PIN_FAILED, refusedPinText } from '../pinReplies';
import type { OtpResponse } from '../records';
import { FormName, LoginType, signInAnalyticsHelper } from '../signInAnalytics';
import { AuthField } from './AuthField';
import { FadeIn } from './FadeIn';
import { formStyles, Heading, Separator, SignInFrame } from './SignInFrame';
import { countdownText, PIN_SECONDS, useCountdown } from './useCountdown';

const MISSING = 'Please enter OTP to proceed.';

/** Signing in with a one-time PIN, which is on its way to the shopper when the page opens. */
export default function SigninOtpPage({ navigation, route }: PageProps<'SigninOtpPage'>) {
  const { email, registeredMaskedMobileNo, onReturn, onChange } = route.params;
  const { control, getValues, setValue, setError, clearErrors, formState } = useForm({ defaultValues: { otp: '' } });
  const otp = useWatch({ control, name: 'otp' });
  const [busy, setBusy] = useState<'checking' | 'resending'>();
  const [maskedMobile, setMaskedMobile] = useState(registeredMaskedMobileNo);
  const [secondsLeft, restart] = useCountdown(PIN_SECONDS);
  const isRefused = formState.errors.otp !== undefined;
  const canSend = otp !== '' && !isRefused && busy === undefined;
  const complain = (message: string) => setError('otp', { message });

  useComponentMount(() => firebaseAnalytics.logEvent('start_sign_in'));

  const check = async (pin = getValues('otp')) => {
    const fail = () =>
      offerRetry({ message: 'An error has occurred while attempting to sign in..', retry: () => void check(pin) });
    setBusy('checking');
    try {
      const { data } = await authInstance.validateLoginOtp<OtpResponse>({ email, otp: pin });
      if (isSuccess(data) && authInstance.isUser) {
        keyValueStorage.setItem('login_type', LoginType.otp).catch(() => undefined);
        signInAnalyticsHelper.signInFormComplete(FormName.login, LoginType.otp);
        afterSignIn.run();
        closePages(navigation, 2);
        return;
      }
      signInAnalyticsHelper.signInFormError(FormName.login, LoginType.otp, data.message);
      // Accepted without a token, or refused without a reason: nothing says that the PIN is wrong.
      if (isSuccess(data) || !data.message) fail();
      else complain(isExpired(data) ? 'OTP expired. Click ‘Resend OTP’ to continue.' : data.message);
    } catch (error) {
      signInAnalyticsHelper.signInFormError(FormName.login, LoginType.otp, firstServerError(error)?.message);
      fail();
    }
    setBusy(undefined);
  };

  const resend = async () => {
    setValue('otp', '');
    clearErrors();
    setBusy('resending');
    try {
      const { data } = await authInstance.getOTPForLogin<OtpResponse>({ email });
      if (isSuccess(data)) {
        setMaskedMobile(data.registeredMaskedMobileNo);
        restart();
      } else {
        complain(refusedPinText(data));
      }
    } catch {
      offerRetry({ message: PIN_FAILED, retry: () => void resend() });
    }
    setBusy(undefined);
  };

  return (
    <SignInFrame>
      <FadeIn style={formStyles.step}>
        <Heading>Sign into Telvo Online</Heading>
        <View>
          <Text weight="700" style={formStyles.text}>
            Your registered email address
          </Text>
          <View style={styles.row}>
            <Text style={[formStyles.text, styles.email]}>{`${email} `}</Text>
            <Button
              look="text"
              text="Change"
              onPress={() => {
                onChange(true);
                closePages(navigation);
              }}
              textStyle={formStyles.linkText}
            />
          </View>
        </View>
        <Text style={formStyles.text}>
          {`Enter OTP sent to your mobile number (******${maskedMobile ?? ''}) and your registered email address.`}
        </Text>
        <AuthField
          control={control}
          name="otp"
          aria-label="OTP"
          placeholder="Enter OTP"
          keyboardType="number-pad"
          autoComplete="one-time-code"
          onEdited={(text) => (text === '' ? complain(MISSING) : clearErrors())}
          blurOnSubmit
          onSubmitEditing={() => {
            if (canSend) void check();
          }}
        />
        {secondsLeft > 0 ? (
          <View style={styles.row}>
            <Text style={formStyles.text}>{`OTP expires in ${countdownText(secondsLeft)}`}</Text>
            <Text style={[formStyles.text, styles.off]}>Resend OTP</Text>
          </View>
        ) : (
          <Button
            look="text"
            text="Resend OTP"
            busy={busy === 'resending'}
            disabled={busy !== undefined}
            onPress={() => void resend()}
            style={styles.resend}
            textStyle={formStyles.linkText}
          />
        )}
        <Button
          text="Sign in"
          disabled={!canSend}
          busy={busy === 'checking'}
          onPress={() => void check()}
          style={formStyles.button}
        />
        <Separator />
        <Button
          look="outlined"
          text="Sign in with password"
          disabled={busy === 'checking'}
          onPress={() => {
            onReturn(true);
            closePages(navigation);
          }}
          style={formStyles.button}
        />
      </FadeIn>
    </SignInFrame>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: 12, minHeight: 44 },
  email: { flexShrink: 1 },
  off: { color: colours.textMuted },
  resend: { alignSelf: 'flex-start' },
});
