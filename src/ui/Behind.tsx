import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

interface BehindProps {
  isCovered: boolean;
  /** It fills its place when absent. */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** What an `Overlay` covers. Android's screen reader knows nothing of modal views, and would go on reading it. */
export function Behind({ isCovered, style = styles.fill, children }: BehindProps) {
  return (
    // Never flattened: what it holds would move to another native parent each time that it is covered.
    <View collapsable={false} importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'} style={style}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
