import { createInitials, isValidSouthAfricanID, validSACellNumber } from './personalDetails';

test.each([
  ['8001015009087', true],
  ['0002290001086', true],
  ['8001015009086', false],
  ['8002305009084', false],
  ['800101500908', false],
  ['', false],
])('identity number %s: %s', (text, valid) => expect(isValidSouthAfricanID(text)).toBe(valid));

test.each([
  ['0821234567', true],
  ['+27 71 234 5678', true],
  ['0111234567', false],
  ['0861234567', false],
  ['082123456', false],
  ['0821234567a', false],
])('mobile number %s: %s', (text, valid) => expect(validSACellNumber(text)).toBe(valid));

test('initials of a shopper whose record lacks a name', () => {
  expect(createInitials(' thandi', 'Mokoena')).toBe('TM');
  expect(createInitials('Thandi')).toBe('T');
});
