import { StyleSheet, Text as ToolkitText, type TextProps as ToolkitTextProps } from 'react-native';
import { textKeys } from './pressKeys';

export type TextWeight = 'black' | 'bold' | 'regular';

export interface TextProps extends ToolkitTextProps {
  weight?: number | string;
  italic?: boolean;
}

/** As style sheets, a browser works them out once, and not for every text that is drawn. */
const faces = (upright: string, italic: string) =>
  StyleSheet.create({ upright: { fontFamily: upright }, italic: { fontFamily: italic } });

const FACES: Record<TextWeight, ReturnType<typeof faces>> = {
  regular: faces('Quillon', 'QuillonItalic'),
  bold: faces('QuillonBold', 'QuillonItalicBold'),
  black: faces('QuillonBlack', 'QuillonItalicBlack'),
};

function weightClass(weight: TextProps['weight']): TextWeight {
  if (weight === 900 || weight === '900' || weight === 'black') return 'black';
  if (weight === 700 || weight === '700' || weight === 'bold') return 'bold';
  return 'regular';
}

function faceStyle(weight: TextProps['weight'], italic: boolean | undefined) {
  return FACES[weightClass(weight)][italic ? 'italic' : 'upright'];
}

export function faceOf(weight?: TextProps['weight'], italic?: boolean): string {
  return faceStyle(weight, italic).fontFamily;
}

/** The app's one text widget: the brand typeface, at the size the screen was drawn for. */
export function Text({ weight, italic, style, ...rest }: TextProps) {
  const face = faceStyle(weight, italic);
  return <ToolkitText {...rest} {...textKeys(rest)} style={[style, face]} allowFontScaling={false} />;
}

export default Text;
