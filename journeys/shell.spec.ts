/*
 * Drives the app in a browser through what surrounds its pages: tabs and the back key, start
 * links, notices that bar the way, connection messages, the launch screen, the side menu and
 * drawers. A journey first prepares the shop or holds back a request, then opens the app, since
 * these settings must be in place when the app starts. From there it acts through names that a
 * shopper reads, and judges by what is visible. Checks that something is absent mostly follow a
 * check that something else has come, because an empty page would satisfy them too.
 */
import type { Locator, Route } from '@playwright/test';
import { TEST_PASSWORD } from '../shop/accounts';
import { specialCode } from '../shop/range/specialCases';
import { expect, type Shopper, test } from './support';

/**
 * The value is turned into JSON twice: once here, so that the shop receives a string, and once
 * more as part of the payload. Inject hands the request to the server without a network call.
 * Callers await it before opening the app, or the app could start with the earlier value.
 */
const configure = (shopper: Shopper, key: string, value: object) =>
  shopper.shop.inject({
    method: 'POST',
    url: '/testers/api/remoteConfig/set',
    payload: { key, value: JSON.stringify(value) },
  });
/**
 * A locator is looked up anew at each use, and control leaves out what is hidden. A count of zero
 * therefore means that no Home tab is in sight, even if one is still in the page.
 */
const home = (shopper: Shopper) => shopper.control('Home', 'tab');

test('each tab leads to its page, and back leads home', async ({ shopper }) => {
  await shopper.open();
  await expect(home(shopper)).toHaveAttribute('aria-selected', 'true');
  // The order matters for the step back below: Categories must be the tab visited just before
  // Trolley.
  for (const name of ['Notifications', 'Categories', 'Trolley']) {
    await shopper.tap(name, 'tab');
    await expect(shopper.control(name, 'tab')).toHaveAttribute('aria-selected', 'true');
  }
  await expect(shopper.control('Trolley', 'heading')).toBeVisible();
  await shopper.page.goBack();
  await expect(shopper.control('Categories', 'tab')).toHaveAttribute('aria-selected', 'true');
  await shopper.tap('Home', 'tab');
  await expect(home(shopper)).toHaveAttribute('aria-selected', 'true');
  // A guest has no wishlists yet.
  await shopper.tap('Wishlist', 'tab');
  await expect(shopper.control('Sign in')).toBeVisible();
});

test('a shop in maintenance lets nobody in, nor do links', async ({ shopper }) => {
  // The switch itself is off. What bars the way is the list, which contains 1.0.0, the version
  // that the launch screen shows in other journeys.
  await configure(shopper, 'maintenanceMode', { MAINTENANCE_MODE_ENABLED: false, appVersions: ['2.3', '1.0.0'] });
  await shopper.open('/search/?text=tv');
  await shopper.sees('Application Maintenance');
  await expect(shopper.page.getByRole('tab')).toHaveCount(0);
});

test('a link at the start waits for the flags that say which page it leads to', async ({ shopper }) => {
  // The wait begins before the app is opened, since an answer that came earlier would be missed.
  // It is awaited inside the handler below.
  const signedIn = shopper.page.waitForResponse(/oauth\/token/);
  // Holds the flags back until the token has arrived and the launch screen is seen, so the app has
  // to wait with nothing but the flags outstanding.
  const answerLate = async (route: Route) => {
    await signedIn;
    await shopper.sees('Version: 1.0.0');
    await route.continue();
  };
  // One request is held; later ones for the flags go straight through.
  await shopper.page.route('**/remote-config', answerLate, { times: 1 });
  await shopper.open(`/p/${specialCode('onPromotion')}`);
  // Once the button is there the page has been chosen, so the missing dialog below is a result and
  // not just an early look.
  await expect(shopper.control(/^Add, R/)).toBeVisible();
  await expect(shopper.control('Product', 'dialog')).toHaveCount(0);
});

test('a message to the window does not open the start link again', async ({ shopper, page }) => {
  await shopper.open('/search/?text=tv');
  await shopper.tap('Back');
  await expect(home(shopper)).toBeVisible();
  // The listener is added before the message is posted. Listeners run in the order in which they
  // were added, so those that the app registered earlier have had the message once this promise
  // resolves.
  await page.evaluate(async () => {
    const heard = new Promise((resolve) => addEventListener('message', resolve));
    postMessage('answered');
    await heard;
  });
  // A step away and back shows that the history still leads home and not to the search of the
  // start link.
  await shopper.tap('Categories', 'tab');
  await page.goBack();
  await expect(home(shopper)).toHaveAttribute('aria-selected', 'true');
});

/**
 * Version 1.2.0 is above the 1.0.0 of the app, so it counts as an update. Without a message the
 * app falls back on a sentence of its own, which the journey of the required update looks for.
 */
