import { useState } from 'react';
import { useForm, useWatch } from 'react-hook-form';
import { Keyboard, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { offerRetry } from '@/navigation/retryPopup';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { useComponentMount } from '@/platform/appHooks';
import { birthDateOf, birthDateTextOf, isAdultBirthDate } from '@/platform/birthDate';
import { showAlert } from '@/platform/device/alert';
import { Identity } from '@/platform/identity';
import { masked } from '@/platform/log/logMasking';
import { useFlag } from '@/platform/useFlag';
import { Button } from '@/ui/Button';
import { DatePicker } from '@/ui/form/DatePicker';
import { Dropdown } from '@/ui/form/Dropdown';
import { FormField } from '@/ui/form/FormField';
import { Icons } from '@/ui/icons/Icons';
import { KeyboardRoom } from '@/ui/form/KeyboardRoom';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { type DetailsForm, isEditedName, isIdNumber, isMobileNumber, isWorthSaving, TITLES } from '../detailsRules';
import { failedReplyOf } from '../failedReply';
import { ProfilePageService } from '../profileService';
import { userService } from '../userService';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    update_user_details: undefined;
  }
}

interface PersonalDetailsFormProps {
  details: DetailsForm;
  originalDOB?: string;
  onClose: () => void;
}

const identity = new Identity();

const NOT_SAVED = 'We could not save your details.';

const digitsOnly = (text: string) => text.replace(/\D/g, '');

