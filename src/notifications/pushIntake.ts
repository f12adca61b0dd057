import { AppState } from 'react-native';
import { authInstance } from '@/platform/api/clients';
import { UserType } from '@/platform/api/token';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import type { LocalNotification, NotificationEvent } from '@/platform/device/localNotificationRecords';
import { localNotifications } from '@/platform/device/localNotifications';
import { firebaseMessaging } from '@/platform/firebase';
import type { PushMessage } from '@/platform/firebase/services';
import { Logger } from '@/platform/log/logger';
import { cacheNotificationInDb, cleanNotificationTable } from './messageCache';
import { essenceOf, NotificationFirestore } from './notificationFirestore';
import { currentNotificationId, notificationsService, STORED_LINK_KEY } from './notificationsService';
import { presses } from './presses';
import {
  convertFbToLocalNotification,
  convertInsiderToLocalNotification,
  displayRecordOf,
  isMarketingMessage,
} from './pushConversion';
import type { NotificationMessage } from './records';

/**
 * Takes in push messages and presses on notifications. The app's entry file loads this module: a phone may start
 * the app's script for a single message, and shows no page then.
 */
export async function onMessageReceived(message: PushMessage, background?: boolean): Promise<void> {
  const essence = { id: message.messageId, type: message.data?.type };
  Logger.info('Notification FCM', { message: 'Received FCM message', notification: essence, background });
  const isMarketing = isMarketingMessage(message);
  const notification = isMarketing
    ? await convertInsiderToLocalNotification(message)
    : convertFbToLocalNotification(message);
  if (message.data?.dryRun) return;
  // The marketing service shows its own, and the platform what has a notification part: in the foreground iOS alone.
  const isShownAnyway = isMarketing || (message.notification && (background || firebaseMessaging?.showsInForeground));
  if (!isShownAnyway && (notification.title || notification.body)) {
    localNotifications?.display(displayRecordOf(notification)).catch(() => undefined);
  }
  const row = background ? await cacheNotificationInDb(notification).catch(() => undefined) : undefined;
  try {
    await saveMessageToFirestore(notification, background);
    if (row !== undefined) await cleanNotificationTable([row]).catch(() => undefined);
  } catch (error) {
    console.debug('Message save error', error);
  }
}

function saveMessageToFirestore(message: NotificationMessage, waitsForUpdate = false): Promise<void> {
  const received = { ...message, received: Date.now() };
  return NotificationFirestore.saveMessage(currentNotificationId, received, 0, waitsForUpdate);
}

/** iOS shows push messages by itself and tells the app of them only when they are pressed. */
const isPushOfIos = ({ ios, remote }: LocalNotification) => Boolean(ios && remote);

function keepPressed(notification: LocalNotification, state: 'Foreground' | 'Background') {
  Logger.info('Notification', {
    message: 'Saving notification to cache',
    state,
    notification: essenceOf(notification),
  });
  cacheNotificationInDb({ ...notification }).catch(() => undefined);
}

export function handleForegroundEvent({ type, detail: { notification } }: NotificationEvent) {
  const event = { type, notification: essenceOf(notification) };
  Logger.info('Notification Event', { message: 'Foreground Event', event });
  if (type !== 'press') return;
  if (isPushOfIos(notification)) {
    if (AppState.currentState === 'active') {
      const message = 'Saving notification to Firestore';
      Logger.info('Notification', { message, state: 'Foreground', notification: essenceOf(notification) });
      saveMessageToFirestore({ ...notification }).catch(() => undefined);
    } else {
      keepPressed(notification, 'Foreground');
    }
  }
  if (presses.follow(notification.id)) notificationsService.consumeNotificationPress(notification);
}

/** The link waits until the app is back in the foreground. */
export async function handleBackgroundEvent({ type, detail: { notification } }: NotificationEvent): Promise<void> {
  const event = { type, notification: essenceOf(notification) };
  Logger.info('Notification Event', { message: 'Background Event', event });
  if (type !== 'press') return;
  if (isPushOfIos(notification)) keepPressed(notification, 'Background');
  const deeplink = notification.data?.deeplink;
  if (deeplink && presses.wait(notification.id)) await keyValueStorage.setItem(STORED_LINK_KEY, deeplink);
}

/** A push notification was pressed and has brought the app to the foreground, unless it was shown there. */
export function handleNotificationOpened({ messageId, data }: PushMessage) {
  keyValueStorage.removeItem(STORED_LINK_KEY).catch(() => undefined);
  const wasInFront = firebaseMessaging?.showsInForeground && AppState.currentState === 'active';
  const leadsOn = wasInFront || Boolean(data?.deeplink);
  if (presses.follow(messageId, leadsOn)) notificationsService.triggerLink(data?.deeplink, wasInFront);
}

firebaseMessaging?.onMessage((message) => void onMessageReceived(message));
firebaseMessaging?.setBackgroundMessageHandler((message) => onMessageReceived(message, true));
firebaseMessaging?.onNotificationOpenedApp(handleNotificationOpened);
localNotifications?.onForegroundEvent(handleForegroundEvent);
localNotifications?.onBackgroundEvent(handleBackgroundEvent);

// A session that the server refused at the start ends without a sign-out.
let wasUser = false;
authInstance.user.subscribe((token) => {
  if (!token) return;
  const isUser = token.type === UserType.user;
  if (wasUser && !isUser) notificationsService.leaveInbox().catch(() => undefined);
  wasUser = isUser;
});
