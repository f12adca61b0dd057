import type { NativeEventSubscription } from 'react-native';
import { BehaviorSubject, distinctUntilChanged, skip } from 'rxjs';
import { authInstance } from '@/platform/api/clients';
import { CONFIG } from '@/platform/config';
import { randomUUID, sha256 } from '@/platform/device/hashes';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import type {
  NotificationCategory,
  NotificationChannel,
  NotificationSettings,
} from '@/platform/device/localNotificationRecords';
import { localNotifications } from '@/platform/device/localNotifications';
import { secureStorage } from '@/platform/device/secureStorage';
import { isFalsey } from '@/platform/emptiness';
import { firebaseFirestore, firebaseMessaging } from '@/platform/firebase';
import type { DatabaseDocument, QuerySnapshot } from '@/platform/firebase/documentDatabase';
import { Logger } from '@/platform/log/logger';
import { getNotificationToken, saveNotificationTokenToFirestore } from '@/platform/pushToken';
import { Turns } from '@/platform/turns';
import { onSignOut } from '@/platform/signOutHooks';
import type { Published } from '@/platform/useSubject';
import { drainCacheInto, emptyCacheInto } from './messageCache';
import {
  getCategoryTypeFor,
  getChannelTypeFor,
  NOTIFICATION_CATEGORIES,
  NOTIFICATION_CHANNELS,
} from './notificationChannels';
import { convertOldOrderNotifications, NotificationFirestore } from './notificationFirestore';
import { onReturn } from './onReturn';
import { presses } from './presses';
import { convertFbToLocalNotification, displayRecordOf } from './pushConversion';
import type { NotificationMessage } from './records';
import { openNotificationSetupDrawer } from './setupDrawer';
import { switchedOff } from './switchedOff';

const ENABLED_KEY = 'notification.enabled';
/** The link of a notification that was pressed in the background. */
export const STORED_LINK_KEY = 'notification.link';
const ID_KEY = 'notificationId';

/** Whose inbox messages are saved to. */
export let currentNotificationId: string | undefined;

/** What the shopper wants to hear of. */
export interface NotificationOptions {
  daily?: boolean;
  order?: boolean;
  weekly?: boolean;
}

/** Until the stored id is read or written again, or a registration that failed is tried again. */
const RETRY_READING_MS = 5000;
const FIRST_RETRY_WRITING_MS = 250;
const RETRY_REGISTERING_MS = 30_000;

/** A guest's id is a UUID, a shopper's a digest. */
const isGuestId = (id: string | null | undefined): id is string =>
  /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(id ?? '');

/**
 * The shopper's inbox and its id, the app's switch for push messages, the permission to show them, and the link
 * of a pressed one until the app has followed it.
 */
export class NotificationService {
  private readonly _userId = new BehaviorSubject<string | undefined>(undefined);
  private readonly _enabled = new BehaviorSubject(false);
  private readonly _enabledOptions = new BehaviorSubject<NotificationOptions>({});
  private readonly _count = new BehaviorSubject<number | undefined>(0);
  private readonly _link = new BehaviorSubject<string | undefined>(undefined);
  private readonly _messages = new BehaviorSubject<NotificationMessage[]>([]);
  /** The answer where the platform has no notifications to permit. */
  private readonly _local_permission: NotificationSettings = { authorizationStatus: 'authorized' };
  /** Keeps the platform's question away until the shopper has seen the first pages. */
  private lockPermission = true;
  private userRef: DatabaseDocument | undefined;
  private stopInbox: (() => void) | undefined;
  private readonly registrations = new Turns();
  private readonly returns = new Turns();
  private newestUser = 0;
  /** Whose the phone is, whatever it still has stored. */
  private phoneId: string | undefined;
  private isLaunchHandled = false;

  readonly uuid$: Published<string | undefined> = this._userId;
  readonly enabled$: Published<boolean> = this._enabled;
  readonly enabledOptions$: Published<NotificationOptions> = this._enabledOptions;
  /** Messages in the inbox; none while there is no inbox to listen to. */
  readonly count$: Published<number | undefined> = this._count;
  readonly link$: Published<string | undefined> = this._link;
  readonly messages$: Published<NotificationMessage[]> = this._messages;

