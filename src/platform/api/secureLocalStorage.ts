import { BehaviorSubject } from 'rxjs';
import { secureStorage } from '../device/secureStorage';
import { Logger } from '../log/logger';
import { UserType, type AuthToken } from './token';

const RETRY_READING_MS = 5000;
/** Doubled after each refusal: a sign-out must not wait, and some phones never store anything. */
const FIRST_RETRY_WRITING_MS = 250;

/** Keeps the token of one service in the phone's secure storage and knows which one is current. */
export class SecureLocalStorage {
  readonly subject = new BehaviorSubject<AuthToken | undefined>(undefined);

  /** Whether the phone's record is known. Until then it may hold a shopper's token that must not be lost. */
  private known = false;
  /** Another window of the browser has stored a shopper's token, which a guest's renewal here must leave alone. */
  private isShopperElsewhere = false;
  /** The phone has refused the current token: its record is a former one, maybe somebody else's. */
  private isBehind = false;
  private reading: Promise<AuthToken | undefined> | undefined;
  private retry: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly key = 'user') {}

  /** Rejects when the phone refuses to read, as a locked one does. */
  async fetch(): Promise<AuthToken | undefined> {
    if (this.known) return this.subject.value;
    this.reading ??= this.read().finally(() => (this.reading = undefined));
    return this.reading;
  }

  /** Makes the token the current one. A guest's gives way to a shopper's that the phone could not tell of before. */
  async save(token: AuthToken): Promise<void> {
    if (!this.known && !isShoppers(token)) {
      await this.fetch().catch(() => undefined);
      if (isShoppers(this.subject.value)) return;
    }
    const isBystander = this.isShopperElsewhere && !isShoppers(token) && !isShoppers(this.subject.value);
    const keep = this.known || isShoppers(token);
    this.known = keep;
    this.subject.next(token);
    if (keep && !isBystander) await this.write(token);
  }

  async clear(): Promise<void> {
    this.known = true;
    this.subject.next(undefined);
    await secureStorage.removeItem(this.key);
  }

  /** Notes whose token the current one is, also for the next start. */
  async nameOwner(owner: string): Promise<void> {
    const token = this.subject.value;
    if (!isShoppers(token) || token.owner === owner) return;
    // In place: it is still the same token.
    token.owner = owner;
    // A newer one that another window has stored must stay: the token service may take each refresh token only once.
    const stored = await this.readStored();
    if (stored?.accessToken === token.accessToken && this.subject.value === token) await this.write(token);
  }

  /** What is stored now: another window of the browser may have written it. The current token stays. */
  async readStored(): Promise<AuthToken | undefined> {
    const text = await secureStorage.getItem(this.key).catch(() => null);
    return this.isBehind ? undefined : parseToken(text);
  }

  /** Who signs out in one window of the browser is signed out in all. */
  followSignOuts(onSignedOut: () => void): void {
    secureStorage.watchItem(this.key, (text) => {
      const stored = parseToken(text);
      this.isShopperElsewhere = isShoppers(stored);
      if (this.isShopperElsewhere || !isShoppers(this.subject.value)) return;
      this.subject.next(stored);
      onSignedOut();
    });
  }

  private async read(): Promise<AuthToken | undefined> {
    clearTimeout(this.retry);
    let text: string | null;
    try {
      text = await secureStorage.getItem(this.key);
    } catch (error) {
      this.retry = setTimeout(() => this.fetch().catch(() => undefined), RETRY_READING_MS);
      throw error;
    }
    // Somebody signed in or out while the phone was reading.
    if (this.known) return this.subject.value;
    this.known = true;

    const stored = parseToken(text);
    const current = this.subject.value;
    if (stored && (!current || isShoppers(stored))) this.subject.next(stored);
    else if (current) await this.write(current);
    else if (text !== null) await secureStorage.removeItem(this.key).catch(() => undefined);
    return this.subject.value;
  }

  /** A token that can't be written serves all the same, and is tried again: the next start would know the former one. */
  private async write(token: AuthToken, pause = FIRST_RETRY_WRITING_MS): Promise<void> {
    const { lifeMs: _, ...record } = token;
    this.isShopperElsewhere = false;
    clearTimeout(this.retry);
    try {
      await secureStorage.setItem(this.key, JSON.stringify(record));
      this.isBehind = false;
    } catch (error) {
      this.isBehind = true;
      if (pause === FIRST_RETRY_WRITING_MS) Logger.warn('Authentication', { message: 'Unable to store the token', error });
      this.retry = setTimeout(() => {
        if (this.subject.value === token && !this.isShopperElsewhere) void this.write(token, 2 * pause);
      }, pause);
    }
  }
}

const isShoppers = (token: AuthToken | undefined): token is AuthToken => token?.type === UserType.user;

function parseToken(text: string | null): AuthToken | undefined {
  try {
    const { accessToken, expiresAt, refreshToken, type, owner } = JSON.parse(text ?? '') as Record<string, unknown>;
    const expiry = new Date(String(expiresAt));
    if (typeof accessToken !== 'string' || !accessToken || Number.isNaN(expiry.getTime())) return undefined;
    return {
      accessToken,
      expiresAt: expiry,
      ...(typeof refreshToken === 'string' && { refreshToken }),
      ...((type === UserType.guest || type === UserType.user) && { type }),
      ...(typeof owner === 'string' && { owner }),
    };
  } catch {
    return undefined;
  }
}
