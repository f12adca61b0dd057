/*
 * Collects a new customer's details, registers them and chooses the next step from the reply. An
 * accepted account closes the pages, found store cards lead to the page that handles them, and
 * anything else ends in an alert or a popup. When the email field is left, its address is checked
 * with the server and a refusal is remembered for the field's rule to use. The same registration
 * function serves the button, the keyboard's submit and the retry.
 */
import { useRef, useState } from 'react';
import { useForm, useWatch } from 'react-hook-form';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { navigateToContactUs, navigateToLinkCard, navigateToTandCs, type PageProps } from '@/navigation/navigation';
import { negativeJourneyService } from '@/navigation/negativeJourney';
import { closePages } from '@/navigation/pageSteps';
import { offerRetry } from '@/navigation/retryPopup';
import { authInstance } from '@/platform/api/clients';
import { httpFailureOf } from '@/platform/api/failure';
import { TokenRequestFailure } from '@/platform/api/token';
import { useComponentMount } from '@/platform/appHooks';
import { showAlert } from '@/platform/device/alert';
import { Insider } from '@/platform/marketing/insider';
import { Logger } from '@/platform/log/logger';
import { SETTINGS } from '@/platform/settings';
import { useFlag } from '@/platform/useFlag';
import { Button } from '@/ui/Button';
import { Checkbox } from '@/ui/form/Checkbox';
import { Form } from '@/ui/form/Form';
import { Icons } from '@/ui/icons/Icons';
import { KeyboardRoom } from '@/ui/form/KeyboardRoom';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { newPassword } from '../newPassword';
import type { EmailResponse, RegistrationRequest, RegistrationResponse } from '../records';
import { tenDigits } from '../registrationRules';
import { welcomeNewCustomer } from '../signedUp';
import { FormName, LoginType, signInAnalyticsHelper } from '../signInAnalytics';
import { RegisterFields, type RegistrationForm } from './RegisterFields';
import { formStyles, Heading } from './SignInFrame';

/**
 * All fields start as '' and not undefined, because the test for a filled form compares with ''
 * alone.
 */
const EMPTY: RegistrationForm = {
  titleCode: '',
  firstName: '',
  lastName: '',
  email: '',
  mobile: '',
  birthDate: '',
  password: '',
  confirmation: '',
};

function requestOf(form: RegistrationForm, isShort: boolean, consent: boolean): RegistrationRequest {
  // Names and email are trimmed but the password is sent exactly as typed. In the short form
  // birthDate and titleCode go out as ''. The single consent box sets all three kinds of
  // notification, and forceRegistration is false here, while LinkCardPage repeats the request with
  // true.
  return {
    emailId: form.email.trim(),
    firstName: form.firstName.trim(),
    lastName: form.lastName.trim(),
    birthDate: isShort ? '' : form.birthDate,
    password: form.password,
    titleCode: isShort ? '' : form.titleCode,
    phoneNumber: tenDigits(form.mobile),
    emailNotification: consent,
    phoneNotification: consent,
    smsNotification: consent,
    forceRegistration: false,
  };
}

const reportError = (message?: string) =>
  signInAnalyticsHelper.signInFormError(FormName.signup, LoginType.regular, message);

