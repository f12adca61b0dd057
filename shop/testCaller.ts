import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from './accounts';

/** For tests that call the shop directly: the headers of a guest, or of the shopper with this e-mail address. */
export async function headersOf(shop: FastifyInstance, username?: string): Promise<Record<string, string>> {
  const grant = async (fields: Record<string, string>, headers = {}) => {
    const payload = { client_id: 'localapp', client_secret: 'local-shop-01', ...fields };
    const reply = await shop.inject({ method: 'POST', url: '/authorizationserver/oauth/token', payload, headers });
    return { authorization: `Bearer ${reply.json().access_token}` };
  };
  const guest = await grant({ grant_type: 'client_credentials' });
  return username ? grant({ grant_type: 'password', username, password: TEST_PASSWORD }, guest) : guest;
}
