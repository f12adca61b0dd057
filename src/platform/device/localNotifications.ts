import {
  addNotificationResponseReceivedListener,
  AndroidImportance,
  DEFAULT_ACTION_IDENTIFIER,
  getLastNotificationResponse,
  type NotificationResponse,
  scheduleNotificationAsync,
  setNotificationCategoryAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
} from 'expo-notifications';
import { AppState, Platform } from 'react-native';
import type { LocalNotification, LocalNotifications, NotificationEvent } from './localNotificationRecords';
import { pushPermission } from './pushPermission';

// Without a handler the platform shows nothing in the foreground. On iOS Firebase answers before it, by `firebase.json`.
setNotificationHandler({
  handleNotification: async () => ({
    shouldShowBanner: true,
    shouldShowList: true,
    shouldPlaySound: true,
    shouldSetBadge: false,
  }),
});

const isPush = (trigger: unknown) => (trigger as { type?: string } | null)?.type === 'push';

/** The notification of a press; none for what Android's push service shows, which tells of its presses itself. */
function pressedIn(response: NotificationResponse | null): LocalNotification | null {
  if (response?.actionIdentifier !== DEFAULT_ACTION_IDENTIFIER) return null;
  const { identifier, content, trigger } = response.notification.request;
  const pressed: LocalNotification = {
    id: identifier,
    title: content.title ?? undefined,
    body: content.body ?? undefined,
    data: textsOf(content.data),
  };
  if (!isPush(trigger)) return pressed;
  if (Platform.OS !== 'ios') return null;
  const payload = (trigger as { payload?: Record<string, unknown> }).payload ?? {};
  const messageId = payload['gcm.message_id'];
  return {
    ...pressed,
    id: typeof messageId === 'string' ? messageId : identifier,
    data: textsOf(payload),
    ios: { categoryId: content.categoryIdentifier ?? undefined },
    remote: { messageId: messageId ?? identifier },
  };
}

function textsOf(data: Record<string, unknown> | null | undefined): Record<string, string> {
  const texts = Object.entries(data ?? {}).filter((entry): entry is [string, string] => typeof entry[1] === 'string');
  return Object.fromEntries(texts);
}

const foreground = new Set<(event: NotificationEvent) => void>();
const background = new Set<(event: NotificationEvent) => Promise<void>>();

addNotificationResponseReceivedListener((response) => {
  const notification = pressedIn(response);
  if (!notification) return;
  const handlers = AppState.currentState === 'active' ? foreground : background;
  for (const handler of handlers) void handler({ type: 'press', detail: { notification } });
});

export const localNotifications: LocalNotifications | undefined = {
  getSettings: async () => ({ authorizationStatus: await pushPermission.read() }),
  requestPermission: async () => ({ authorizationStatus: await pushPermission.ask() }),
  // Without a sound of its own a channel has the phone's; "default" would be taken for the name of a file.
  async createChannel({ id, name, importance }) {
    const level = importance === 'high' ? AndroidImportance.HIGH : AndroidImportance.DEFAULT;
    await setNotificationChannelAsync(id, { name, importance: level });
  },
  async setCategories(categories) {
    // Android refuses a category without actions, and has its channels in their place.
    if (Platform.OS !== 'ios') return;
    await Promise.all(categories.map(({ id }) => setNotificationCategoryAsync(id, [])));
  },
  async display({ id, title, body, data, android, ios }) {
    const { channelId } = android ?? {};
    const { categoryId } = ios ?? {};
    await scheduleNotificationAsync({
      identifier: id,
      content: {
        title,
        body,
        data,
        sound: 'default',
        ...(typeof categoryId === 'string' && { categoryIdentifier: categoryId }),
      },
      trigger: typeof channelId === 'string' ? { channelId } : null,
    });
  },
  onForegroundEvent: (handler) => void foreground.add(handler),
  onBackgroundEvent: (handler) => void background.add(handler),
  getInitialNotification: async () => pressedIn(getLastNotificationResponse()),
};
