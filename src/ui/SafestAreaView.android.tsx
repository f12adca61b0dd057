import { StatusBar, StyleSheet, View } from 'react-native';
import type { SafestAreaViewProps } from './SafestAreaView';

/** Android's screens begin under the status bar. */
export function SafestAreaView({ children, style }: SafestAreaViewProps) {
  return <View style={[styles.androidSafeArea, style]}>{children}</View>;
}

const styles = StyleSheet.create({
  androidSafeArea: { flex: 1, backgroundColor: 'white', marginTop: StatusBar.currentHeight },
});
