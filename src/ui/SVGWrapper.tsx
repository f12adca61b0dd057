import { Children, cloneElement, isValidElement, type ReactElement, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

interface AspectRatioSVGWrapperProps {
  /** One drawing; it fills the box. */
  children?: ReactNode;
  aspectRatio: number | { width: number; height: number };
  style?: StyleProp<ViewStyle>;
}

/** A box of one shape that sizes a drawing, at most as large as its parent. */
export function AspectRatioSVGWrapper({ children, aspectRatio, style }: AspectRatioSVGWrapperProps) {
  const ratio = typeof aspectRatio === 'number' ? aspectRatio : aspectRatio.width / aspectRatio.height;
  const isDrawing = isValidElement(children) && Children.count(children) === 1;
  return (
    <View style={[style, { maxHeight: '100%', maxWidth: '100%', aspectRatio: ratio }]}>
      {isDrawing &&
        cloneElement(children as ReactElement<{ width: string; height: string }>, { width: '100%', height: '100%' })}
    </View>
  );
}

interface FlexSVGWrapperProps extends Partial<AspectRatioSVGWrapperProps> {
  flex?: number;
}

/** The same in a box that takes its share of the room. */
export function FlexSVGWrapper({ children, flex = 1, aspectRatio = 1, style }: FlexSVGWrapperProps) {
  return (
    <View style={[style, { flex }]}>
      <AspectRatioSVGWrapper aspectRatio={aspectRatio}>{children}</AspectRatioSVGWrapper>
    </View>
  );
}
