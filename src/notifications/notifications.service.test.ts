/*
 * Runs the notification service and the push intake against a shop server that all tests share,
 * with a class of its own in place of the browser's notifications. Each start of the app ends the
 * one before, loads the modules anew and, unless told otherwise, empties the phone's storage and
 * the shop. Tests then push through the shop or call the intake's handlers directly, wait for a
 * message or a condition, and compare links, inboxes and the registered device. They share the
 * server, the list of shown notifications and the last app's stop function, so they can't run side
 * by side.
 */
import type { FastifyInstance } from 'fastify';
import type { AppStateStatus } from 'react-native';
import { filter, firstValueFrom, skip } from 'rxjs';
import { openShop } from '../../shop/serviceTest';

const LINK = 'https://shop.example/p/1';
const UUID = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[\da-f]{4}-[\da-f]{12}$/;

/** What the browser shows to its user, who may press it. */
class ShownNotification {
  /**
   * Read at each request, so a test can change the answer while the app runs. It outlives a start:
   * a test that changes it has to set it back.
   */
  static permission = 'granted';
  static requestPermission = async () => ShownNotification.permission;
  /**
   * In the order shown, newest last. Tests empty it with splice(0) when they want to see only what
   * comes next.
   */
  static all: ShownNotification[] = [];
  onclick?: () => void;
  constructor(readonly title: string) {
    ShownNotification.all.push(this);
  }
}

let shop: FastifyInstance;
let stopLast: (() => void) | undefined;

beforeAll(async () => {
  shop = await openShop();
  // In place before any app module loads, since those are imported only within a start.
  Object.assign(globalThis, { Notification: ShownNotification, focus: () => undefined });
});
afterAll(async () => {
  // The app ends before its server does, so that nothing it still has under way calls a closed
  // shop.
  stopLast?.();
  await shop.close();
});

/** A start of the app; the phone keeps what the last one stored. */
async function start({ isFresh = true, isLocked = false } = {}) {
  stopLast?.();
  // Without this the imports below would return the former app's modules with all they hold in
  // memory, and a restart would test nothing.
  jest.resetModules();
  if (isFresh) {
    // Phone and shop are emptied together: a device known to only one of them would carry over
    // into the next test.
    localStorage.clear();
    shop.shop.startAfresh();
  }
  ShownNotification.all = [];
  // Taken after the reset and changed before the app's modules are imported, so that listeners
  // they add while loading are caught as well.
  const { default: AppState } = jest.requireActual('react-native-web/dist/exports/AppState');
  const listeners: ((state: AppStateStatus) => void)[] = [];
  let state: AppStateStatus = 'active';
  Object.defineProperty(AppState, 'currentState', { configurable: true, get: () => state });
  AppState.addEventListener = (_: string, listener: (typeof listeners)[number]) => {
    listeners.push(listener);
    return { remove: () => listeners.splice(listeners.indexOf(listener), 1) };
  };
  const go = (next: AppStateStatus) => {
    // The state changes before the listeners hear of it, so one that reads currentState sees the
    // new value. They are called from a copy, because a listener may remove itself during the
    // call.
    state = next;
    for (const listener of [...listeners]) listener(next);
  };

  const { secureStorage } = await import('@/platform/device/secureStorage');
  const reading = jest.spyOn(secureStorage, 'getItem');
  // Set before the service is imported, so that not even its first read succeeds. Reads fail until
  // unlock() restores the real method.
  if (isLocked) reading.mockRejectedValue(new Error('locked'));
  const unlock = () => reading.mockRestore();
  const { firebaseFirestore, firebaseMessaging } = await import('@/platform/firebase');
  const intake = await import('./pushIntake');
  const { notificationsService: service } = await import('./notificationsService');
  const { authInstance } = await import('@/platform/api/clients');
  const { keyValueStorage } = await import('@/platform/device/keyValueStorage');
  stopLast = () => {
    // What it would still try again is no longer wanted.
    service['newestUser'] += 1;
    // Reaches into private members: the inbox's subscription and the messaging connection would
    // otherwise go on beside the next app.
    service['stopInbox']?.();
    (firebaseMessaging as unknown as { stop?: () => void }).stop?.();
  };
  const links: string[] = [];
  // The subject repeats its current value to a new subscriber; the check leaves out the undefined
  // it holds before the first link.
  service.link$.subscribe((link) => link !== undefined && links.push(link));
  const send = (fields: Record<string, string>, action = 'send') => shop.shop.testers.act('push', action, fields);
  const device = () => {
    const tables = shop.shop.testers.describe().find(({ name }) => name === 'push')!.tables;
    // Undefined when the shop knows no device, which is how tests see that a registration was
    // withdrawn.
    return tables[0]!.rows[0] as { inboxes: string; enabled: boolean } | undefined;
  };
  // Completes with the whole inbox, not only the message looked for, so tests can also count what
  // else is there. A message that has already arrived is found too, as the subject repeats its
  // current list.
  const message = (title: string) =>
    firstValueFrom(service.messages$.pipe(filter((all) => all.some((each) => each.title === title))));
  const services = { service, authInstance, keyValueStorage, secureStorage, firebaseFirestore, firebaseMessaging };
  return { ...intake, ...services, go, links, send, device, message, unlock };
}

