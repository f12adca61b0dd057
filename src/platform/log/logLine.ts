export interface LogStreamOptions {
  logGroupName: string;
  /** Of the cloud log service. */
  region: string;
  accessKeyId: string;
  secretAccessKey: string;
  /** Milliseconds from one upload to the next. */
  uploadFreq: number;
  /** How often a refused upload is tried again before its lines are given up. */
  maxRetry: number;
  logStreamName: string;
}

export interface LogLine {
  /** Milliseconds since 1970. */
  time: number;
  level: string;
  page: string;
  userName: string;
  userEmail: string;
  message: string;
  data?: unknown;
}
