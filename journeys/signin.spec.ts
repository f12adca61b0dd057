/*
 * Takes shoppers through signing in, registering, resetting a password, changing details and
 * signing out, including failures and second tabs. The helpers on top walk the common steps and
 * leave off where the journeys differ, so some end without checking the outcome. Journeys act on
 * both sides: through the page as a shopper, and directly on the shop to set flags, read PINs,
 * make requests fail or end a session. Tabs of one browser context share their stored records, on
 * which the journeys with two tabs rely. What is set on the shop or in the browser for the start
 * must come before the app is opened.
 */
import type { Route } from '@playwright/test';
import { accountsSlice, accountWithEmail } from '../shop/accounts';
import { expect, Shopper, test } from './support';

/**
 * Opens the accounts that the shop already has, and is what a new customer chooses as well.
 */
const PASSWORD = 'Telvo-2026';

/**
 * Stops at the page that offers the choice between signing in and registering. The link on the
 * home page and the button here bear the same words, so callers tap Sign in once more, as a
 * button.
 */
async function openSignIn(shopper: Shopper) {
  await shopper.open();
  await shopper.tap('Sign in', 'link');
  await shopper.sees('Let’s sign into Telvo Online');
}

/**
 * Does not look at what follows, so that it serves addresses that are refused as well as those
 * that lead on to the password.
 */
async function enterEmail(shopper: Shopper, email: string) {
  await shopper.fill('Email', email);
  await shopper.tap('Continue');
}

/**
 * Needs an address that was accepted just before. The outcome is left to the caller, who may be
 * trying a wrong password.
 */
async function enterPassword(shopper: Shopper, password: string) {
  // The field is there before its step, whose coming would take the focus from it.
  await shopper.sees('Your registered email address');
  // Typed, since a password that comes at once has a way of its own.
  await shopper.page.getByLabel('Password', { exact: true }).filter({ visible: true }).pressSequentially(password);
  await shopper.tap('Sign in');
}

/**
 * Starts from a page with the sign-in link, and returns once the Profile link proves that the
 * session is there.
 */
async function signIn(shopper: Shopper, email: string, password = PASSWORD) {
  await shopper.tap('Sign in', 'link');
  await shopper.enterAccount(email, password);
  await expect(shopper.control('Profile', 'link')).toBeVisible();
}

/**
 * Goes straight through the profile, so it suits an account that is not asked about an incomplete
 * order first.
 */
async function signOut(shopper: Shopper) {
  await shopper.tap('Profile', 'link');
  await shopper.tap('Sign out');
  await expect(shopper.control('Sign in', 'link')).toBeVisible();
}

/** What the shopper would read in the last SMS or e-mail. */
function lastPin({ shop }: Shopper): string {
  // Reads the shop's own table of PINs, whose first row is taken as the latest. It looks once and
  // does not wait, so a PIN must have been issued before.
  const pins = shop.shop.testers.describe().find(({ name }) => name === 'pins');
  return (pins?.tables[0]?.rows[0] as { pin: string }).pin;
}

async function fillPin(shopper: Shopper) {
  // This wait is needed: the words about sending show that the shop has answered, and hence that
  // the PIN about to be read is the new one.
  await shopper.sees(/sent to|mobile number|e-mail address/);
  await shopper.fill('OTP', lastPin(shopper));
}

/** Everything that registration asks for. */
async function fillRegistration(shopper: Shopper, email: string, mobile: string) {
  // This tap opens the form. The button that sends it has the same name and is left to the
  // callers, so they can first check or change a field.
  await shopper.tap('Create profile');
  await shopper.tap('Choose a title');
  await shopper.tap('Dr.', 'option');
  await shopper.fill('*Name', 'Zanele');
  await shopper.fill('*Surname', "O'Neil-Müller");
  await shopper.fill('*Email', email);
  await shopper.fill('*Mobile Number', mobile);
  // Digits alone are typed; the profile later shows them as 1990/04/17.
  await shopper.fill(/Date of Birth/, '19900417');
  await shopper.fill('*Password', PASSWORD);
  // The confirmation is still empty here, which already counts as a difference.
  await shopper.sees('Password does not match');
  await shopper.fill('*Confirm password', PASSWORD);
}

