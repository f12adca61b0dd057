import { Text as ToolkitText, type TextProps as ToolkitTextProps } from 'react-native';
import { textKeys } from './textKeys';

export type TextWeight = 'black' | 'bold' | 'regular';

export interface TextProps extends ToolkitTextProps {
  weight?: number | string;
  italic?: boolean;
}

const FACES: Record<TextWeight, { upright: string; italic: string }> = {
  regular: { upright: 'Quillon', italic: 'QuillonItalic' },
  bold: { upright: 'QuillonBold', italic: 'QuillonItalicBold' },
  black: { upright: 'QuillonBlack', italic: 'QuillonItalicBlack' },
};

function weightClass(weight: TextProps['weight']): TextWeight {
  if (weight === 900 || weight === '900' || weight === 'black') return 'black';
  if (weight === 700 || weight === '700' || weight === 'bold') return 'bold';
  return 'regular';
}

export function faceOf(weight?: TextProps['weight'], italic?: boolean): string {
  return FACES[weightClass(weight)][italic ? 'italic' : 'upright'];
}

/** The app's one text widget: the brand typeface, at the size the screen was drawn for. */
export function Text({ weight, italic, style, ...rest }: TextProps) {
  const face = { fontFamily: faceOf(weight, italic) };
  return <ToolkitText {...rest} {...textKeys(rest)} style={[style, face]} allowFontScaling={false} />;
}

export default Text;
