import { browserRecords } from '@/platform/device/browserRecords';
import type { MessageTable } from './messageTableRecords';

/** One record for each message: a database would weigh too much in the browser's first load. */
const records = browserRecords('telvo-messages/');

let newest = 0;

/** Rising, and never used a second time: a row that is being removed must not take a newer one with it. */
const nextId = () => (newest = Math.max(newest + 1, Date.now() * 1000));

export const messageTable: MessageTable = {
  async insert(notification) {
    const id = nextId();
    await records.setItem(String(id), notification);
    return id;
  },
  async read() {
    const ids = (await records.getAllKeys()).map(Number).sort((one, other) => one - other);
    return Promise.all(ids.map(async (id) => ({ id, notification: (await records.getItem(String(id))) ?? '' })));
  },
  async take() {
    const rows = await messageTable.read();
    await messageTable.remove(rows.map(({ id }) => id));
    return rows;
  },
  async remove(ids) {
    await Promise.all(ids.map((id) => records.removeItem(String(id))));
  },
};
