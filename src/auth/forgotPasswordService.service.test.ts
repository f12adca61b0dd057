import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';

const EMAIL = 'shopper@telvo.example';
const CARD = '0010000001';

let shop: FastifyInstance;
let asked: string[];

beforeEach(async () => {
  jest.spyOn(console, 'log').mockImplementation();
  jest.resetModules();
  shop = await openShop();
  localStorage.clear();
  asked = [];
  shop.server.on('request', ({ url = '' }) => {
    const [, step] = /forgottenpasswordtokens\/(.*)/.exec(url) ?? [];
    if (step) asked.push(step.replaceAll('%40', '@'));
  });
});
afterEach(() => shop.close());

function lastPin(): string {
  const pins = shop.shop.testers.describe().find(({ name }) => name === 'pins');
  return (pins?.tables[0]?.rows[0] as { pin: string }).pin;
}

async function start() {
  const { authInstance } = await import('@/platform/api/clients');
  const { ForgotPasswordService } = await import('./forgotPasswordService');
  await authInstance.requestAndSaveGuestToken();
  return { authInstance, service: new ForgotPasswordService() };
}

test.each([
  ['address', { emailAddress: EMAIL }, { email: EMAIL }],
  ['store card', { cardNumber: CARD }, { cardNumber: CARD }],
])('the current version sets a new password by %s', async (_, forPin, forCheck) => {
  const { authInstance, service } = await start();
  const pinRequest = { isSms: false, isResendOtp: false, isEmailAndSms: false, ...forPin };
  const sent = await service.sendOTP(pinRequest);
  expect(sent.data).toMatchObject({ status: 'Success', message: expect.any(String) });
  expect(JSON.parse(sent.config.data)).toEqual(pinRequest);
  await expect(service.validateOTP({ otp: '1', ...forCheck })).rejects.toMatchObject({ response: { status: 400 } });
  const { data } = await service.validateOTP({ otp: lastPin(), ...forCheck });
  expect(data).toMatchObject({ status: 'Success', emailId: EMAIL });

  const token = data.secureToken!;
  const differing = service.resetPassword({ pwd: 'Braai-day-7', checkPwd: 'Braai-day-8', token });
  await expect(differing).rejects.toMatchObject({ response: { status: 400 } });
  await service.resetPassword({ pwd: 'Braai-day-7', checkPwd: 'Braai-day-7', token });
  await authInstance.requestAndSaveUserToken({ username: EMAIL, password: 'Braai-day-7' });
  expect(authInstance.isUser).toBe(true);

  expect([asked[0], asked[1], asked.at(-1)]).toEqual([
    'sendForgotPwdOTP?channelType=NATIVE&pos=T10',
    'validateForgotPwdOTP?channelType=NATIVE',
    'resetForgotPassword?channelType=NATIVE&fields=DEFAULT',
  ]);
});

test('the older version asks in the query alone, and a refusal in a reply is no failure', async () => {
  const { service } = await start();
  const sent = await service.sendOTPOldVersion({ emailAddress: EMAIL, isSms: true, isResendOtp: false });
  expect(sent.data).toMatchObject({ status: 'Success', registeredMaskedMobileNo: '0001' });
  const otp = lastPin();
  const checked = await service.validateOTPOldVersion({ customerUid: EMAIL, otp });
  expect([sent.config.data, checked.config.data]).toEqual([undefined, undefined]);
  const token = checked.data.secureToken!;
  const reset = await service.resetPasswordOldVersion({ pwd: 'Braai-day-7', checkPwd: 'Braai-day-7', token });
  expect(reset.data.status).toBe('Success');
  expect(asked).toEqual([
    `sendOTP?channelType=NATIVE&emailAddress=${EMAIL}&isSms=true&isResendOtp=false`,
    `validateOTP?channelType=NATIVE&customerUid=${EMAIL}&otp=${otp}`,
    'resetPassword?channelType=NATIVE&fields=DEFAULT',
  ]);

  const unknown = { isSms: true, isResendOtp: false, isEmailAndSms: false, emailAddress: 'nobody@telvo.example' };
  expect((await service.sendOTP(unknown)).data.status).toBe('Failure');
});
