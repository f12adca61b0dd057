import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';

let shop: FastifyInstance;

beforeAll(async () => {
  shop = await openShop();
});
afterAll(async () => {
  const { firebaseMessaging } = await import('./firebase');
  await firebaseMessaging!.deleteToken();
  await shop.close();
});

const send = (payload: object) => shop.inject({ method: 'POST', url: '/testers/api/push/send', payload });

/** Resolves with the first value that the listener gets and the condition accepts. */
function first<Value>(listen: (onNext: (value: Value) => void) => () => void, accepts: (value: Value) => boolean) {
  return new Promise<Value>((resolve) => {
    const stop = listen((value) => {
      if (!accepts(value)) return;
      setTimeout(() => stop());
      resolve(value);
    });
  });
}

test('a message reaches the devices registered for its inbox, unless they are switched off', async () => {
  const { firebaseFirestore, firebaseMessaging } = await import('./firebase');
  const { getNotificationToken, saveNotificationTokenToFirestore } = await import('./pushToken');
  await saveNotificationTokenToFirestore('guest-1', false, false);
  await send({ title: 'Too early' });
  await saveNotificationTokenToFirestore('guest-2', false, true);
  const device = firebaseFirestore!.collection('fcmTokens').doc(await getNotificationToken());
  expect((await device.get()).data()).toMatchObject({ users: ['guest-2'], enabled: true });

  const arrived = first(firebaseMessaging!.onMessage.bind(firebaseMessaging), () => true);
  await send({ title: 'For somebody else', inbox: 'guest-3' });
  await send({ title: 'Rice is down', deeplink: '/p/1', inbox: 'guest-2' });
  expect(await arrived).toMatchObject({ notification: { title: 'Rice is down' }, data: { deeplink: '/p/1' } });
});

test('a collection is live, and writes of a batch happen together or not at all', async () => {
  const { firebaseFirestore } = await import('./firebase');
  const messages = firebaseFirestore!.doc('users/me').collection('messages');
  const three = first(messages.onSnapshot, ({ docs }) => docs.length === 3);
  await messages.doc('b').set({ title: 'Two', type: 'order' });
  await messages.doc('a').set({ title: 'One' });
  const broken = firebaseFirestore!.batch();
  broken.set(messages.doc('c'), { title: 'Three' });
  broken.update(messages.doc('none'), { title: 'Nowhere' });
  await expect(broken.commit()).rejects.toThrow('404');
  await firebaseFirestore!.runTransaction(async (transaction) => {
    transaction.update(messages.doc('a'), { type: 'promo' });
    transaction.set(messages.doc('d'), { title: 'Four' }, { merge: true });
  });
  expect((await three).docs.map(({ id }) => id)).toEqual(['a', 'b', 'd']);
  const orders = await messages.where('type', '==', 'order').get();
  expect(orders.docs.map((document) => document.data())).toEqual([{ title: 'Two', type: 'order' }]);
});
