import type { LogLine, LogStreamOptions } from './logLine';
import { outsideUrl, postRecords } from '../outsideRecords';

/** Takes all lines or none; rejects when it took none. */
export type LogUpload = (lines: readonly LogLine[]) => Promise<void>;

/** More lines than this don't wait: the oldest give way. */
const MOST_WAITING = 2000;
/** Characters of one upload, and of one line: the cloud service refuses more. */
const LONGEST_UPLOAD = 500_000;
const LONGEST_LINE = 100_000;
const LONGEST_PAUSE_MS = 30_000;

/** Gathers lines and uploads them in their order, one upload at a time. */
export class LogStream {
  private waiting: LogLine[] = [];
  private dropped = 0;
  private refusals = 0;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private uploading = false;
  private upload: LogUpload | undefined;

  constructor(private readonly options: LogStreamOptions) {}

  start(): void {
    this.upload = uploadFor(this.options);
  }

  add(line: LogLine): void {
    if (!this.upload) return;
    this.waiting.push(line);
    this.dropOldest();
    this.schedule(this.options.uploadFreq);
  }

  /** Nothing runs while there is nothing to send. */
  private schedule(delay: number) {
    if (this.uploading || this.waiting.length === 0) return;
    this.timer ??= setTimeout(() => void this.send(), delay);
  }

  private async send(): Promise<void> {
    this.timer = undefined;
    this.uploading = true;
    const batch = this.takeBatch();
    try {
      await this.upload?.(this.withDropped(batch));
      this.dropped = 0;
      this.refusals = 0;
    } catch {
      this.refusals++;
      if (this.refusals > this.options.maxRetry) {
        this.dropped += batch.length;
        this.refusals = 0;
      } else {
        this.waiting.unshift(...batch);
        this.dropOldest();
      }
    }
    this.uploading = false;
    // Without a connection the pauses grow, so that the lines of a longer one still arrive.
    this.schedule(Math.min(this.options.uploadFreq * (1 + this.refusals), LONGEST_PAUSE_MS));
  }

  private takeBatch(): LogLine[] {
    let length = 0;
    let count = 0;
    while (count < this.waiting.length) {
      const line = shortened(this.waiting[count]!);
      length += JSON.stringify(line).length;
      if (count > 0 && length > LONGEST_UPLOAD) break;
      this.waiting[count++] = line;
    }
    return this.waiting.splice(0, count);
  }

  private dropOldest() {
    const tooMany = this.waiting.length - MOST_WAITING;
    if (tooMany <= 0) return;
    this.waiting.splice(0, tooMany);
    this.dropped += tooMany;
  }

  private withDropped(batch: LogLine[]): LogLine[] {
    const [first] = batch;
    if (!first || this.dropped === 0) return batch;
    return [
      { ...first, level: 'Warn', message: `${this.dropped} older lines were dropped`, data: undefined },
      ...batch,
    ];
  }
}

function shortened(line: LogLine): LogLine {
  const data = JSON.stringify(line.data) ?? '';
  return data.length > LONGEST_LINE ? { ...line, data: `${data.slice(0, LONGEST_LINE)}…` } : line;
}

/** The cloud log service for a build with its key pair, else the local shop, else nowhere. */
function uploadFor(options: LogStreamOptions): LogUpload | undefined {
  if (options.accessKeyId && options.secretAccessKey) {
    return async (lines) => (await import('./cloudLog')).uploadToCloud(options, lines);
  }
  if (!outsideUrl('log')) return undefined;
  return (lines) =>
    postRecords(
      'log',
      lines.map((line) => ({ stream: options.logStreamName, ...line })),
    );
}
