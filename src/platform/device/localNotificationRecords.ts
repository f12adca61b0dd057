import type { PushPermissionStatus } from './pushPermissionStatus';

export interface NotificationSettings {
  authorizationStatus: PushPermissionStatus;
}

/** A notification that the app shows itself, or one that the shopper pressed. */
export interface LocalNotification {
  id?: string;
  title?: string;
  body?: string;
  data?: Record<string, string | undefined>;
  android?: Record<string, unknown>;
  ios?: Record<string, unknown>;
  /** What iOS tells of the push message that it showed. */
  remote?: Record<string, unknown>;
}

export interface NotificationEvent {
  type: 'press';
  detail: { notification: LocalNotification };
}

export interface NotificationChannel {
  id: string;
  name: string;
  importance: 'default' | 'high';
  sound: 'default';
}

export interface NotificationCategory {
  id: string;
}

/** Shows notifications without a push service, and tells of presses. */
export interface LocalNotifications {
  getSettings(): Promise<NotificationSettings>;
  /** Asks the shopper when the platform still lets the app ask. */
  requestPermission(): Promise<NotificationSettings>;
  createChannel(channel: NotificationChannel): Promise<void>;
  setCategories(categories: readonly NotificationCategory[]): Promise<void>;
  display(notification: LocalNotification): Promise<void>;
  onForegroundEvent(handler: (event: NotificationEvent) => void): void;
  onBackgroundEvent(handler: (event: NotificationEvent) => Promise<void>): void;
  /** The notification whose press launched the app. */
  getInitialNotification(): Promise<LocalNotification | null>;
}
