import { notificationsService } from '@/notifications/notificationsService';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { finishedInTime } from '@/platform/firebase/finishedInTime';
import type { UserInfo } from './userRecords';

/** Asks whether the shop may send push messages, and registers the phone when it may. */
export async function askForNotifications(user: UserInfo | undefined): Promise<void> {
  const { authorizationStatus } = await notificationsService.requestPermission(true);
  // Without a connection the document database keeps a write, and doesn't answer until it is sent.
  await finishedInTime(followAnswer(authorizationStatus === 'authorized', user));
}

async function followAnswer(isAuthorised: boolean, user: UserInfo | undefined): Promise<void> {
  await notificationsService.toggleNotifications(isAuthorised);
  if (!isAuthorised) return;
  notificationsService.setOptions({ daily: true, order: true, weekly: true });
  const id = await notificationsService.setUser(user?.uid, !!user);
  firebaseAnalytics.setUserId(user?.customerId ?? id);
}
