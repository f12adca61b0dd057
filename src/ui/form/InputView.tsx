import { type ReactNode, type Ref, useState } from 'react';
import { StyleSheet, TextInput, View, type TextInputProps } from 'react-native';
import { isFalsey } from '@/platform/emptiness';
import { faceOf, Text } from '../Text';
import { colours, radii } from '../theme';
import { keepCaret } from './caret';

export const KEYBOARDTYPE = {
  default: 'default',
  numberPad: 'number-pad',
  numberAndPunctuation: 'numbers-and-punctuation',
} as const;

/** Everything else of the toolkit's field passes through, such as what a password manager or the phone may fill in. */
export interface InputViewProps extends Omit<TextInputProps, 'style'> {
  title?: string;
  error?: string;
  errorColor?: string;
  currentRef?: Ref<TextInput>;
  /** Frames the field in red; the message may be missing, or stand elsewhere. */
  isInvalid?: boolean;
  /** Characters that it doesn't keep. `maxLength` counts without them, so a number may be pasted with its blanks. */
  dropped?: RegExp;
  /** Inside the field, before and after its text: a country's code, a button. */
  before?: ReactNode;
  after?: ReactNode;
}

/** A text field under its title, with its error below. */
export function InputView({
  title,
  error,
  errorColor = colours.error,
  currentRef,
  isInvalid = false,
  dropped,
  before,
  after,
  maxLength = 13,
  keyboardType = KEYBOARDTYPE.default,
  blurOnSubmit = false,
  ...field
}: InputViewProps) {
  const [isFocused, setFocused] = useState(false);
  const kept = (text: string) => (dropped ? cut(text.replace(dropped, ''), maxLength, field.value) : text);
  return (
    <View>
      <Text weight="700" style={styles.title}>
        {title}
      </Text>
      <View style={[styles.box, frameOf(isFocused, isInvalid)]}>
        {before}
        <TextInput
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="off"
          allowFontScaling={false}
          placeholderTextColor={colours.textMuted}
          aria-label={title}
          {...invalid(isInvalid || !isFalsey(error))}
          {...field}
          onFocus={(event) => {
            setFocused(true);
            field.onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            field.onBlur?.(event);
          }}
          onChange={(event) => {
            keepCaret(event, kept(event.nativeEvent.text));
            field.onChange?.(event);
          }}
          onChangeText={(text) => field.onChangeText?.(kept(text))}
          ref={currentRef}
          // Phones and browsers cut a paste before the app sees it.
          maxLength={dropped ? undefined : maxLength}
          keyboardType={keyboardType}
          blurOnSubmit={blurOnSubmit}
          style={[styles.field, field.readOnly && styles.readOnly]}
        />
        {after}
      </View>
      {!isFalsey(error) && (
        <Text role="alert" style={[styles.error, { color: errorColor }]}>
          {error}
        </Text>
      )}
    </View>
  );
}

export default InputView;

/** As phones and browsers do: what came in loses its end, not what stands behind it. */
function cut(text: string, maxLength: number, before = ''): string {
  if (text.length <= maxLength) return text;
  let behind = 0;
  while (behind < maxLength && text[text.length - 1 - behind] === before[before.length - 1 - behind]) behind += 1;
  return text.slice(0, maxLength - behind) + text.slice(text.length - behind);
}

/** Around all that is in the field, in place of a browser's own frame around the text alone. */
const frameOf = (isFocused: boolean, isInvalid: boolean) =>
  (isFocused || isInvalid) && {
    boxShadow: `inset 0 0 0 ${isFocused ? 2 : 1}px ${isInvalid ? colours.error : colours.text}`,
  };

/** Known to browsers only, so the toolkit's types don't have it. */
const invalid = (isInvalid: boolean): object => (isInvalid ? { 'aria-invalid': true } : {});

const styles = StyleSheet.create({
  title: { fontSize: 16, paddingRight: 10, color: colours.text },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: 10,
    borderRadius: radii.m,
    backgroundColor: '#F6F7F8',
  },
  field: {
    flex: 1,
    minWidth: 0,
    height: 42,
    padding: 10,
    borderRadius: radii.m,
    // A browser's own style of outline is drawn whatever its width.
    outlineStyle: 'solid',
    outlineWidth: 0,
    fontFamily: faceOf(),
    // Phone browsers zoom in on a field with smaller text.
    fontSize: 16,
    color: colours.text,
  },
  readOnly: { color: colours.textMuted },
  error: { marginLeft: 5, fontSize: 12, lineHeight: 20 },
});
