import type { FastifyRequest } from 'fastify';
import type { TokenReply } from '../access';
import { type Account, type StoreCard, accountWithEmail, accountsSlice, hashPassword } from '../accounts';
import { type PinVerdict } from '../pins';
import { Refusal, invalid, notFound } from '../refusal';
import type { Room } from '../shop';
import { defineSlice } from '../state';
import { type Values, textOf } from '../values';

type Body = { Body: Values | undefined };
type Query = { Querystring: Values };

const RESET_SECONDS = 10 * 60;
const TOO_MANY = 'You have reached the max tries for one-time PINs. Please try again later.';

/** Who may set a new password, by the token that a right PIN gave. */
const resetsSlice = defineSlice(
  'resets',
  () => ({ byToken: {} as Record<string, { email: string; expiresAt: number }> }),
  {
    saved: false,
  },
);

const success = { status: 'Success', statusCode: 'Success' };
const failure = (message: string) => ({ status: 'Failure', statusCode: 'Failure', message });

const refusedPin = (verdict: Exclude<PinVerdict, 'right'>) =>
  failure(verdict === 'expired' ? 'The OTP has expired' : 'Incorrect OTP provided');

/** Signing up, store cards, one-time PINs and forgotten passwords. */
export const authRoom: Room = (app, shop) => {
  const accounts = shop.state.of(accountsSlice);
  const resets = shop.state.of(resetsSlice);
  const accountOf = (email: string) => accountWithEmail(accounts, email);
  const emailOf = (value: unknown) => textOf(value).toLowerCase();

  // All of these calls need a token, a guest's at least.
  app.addHook('preHandler', async (request) => void shop.access.caller(request));

  const signedIn = (account: Account) => {
    const token = shop.access.issue('localapp', account);
    return {
      ...success,
      statusCode: 'ACCESS_TOKEN',
      response: { accessToken: tokenRecord(token, shop.now()) },
    };
  };

  app.get<Query>('/telhybris/v2/telvo/emailvalidation', async ({ query }) =>
    accountOf(emailOf(query.emailId)) ? success : failure('No account exists with this email address'),
  );
  // The same question the other way round: may the address be used for a new account?
  app.post<Query>('/telhybris/v2/telvo/register/emailvalidation', async ({ query }) =>
    accountOf(emailOf(query.emailId)) ? failure('An account with this email address already exists') : success,
  );

  app.post<Body>('/telhybris/v2/telvo/register', async ({ body = {} }) => {
    const email = emailOf(body.emailId);
    const mobileNumber = textOf(body.phoneNumber);
    checkNewAccount(body, accountOf(email));
    if (body.forceRegistration !== true) {
      const cards = [
        ...Object.values(accounts.byId)
          .filter((account) => account.mobileNumber === mobileNumber)
          .map(onlineCard),
        ...accounts.cards
          .filter((card) => destinationOf(card, email, mobileNumber))
          .map((card) => ({
            ...foundCard(card.cardNumber, card),
            entity: card.entity,
            canSelect: !card.blocked && card.entity === 'B2C',
            otpIndicator: destinationOf(card, email, mobileNumber),
          })),
      ];
      if (cards.length > 0) {
        const { firstName, lastName, titleCode, birthDate } = body;
        const userInfo = { emailId: email, firstName, lastName, phoneNumber: mobileNumber, titleCode, birthDate };
        return {
          ...success,
          statusCode: 'CUSTOMER_CARD_DETAILS',
          response: { cardDetails: { userInfo, customerDataList: { customerCards: cards } } },
        };
      }
    }
    const id = `00${accounts.nextCard}`;
    accounts.nextCard += 1;
    return signedIn(await addAccount(id, body));
  });

  async function addAccount(id: string, body: Values): Promise<Account> {
    const email = emailOf(body.emailId);
    const password = await hashPassword(textOf(body.password));
    // The hash took its time: somebody may have been quicker.
    if (accountOf(email)) throw fieldError('emailId', 'An account with this email address already exists');
    const account: Account = {
      id,
      email,
      password,
      firstName: textOf(body.firstName),
      lastName: textOf(body.lastName),
      titleCode: textOf(body.titleCode),
      mobileNumber: textOf(body.phoneNumber),
      dateOfBirth: textOf(body.birthDate ?? body.dateOfBirth).replaceAll('/', '-'),
      idNumber: '',
      customerType: 'B2C',
      staffPensionerType: '',
      consent: {
        optInEmail: body.emailNotification === true,
        optInPhone: body.phoneNotification === true,
        optInSms: body.smsNotification === true,
      },
    };
    accounts.byId[id] = account;
    return account;
  }

  // A PIN for a card goes to the address or number that stands on the card, or nowhere.
  app.post<Body>('/telhybris/v2/telvo/sendOTPToLinkCard', async ({ body = {} }) => {
    const email = emailOf(body.email);
    const mobileNumber = textOf(body.cellPhone);
    const card = accounts.cards.find((other) => !other.blocked && destinationOf(other, email, mobileNumber));
    if (!card) throw notFound('card', 'No card was found for these details');
    const sentTo = [mobileNumber, email].filter(Boolean).join(' and ');
    if (!shop.pins.send('card', sentTo, sentTo)) return failure(TOO_MANY);
    return { ...success, message: `Please enter the OTP sent to ${maskedDestinations(email, mobileNumber)}` };
  });

  const linkCard = async ({ body = {} }: FastifyRequest<Body>) => {
    const email = emailOf(body.emailId);
    const mobileNumber = textOf(body.phoneNumber);
    const card = accounts.cards.find(({ cardNumber }) => cardNumber === textOf(body.cardId));
    const destination = card && destinationOf(card, email, mobileNumber);
    if (!card || !destination || card.blocked || card.entity === 'B2B')
      throw notFound('card', 'This card cannot be linked');
    checkNewAccount(body, accountOf(email));
    const sentTo = [destination !== 'E' && mobileNumber, destination !== 'C' && email].filter(Boolean).join(' and ');
    const verdict = shop.pins.check('card', sentTo, textOf(body.otp));
    if (verdict !== 'right') return refusedPin(verdict);
    accounts.cards = accounts.cards.filter((other) => other !== card);
    return signedIn(await addAccount(card.cardNumber, body));
  };
  app.post<Body>('/telhybris/v2/telvo/linkcard', linkCard);
  app.post<Body>('/telhybris/v2/telvo/link', linkCard);

  app.post<Body>('/telhybris/v2/telvo/sendloginOTP', async ({ body = {} }) => {
    const account = accountOf(emailOf(body.email));
    if (!account) return failure('No account exists with this email address');
    if (!shop.pins.send('sign-in', account.email, `${account.mobileNumber} and ${account.email}`))
      return failure(TOO_MANY);
    return { status: 'success', registeredMaskedMobileNo: account.mobileNumber.slice(-4) };
  });

  app.post<Body>('/telhybris/v2/telvo/validateloginOTP', async ({ body = {} }) => {
    const account = accountOf(emailOf(body.email));
    const verdict = account ? shop.pins.check('sign-in', account.email, textOf(body.otp)) : 'wrong';
    if (!account || verdict !== 'right') return refusedPin(verdict === 'right' ? 'wrong' : verdict);
    return { status: 'success', ...shop.access.issue('localapp', account) };
  });

  const FORGOTTEN = '/telhybris/v2/telvo/forgottenpasswordtokens';

  /** By e-mail address, or by card number for who came from a found card. */
  const forgetfulOf = (values: Values) => {
    const card = textOf(values.cardNumber);
    if (card) return Object.hasOwn(accounts.byId, card) ? accounts.byId[card] : undefined;
    return accountOf(emailOf(values.emailAddress ?? values.email ?? values.customerUid));
  };
  const sendResetPin = (account: Account, sms: boolean) =>
    shop.pins.send('password', account.email, sms ? account.mobileNumber : account.email);
  const resetToken = (account: Account) => {
    const secureToken = shop.access.secret();
    resets.byToken[secureToken] = { email: account.email, expiresAt: shop.now() + RESET_SECONDS * 1000 };
    return secureToken;
  };

  app.post<Body>(`${FORGOTTEN}/sendForgotPwdOTP`, async ({ body = {} }) => {
    const account = forgetfulOf(body);
    if (!account) return failure('No account exists for these details');
    const sms = body.isSms === true;
    if (!sendResetPin(account, sms)) return failure(TOO_MANY);
    const destination = sms ? maskedDestinations('', account.mobileNumber) : maskedDestinations(account.email, '');
    return { ...success, message: `Please enter the OTP sent to ${destination}` };
  });
  app.post<Query>(`${FORGOTTEN}/sendOTP`, async ({ query }) => {
    const account = forgetfulOf(query);
    if (!account) throw notFound('emailAddress', 'No account exists with this email address');
    const sms = query.isSms === 'true';
    if (!sendResetPin(account, sms)) throw invalid('otp', TOO_MANY);
    return { ...success, ...(sms && { registeredMaskedMobileNo: account.mobileNumber.slice(-4) }) };
  });

  const checkResetPin = (values: Values) => {
    const account = forgetfulOf(values);
    const verdict = account ? shop.pins.check('password', account.email, textOf(values.otp)) : 'wrong';
    if (account && verdict === 'right') return { ...success, emailId: account.email, secureToken: resetToken(account) };
    if (verdict === 'expired') return refusedPin(verdict);
    throw new Refusal(400, {
      ...refusedPin('wrong'),
      errors: [{ type: 'ValidationError', reason: 'invalid', subject: 'otp', message: 'Incorrect OTP provided' }],
    });
  };
  app.post<Body>(`${FORGOTTEN}/validateForgotPwdOTP`, async ({ body = {} }) => checkResetPin(body));
  app.post<Query>(`${FORGOTTEN}/validateOTP`, async ({ query }) => checkResetPin(query));

  const setPassword = async ({ body = {} }: FastifyRequest<Body>) => {
    const password = textOf(body.pwd);
    if (password !== textOf(body.checkPwd)) throw invalid('checkPwd', 'Passwords do not match.');
    if (!isGoodPassword(password)) throw invalid('pwd', 'The password does not meet the minimum requirements');
    const token = textOf(body.token);
    const reset = Object.hasOwn(resets.byToken, token) ? resets.byToken[token] : undefined;
    const account = reset && reset.expiresAt > shop.now() ? accountOf(reset.email) : undefined;
    if (!account) throw invalid('token', 'This password reset has expired');
    delete resets.byToken[token];
    account.password = await hashPassword(password);
    shop.access.revoke(account);
    return success;
  };
  app.post<Body>(`${FORGOTTEN}/resetForgotPassword`, setPassword);
  app.post<Body>(`${FORGOTTEN}/resetPassword`, setPassword);
};

