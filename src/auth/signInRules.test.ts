import { birthDateOf, birthDateText, isAdultBirthDate } from '@/platform/birthDate';
import { isAccountEmail, isNewEmail, maskedEmail } from './emailRules';
import { isValidPassword } from './passwordRules';
import { isValidMobile, isValidName, mobileDigits, tenDigits } from './registrationRules';

test.each([
  ['thandi.m-k@mail.telvo.co.za', true, true],
  ['thandi+shop@telvo.example', true, true],
  ['thandi_@1-a.example', true, true],
  ['a@b.c1', true, false],
  ['a@telvo.example ', false, false],
  ['a@b@telvo.example', false, false],
  ['telvo.example', false, false],
  ['a@gmail.com', true, true],
  ['a@gmail.con', true, false],
  ['a@b', false, false],
])('the address "%s" signs in: %s, signs up: %s', (email, signsIn, signsUp) => {
  expect([isAccountEmail(email), isNewEmail(email)]).toEqual([signsIn, signsUp]);
});

test('a long text is no address, and the answer comes at once', () => {
  const start = Date.now();
  for (const text of ['a'.repeat(50_000), `${'a-'.repeat(25_000)}!`, `a@${'b.'.repeat(25_000)}!`]) {
    expect(isAccountEmail(text)).toBe(false);
  }
  expect(Date.now() - start).toBeLessThan(500);
});

test('an address is shown in part', () => {
  expect(['tenletters@telvo.example', 'thandi@telvo.example'].map(maskedEmail)).toEqual([
    'tenl******@telvo.example',
    'tha***@telvo.example',
  ]);
});

test.each([
  ['Telvo202', true],
  [`Aa1${'b'.repeat(97)}`, true],
  ['Aaaaaaa`', true],
  ['Telvo20', false],
  [`Aa1${'b'.repeat(98)}`, false],
  ['Telvo 2026', false],
  ['telvo-2026', false],
  ['TELVO-2026', false],
  ['TelvoTelvo', false],
])('the password "%s": %s', (password, isValid) => {
  expect(isValidPassword(password)).toBe(isValid);
});

test.each([
  ['pasted with its country code', '+27 72 123 4567', '', '721234567', true],
  ['typed one by one', '2772', '277', '2772', false],
  ['ten digits', '0721234567', '072123456', '0721234567', true],
  ['one digit too many', '07212345678', '0721234567', '0721234567', true],
  ['nine digits with a 0', '072123456', '07212345', '072123456', false],
  ['an unknown network', '0851234567', '085123456', '0851234567', false],
])('a mobile number %s', (_, text, before, digits, isValid) => {
  expect(mobileDigits(text, before)).toBe(digits);
  expect(isValidMobile(digits)).toBe(isValid);
});

test('nine digits are sent as ten', () => {
  expect(['721234567', '0721234567'].map(tenDigits)).toEqual(['0721234567', '0721234567']);
});

test.each([
  ["Renée O'Neil-Müller Jr.", true],
  ['D’Arcy', true],
  ['Tshiḓino', true],
  ['', false],
  ['-Anna', false],
  ['R2D2', false],
])('the name "%s": %s', (name, isValid) => {
  expect(isValidName(name)).toBe(isValid);
});

test('a birth date needs a day that exists, 18 years ago or earlier', () => {
  const today = new Date(2026, 4, 9, 0, 30);
  const adults = ['2008/05/09', '2008/05/10', '1999/02/30', '1999/2/3', ''].map((text) =>
    isAdultBirthDate(text, today),
  );
  expect(adults).toEqual([true, false, false, false, false]);
  expect(birthDateOf('1990/01/31')?.getDate()).toBe(31);
});

test('a birth date gets its slashes while it is typed', () => {
  let text = '';
  for (const key of '19900417') text = birthDateText(text + key, text);
  expect(text).toBe('1990/04/17');
  expect(birthDateText('1990', '1990/')).toBe('1990');
  expect(birthDateText('19900417', '')).toBe('1990/04/17');
});
