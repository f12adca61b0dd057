import { getVariant } from './variants';

test.each([
  ['1', '500ml | Case'],
  ['2', '1L'],
  ['3', 'Each'],
  ['4', undefined],
  [undefined, undefined],
])('the variant of %s is %s', (code, expected) => {
  const variant = (of: string, name: string) => ({ variantOption: { code: of }, variantValueCategory: { name } });
  const units = {
    entry: [{ key: 'case', value: '1' }, { key: 'each', value: '3' }, { value: '4' }],
  };
  expect(getVariant(code, [variant('1', '500ml'), variant('2', '1L')], units)).toBe(expected);
});
