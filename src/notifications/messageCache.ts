import { Logger } from '@/platform/log/logger';
import { messageTable } from './messageTable';
import { essenceOf, NotificationFirestore } from './notificationFirestore';
import type { NotificationMessage } from './records';

/** Keeps the message on the phone; completes with the row's number. */
export function cacheNotificationInDb(message: NotificationMessage): Promise<number> {
  return messageTable.insert(JSON.stringify(message));
}

/** Only reads: the rows go once their messages are saved. Rows that are damaged give no message. */
export async function getAllAndRemoveCachedNotificationsInDb() {
  const rows = await messageTable.read();
  return { notifications: rows.flatMap(({ notification }) => messageIn(notification)), ids: rows.map(({ id }) => id) };
}

function messageIn(text: string): NotificationMessage[] {
  try {
    const message: unknown = JSON.parse(text);
    return typeof message === 'object' && message !== null ? [message as NotificationMessage] : [];
  } catch {
    return [];
  }
}

export function cleanNotificationTable(ids: readonly number[]): Promise<void> {
  return messageTable.remove(ids);
}

/** Moves what waits on the phone into the inbox. Never fails: what could not be saved waits for the next time. */
export async function drainCacheInto(userId: string): Promise<void> {
  try {
    const { notifications, ids } = await getAllAndRemoveCachedNotificationsInDb();
    Logger.info('Cached Notifications', notifications.map(essenceOf));
    const updates = notifications.filter(({ data }) => data?.documentId);
    await NotificationFirestore.saveBatchMessages(
      userId,
      notifications.filter((message) => !updates.includes(message)),
    );
    for (const update of updates) await NotificationFirestore.saveMessage(userId, update, 0, true);
    Logger.info('Cached Notifications', 'Saved and cleaning cache');
    await cleanNotificationTable(ids);
  } catch (error) {
    Logger.error('Cached Notifications', error);
  }
}
