import type { DocumentDatabase } from './documentDatabase';

/** What the app uses of Firebase; the local form offers all of it but what only a phone can have. */
export interface FirebaseServices {
  analytics: AnalyticsService;
  crashlytics: CrashService;
  remoteConfig: RemoteConfigService;
  firestore: DocumentDatabase;
  messaging: MessagingService;
  performance: PerformanceService | null;
  inAppMessaging: InAppMessagingService | null;
}

export type EventParameters = Record<string, unknown>;

export interface AnalyticsService {
  setAnalyticsCollectionEnabled(enabled: boolean): Promise<void>;
  logAppOpen(): Promise<void>;
  logEvent(name: string, parameters?: EventParameters): Promise<void>;
  setUserId(id: string | null): Promise<void>;
  setUserProperty(name: string, value: string | null): Promise<void>;
}

export interface CrashService {
  /** Ends the app on purpose. */
  crash(): void;
  /** Adds a line to the reports that follow. */
  log(line: string): void;
  recordError(error: Error, name?: string): void;
  setAttributes(attributes: Record<string, string>): Promise<void>;
}

export type RemoteConfigSource = 'remote' | 'default' | 'static';

/** A value as the service holds it: a text, whatever it means. */
export interface RemoteConfigEntry {
  asString(): string;
  asBoolean(): boolean;
  /** "static": the service has no value for the key, nor a default. */
  getSource(): RemoteConfigSource;
}

export interface RemoteConfigService {
  /** Gets new values unless the last ones are younger than the given seconds; `activate` makes them current. */
  fetch(cacheSeconds?: number): Promise<void>;
  activate(): Promise<boolean>;
  /** Resolves when the values activated in an earlier run can be read. */
  ready(): Promise<void>;
  getBoolean(key: string): boolean;
  getString(key: string): string;
  getValue(key: string): RemoteConfigEntry;
  getAll(): Record<string, RemoteConfigEntry>;
  setDefaults(defaults: Record<string, string | number | boolean>): Promise<void>;
}

export interface PerformanceService {
  setPerformanceCollectionEnabled(enabled: boolean): Promise<void>;
}

export interface InAppMessagingService {
  setMessagesDisplaySuppressed(suppressed: boolean): Promise<void>;
}

export interface DynamicLink {
  url: string;
  minimumAppVersion: string | number | null;
  utmParameters?: Record<string, string>;
}

export interface DynamicLinksService {
  getInitialLink(): Promise<DynamicLink | null>;
  /** Calls back with each link that arrives while the app runs; returns how to stop. */
  onLink(listener: (link: DynamicLink) => void): () => void;
}

export interface PushMessage {
  messageId?: string;
  /** Milliseconds since 1970. */
  sentTime?: number;
  notification?: { title?: string; body?: string; android?: object; ios?: object };
  data?: Record<string, string>;
}

export interface MessagingService {
  /** The platform shows a message with a notification part also while the app is in the foreground. */
  readonly showsInForeground: boolean;
  /** The device's push token; rejects when there is none to be had. */
  getToken(): Promise<string>;
  deleteToken(): Promise<void>;
  /** While the app is in the foreground; returns how to stop. */
  onMessage(handler: (message: PushMessage) => void): () => void;
  /** While it is in the background or not running: the service waits for the handler's work. */
  setBackgroundMessageHandler(handler: (message: PushMessage) => Promise<void>): void;
  /** The shopper pressed a notification that brought the app back; returns how to stop. */
  onNotificationOpenedApp(handler: (message: PushMessage) => void): () => void;
  /** The message whose notification launched the app. */
  getInitialNotification(): Promise<PushMessage | null>;
}
