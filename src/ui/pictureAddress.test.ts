import { pictureFor } from './pictureAddress';

const SHOP = 'https://shop.example/medias';

test.each([
  ['a tile', `${SHOP}/products/A1/front-96.webp`, 200, 150, `${SHOP}/products/A1/front-240.webp`],
  ['a tall box', `${SHOP}/products/A1/front-96.webp`, 200, 500, `${SHOP}/products/A1/front-540.webp`],
  ['a banner keeps its shape', `${SHOP}/banners/b/wide-760x365.webp`, 700, 100, `${SHOP}/banners/b/wide-720x346.webp`],
  ['larger than any', `${SHOP}/products/A1/front-96.webp`, 4000, 10, `${SHOP}/products/A1/front-1600.webp`],
  ['no size yet', `${SHOP}/products/A1/front-96.webp`, 0, 0, `${SHOP}/products/A1/front-96.webp`],
  ['a picture from elsewhere', 'https://else.example/a-96.webp', 200, 200, 'https://else.example/a-96.webp'],
])('%s', (_, address, width, height, expected) => {
  expect(pictureFor(address, width, height)).toBe(expected);
});