/**
 * Asks every 5 ms and gives up after 5 s, with the condition's source in the error. The condition
 * may be asynchronous; if it throws, the wait ends with that error.
 */
async function until(condition: () => unknown) {
  const end = Date.now() + 5000;
  while (!(await condition())) {
    if (Date.now() > end) throw new Error(`Not so within 5 s: ${condition}`);
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
}

/** The shopper has allowed notifications, and the device is registered for the inbox. */
async function startAllowed() {
  // The inbox is set last: a device is registered as the switch stands at that moment, so
  // permission and switch have to come first.
  const app = await start();
  await app.service.requestPermission(true);
  await app.service.toggleNotifications(true);
  await app.service.setUser('thandi', true);
  return app;
}

test('a message arrives in each state of the app, and its press gives its link once', async () => {
  const { service, go, links, send, message, keyValueStorage } = await startAllowed();
  const press = () => ShownNotification.all.at(-1)!.onclick!();

  send({ title: 'In front', deeplink: LINK });
  const [stored] = await message('In front');
  expect(stored).toMatchObject({ data: { type: 'promo', deeplink: LINK }, received: expect.any(Number) });
  expect(service.count$.getValue()).toBe(1);
  // Pressed twice on purpose: the second press must not give the link again.
  press();
  press();
  expect(links).toEqual([LINK]);

  send({ title: 'No link', deeplink: '' });
  await message('No link');
  press();
  // An empty link leads to the list of orders. The splice empties the collected links, so that the
  // next comparison starts from none.
  expect(links.splice(0)).toEqual([LINK, expect.stringMatching(/\/my-account\/order$/)]);

  go('background');
  send({ title: 'Behind', deeplink: `${LINK}?behind` });
  await message('Behind');
  // A press in the background only leaves its link in storage; the return hands it on. The second
  // round trip shows that the stored link isn't given again.
  press();
  go('active');
  go('background');
  go('active');
  await until(async () => (await keyValueStorage.getItem('notification.link')) === null);
  expect(links).toEqual([`${LINK}?behind`]);
  expect(service.link$.getValue()).toBe(`${LINK}?behind`);

  send({ title: 'At the start', deeplink: `${LINK}?start` }, 'launch');
  // Phone and shop keep their contents, otherwise the message that launches the app would be lost
  // before the app could ask for it.
  const launched = await start({ isFresh: false });
  const first = await launched.service.initialNotification();
  launched.service.consumeNotificationPress(first);
  // Asking a second time must not open the link again.
  launched.service.consumeNotificationPress(await launched.service.initialNotification());
  expect(launched.links).toEqual([`${LINK}?start`]);
  await launched.message('At the start');
});

test('a link pressed in the background waits for the return, and a return without one changes nothing', async () => {
  const { service, go, links, handleBackgroundEvent, handleNotificationOpened, keyValueStorage } = await start();
  const data = { deeplink: LINK };
  await handleBackgroundEvent({ type: 'press', detail: { notification: { id: '1', data } } });
  // Nothing is handed on yet, because the app hasn't come to the front.
  expect(links).toEqual([]);
  // The second return comes before the first one has read the link.
  for (let returns = 0; returns < 2; returns++) {
    go('background');
    go('active');
  }
  await until(() => links.length);
  await until(async () => (await keyValueStorage.getItem('notification.link')) === null);
  // The push service tells of the same press.
  handleNotificationOpened({ messageId: '1', data });
  go('background');
  go('active');
  // A link that must not come can't be waited for, so a short pause gives a wrong second one time
  // to appear.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(links).toEqual([LINK]);
  expect(service.link$.getValue()).toBe(LINK);
});

test('the inbox follows the shopper, and a guest keeps one', async () => {
  const first = await start();
  const guest = await first.service.setUser();
  expect(guest).toMatch(UUID);
  // An empty user id counts as none, like the undefined one above, and gets the same guest inbox.
  expect(await first.service.setUser('', false)).toBe(guest);
  const again = await start({ isFresh: false });
  expect(await again.service.setUser(undefined, false)).toBe(guest);

  const { service, authInstance, device } = again;
  // Not awaited, so that two changes overlap. The later call has to win, even if the earlier one
  // ends after it.
  const overtaken = service.setUser('pieter', true);
  const shopper = await service.setUser('thandi', true);
  // Written out in full, so that a change in how the id is made from the user's shows here: with
  // another id the shopper would face another, empty inbox.
  expect(shopper).toBe('cd3292650a00e02046ba6cd43f2836b916fba9fc7a5ccb554b9f65e3fe2c5683');
  await overtaken;
  expect(service.uuid).toBe(shopper);

  await authInstance.requestAndSaveGuestToken();
  await authInstance.requestAndSaveUserToken({ username: 'shopper@telvo.example', password: 'Telvo-2026' });
  await authInstance.signOut();
  await authInstance.requestAndSaveGuestToken();
  // The test never calls setUser here: the service has to follow the sign-out by itself. The
  // shopper's id has no hyphens and can't match the pattern, so a match means that a guest inbox
  // is open.
  await until(() => UUID.test(service.uuid ?? ''));
  expect(device()!.inboxes).not.toContain(shopper);
  expect(device()!.inboxes).toContain(service.uuid);
});

test('a start by a push without a link opens the orders, a return by one opens nothing', async () => {
  const { service, links, firebaseMessaging, handleNotificationOpened } = await start();
  const launch = { messageId: '1', data: { type: 'order' } };
  // iOS tells of the launch both ways.
  handleNotificationOpened(launch);
  jest.spyOn(firebaseMessaging!, 'getInitialNotification').mockResolvedValue(launch);
  // The same launch is told three times in all and must open the orders once; the message with id
  // 2 comes while the app already runs and has no link, so it adds nothing.
  service.consumeNotificationPress(await service.initialNotification());
  handleNotificationOpened(launch);
  handleNotificationOpened({ messageId: '2' });
  expect(links).toEqual([expect.stringMatching(/\/my-account\/order$/)]);
});

test('the app shows a message in the foreground, unless the platform does; a press there always leads on', async () => {
  const { service, links, onMessageReceived, handleNotificationOpened, firebaseMessaging } = await startAllowed();
  const arrive = async (messageId: string, data = {}) => {
    await onMessageReceived({ messageId, notification: { title: messageId }, data });
    // Empties the list while reading it, so each call returns only the titles that its own message
    // brought up.
    return ShownNotification.all.splice(0).map(({ title }) => title);
  };
  expect([await arrive('1'), await arrive('2', { dryRun: 'true' })]).toEqual([['1'], []]);
  // From here the platform counts as showing messages itself, so the app must not show a second
  // copy.
  Object.assign(firebaseMessaging!, { showsInForeground: true });
  expect(await arrive('3')).toEqual([]);
  // Has no link either, but here the press leads to the orders, because the platform showed the
  // message in front of a running app.
  handleNotificationOpened({ messageId: '3' });
  expect(links).toEqual([expect.stringMatching(/\/my-account\/order$/)]);
  service.sendLocalNotification({ title: 'Our own' });
  expect(ShownNotification.all).toHaveLength(1);
});

test('a background message is saved when its handler ends, or waits on the phone for the next inbox', async () => {
  const { onMessageReceived, service, firebaseFirestore, message } = await start();
  // Counts the browser table's records by their key prefix, which is how a test sees what still
  // waits on the phone.
  const waiting = () => Object.keys(localStorage).filter((key) => key.startsWith('telvo-messages/')).length;
  const push = (messageId: string, title: string, data = {}) => ({ messageId, notification: { title }, data });
  await onMessageReceived(push('1', 'Nobody is known yet'), true);
  // The field's presence marks a dry run, not its value: even 'false' keeps the message from being
  // stored, so one of the two waits.
  await onMessageReceived(push('2', 'Only a try', { dryRun: 'false' }), true);
  expect(waiting()).toBe(1);
  await onMessageReceived({ messageId: '0', data: { type: 'order' } });
  expect(ShownNotification.all).toEqual([]);

  // Opening an inbox is what moves the waiting messages into it.
  const inbox = firebaseFirestore!.collection(`users/${await service.setUser()}/messages`);
  await message('Nobody is known yet');
  await until(() => waiting() === 0);

  // Names the first message's document, so that one is updated and no document 3 appears. It is
  // read without polling, since the update has to be complete when the handler ends.
  await onMessageReceived(push('3', 'On its way', { documentId: '1' }), true);
  expect((await inbox.doc('1').get()).data()).toMatchObject({ title: 'On its way' });
  // An id with a slash is not taken as a document's name, so the message is written under its own
  // id, 4.
  await onMessageReceived(push('4', 'No such document', { documentId: '../1' }), true);
  expect((await inbox.get()).docs.map(({ id }) => id)).toEqual(['1', '4']);
  expect(waiting()).toBe(0);

  const { cacheNotificationInDb, drainCacheInto } = await import('./messageCache');
  await cacheNotificationInDb({ id: '5', title: 'Delivered', data: { documentId: '1' } });
  // This record isn't JSON. It has to be dropped: if it stayed, it would come up again each time
  // the table is emptied.
  localStorage.setItem('telvo-messages/7', 'damaged');
  await drainCacheInto(service.uuid!);
  expect((await inbox.get()).docs.map((document) => document.data()!.title)).toEqual(['Delivered', 'No such document']);
  expect(waiting()).toBe(0);
});

test('the device is registered as the switch stands, and anew when it is turned on', async () => {
  const { service, device, keyValueStorage } = await start();
  // The start withdraws the token as well.
  await service.toggleNotifications(false);
  await expect(service.requestPermission()).rejects.toThrow('Notification permissions are locked');
  await service.setUser();
  expect(device()).toMatchObject({ enabled: false });

  // The call fails for want of permission, yet the choice holds: the switch is on, stored as
  // 'true', and the device becomes enabled.
  await expect(service.toggleNotifications()).rejects.toThrow('Notification permissions are locked');
  expect(service.enabled).toBe(true);
  await until(() => device()?.enabled);
  expect(await keyValueStorage.getItem('notification.enabled')).toBe('true');

  await service.toggleNotifications(false);
  // Turning the switch off removes the device altogether, whereas setting a user with the switch
  // off, as above, registers it as not enabled.
  await until(() => device() === undefined);
  expect(await keyValueStorage.getItem('notification.enabled')).toBe('false');

  const handler = jest.fn(async () => undefined);
  ShownNotification.permission = 'denied';
  await service.toggleNotifications(true, handler);
  // Set back before the expectation, so that a failure there can't leave later tests with a
  // refused permission.
  ShownNotification.permission = 'granted';
  expect(handler).toHaveBeenCalledWith(false);
});

test('a switch that the shopper turned off follows the phone again only once it is turned on, or after signing out', async () => {
  const { service, go } = await startAllowed();
  const { switchedOff } = await import('./switchedOff');
  const enabledAtReturn = () => {
    // The first value is only the current one repeated, so it is skipped. The subscription starts
    // before the round trip, so that the value set on return isn't missed.
    const next = firstValueFrom(service.enabled$.pipe(skip(1)));
    go('background');
    go('active');
    return next;
  };
  for (const change of [() => service.toggleNotifications(true), () => service.leaveInbox()]) {
    // Marks the switch as turned off by the shopper. Only then does it stay off at a return
    // although the phone allows notifications.
    await switchedOff.remember();
    await service.toggleNotifications(false);
    expect(await enabledAtReturn()).toBe(false);
    await change();
    expect(await enabledAtReturn()).toBe(true);
  }
});

// In both rows the open inbox and the uid handed over disagree: a shopper's inbox with no uid,
// then a guest's with a shopper's uid.
test.each([
  ['whose profile did not come', 'thandi', undefined],
  ['who has signed out since', undefined, 'thandi'],
])("back from the phone's settings, a shopper %s does not change the open inbox", async (_, owner, uid) => {
  const { service, go } = await startAllowed();
  const inbox = await service.setUser(owner, Boolean(owner));
  // Watched only from here, so the calls that opened the inbox don't count.
  const setUser = jest.spyOn(service, 'setUser');
  const asked = jest.spyOn(service, 'requestPermission');
  service.permissionChangeInBackground(uid);
  go('background');
  go('active');
  await until(() => asked.mock.calls.length);
  // Takes a turn in the service's own queue, which comes up only after the work queued before it.
  // A change of inbox set off by the return would have shown by then.
  await service['registrations'].take(async () => undefined);
  expect([service.uuid, setUser.mock.calls]).toEqual([inbox, []]);
});

test('older order messages get their link once', async () => {
  const { service } = await start();
  const update = jest.fn(async () => undefined);
  // Passes one made-up document through the service and returns what was written to it, or
  // undefined when it was left alone.
  const rewrite = async (fields: object) => {
    update.mockClear();
    await service.updateLegacy({ docs: [{ data: () => fields, ref: { update } } as never] });
    return update.mock.calls[0]?.[0 as never] as { data: { type: string; deeplink: string } } | undefined;
  };
  const link = (code: string) => expect.stringMatching(new RegExp(`/my-account/order/${code}$`));
  // Both texts name an order; the title wins. Fields already in the data, such as code, are kept.
  const converted = await rewrite({ title: 'Order TEL12345678 is here', body: 'Not TEL87654321', data: { code: 'a' } });
  expect(converted).toMatchObject({ data: { type: 'order', code: 'a', deeplink: link('TEL12345678') } });
  // A message that already has its link is not written again, so repeated passes over an inbox
  // cost no further updates.
  expect(await rewrite(converted!)).toBeUndefined();
  // The number may stand within a longer word and needs at least seven digits: 'ABTEL1234567'
  // gives TEL1234567. In the next case lower case and six digits both fail to match.
  expect(await rewrite({ body: 'ABTEL1234567' })).toMatchObject({ data: { deeplink: link('TEL1234567') } });
  expect(await rewrite({ title: 'tel1234567, TEL123456' })).toBeUndefined();
  const survey = 'https://feedback.example/1';
  // A question about how an order went keeps its own link, although its title names an order.
  expect(await rewrite({ title: 'How was TEL1234567?', data: { deeplink: survey } })).toBeUndefined();
});

test('a message takes its channel from its type, its own settings or the marketing service', async () => {
  await start();
  const { convertFbToLocalNotification: own, convertInsiderToLocalNotification: marketing } =
    await import('./pushConversion');
  const order = { type: 'order' };
  expect(own({ messageId: '1', sentTime: 5, notification: { title: 'A', body: 'B' }, data: order })).toEqual({
    id: '1',
    sent: 5,
    title: 'A',
    body: 'B',
    data: order,
    android: { channelId: 'order' },
    ios: { categoryId: 'order' },
  });
  // A channel set in the message itself goes before the one its type would give.
  expect(own({ notification: { android: { channelId: 'x' } }, data: order }).android).toEqual({ channelId: 'x' });
  // A type without a channel leaves both platforms' settings empty.
  expect(own({ data: { type: 'news' } })).toMatchObject({ android: {}, ios: {} });
  // The marketing service sends the channel as JSON text. Its name is taken as it stands, even one
  // such as 'Easter' that isn't among the app's channels.
  const channelOf = async (channel?: string) => (await marketing({ data: channel ? { channel } : {} })).android;
  expect(await channelOf('{"channel_name":"promo"}')).toMatchObject({ channelId: 'promo' });
  expect(await channelOf('{"channel_name":"Easter"}')).toMatchObject({ channelId: 'Easter' });
  // No channel, text that isn't JSON, an empty name and a JSON null each end in 'misc'.
  for (const other of [undefined, 'Easter', '{"channel_name":""}', 'null']) {
    expect(await channelOf(other)).toMatchObject({ channelId: 'misc' });
  }
});

test('without a push token the inbox opens all the same; a refused registration leaves the former one open', async () => {
  const { service, firebaseMessaging, firebaseFirestore } = await start();
  const getToken = jest.spyOn(firebaseMessaging!, 'getToken').mockRejectedValue(new Error('No token'));
  const guest = await service.setUser();
  expect(service.uuid).toBe(guest);
  getToken.mockRestore();
  // Throws at once instead of rejecting, and for each collection, so the new shopper can't be
  // registered. The guest's inbox has to stay open then.
  const database = jest.spyOn(firebaseFirestore!, 'collection').mockImplementation(() => {
    throw new Error('Refused');
  });
  await expect(service.setUser('thandi', true)).rejects.toThrow('Refused');
  database.mockRestore();
  expect(service.uuid).toBe(guest);
});

test('the messages of a shopper who signs out are seen by nobody else', async () => {
  const { service, firebaseFirestore, message } = await startAllowed();
  const { cacheNotificationInDb } = await import('./messageCache');
  const titles = async (id: string) =>
    (await firebaseFirestore!.collection(`users/${id}/messages`).get()).docs.map((document) => document.data()!.title);
  const shopper = service.uuid!;
  await cacheNotificationInDb({ id: '1', title: 'Your order is here' });
  const guest = await service.leaveInbox();
  // Polled rather than read once, so the test doesn't depend on the save being complete when
  // leaveInbox ends.
  await until(async () => (await titles(shopper)).length > 0);
  expect([await titles(shopper), await titles(guest)]).toEqual([['Your order is here'], []]);

  await service.setUser('thandi', true);
  await message('Your order is here');
  const database = jest.spyOn(firebaseFirestore!, 'collection').mockImplementation(() => {
    throw new Error('Refused');
  });
  await expect(service.leaveInbox()).rejects.toThrow('Refused');
  database.mockRestore();
  // Even when leaving fails, the former shopper's id and messages are gone from the app.
  expect([service.uuid, service.messages$.getValue()]).toEqual([undefined, []]);
});

test.each(['refuses it', 'does not answer before the app ends'])(
  'a message that still waits at a sign-out gets into no other inbox, also when the database %s',
  async (trouble) => {
    const { service, firebaseFirestore, device } = await startAllowed();
    const { cacheNotificationInDb } = await import('./messageCache');
    await cacheNotificationInDb({ id: '1', title: 'Thandi, your order is here' });
    // One database rejects, the other gives a promise that never settles; leaving the inbox has to
    // complete in both cases.
    const commit = () =>
      trouble === 'refuses it' ? Promise.reject(new Error('Refused')) : new Promise<void>(() => {});
    jest.spyOn(firebaseFirestore!, 'batch').mockReturnValue({ set: jest.fn(), update: jest.fn(), commit });
    const left = service.leaveInbox();
    // Arrives while the sign-out is still under way, so it belongs to whoever comes next and not
    // to Thandi.
    await cacheNotificationInDb({ id: '2', title: 'Nobody is known yet' });
    const guest = await left;
    expect(device()!.inboxes).toBe(guest);

    const next = await start({ isFresh: false });
    // The restart loads the real database again. A list of one proves both things: the late
    // message came through and Thandi's did not.
    expect(await next.message('Nobody is known yet')).toHaveLength(1);
  },
);

test('what waits in a table that could not be read at a sign-out gets into no other inbox', async () => {
  const { service, message } = await startAllowed();
  const { cacheNotificationInDb, drainCacheInto } = await import('./messageCache');
  const { messageTable } = await import('./messageTable');
  await cacheNotificationInDb({ id: '1', title: 'Thandi, your order is here' });
  // Fails once, so the sign-out can't learn what waits, while the later drain reads normally and
  // still must not hand Thandi's message to the guest.
  jest.spyOn(messageTable, 'read').mockRejectedValueOnce(new Error('busy'));
  const guest = await service.leaveInbox();
  await cacheNotificationInDb({ id: '2', title: 'For the guest' });
  await drainCacheInto(guest);
  expect(await message('For the guest')).toHaveLength(1);
});

test("a phone whose shopper signed out while nothing could be read or saved becomes a guest's all the same", async () => {
  const { service, secureStorage, firebaseFirestore, device } = await startAllowed();
  const shopper = service.uuid;
  const database = jest.spyOn(firebaseFirestore!, 'collection').mockImplementation(() => {
    throw new Error('Refused');
  });
  const reading = jest.spyOn(secureStorage, 'getItem').mockRejectedValue(new Error('busy'));
  // The fake clock also moves with real time, so ordinary waits still end, and the test can jump
  // ahead to a later attempt.
  jest.useFakeTimers({ advanceTimers: true });
  await expect(service.leaveInbox()).rejects.toThrow('Refused');
  reading.mockRestore();
  const guest = await secureStorage.getItem('notificationId');
  // The phone has already stored a new guest id while the shop still lists the shopper's inbox.
  // The two agree only after a later attempt.
  expect([guest, device()!.inboxes]).toEqual([expect.stringMatching(UUID), shopper]);

  database.mockRestore();
  // Nobody calls the service again: its own timer has to repeat the registration within these 30
  // seconds.
  await jest.advanceTimersByTimeAsync(30_000);
  jest.useRealTimers();
  await until(() => service.uuid === guest);
  expect(device()!.inboxes).toBe(guest);
});

test("what a push brings to a locked phone waits for its shopper's inbox", async () => {
  const shopper = (await startAllowed()).service.uuid;
  // Set before the start, so that timers the app creates while the phone is locked run on the fake
  // clock too.
  jest.useFakeTimers({ advanceTimers: true });
  const { service, secureStorage, onMessageReceived, message, unlock } = await start({
    isFresh: false,
    isLocked: true,
  });
  await onMessageReceived({ messageId: '1', notification: { title: 'Your order is here' } }, true);
  // A locked storage must not be taken for an empty one: a new guest id made here would replace
  // the shopper's.
  await expect(service.setUser()).rejects.toThrow('locked');
  expect(service.uuid).toBeUndefined();

  unlock();
  await jest.advanceTimersByTimeAsync(5000);
  jest.useRealTimers();
  await message('Your order is here');
  // The inbox in use and the stored id are both still the shopper's, so the waiting message
  // reached its owner.
  expect([service.uuid, await secureStorage.getItem('notificationId')]).toEqual([shopper, shopper]);
});
