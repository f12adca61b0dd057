/*
 * Keeps messages as rows of one SQLite table on the phone. Each operation takes its turn in a
 * shared queue and then opens the database or joins the opening already under way, so that no two
 * overlap. Inserting, reading, taking and deleting also run in an exclusive transaction;
 * compacting after a removal takes a second turn outside it.
 */
import type { SQLiteDatabase } from 'expo-sqlite';
import { Turns } from '@/platform/turns';
import type { MessageRow, MessageTable } from './messageTableRecords';

const CREATE_TABLE =
  'CREATE TABLE IF NOT EXISTS notifications (id INTEGER PRIMARY KEY AUTOINCREMENT, notification TEXT);';

let opened: Promise<SQLiteDatabase> | undefined;

function open(): Promise<SQLiteDatabase> {
  opened ??= import('expo-sqlite').then(({ openDatabaseAsync }) => openDatabaseAsync('messages.db'));
  // A failed opening is forgotten, so that the next call tries again; this caller still gets the
  // rejection.
  opened.catch(() => (opened = undefined));
  return opened;
}

const turns = new Turns();

/** Of two writes that overlap the library refuses one, and a message may arrive just while the table is emptied. */
const alone = <T>(work: (database: SQLiteDatabase) => Promise<T>) => turns.take(() => open().then(work));

function inTransaction<T>(work: (database: SQLiteDatabase) => Promise<T>): Promise<T> {
  return alone(async (database) => {
    let result: { value: T } | undefined;
    await database.withExclusiveTransactionAsync(async (transaction) => {
      // The library's transaction hands back no value, so the result leaves through this variable.
      // When the work throws, the await rejects and the return below isn't reached.
      result = { value: await work(transaction) };
    });
    return result!.value;
  });
}

async function allRows(database: SQLiteDatabase): Promise<MessageRow[]> {
  await database.execAsync(CREATE_TABLE);
  return database.getAllAsync<MessageRow>('SELECT * FROM notifications;');
}

export const messageTable: MessageTable = {
  insert: (notification) =>
    inTransaction(async (database) => {
      await database.execAsync(CREATE_TABLE);
      const row = await database.runAsync('INSERT INTO notifications (notification) VALUES (?);', notification);
      return row.lastInsertRowId;
    }),
  read: () => inTransaction(allRows),
  take: () =>
    inTransaction(async (database) => {
      const rows = await allRows(database);
      await database.execAsync('DELETE FROM notifications;');
      return rows;
    }),
  async remove(ids) {
    await inTransaction(async (database) => {
      for (const id of ids) await database.runAsync('DELETE FROM notifications WHERE id = ?;', id);
    });
    // Not possible within a transaction.
    await alone((database) => database.execAsync('VACUUM;'));
  },
};
