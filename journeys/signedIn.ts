import type { FastifyInstance } from 'fastify';
import { accountsSlice, accountWithEmail } from '../shop/accounts';

const MS = 1000;

/** What the browser of a shopper who signed in earlier keeps: the name of the record, and its text. */
export function signedInRecord({ shop }: FastifyInstance, email = 'shopper@telvo.example'): [string, string] {
  const account = accountWithEmail(shop.state.of(accountsSlice), email);
  if (!account) throw new Error(`The shop knows no ${email}`);
  const { access_token, refresh_token, expires_in } = shop.access.issue('localapp', account);
  const expiresAt = new Date(Date.now() + expires_in * MS);
  const token = { accessToken: access_token, refreshToken: refresh_token, expiresAt, type: 1 };
  return ['telvo-secure/user', JSON.stringify(token)];
}