  constructor() {
    this.followForeground();
    this.openStoredInbox();
    void keyValueStorage.getItem(ENABLED_KEY).then(
      (stored) => {
        this.toggleNotifications(stored === 'true').catch(() => undefined);
        this.persistSwitch();
      },
      () => undefined,
    );
    this._userId.pipe(distinctUntilChanged()).subscribe((id) => this.openInbox(id));
  }

  get uuid(): string | undefined {
    return this._userId.value;
  }

  get enabled(): boolean {
    return this._enabled.value;
  }

  get enabledOptions(): NotificationOptions {
    return this._enabledOptions.value;
  }

  async configureChannelsAndCategories(
    channels: readonly NotificationChannel[],
    categories: readonly NotificationCategory[],
  ): Promise<void> {
    Logger.info('Notifications', { message: 'Configuring message channels and categories', channels, categories });
    for (const channel of channels) {
      try {
        await localNotifications?.createChannel(channel);
      } catch (error) {
        Logger.error('Notification', { messages: 'Channel registration', error });
      }
    }
    localNotifications?.setCategories(categories).catch(() => undefined);
  }

  /** Offers the notification's link; without one, the list of orders. */
  consumeNotificationPress(notification?: Pick<NotificationMessage, 'data'> | null) {
    if (notification) this.triggerLink(notification.data?.deeplink, true);
  }

  redirectToOrders() {
    this._link.next(`${CONFIG.baseURL}/my-account/order`);
  }

  isDeepLinkUnavailable(link: string | null | undefined): link is '' | null | undefined {
    return isFalsey(link);
  }

  triggerLink(link: string | undefined, redirectWhenEmpty = false) {
    if (redirectWhenEmpty && this.isDeepLinkUnavailable(link)) this.redirectToOrders();
    else this._link.next(link);
  }

  /** The link has been followed. */
  consumeLink() {
    this._link.next(undefined);
  }

  /** Shows a notification of the app's own and puts it into the inbox. */
  sendLocalNotification(notification?: NotificationMessage) {
    const shown = displayRecordOf(notification);
    localNotifications?.display(shown).catch(() => undefined);
    const message = { received: Date.now(), ...shown };
    NotificationFirestore.saveMessage(currentNotificationId, message, 100).catch(() => undefined);
  }

  unlockPermissionRequest() {
    this.lockPermission = false;
  }

  /** Opens the sheet that leads to the phone's settings, unless notifications are permitted. */
  openDrawer() {
    this.checkPermission((isPermitted) => {
      if (!isPermitted) openNotificationSetupDrawer();
    });
  }

  async requestPermission(force = false): Promise<NotificationSettings> {
    if (force) this.unlockPermissionRequest();
    if (this.lockPermission) throw new Error('Notification permissions are locked');
    void this.configureChannelsAndCategories(NOTIFICATION_CHANNELS, NOTIFICATION_CATEGORIES);
    return localNotifications ? localNotifications.requestPermission() : this._local_permission;
  }

  /** Withdraws the device's push token. Never fails. */
  async revokePermission(): Promise<void> {
    try {
      const token = await getNotificationToken();
      NotificationFirestore.deleteToken(token).catch(() => undefined);
      await firebaseMessaging?.deleteToken();
    } catch (error) {
      Logger.warn('Notifications', { messages: 'Failed to remove fcm token', error });
    }
  }

  checkPermission(callback: (isPermitted: boolean) => void) {
    void this.answerPermission(callback);
  }

  sendSample(type?: string) {
    const taken = type === 'random' ? ['order', 'redeem', 'promo', undefined][getRandomIntInclusive(0, 3)] : type;
    this.sendLocalNotification({
      body: taken ? `Sample message for ${taken}` : 'Sample message',
      title: 'Telvo Sample',
      data: taken ? { type: taken } : {},
      android: { channelId: taken ? getChannelTypeFor(taken) : 'misc' },
      ios: { categoryId: taken ? getCategoryTypeFor(taken) : 'misc' },
    });
  }

  /** Nothing without an inbox. */
  deleteMessageByKey(documentId: string): Promise<void> | undefined {
    return this.userRef?.collection('messages').doc(documentId).delete();
  }