export function PersonalDetailsForm({ details, originalDOB, onClose }: PersonalDetailsFormProps) {
  const { control, getValues, setValue, trigger, formState } = useForm<DetailsForm>({
    mode: 'onBlur',
    defaultValues: details,
  });
  const { errors } = formState;
  const form = useWatch({ control }) as DetailsForm;
  const [showDatePicker, setShowDatePicker] = useState(false);
  const [invalidDOB, setInvalidDOB] = useState(false);
  const [loading, setLoading] = useState(false);
  const hasEditableDate = useFlag('isTitleAndDobChangesEnabled');
  const { mobileNumber: _, ...blocking } = errors;
  const canSave = isWorthSaving(form, details, hasEditableDate) && !invalidDOB && Object.keys(blocking).length === 0;

  useComponentMount(() => {
    if (details.mobileNumber) void trigger('mobileNumber');
  });

  const openCalendar = () => {
    firebaseAnalytics.logEvent('dob_picker');
    Keyboard.dismiss();
    setShowDatePicker(true);
  };
  const closeCalendar = (dateOfBirth: string) => {
    setShowDatePicker(false);
    setValue('dateOfBirth', dateOfBirth);
    setInvalidDOB(!isAdultBirthDate(dateOfBirth));
  };

  const save = async () => {
    const values = getValues();
    if (!isMobileNumber(values.mobileNumber)) {
      void trigger('mobileNumber');
      showAlert({ title: 'Please enter valid mobile' });
      return;
    }
    if (hasEditableDate && !birthDateOf(values.dateOfBirth)) {
      setInvalidDOB(true);
      return;
    }
    const isWanted = identity.remember();
    setLoading(true);
    firebaseAnalytics.logEvent('update_user_details');
    try {
      const { data } = await ProfilePageService.updateUserInfo({
        ...values,
        // What the profile never had is left out: an empty text is no title and no ID number.
        titleCode: values.titleCode || undefined,
        idNumber: values.idNumber || undefined,
        dateOfBirth: hasEditableDate ? values.dateOfBirth : originalDOB,
      });
      if (!isWanted()) return;
      const refusal = data.errorFields?.entry?.[0];
      if (refusal) {
        showAlert({ title: refusal.value || NOT_SAVED });
      } else {
        void userService.fetchUserInfo();
        onClose();
      }
    } catch (error) {
      if (!isWanted()) return;
      console.error('Failed to save details:', masked(failedReplyOf(error)));
      offerRetry({ message: NOT_SAVED, retry: () => void save() });
    }
    setLoading(false);
  };

  const nameRule = (name: 'firstName' | 'lastName', word: string) => ({
    validate: (text: string) => isEditedName(text, details[name]) || `Please enter a valid ${word}.`,
  });
  return (
    <KeyboardRoom style={styles.page}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <View style={styles.head}>
          <Text weight="700" role="heading" style={styles.title}>
            Manage your personal details
          </Text>
          <Text weight="700" style={styles.subtitle}>
            Your details
          </Text>
          <Text style={styles.hint}>Please tell us more about you</Text>
        </View>
        <View>
          <Text weight="700" style={styles.label}>
            {hasEditableDate ? 'Title' : '*Title'}
          </Text>
          <Dropdown
            data={TITLES}
            label="Choose a title"
            accessibilityLabel="Title"
            selected={details.titleCode}
            backgroundColor="#F6F7F8"
            onSelect={({ value }) => setValue('titleCode', value)}
          />
        </View>
        <FormField
          control={control}
          name="firstName"
          title="*Name"
          placeholder="Enter name"
          autoComplete="given-name"
          autoCapitalize="words"
          rules={nameRule('firstName', 'name')}
        />
        <FormField
          control={control}
          name="lastName"
          title="*Surname"
          placeholder="Enter surname"
          autoComplete="family-name"
          autoCapitalize="words"
          rules={nameRule('lastName', 'surname')}
        />
        <FormField
          control={control}
          name="mobileNumber"
          title="*Mobile"
          placeholder="Enter mobile"
          keyboardType="number-pad"
          autoComplete="tel"
          normalise={(text) => digitsOnly(text).slice(0, 10)}
          rules={{
            validate: (text) => isMobileNumber(text) || 'Please enter a valid mobile number (Example: 0721234567).',
          }}
          onEdited={() => void trigger('mobileNumber')}
        />
        <FormField
          control={control}
          name="uid"
          title="*Email address"
          placeholder="Enter email address"
          keyboardType="email-address"
          autoComplete="email"
        />
        <View>
          {hasEditableDate ? (
            <>
              <Text weight="700" style={styles.label}>
                Date of Birth
              </Text>
              <Pressable
                role="button"
                aria-label={`Date of Birth, ${form.dateOfBirth}`}
                onPress={openCalendar}
                style={[styles.date, invalidDOB && styles.invalid]}
              >
                <Text style={styles.dateText}>{` ${form.dateOfBirth}`}</Text>
                <Icons.CalendarDates width={22} height={22} />
              </Pressable>
              {invalidDOB && (
                <Text role="alert" style={styles.error}>
                  Must be 18 years or older
                </Text>
              )}
              {showDatePicker && (
                <DatePicker
                  title="Date of Birth"
                  value={birthDateOf(form.dateOfBirth) ?? new Date()}
                  maximumDate={new Date()}
                  onChoose={(date) => closeCalendar(birthDateTextOf(date))}
                  onDismiss={() => closeCalendar(form.dateOfBirth)}
                />
              )}
            </>
          ) : (
            <FormField control={control} name="dateOfBirth" title="Date of Birth" placeholder="YYYY/MM/DD" readOnly />
          )}
        </View>
        <FormField
          control={control}
          name="idNumber"
          title="ID number"
          placeholder="Enter ID number"
          keyboardType="number-pad"
          normalise={(text) => digitsOnly(text).slice(0, 13)}
          rules={{
            validate: (text) =>
              isIdNumber(text, details.idNumber) ||
              'ID number could not be validated. Please double-check your digits.',
          }}
          onEdited={() => void trigger('idNumber')}
        />
      </ScrollView>
      <View style={styles.bar}>
        <Button look="outlined" text="Cancel" onPress={onClose} style={styles.button} />
        <Button
          text="Save & exit"
          disabled={!canSave}
          busy={loading}
          onPress={() => void save()}
          style={styles.button}
        />
      </View>
    </KeyboardRoom>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { padding: spacing.l, gap: spacing.l },
  head: { gap: spacing.s },
  title: { fontSize: textSizes.heading, color: colours.text },
  subtitle: { fontSize: textSizes.title, color: colours.text },
  hint: { fontSize: textSizes.body, color: colours.textMuted },
  label: { marginBottom: 10, fontSize: 16, color: colours.text },
  date: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 10,
    borderRadius: radii.m,
    backgroundColor: '#F6F7F8',
  },
  dateText: { fontSize: 16, color: colours.text },
  invalid: { borderWidth: 1, borderColor: '#FF0000' },
  error: { marginLeft: 5, fontSize: 12, lineHeight: 20, color: colours.error },
  bar: {
    flexDirection: 'row',
    gap: spacing.m,
    padding: spacing.m,
    borderTopWidth: 1,
    borderColor: colours.border,
    backgroundColor: colours.surface,
  },
  button: { flex: 1, height: 48, borderRadius: radii.m },
});
