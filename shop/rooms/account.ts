import { type Account, accountWithEmail, accountsSlice } from '../accounts';
import type { Room } from '../shop';
import { type Values, textOf } from '../values';

const CONSENTS = [
  'optInEmail',
  'optInPhone',
  'optInSms',
  'newsletterDailyDeals',
  'newsletterWeeklyDeals',
  'shoppingInterest01',
  'shoppingInterest02',
  'shoppingInterest03',
  'shoppingInterest04',
];

const DETAILS = {
  firstName: { pattern: /^\p{L}[\p{L} .,'’-]*$/u, message: 'Please enter a valid name.' },
  lastName: { pattern: /^\p{L}[\p{L} .,'’-]*$/u, message: 'Please enter a valid surname.' },
  mobileNumber: { pattern: /^0[6-8]\d{8}$/, message: 'Please enter a valid mobile number.' },
  titleCode: { pattern: /^(mr|mrs|miss|ms|dr|rev|mx)?$/, message: 'Please choose a title.' },
  idNumber: { pattern: /^(\d{13})?$/, message: 'Please enter a valid ID number.' },
} as const;

/** The signed-in customer's record and choices. */
export const accountRoom: Room = (app, shop) => {
  const accounts = shop.state.of(accountsSlice);

  app.get('/telhybris/v2/telvo/users/current', async (request) => profile(shop.access.shopper(request)));

  app.post<{ Body: Values | undefined }>('/telhybris/v2/telvo/users/current', async (request) => {
    const account = shop.access.shopper(request);
    const body = request.body ?? {};
    const names = (Object.keys(DETAILS) as (keyof typeof DETAILS)[]).filter((name) => body[name] !== undefined);
    const entry = names
      .filter((name) => !DETAILS[name].pattern.test(textOf(body[name])))
      .map((name) => ({ key: name as string, value: DETAILS[name].message as string }));

    const email = body.uid === undefined ? account.email : textOf(body.uid).toLowerCase();
    const holder = accountWithEmail(accounts, email);
    if (holder && holder !== account) entry.push({ key: 'uid', value: 'This email address is already in use.' });
    if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email))
      entry.push({ key: 'uid', value: 'Please enter a valid email address.' });
    if (entry.length > 0) return { errorFields: { entry } };

    for (const name of names) account[name] = textOf(body[name]);
    account.email = email;
    const birth = /^\d{4}[-/]\d\d[-/]\d\d/.exec(textOf(body.dateOfBirth))?.[0];
    if (birth) account.dateOfBirth = birth.replaceAll('/', '-');
    return profile(account);
  });

  app.get('/telhybris/v2/telvo/users/current/communicationPreferences', async (request) => {
    const { consent, email, mobileNumber } = shop.access.shopper(request);
    const choices = Object.fromEntries(CONSENTS.map((name) => [name, consent[name] ?? false]));
    return { ...choices, emailId: email, phoneNumber: mobileNumber };
  });
  app.post<{ Body: Values | undefined }>(
    '/telhybris/v2/telvo/users/current/updateCommunicationPreferences',
    async (request) => {
      const { consent } = shop.access.shopper(request);
      for (const name of CONSENTS) {
        const choice = request.body?.[name];
        if (typeof choice === 'boolean') consent[name] = choice;
      }
      return {};
    },
  );
};

function profile(account: Account) {
  const { id, email, firstName, lastName, titleCode, mobileNumber, idNumber, dateOfBirth } = account;
  return {
    uid: email,
    customerId: id,
    name: `${firstName} ${lastName}`,
    firstName,
    lastName,
    titleCode,
    mobileNumber,
    language: { isocode: 'en', name: 'English' },
    ...(idNumber && { idNumber }),
    ...(dateOfBirth && {
      dateOfBirth: `${dateOfBirth}T00:00:00+0000`,
      formattedDOB: dateOfBirth.split('-').reverse().join('/'),
    }),
  };
}