test('a shopper signs in, after mistakes that are explained', async ({ shopper }) => {
  await openSignIn(shopper);
  await shopper.tap('Sign in');
  await shopper.fill('Email', 'shopper@');
  // Leaving the field is what brings up the message about the address.
  await shopper.page.keyboard.press('Tab');
  await shopper.sees('Invalid e-mail provided, please enter a valid e-mail address.');
  await enterEmail(shopper, 'nobody@telvo.example');
  await shopper.sees('No account found with the email address you entered.');
  // The capital is deliberate: the account is kept in small letters and must be found all the
  // same.
  await enterEmail(shopper, 'Shopper@telvo.example');
  await enterPassword(shopper, 'wrong-password');
  await shopper.sees('Incorrect email address or password');
  // Back leads a step back, with the address still there.
  await shopper.page.goBack();
  await shopper.tap('Continue');
  await enterPassword(shopper, PASSWORD);
  await expect(shopper.control('Profile', 'link')).toBeVisible();
});

test('a password manager that fills in both fields signs in at once', async ({ shopper }) => {
  await openSignIn(shopper);
  await shopper.tap('Sign in');
  await shopper.fill('Email', 'shopper@telvo.example');
  // The field is not yet on view at this step, so it is found by its attribute and filled by
  // force. The value comes in one go and no button is tapped afterwards; the app has to sign in by
  // itself.
  await shopper.page.locator('input[autocomplete="current-password"]').fill(PASSWORD, { force: true });
  await expect(shopper.control('Profile', 'link')).toBeVisible();
});

test('a new customer registers and is signed in', async ({ shopper }) => {
  shopper.shop.shop.testers.turn('remoteConfig', { isTitleAndDobChangesEnabled: false });
  await openSignIn(shopper);
  // The address belongs to an existing account. The message comes before the form is sent, so the
  // address is checked while the form is being filled in.
  await fillRegistration(shopper, 'shopper@telvo.example', '+27 74 123 4567');
  await shopper.sees('An account with this email address already exists');
  // Replacing the address is enough; the other fields keep what was entered.
  await shopper.fill('*Email', 'Zanele+shop@telvo.example');
  await shopper.tap('Create profile');
  // Both pages are gone.
  await shopper.tap('Profile', 'link');
  await shopper.sees('Zanele', "O'Neil-Müller");
  await shopper.tap('Personal details');
  // The number was entered as +27 74 123 4567. The country code gives way to a zero and the spaces
  // go, which leaves 0741234567.
  await expect(shopper.page.getByLabel('*Mobile')).toHaveValue('0741234567');
  await expect(shopper.page.getByLabel('Date of Birth')).toHaveValue('1990/04/17');
});

test('a new customer takes over a store card that was found', async ({ shopper }) => {
  shopper.shop.shop.testers.turn('remoteConfig', { isTitleAndDobChangesEnabled: false });
  await openSignIn(shopper);
  await fillRegistration(shopper, 'zanele@telvo.example', '0730000001');
  await shopper.tap('Create profile');
  await shopper.sees('Your card has been found', 'This card cannot be linked as it is blocked.');
  // Of the cards found, the blocked one cannot be linked; the usable one is chosen beforehand, so
  // Continue can be tapped at once.
  await expect(shopper.control(/Lerato/, 'radio')).toBeChecked();
  await shopper.tap('Continue');
  await fillPin(shopper);
  await shopper.tap('Verify');
  await shopper.tap('Profile', 'link');
  await shopper.sees('20000003');
});

test('a one-time PIN signs in', async ({ shopper }) => {
  await openSignIn(shopper);
  await shopper.tap('Sign in');
  await shopper.fill('Email', 'second@telvo.example');
  await shopper.tap('Sign in with OTP');
  // The number is masked down to its last four digits. The countdown may stand anywhere from 1:20
  // to 1:39, which leaves a slow machine some room.
  await shopper.sees(/mobile number \(\*{6}0002\)/, /OTP expires in \(1:[23]\d\)/);
  await shopper.fill('OTP', '1');
  await shopper.tap('Sign in');
  await shopper.sees('Incorrect OTP provided');
  // An emptied field has a message of its own, different from that for a wrong PIN.
  await shopper.fill('OTP', '');
  await shopper.sees('Please enter OTP to proceed.');
  await fillPin(shopper);
  // Without a token nobody is signed in, whatever the reply says.
  await shopper.page.route(/validateloginOTP/, (route) => route.fulfill({ json: { status: 'Success' } }), { times: 1 });
  await shopper.tap('Sign in');
  // The false reply was given once and the shop did not see that request, so the same PIN is still
  // unused when it is sent again.
  await shopper.tap('Try again');
  await expect(shopper.control('Profile', 'link')).toBeVisible();
});

