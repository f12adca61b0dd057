import { Logger } from '@/platform/log/logger';
import { messageTable } from './messageTable';
import { essenceOf, NotificationFirestore } from './notificationFirestore';
import type { MessageRow } from './messageTableRecords';
import type { NotificationMessage } from './records';

/** Keeps the message on the phone; completes with the row's number. */
export function cacheNotificationInDb(message: NotificationMessage): Promise<number> {
  return messageTable.insert(JSON.stringify(message));
}

/** Only reads: the rows go once their messages are saved. Rows that are damaged give no message. */
export async function getAllAndRemoveCachedNotificationsInDb() {
  const rows = await messageTable.read();
  return { notifications: rows.flatMap(messageIn), ids: rows.map(({ id }) => id) };
}

function messageIn({ notification }: MessageRow): NotificationMessage[] {
  try {
    const message: unknown = JSON.parse(notification);
    return typeof message === 'object' && message !== null ? [message as NotificationMessage] : [];
  } catch {
    return [];
  }
}

export function cleanNotificationTable(ids: readonly number[]): Promise<void> {
  return messageTable.remove(ids);
}

async function saveInto(userId: string, notifications: readonly NotificationMessage[]): Promise<void> {
  Logger.info('Cached Notifications', notifications.map(essenceOf));
  const updates = notifications.filter(({ data }) => data?.documentId);
  await NotificationFirestore.saveBatchMessages(
    userId,
    notifications.filter((message) => !updates.includes(message)),
  );
  for (const update of updates) await NotificationFirestore.saveMessage(userId, update, 0, true);
}

const logFailure = (error: unknown) => Logger.error('Cached Notifications', error);

/** A shopper has signed out, and what waited for them may still be on the phone. */
let holdsFormer = false;

/** Moves what waits on the phone into the inbox. Never fails: what could not be saved waits for the next time. */
export async function drainCacheInto(userId: string): Promise<void> {
  try {
    if (holdsFormer) await messageTable.take();
    holdsFormer = false;
    const { notifications, ids } = await getAllAndRemoveCachedNotificationsInDb();
    await saveInto(userId, notifications);
    Logger.info('Cached Notifications', 'Saved and cleaning cache');
    await cleanNotificationTable(ids);
  } catch (error) {
    logFailure(error);
  }
}

/**
 * The same for a shopper who signs out, but their messages first leave the phone: whatever waits there goes to the next
 * inbox. Completes when they have left: until the next inbox opens, the phone gets what is pushed to the former one.
 * Those that can't be saved are lost.
 */
export async function emptyCacheInto(userId: string): Promise<void> {
  holdsFormer = true;
  try {
    const rows = await messageTable.take();
    holdsFormer = false;
    saveInto(userId, rows.flatMap(messageIn)).catch(logFailure);
  } catch (error) {
    logFailure(error);
  }
}
