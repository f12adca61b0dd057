/** What the app uses of the document database. Paths are slash-separated: collection, document, collection, … */
export interface DocumentDatabase {
  collection(path: string): DatabaseCollection;
  doc(path: string): DatabaseDocument;
  /** Writes that happen together or not at all. */
  batch(): WriteBatch;
  runTransaction(work: (transaction: DatabaseTransaction) => Promise<void>): Promise<void>;
  /** Field values that the server works out. */
  serverTime(): unknown;
  arrayUnion(...entries: unknown[]): unknown;
  arrayRemove(...entries: unknown[]): unknown;
}

export type Fields = Record<string, unknown>;

export interface WriteOptions {
  /** Keeps the fields that are not named. */
  merge?: boolean;
}

export interface DatabaseDocument {
  readonly id: string;
  readonly path: string;
  get(options?: { source: 'server' }): Promise<DocumentSnapshot>;
  set(fields: Fields, options?: WriteOptions): Promise<void>;
  /** Rejects when there is no such document. */
  update(fields: Fields): Promise<void>;
  delete(): Promise<void>;
  collection(name: string): DatabaseCollection;
}

export interface DocumentSnapshot {
  readonly id: string;
  readonly exists: boolean;
  readonly ref: DatabaseDocument;
  data(): Fields | undefined;
}

export interface QuerySnapshot {
  readonly docs: readonly DocumentSnapshot[];
}

export interface DatabaseQuery {
  get(): Promise<QuerySnapshot>;
}

export interface DatabaseCollection extends DatabaseQuery {
  /** Without an id the document gets one of its own. */
  doc(id?: string): DatabaseDocument;
  add(fields: Fields): Promise<DatabaseDocument>;
  where(field: string, operator: '==', value: string | number | boolean): DatabaseQuery;
  /** Calls back with the collection as it is and after each change; returns how to stop. */
  onSnapshot(onNext: (snapshot: QuerySnapshot) => void, onError?: (error: Error) => void): () => void;
}

export interface DatabaseTransaction {
  set(document: DatabaseDocument, fields: Fields, options?: WriteOptions): void;
  update(document: DatabaseDocument, fields: Fields): void;
}

export interface WriteBatch extends DatabaseTransaction {
  commit(): Promise<void>;
}
