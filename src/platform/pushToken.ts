import { firebaseFirestore, firebaseMessaging } from './firebase';

/** The device's push token; rejects when there is none to be had. */
export async function getNotificationToken(): Promise<string> {
  if (!firebaseMessaging) throw new Error('There is no push service');
  return firebaseMessaging.getToken();
}

/**
 * Registers the device for the inbox with the id, so that its messages are pushed here, and those of no other. The
 * record's id is the token. Without a push service or a token there is nothing to register.
 */
export async function saveNotificationTokenToFirestore(id: string, isUser: boolean, enabled = true): Promise<void> {
  const token = await getNotificationToken().catch(() => undefined);
  if (!token || !firebaseFirestore) return;
  const record = {
    token,
    users: [id],
    isUser,
    enabled,
    updated: firebaseFirestore.serverTime(),
  };
  await firebaseFirestore.collection('fcmTokens').doc(token).set(record, { merge: true });
}
