import type { Route } from '@playwright/test';
import { TEST_PASSWORD } from '../shop/accounts';
import { expect, type Shopper, test } from './support';

const bar = (shopper: Shopper, address: RegExp | string) => shopper.control(address).first();
const tiles = (shopper: Shopper) => shopper.control(/, R \d/, 'link');
const firstPrices = (shopper: Shopper) =>
  tiles(shopper).evaluateAll((found) => found.slice(0, 3).map((tile) => tile.getAttribute('aria-label')));

async function fillAddress(shopper: Shopper, fields: Record<string, string>) {
  for (const [label, value] of Object.entries(fields)) await shopper.fill(label, value);
}

async function findAddress(shopper: Shopper) {
  await shopper.tap('Search for address');
  await shopper.page.getByPlaceholder('Search for address').fill(' 5 church street glen ');
  await shopper.tap(/^5 Church Street, Glenwood/);
  await expect(shopper.page.getByLabel('My Suburb')).toHaveValue('Glenwood');
  await shopper.fill('Address Name', 'Home');
}

/** The phone has no room for the next address. */
const fillUpStorage = (shopper: Shopper) =>
  shopper.page.evaluate(() => {
    const { setItem } = Storage.prototype;
    Storage.prototype.setItem = function (key, value) {
      if (!key.includes('onboarding.address')) return setItem.call(this, key, value);
      Storage.prototype.setItem = setItem;
      throw new Error('No room left');
    };
  });

const loseLocationService = (shopper: Shopper) =>
  shopper.page.addInitScript(() => void Reflect.deleteProperty(Navigator.prototype, 'geolocation'));

const leaveQuestionOpen = (shopper: Shopper) =>
  shopper.page.addInitScript(() => {
    Geolocation.prototype.getCurrentPosition = () => undefined;
  });

// Whatever fails on these ways is caught.
test.afterEach(async ({ page }) => expect(await page.pageErrors()).toEqual([]));

