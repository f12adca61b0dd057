import { calcUpdateCartTotal, gaTotal } from './cartAnalytics';

test.each<[string, Parameters<typeof calcUpdateCartTotal>, number]>([
  ['by the unit price', [90, 3, 25, 2], 50],
  ['by the share of the line', [90, 3, undefined, 2], 60],
  ['of a line that deals use up', [90, 0, undefined, 2], 0],
  ['of a line without any price', [undefined, 3, undefined, 2], 0],
])("a line's new total %s", (_name, values, total) => {
  expect(calcUpdateCartTotal(...values)).toBe(total);
});

test.each([
  ['its total', 80, 30, 80],
  ['its price for each unit', 0, 30, 60],
  ['nothing when no price is known', undefined, undefined, 0],
])('a line is worth %s', (_name, total, price, expected) => {
  const money = (value: number | undefined) => (value === undefined ? undefined : { value, formattedValue: '' });
  const product = { code: 'X', price: money(price) };
  expect(gaTotal({ entryNumber: 0, quantity: 2, totalPrice: money(total), product }, 2)).toBe(expected);
});