/** A new customer's account. Where the shop finds store cards of theirs, the next page asks about those. */
export default function RegisterPage({ navigation }: PageProps<'Register'>) {
  // Rules first run when a field is left; the fields themselves ask for earlier checks through
  // trigger.
  const { control, getValues, trigger, clearErrors, setValue, setFocus, formState } = useForm<RegistrationForm>({
    mode: 'onBlur',
    defaultValues: EMPTY,
  });
  const [isBusy, setBusy] = useState(false);
  const [consent, setConsent] = useState(false);
  /** What the shop said of addresses that can't be used. */
  const refusedEmails = useRef(new Map<string, string | undefined>());
  // The short form asks for neither title nor date of birth.
  const isShort = useFlag('isTitleAndDobChangesEnabled');
  const values = useWatch({ control });
  // In the short form titleCode and birthDate may stay '', since their inputs aren't shown, but an
  // empty mobile still gives false. Without that exception the short form could never be
  // submitted.
  const isFilled = Object.entries(values).every(
    ([name, value]) => value !== '' || (isShort && (name === 'titleCode' || name === 'birthDate')),
  );
  // Being busy counts as not ready, which bars a second request both from the button and from the
  // keyboard's submit.
  const isReady = isFilled && Object.keys(formState.errors).length === 0 && !isBusy;

  useComponentMount(() => {
    Insider.tagEvent('registration_started')?.build();
    signInAnalyticsHelper.signInFormStart(FormName.signup);
    // Handed back as the cleanup, so a kept password lasts no longer than this page. LinkCardPage
    // depends on that when it reads the password.
    return newPassword.forget;
  });

  const checkEmail = async () => {
    // Held in a constant because the text can change during the request, and the answer belongs to
    // the address that was sent.
    const emailId = getValues('email');
    if (emailId === '') return;
    try {
      const { data } = await authInstance.validateEmail<EmailResponse>({ emailId });
      // The message may be undefined, so it is the entry's presence that marks a refusal. The page
      // therefore asks has() first and passes '' for a refusal without words, keeping it apart
      // from no refusal at all.
      if (data.statusCode === 'Failure') refusedEmails.current.set(emailId, data.message);
      else refusedEmails.current.delete(emailId);
      // The rule looks at the text that is there by now.
      if (emailId === getValues('email')) await trigger('email');
    } catch {
      // Registration itself will tell.
    }
  };

  const register = async () => {
    // Built once before the request, so edits made while waiting don't reach what finish hands to
    // the next page.
    const request = requestOf(getValues(), isShort, consent);
    setBusy(true);
    Keyboard.dismiss();
    try {
      const { data } = await authInstance.registerUser<RegistrationResponse>(request);
      // Inside the try as well, so an error thrown while handling the reply is explained like a
      // failed request.
      finish(data, request);
    } catch (error) {
      explain(error);
    }
    // Runs on both paths, as explain handles the error without throwing it on; the form would
    // otherwise stay locked.
    setBusy(false);
  };

  const finish = ({ statusCode, message, response }: RegistrationResponse, request: RegistrationRequest) => {
    const { emailId, firstName, lastName, phoneNumber, titleCode, birthDate } = request;
    if (statusCode === 'ACCESS_TOKEN') {
      welcomeNewCustomer(LoginType.regular);
      closePages(navigation, 2);
    } else if (statusCode === 'CUSTOMER_CARD_DETAILS') {
      // A reply without card details gives an empty list and adds nothing to the customer's
      // details, so the next page still opens.
      const { userInfo, customerDataList } = response?.cardDetails ?? {};
      // Has to come before the navigation: the next page takes the password from this holder and
      // isn't given it in its parameters.
      newPassword.keep(request.password);
      // The order of the spread matters: userInfo overrides the typed names, email and phone,
      // while titleCode and birthDate come after it and keep the typed values. If userInfo has
      // another email, customerDetails carries that one and the separate emailId the typed one.
      navigateToLinkCard({
        customerCards: customerDataList?.customerCards ?? [],
        customerDetails: { emailId, firstName, lastName, phoneNumber, ...userInfo, titleCode, birthDate },
        notificationFlag: consent,
        emailId,
        phoneNumber,
      });
    } else {
      showAlert({ title: message || 'An error has occured' });
      reportError(message);
    }
  };

  const explain = (error: unknown) => {
    const reply = httpFailureOf(error)?.response?.data as RegistrationResponse | undefined;
    const entries = reply?.response?.insufficientInfo?.errorFields?.entry;
    // The first field error wins over the general message, and || also passes over an empty one.
    const message = entries?.[0]?.value || reply?.message;
    if (message) {
      showAlert({ title: message });
      reportError(message);
      return;
    }
    // Logged only when the reply names no field errors: 'errorFields' if there was a reply body,
    // 'reply' if there was none.
    if (!entries) Logger.info('reg error', { missing: reply ? 'errorFields' : 'reply' });
    // Applies only when the token request failed with 408 or 504, the two timeout statuses. A
    // missing response counts as 0 and so falls to the general retry. This popup offers just a
    // close button.
    if (error instanceof TokenRequestFailure && [408, 504].includes(error.response?.status ?? 0)) {
      negativeJourneyService.showError({
        type: 'popup',
        title: 'Maintenance',
        message: 'Registration is not available due to maintenance. Please retry again after a while.',
        primaryText: 'Close',
        primaryAction: negativeJourneyService.clearError,
      });
    } else {
      offerRetry({
        message: 'An error occured during registration. Please try again',
        // Runs the whole registration again and reads the fields afresh, so corrections made in
        // between are sent.
        retry: () => void register(),
      });
    }
  };

  return (
    <KeyboardRoom style={styles.page}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <Heading>Register</Heading>
        <View style={styles.banner}>
          <Icons.Info width={20} height={20} />
          <Text style={styles.note}>
            Your information is kept safe and will not be shared or sold. Your privacy is important to us.
          </Text>
        </View>
        <Text weight="700" role="heading" aria-level={2} style={formStyles.text}>
          Your Details
        </Text>
        <Form>
          <RegisterFields
            {...{ control, trigger, clearErrors, setValue, setFocus, isShort }}
            refusalOf={(email) =>
              refusedEmails.current.has(email) ? (refusedEmails.current.get(email) ?? '') : undefined
            }
            onEmailLeft={() => void checkEmail()}
            onSubmit={() => {
              // The keyboard's submit doesn't pass the button and its disabled state, so the same
              // condition is tested here.
              if (isReady) void register();
            }}
          />
        </Form>
        <Checkbox
          text="I would like to receive specials and deals from Telvo, Framewell and Pastimo."
          onCheckChanged={setConsent}
          size={20}
          textStyle={styles.consent}
        />
        <Text style={styles.note}>{"By creating an account you agree to our T's & C's"}</Text>
        <Button
          text="Create profile"
          disabled={!isReady}
          busy={isBusy}
          onPress={() => void register()}
          style={formStyles.button}
        />
        <View style={formStyles.row}>
          <Button
            look="text"
            text="Privacy Policy"
            onPress={() => navigateToContactUs({ url: `${SETTINGS.groupSiteUrl}/privacy-policy-2/`, padding: 0 })}
            style={styles.link}
            textStyle={styles.linkText}
          />
          <Button
            look="text"
            text="Terms & Conditions"
            onPress={() => navigateToTandCs()}
            style={styles.link}
            textStyle={styles.linkText}
          />
        </View>
      </ScrollView>
    </KeyboardRoom>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  content: { padding: spacing.l, paddingBottom: spacing.xxl, gap: spacing.l },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.m,
    borderRadius: radii.m,
    backgroundColor: '#EAF3FF',
  },
  note: { flexShrink: 1, fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  consent: { flex: 1, fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  link: { paddingHorizontal: spacing.m },
  linkText: { fontSize: textSizes.body },
});