const update = (type: string, message: string[] = []) => ({
  version: '1.2.0',
  type,
  message,
  uri: 'https://store.example',
});

test('an update can be put off, and the link that opened the app is followed then', async ({ shopper }) => {
  await configure(shopper, 'latestAppVersion', update('optional', ['Faster and safer.', 'More']));
  await shopper.open('/search/?text=tv');
  await shopper.sees('Update available', 'Faster and safer.');
  await expect(shopper.control('Yes, update')).toBeVisible();
  await expect(home(shopper)).toHaveCount(0);
  await shopper.tap('No');
  // The search page has a Back button, so seeing it means that the link was followed after the
  // refusal.
  await expect(shopper.control('Back').first()).toBeVisible();
  await shopper.tap('Home', 'tab');
  await expect(home(shopper)).toHaveAttribute('aria-selected', 'true');
});

test('a required update leaves no other way', async ({ shopper }) => {
  await configure(shopper, 'latestAppVersion', update('required'));
  await shopper.open();
  await shopper.sees('There is an update available. The app requires this update to continue working.');
  // Given a list, toHaveText also checks the number of elements: a second button, such as a
  // refusal, would fail here.
  await expect(shopper.page.getByRole('alertdialog').getByRole('button')).toHaveText(['Update']);
  await shopper.tap('Update');
  await shopper.seesNo('Update available');
  // The notice is gone after the tap, yet the app must still not open behind it.
  await expect(home(shopper)).toHaveCount(0);
});

test('a lost connection is told until it is back; an unavailable shop until a tap', async ({ shopper }) => {
  await shopper.open();
  await expect(home(shopper)).toBeVisible();
  await shopper.page.context().setOffline(true);
  const offline = shopper.text('No internet connection!');
  // A tap does not dismiss this message; it goes when the connection is back.
  await offline.click();
  await expect(offline).toBeVisible();
  await shopper.page.context().setOffline(false);
  await expect(offline).toHaveCount(0);

  shopper.shop.shop.trouble.fail(504, 1000);
  await shopper.open();
  const unavailable = shopper.text('504: Telvo services are currently unavailable');
  // Each later call shows it again.
  await expect(async () => {
    // The tap and the check are repeated as a pair. If another failing call brings the message
    // back, waiting longer would not help, but a new tap does; the short timeout leads to it
    // quickly.
    await unavailable.click();
    await expect(unavailable).toHaveCount(0, { timeout: 500 });
  }).toPass();
});

test('the launch screen stays until the shop answers', async ({ shopper }) => {
  // The failures concern the token request alone. Nothing is tapped afterwards, so the app has to
  // ask again by itself.
  shopper.shop.shop.trouble.fail(503, 2, '/oauth/token');
  await shopper.open();
  await shopper.sees('Version: 1.0.0');
  await expect(home(shopper)).toBeVisible();
});

test('a guest signs in on the way to the page of a link, and gets there once', async ({ shopper }) => {
  await shopper.open('/my-account/order');
  await shopper.tap('Sign in');
  await shopper.fill(/email/i, 'shopper@telvo.example');
  await shopper.tap('Continue');
  await shopper.fill(/password/i, TEST_PASSWORD);
  await shopper.tap('Sign in');
  await shopper.sees('My Orders');
  // One step back must reach home. A sign-in page or a second copy of the orders left in the
  // history would show up here.
  await shopper.tap('Back');
  await expect(home(shopper)).toBeVisible();
});

test('the side menu is pulled out at the edge, and leads on', async ({ shopper }) => {
  const { page } = shopper;
  await shopper.open('/search/?text=tv');
  await expect(shopper.control('Back').first()).toBeVisible();
  const trolley = shopper.control('Trolley', 'link');
  // The edge can be gripped as soon as the menu's code is there.
  const pullOut = () =>
    expect(async () => {
      // The press starts 5 pixels from the left edge and moves on in small steps, as a finger
      // would. A press made too early moves nothing, so the whole gesture is repeated.
      await page.mouse.move(5, 400);
      await page.mouse.down();
      await page.mouse.move(60, 400, { steps: 4 });
      await page.mouse.move(220, 400, { steps: 6 });
      await page.mouse.up();
      // Something beside the screen still counts as visible, hence the question whether it is in
      // the viewport.
      await expect(trolley).toBeInViewport({ timeout: 1000 });
    }).toPass();
  await pullOut();
  await shopper.drag(trolley, -140);
  await expect(trolley).toHaveCount(0);
  // The drag began on the link itself, and letting go must not count as a tap on it.
  await expect(shopper.control('Trolley', 'heading')).toHaveCount(0);
  await pullOut();
  await trolley.click();
  await expect(shopper.control('Trolley', 'heading')).toBeVisible();
  await expect(trolley).toHaveCount(0);
});

