import { useState } from 'react';
import { type Control, type UseFormReturn, useFormState, useWatch } from 'react-hook-form';
import { Keyboard, StyleSheet, TextInput, View } from 'react-native';
import { Button } from '@/ui/Button';
import { Form } from '@/ui/form/Form';
import { RadioButton } from '@/ui/form/RadioButton';
import { Text } from '@/ui/Text';
import { colours, spacing, TOUCH_TARGET } from '@/ui/theme';
import { DIFFERENT_PASSWORDS, isValidPassword, WEAK_PASSWORD } from '../passwordRules';
import { AuthField } from './AuthField';
import { PasswordChecklist } from './PasswordChecklist';
import { PasswordField } from './PasswordField';
import { formStyles, Heading } from './SignInFrame';
import { countdownText } from './useCountdown';

export interface ResetForm {
  otp: string;
  password: string;
  confirmation: string;
}

interface ChannelStepProps {
  isSms: boolean;
  onChoose: (isSms: boolean) => void;
  isBusy: boolean;
  onSend: () => void;
}

/** Where the PIN shall go. */
export function ChannelStep({ isSms, onChoose, isBusy, onSend }: ChannelStepProps) {
  const option = (text: string, isChosen: boolean, choose: () => void) => (
    <RadioButton
      active={isChosen}
      onPress={choose}
      accessibilityLabel={text}
      style={styles.option}
      radioActiveStyle={styles.chosen}
    >
      <Text style={formStyles.text}>{text}</Text>
    </RadioButton>
  );
  return (
    <>
      <Text style={formStyles.text}>
        To reset your password, we’ll send a One Time Pin to you, just select an option.
      </Text>
      <View role="radiogroup">
        {option('Mobile (SMS)', isSms, () => onChoose(true))}
        {option('Email', !isSms, () => onChoose(false))}
      </View>
      <Button text="Send OTP" busy={isBusy} onPress={onSend} style={formStyles.button} />
    </>
  );
}

interface PinStepProps {
  control: Control<ResetForm>;
  explanation: string;
  secondsLeft: number;
  busy?: 'sending' | 'verifying';
  onEdited: (text: string) => void;
  onVerify: () => void;
  onResend: () => void;
}

export function PinStep({ control, explanation, secondsLeft, busy, onEdited, onVerify, onResend }: PinStepProps) {
  const { errors } = useFormState({ control });
  const isVerifying = busy === 'verifying';
  const left = secondsLeft > 0 ? ` ${countdownText(secondsLeft)}` : '';
  return (
    <>
      <Text style={formStyles.text}>{explanation}</Text>
      <AuthField
        control={control}
        name="otp"
        aria-label="OTP"
        placeholder="Enter OTP"
        keyboardType="number-pad"
        autoComplete="one-time-code"
        autoFocus
        // The form asks when the field is left, and a refusal stays until the PIN is changed.
        rules={{ validate: () => errors.otp?.message ?? true }}
        onEdited={onEdited}
        blurOnSubmit
        onSubmitEditing={() => {
          if (!errors.otp && !busy) onVerify();
        }}
      />
      <Button
        text="Verify"
        disabled={errors.otp !== undefined}
        busy={isVerifying}
        onPress={onVerify}
        style={formStyles.button}
      />
      <Button
        look="outlined"
        text={`Send a new OTP${left}`}
        disabled={secondsLeft > 0 || isVerifying}
        busy={busy === 'sending'}
        onPress={onResend}
        style={formStyles.button}
      />
    </>
  );
}

interface NewPasswordStepProps extends Pick<UseFormReturn<ResetForm>, 'control' | 'trigger' | 'clearErrors' | 'setFocus'> {
  email: string;
  isBusy: boolean;
  onReset: () => void;
}

export function NewPasswordStep({
  control,
  trigger,
  clearErrors,
  setFocus,
  email,
  isBusy,
  onReset,
}: NewPasswordStepProps) {
  const [isShown, setShown] = useState(false);
  const { errors } = useFormState({ control });
  const [password, confirmation] = useWatch({ control, name: ['password', 'confirmation'] });
  const isOff = !password || !confirmation || errors.password !== undefined || errors.confirmation !== undefined;
  return (
    <Form>
      {/* Tells a password manager whose password this is. */}
      <View style={formStyles.unseen} aria-hidden>
        <TextInput value={email} autoComplete="username" editable={false} tabIndex={-1} />
      </View>
      <PasswordField
        control={control}
        name="password"
        title="New password"
        autoComplete="new-password"
        returnKeyType="next"
        isShown={isShown}
        onShow={setShown}
        rules={{ validate: (text) => isValidPassword(text) || WEAK_PASSWORD }}
        onEdited={() => {
          clearErrors('password');
          void trigger('confirmation');
        }}
        onLeft={() => {
          // Nothing to compare with yet.
          if (confirmation === '' && isValidPassword(password)) clearErrors('confirmation');
        }}
        onSubmitEditing={() => setFocus('confirmation')}
      />
      <PasswordChecklist />
      <PasswordField
        control={control}
        name="confirmation"
        title="Confirm new password"
        autoComplete="new-password"
        isShown={isShown}
        onShow={setShown}
        rules={{ validate: (text, values) => text === values.password || DIFFERENT_PASSWORDS }}
        onEdited={() => void trigger('confirmation')}
        blurOnSubmit
        onSubmitEditing={Keyboard.dismiss}
      />
      <Button text="Reset password" disabled={isOff} busy={isBusy} onPress={onReset} style={formStyles.button} />
    </Form>
  );
}

export function DoneStep({ onContinue }: { onContinue: () => void }) {
  return (
    <>
      <Heading>Hooray!</Heading>
      <Text style={[formStyles.text, formStyles.centred]}>Your password has been reset!</Text>
      <Button text="Continue" onPress={onContinue} style={formStyles.button} />
    </>
  );
}

const styles = StyleSheet.create({
  option: {
    flexDirection: 'row-reverse',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: spacing.m,
    minHeight: TOUCH_TARGET,
  },
  chosen: { backgroundColor: colours.link },
});