  /**
   * Turns the app's switch to the value, or to its other side. The switch has turned when this settles, also
   * when it fails. `handler` decides what turning it on asks of the shopper.
   */
  async toggleNotifications(value?: boolean, handler?: (isPermitted: boolean) => Promise<unknown>): Promise<void> {
    const target = typeof value === 'boolean' ? value : !this.enabled;
    try {
      if (!target) await this.revokePermission();
      else {
        void switchedOff.forget();
        const isPermitted = await new Promise<boolean>((resolve) => this.checkPermission(resolve));
        await (handler ? handler(isPermitted) : this.requestPermission());
      }
    } finally {
      this._enabled.next(target);
    }
  }

  /**
   * For when the shopper has gone to the phone's settings: at the return, a permission that was given there makes
   * the channels and registers the device for the inbox that is open, unless that is another one than `uid`'s.
   */
  permissionChangeInBackground(uid?: string): NativeEventSubscription {
    const listener = onReturn(() => {
      listener.remove();
      this.checkPermission(async (isPermitted) => {
        if (!isPermitted || (await switchedOff.isRemembered())) return;
        this.requestPermission(true).catch(() => undefined);
        if (!uid || (await sha256(uid)) === this.uuid) this.registerAgain();
      });
    });
    return listener;
  }

  setOptions(options: NotificationOptions) {
    this._enabledOptions.next({ ...this.enabledOptions, ...options });
  }

  /**
   * Opens the inbox of the shopper, or of the guest without a uid, and registers the device for it. Of calls
   * that overlap, the last one decides. Completes with the id of the inbox. A registration that fails is tried again
   * until it holds: before that, the device gets what is sent to whoever was here last.
   */
  setUser(uid?: string, isUser = false): Promise<string> {
    const mine = (this.newestUser += 1);
    return this.registrations.take(async () => {
      try {
        const id = uid ? await sha256(uid) : await this.guestId();
        if (mine !== this.newestUser) return id;
        // First: whatever fails afterwards, the phone is no longer the former one's.
        await this.storeId(id);
        await this.register(id, isUser).catch((error: unknown) => {
          const again = () => mine === this.newestUser && this.setUser(uid, isUser).catch(() => undefined);
          setTimeout(again, RETRY_REGISTERING_MS);
          throw error;
        });
        if (mine !== this.newestUser) return id;
        this._userId.next(id);
        return id;
      } catch (error) {
        Logger.error('Notification', { message: 'Failed to save notification token', error });
        throw error;
      }
    });
  }

  /**
   * The shopper's session has ended, and the phone goes on with an inbox that is nobody's. Theirs closes at once:
   * opening the other one may fail.
   */
  leaveInbox(): Promise<string> {
    void switchedOff.forget();
    const shopper = this.uuid;
    if (shopper && !isGuestId(shopper)) {
      this._userId.next(undefined);
      // What still waits on the phone came for them. It leaves at once, and before the next inbox opens.
      const emptied = emptyCacheInto(shopper);
      void this.registrations.take(() => emptied);
    }
    void this.storeId(randomUUID());
    return this.setUser();
  }

  /** The notification whose press launched the app: once in a run, and only when nobody else told of that press. */
  async initialNotification(): Promise<NotificationMessage | undefined> {
    if (this.isLaunchHandled) return undefined;
    this.isLaunchHandled = true;
    const message = await firebaseMessaging?.getInitialNotification().catch(() => null);
    const notification = message
      ? convertFbToLocalNotification(message)
      : await localNotifications?.getInitialNotification().catch(() => null);
    if (!notification || !presses.followLaunch(notification.id)) return undefined;
    keyValueStorage.removeItem(STORED_LINK_KEY).catch(() => undefined);
    return { ...notification };
  }

  /** Gives older order messages their type and link. Those that have them are left alone: each write tells of a change. */
  async updateLegacy(snapshot?: QuerySnapshot): Promise<void> {
    for (const document of snapshot?.docs ?? []) {
      const message = document.data() as NotificationMessage | undefined;
      const converted = convertOldOrderNotifications(message);
      const isAsBefore =
        converted?.data?.type === message?.data?.type && converted?.data?.deeplink === message?.data?.deeplink;
      if (converted && !isAsBefore) document.ref.update(converted).catch(() => undefined);
    }
  }

