import { specialCode, TV_LICENCE_FEE } from '../shop/range/specialCases';
import { ID_WITHOUT_LICENCE, LICENCES, REFUSED_NUMBERS } from '../shop/range/tvLicences';
import { addAddressAndPhoto, field, fillLinkForm, MOBILE, openLinkForm, PHOTO, switchToForms } from './licenceForms';
import { openCheckout, pay, placedOrders, placeOrder } from './ordering';
import { expect, ownCart, type Shopper, test } from './support';

const ID_FIELD = '* ID Number/ Passport Number';
const LINKED = 'Successfully linked TV licence';
const UNTICKED = 'Please accept the declaration to proceed.';
const WAITING = /^Hang tight while we communicate with SABC/;

const declaration = (shopper: Shopper, words: RegExp) => shopper.control(words, 'checkbox');
const openVerification = (shopper: Shopper) => openCheckout(shopper, { television: 1 });

async function verify(shopper: Shopper, idNumber: string) {
  await shopper.fill(ID_FIELD, idNumber);
  await shopper.tap('Verify');
}

async function tick(shopper: Shopper, words: RegExp) {
  // Not while the stored tick is being read.
  await expect(declaration(shopper, words)).toHaveAttribute('aria-busy', 'false');
  await declaration(shopper, words).press('Space');
  await expect(declaration(shopper, words)).toBeChecked();
}

/** Keeps such calls back until the function that it gives is called. */
async function hold({ page }: Shopper, address: RegExp): Promise<() => void> {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route(address, (route) => released.then(() => route.continue()));
  return release;
}

/** Pays for the TV with a new licence; of the shopper's numbers and photo nothing has reached an outside service. */
async function orderWithNewLicence(shopper: Shopper, button?: RegExp) {
  await placeOrder(shopper, button);
  await pay(shopper);
  const codes = placedOrders(shopper)[0]!.groups.flatMap(({ lines }) => lines.map(({ productCode }) => productCode));
  expect(codes).toEqual([specialCode('television'), TV_LICENCE_FEE]);

  const { outside } = shopper.shop.shop;
  const reported = () =>
    JSON.stringify((['log', 'analytics', 'crashes', 'marketing'] as const).map((service) => outside.records(service)));
  await expect.poll(reported).toContain('to OrderConfirmation');
  const kept = reported() + (await shopper.page.evaluate(() => JSON.stringify(localStorage)));
  for (const secret of [ID_WITHOUT_LICENCE, MOBILE, PHOTO.toString('base64').slice(0, 60)]) {
    expect(kept).not.toContain(secret);
  }
}

