import type { NotificationCategory, NotificationChannel } from '@/platform/device/localNotificationRecords';

/** What the shopper can switch off one by one in an Android phone's settings. */
export const NOTIFICATION_CHANNELS: readonly NotificationChannel[] = [
  { id: 'promo', name: 'Promotions', importance: 'default', sound: 'default' },
  { id: 'order', name: 'Orders', importance: 'high', sound: 'default' },
  { id: 'redeem', name: 'Redeemable', importance: 'default', sound: 'default' },
  { id: 'misc', name: 'Miscellaneous', importance: 'default', sound: 'default' },
];

export const NOTIFICATION_CATEGORIES: readonly NotificationCategory[] = NOTIFICATION_CHANNELS.map(({ id }) => ({ id }));

/** The channel for a message's type; nothing for other kinds of message. */
export function getChannelTypeFor(type: string | undefined): string | undefined {
  return NOTIFICATION_CHANNELS.find(({ id }) => id === type)?.id;
}

export function getCategoryTypeFor(type: string | undefined): string | undefined {
  return NOTIFICATION_CATEGORIES.find(({ id }) => id === type)?.id;
}
