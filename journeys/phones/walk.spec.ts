import { TEST_PASSWORD } from '../../shop/accounts';
import { expect, SHOPPER, test } from '../support';
import { OTHER_PAGES } from './otherPages';
import { Phone } from './phone';

const BUILDS = [
  ['Android', 'android', false],
  ['iOS', 'ios', false],
  ['Android with Firebase', 'android', true],
] as const;

for (const [build, platform, hasFirebase] of BUILDS) {
  test(`${build}: from the first run to a paid order, then every other page`, async ({ shop }) => {
    // With the time to export the bundle.
    test.setTimeout(600_000);
    shop.shop.startAfresh();
    const phone = new Phone(platform, hasFirebase, shop);
    try {
      phone.start();
      await firstRun(phone);
      await fillTrolley(phone);
      await signIn(phone);
      await pay(phone);
      await otherPages(phone);
      await maintenance(phone);
      expect(
        [...phone.pages].filter((page) => !phone.opened.has(page)),
        'Pages without a row in otherPages.ts',
      ).toEqual([]);
    } finally {
      phone.end();
    }
  });
}

async function firstRun(phone: Phone) {
  await phone.tap('Continue');
  await phone.tap('Use location');
  await phone.tap('Maybe later');
}

async function fillTrolley(phone: Phone) {
  await phone.tap(/, R \d/);
  await phone.tap(/^Add, R/);
  await phone.sees('Added to trolley');
  await phone.tap(/^Trolley/);
  await phone.tap(/^Checkout R [1-9]/);
}

async function signIn(phone: Phone) {
  // The server refuses where a shopper has none yet.
  phone.mayWarn(/There are no wishlists yet/, /Failed to fetch cart:.*404/s);
  await phone.tap('Sign in');
  await phone.type('Email', 'shopper@telvo.example');
  await phone.tap('Continue');
  await phone.sees('Your registered email address');
  await phone.type('Password', TEST_PASSWORD);
  await phone.tap('Sign in');
  await phone.sees('Fetching Your Trolley');
  await phone.tap('Ok!');
}

async function pay(phone: Phone) {
  await phone.tap(/^Checkout R [1-9]/);
  await phone.tap(/^Place order/);
  await phone.tap('Credit & Debit Card');
  await phone.loadWebPage({ answer: 'approve' });
  await phone.sees('Your payment was successful');

  const orders = phone.shop.shop.orders.ofCustomer(SHOPPER).filter(({ cartCode }) => cartCode);
  expect(orders.map(({ payment }) => Boolean(payment))).toEqual([true]);
  await phone.tap('OK');
  await phone.sees(`#${orders[0]!.code}`);
}

async function otherPages(phone: Phone) {
  for (const [page, { params, taps = [], sees }] of Object.entries(OTHER_PAGES)) {
    await test.step(page, async () => {
      await phone.open(page, params);
      for (const name of taps) await phone.tap(name);
      if (sees) await phone.sees(sees);
    });
  }
  await phone.hasLoggedAll();
}

/** The very next start must hear of it, however young the phone's configuration is. */
async function maintenance(phone: Phone) {
  const maintenanceMode = JSON.stringify({ MAINTENANCE_MODE_ENABLED: true, appVersions: [] });
  phone.shop.shop.testers.turn('remoteConfig', { maintenanceMode });
  phone.start();
  await phone.isOn('Maintenance');
}
