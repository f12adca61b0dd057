import { localNotifications } from '@/platform/device/localNotifications';
import type { PushMessage } from '@/platform/firebase/services';
import { Logger } from '@/platform/log/logger';
import { getCategoryTypeFor, getChannelTypeFor } from './notificationChannels';
import type { NotificationMessage } from './records';

/** Messages of the marketing service carry their texts in their data. */
export const isMarketingMessage = ({ data }: PushMessage) => data?.source === 'Insider';

/** A channel or category that the push names itself wins over the one of its type. */
export function convertFbToLocalNotification(message: PushMessage): NotificationMessage {
  const { messageId, sentTime, notification, data } = message;
  const channelId = getChannelTypeFor(data?.type);
  const categoryId = getCategoryTypeFor(data?.type);
  return {
    sent: sentTime,
    ...notification,
    ios: { ...(categoryId && { categoryId }), ...notification?.ios },
    android: { ...(channelId && { channelId }), ...notification?.android },
    data: { ...data },
    id: messageId,
  };
}

/** Its channel is one of the app's own or, for any other name, made for it. */
export async function convertInsiderToLocalNotification(message: PushMessage): Promise<NotificationMessage> {
  try {
    const name = channelNameIn(message.data?.channel);
    if (name) {
      const known = getChannelTypeFor(name);
      if (!known) await configureNewNotificationChannel(name);
      return createNotificationWithCustomChannel(known ?? name, message);
    }
  } catch (error) {
    Logger.error('InsiderNotification', { messages: 'Error while parsing insider payload', error });
  }
  return createNotificationWithCustomChannel('misc', message);
}

function channelNameIn(channel: string | undefined): string | undefined {
  if (channel === undefined) return undefined;
  const { channel_name: name } = (JSON.parse(channel) ?? {}) as { channel_name?: unknown };
  return typeof name === 'string' ? name : undefined;
}

export async function configureNewNotificationChannel(name: string): Promise<void> {
  try {
    await localNotifications?.createChannel({ id: name, name, importance: 'default', sound: 'default' });
  } catch (error) {
    Logger.error('Notification', { messages: 'New Channel registration for Insider', error });
  }
}

export function createNotificationWithCustomChannel(
  channelId: string,
  { messageId, sentTime, data }: PushMessage,
): NotificationMessage {
  return {
    sent: sentTime,
    title: data?.title,
    body: data?.message,
    android: { channelId, style: { type: 'bigText', text: data?.message } },
    data: { ...data },
    id: messageId,
  };
}

/** How the app shows it by itself: a press opens the app. The message's own settings win. */
export function displayRecordOf(notification?: NotificationMessage): NotificationMessage {
  return {
    ...notification,
    android: {
      smallIcon: 'ic_stat_name',
      pressAction: { id: 'default', launchActivity: 'default' },
      ...notification?.android,
    },
  };
}
