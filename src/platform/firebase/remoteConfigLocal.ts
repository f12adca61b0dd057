import { keyValueStorage } from '../device/keyValueStorage';
import { maskedText } from '../log/logMasking';
import { outsideUrl } from '../outsideRecords';
import { finishedInTime } from './finishedInTime';
import type { RemoteConfigEntry, RemoteConfigService, RemoteConfigSource } from './services';

const ACTIVATED_KEY = 'remote_config.activated';
const TRUE_TEXTS = ['1', 'true', 't', 'yes', 'y', 'on'];

class Entry implements RemoteConfigEntry {
  constructor(
    private readonly text: string,
    private readonly source: RemoteConfigSource,
  ) {}

  asString() {
    return this.text;
  }

  asBoolean() {
    return TRUE_TEXTS.includes(this.text.toLowerCase());
  }

  getSource() {
    return this.source;
  }
}

function textsIn(entries: unknown): Record<string, string> {
  return Object.fromEntries(Object.entries(entries ?? {}).map(([key, value]) => [key, String(value)]));
}

/** Remote configuration as the local shop holds it. */
class LocalRemoteConfig implements RemoteConfigService {
  private defaults: Record<string, string> = {};
  private active: Record<string, string> = {};
  private activated = false;
  private fetched: Record<string, string> | undefined;
  private fetchedAt = -Infinity;
  private fetching: Promise<void> | undefined;

  fetch(cacheSeconds = 0): Promise<void> {
    if (Date.now() - this.fetchedAt < cacheSeconds * 1000) return Promise.resolve();
    this.fetching ??= finishedInTime(this.fetchEntries()).finally(() => (this.fetching = undefined));
    return this.fetching;
  }

  private async fetchEntries() {
    const url = outsideUrl('remote-config');
    if (!url) return;
    const reply = await fetch(url);
    if (!reply.ok) throw new Error(`Remote configuration refused with ${reply.status}`);
    const { entries } = (await reply.json()) as { entries?: unknown };
    this.fetched = textsIn(entries);
    this.fetchedAt = Date.now();
  }

  async activate(): Promise<boolean> {
    if (!this.fetched) return false;
    this.active = this.fetched;
    this.activated = true;
    this.fetched = undefined;
    // An entry with a client's secret in it is fetched anew instead.
    const kept = Object.entries(this.active).filter(([, text]) => maskedText(text) === text);
    keyValueStorage.setJson(ACTIVATED_KEY, Object.fromEntries(kept)).catch(() => undefined);
    return true;
  }

  async ready(): Promise<void> {
    const kept = textsIn(await keyValueStorage.getJson(ACTIVATED_KEY));
    if (!this.activated) this.active = kept;
  }

  getBoolean(key: string) {
    return this.getValue(key).asBoolean();
  }

  getString(key: string) {
    return this.getValue(key).asString();
  }

  getValue(key: string): RemoteConfigEntry {
    if (Object.hasOwn(this.active, key)) return new Entry(this.active[key]!, 'remote');
    if (Object.hasOwn(this.defaults, key)) return new Entry(this.defaults[key]!, 'default');
    return new Entry('', 'static');
  }

  getAll() {
    const keys = Object.keys({ ...this.defaults, ...this.active });
    return Object.fromEntries(keys.map((key) => [key, this.getValue(key)]));
  }

  async setDefaults(defaults: Record<string, string | number | boolean>) {
    this.defaults = Object.fromEntries(Object.entries(defaults).map(([key, value]) => [key, String(value)]));
  }
}

export const remoteConfigLocal: RemoteConfigService = new LocalRemoteConfig();
