import type { ReactElement } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';

export interface IconProps {
  /** A number, or a string of digits. */
  width?: number | string;
  height?: number | string;
  /** Colours the strokes and fills that follow the current colour; a `color` inside `style` does the same. */
  color?: string;
  style?: StyleProp<ViewStyle | TextStyle>;
  onPress?: () => void;
  /** What a screen reader says of an icon that takes a press. */
  accessibilityLabel?: string;
}

export type Icon = (props: IconProps) => ReactElement;

export function line(d: string): Icon {
  return function Glyph({ width = 24, height = 24, color, style, onPress, accessibilityLabel }) {
    const { color: styleColour, ...layout } = StyleSheet.flatten(style as StyleProp<TextStyle>) ?? {};
    const drawing = (
      <Svg width={width} height={height} viewBox="0 0 24 24" style={onPress ? undefined : [layout as ViewStyle]}>
        <Path d={d} fill="none" stroke={color ?? styleColour ?? '#111'} strokeWidth={2} />
      </Svg>
    );
    if (!onPress) return drawing;
    return (
      <Pressable
        onPress={onPress}
        style={layout as ViewStyle}
        hitSlop={12}
        role="button"
        aria-label={accessibilityLabel}
      >
        {drawing}
      </Pressable>
    );
  };
}
