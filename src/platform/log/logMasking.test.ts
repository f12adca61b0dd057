import { masked, maskedText, withoutQuotes } from './logMasking';

test.each([
  ['an address', 'https://shop/token?grant_type=refresh_token&refresh_token=abc.d', 'grant_type=refresh_token'],
  ['a form', 'username=me&password=it%27s+me&client_secret=abc', 'username=me'],
  ['a header', 'Authorization: Bearer abc.def-ghi', 'Bearer ***'],
  ['JSON', '{"otp": 12345, "email": "me", "newPassword": "a\\"bc"}', '"email":"me"'],
  ['JSON in a sentence', 'Sent {"pin":"12345","password":"a\\"bc"} twice', 'twice'],
  ['JSON in JSON', JSON.stringify([`Sent ${JSON.stringify({ accessToken: 'a"bc', page: 1 })}`]), 'page'],
  ['JSON that was cut', `{"page":"${'x'.repeat(7980)}","password":"abcabcabcabcabcabc"`, 'page'],
])('hides the secrets of %s', (_kind, text, kept) => {
  const shown = maskedText(text);
  expect(shown).toContain(kept);
  expect(shown).not.toMatch(/abc|"bc|12345|it%27s/);
});

test('masks by field name, also below it, and leaves the end of a push token', () => {
  const circle: Record<string, unknown> = { 'X-PX-AUTHORIZATION': '3:abc', expires_in: 300, isOTPLoginEnabled: true };
  circle.self = circle;
  expect(
    masked({
      params: { latitude: -33.92, storeId: 'T10' },
      accessToken: { value: 'abc', expiration: 'soon', refreshToken: { value: 'abc' } },
      token: 'fcm-token-of-this-phone-9f3c',
      uuid: '6f1c7bb0-3b5e-4ac1-9d7e-0d4f5a3b7e21',
      pin: 12345,
      circle,
    }),
  ).toEqual({
    params: { latitude: '***', storeId: 'T10' },
    accessToken: { value: '***', expiration: '***', refreshToken: { value: '***' } },
    token: '***9f3c',
    uuid: '***7e21',
    pin: '***',
    circle: { 'X-PX-AUTHORIZATION': '***', expires_in: 300, isOTPLoginEnabled: true, self: '…' },
  });
});

test('a server that quotes what the shopper wrote tells the log nothing of it', () => {
  const data = JSON.stringify({ order: 'TEL1', entries: [{ notes: 'It "leaks"\non my bed' }] });
  const said = { errors: [{ message: 'TEL1: no room for It "leaks"\non my bed' }] };
  expect(withoutQuotes(said, { data })).toEqual({ errors: [{ message: 'TEL1: no room for ***' }] });
  expect(withoutQuotes(said, { data: 'order=TEL1' })).toBe(said);
});
