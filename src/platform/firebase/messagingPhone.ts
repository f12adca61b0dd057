import {
  deleteToken,
  getInitialNotification,
  getMessaging,
  getToken,
  onMessage,
  onNotificationOpenedApp,
  type RemoteMessage,
  setBackgroundMessageHandler,
} from '@react-native-firebase/messaging';
import { deviceInfo } from '../device/deviceInfo';
import type { MessagingService, PushMessage } from './services';

function messageOf({ messageId, sentTime, notification, data = {} }: RemoteMessage): PushMessage {
  const texts = Object.entries(data).map(([key, value]) => [
    key,
    typeof value === 'string' ? value : JSON.stringify(value),
  ]);
  // Whatever the library's types say, iOS tells the time in seconds, and as a text.
  const sent = typeof sentTime === 'string' ? Number(sentTime) * 1000 || undefined : sentTime;
  return { messageId, sentTime: sent, notification, data: Object.fromEntries(texts) };
}

export function phoneMessaging(): MessagingService {
  const service = getMessaging();
  return {
    // As `firebase.json` tells it to. There is no saying so for one message and not for another.
    showsInForeground: deviceInfo.platform === 'ios',
    getToken: () => getToken(service),
    deleteToken: () => deleteToken(service),
    onMessage: (handler) => onMessage(service, (message) => handler(messageOf(message))),
    setBackgroundMessageHandler: (handler) =>
      setBackgroundMessageHandler(service, (message) => handler(messageOf(message))),
    onNotificationOpenedApp: (handler) => onNotificationOpenedApp(service, (message) => handler(messageOf(message))),
    async getInitialNotification() {
      const message = await getInitialNotification(service);
      return message && messageOf(message);
    },
  };
}
