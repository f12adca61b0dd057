import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';
import { Text } from './Text';
import { colours } from './theme';

interface BadgeProps {
  children?: ReactNode;
  /** The bubble's text; no bubble while it is absent. */
  value?: string | number | null;
  /** The bubble's height and least width. */
  size?: number;
  color?: string;
  valueColor?: string;
  alignment?: { top?: number; right?: number; left?: number; bottom?: number };
  /** Takes the place of the value's own size and line height. */
  valueStyle?: StyleProp<TextStyle>;
}

/** A count bubble over whatever it is about. */
export function Badge({
  children,
  value,
  size = 20,
  color = colours.link,
  valueColor = colours.surface,
  alignment,
  valueStyle = styles.value,
}: BadgeProps) {
  return (
    <View style={styles.box}>
      {children}
      {value !== undefined && (
        <View
          style={[
            styles.bubble,
            { height: size, minWidth: size, borderRadius: size, backgroundColor: color },
            alignment,
          ]}
        >
          <Text weight="700" style={[styles.centred, valueStyle, { color: valueColor }]}>
            {value}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  bubble: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    overflow: 'visible',
    pointerEvents: 'none',
  },
  centred: { textAlign: 'center' },
  value: { fontSize: 12, lineHeight: 14 },
});
