import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';
import { defineSlice } from './state';

export interface Account {
  /** The customer's number: what the platform calls `customerId`. */
  id: string;
  email: string;
  /** Salt and scrypt hash, in hex. */
  password: string;
  firstName: string;
  lastName: string;
}

const TEST_PASSWORD = 'Telvo-2026';

export function hashPassword(password: string, salt = randomBytes(16).toString('hex')): string {
  return `${salt}:${scryptSync(password, salt, 32).toString('hex')}`;
}

export function passwordMatches(password: string, stored: string): boolean {
  const salt = stored.slice(0, stored.indexOf(':'));
  return timingSafeEqual(Buffer.from(hashPassword(password, salt)), Buffer.from(stored));
}

let testHash: string | undefined;

function testAccounts(): Record<string, Account> {
  testHash ??= hashPassword(TEST_PASSWORD);
  const password = testHash;
  const shopper: Account = {
    id: '10000001',
    email: 'shopper@telvo.example',
    password,
    firstName: 'Thandi',
    lastName: 'Shopper',
  };
  return { [shopper.email]: shopper };
}

/** Everybody with an account, by e-mail address in lower case. */
export const accountsSlice = defineSlice('accounts', () => ({ byEmail: testAccounts() }));
