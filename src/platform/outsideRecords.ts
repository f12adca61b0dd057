import { SETTINGS } from './settings';

/** The outside services that the local shop stands in for, each with a list of what it received. */
export type OutsideService = 'analytics' | 'app-events' | 'crashes' | 'log' | 'marketing' | 'bot-defence';

/** Those that answer as well. */
export type AnsweringService = 'remote-config' | 'documents' | 'push' | 'changes';

const GATHER_MS = 250;
const waiting = new Map<OutsideService, object[]>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** Where the local shop receives this service's records; nothing in a build without a local shop. */
export function outsideUrl(service: OutsideService | AnsweringService): string | undefined {
  return SETTINGS.shopUrl ? `${SETTINGS.shopUrl}/outside/${service}` : undefined;
}

/** Leaves a record with the local shop, where a tester can read it. Returns at once and never fails. */
export function recordOutside(service: OutsideService, record: object): void {
  if (!outsideUrl(service)) return;
  const records = waiting.get(service) ?? [];
  records.push({ ...record, time: new Date().toISOString() });
  waiting.set(service, records);
  timer ??= setTimeout(sendRecords, GATHER_MS);
}

function sendRecords(): void {
  timer = undefined;
  for (const [service, records] of waiting) {
    void postRecords(service, records).catch(() => undefined);
  }
  waiting.clear();
}

/** Sends records at once; rejects when the local shop does not take them. */
export async function postRecords(service: OutsideService, records: readonly object[]): Promise<void> {
  const url = outsideUrl(service);
  if (!url) return;
  const reply = await fetch(url, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ records }),
  });
  if (!reply.ok) throw new Error(`${service} records refused with ${reply.status}`);
}
