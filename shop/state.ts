import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import path from 'node:path';

/** What one room keeps. Its record must survive JSON: plain values, no dates, maps or classes. */
export interface Slice<T extends object> {
  readonly name: string;
  readonly initial: () => T;
  /** False for what must never lie in a file: forgotten when the shop ends. */
  readonly saved: boolean;
}

export function defineSlice<T extends object>(name: string, initial: () => T, { saved = true } = {}): Slice<T> {
  return { name, initial, saved };
}

const SAVE_DELAY_MS = 200;

/**
 * All that the shop remembers: one object, saved to one file. Rooms change their record in place;
 * it is saved after every request, so nobody has to say that something changed.
 */
export class State {
  private readonly file: string | undefined;
  private readonly live = new Map<string, { slice: Slice<object>; record: object }>();
  private saved: Record<string, object> = {};
  private savedText = '';
  private timer: NodeJS.Timeout | undefined;

  constructor(dataDir?: string) {
    if (!dataDir) return;
    mkdirSync(dataDir, { recursive: true });
    this.file = path.join(dataDir, 'shop.json');
    try {
      this.savedText = readFileSync(this.file, 'utf8');
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error;
      return;
    }
    this.saved = JSON.parse(this.savedText) as Record<string, object>;
  }

  /** The room's live record: always the same object, also after a reset. */
  of<T extends object>(slice: Slice<T>): T {
    const known = this.live.get(slice.name);
    if (known) return known.record as T;
    const record = Object.assign(slice.initial(), this.saved[slice.name]);
    this.live.set(slice.name, { slice, record });
    return record;
  }

  /** Everything as on the first day. */
  reset(): void {
    this.saved = {};
    for (const { slice, record } of this.live.values()) {
      for (const key of Object.keys(record)) delete (record as Record<string, unknown>)[key];
      Object.assign(record, slice.initial());
    }
    this.saveSoon();
  }

  saveSoon(): void {
    if (!this.file || this.timer) return;
    this.timer = setTimeout(() => this.save(), SAVE_DELAY_MS);
    this.timer.unref();
  }

  /** Written beside the file and then moved over it, so that a crash leaves the old state or the new one. */
  save(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    if (!this.file) return;
    const lasting = [...this.live].filter(([, { slice }]) => slice.saved);
    const records = Object.fromEntries(lasting.map(([name, { record }]) => [name, record]));
    const text = JSON.stringify({ ...this.saved, ...records });
    if (text === this.savedText) return;
    const draft = `${this.file}.${process.pid}.part`;
    writeFileSync(draft, text, { mode: 0o600 });
    renameSync(draft, this.file);
    this.savedText = text;
  }
}
