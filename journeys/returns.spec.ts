import { TEST_PASSWORD } from '../shop/accounts';
import { returnsSlice } from '../shop/returns';
import { openCheckout, pay, placedOrders, placeOrder } from './ordering';
import { expect, type Shopper, test } from './support';

const ORDER = 'TEL10000007';
const PHOTO = 'shop/pictures/telvo_logo_150x30.png';
const SUBMIT = 'Submit item for return';
const FAILED = 'An error has occurred. Please try again later';

const submitted = ({ shop }: Shopper, order = ORDER) => shop.shop.state.of(returnsSlice).submitted[order];
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10);
const openOrder = (shopper: Shopper, code: string) => shopper.tap(new RegExp(`open order #${code}`));

async function openList(shopper: Shopper, email?: string) {
  await shopper.isSignedIn(email);
  await shopper.open('/my-account/returns-history');
}

async function tick(shopper: Shopper, ...names: RegExp[]) {
  for (const name of names) await shopper.tap(name, 'checkbox');
  await shopper.tap(/^Return selected item/);
}

async function choose(shopper: Shopper, list: RegExp, option: string) {
  await shopper.tap(list);
  await shopper.tap(option, 'option');
}

async function addPhoto(shopper: Shopper) {
  const chooser = shopper.page.waitForEvent('filechooser');
  await shopper.tap('Add image');
  await (await chooser).setFiles(PHOTO);
}

async function pick(shopper: Shopper, mode: 'Date' | 'Time', value: string) {
  await shopper.tap(new RegExp(`^${mode}, `));
  await shopper.fill(`Collection ${mode.toLowerCase()}`, value);
  await shopper.tap('OK');
}

async function acceptFailure(shopper: Shopper) {
  await shopper.sees(FAILED);
  await shopper.tap('OK');
}

// A return has many steps.
test.slow();

test('two lines go back, with a photo, notes, an address and a time', async ({ shopper }) => {
  await openList(shopper);
  await openOrder(shopper, ORDER);
  await tick(shopper, /Cola/, /Wheelbarrow/);

  await shopper.sees('Return 1/2', 'Your return will be processed after we assess the item');
  await shopper.tap('Increase quantity');
  await choose(shopper, /^Select reason/, 'It arrived damaged');
  await expect(shopper.control(/^Select reason/)).toBeFocused();
  await shopper.sees('Upload Image (Mandatory)');
  await expect(shopper.control(SUBMIT)).toBeDisabled();
  await addPhoto(shopper);
  await shopper.sees('Image updated');
  // The press that ends the typing counts.
  await shopper.fill('Description', 'Dented');
  await shopper.tap(SUBMIT);

  await shopper.sees('Return 2/2', '0/600');
  await expect(shopper.control(SUBMIT)).toBeDisabled();
  await choose(shopper, /^Select reason/, 'I changed my mind');
  await shopper.tap('Has the item been used?', 'switch');
  // The back key closes the policy, though it does nothing on this step.
  await shopper.tap('Return policy');
  await shopper.seesNo('Return 2/2');
  await shopper.page.goBack();
  await shopper.tap(SUBMIT);
  await shopper.sees('Collection details', 'Home');
  await shopper.page.goBack();
  await expect(shopper.control('Has the item been used?', 'switch')).toBeChecked();
  await shopper.tap(SUBMIT);

  await shopper.tap(/^Date, /);
  await shopper.page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click();
  await shopper.sees('Select a date');
  await expect(shopper.control(SUBMIT)).toBeDisabled();
  await pick(shopper, 'Time', '09:05');
  // A time alone means the first day that is allowed.
  await expect(shopper.control(SUBMIT)).toBeEnabled();
  await pick(shopper, 'Date', inDays(3));
  await shopper.tap(/^Address, /);
  await shopper.tap(/Holiday flat/);
  await shopper.sees('Address updated');
  await shopper.fill('Contact number', '0820000000');
  await shopper.tap(SUBMIT);

  await shopper.sees('Return is successful', 'Ordered quantity: 4', 'Already returned');
  expect(submitted(shopper)).toMatchObject([
    {
      addressId: '8800000002',
      pickUpAt: Date.parse(`${inDays(3)}T09:05+02:00`),
      contactNumber: '0820000000',
      entries: [
        { quantity: 2, reason: 'DAMAGED', resolution: 'REFUND', notes: 'Dented', photos: [expect.any(String)] },
        { quantity: 1, reason: 'CHANGED_MIND', resolution: 'REFUND', answers: { usedItem: true } },
      ],
    },
  ]);
});

