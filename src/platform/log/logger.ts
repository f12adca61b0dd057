import type { LogLine, LogStreamOptions } from './logLine';
import { masked, maskedText } from './logMasking';
import { LogStream } from './logStream';

export enum LogLevel {
  Debug,
  Info,
  Warn,
  Error,
  Critical,
}

export interface ApiCallRecord {
  data: { url: string; data?: unknown; method?: string };
  message: string;
}

/** The operations of every logger. None of them throws or waits for the network. */
export interface LoggerOperations {
  debug(message: string, data?: unknown): void;
  info(message: string, data?: unknown): void;
  warn(message: string, data?: unknown): void;
  error(message: string, data?: unknown): void;
  critical(message: string, data?: unknown): void;
  apiLog(level: 'info', record: ApiCallRecord): void;
  setUserName(name: string): void;
  setUserEmail(email: string): void;
  setPage(page: string): void;
  getPage(): string;
  setLevel(level: LogLevel): void;
  setup(): void;
}

/** What all loggers share: the level, whose line it is and on which page, and that no secret gets further. */
abstract class LevelledLogger implements LoggerOperations {
  private level = LogLevel.Debug;
  protected page = 'Launch';
  protected userName = 'Guest';
  protected userEmail = 'anonymous';

  /** Message and data are masked. */
  protected abstract write(level: LogLevel, message: string, data: unknown): void;

  protected log(level: LogLevel, message: string, data?: unknown): void {
    if (this.level > level) return;
    try {
      this.write(level, maskedText(String(message)), masked(data));
    } catch {
      // A line that can't be written is lost; whoever logged it goes on.
    }
  }

  debug(message: string, data?: unknown): void {
    this.log(LogLevel.Debug, message, data);
  }

  info(message: string, data?: unknown): void {
    this.log(LogLevel.Info, message, data);
  }

  warn(message: string, data?: unknown): void {
    this.log(LogLevel.Warn, message, data);
  }

  error(message: string, data?: unknown): void {
    this.log(LogLevel.Error, message, data);
  }

  critical(message: string, data?: unknown): void {
    this.log(LogLevel.Critical, message, data);
  }

  abstract apiLog(level: 'info', record: ApiCallRecord): void;

  setUserName(name: string): void {
    if (name === this.userName) return;
    this.userName = name;
    this.info(`User is: ${name}`);
  }

  setUserEmail(email: string): void {
    if (email === this.userEmail) return;
    this.userEmail = email;
    this.info(`User Email is: ${email}`);
  }

  setPage(page: string): void {
    if (page === this.page) return;
    this.info(`Navigation: ${this.page} to ${page}`);
    this.page = page;
  }

  getPage(): string {
    return this.page;
  }

  setLevel(level: LogLevel): void {
    this.level = level;
  }

  abstract setup(): void;
}

/** Sends its lines to the remote log stream. */
export class AWSLogger extends LevelledLogger {
  private readonly stream: LogStream;

  constructor(options: LogStreamOptions) {
    super();
    this.stream = new LogStream(options);
  }

  protected write(level: LogLevel, message: string, data: unknown): void {
    const { page, userName, userEmail } = this;
    const line: LogLine = { time: Date.now(), level: LogLevel[level], page, userName, userEmail, message, data };
    this.stream.add(line);
  }

  apiLog(_level: 'info', { message, data }: ApiCallRecord): void {
    this.info(message, data);
  }

  setup(): void {
    this.stream.start();
  }
}

const CHANNELS = {
  [LogLevel.Debug]: 'debug',
  [LogLevel.Info]: 'info',
  [LogLevel.Warn]: 'warn',
  [LogLevel.Error]: 'error',
  [LogLevel.Critical]: 'error',
} as const;

/** Writes to the developer's console. */
export class ConsoleLogger extends LevelledLogger {
  protected write(level: LogLevel, message: string, data: unknown): void {
    const line = `${LogLevel[level]} - ${this.page} : ${localTime(new Date())} -> ${message}`;
    if (data === null || data === undefined) console[CHANNELS[level]](line);
    else console[CHANNELS[level]](line, data);
  }

  apiLog(): void {}

  setup(): void {}
}

/** 2026-03-01T09:05:07.042+02:00 */
function localTime(time: Date): string {
  const digits = (value: number, length = 2) => String(value).padStart(length, '0');
  const date = [digits(time.getFullYear(), 4), digits(time.getMonth() + 1), digits(time.getDate())].join('-');
  const clock = [time.getHours(), time.getMinutes(), time.getSeconds()].map((part) => digits(part)).join(':');
  const offset = -time.getTimezoneOffset();
  const away = Math.abs(offset);
  const zone = `${offset < 0 ? '-' : '+'}${digits(Math.floor(away / 60))}:${digits(away % 60)}`;
  return `${date}T${clock}.${digits(time.getMilliseconds(), 3)}${zone}`;
}

export class NullLogger implements LoggerOperations {
  debug() {}
  info() {}
  warn() {}
  error() {}
  critical() {}
  apiLog() {}
  setUserName() {}
  setUserEmail() {}
  setPage() {}
  getPage() {
    return '';
  }
  setLevel() {}
  setup() {}
}

/** The app's one logger, made by the log set-up, which loads before anything that logs. */
export let Logger: LoggerOperations = new NullLogger();

export function createLogger(options: LogStreamOptions): void {
  console.log('-------------- api logger --------------');
  Logger = new AWSLogger(options);
  Logger.setup();
}