test.describe('verifying a licence', () => {
  test('who has none takes a new one, declares it and orders the TV', async ({ shopper }) => {
    await openVerification(shopper);
    await verify(shopper, ID_WITHOUT_LICENCE);
    await shopper.sees(/Add a new TV licence to your trolley for R265 /);
    await shopper.tap('Add licence fee and continue');
    await shopper.sees(LINKED, 'TV Licence Declaration', UNTICKED);
    await expect(shopper.control(/^Place order/)).toBeDisabled();
    await shopper.page.goBack();
    await shopper.sees('Annual SABC TV licence fee');
    await shopper.tap(/^Checkout R/);
    await tick(shopper, /^As required by the SABC/);
    await orderWithNewLicence(shopper);
  });

  test('a dealer gets by with the keyboard, and has a declaration of its own', async ({ shopper }) => {
    const { keyboard } = shopper.page;
    await openVerification(shopper);
    await shopper.control('Dealer', 'radio').press('Space');
    await expect(field(shopper, '* Company Registration No.')).toBeFocused();
    await keyboard.type(`${LICENCES.dealer.holder}\n${LICENCES.dealer.accountNumber}\n`);
    await tick(shopper, /for resale/);
    await expect(shopper.control(/^Place order/)).toBeEnabled();
  });

  test('numbers are checked when their field is left, and by the shop; a change hides the fee', async ({ shopper }) => {
    await openVerification(shopper);
    await expect(field(shopper, ID_FIELD)).toBeFocused();
    // Pasted with blanks, it must not lose its end, nor what it replaces stay.
    for (const [pasted, value] of [
      ['800101 5009 08 7', '8001015009087'],
      ['ID 850505 5001 08 5', 'ID85050550010'],
    ] as const) {
      await shopper.fill(ID_FIELD, pasted);
      await expect(field(shopper, ID_FIELD)).toHaveValue(value);
    }
    // A full field takes no more, and keeps the caret where it is.
    for (const key of ['ArrowLeft', '6', 'Delete']) await shopper.page.keyboard.press(key);
    await expect(field(shopper, ID_FIELD)).toHaveValue('ID8505055001');
    await shopper.fill(ID_FIELD, 'A 1-2/3');
    await expect(field(shopper, ID_FIELD)).toHaveValue('A123');
    await expect(shopper.control('Verify')).toBeEnabled();
    await field(shopper, ID_FIELD).blur();
    await shopper.sees('Please enter valid ID Number/ Passport Number');
    await expect(shopper.control('Verify')).toBeDisabled();

    await shopper.page.route(/query-v2/, (route) => route.fulfill({ body: '' }), { times: 1 });
    await verify(shopper, REFUSED_NUMBERS.idPassport);
    await shopper.sees('Something went wrong, please try again later');
    await shopper.tap('Verify');
    await shopper.sees('SABC does not accept this number');
    await verify(shopper, LICENCES.inArrears.holder);
    await shopper.sees(/outstanding fee of R318\. /);
    await shopper.tap('Holiday home', 'radio');
    await shopper.seesNo('Add licence fee and continue');

    await shopper.tap('Domestic', 'radio');
    await shopper.tap('Verify');
    shopper.shop.shop.trouble.fail(504, 1, 'confirmVerification');
    await shopper.tap('Add licence fee and continue');
    await shopper.sees('Something went wrong, please try again later');
    await shopper.tap('Add licence fee and continue');
    await shopper.sees(LINKED, 'Review Order');
    await shopper.page.goBack();
    await shopper.sees('Outstanding SABC TV licence fee');
  });

  test('who does not wait for the answer is told of it, and stays in the trolley', async ({ shopper }) => {
    await openVerification(shopper);
    await verify(shopper, ID_WITHOUT_LICENCE);
    const release = await hold(shopper, /confirmVerification/);
    await shopper.tap('Add licence fee and continue');
    await shopper.page.goBack();
    await shopper.sees(/^Checkout R/);
    release();
    await shopper.sees(LINKED, 'Annual SABC TV licence fee');
    await shopper.seesNo('Review Order');
  });
});

