import { expect, type Shopper, test } from './support';

interface PushWindow extends Window {
  shownNotifications: Notification[];
}

/** A browser without a screen shows no notifications: the page keeps them, to be pressed. */
test.beforeEach(({ shopper }) =>
  shopper.page.addInitScript(() => {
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
  }),
);

const isRegistered = ({ shop }: Shopper) => {
  const [device] = shop.shop.testers.describe().find(({ name }) => name === 'push')!.tables[0]!.rows;
  return device !== undefined && 'enabled' in device && device.enabled === true;
};

/** From the testers' page. */
const push = ({ shop }: Shopper, action: 'send' | 'launch', wanted: string) =>
  shop.inject({
    method: 'POST',
    url: `/testers/api/push/${action}`,
    payload: { title: `Save on ${wanted}`, deeplink: `${shop.listeningOrigin}/search/?text=${wanted}` },
  });

/** A phone may tell of one press several times. */
async function press({ page }: Shopper, title: string) {
  const isShown = (wanted: string) =>
    (window as unknown as PushWindow).shownNotifications.some((shown) => shown.title === wanted);
  await page.waitForFunction(isShown, title);
  await page.evaluate((wanted) => {
    const { shownNotifications } = window as unknown as PushWindow;
    const shown = shownNotifications.find((each) => each.title === wanted);
    for (let times = 0; times < 2; times++) shown?.onclick?.(new Event('click'));
  }, title);
}

const turnAway = ({ page }: Shopper, isAway: boolean) =>
  page.evaluate(
    (visibilityState) => {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: visibilityState });
      document.dispatchEvent(new Event('visibilitychange'));
    },
    isAway ? 'hidden' : 'visible',
  );

test('a push message comes in front, behind and at the start, and its press leads to its page once', async ({
  shopper,
}) => {
  const home = shopper.control('Home', 'tab');
  const leadsOnceTo = async (title: string) => {
    await shopper.sees(title);
    await shopper.page.goBack();
    await expect(home).toHaveAttribute('aria-selected', 'true');
  };
  await shopper.open();
  await expect.poll(() => isRegistered(shopper)).toBe(true);

  await push(shopper, 'send', 'milk');
  await press(shopper, 'Save on milk');
  await leadsOnceTo('Milk');

  await turnAway(shopper, true);
  await push(shopper, 'send', 'coffee');
  await press(shopper, 'Save on coffee');
  await turnAway(shopper, false);
  await leadsOnceTo('Coffee');

  await push(shopper, 'launch', 'rice');
  await shopper.open();
  await leadsOnceTo('Rice');
  await expect(shopper.control('Notifications', 'tab')).toContainText('3');
});
