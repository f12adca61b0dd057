/*
 * Serves a document database and push messages, and lets a caller wait for changes in either.
 * Writing documents touches the name of their collection in changes, and queueing a message
 * touches the name of its device's token. Testers send through one function that walks the
 * registered devices, and its callback decides whether a message joins the waiting queue or
 * becomes the one for the next launch. A device fetches both by its token, and fetching removes
 * them.
 */
import { randomUUID } from 'node:crypto';
import { forbidden } from '../access';
import { Changes } from '../changes';
import { Documents, type Fields, type Write } from '../documents';
import { invalid } from '../refusal';
import type { Room } from '../shop';
import { defineSlice } from '../state';

interface PushMessage {
  messageId: string;
  sentTime: number;
  /**
   * Missing when title and body are both empty, or when the data names Insider as its source.
   */
  notification?: { title: string; body: string };
  data: Record<string, string>;
}

/** By a device's token: messages that wait for it, and the one whose press its app is started with next. */
const pushSlice = defineSlice('push', () => ({
  waiting: {} as Record<string, PushMessage[]>,
  launching: {} as Record<string, PushMessage>,
}));

/** As `firestore.rules` has it: whoever knows an inbox's id may read it, and nobody can look for ids. */
const LISTED = /^users\/[^/]+\/messages$/;

type SentFields = Readonly<Record<string, string>>;

const SEND_FIELDS = {
  title: 'Rice is down',
  body: 'Two bags for the price of one, this week only.',
  type: 'promo',
  deeplink: '',
  code: '',
  inbox: '',
};

/** The marketing service puts its texts into the data, where the phone's system doesn't look for them. */
function messageOf({
  title = '',
  body = '',
  inbox: _,
  ...fields
}: SentFields): Omit<PushMessage, 'messageId' | 'sentTime'> {
  // Empty fields don't travel. Of the defaults in SEND_FIELDS only type is left in the data, as {
  // type: 'promo' }, since title, body and inbox were taken out before.
  const data = Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== ''));
  if (data.source === 'Insider') return { data: { ...data, title, message: body } };
  // With both texts empty the spread gets an empty string and adds no key, so the message carries
  // data alone.
  return { ...((title || body) && { notification: { title, body } }), data };
}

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
      // One route takes three kinds of request, tried in this order: a body with a read ignores
      // list and writes. A write answers with an empty list, which keeps the reply in one shape.
      const { read, list, where, writes } = request.body ?? {};
      if (typeof read === 'string') return { documents: documents.read(read) };
      if (typeof list === 'string') {
        // 'users/abc/messages' passes, while 'users' or 'fcmTokens' is refused. The limit holds
        // for this route alone: send and the devices table list fcmTokens straight from documents.
        if (!LISTED.test(list)) throw forbidden('Ids are not to be looked for');
        return { documents: documents.list(list, where) };
      }
      if (!Array.isArray(writes)) throw invalid('writes', 'Nothing to read, list or write');
      documents.write(writes);
      return { documents: [] };
    },
  );

  app.post<{ Body: { seen?: Record<string, number> } | undefined }>('/outside/changes', async (request, reply) => {
    const gone = new AbortController();
    // When the connection closes, the signal given to since is aborted. The listener must be in
    // place before the await, or a caller who leaves during the wait would go unnoticed.
    reply.raw.once('close', () => gone.abort());
    return { changed: await changes.since(request.body?.seen ?? {}, gone.signal) };
  });

  app.post<{ Params: { token: string } }>('/outside/push/:token', async ({ params: { token } }) => {
    // The queue is read and then deleted with no await in between, so no message can slip in and
    // be lost. A second request gets an empty list.
    const messages = Object.hasOwn(push.waiting, token) ? push.waiting[token] : [];
    delete push.waiting[token];
    return { messages };
  });

  app.post<{ Params: { token: string } }>('/outside/push/:token/launch', async ({ params: { token } }) => {
    // With nothing to launch, message is undefined and JSON leaves it out, so the reply is an
    // empty object.
    const message = Object.hasOwn(push.launching, token) ? push.launching[token] : undefined;
    delete push.launching[token];
    return { message };
  });

  /** To every registered device whose switch isn't off, or to those of one inbox. */
  const send = (fields: SentFields, deliver: (token: string, message: PushMessage) => void) => {
    for (const device of documents.list('fcmTokens')) {
      const { token, users, enabled } = device.fields as { token?: string; users?: string[]; enabled?: boolean };
      // A device without an enabled field counts as switched on, because only false turns it off.
      // An empty inbox reaches all such devices that have a token; a given one needs to be among
      // the device's users.
      if (!token || enabled === false || (fields.inbox && !users?.includes(fields.inbox))) continue;
      deliver(token, { messageId: randomUUID(), sentTime: shop.now(), ...messageOf(fields) });
    }
  };

  shop.testers.add('push', {
    title: 'Push messages',
    actions: {
      send: {
        label: 'Send a message',
        hint: 'Type: order, promo, redeem or another word. An inbox id sends it to that inbox alone.',
        fields: SEND_FIELDS,
        run: (fields) =>
          send(fields, (token, message) => {
            // The message is stored before the change is announced, so a device that fetches on
            // the news finds it.
            push.waiting[token] = [...(push.waiting[token] ?? []), message];
            changes.touch(`push/${token}`);
          }),
      },
      launch: {
        label: 'Start the app by a press on a message',
        hint: 'Close the app first, then send and open it: its next start is the press.',
        fields: SEND_FIELDS,
        // Holds one message for each device: sending again before the launch replaces the first.
        run: (fields) => send(fields, (token, message) => (push.launching[token] = message)),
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
