import { isOpenable } from './openable';

test.each([
  ['https://shop.example/p/1', true],
  ['TEL:0800123456', true],
  ['mailto:help@shop.example', true],
  ['market://details?id=za.example', true],
  ['javascript:alert(1)', false],
  [' javascript:alert(1)', false],
  ['file:///data/tokens', false],
  ['intent://scan#Intent;end', false],
  ['/p/1', false],
  ['', false],
])('%s may leave the app: %s', (address, expected) => {
  expect(isOpenable(address)).toBe(expected);
});