test.describe('on the first start', () => {
  test.beforeEach(({ shopper }) => shopper.getNewPhone());

  test('the phone tells where the shopper is, and the shopper is asked whether that is right', async ({ shopper }) => {
    await shopper.standIn(-33.915, 18.388);
    await shopper.open();
    await shopper.sees(/Welcome to Telvo/);
    await shopper.tap('Continue');
    await shopper.sees('Add your location');
    await shopper.tap('Use location');
    await expect(shopper.control('Get notifications')).toBeVisible();
    await shopper.page.goBack();
    await expect(shopper.control('Use location')).toBeEnabled();
    await shopper.tap('Use location');
    // The tip stays for 3 s only, so the page itself looks out for it.
    const tip = shopper.page.waitForFunction(() =>
      [...document.querySelectorAll('[dir=auto]')].some(
        (text) => text.textContent === 'Is this your address?' && !text.closest('[aria-hidden=true]'),
      ),
    );
    await Promise.all([tip, shopper.tap('Get notifications')]);
    await expect(bar(shopper, /Sea Point, Cape Town, 8005, Change$/)).toBeVisible();
    await expect(tiles(shopper).first()).toBeVisible();
    await expect(shopper.page.locator('[aria-hidden=true]', { hasText: 'Is this your address?' })).toHaveCount(1);

    // At the next start the app opens without an answer to where the phone is: after 5 s, where the request has 120.
    await shopper.page.route('**/detectMyLocation**', () => undefined);
    await shopper.page.reload();
    await expect(tiles(shopper).first()).toBeVisible({ timeout: 30_000 });
  });

  test('without a position the shopper enters the address', async ({ shopper }) => {
    await shopper.page.context().setGeolocation(null);
    await shopper.open();
    await shopper.tap('Continue');
    // Refused at first, then allowed on a phone that finds no position.
    await shopper.tap('Use location');
    await shopper.tap('Not now');
    await shopper.page.context().grantPermissions(['geolocation']);
    await shopper.tap('Use location');
    await shopper.sees('An error occurred');

    await shopper.tap('Enter address manually');
    await expect(shopper.control('Save and continue')).toBeDisabled();
    await findAddress(shopper);
    await fillUpStorage(shopper);
    await shopper.tap('Save and continue');
    await shopper.sees('An error occurred', /Get order and/);
    await shopper.seesNo('Saving address');
    await shopper.page.goBack();
    await shopper.tap('Enter address manually');
    await findAddress(shopper);
    await shopper.tap('Save and continue');
    await shopper.seesNo('Saving address');
    await shopper.tap('Maybe later');

    await shopper.tap('5 Church Street, Glenwood, Durban, 4001, Change');
    await shopper.sees('Your Location');
    await fillAddress(shopper, {
      'Street Address': '27 Main Road',
      'My Suburb': 'Sea Point',
      'City/Town': 'Cape Town',
    });
    await shopper.fill('Postal code', '8005');
    const before = await firstPrices(shopper);
    await shopper.tap('Save and continue');
    await expect(bar(shopper, '27 Main Road, Sea Point, Cape Town, 8005, Change')).toBeVisible();
    await expect.poll(() => firstPrices(shopper)).not.toEqual(before);
  });

  test('a phone without a location service says so', async ({ shopper }) => {
    await loseLocationService(shopper);
    await shopper.open();
    await shopper.tap('Continue');
    await shopper.tap('Use location');
    await shopper.sees('An error occurred');
    await expect(shopper.control('Use location')).toBeEnabled();
  });

  // Without a position the network knows the suburb.
  for (const [location, prepare, address] of [
    ['granted', (shopper: Shopper) => shopper.standIn(-33.915, 18.388), /Sea Point, Cape Town, 8005/],
    ['refused', () => undefined, /Rosebank, Johannesburg, 2196/],
    ['missing', loseLocationService, /Rosebank, Johannesburg, 2196/],
    ['left open', leaveQuestionOpen, /Rosebank, Johannesburg, 2196/],
  ] as const) {
    test(`the short first run asks nothing but what the phone asks: location ${location}`, async ({ shopper }) => {
      await shopper.shop.inject({
        method: 'POST',
        url: '/testers/api/remoteConfig/set',
        payload: { key: 'isNewOnboardingEnabled', value: 'true' },
      });
      await prepare(shopper);
      await shopper.open();
      await expect(bar(shopper, address)).toBeVisible({ timeout: 30_000 });
      await expect(tiles(shopper).first()).toBeVisible();
      const log = () => JSON.stringify(shopper.shop.shop.outside.records('log'));
      await expect.poll(log).toContain('Location Permission');
    });
  }

  test('the short first run ends though the phone can not be registered for notifications', async ({ shopper }) => {
    shopper.shop.shop.testers.act('remoteConfig', 'set', { key: 'isNewOnboardingEnabled', value: 'true' });
    await shopper.page.context().grantPermissions(['notifications']);
    await shopper.page.route(/\/documents$/, () => undefined);
    await shopper.open();
    await expect(tiles(shopper).first()).toBeVisible({ timeout: 30_000 });
  });
});

