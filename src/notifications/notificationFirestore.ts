import { isOrderFeedbackUrl } from '@/navigation/links';
import { CONFIG } from '@/platform/config';
import { firebaseFirestore } from '@/platform/firebase';
import type { DatabaseCollection, DatabaseDocument, Fields } from '@/platform/firebase/documentDatabase';
import { Logger } from '@/platform/log/logger';
import type { NotificationMessage } from './records';

const TOPIC = 'Notification';
const ORDER_NUMBER = /TEL\d{7,}/;

/**
 * The push devices, the owners of inboxes and their messages in the document database. Without a database
 * every operation succeeds and does nothing.
 */
export const NotificationFirestore = {
  /**
   * A message that names a document of the inbox updates it, after the delay; any other is written under its own
   * id. The update isn't waited for, and its failure not told, unless the caller says so.
   */
  async saveMessage(
    userId: string | undefined,
    message: NotificationMessage,
    delayMs = 0,
    waitsForUpdate = false,
  ): Promise<void> {
    const messages = inboxOf(userId);
    if (!messages) return;
    const named = await namedDocument(messages, message);
    if (!named) return documentFor(messages, message).set(stored(message));
    const update = new Promise((resolve) => setTimeout(resolve, delayMs)).then(() => named.update(stored(message)));
    if (waitsForUpdate) await update;
    else update.catch(() => undefined);
  },

  /** The phone no longer gets what is pushed to the inbox. */
  async removeUuidFromToken(token: string | undefined, userId: string | undefined): Promise<void> {
    requireToken(token);
    requireUser(userId);
    await firebaseFirestore
      ?.collection('fcmTokens')
      .doc(token)
      .update({
        updated: firebaseFirestore.serverTime(),
        users: firebaseFirestore.arrayRemove(userId),
      });
  },

  async saveToken(token: string | undefined, userId: string | undefined): Promise<void> {
    Logger.info(TOPIC, { message: 'saving', token, uuid: userId });
    requireToken(token);
    requireUser(userId);
    const database = firebaseFirestore;
    const data = { token, updated: database?.serverTime(), users: database?.arrayUnion(userId) };
    Logger.info(TOPIC, { message: 'Saving token', data });
    if (!database) return;

    const tokens = database.collection('fcmTokens');
    const create = async () => {
      try {
        await tokens.add({ created: new Date().toISOString(), ...data });
      } catch (error) {
        Logger.error(TOPIC, { message: 'Failed to save token info', data, token, uuid: userId, error });
        throw error;
      }
    };
    const save = async () => {
      const { docs } = await tokens.where('token', '==', token).get();
      if (docs.length === 0) return create();
      for (const { ref, data: fields } of docs) {
        try {
          await ref.update(data);
        } catch (error) {
          Logger.error(TOPIC, { message: 'Failed to save token info', data, token: fields(), uuid: userId, error });
          throw error;
        }
      }
    };
    try {
      await save().catch(create);
    } catch (error) {
      Logger.error(TOPIC, { message: 'Failed to save token document', token, uuid: userId, error });
      throw new Error('Failed to get token document');
    }
  },

  /** Succeeds as soon as the write is under way. */
  async saveUser(userId: string | undefined, extraFields?: Fields): Promise<void> {
    try {
      requireUser(userId);
    } catch (error) {
      Logger.error(TOPIC, { message: NO_USER });
      throw error;
    }
    const database = firebaseFirestore;
    const data = { updated: database?.serverTime(), ...extraFields };
    const user = database?.collection('users').doc(userId);
    let isKnown = false;
    try {
      isKnown = (await user?.get({ source: 'server' }))?.exists ?? false;
    } catch (error) {
      Logger.error(TOPIC, { message: 'Failed to save user document', uuid: userId, error });
      throw new Error('Failed to get user document');
    }
    Logger.info(TOPIC, { message: 'Saving user', data });
    if (!database || !user) return;
    database
      .runTransaction(async (transaction) => {
        if (isKnown) transaction.update(user, data);
        else transaction.set(user, { created: new Date().toISOString(), ...data }, { merge: true });
      })
      .catch((error: unknown) => {
        Logger.error(TOPIC, { message: 'Failed to save user info', data, uuid: userId, error });
      });
  },

  /** Copies an inbox into another one. A guest's is gone afterwards, but for messages that could not be copied. */
  async moveMessagesAndRemoveOld(newUserId: string | undefined, oldUserId: string | undefined): Promise<void> {
    if (!newUserId) throw new Error('New UUID for user cannot be null or undefined');
    if (!oldUserId) throw new Error('Old UUID for user cannot be null or undefined');
    if (!firebaseFirestore) return;
    const users = firebaseFirestore.collection('users');
    const oldUser = users.doc(oldUserId);
    const { docs } = await oldUser.collection('messages').get();
    const isGuest = (await oldUser.get()).data()?.guest !== false;
    const newMessages = users.doc(newUserId).collection('messages');
    for (const { ref, data } of docs) {
      const notifications = data() ?? {};
      try {
        await newMessages.add(notifications);
      } catch {
        Logger.warn(TOPIC, { message: 'Failed to move message', notifications: essenceOf(notifications) });
        continue;
      }
      if (!isGuest) continue;
      await ref.delete().catch(() => {
        Logger.warn(TOPIC, { message: 'Failed to delete message', notifications: essenceOf(notifications) });
      });
    }
    if (isGuest) await oldUser.delete();
  },

  async deleteToken(token: string | undefined): Promise<void> {
    requireToken(token);
    await firebaseFirestore?.collection('fcmTokens').doc(token).delete();
  },

  async deleteMessage(userId: string | undefined, documentId: string): Promise<void> {
    await inboxOf(userId)?.doc(documentId).delete();
  },

  /** All of them or none, in one go. */
  async saveBatchMessages(userId: string | undefined, messages: readonly NotificationMessage[]): Promise<void> {
    const inbox = inboxOf(userId);
    const batch = firebaseFirestore?.batch();
    if (!inbox || !batch) return;
    for (const message of messages) batch.set(documentFor(inbox, message), stored(message));
    await batch.commit();
  },
};

