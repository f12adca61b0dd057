import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

export interface SafestAreaViewProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

export function SafestAreaView({ children, style }: SafestAreaViewProps) {
  return <SafeAreaView style={style}>{children}</SafeAreaView>;
}
