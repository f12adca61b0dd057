import type { ReactElement } from 'react';
import { type GestureResponderEvent, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';

export interface IconProps {
  /** A number, or a string of digits. */
  width?: number | string;
  height?: number | string;
  /** Colours the strokes and fills that follow the current colour; a `color` inside `style` does the same. */
  color?: string;
  style?: StyleProp<TextStyle>;
  onPress?: (event: GestureResponderEvent) => void;
}

export type Icon = (props: IconProps) => ReactElement;

export function line(d: string): Icon {
  return function Glyph({ width = 24, height = 24, color, style, onPress }) {
    const { color: styleColour, ...layout } = StyleSheet.flatten(style) ?? {};
    return (
      <Svg width={width} height={height} viewBox="0 0 24 24" style={layout} onPress={onPress}>
        <Path d={d} fill="none" stroke={color ?? styleColour ?? '#111'} strokeWidth={2} />
      </Svg>
    );
  };
}
