import { randomUUID } from 'node:crypto';
import { Changes } from '../changes';
import { Documents, type Fields, type Write } from '../documents';
import { invalid } from '../refusal';
import type { Room } from '../shop';
import { defineSlice } from '../state';

interface PushMessage {
  messageId: string;
  sentTime: number;
  notification?: { title: string; body: string };
  data: Record<string, string>;
}

/** Messages that wait for their device, by its token. */
const pushSlice = defineSlice('push', () => ({ waiting: {} as Record<string, PushMessage[]> }));

/** Push messages, and the document database that holds devices and inboxes. */
export const notificationsRoom: Room = (app, shop) => {
  const changes = new Changes();
  const documents = new Documents(
    shop.state,
    () => shop.now(),
    (collection) => changes.touch(`documents/${collection}`),
  );
  const push = shop.state.of(pushSlice);

  app.post<{ Body: { read?: string; list?: string; where?: Fields; writes?: Write[] } | undefined }>(
    '/outside/documents',
    async (request) => {
      const { read, list, where, writes } = request.body ?? {};
      if (typeof read === 'string') return { documents: documents.read(read) };
      if (typeof list === 'string') return { documents: documents.list(list, where) };
      if (!Array.isArray(writes)) throw invalid('writes', 'Nothing to read, list or write');
      documents.write(writes);
      return { documents: [] };
    },
  );

  app.post<{ Body: { seen?: Record<string, number> } | undefined }>('/outside/changes', async (request, reply) => {
    const gone = new AbortController();
    reply.raw.once('close', () => gone.abort());
    return { changed: await changes.since(request.body?.seen ?? {}, gone.signal) };
  });

  app.post<{ Params: { token: string } }>('/outside/push/:token', async ({ params: { token } }) => {
    const messages = Object.hasOwn(push.waiting, token) ? push.waiting[token] : [];
    delete push.waiting[token];
    return { messages };
  });

  /** To every registered device whose switch isn't off, or to those of one inbox. */
  const send = (inbox: string, message: Omit<PushMessage, 'messageId' | 'sentTime'>) => {
    for (const { fields } of documents.list('fcmTokens')) {
      const { token, users, enabled } = fields as { token?: string; users?: string[]; enabled?: boolean };
      if (!token || enabled === false || (inbox && !users?.includes(inbox))) continue;
      const sent = { messageId: randomUUID(), sentTime: shop.now(), ...message };
      push.waiting[token] = [...(push.waiting[token] ?? []), sent];
      changes.touch(`push/${token}`);
    }
  };

  shop.testers.add('push', {
    title: 'Push messages',
    actions: {
      send: {
        label: 'Send a message',
        hint: 'Type: order, promo, redeem or another word. An inbox id sends it to that inbox alone.',
        fields: {
          title: 'Rice is down',
          body: 'Two bags for the price of one, this week only.',
          type: 'promo',
          deeplink: '',
          code: '',
          inbox: '',
        },
        run: ({ title = '', body = '', inbox = '', ...data }) =>
          send(inbox, {
            notification: { title, body },
            data: Object.fromEntries(Object.entries(data).filter(([, value]) => value !== '')),
          }),
      },
    },
    tables: {
      devices: {
        label: 'Registered devices',
        rows: () =>
          documents.list('fcmTokens').map(({ fields }) => ({
            token: String(fields.token),
            inboxes: Array.isArray(fields.users) ? fields.users.join(', ') : '',
            enabled: fields.enabled !== false,
          })),
      },
    },
  });
};