function tokenRecord({ access_token, expires_in, refresh_token }: TokenReply, now: number) {
  return {
    value: access_token,
    tokenType: 'bearer',
    expiration: new Date(now + expires_in * 1000).toISOString(),
    refreshToken: { value: refresh_token },
  };
}

/** A card whose holder has a profile: it is taken over by a new password. */
function onlineCard(account: Account) {
  return {
    ...foundCard(account.id, account),
    entity: account.customerType,
    canSelect: true,
    registeredProfileExists: true,
    profileExists: true,
    otpEmail: account.email,
    otpIndicator: 'B',
  };
}

function foundCard(cardNumber: string, { firstName, lastName }: Pick<Account, 'firstName' | 'lastName'>) {
  return { cardNumber, firstName, lastName, registeredProfileExists: false, profileExists: false, otpEmail: '' };
}

/** Where a PIN for this card may go: "E" e-mail, "C" cell phone, "B" both; nothing when the details aren't the card's. */
function destinationOf(card: StoreCard, email: string, mobileNumber: string): 'E' | 'C' | 'B' | undefined {
  const byEmail = email !== '' && card.email === email;
  const byPhone = mobileNumber !== '' && card.mobileNumber === mobileNumber;
  if (byEmail) return byPhone ? 'B' : 'E';
  return byPhone ? 'C' : undefined;
}

