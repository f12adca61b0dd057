import type { ReactElement } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

interface TopBarProps {
  variant?: 'custom' | 'hidden';
  backgroundColor?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactElement | ReactElement[];
}

/** A row for what a page puts into its app bar, as the `children` of the variant "custom". */
export function TopBar({ variant, backgroundColor, style, children }: TopBarProps) {
  if (variant === 'hidden') return <View />;
  return <View style={[styles.bar, { backgroundColor }, style]}>{variant === 'custom' && children}</View>;
}

const styles = StyleSheet.create({
  bar: { minHeight: 52, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
