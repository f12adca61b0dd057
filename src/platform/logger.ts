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

/** The app's one logger, set by the log set-up, which loads before anything that logs. */
export let Logger: LoggerOperations = new NullLogger();

export function setLogger(logger: LoggerOperations) {
  Logger = logger;
}