test('a shopper sends the trolley elsewhere, and adds, changes and removes addresses', async ({ shopper }) => {
  await shopper.open();
  await shopper.tap('Sign in', 'link');
  await shopper.enterAccount('shopper@telvo.example', TEST_PASSWORD);

  await shopper.tap('14 Main Road, Rivonia, Sandton, 2128, Change');
  const before = await firstPrices(shopper);
  await shopper.tap(/^Holiday flat/);
  await expect(bar(shopper, /Sea Point, Cape Town, 8005, Change$/)).toBeVisible();
  await expect.poll(() => firstPrices(shopper)).not.toEqual(before);

  await shopper.tap(/Change$/);
  await shopper.tap('Add a new address');
  await fillAddress(shopper, { 'Address Name': 'Office', 'Street Address': 'PO Box 1', 'My Suburb': 'Westdene' });
  await fillAddress(shopper, { 'City/Town': 'Bloemfontein', 'Postal code': '9301' });
  await shopper.fill('Delivery instructions', 'Ring twice');
  await shopper.page.keyboard.press('Enter');
  await expect(shopper.page.getByLabel('Delivery instructions')).toHaveValue('Ring twice');
  await shopper.tap('Add address');
  await shopper.sees('We cannot deliver to a post box.');
  await shopper.tap('OK');
  await shopper.fill('Street Address', '9 Main Road');
  await shopper.tap('Add address');
  await shopper.sees('Address added');
  await expect(shopper.control('Add address')).toBeDisabled();

  // Back on the page before, whose trolley now goes there.
  await shopper.tap('9 Main Road, Westdene, Bloemfontein, 9301, Change');
  await shopper.tap('Edit Office');
  await shopper.fill('Address Name', 'Workshop');
  await shopper.tap('Edit address');
  await shopper.sees('Address edited');

  await shopper.tap('9 Main Road, Westdene, Bloemfontein, 9301, Change');
  await expect(shopper.control(/^Workshop/)).toBeVisible();
  await expect(shopper.control('Delete Workshop')).toHaveCount(0);
  await shopper.tap('Delete Parents');
  await shopper.tap('Delete');
  await expect(shopper.control(/^Parents/)).toHaveCount(0);
  shopper.shop.shop.trouble.fail(500, 1, '/addresses/');
  await shopper.drag(shopper.text('Holiday flat').first(), -300);
  await shopper.sees('Error while deleting address');
  await shopper.tap('Cancel');
  await expect(shopper.control(/^Holiday flat/)).toBeVisible();
});

test('an address that is tapped at once is the one that the shop delivers to', async ({ shopper }) => {
  await shopper.isSignedIn();
  await shopper.open();
  await shopper.tap(/Change$/);
  await shopper.tap(/^Parents/);
  await shopper.seesNo('My Address');
  await shopper.page.reload();
  await expect(bar(shopper, /Glenwood, Durban, 4001, Change$/)).toBeVisible();
});

test('a first address that the phone or the shop does not take is not lost in silence', async ({ shopper }) => {
  const enter = async (street: string) => {
    await shopper.tap(/Add an address$/);
    await findAddress(shopper);
    await shopper.fill('Street Address', street);
    await shopper.tap('Save and continue');
    await shopper.sees('An error occurred');
    await shopper.seesNo('An error occurred');
  };
  await shopper.isSignedIn('staff@telvo.example');
  await shopper.open();
  await fillUpStorage(shopper);
  await enter('5 Church Street');
  await enter('PO Box 1');
});

test('the saved addresses follow the shop, five more at each end', async ({ shopper }) => {
  const { page } = shopper;
  await shopper.isSignedIn('second@telvo.example');
  await shopper.open();
  await expect(bar(shopper, /Claremont/)).toBeVisible();
  // Added on another phone.
  const place = { streetAddress: '9 Main Road', suburb: 'Westdene', city: 'Bloemfontein', suburbPostcode: '9301' };
  for (let flat = 2; flat <= 7; flat += 1) {
    shopper.shop.shop.addresses.save('0010000002', { ...place, addressName: `Flat ${flat}` });
  }
  await shopper.tap('Profile', 'link');
  await shopper.tap('My Addresses');
  await expect(shopper.control(/^Edit (Home|Flat)/)).toHaveCount(5);
  await shopper.control('Edit Flat 5').hover();
  await page.mouse.wheel(0, 500);

  // The card stays until the shop has agreed, and the list keeps its length afterwards.
  const removal = new Promise<Route>((held) => void page.route('**/addresses/*', held, { times: 1 }));
  await shopper.tap('Delete Flat 6');
  await shopper.tap('Delete');
  const request = await removal;
  await shopper.sees('Flat 6');
  await request.continue();
  await shopper.seesNo('Flat 6');

  // Whoever leaves the form right after saving is not sent back a second time.
  await shopper.tap('Edit Flat 7');
  await shopper.fill('Address Name', 'Studio');
  await shopper.tap('Edit address');
  await page.waitForFunction(() => {
    const isSaved = document.body.textContent.includes('Address edited');
    if (isSaved) history.back();
    return isSaved;
  });
  await shopper.seesNo('Address edited');
  await expect(shopper.control('Add a new address')).toBeVisible();
});
