import type { ReactElement } from 'react';
import {
  type DimensionValue,
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { colours } from '../theme';

export interface IconProps {
  /** A number, or a string of digits. With one of the two, the drawing keeps its proportions. */
  width?: number | string;
  height?: number | string;
  /** Colours what follows the current colour; a `color` inside `style` does the same. */
  color?: string;
  style?: StyleProp<ViewStyle | TextStyle>;
  onPress?: () => void;
  /** What a screen reader says of an icon that takes a press. */
  accessibilityLabel?: string;
}

export type Icon = (props: IconProps) => ReactElement;

/** 0 is none, 1 the current colour. */
type Paint = 0 | 1 | string;
type Layer = [path: string, fill: Paint, stroke?: Paint, strokeWidth?: number];

/** A path alone is a pictogram of 24 by 24, drawn with a line of 2 in the current colour. */
export type Drawing = string | { size: [number, number]; viewBox?: string; color?: string; layers: Layer[] };

const paintOf = (paint: Paint | undefined, current: string) => (paint === 1 ? current : paint || 'none');

export function icon(drawing: Drawing): Icon {
  const shape: Exclude<Drawing, string> =
    typeof drawing === 'string' ? { size: [24, 24], layers: [[drawing, 0, 1, 2]] } : drawing;
  const [ownWidth, ownHeight] = shape.size;

  return function DrawnIcon({ width, height, color, style, onPress, accessibilityLabel }) {
    const { color: styleColour, ...layout } = StyleSheet.flatten(style as StyleProp<TextStyle>) ?? {};
    const current = color ?? (styleColour as string | undefined) ?? shape.color ?? colours.text;
    const size = {
      width: lengthOf(width ?? (Number(height) * ownWidth) / ownHeight) || ownWidth,
      height: lengthOf(height ?? (Number(width) * ownHeight) / ownWidth) || ownHeight,
    };
    const svg = (
      <Svg
        {...size}
        viewBox={shape.viewBox ?? `0 0 ${ownWidth} ${ownHeight}`}
        style={[styles.drawing, !onPress && (layout as ViewStyle)]}
      >
        {shape.layers.map(([path, fill, stroke, strokeWidth], index) => (
          <Path
            key={index}
            d={path}
            fill={paintOf(fill, current)}
            stroke={paintOf(stroke, current)}
            strokeWidth={strokeWidth}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        ))}
      </Svg>
    );
    if (!onPress) return svg;
    return (
      <Pressable
        onPress={onPress}
        style={[size, layout as ViewStyle]}
        hitSlop={12}
        role="button"
        aria-label={accessibilityLabel}
      >
        {svg}
      </Pressable>
    );
  };
}

/** Digits as their number; a share such as "100%" as it is. */
const lengthOf = (length: number | string) => (Number(length) || length) as DimensionValue & (number | string);

const styles = StyleSheet.create({ drawing: { flexShrink: 0 } });
