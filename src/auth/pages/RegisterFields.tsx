/*
 * Lays out the inputs of the registration form and ties each to its validation rule and to the
 * field that follows it. The form's values and errors belong to the parent, whose react-hook-form
 * methods come in as props; only the visibility of the passwords and the open calendar are kept
 * here. A short form leaves out title and date of birth, and the path of focus changes to match.
 * Leaving the email field and submitting the last one are handed back to the parent.
 */
import { useState } from 'react';
import { type UseFormReturn, useFormState, useWatch } from 'react-hook-form';
import { Pressable, StyleSheet, View } from 'react-native';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { birthDateOf, birthDateText, birthDateTextOf, isAdultBirthDate } from '@/platform/birthDate';
import { DatePicker } from '@/ui/form/DatePicker';
import { Dropdown } from '@/ui/form/Dropdown';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, TOUCH_TARGET } from '@/ui/theme';
import { isNewEmail } from '../emailRules';
import { DIFFERENT_PASSWORDS, isValidPassword, WEAK_PASSWORD } from '../passwordRules';
import { isValidMobile, isValidName, mobileDigits, titleCodeOf, TITLES } from '../registrationRules';
import { AuthField } from './AuthField';
import { PasswordChecklist } from './PasswordChecklist';
import { PasswordField } from './PasswordField';

/**
 * Every value is text, the date of birth included, so the parent can test each one against '' to
 * see whether the form is filled.
 */
export interface RegistrationForm {
  titleCode: string;
  firstName: string;
  lastName: string;
  email: string;
  mobile: string;
  birthDate: string;
  password: string;
  confirmation: string;
}

/**
 * These must all come from the same useForm call, as the fields register through control while the
 * other methods act on that form by field name.
 */
interface RegisterFieldsProps extends Pick<
  UseFormReturn<RegistrationForm>,
  'control' | 'trigger' | 'clearErrors' | 'setValue' | 'setFocus'
> {
  isShort: boolean;
  /** The shop's own word on an address that can't be used, if it has one. */
  refusalOf: (email: string) => string | undefined;
  onEmailLeft: () => void;
  onSubmit: () => void;
}

const INVALID_EMAIL = 'Please enter a valid email address';
/**
 * The list shows the title itself, but what goes into the form is its code.
 */
const titles = TITLES.map((label) => ({ label, value: titleCodeOf(label) }));

/**
 * The word goes in twice: 'surname' gives "Please enter a valid surname. Your surname must start
 * with a letter" and so on.
 */
const nameError = (word: string) =>
  `Please enter a valid ${word}. Your ${word} must start with a letter and contain only letters, spaces and .,-' characters.`;