  /** That of the last run, unless another one is open by then. A locked phone that a push has woken is asked again. */
  private openStoredInbox() {
    void secureStorage.getItem(ID_KEY).then(
      (id) => {
        if (this._userId.value === undefined) this._userId.next(this.phoneId ?? id ?? undefined);
      },
      () => setTimeout(() => this.openStoredInbox(), RETRY_READING_MS),
    );
  }

  /** Rejects on a locked phone, which can't tell whose it is: a new inbox would take what has come for its shopper. */
  private async guestId(): Promise<string> {
    const id = this.phoneId ?? (await secureStorage.getItem(ID_KEY));
    return isGuestId(id) ? id : randomUUID();
  }

  /** Tried until it holds: the next start would open the former one's inbox. */
  private async storeId(id: string, pause = FIRST_RETRY_WRITING_MS): Promise<void> {
    this.phoneId = id;
    await secureStorage.setItem(ID_KEY, id).catch(() => {
      setTimeout(() => this.phoneId === id && void this.storeId(id, 2 * pause), pause);
    });
  }

  private openInbox(id: string | undefined) {
    currentNotificationId = id;
    this.stopInbox?.();
    this.stopInbox = undefined;
    this.userRef = undefined;
    this._count.next(undefined);
    this._messages.next([]);
    if (!id) return;
    void drainCacheInto(id);
    this.userRef = firebaseFirestore?.collection('users').doc(id);
    this.stopInbox = this.userRef?.collection('messages').onSnapshot(
      (snapshot) => {
        void this.updateLegacy(snapshot);
        const messages = snapshot.docs.map((document) => ({ ...document.data(), documentId: document.id }));
        this._messages.next(messages);
        this._count.next(messages.length);
      },
      // What was last shown stays.
      () => undefined,
    );
  }

  private followForeground() {
    onReturn(() => {
      this.checkPermission(async (isPermitted) =>
        this._enabled.next(isPermitted && !(await switchedOff.isRemembered())),
      );
      // One after the other: a quick second return must not find the link again.
      this.returns.take(() => this.followStoredLink()).catch(() => undefined);
    });
  }

  private async followStoredLink(): Promise<void> {
    const link = await keyValueStorage.getItem(STORED_LINK_KEY);
    Logger.info('Notifications', { message: 'Stored link', link: link !== null });
    if (link === null) return;
    if (presses.followWaiting()) this.triggerLink(link);
    await keyValueStorage.removeItem(STORED_LINK_KEY);
  }

  /** Begins with the start's own toggle under way, so that a stop of the app before its end changes no choice. */
  private persistSwitch() {
    this._enabled.pipe(distinctUntilChanged(), skip(1)).subscribe((enabled) => {
      keyValueStorage.setItem(ENABLED_KEY, String(enabled)).catch(() => undefined);
      if (enabled) this.registerAgain();
    });
  }

  private registerAgain() {
    if (this.uuid) saveNotificationTokenToFirestore(this.uuid, authInstance.isUser).catch(() => undefined);
  }

  private async answerPermission(callback: (isPermitted: boolean) => void): Promise<void> {
    let isPermitted = false;
    let failure: unknown;
    try {
      const settings = await (localNotifications?.getSettings() ?? this._local_permission);
      Logger.info('Notification permission', { settings });
      isPermitted = settings.authorizationStatus === 'authorized';
    } catch (error) {
      failure = error;
    }
    // Never before `checkPermission` has returned.
    await Promise.resolve();
    try {
      callback(isPermitted);
    } catch (error2) {
      if (failure === undefined) return;
      Logger.error('Notification permission', { message: 'Encountered an error', error: failure, error2 });
    }
  }

  private async register(id: string, isUser: boolean): Promise<void> {
    let recorded: boolean;
    do {
      recorded = this.enabled;
      await saveNotificationTokenToFirestore(id, isUser, recorded);
    } while (recorded !== this.enabled);
  }
}

/** A whole number from the least to the greatest, both included. */
export function getRandomIntInclusive(minimum: number, maximum: number): number {
  const least = Math.ceil(minimum);
  return least + Math.floor(Math.random() * (Math.floor(maximum) - least + 1));
}

export const notificationsService = new NotificationService();

onSignOut('inbox', () => notificationsService.leaveInbox());
