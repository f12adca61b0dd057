import { accountsSlice, passwordMatches } from '../accounts';
import { Refusal } from '../refusal';
import { defaultRemoteConfig } from '../remoteConfig';
import type { Room } from '../shop';
import { defineSlice } from '../state';

type Fields = Record<string, string | undefined>;

export const remoteConfigSlice = defineSlice('remoteConfig', () => ({ entries: defaultRemoteConfig() }));

/** Tokens, remote configuration and the outside services that the app reports to. */
export const platformRoom: Room = (app, shop) => {
  const remoteConfig = shop.state.of(remoteConfigSlice);

  // The refresh grant sends its fields in the query, the others in a form.
  app.post<{ Querystring: Fields; Body: Fields | undefined }>('/authorizationserver/oauth/token', async (request) => {
    const fields: Fields = { ...request.query, ...request.body };
    const clientId = shop.access.checkClient(fields.client_id, fields.client_secret);
    switch (fields.grant_type) {
      case 'client_credentials':
        return shop.access.issue(clientId);
      case 'refresh_token':
        return shop.access.renew(clientId, fields.refresh_token);
      case 'password': {
        shop.access.caller(request);
        const account = shop.state.of(accountsSlice).byEmail[(fields.username ?? '').trim().toLowerCase()];
        if (!account || !passwordMatches(fields.password ?? '', account.password)) {
          const message = 'The email address or password is incorrect';
          throw new Refusal(400, {
            error: 'invalid_grant',
            error_description: message,
            errors: [{ type: 'InvalidGrantError', reason: 'invalid', subject: 'credentials', message }],
          });
        }
        return shop.access.issue(clientId, account);
      }
      default:
        throw new Refusal(400, { error: 'unsupported_grant_type', error_description: 'Unsupported grant type' });
    }
  });

  app.get('/outside/remote-config', async () => ({ entries: remoteConfig.entries }));
};
