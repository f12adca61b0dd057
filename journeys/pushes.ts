import { expect, type Shopper } from './support';

interface PushWindow extends Window {
  shownNotifications: Notification[];
}

/** A browser without a screen shows no notifications: the page keeps them, to be pressed. */
export const keepNotifications = ({ page }: Shopper) =>
  page.addInitScript(() => {
    const shownNotifications: object[] = [];
    class ShownNotification {
      static permission = 'granted';
      static requestPermission = async () => 'granted';
      constructor(readonly title: string) {
        shownNotifications.push(this);
      }
    }
    Object.assign(window, { Notification: ShownNotification, shownNotifications });
    localStorage.setItem('telvo/notification.enabled', 'true');
  });

export const isRegistered = ({ shop }: Shopper) => {
  const [device] = shop.shop.testers.describe().find(({ name }) => name === 'push')!.tables[0]!.rows;
  return device !== undefined && 'enabled' in device && device.enabled === true;
};

/** The app opens its inbox as soon as the shop knows the device. */
export const waitForInbox = (shopper: Shopper) => expect.poll(() => isRegistered(shopper)).toBe(true);

/** From the testers' page. */
export const pushLink = ({ shop }: Shopper, action: 'send' | 'launch', title: string, deeplink: string) =>
  shop.inject({
    method: 'POST',
    url: `/testers/api/push/${action}`,
    payload: { title, deeplink },
  });

/** A message with any of the fields that the testers' page offers. */
export const send = ({ shop }: Shopper, fields: Record<string, string>) =>
  shop.inject({ method: 'POST', url: '/testers/api/push/send', payload: fields });

/** A phone may tell of one press several times. */
export async function press({ page }: Shopper, title: string) {
  const isShown = (wanted: string) =>
    (window as unknown as PushWindow).shownNotifications.some((shown) => shown.title === wanted);
  await page.waitForFunction(isShown, title);
  await page.evaluate((wanted) => {
    const { shownNotifications } = window as unknown as PushWindow;
    const shown = shownNotifications.find((each) => each.title === wanted);
    for (let times = 0; times < 2; times++) shown?.onclick?.(new Event('click'));
  }, title);
}

/** The app goes into the background, or returns. */
export const turnAway = ({ page }: Shopper, isAway: boolean) =>
  page.evaluate(
    (visibilityState) => {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: visibilityState });
      document.dispatchEvent(new Event('visibilitychange'));
    },
    isAway ? 'hidden' : 'visible',
  );