test.describe('the forms with a photo', () => {
  test('a licence is linked with the address that was last submitted', async ({ shopper }) => {
    await openLinkForm(shopper);
    await fillLinkForm(shopper, '800101 5009 08 8');
    await shopper.sees('Invalid ID');
    await expect(shopper.control('Link TV licence')).toBeDisabled();

    // Only the identifier that shows counts, and the other keeps its text.
    const choose = async (type: string) => {
      await shopper.tap(/^Please select your TV licence type/);
      await shopper.tap(type, 'option');
    };
    await choose('Business');
    await expect(shopper.control('Link TV licence')).toBeDisabled();
    await shopper.fill('Enter TV licence number', LICENCES.business.accountNumber);
    await expect(shopper.control('Link TV licence')).toBeEnabled();
    await choose('Domestic');
    await expect(field(shopper, 'Enter ID number')).toHaveValue('8001015009088');
    await expect(shopper.control('Link TV licence')).toBeDisabled();
    await shopper.fill('Enter ID number', LICENCES.domestic.holder);

    await shopper.tap('Add an address');
    await shopper.fill('* Street address', 'Other Road');
    await shopper.fill('Complex or building name', 'The Pines');
    await shopper.tap('Add address');
    await shopper.sees('* Please enter the complex, building, unit/floor number');
    await shopper.page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click();
    await shopper.sees('14 Main Road');

    const sent = shopper.page.waitForRequest(/tvLicense\/update\?/);
    await shopper.tap('Link TV licence');
    const parts = [...(await sent).postData()!.matchAll(/name="(\w+)"\r\n\r\n(.*)\r\n/g)];
    expect(parts).toHaveLength(25);
    expect(parts.slice(-4).map(([, name, text]) => [name, text])).toEqual([
      ['encodedImageString', PHOTO.toString('base64')],
      ['realFileName', 'my-id.png'],
      ['mimeType', 'image/jpeg'],
      ['actionType', 'UPDATE'],
    ]);
    await shopper.sees(LINKED, /^Checkout R/);
    await shopper.seesNo('SABC requires a TV licence');
    expect(ownCart(shopper).tvLicenceAddress).toMatchObject({ streetName: 'Main Road' });
  });

  test('who has no licence applies for one, for the TV of a buy-now', async ({ shopper }) => {
    switchToForms(shopper);
    await shopper.isSignedIn();
    await shopper.open(`/p/${specialCode('television')}`);
    await shopper.tap('Buy now');
    await shopper.tap(/^Link licence/);
    await fillLinkForm(shopper, ID_WITHOUT_LICENCE);
    await shopper.tap('Link TV licence');

    await shopper.sees('Apply for a TV Licence');
    await expect(field(shopper, '*ID Number')).toHaveValue(ID_WITHOUT_LICENCE);
    await shopper.fill('*Title', 'Ms');
    await addAddressAndPhoto(shopper);
    await expect(shopper.control('Apply for TV licence')).toBeDisabled();
    await shopper.fill('*Your enquiry', 'A new licence');
    await shopper.tap('Apply for TV licence');
    await shopper.sees('Successfully applied for TV licence', 'Review Order');
    await shopper.seesNo('SABC requires a TV Licence');
    await orderWithNewLicence(shopper, /^Buy now R/);
  });

  test('the sheet asks for what is missing, and finds the phone', async ({ shopper }) => {
    await shopper.standIn(-33.915, 18.388);
    await openLinkForm(shopper);
    await shopper.tap('Add an address');
    await expect(shopper.text('This Field is required')).toHaveCount(6);
    await shopper.tap('Use location');
    await expect(field(shopper, '* My suburb')).toHaveValue('Sea Point');
    await shopper.fill('* Province', '');
    await shopper.tap('Add address');
    await expect(field(shopper, '* Province')).toBeFocused();
    await expect(shopper.text('This Field is required')).toHaveCount(1);
  });

  test('a refusal is told, also to who went back meanwhile, and closes no other page', async ({ shopper }) => {
    await shopper.page.clock.install();
    await openLinkForm(shopper);
    await fillLinkForm(shopper, REFUSED_NUMBERS.idPassport);
    const release = await hold(shopper, /tvLicense\/query/);
    await shopper.tap('Link TV licence');
    await shopper.sees(WAITING);
    await shopper.page.clock.fastForward(10_000);
    await shopper.sees('Communicating with SABC is taking longer than expected.');
    await shopper.page.goBack();
    await shopper.sees('SABC requires a TV licence');
    release();
    await shopper.sees('Failed to link TV licence, please try again later', 'SABC requires a TV licence');
  });

  test('a session that ends takes the form with it, and its photo is never sent', async ({ shopper }) => {
    const { page, shop } = shopper;
    await openLinkForm(shopper);
    await fillLinkForm(shopper, LICENCES.domestic.holder);
    const release = await hold(shopper, /tvLicense\/query/);
    await shopper.tap('Link TV licence');
    await shopper.sees(WAITING);
    const otherTab = await page.context().newPage();
    await otherTab.goto('/testers');
    await otherTab.evaluate(() => localStorage.clear());
    await shopper.seesNo(WAITING);
    const answered = page.waitForResponse(/tvLicense\/query/);
    release();
    await answered;
    await shopper.tap('Home', 'tab');
    await expect(shopper.control('Sign in', 'link')).toBeVisible();
    await shopper.seesNo(/^Failed to/);
    expect(shop.shop.calls.to('tvLicense/update')).toEqual([]);
  });
});

test('the tick for much liquor changes only when it is stored, and stays with the trolley', async ({ shopper }) => {
  const words = /^By ticking this box/;
  await openCheckout(shopper, { muchLiquor: 61 });
  await shopper.sees('Liquor Licence Declaration');
  await expect.poll(() => shopper.shop.shop.calls.to('liquorLicense')).toHaveLength(1);
  shopper.shop.shop.trouble.fail(400, 1, 'declarationCheck');
  await declaration(shopper, words).click();
  await expect.poll(() => shopper.shop.shop.calls.to('liquorLicense')).toHaveLength(2);
  await shopper.sees(UNTICKED);
  await expect(shopper.control(/^Place order/)).toBeDisabled();

  await tick(shopper, words);
  await shopper.page.goBack();
  await shopper.tap(/^Checkout R/);
  await expect(declaration(shopper, words)).toBeChecked();
  await shopper.seesNo(UNTICKED);
  await expect(shopper.control(/^Place order/)).toBeEnabled();
});
