import { keepNotifications, send, waitForInbox } from './pushes';
import { expect, test } from './support';

test.beforeEach(async ({ shopper }) => {
  await keepNotifications(shopper);
  await shopper.open();
  await shopper.tap('Notifications', 'tab');
  await shopper.sees('My notifications', 'No new notifications');
  await waitForInbox(shopper);
});

test('messages arrive in their sections, are followed, copied and cleared', async ({ shopper }) => {
  const { page, shop } = shopper;
  const tab = shopper.control('Notifications', 'tab');
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await send(shopper, { title: 'New opening hours', body: 'Open until 20:00.', type: 'constructor' });
  await send(shopper, { title: 'Rice is down', deeplink: `${shop.listeningOrigin}/search/?text=rice` });
  await send(shopper, { title: 'Braai weekend' });
  await send(shopper, { title: 'R50 for you', body: 'Use telvo50, today.', type: 'redeem', code: 'TELVO50' });
  await send(shopper, { title: 'On its way', body: 'Your parcel has left the store.', type: 'order' });
  await expect(tab).toContainText('5');
  const clears = shopper.control(/^Clear /);
  await expect(clears.first()).toHaveAccessibleName('Clear Orders');
  await expect(clears.last()).toHaveAccessibleName('Clear Other');

  await shopper.tap('Copy code');
  await shopper.sees('Copied to clipboard');
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('TELVO50');

  await shopper.tap('Promotions', 'tab');
  await expect(clears).toHaveCount(1);
  await shopper.tap(/Rice is down/);
  await shopper.sees('Rice');
  await page.goBack();
  await shopper.tap('Clear Promotions');
  await shopper.sees('Are you sure you want to remove all notifications in the Promotions category?');
  await shopper.tap('Yes');
  await shopper.sees('No new notifications');
  await expect(tab).toContainText('3');

  await shopper.tap('All', 'tab');
  const parcel = shopper.control(/On its way/);
  await shopper.drag(parcel, -220);
  await shopper.tap('No');
  await expect(parcel).toBeInViewport({ ratio: 1 });
  await shopper.drag(parcel, -220);
  await shopper.sees('Clear this notification');
  // It takes the swiped one's place while the question is open.
  await send(shopper, { title: 'At your door', type: 'order' });
  await shopper.sees('At your door');
  await shopper.tap('Yes');
  await shopper.seesNo('On its way');
  await expect(shopper.control(/At your door/)).toBeInViewport({ ratio: 1 });
  await expect(tab).toContainText('3');
});

test('a star opens its survey, and a link that is not safe gets none', async ({ shopper }) => {
  const { page } = shopper;
  const body = `<title>Survey</title><button onclick="parent.postMessage('100', '*')">Done</button>`;
  await page.route('https://feedback.example/*', (route) => route.fulfill({ contentType: 'text/html', body }));
  await send(shopper, { title: 'Plain', type: 'order', deeplink: 'http://feedback.example/survey?order=1' });
  await shopper.sees('Plain');
  await shopper.seesNo('Very Poor');

  await send(shopper, { title: 'How did we do?', type: 'order', deeplink: 'https://feedback.example/survey?order=2' });
  await shopper.tap('3 of 5 stars');
  await shopper.sees('Feedback');
  await expect(page.locator('iframe')).toHaveAttribute('src', /survey\?order=2&platform=web&star=3$/);
  await page.frameLocator('iframe').getByText('Done').click();
  await shopper.sees('My notifications', 'How did we do?');
});
