/*
 * Issues access tokens, serves the app its remote configuration and a logo, and ties the outside
 * services and the gateway to the app. Both token routes check the client before they leave the
 * token itself to shop.access. The configuration is put together anew for each request, from the
 * defaults for the address asked and the testers' changes on top. Those changes are the state that
 * the testers' panel writes and the route reads.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { accountWithEmail, accountsSlice, passwordMatches } from '../accounts';
import { originOf } from '../asked';
import { Refusal } from '../refusal';
import { defaultRemoteConfig } from '../remoteConfig';
import type { Room } from '../shop';
import { defineSlice } from '../state';
import type { Switch } from '../testers';

type Fields = Record<string, string | undefined>;

/** Only what a tester changed: the rest follows from the address under which the shop is asked. */
const remoteConfigSlice = defineSlice('remoteConfig', () => ({ changed: {} as Record<string, string> }));

/** Tokens, remote configuration, the gateway and the outside services that the app reports to. */
export const platformRoom: Room = (app, shop) => {
  const remoteConfig = shop.state.of(remoteConfigSlice);

  // The refresh grant sends its fields in the query, the others in a form.
  app.post<{ Querystring: Fields; Body: Fields | undefined }>('/authorizationserver/oauth/token', async (request) => {
    // The body is spread last, so a field sent in both places takes its value from the form. A
    // missing body adds nothing.
    const fields: Fields = { ...request.query, ...request.body };
    const clientId = shop.access.checkClient('commerce', fields.client_id, fields.client_secret);
    switch (fields.grant_type) {
      case 'client_credentials':
        return shop.access.issue(clientId);
      case 'refresh_token':
        return shop.access.renew(clientId, fields.refresh_token);
      case 'password': {
        shop.access.caller(request);
        const account = accountWithEmail(shop.state.of(accountsSlice), fields.username ?? '');
        // An unknown address and a wrong password get the same refusal, so the reply does not tell
        // whether an account exists.
        if (!account || !(await passwordMatches(fields.password ?? '', account.password))) {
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

  app.post<{ Body: Fields | undefined }>('/services/api/token', async (request) => {
    const { client_id: id, client_secret: secret, grant_type: grantType } = request.body ?? {};
    const clientId = shop.access.checkClient('search', id, secret);
    if (grantType !== 'client_credentials') throw new Refusal(400, { error: 'unsupported_grant_type' });
    return shop.access.issue(clientId);
  });

  // Read once while the room is set up: a missing picture stops the start, not a later request.
  const logo = readFileSync(path.join(__dirname, '../pictures/telvo_logo_150x30.png'));
  app.get('/sys-master/images/h82/h5b/9290267754526/telvo_logo_150x30.png', async (_request, reply) =>
    reply.type('image/png').header('cache-control', 'public, max-age=86400').send(logo),
  );

  // Changes come last and win: a default of 'false' with a change to 'true' is sent as 'true'.
  const remoteEntries = (origin: string) => ({ ...defaultRemoteConfig(origin), ...remoteConfig.changed });
  app.get('/outside/remote-config', async (request) => ({
    entries: remoteEntries(originOf(request)),
  }));

  // The first value decides for good whether a key is a toggle or a text. Values are kept as text,
  // so a toggle writes 'true' or 'false' and reads anything but 'true' as off. Both functions go
  // through remoteConfig.changed at every call, because the restore action puts a new object
  // there; a reference kept from before would go stale.
  const remoteSwitch = (key: string, first: string): Switch => {
    const read = () => remoteConfig.changed[key] ?? first;
    const write = (value: string | boolean) => void (remoteConfig.changed[key] = String(value));
    if (first !== 'true' && first !== 'false') return { kind: 'text', label: key, read, write };
    return { kind: 'toggle', label: key, read: () => read() === 'true', write };
  };
  // Values that hold the shop's own address are better left alone.
  const ownKeys = Object.entries(defaultRemoteConfig('{origin}')).filter(([, value]) => !value.includes('{origin}'));
  // The switches are made once, from defaults built with '{origin}' in place of a real address.
  // Keys left out of them can still be changed with the action that sets any key.
  shop.testers.add('remoteConfig', {
    title: 'Remote configuration',
    switches: Object.fromEntries(ownKeys.map(([key, first]) => [key, remoteSwitch(key, first)])),
    actions: {
      set: {
        label: 'Set any key',
        hint: 'The app sees changes at its next fetch.',
        fields: { key: '', value: '' },
        run: ({ key = '', value = '' }) => void (remoteConfig.changed[key] = value),
      },
      restore: { label: 'All values as in a live shop', run: () => void (remoteConfig.changed = {}) },
    },
  });

  shop.outside.register(app);
  shop.gateway.register(app);
};
