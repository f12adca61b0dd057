import { render } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { FONTS } from './fonts';
import { Text, type TextProps } from './Text';

test.each<[TextProps, string]>([
  [{}, 'Quillon'],
  [{ weight: 700 }, 'QuillonBold'],
  [{ weight: 'bold' }, 'QuillonBold'],
  [{ weight: '900' }, 'QuillonBlack'],
  [{ weight: 'black' }, 'QuillonBlack'],
  [{ weight: 800 }, 'Quillon'],
  [{ weight: 'Bold' }, 'Quillon'],
  [{ italic: true }, 'QuillonItalic'],
  [{ weight: 700, italic: true }, 'QuillonItalicBold'],
  [{ weight: 900, italic: true }, 'QuillonItalicBlack'],
  [{ style: [{ fontFamily: 'QuillonBold' }, { fontWeight: '700' }] }, 'Quillon'],
])('text with %j is drawn in %s', (props, face) => {
  const { getByText } = render(
    <Text allowFontScaling {...props}>
      Telvo
    </Text>,
  );
  const drawn = getByText('Telvo').props;
  expect(StyleSheet.flatten(drawn.style)).toEqual({ ...StyleSheet.flatten(props.style), fontFamily: face });
  expect(drawn.allowFontScaling).toBe(false);
  expect(Object.keys(FONTS)).toContain(face);
});
