import { Keyboard, StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { faceOf, Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { fieldMessage } from './addressForm';

export interface AddressInputProps extends Pick<
  TextInputProps,
  'keyboardType' | 'returnKeyType' | 'autoComplete' | 'onChangeText'
> {
  label: string;
  required?: boolean;
  value?: string;
  maxLength: number;
  multiLine?: boolean;
  hasError?: boolean;
  /** What the server says of the field. */
  errorText?: string;
}

export function AddressInput({
  label,
  required = false,
  value,
  maxLength,
  multiLine = false,
  hasError = false,
  errorText = '',
  ...input
}: AddressInputProps) {
  const isRefused = errorText.trim() !== '';
  const message = isRefused ? errorText : fieldMessage(value, maxLength, required);
  const isInvalid = isRefused || hasError;
  return (
    <View>
      <Text style={[styles.label, isInvalid && styles.invalid]}>{required ? `*${label}` : label}</Text>
      <TextInput
        {...input}
        // A value from the map or the profile may be longer: it is shown whole.
        value={value ?? ''}
        maxLength={maxLength}
        multiline={multiLine}
        blurOnSubmit
        // A browser adds a line where nothing listens.
        onSubmitEditing={Keyboard.dismiss}
        allowFontScaling={false}
        aria-label={label}
        {...invalid(isInvalid)}
        style={[styles.box, multiLine && styles.high]}
      />
      {message !== '' && (
        <Text role={isRefused ? 'alert' : undefined} style={styles.message}>
          {message}
        </Text>
      )}
    </View>
  );
}

/** Known to browsers only, so the toolkit's types don't have it. */
const invalid = (isInvalid: boolean): object => (isInvalid ? { 'aria-invalid': true } : {});

const styles = StyleSheet.create({
  label: { marginBottom: 6, fontSize: 14, color: '#5F6368' },
  invalid: { color: colours.errorText },
  box: {
    height: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: '#D5D8DE',
    borderRadius: radii.m,
    backgroundColor: colours.surface,
    fontFamily: faceOf(),
    // Phone browsers zoom in on a field with smaller text.
    fontSize: 16,
    color: colours.text,
  },
  high: { height: 80, paddingVertical: 10, textAlignVertical: 'top' },
  message: { marginTop: 4, fontSize: 12, lineHeight: 16, color: colours.errorText },
});