export function RegisterFields({
  control,
  trigger,
  clearErrors,
  setValue,
  setFocus,
  isShort,
  refusalOf,
  onEmailLeft,
  onSubmit,
}: RegisterFieldsProps) {
  // Shared by both password fields, so either eye shows or hides the two together.
  const [isShown, setShown] = useState(false);
  const [isPicking, setPicking] = useState(false);
  // Watched so that the calendar opens on the date typed so far. Where birthDateOf yields no date
  // for the text, it opens on today.
  const birthDate = useWatch({ control, name: 'birthDate' });
  const { errors } = useFormState({ control });

  // Only the calendar icon comes this way. Submitting the mobile number opens the picker by
  // setPicking directly and logs no event.
  const openCalendar = () => {
    firebaseAnalytics.logEvent('dob_picker');
    setPicking(true);
  };
  const closeCalendar = (date?: Date) => {
    setPicking(false);
    // Without a date the calendar was dismissed and the typed text stays. The value has to be set
    // before trigger, which validates what the form holds at that moment.
    if (date) setValue('birthDate', birthDateTextOf(date));
    void trigger('birthDate');
    // Choosing and dismissing both move on to the password, the next field, as the keyboard's own
    // submit does.
    setFocus('password');
  };

  // In the email's rule a refusal is looked up only for a well-formed address, and ?? turns just a
  // missing refusal into true. An empty refusal therefore still doesn't count as valid. Validation
  // at each edit makes a refusal vanish once the text differs from the refused address.
  return (
    <View style={styles.panel}>
      {!isShort && (
        <View>
          <Text weight="700" style={styles.label}>
            *Title
          </Text>
          <Dropdown
            data={titles}
            label="Choose a title"
            accessibilityLabel="Title"
            backgroundColor="#F6F7F8"
            onSelect={({ value }) => setValue('titleCode', value)}
          />
        </View>
      )}
      <AuthField
        control={control}
        name="firstName"
        title="*Name"
        autoComplete="given-name"
        autoCapitalize="words"
        returnKeyType="next"
        rules={{ validate: (text) => isValidName(text.trim()) || nameError('name') }}
        onEdited={() => clearErrors('firstName')}
        onSubmitEditing={() => setFocus('lastName')}
      />
      <AuthField
        control={control}
        name="lastName"
        title="*Surname"
        autoComplete="family-name"
        autoCapitalize="words"
        returnKeyType="next"
        rules={{ validate: (text) => isValidName(text.trim()) || nameError('surname') }}
        onEdited={() => clearErrors('lastName')}
        onSubmitEditing={() => setFocus('email')}
      />
      <AuthField
        control={control}
        name="email"
        title="*Email"
        keyboardType="email-address"
        autoComplete="username"
        returnKeyType="next"
        keptAs={(text) => text.trim().toLowerCase()}
        rules={{ validate: (text) => (isNewEmail(text) ? (refusalOf(text) ?? true) : INVALID_EMAIL) }}
        onEdited={() => void trigger('email')}
        onLeft={onEmailLeft}
        onSubmitEditing={() => setFocus('mobile')}
      />
      <AuthField
        control={control}
        name="mobile"
        title="*Mobile Number"
        keyboardType="number-pad"
        autoComplete="tel"
        returnKeyType="next"
        before={<Text style={styles.country}>+27 </Text>}
        normalise={mobileDigits}
        rules={{
          // The form takes true as valid and a string as the error, so || supplies the text only
          // when the check fails.
          validate: (digits) => isValidMobile(digits) || 'Please enter a valid mobile number (Example: +27 721234567).',
        }}
        onEdited={() => void trigger('mobile')}
        onSubmitEditing={() => (isShort ? setFocus('password') : setPicking(true))}
      />
      {!isShort && (
        <AuthField
          control={control}
          name="birthDate"
          title="*Date of Birth (YYYY/MM/DD)"
          placeholder="YYYY/MM/DD"
          keyboardType="numbers-and-punctuation"
          inputMode="numeric"
          autoComplete="birthdate-full"
          maxLength={10}
          returnKeyType="next"
          normalise={birthDateText}
          rules={{ validate: (text) => isShort || isAdultBirthDate(text) || 'Must be 18 years or older' }}
          onFocus={() => {
            firebaseAnalytics.logEvent('focus_dob_input');
            // Takes an earlier error away while the date is being corrected; the rule runs again
            // when the field is left.
            clearErrors('birthDate');
          }}
          onSubmitEditing={() => setFocus('password')}
          after={
            <Pressable onPress={openCalendar} role="button" aria-label="Choose a date" style={styles.calendar}>
              <Icons.CalendarDates width={22} height={22} />
            </Pressable>
          }
        />
      )}
      {isPicking && (
        <DatePicker
          title="Date of Birth"
          value={birthDateOf(birthDate) ?? new Date()}
          maximumDate={new Date()}
          onChoose={closeCalendar}
          onDismiss={() => closeCalendar()}
        />
      )}
      <PasswordField
        control={control}
        name="password"
        title="*Password"
        autoComplete="new-password"
        returnKeyType="next"
        isShown={isShown}
        onShow={setShown}
        isInvalid={errors.confirmation !== undefined}
        rules={{ validate: (text) => isValidPassword(text) || WEAK_PASSWORD }}
        onEdited={() => {
          // The password's own error goes while it is being edited, but the confirmation is
          // checked at once, since its rule compares the two. If both matched and one letter is
          // added here, the confirmation fails immediately, and isInvalid marks this field along
          // with it.
          clearErrors('password');
          void trigger('confirmation');
        }}
        onSubmitEditing={() => setFocus('confirmation')}
      />
      <PasswordChecklist />
      <PasswordField
        control={control}
        name="confirmation"
        title="*Confirm password"
        autoComplete="new-password"
        isShown={isShown}
        onShow={setShown}
        rules={{ validate: (text, { password }) => text === password || DIFFERENT_PASSWORDS }}
        onEdited={() => void trigger('confirmation')}
        blurOnSubmit
        onSubmitEditing={onSubmit}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    gap: spacing.l,
    padding: spacing.l,
    borderWidth: 1,
    borderColor: colours.border,
    borderRadius: radii.l,
  },
  label: { marginBottom: 10, fontSize: 16, color: colours.text },
  country: { paddingLeft: 10, fontSize: 16, color: colours.text },
  calendar: { width: TOUCH_TARGET, height: 42, alignItems: 'center', justifyContent: 'center' },
});
