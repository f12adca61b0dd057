import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';
import { checkSecureKey, type SecureStorage } from './secureStorageKeys';

/** The head record of a split value: which of its two sets of parts is the current one, and how many parts it has. */
const SPLIT = /^parts:([ab]):(\d+)$/;

interface Split {
  set: 'a' | 'b';
  count: number;
}

const partKey = (key: string, set: Split['set'], index: number) => `${key}.part-${set}${index}`;

function splitOf(head: string | null): Split | null {
  const match = head === null ? null : SPLIT.exec(head);
  return match ? { set: match[1] as Split['set'], count: Number(match[2]) } : null;
}

/** Some phones refuse a value of more than 2,048 bytes, and a token with many claims is longer. */
function partsOf(value: string): string[] {
  // Whole characters only: half an emoji can't be stored. One takes up to 4 bytes.
  const isAscii = /^[\x00-\x7f]*$/.test(value);
  return value.match(isAscii ? /[^]{1,2048}/g : /[^]{1,512}/gu) ?? [''];
}

async function removeParts(key: string, split: Split | null): Promise<void> {
  for (let index = 0; split && index < split.count; index++) await deleteItemAsync(partKey(key, split.set, index));
}

async function read(key: string): Promise<string | null> {
  const head = await getItemAsync(key);
  const split = splitOf(head);
  if (!split) return head;
  const parts: string[] = [];
  for (let index = 0; index < split.count; index++) {
    const part = await getItemAsync(partKey(key, split.set, index));
    if (part === null) return null;
    parts.push(part);
  }
  return parts.join('');
}

/** The head is written last, so that a write that breaks off leaves the former value whole. */
async function write(key: string, value: string): Promise<void> {
  const former = splitOf(await getItemAsync(key).catch(() => null));
  const parts = partsOf(value);
  if (parts.length === 1 && !SPLIT.test(value)) {
    await setItemAsync(key, value);
  } else {
    const set = former?.set === 'a' ? 'b' : 'a';
    for (const [index, part] of parts.entries()) await setItemAsync(partKey(key, set, index), part);
    await setItemAsync(key, `parts:${set}:${parts.length}`);
  }
  await removeParts(key, former).catch(() => undefined);
}

async function remove(key: string): Promise<void> {
  const former = splitOf(await getItemAsync(key).catch(() => null));
  await deleteItemAsync(key);
  await removeParts(key, former);
}

let last: Promise<unknown> = Promise.resolve();

/** One operation at a time: a read must not meet a half-written value. */
function inTurn<T>(operation: () => Promise<T>): Promise<T> {
  const next = last.then(operation);
  last = next.catch(() => undefined);
  return next;
}

export const secureStorage: SecureStorage = {
  getItem: async (key) => {
    checkSecureKey(key);
    return inTurn(() => read(key));
  },
  setItem: async (key, value) => {
    checkSecureKey(key);
    return inTurn(() => write(key, value));
  },
  removeItem: async (key) => {
    checkSecureKey(key);
    return inTurn(() => remove(key));
  },
  // A phone runs the app once.
  watchItem: () => undefined,
};
