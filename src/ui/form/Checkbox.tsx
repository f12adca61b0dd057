import { useState } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Icons } from '../icons/Icons';
import { Text, type TextProps } from '../Text';
import { colours } from '../theme';

export interface CheckboxProps {
  /** Read once. */
  initialState?: boolean;
  onCheckChanged?: (value: boolean) => void;
  text?: string;
  textWeight?: TextProps['weight'];
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  /** Of the box around the mark. */
  checkBoxStyle?: StyleProp<ViewStyle>;
  checkedColor?: string;
  uncheckedColor?: string;
  size?: number;
}

export function Checkbox({
  initialState = false,
  onCheckChanged,
  text,
  textWeight,
  textStyle,
  style,
  checkBoxStyle,
  checkedColor = colours.link,
  uncheckedColor = '#BDBDBD',
  size = 16,
}: CheckboxProps) {
  const [isChecked, setChecked] = useState(initialState);
  const toggle = () => {
    setChecked(!isChecked);
    onCheckChanged?.(!isChecked);
  };
  const Mark = isChecked ? Icons.CheckboxChecked : Icons.CheckboxUnchecked;
  return (
    <Pressable
      onPress={toggle}
      hitSlop={12}
      role="checkbox"
      aria-checked={isChecked}
      aria-label={text}
      style={[styles.row, style]}
    >
      <View style={[styles.box, checkBoxStyle]}>
        <Mark width={size} height={size} color={isChecked ? checkedColor : uncheckedColor} />
      </View>
      <Text weight={textWeight} style={textStyle}>
        {text}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 20, flexDirection: 'row', alignItems: 'center' },
  box: { marginHorizontal: 8 },
});