// The journey runs twice with the same steps and words; just the flag differs, true for the
// current version and false for the older one.
for (const version of ['current', 'older']) {
  test(`a forgotten password gives way to a new one, ${version} version`, async ({ shopper }) => {
    const newPassword = 'Braai-day-7';
    shopper.shop.shop.testers.turn('remoteConfig', { isOTPFlowForLinkCardEnabled: version === 'current' });
    await openSignIn(shopper);
    await shopper.tap('Sign in');
    await enterEmail(shopper, 'second@telvo.example');
    await shopper.tap('Forgot Password');
    await shopper.tap('Email', 'radio');
    await shopper.tap('Send OTP');
    // The first three letters of the address stay readable, the rest before the at sign is masked.
    await shopper.sees(/sec\*{3}@telvo.example/);
    await shopper.fill('OTP', '1');
    await shopper.tap('Verify');
    await shopper.sees('Incorrect OTP Provided.');
    // Entering and leaving the field without a change must not wipe out the message about the
    // wrong PIN.
    await shopper.page.getByLabel('OTP', { exact: true }).focus();
    await shopper.page.keyboard.press('Tab');
    await shopper.sees('Incorrect OTP Provided.');
    await fillPin(shopper);
    await shopper.tap('Verify');
    await shopper.fill('New password', newPassword);
    // Enter in the first field moves on to the second and does not send a half-filled form.
    await shopper.page.keyboard.press('Enter');
    await expect(shopper.page.getByLabel('Confirm new password')).toBeFocused();
    await shopper.fill('Confirm new password', newPassword);
    await shopper.tap('Reset password');
    await shopper.sees('Hooray!');
    await shopper.tap('Continue');
    // A reset also signs the shopper in, so a sign-out is needed before the two passwords can be
    // tried.
    await signOut(shopper);

    await shopper.tap('Sign in', 'link');
    await shopper.tap('Sign in');
    await enterEmail(shopper, 'second@telvo.example');
    // The old password must have stopped working; without this check a reset that merely added a
    // second one would pass.
    await enterPassword(shopper, PASSWORD);
    await shopper.sees('Incorrect email address or password');
    await shopper.fill('Password', newPassword);
    await shopper.tap('Sign in');
    await expect(shopper.control('Profile', 'link')).toBeVisible();
  });
}

test('a phone’s clock stands on the colour of the bar, its foot on that of the page', async ({ shopper, page }) => {
  // The insets of a phone's screen can be set through the browser's debugging protocol, which
  // Playwright offers for Chromium alone.
  const phone = await page.context().newCDPSession(page);
  await phone.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 47, bottom: 34 } });
  // Samples a point 20 pixels from the top and one 20 from the bottom. Both lie inside the insets
  // of 47 and 34, where the phone draws its clock and its foot.
  const strips = () =>
    page.evaluate(() =>
      [20, innerHeight - 20].map((y) => {
        // The layers come topmost first. Fully transparent ones are passed over, so the first that
        // is left gives the colour that shows: a transparent layer over a white one gives white.
        const colours = document.elementsFromPoint(100, y).map((layer) => getComputedStyle(layer).backgroundColor);
        return colours.find((colour) => colour !== 'rgba(0, 0, 0, 0)');
      }),
    );
  await openSignIn(shopper);
  await shopper.tap('Sign in');
  await enterEmail(shopper, 'second@telvo.example');
  await shopper.tap('Forgot Password');
  // Polled, since the colours change while one page gives way to the other. Here the bar is black
  // above a white page; on the sign-in page both ends are white.
  await expect.poll(strips).toEqual(['rgb(0, 0, 0)', 'rgb(255, 255, 255)']);
  await page.goBack();
  await expect.poll(strips).toEqual(['rgb(255, 255, 255)', 'rgb(255, 255, 255)']);
});