test('a drawer hides the menu below, and closes beside it, by the back key and when pulled off the screen', async ({
  shopper,
}) => {
  await shopper.open();
  const drawer = shopper.control('Add to trolley', 'dialog');
  // It is clicked at a point near its top further on, because its centre, where a click goes by
  // default, may lie under the drawer.
  const beside = shopper.control('Close the sheet');
  // These are functions, so nothing is closed until the loop calls them, one for each opening of
  // the drawer.
  const ways = [
    () => beside.click({ position: { x: 200, y: 100 } }),
    () => shopper.page.goBack(),
    () => shopper.drag(drawer.getByRole('heading').first(), 0, 900),
  ];
  for (const close of ways) {
    await expect(home(shopper)).toBeVisible();
    await shopper.tap(/^Add to trolley: /);
    await expect(drawer).toBeVisible();
    await expect(home(shopper)).toHaveCount(0);
    await close();
    await expect(drawer).toHaveCount(0);
  }
  // The loop checks the menu at the start of a pass, which leaves the last way of closing to be
  // checked here.
  await expect(home(shopper)).toBeVisible();
});

test('while a drawer slides up, a finger reaches nothing in it, beside it or below', async ({ shopper, page }) => {
  await shopper.open();
  const add = shopper.control(/^Add to trolley: /).first();
  await expect(add).toBeVisible();
  // In the very moment in which it opens: on a busy machine the next one may be late.
  const reached = page.evaluate(
    () =>
      new Promise((tell) => {
        // The evaluation is not awaited until after the click, so the observer is already watching
        // when the drawer enters the page.
        new MutationObserver((_changes, observer) => {
          if (!document.querySelector('[role=dialog][aria-modal=true]')) return;
          observer.disconnect();
          // One point near the top, one halfway and one near the bottom: in a window 800 high,
          // 100, 400 and 770.
          const places = [100, innerHeight / 2, innerHeight - 30];
          // The result is null where neither the element hit nor one around it can be pressed. A
          // control that was reached would arrive as something else and fail the comparison.
          tell(places.map((y) => document.elementFromPoint(200, y)?.closest('[role=button], [role=link], [role=tab]')));
        }).observe(document.body, { childList: true, subtree: true });
      }),
  );
  await add.click();
  expect(await reached).toEqual([null, null, null]);
  await shopper.tap(/^Add to trolley, R/);
  await shopper.sees('Added to trolley');
});

test('the second press of a double tap reaches nothing that the first one brought up or uncovered', async ({
  shopper,
  page,
}) => {
  const doubleTap = async (control: Locator) => {
    // A trial waits until the control can be clicked, without clicking. The raw taps below do no
    // waiting of their own.
    await control.click({ trial: true });
    // The place is measured once, before the first tap. The second one lands on the same spot even
    // if the control has moved or gone, which is the point of the journey.
    const { x, y, width, height } = (await control.boundingBox())!;
    const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2);
    await tap();
    await tap();
  };
  // Each next step is only there if the second press led nowhere.
  await shopper.open('/c/GCC');
  await doubleTap(shopper.control('Menu'));
  await shopper.tap('Close menu');
  await shopper.open('/search/all?text=braai');
  await shopper.tap('Filter');
  await doubleTap(shopper.control('Cancel'));
  await shopper.tap('Filter');
  await doubleTap(shopper.control(/^Apply \(/));
  await shopper.tap('Sort');
  await doubleTap(shopper.control('Price (lowest first)', 'radio'));
  await expect(shopper.control('Sort')).toBeVisible();
});

test('without animations too, a press above a drawer brings back the menu', async ({ shopper, page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await shopper.open();
  await shopper.tap(/^Add to trolley: /);
  await shopper.control('Close the sheet').click({ position: { x: 200, y: 100 } });
  await expect(home(shopper)).toBeVisible();
});

test('testers open the developer menu, which shows no secret', async ({ shopper }) => {
  await shopper.getTestBuild();
  await shopper.open();
  // Sign in may be a link or a button here. The press is held for 900 milliseconds, since a long
  // press and not a tap brings up the developer menu.
  await shopper.control('Sign in', 'link').or(shopper.control('Sign in')).first().click({ delay: 900 });
  await shopper.text('Developer Menu (Tap to open)').click();
  await shopper.tap('Remote Config');
  await shopper.sees(/"secret":"\*\*\*"/);
  await shopper.tap('CCP Url');
  await shopper.page.getByPlaceholder('Enter CCP Url').fill('https://shop.example/nothing');
  await shopper.tap('Submit');
  await shopper.sees(/^Need Valid CCP URL/);
});
