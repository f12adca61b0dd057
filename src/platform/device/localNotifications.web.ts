import { AppState } from 'react-native';
import type { LocalNotifications, NotificationEvent } from './localNotificationRecords';
import { pushPermission } from './pushPermission';

const foreground = new Set<(event: NotificationEvent) => void>();
const background = new Set<(event: NotificationEvent) => Promise<void>>();

/** The browser's own notifications. It has no channels and no categories, and a closed page gets no presses. */
const browserNotifications: LocalNotifications = {
  getSettings: async () => ({ authorizationStatus: await pushPermission.read() }),
  requestPermission: async () => ({ authorizationStatus: await pushPermission.ask() }),
  createChannel: async () => undefined,
  setCategories: async () => undefined,
  async display(notification) {
    const { id, title = '', body } = notification;
    if (Notification.permission !== 'granted') return;
    new Notification(title, { body, tag: id }).onclick = () => {
      const handlers = AppState.currentState === 'active' ? foreground : background;
      for (const handler of handlers) void handler({ type: 'press', detail: { notification } });
      globalThis.focus();
    };
  },
  onForegroundEvent: (handler) => void foreground.add(handler),
  onBackgroundEvent: (handler) => void background.add(handler),
  getInitialNotification: async () => null,
};

/** Nothing in browsers that let no page show notifications. */
export const localNotifications = globalThis.Notification ? browserNotifications : undefined;
