import { render } from '@testing-library/react-native';
import { Image } from 'react-native';
import ImageComponents, { IMAGES } from './images';

test('a packaged image shows its own picture, whatever the caller sets', () => {
  const { UNSAFE_getByType } = render(
    <ImageComponents.Cart.CardboardBoxEmpty style={{ width: 90 }} source={IMAGES.MAP} />,
  );
  expect(UNSAFE_getByType(Image).props).toMatchObject({
    source: IMAGES.CART.CARDBOARD_BOX_EMPTY,
    style: { width: 90 },
  });
});

test('each department has a picture of its own', () => {
  expect(Object.keys(IMAGES.CATEGORIES).join('')).toBe('ABCDEFGHIJKLMNO');
  expect(new Set(Object.values(IMAGES.CATEGORIES).map((picture) => JSON.stringify(picture))).size).toBe(15);
});
