import { AppState } from 'react-native';
import { randomUUID } from '../device/hashes';
import { keyValueStorage } from '../device/keyValueStorage';
import { outsideUrl } from '../outsideRecords';
import type { MessagingService, PushMessage } from './services';
import { shopChanges } from './shopChanges';

const TOKEN_KEY = 'push.token';

/** Push messages that testers send from the local shop. */
class LocalMessaging implements MessagingService {
  readonly showsInForeground = false;
  private readonly foreground = new Set<(message: PushMessage) => void>();
  private readonly opened = new Set<(message: PushMessage) => void>();
  private background: ((message: PushMessage) => Promise<void>) | undefined;
  private token: Promise<string> | undefined;
  private stop: (() => void) | undefined;

  getToken(): Promise<string> {
    this.token ??= this.storedToken().catch((error: unknown) => {
      this.token = undefined;
      throw error;
    });
    return this.token;
  }

  private async storedToken(): Promise<string> {
    if (!outsideUrl('push')) throw new Error('There is no push service');
    const token = (await keyValueStorage.getItem(TOKEN_KEY)) ?? randomUUID();
    await keyValueStorage.setItem(TOKEN_KEY, token);
    this.stop = shopChanges.watch(`push/${token}`, () => void this.collect(token).catch(() => undefined));
    return token;
  }

  async deleteToken(): Promise<void> {
    this.stop?.();
    this.token = undefined;
    await keyValueStorage.removeItem(TOKEN_KEY);
  }

  onMessage(handler: (message: PushMessage) => void): () => void {
    this.foreground.add(handler);
    return () => this.foreground.delete(handler);
  }

  setBackgroundMessageHandler(handler: (message: PushMessage) => Promise<void>): void {
    this.background = handler;
  }

  onNotificationOpenedApp(handler: (message: PushMessage) => void): () => void {
    this.opened.add(handler);
    return () => this.opened.delete(handler);
  }

  /** Testers say which message the next start is a press on. */
  async getInitialNotification(): Promise<PushMessage | null> {
    const token = await keyValueStorage.getItem(TOKEN_KEY);
    if (!token || !outsideUrl('push')) return null;
    const { message } = await this.ask<{ message?: PushMessage }>(`${encodeURIComponent(token)}/launch`);
    // A phone would have received it in the background before.
    if (message) void this.background?.(message);
    return message ?? null;
  }

  private async collect(token: string): Promise<void> {
    const { messages } = await this.ask<{ messages: PushMessage[] }>(encodeURIComponent(token));
    for (const message of messages) {
      if (AppState.currentState === 'active') {
        for (const handler of this.foreground) handler(message);
      } else {
        this.show(message);
        await this.background?.(message);
      }
    }
  }

  private async ask<Reply>(path: string): Promise<Reply> {
    const reply = await fetch(`${outsideUrl('push')}/${path}`, { method: 'POST' });
    if (!reply.ok) throw new Error(`The push service refused with ${reply.status}`);
    return (await reply.json()) as Reply;
  }

  /** As a phone does by itself while the app is in the background. */
  private show(message: PushMessage) {
    const { title, body } = message.notification ?? {};
    if (!title || globalThis.Notification?.permission !== 'granted') return;
    try {
      new Notification(title, { body }).onclick = () => {
        globalThis.focus();
        for (const handler of this.opened) handler(message);
      };
    } catch {
      // Some phones' browsers let no page show them.
    }
  }
}

export const messagingLocal: MessagingService = new LocalMessaging();
