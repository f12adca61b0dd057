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

test.describe('on the first start', () => {
  test.beforeEach(({ shopper }) => shopper.getNewPhone());

  test('the phone tells where the shopper is, and the shopper is asked whether that is right', async ({ shopper }) => {
    await shopper.standIn(-33.915, 18.388);
    await shopper.open();
    await shopper.sees(/Welcome to Telvo/);
    await shopper.tap('Continue');
    await shopper.sees('Add your location');
    await shopper.tap('Use location');
    await shopper.sees(/Get order and/);
    await shopper.page.goBack();
    await expect(shopper.control('Use location')).toBeEnabled();
    await shopper.tap('Use location');
    await shopper.tap('Get notifications');
    await expect(bar(shopper, /Sea Point, Cape Town, 8005, Change$/)).toBeVisible();
    const tip = shopper.page.getByText('Is this your address?').first();
    await expect(tip).not.toHaveAttribute('aria-hidden', 'true');
    await expect(tiles(shopper).first()).toBeVisible();
    await expect(shopper.page.locator('[aria-hidden=true]', { hasText: 'Is this your address?' })).toHaveCount(1);

    // At the next start the app opens without an answer to where the phone is.
    await shopper.page.route('**/detectMyLocation**', () => undefined);
    await shopper.page.reload();
    await expect(tiles(shopper).first()).toBeVisible({ timeout: 10_000 });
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

  test('the short first run asks nothing but what the phone asks', async ({ shopper }) => {
    await shopper.shop.inject({
      method: 'POST',
      url: '/testers/api/remoteConfig/set',
      payload: { key: 'isNewOnboardingEnabled', value: 'true' },
    });
    await shopper.open();
    // Refused: the network knows the suburb.
    await expect(bar(shopper, /Rosebank, Johannesburg, 2196/)).toBeVisible();
  });
});

test('a shopper sends the trolley elsewhere, and adds, changes and removes addresses', async ({ shopper }) => {
  await shopper.open();
  await shopper.tap('Sign in', 'link');
  await shopper.tap('Sign in');
  await shopper.fill('Email', 'shopper@telvo.example');
  await shopper.tap('Continue');
  await shopper.page.getByLabel('Password', { exact: true }).filter({ visible: true }).pressSequentially(TEST_PASSWORD);
  await shopper.tap('Sign in');

  await shopper.tap('14 Main Road, Rivonia, Sandton, 2128, Change');
  const before = await firstPrices(shopper);
  await shopper.tap(/^Holiday flat/);
  await expect(bar(shopper, /Sea Point, Cape Town, 8005, Change$/)).toBeVisible();
  await expect.poll(() => firstPrices(shopper)).not.toEqual(before);

  await shopper.tap(/Change$/);
  await shopper.tap('Add a new address');
  await fillAddress(shopper, { 'Address Name': 'Office', 'Street Address': 'PO Box 1', 'My Suburb': 'Westdene' });
  await fillAddress(shopper, { 'City/Town': 'Bloemfontein', 'Postal code': '9301' });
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
