import { useState } from 'react';
import { type Control, useWatch } from 'react-hook-form';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { useLogNameTaps } from '@/ui/useLogNameTaps';
import { isAccountEmail } from '../emailRules';
import { AuthField } from './AuthField';
import { PasswordField } from './PasswordField';
import { formStyles, Heading, Separator } from './SignInFrame';

export interface SignInForm {
  email: string;
  password: string;
}

export const LEAST_PASSWORD = 8;

interface StartStepProps {
  title?: string;
  subtitle?: string;
  isBusy: boolean;
  onSignIn: () => void;
  onRegister: () => void;
}

/** Why a sign-in is needed. */
export function StartStep({ title, subtitle, isBusy, onSignIn, onRegister }: StartStepProps) {
  const countTap = useLogNameTaps();
  return (
    <>
      <Heading>{title || 'Let’s sign into Telvo Online'}</Heading>
      <Pressable onPress={countTap} style={styles.picture}>
        <Icons.SignIn width="100%" height="100%" />
      </Pressable>
      <Text style={[formStyles.text, formStyles.centred]}>
        {subtitle ||
          'To carry on, we’ll just need you to sign in quickly. Don’t worry, we won’t ask you to do this again!'}
      </Text>
      <Button text="Sign in" disabled={isBusy} onPress={onSignIn} style={formStyles.button} />
      <NewHere link="Create profile" onRegister={onRegister} />
    </>
  );
}

function NewHere({ link, onRegister }: { link: string; onRegister: () => void }) {
  return (
    <View style={formStyles.row}>
      <Text style={formStyles.text}>New to Telvo Online? </Text>
      <Button look="text" text={link} onPress={onRegister} style={formStyles.link} textStyle={formStyles.linkText} />
    </View>
  );
}

interface CredentialStepsProps {
  control: Control<SignInForm>;
  isPasswordStep: boolean;
  busy?: 'main' | 'pin';
  hasPins: boolean;
  opensKeyboard: boolean;
  isUnknown: boolean;
  isRefused: boolean;
  onEmailEdited: () => void;
  onPasswordEdited: (text: string, before: string) => void;
  onContinue: () => void;
  onChangeEmail: () => void;
  onSignIn: () => void;
  onPin: () => void;
  onRegister: () => void;
  onForgotten: () => void;
}

/**
 * The address, then the password. Both fields are there in both steps, so that a password manager finds them together
 * and can fill in both at once.
 */
export function CredentialSteps({
  control,
  isPasswordStep,
  busy,
  hasPins,
  opensKeyboard,
  ...props
}: CredentialStepsProps) {
  const [isShown, setShown] = useState(false);
  const [email, password] = useWatch({ control, name: ['email', 'password'] });
  const isValid = isAccountEmail(email);
  const isLongEnough = password.length >= LEAST_PASSWORD;
  const pinButton = (isReady: boolean) => (
    <Button
      look="outlined"
      text="Sign in with OTP"
      disabled={!isReady || busy !== undefined}
      busy={busy === 'pin'}
      onPress={props.onPin}
      style={formStyles.button}
    />
  );
  return (
    <>
      <Heading>Sign into Telvo Online</Heading>
      <View style={isPasswordStep && formStyles.unseen} aria-hidden={isPasswordStep}>
        <AuthField
          control={control}
          name="email"
          rules={{ validate: (text) => text === '' || isAccountEmail(text) || INVALID }}
          title="Email"
          placeholder="Enter email address"
          keyboardType="email-address"
          autoComplete="username"
          inputMode="email"
          tabIndex={isPasswordStep ? -1 : 0}
          showSoftInputOnFocus={opensKeyboard}
          error={props.isUnknown ? 'No account found with the email address you entered.' : undefined}
          keptAs={(text) => text.toLowerCase()}
          onEdited={props.onEmailEdited}
          blurOnSubmit
          onSubmitEditing={() => {
            Keyboard.dismiss();
            if (!hasPins && isValid && !busy) props.onContinue();
          }}
        />
      </View>
      {isPasswordStep && (
        <View>
          <Text weight="700" style={formStyles.text}>
            Your registered email address
          </Text>
          <View style={styles.registered}>
            <Text style={[formStyles.text, styles.email]}>{email}</Text>
            <Button look="text" text="Change" onPress={props.onChangeEmail} textStyle={formStyles.linkText} />
          </View>
        </View>
      )}
      <View style={!isPasswordStep && formStyles.unseen} aria-hidden={!isPasswordStep}>
        <PasswordField
          control={control}
          name="password"
          title="Password"
          placeholder="Enter password"
          autoComplete="current-password"
          tabIndex={isPasswordStep ? 0 : -1}
          showSoftInputOnFocus={opensKeyboard}
          isShown={isShown}
          onShow={setShown}
          error={props.isRefused ? 'Incorrect email address or password' : undefined}
          onEdited={props.onPasswordEdited}
          blurOnSubmit
          onSubmitEditing={() => {
            if (isPasswordStep && isLongEnough && !busy) props.onSignIn();
          }}
        />
      </View>
      {isPasswordStep ? (
        <>
          <Button
            look="text"
            text="Forgot Password"
            onPress={props.onForgotten}
            style={styles.forgotten}
            textStyle={formStyles.linkText}
          />
          <Button
            // The button that had the focus as "Continue".
            key="main"
            text="Sign in"
            disabled={!isLongEnough || busy !== undefined}
            busy={busy === 'main'}
            onPress={props.onSignIn}
            style={formStyles.button}
          />
          {hasPins && (
            <>
              <Separator />
              {pinButton(true)}
            </>
          )}
        </>
      ) : (
        <>
          <Button
            key="main"
            text="Continue"
            disabled={!isValid || busy !== undefined}
            busy={busy === 'main'}
            onPress={props.onContinue}
            style={formStyles.button}
          />
          {hasPins && (
            <>
              <Text style={[formStyles.text, formStyles.centred]}>or</Text>
              {pinButton(isValid)}
              <Separator />
            </>
          )}
          <NewHere link="Create a profile" onRegister={props.onRegister} />
        </>
      )}
    </>
  );
}

const INVALID = 'Invalid e-mail provided, please enter a valid e-mail address.';

const styles = StyleSheet.create({
  picture: { width: '60%', maxWidth: 240, aspectRatio: 1, alignSelf: 'center' },
  registered: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  email: { flexShrink: 1 },
  forgotten: { alignSelf: 'flex-start' },
});
