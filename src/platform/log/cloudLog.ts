import { signedHeaders } from './cloudSignature';
import type { LogLine, LogStreamOptions } from './logLine';

const API = 'Logs_20140328';
const created = new Set<string>();

/** Puts the lines into their stream of the cloud log service, which is made at the first upload. */
export async function uploadToCloud(options: LogStreamOptions, lines: readonly LogLine[]): Promise<void> {
  const { logGroupName, logStreamName } = options;
  if (!created.has(logStreamName)) {
    await call(options, 'CreateLogStream', { logGroupName, logStreamName }, 'ResourceAlreadyExistsException');
    created.add(logStreamName);
  }
  // The service refuses lines that go back in time, as they do when the phone's clock is set.
  let latest = 0;
  const logEvents = lines.map(({ time, ...line }) => {
    latest = Math.max(latest, time);
    return { timestamp: latest, message: JSON.stringify(line) };
  });
  await call(options, 'PutLogEvents', { logGroupName, logStreamName, logEvents });
}

async function call(options: LogStreamOptions, operation: string, body: object, harmless?: string): Promise<void> {
  const url = `https://logs.${options.region}.amazonaws.com/`;
  const text = JSON.stringify(body);
  const headers = await signedHeaders({
    credentials: options,
    region: options.region,
    service: 'logs',
    host: new URL(url).host,
    headers: { 'content-type': 'application/x-amz-json-1.1', 'x-amz-target': `${API}.${operation}` },
    body: text,
    time: new Date(),
  });
  const reply = await fetch(url, { method: 'POST', headers, body: text });
  if (reply.ok) return;
  const refusal = await reply.text();
  if (!harmless || !refusal.includes(harmless)) throw new Error(`${operation} refused with ${reply.status}`);
}