test('what a guest began goes on after signing in', async ({ shopper }) => {
  await shopper.open();
  const heart = shopper.control(/^Add to wishlist: /).first();
  // The name is taken from the label, so that the check at the end is about this very product and
  // not about whichever stands first by then.
  const product = (await heart.getAttribute('aria-label'))!.replace('Add to wishlist: ', '');
  await heart.click();
  await shopper.tap('Sign in');
  await shopper.fill('Email', 'second@telvo.example');
  await shopper.tap('Sign in with OTP');
  await fillPin(shopper);
  await shopper.page.keyboard.press('Enter');
  await expect(shopper.control(`Remove from wishlist: ${product}`).first()).toBeVisible();
});

// The clocks of these places are now 24 hours apart. A day handled as a moment can slip: midnight
// UTC at the start of 5 December 1985 was still 14:00 on 4 December in Honolulu.
for (const timezoneId of ['Pacific/Kiritimati', 'Pacific/Honolulu']) {
  test.describe(timezoneId, () => {
    test.use({ timezoneId });
    test('a day of birth stays that day', async ({ shopper }) => {
      await shopper.open();
      await signIn(shopper, 'second@telvo.example');
      await shopper.tap('Profile', 'link');
      await shopper.tap('Personal details');
      await shopper.tap('Date of Birth, 1988/04/17');
      // The browser's date field takes a value with dashes, while the app shows the same day with
      // slashes.
      await shopper.page.locator('input[type=date]').fill('1985-12-05');
      await shopper.tap('OK');
      await shopper.tap('Save & exit');
      // Opened again to read what was saved, not what the form still held.
      await shopper.tap('Personal details');
      await expect(shopper.control('Date of Birth, 1985/12/05')).toBeVisible();
    });
  });
}

test('details are changed, and not before they are known', async ({ shopper }) => {
  const { trouble } = shopper.shop.shop;
  await shopper.open();
  await signIn(shopper, 'second@telvo.example');
  // A profile that fails to load is asked for again, and nobody is signed out for it.
  trouble.fail(400, 2, '/users/current?');
  await shopper.tap('Profile', 'link');
  await shopper.sees('Pieter');
  // This time the failure meets the form, which offers another try and does not let the shopper
  // edit details that have not loaded.
  trouble.fail(400, 1, '/users/current?');
  await shopper.tap('Personal details');
  await shopper.tap('Try again');
  await shopper.fill('*Name', 'Petrus');
  trouble.fail(400, 1, '/users/current?');
  await shopper.tap('Save & exit');
  await shopper.sees('We could not save your details.');
  // The second try sends what was typed before; the name is not entered again.
  await shopper.tap('Try again');
  await shopper.sees('Petrus');
});

test('an answer that comes late closes its own page; a sign-out in another tab, whatever shows an address', async ({
  shopper,
}) => {
  const { page } = shopper;
  await shopper.isSignedIn('second@telvo.example');
  await shopper.open();
  await shopper.tap('Profile', 'link');
  await shopper.tap('Personal details');
  await shopper.fill('*Name', 'Petrus');
  // The resolving function itself serves as the handler, so the promise yields the held request.
  // It stays unanswered until the journey continues it, which leaves time to move to another page.
  const saving = new Promise<Route>((held) => void page.route('**/users/current?*', held, { times: 1 }));
  await shopper.tap('Save & exit');
  const request = await saving;
  await shopper.tap('My addresses', 'tab');
  await shopper.tap('Edit Home');
  // The wait for the answer starts before the request is let go, or a quick answer could be
  // missed.
  await Promise.all([page.waitForResponse(/users\/current\?/), request.continue()]);
  // The late answer belongs to the page with the details. If it closed whatever is on top, this
  // address form would be gone.
  await expect(page.getByLabel('Street Address')).toHaveValue('61 Church Street');

  // A page of the same context shares local storage with the first, so it starts out signed in
  // without a step of its own.
  const otherTab = new Shopper(await page.context().newPage(), shopper.shop);
  await otherTab.open();
  await otherTab.tap('Profile', 'link');
  await otherTab.sees('Petrus');
  await otherTab.tap('Sign out');
  // Nothing was done in the first tab; it has to notice the sign-out by itself.
  await shopper.sees('Let’s sign into Telvo Online');
  await expect(page.getByLabel('Street Address')).toHaveCount(0);
});

