export interface MessageRow {
  id: number;
  /** A message as JSON text. */
  notification: string;
}

/** Messages on the phone that wait for their way into the inbox, in the order in which they came. */
export interface MessageTable {
  /** Completes with the row's number. */
  insert(notification: string): Promise<number>;
  read(): Promise<MessageRow[]>;
  /** Reads all rows and removes them; when it fails, they all stay. */
  take(): Promise<MessageRow[]>;
  /** Removes these rows and no others. */
  remove(ids: readonly number[]): Promise<void>;
}
