import { render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { act } from 'react';
import { IMAGES } from '@/platform/images';
import { DefaultImage, type DefaultImageProps } from './DefaultImage';

const FIRST = { uri: 'https://shop.example/first.png' };
const SECOND = { uri: 'https://shop.example/second.png' };
const SIZED = { uri: 'https://cdn.example/medias/front-96.webp' };
/** On a phone the bundler gives a number for a packaged picture. */
const PACKAGED = 7;

const shown = () => screen.UNSAFE_getByType(Image).props.source;
const fail = () => act(() => screen.UNSAFE_getByType(Image).props.onError({ error: 'gone' }));

test.each<[string, DefaultImageProps, unknown[]]>([
  ['no address', { source: { uri: '' } }, [IMAGES.TELVO_DEFAULT]],
  ['no source, but a fallback', { source: null, fallbackImage: PACKAGED }, [PACKAGED]],
  ['all broken', { source: FIRST, fallbackImage: SECOND }, [FIRST, SECOND, IMAGES.TELVO_DEFAULT, IMAGES.TELVO_DEFAULT]],
  [
    'a host with one size',
    { source: SIZED, fallbackImage: PACKAGED, style: { width: 60, height: 60 } },
    [{ uri: 'https://cdn.example/medias/front-120.webp' }, SIZED, PACKAGED],
  ],
  ['a fallback without address', { source: FIRST, fallbackImage: { uri: '' } }, [FIRST, IMAGES.TELVO_DEFAULT]],
])('%s', (_, props, pictures) => {
  render(<DefaultImage {...props} />);
  pictures.forEach((picture, failures) => {
    if (failures > 0) fail();
    expect(shown()).toEqual(picture);
  });
});

test('a broken address is not tried again, another one is', () => {
  const { rerender } = render(<DefaultImage source={FIRST} />);
  fail();
  rerender(<DefaultImage source={{ ...FIRST }} />);
  expect(shown()).toEqual(IMAGES.TELVO_DEFAULT);
  rerender(<DefaultImage source={SECOND} />);
  expect(shown()).toEqual(SECOND);
});