test('a session that the shop ends leaves the profile to who signs in next', async ({ shopper }) => {
  const { access, state } = shopper.shop.shop;
  await shopper.isSignedIn();
  await shopper.open();
  await shopper.tap('Profile', 'link');
  await shopper.tap('No thanks');
  await shopper.tap('Personal details');
  await expect(shopper.page.getByLabel('*Name')).toHaveValue('Thandi');
  // This ends the session at the shop alone. The page does not learn of it until its next request,
  // so the details are checked as loaded before.
  access.revoke(accountWithEmail(state.of(accountsSlice), 'shopper@telvo.example')!);
  await shopper.tap('Cancel');
  await shopper.sees('Let’s sign into Telvo Online');
  // Asked of the whole page without the filter for visible things, so a hidden screen that still
  // held the name would count too.
  await expect(shopper.page.getByText('Thandi')).toHaveCount(0);
  await shopper.enterAccount('second@telvo.example', PASSWORD);
  await shopper.sees('Pieter', '10000002');
  await shopper.seesNo(/My current order/);
});

test('a tab whose session ends goes on with the shopper of another tab, and with nothing of its own', async ({
  shopper,
}) => {
  const { access, state } = shopper.shop.shop;
  // Both tabs are opened before either signs in, so they begin as guests and can hold sessions of
  // different shoppers.
  const otherTab = new Shopper(await shopper.page.context().newPage(), shopper.shop);
  await shopper.open();
  await otherTab.open();
  await signIn(shopper, 'second@telvo.example');
  await signIn(otherTab, 'shopper@telvo.example');
  // The second tab signed in last, so its shopper is the one in the shared record. Ending the
  // first tab's session makes that tab fall back on it.
  access.revoke(accountWithEmail(state.of(accountsSlice), 'second@telvo.example')!);
  await shopper.tap('Profile', 'link');
  await shopper.sees('Thandi', '10000001');
  await shopper.seesNo('Pieter');
});

test('who could not be signed out is told', async ({ shopper }) => {
  const { trouble } = shopper.shop.shop;
  await shopper.isSignedIn();
  await shopper.open('/');
  await shopper.tap('Profile', 'link');
  await shopper.tap('No thanks');
  // The token request keeps failing, so the sign-out cannot be completed. The profile has to stay
  // on view, as the shopper is still signed in.
  trouble.fail(400, 9, '/oauth/token');
  await shopper.tap('Sign out');
  await shopper.sees('We could not sign you out.', 'Thandi');
  trouble.heal();
  await shopper.tap('Try again');
  await expect(shopper.control('Sign in', 'link')).toBeVisible();
});

test('who signs out leaves nothing for the next one', async ({ shopper }) => {
  await shopper.open();
  await signIn(shopper, 'shopper@telvo.example');
  // The steps up to the profile leave traces on purpose: a trolley, a wishlist and an order in
  // progress, which must not reach the next shopper.
  await shopper.tap(/^Add to trolley: /);
  await shopper.tap(/^Add to trolley, R/);
  await shopper.tap(/^Add to wishlist: /);
  await expect(shopper.control(/^Remove from wishlist: /).first()).toBeVisible();
  await shopper.tap('Profile', 'link');
  await shopper.sees('Incomplete order');
  await shopper.tap('No thanks');
  await shopper.sees('Thandi', '10000001', /My current order/);
  await shopper.tap('Sign out');
  await expect(shopper.control('Sign in', 'link')).toBeVisible();
  // The whole storage becomes one string, so a name, an address or a customer number is found
  // whatever record it is in.
  const records = await shopper.page.evaluate(() => JSON.stringify(localStorage));
  expect(records).not.toMatch(/Thandi|shopper@|10000001/);

  // The page is not loaded anew in between, so what the app holds in memory is tested along with
  // what it stores.
  await signIn(shopper, 'second@telvo.example');
  // An empty heart must be there first; with no products loaded yet, the count of zero below would
  // prove nothing.
  await expect(shopper.control(/^Add to wishlist: /).first()).toBeVisible();
  await expect(shopper.control(/^Remove from wishlist: /)).toHaveCount(0);
  await shopper.tap('Trolley', 'tab');
  await shopper.sees(/trolley is empty/i);
  await shopper.tap('Back');
  await shopper.tap('Profile', 'link');
  await shopper.sees('Pieter', '10000002');
  await shopper.seesNo(/Thandi|10000001|My current order/);
  await shopper.tap('My Addresses');
  await shopper.sees(/Claremont/);
  await shopper.seesNo(/Sandton/);
});
