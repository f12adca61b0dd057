/*
 * Collects whose existing licence is to be linked: the licence type, one identifier, the initials
 * and a mobile number. The chosen type decides which identifier is asked for, and the validation
 * rules follow the same value, so a hidden field can't block the form. All values live in the form
 * that the parent passes in.
 */
import { type UseFormReturn, useWatch } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import { isValidSouthAfricanID } from '@/platform/personalDetails';
import { Dropdown } from '@/ui/form/Dropdown';
import { FormField } from '@/ui/form/FormField';
import { KEYBOARDTYPE } from '@/ui/form/InputView';
import { Text } from '@/ui/Text';
import {
  IDType,
  isCompanyLicence,
  LICENCE_TYPE_OPTIONS,
  type LicenceType,
  NO_LETTER_OR_DIGIT,
} from '../../licenceRecords';
import { MOBILE_NUMBER, REQUIRED, type TVLicenceDetailsValues } from './licenceDetails';
import { styles as shared } from './styles';

/**
 * Both the visible heading and the dropdown's accessible name.
 */
const TYPE_TITLE = 'Please select your TV licence type';

/** Only the identifier that shows counts. An empty one is invalid, and has no message. */
const whileShown = (idType: IDType, check: (text: string) => true | string = () => true) => ({
  // The form's other values tell which identifier is asked for. With the licence number asked for,
  // the ID rule returns true whatever its text is; with the ID asked for, an empty text gives
  // false and a wrong one 'Invalid ID'.
  validate: (text: string, { tvLicenceIDType }: TVLicenceDetailsValues) =>
    tvLicenceIDType !== idType || (text !== '' && check(text)),
});

const ID_NUMBER = whileShown(IDType.IDNumber, (text) => isValidSouthAfricanID(text) || 'Invalid ID');
/**
 * Without a `check` of its own, any text that isn't empty passes.
 */
const LICENCE_NUMBER = whileShown(IDType.TVLicence);

/** Whose licence is to be linked. */
export function Details({ control, setValue }: Pick<UseFormReturn<TVLicenceDetailsValues>, 'control' | 'setValue'>) {
  // Watching makes the component render again when either value changes, which swaps the
  // identifier field.
  const [type, idType] = useWatch({ control, name: ['tvLicenceType', 'tvLicenceIDType'] });
  const choose = (chosen: LicenceType) => {
    // Set without validating, since the identifier does not fit the new type yet.
    setValue('tvLicenceType', chosen);
    // Going from Domestic to Business switches from the ID number to the licence number.
    // Validation is asked for here because the rules depend on this value: a form that was valid
    // by its ID number may now lack a licence number.
    setValue('tvLicenceIDType', isCompanyLicence(chosen) ? IDType.TVLicence : IDType.IDNumber, {
      shouldValidate: true,
    });
  };
  return (
    <View style={shared.formContainer}>
      <View style={styles.type}>
        <Text weight="700" style={shared.heading}>
          {TYPE_TITLE}
        </Text>
        <Dropdown
          data={LICENCE_TYPE_OPTIONS}
          selected={type}
          accessibilityLabel={TYPE_TITLE}
          onSelect={({ value }) => choose(value as LicenceType)}
        />
      </View>
      {idType === IDType.IDNumber && (
        <FormField
          control={control}
          name="idNumber"
          title="Enter ID number"
          placeholder="ID number"
          maxLength={13}
          dropped={NO_LETTER_OR_DIGIT}
          keyboardType={KEYBOARDTYPE.numberPad}
          rules={ID_NUMBER}
        />
      )}
      {idType === IDType.TVLicence && (
        <FormField
          control={control}
          name="tvLicenceNumber"
          title="Enter TV licence number"
          placeholder="TV licence number"
          maxLength={13}
          dropped={NO_LETTER_OR_DIGIT}
          rules={LICENCE_NUMBER}
        />
      )}
      <FormField
        control={control}
        name="initials"
        title="Enter your initials"
        placeholder="Initials"
        maxLength={100}
        rules={REQUIRED}
      />
      <FormField
        control={control}
        name="cellPhoneNumber"
        title="Mobile number"
        placeholder="Mobile number"
        maxLength={10}
        dropped={NO_LETTER_OR_DIGIT}
        keyboardType={KEYBOARDTYPE.numberPad}
        rules={MOBILE_NUMBER}
      />
    </View>
  );
}

const styles = StyleSheet.create({ type: { gap: 10 } });
