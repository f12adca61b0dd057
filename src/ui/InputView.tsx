import type { Ref } from 'react';
import { StyleSheet, TextInput, View, type TextInputProps } from 'react-native';
import { isFalsey } from '@/platform/emptiness';
import { faceOf, Text } from './Text';
import { colours, radii } from './theme';

export const KEYBOARDTYPE = {
  default: 'default',
  numberPad: 'number-pad',
  numberAndPunctuation: 'numbers-and-punctuation',
} as const;

/** Everything else of the toolkit's field passes through, such as what a password manager or the phone may fill in. */
export interface InputViewProps extends Omit<TextInputProps, 'style'> {
  title?: string;
  error?: string;
  currentRef?: Ref<TextInput>;
}

/** A text field under its title, with its error below. */
export function InputView({
  title,
  error,
  currentRef,
  maxLength = 13,
  keyboardType = KEYBOARDTYPE.default,
  blurOnSubmit = false,
  ...field
}: InputViewProps) {
  return (
    <View>
      <Text weight="700" style={styles.title}>
        {title}
      </Text>
      <TextInput
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
        allowFontScaling={false}
        placeholderTextColor={colours.textMuted}
        aria-label={title}
        {...invalid(error)}
        {...field}
        ref={currentRef}
        maxLength={maxLength}
        keyboardType={keyboardType}
        blurOnSubmit={blurOnSubmit}
        style={styles.field}
      />
      {!isFalsey(error) && (
        <Text role="alert" style={styles.error}>
          {error}
        </Text>
      )}
    </View>
  );
}

export default InputView;

/** Known to browsers only, so the toolkit's types don't have it. */
const invalid = (error: string | undefined): object => (isFalsey(error) ? {} : { 'aria-invalid': true });

const styles = StyleSheet.create({
  title: { fontSize: 16, paddingRight: 10, color: colours.text },
  field: {
    width: '100%',
    height: 42,
    marginTop: 10,
    padding: 10,
    borderRadius: radii.m,
    backgroundColor: '#F6F7F8',
    fontFamily: faceOf(),
    // Phone browsers zoom in on a field with smaller text.
    fontSize: 16,
    color: colours.text,
  },
  error: { marginLeft: 5, fontSize: 12, lineHeight: 20, color: colours.error },
});
