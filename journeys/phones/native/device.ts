export type Platform = 'android' | 'ios';

export interface Reply {
  status: number;
  headers: Record<string, string>;
  text: string;
}

/** What stays when the app ends. */
export class Storage {
  readonly records = new Map<string, string>();
  readonly secrets = new Map<string, string>();
  remoteConfig = { fetchedAt: 0, entries: {} };
}

/** What the parts of the native side have in common. */
export interface Device {
  platform: Platform;
  shopUrl: string;
  storage: Storage;
  /** Fails the walk. */
  fault(problem: unknown): void;
  /** Calls into the app, as a phone does: never at once, and not after the app has ended. */
  later(call: () => void, ms?: number): NodeJS.Timeout;
  /** An event of React Native's own modules. */
  emit(name: string, data: unknown): void;
  request(url: string, init?: RequestInit): Promise<Reply>;
}

export const SCREEN = { x: 0, y: 0, width: 390, height: 844 };

export const nothing = () => undefined;

/** A native module of which all that is not written out does nothing. */
export const lenient = <Known extends object>(known: Known, other: () => unknown = nothing): Known =>
  new Proxy(known, {
    get(module, name) {
      if (name in module || typeof name !== 'string' || name === 'then') return Reflect.get(module, name);
      return name.endsWith('Async') ? async () => undefined : other;
    },
  });

export const withConstants = (values: object, more: object = {}) =>
  lenient({ ...values, getConstants: () => values, ...more });

/** Modules that the app needs to be there, and nothing more. */
export const silent = (names: string[], make: () => object) => Object.fromEntries(names.map((name) => [name, make()]));
