/*
 * Offers the document database's interface over a single HTTP address. Documents, collections and
 * batches are thin objects that hold paths; reads and writes all pass through ask, and nothing is
 * cached. Subscriptions fetch the whole list again whenever shopChanges reports a change.
 */
import { randomUUID } from '../device/hashes';
import { outsideUrl } from '../outsideRecords';
import type {
  DatabaseCollection,
  DatabaseDocument,
  DatabaseTransaction,
  DocumentDatabase,
  DocumentSnapshot,
  Fields,
  QuerySnapshot,
  WriteBatch,
} from './documentDatabase';
import { shopChanges } from './shopChanges';

interface Write {
  kind: 'set' | 'merge' | 'update' | 'delete';
  path: string;
  fields?: Fields;
}

interface StoredDocument {
  path: string;
  fields: Fields;
}

async function ask(body: object): Promise<StoredDocument[]> {
  const url = outsideUrl('documents');
  if (!url) throw new Error('There is no document database');
  // fetch resolves for an error status too, hence the check of ok below. The reply to a write is
  // parsed as well, so it must also be JSON.
  const reply = await fetch(url, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  if (!reply.ok) throw new Error(`The document database refused with ${reply.status}`);
  return ((await reply.json()) as { documents: StoredDocument[] }).documents;
}

const write = async (...writes: Write[]) => void (await ask({ writes }));

function documentAt(path: string): DatabaseDocument {
  return {
    id: path.slice(path.lastIndexOf('/') + 1),
    path,
    // A document that doesn't exist comes back as an empty list; its fields are then undefined,
    // which snapshotOf turns into exists: false.
    get: async () => snapshotOf(path, (await ask({ read: path }))[0]?.fields),
    set: (fields, options) => write({ kind: options?.merge ? 'merge' : 'set', path, fields }),
    update: (fields) => write({ kind: 'update', path, fields }),
    delete: () => write({ kind: 'delete', path }),
    collection: (name) => collectionAt(`${path}/${name}`),
  };
}

function snapshotOf(path: string, fields: Fields | undefined): DocumentSnapshot {
  const ref = documentAt(path);
  return { id: ref.id, exists: fields !== undefined, ref, data: () => fields };
}

function collectionAt(path: string): DatabaseCollection {
  // JSON leaves out an undefined "where", so a plain get asks for the whole collection.
  const list = async (where?: Fields): Promise<QuerySnapshot> => ({
    docs: (await ask({ list: path, where })).map((document) => snapshotOf(document.path, document.fields)),
  });
  return {
    doc: (id = randomUUID()) => documentAt(`${path}/${id}`),
    async add(fields) {
      const document = documentAt(`${path}/${randomUUID()}`);
      await document.set(fields);
      return document;
    },
    get: () => list(),
    // The type admits only "==", so the operator needn't be sent: where('size', '==', 3) becomes {
    // size: 3 }.
    where: (field, _operator, value) => ({ get: () => list({ [field]: value }) }),
    onSnapshot(onNext, onError) {
      let newest = 0;
      const stop = shopChanges.watch(`documents/${path}`, () => {
        // Replies may overtake each other. If changes 1 and 2 each start a list and reply 1 comes
        // last, its number no longer equals newest and it is dropped, so older content can't
        // replace newer.
        const own = ++newest;
        list().then(
          (snapshot) => own === newest && onNext(snapshot),
          (error: Error) => own === newest && onError?.(error),
        );
      });
      return () => {
        // No request has the number -1, so a reply still on its way after the stop calls nobody.
        newest = -1;
        stop();
      };
    },
  };
}

/**
 * Collects writes in the order of the calls and sends them as one request on commit. The list
 * isn't emptied afterwards, so commit a batch once.
 */
class LocalBatch implements WriteBatch {
  private readonly writes: Write[] = [];

  set: DatabaseTransaction['set'] = ({ path }, fields, options) => {
    this.writes.push({ kind: options?.merge ? 'merge' : 'set', path, fields });
  };

  update: DatabaseTransaction['update'] = ({ path }, fields) => {
    this.writes.push({ kind: 'update', path, fields });
  };

  commit = () => write(...this.writes);
}

/** The document database as the local shop keeps it. */
export const firestoreLocal: DocumentDatabase = {
  collection: collectionAt,
  doc: documentAt,
  batch: () => new LocalBatch(),
  async runTransaction(work) {
    const transaction = new LocalBatch();
    // If the work rejects, commit is never reached and nothing is sent.
    await work(transaction);
    await transaction.commit();
  },
  // Field values must survive JSON, so these are marked objects that name the operation for the
  // receiver to work out.
  serverTime: () => ({ $value: 'serverTime' }),
  arrayUnion: (...entries) => ({ $value: 'arrayUnion', entries }),
  arrayRemove: (...entries) => ({ $value: 'arrayRemove', entries }),
};
