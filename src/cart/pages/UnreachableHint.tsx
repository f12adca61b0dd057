import type { StyleProp, TextStyle } from 'react-native';
import { Text } from '@/ui/Text';

/** The trolley is asked for again and again until it comes. */
export const UnreachableHint = ({ style }: { style: StyleProp<TextStyle> }) => (
  <Text role="status" style={style}>
    We can&apos;t reach your trolley right now. Trying again…
  </Text>
);
