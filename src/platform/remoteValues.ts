import { firebaseRemoteConfig } from './firebase';
import type { RemoteConfigEntry, RemoteConfigSource } from './firebase/services';
import { recordOf } from './recordOf';

/** A value of remote configuration with its meaning: a record where the service holds JSON. */
export interface RemoteValue<Value = unknown> {
  value: Value;
  source: RemoteConfigSource;
}

/** Read at the moment of the call; the fallback counts while remote configuration has no value. */
export function remoteBoolean(key: string, fallback: boolean): boolean {
  const entry = firebaseRemoteConfig?.getValue(key);
  return entry && entry.getSource() !== 'static' ? entry.asBoolean() : fallback;
}

export function remoteText(key: string, fallback: string): string {
  const entry = firebaseRemoteConfig?.getValue(key);
  return entry && entry.getSource() !== 'static' ? entry.asString() : fallback;
}

/**
 * Every current value, typed like its default where there is one. A value that does not fit the default
 * (a broken record, a word in place of a number) gives way to it, so that readers need no guard.
 */
export function remoteValues<Defaults extends object>(defaults: Defaults): RemoteValuesOf<Defaults> {
  const values: Record<string, RemoteValue> = {};
  for (const [key, value] of Object.entries(defaults)) values[key] = { value, source: 'default' };
  for (const [key, entry] of Object.entries(firebaseRemoteConfig?.getAll() ?? {})) {
    const value = meaningOf(entry, values[key]?.value);
    if (value !== undefined) values[key] = { value, source: entry.getSource() };
  }
  return values as RemoteValuesOf<Defaults>;
}

export type RemoteValuesOf<Defaults extends object> = {
  [Key in keyof Defaults]: RemoteValue<Defaults[Key]>;
} & Record<Exclude<RemoteOnlyKey, keyof Defaults>, RemoteValue | undefined>;

/** Keys that have no built-in default; what they hold is checked by their readers. */
export type RemoteOnlyKey =
  'dynamicLinkConfig' | 'search_endpoint_config' | 'insiderPartnerName' | 'useOrderAPI' | 'isTopSellersEnabled';

function meaningOf(entry: RemoteConfigEntry, byDefault: unknown): unknown {
  const text = entry.asString();
  switch (typeof byDefault) {
    case 'string':
      return text;
    case 'boolean':
      return entry.asBoolean();
    case 'number':
      return text.trim() !== '' && Number.isFinite(Number(text)) ? Number(text) : undefined;
    case 'object':
      return filledUp(recordIn(text), byDefault as object);
    default:
      if (text === 'true' || text === 'false') return text === 'true';
      if (text !== '' && String(Number(text)) === text) return Number(text);
      return recordIn(text) ?? text;
  }
}

/** A field that is missing, or of another kind than its default, takes the default. */
function filledUp(record: object | undefined, byDefault: object): object | undefined {
  if (!record || kindOf(record) !== kindOf(byDefault)) return undefined;
  if (Array.isArray(record)) return record;
  const fields = recordOf(record);
  const lacking = Object.entries(byDefault).filter(([name, value]) => kindOf(fields[name]) !== kindOf(value));
  return { ...record, ...Object.fromEntries(lacking) };
}

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : typeof value);

function recordIn(text: string): object | undefined {
  if (!/^\s*[[{]/.test(text)) return undefined;
  try {
    return JSON.parse(text) as object;
  } catch {
    return undefined;
  }
}