const NO_USER = 'UUID for user cannot be null or undefined';

function requireUser(userId: string | undefined): asserts userId is string {
  if (!userId) throw new Error(NO_USER);
}

function requireToken(token: string | undefined): asserts token is string {
  if (!token) throw new Error('Token cannot be null or undefined');
}

function inboxOf(userId: string | undefined): DatabaseCollection | undefined {
  requireUser(userId);
  return firebaseFirestore?.collection('users').doc(userId).collection('messages');
}

/** Outside texts become document ids: a "/" would lead into another collection. */
function isDocumentId(id: string | undefined): id is string {
  return Boolean(id) && id !== '.' && id !== '..' && !id!.includes('/');
}

async function namedDocument(
  messages: DatabaseCollection,
  { data }: NotificationMessage,
): Promise<DatabaseDocument | undefined> {
  if (!isDocumentId(data?.documentId)) return undefined;
  try {
    const document = await messages.doc(data.documentId).get();
    return document.exists ? document.ref : undefined;
  } catch (error) {
    console.debug('Message document', error);
    return undefined;
  }
}

const documentFor = (messages: DatabaseCollection, { id }: NotificationMessage) =>
  isDocumentId(id) ? messages.doc(id) : messages.doc();

/** The database refuses a field that is there without a value. */
function stored(record: object): Fields {
  const given = Object.entries(record).filter(([, value]) => value !== undefined);
  return Object.fromEntries(given.map(([name, value]) => [name, isRecord(value) ? stored(value) : value]));
}

function isRecord(value: unknown): value is object {
  return typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;
}

/** What the log may hold of a message. */
export function essenceOf({ id, data }: Pick<NotificationMessage, 'id' | 'data'>) {
  return { id, type: data?.type };
}

/**
 * Older order messages only name the order in their text: they get its type and the link to it. Nothing when
 * the message names no order, or asks how an order went.
 */
export function convertOldOrderNotifications(
  message: NotificationMessage | undefined,
): NotificationMessage | undefined {
  const order = ORDER_NUMBER.exec(message?.title ?? '') ?? ORDER_NUMBER.exec(message?.body ?? '');
  if (!order || isOrderFeedbackUrl(message?.data?.deeplink)) return undefined;
  const deeplink = `${CONFIG.baseURL}/my-account/order/${order[0]}`;
  return { ...message, data: { ...message?.data, type: 'order', deeplink } };
}
