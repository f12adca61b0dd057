import { useState } from 'react';
import { StyleSheet, TextInput, View, type TextInputProps } from 'react-native';
import { faceOf, Text } from '../Text';
import { colours, radii, spacing, textSizes } from '../theme';

/** A text of several lines. With a greatest length it counts the characters. */
export function Textarea({ value, defaultValue = '', maxLength = 0, onChangeText, style, ...rest }: TextInputProps) {
  const [typed, setTyped] = useState(defaultValue);
  const change = (text: string) => {
    setTyped(text);
    onChangeText?.(text);
  };
  return (
    <View>
      <TextInput
        {...rest}
        multiline
        placeholderTextColor={colours.textMuted}
        allowFontScaling={false}
        value={value ?? typed}
        maxLength={maxLength > 0 ? maxLength : undefined}
        onChangeText={change}
        style={[styles.input, style]}
      />
      {maxLength > 0 && (
        <Text style={styles.count}>
          {(value ?? typed).length}/{maxLength}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  input: {
    minHeight: 100,
    padding: spacing.m,
    borderWidth: 1,
    borderColor: colours.border,
    borderRadius: radii.m,
    fontFamily: faceOf(),
    // Phone browsers zoom in on a field with smaller text.
    fontSize: 16,
    color: colours.text,
    textAlignVertical: 'top',
  },
  count: { marginTop: spacing.xs, fontSize: textSizes.small, color: colours.textMuted, textAlign: 'right' },
});