test('the shopper picks the resolution; refused and lost replies leave one return', async ({ shopper }) => {
  const { trouble } = shopper.shop.shop;
  await shopper.page.request.post('/testers/api/remoteConfig', { data: { isLogAReturnChangesEnabled: false } });
  await openList(shopper);
  trouble.fail(400, 1, '/entries');
  await openOrder(shopper, ORDER);
  await acceptFailure(shopper);
  await shopper.tap('Try again');
  trouble.fail(400, 1, 'additionalInfoRequired');
  await tick(shopper, /Wheelbarrow/);
  await shopper.tap('Try again');
  await choose(shopper, /^Resolve method/, 'Exchange');
  await shopper.fill('Description', 'Wobbly');
  await shopper.page.goBack();
  await tick(shopper);
  await expect(shopper.page.getByLabel('Description')).toHaveValue('Wobbly');

  trouble.lose(2, 'entriesInfo');
  await choose(shopper, /^Resolve method/, 'Repair');
  await acceptFailure(shopper);
  await expect(shopper.control('Resolve method, Exchange')).toBeVisible();
  // The next good reply tells that it had arrived.
  await choose(shopper, /^Select reason/, 'I changed my mind');
  await expect(shopper.control('Resolve method, Repair')).toBeVisible();

  trouble.fail(400, 1, 'update=REASON');
  await choose(shopper, /^Select reason/, 'It does not work');
  await acceptFailure(shopper);
  await shopper.seesNo('It does not work');
  await choose(shopper, /^Select reason/, 'It arrived damaged');
  trouble.fail(400, 1, 'USED_ITEM');
  await shopper.tap('Has the item been used?', 'switch');
  await acceptFailure(shopper);
  await expect(shopper.control('Has the item been used?', 'switch')).not.toBeChecked();
  trouble.lose(1, 'FILE_UPLOAD');
  await addPhoto(shopper);
  await acceptFailure(shopper);
  await expect(shopper.control(/^Remove image/)).toHaveCount(1);
  await shopper.tap(SUBMIT);

  await pick(shopper, 'Date', inDays(3));
  trouble.lose(1, 'submitReturn');
  await shopper.tap(SUBMIT);
  await shopper.sees('Already being processed');
  await shopper.tap('Ok');
  await shopper.sees('Already returned');
  expect(submitted(shopper)).toMatchObject([{ entries: [{ resolution: 'REPAIR', photos: [expect.any(String)] }] }]);
});

test('a long list, and an order with lines that cannot go back', async ({ shopper }) => {
  shopper.shop.shop.trouble.fail(400, 1, 'returns/orders');
  await openList(shopper, 'staff@telvo.example');
  await shopper.tap('Try again');
  await shopper.tap('Load more orders');
  await expect(shopper.control(/^Order #/, 'group')).toHaveCount(23);
  await shopper.seesNo('Load more orders');
  await shopper.tap('Track returns', 'tab');
  await shopper.sees('You have no returned orders');

  await shopper.tap('Return items', 'tab');
  await openOrder(shopper, 'TEL09000023');
  await shopper.sees('Perishable', 'Liquor can be returned in a store only', /WhatsApp us on/);
  await shopper.tap('Select all', 'radio');
  await shopper.seesNo('Perishable');
  await shopper.tap('Return selected items');
  await shopper.sees('Return 1/2', 'Original packaging required on return.');
  await shopper.tap('Remove item from return');
  await shopper.sees('Return 1/1', /Smart TV/);
  await shopper.tap('Cancel');
  await shopper.sees('Perishable', 'Return selected item');
});

test('after a session that the shop ended, the next shopper meets nothing of the first', async ({ shopper }) => {
  await openList(shopper);
  await openOrder(shopper, ORDER);
  await tick(shopper, /Cola/);
  await shopper.sees('Return 1/1');
  await expect(shopper.control('Increase quantity')).toBeEnabled();
  const { access } = shopper.shop.shop;
  access.refuseRefresh = true;
  await shopper.page.clock.setSystemTime(new Date(inDays(30)));
  await shopper.tap('Increase quantity');
  await expect(shopper.control('Sign in').first()).toBeVisible();
  access.refuseRefresh = false;
  await shopper.enterAccount('second@telvo.example', TEST_PASSWORD);
  await shopper.sees('Return items', '#TEL10000011');
  await expect(shopper.page.getByText(/TEL1000000|Ordered quantity|An error/)).toHaveCount(0);
});

test('an order is placed, paid, moved on, tracked, returned and found among the returns', async ({ shopper }) => {
  await openCheckout(shopper);
  await placeOrder(shopper);
  await pay(shopper);
  const { code } = placedOrders(shopper)[0]!;
  const moveOn = async (steps: number) => {
    for (let step = 0; step < steps; step++)
      await shopper.shop.inject({ method: 'POST', url: '/testers/api/orders/move', payload: { code } });
  };
  await moveOn(3);
  await shopper.open('/my-account/order/any');
  await openOrder(shopper, code);
  await shopper.tap(/^Delivery - 1 of 1/);
  await expect(shopper.control('On its way, current step', 'listitem')).toBeVisible();

  await moveOn(2);
  await shopper.open('/my-account/order/any');
  await openOrder(shopper, code);
  await shopper.sees('Delivered');
  await shopper.tap('Order options');
  await shopper.tap('Log a new return');
  await tick(shopper, /Instant Coffee/);
  await shopper.tap('Increase quantity');
  await choose(shopper, /^Select reason/, 'I changed my mind');
  await shopper.tap(SUBMIT);
  await pick(shopper, 'Date', inDays(3));
  await shopper.tap(SUBMIT);
  await shopper.sees('Return is successful', 'Already returned');
  expect(submitted(shopper, code)).toMatchObject([{ entries: [{ quantity: 2 }] }]);

  await shopper.open('/my-account/returns-history');
  await shopper.sees(`#${ORDER}`);
  await shopper.seesNo(`#${code}`);
  await shopper.tap('Track returns', 'tab');
  await shopper.sees(`#${code}`, 'Return requested');
});