function maskedDestinations(email: string, mobileNumber: string): string {
  const name = email.slice(0, email.indexOf('@'));
  const shown = name.slice(0, Math.min(4, Math.floor(name.length / 2)));
  return [
    mobileNumber && `your mobile number (******${mobileNumber.slice(-4)})`,
    email && `your email address (${shown}${'*'.repeat(name.length - shown.length)}${email.slice(name.length)})`,
  ]
    .filter(Boolean)
    .join(' and ');
}

function isGoodPassword(password: string): boolean {
  const needed = [/^\S{8,100}$/, /[a-z]/, /[A-Z]/, /[^A-Za-z]/];
  return needed.every((pattern) => pattern.test(password));
}

function checkNewAccount(body: Values, existing: Account | undefined): void {
  if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(textOf(body.emailId)))
    throw fieldError('emailId', 'Please enter a valid email address');
  if (existing) throw fieldError('emailId', 'An account with this email address already exists');
  if (!textOf(body.firstName) || !textOf(body.lastName))
    throw fieldError('firstName', 'Please enter your name and surname');
  if (!/^0[6-8]\d{8}$/.test(textOf(body.phoneNumber)))
    throw fieldError('phoneNumber', 'Please enter a valid mobile number');
  if (!isGoodPassword(textOf(body.password))) {
    throw fieldError('password', 'The password does not meet the minimum requirements');
  }
}

function fieldError(key: string, message: string): Refusal {
  return new Refusal(400, {
    ...failure(message),
    response: { insufficientInfo: { errorFields: { entry: [{ key, value: message }] } } },
    errors: [{ type: 'ValidationError', reason: 'invalid', subject: key, message }],
  });
}
