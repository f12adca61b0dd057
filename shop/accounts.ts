import { randomBytes, scrypt, scryptSync, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { defineSlice } from './state';

/** A customer with an online profile. Everyone has a store card: its number is the customer's number. */
export interface Account {
  id: string;
  /** In lower case: the name for signing in. */
  email: string;
  /** Salt and hash. */
  password: string;
  firstName: string;
  lastName: string;
  /** mr, mrs, miss, ms, dr, rev or mx. */
  titleCode: string;
  /** Ten digits. */
  mobileNumber: string;
  /** Year-month-day. */
  dateOfBirth: string;
  idNumber: string;
  customerType: 'B2C' | 'B2B';
  staffPensionerType: '' | 'staff' | 'pensioner';
  /** Contact and newsletter choices by the names of the commerce API. */
  consent: Record<string, boolean>;
}

export interface StoreCard {
  cardNumber: string;
  firstName: string;
  lastName: string;
  email: string;
  mobileNumber: string;
  entity: 'B2C' | 'B2B';
  blocked: boolean;
}

/** The password of every made-up account. */
export const TEST_PASSWORD = 'Telvo-2026';

const HASH_BYTES = 32;
const hash = promisify(scrypt) as (password: string, salt: string, length: number) => Promise<Buffer>;

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16).toString('hex');
  return `${salt}:${(await hash(password, salt, HASH_BYTES)).toString('hex')}`;
}

export async function passwordMatches(password: string, stored: string): Promise<boolean> {
  const [salt = '', expected = ''] = stored.split(':');
  return timingSafeEqual(await hash(password, salt, HASH_BYTES), Buffer.from(expected, 'hex'));
}

// Worked out once for all accounts and all shops of a test run: a hash takes its time by design.
let testHash: string | undefined;

function testAccount(
  id: string,
  email: string,
  firstName: string,
  lastName: string,
  more: Partial<Account> = {},
): Account {
  const salt = 'telvo';
  testHash ??= `${salt}:${scryptSync(TEST_PASSWORD, salt, HASH_BYTES).toString('hex')}`;
  return {
    id,
    email,
    password: testHash,
    firstName,
    lastName,
    titleCode: 'ms',
    mobileNumber: '0720000001',
    dateOfBirth: '1988-04-17',
    idNumber: '',
    customerType: 'B2C',
    staffPensionerType: '',
    consent: { optInEmail: true, optInPhone: false, optInSms: true },
    ...more,
  };
}

const firstAccounts = () => [
  testAccount('0010000001', 'shopper@telvo.example', 'Thandi', 'Shopper'),
  testAccount('0010000002', 'second@telvo.example', 'Pieter', 'Second', {
    titleCode: 'mr',
    mobileNumber: '0720000002',
  }),
  testAccount('0010000003', 'staff@telvo.example', 'Sipho', 'Staff', {
    titleCode: 'mr',
    mobileNumber: '0720000003',
    staffPensionerType: 'staff',
  }),
  testAccount('0010000004', 'pensioner@telvo.example', 'Annatjie', 'Pensioner', {
    titleCode: 'mrs',
    mobileNumber: '0720000004',
    dateOfBirth: '1951-09-02',
    staffPensionerType: 'pensioner',
  }),
];

const card = (cardNumber: string, firstName: string, more: Partial<StoreCard> = {}): StoreCard => ({
  cardNumber,
  firstName,
  lastName: 'Cardholder',
  email: 'cards@telvo.example',
  mobileNumber: '0730000001',
  entity: 'B2C',
  blocked: false,
  ...more,
});

const firstCards = () => [
  card('0020000001', 'Business', { entity: 'B2B' }),
  card('0020000002', 'Blocked', { blocked: true }),
  card('0020000003', 'Lerato'),
  card('0020000004', 'Kagiso', { email: '', mobileNumber: '0730000002' }),
];

export interface Accounts {
  /** By customer number, which stays when somebody changes the e-mail address. */
  byId: Record<string, Account>;
  /** Store cards that nobody has taken online yet. */
  cards: StoreCard[];
  nextCard: number;
}

export const accountsSlice = defineSlice<Accounts>('accounts', () => ({
  byId: Object.fromEntries(firstAccounts().map((account) => [account.id, account])),
  cards: firstCards(),
  nextCard: 30_000_001,
}));

export function accountWithEmail({ byId }: Accounts, email: string): Account | undefined {
  const name = email.trim().toLowerCase();
  return Object.values(byId).find((account) => account.email === name);
}

/** Who the shopper is, as the calls about regions and delivery say it. */
export function userDetails({ firstName, lastName, email, id, customerType, staffPensionerType }: Account) {
  return { firstName, lastName, customerUid: email, customerId: id, customerType, staffPensionerType };
}
