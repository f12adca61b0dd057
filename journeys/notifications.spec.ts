import { isRegistered, keepNotifications, press, pushLink, turnAway } from './pushes';
import { expect, type Shopper, test } from './support';

test.beforeEach(({ shopper }) => keepNotifications(shopper));

const push = (shopper: Shopper, action: 'send' | 'launch', wanted: string) =>
  pushLink(shopper, action, `Save on ${wanted}`, `${shopper.shop.listeningOrigin}/search/?text=${wanted}`);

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
