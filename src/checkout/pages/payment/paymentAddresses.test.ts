import { isCancelPage, resultAddress } from './paymentAddresses';

const HOST = 'https://shop.example';
const RESULT = '/telhybris/v2/telvo/paymentResponse?id=7';

it.each([
  [`${HOST}${RESULT}`, `${HOST}${RESULT}`],
  [`https://SHOP.example:443${RESULT}`, `${HOST}${RESULT}`],
  [`https://shop.example.other.example${RESULT}`, undefined],
  [`https://shop.example@other.example${RESULT}`, undefined],
  [`https://shop.example:8443${RESULT}`, undefined],
  [`http://shop.example${RESULT}`, undefined],
  [`${HOST}/telhybris/v2/telvo/users/current?next=${RESULT}`, undefined],
  [`${HOST}/telhybris/v2/telvo/paymentResponse/../regions`, undefined],
  ['no address', undefined],
])('asks for the result of %s at %s', (address, expected) => {
  expect(resultAddress(address, HOST)).toBe(expected);
});

it('takes no page for the cancel page that only names it', () => {
  expect(isCancelPage('https://pay.example/cancelRedirect.do?id=7')).toBe(true);
  expect(isCancelPage('https://pay.example/pay.do?cancel=/cancelRedirect.do')).toBe(false);
});
