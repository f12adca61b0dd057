import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import type { FastifyInstance } from 'fastify';
import { TEST_PASSWORD } from '../../../../shop/accounts';
import { returnsSlice } from '../../../../shop/returns';
import { createShop } from '../../../../shop/server';
import { openShop } from '../../../../shop/serviceTest';
import type { AlertOptions } from '@/platform/device/alertOptions';
import type { Published } from '@/platform/useSubject';
import { chosenDate } from '@/ui/form/datePickerProps';
import { firstPickUp } from './returnRules';

const mockAlerts: AlertOptions[] = [];
jest.mock('@/platform/device/alert', () => ({ showAlert: (alert: AlertOptions) => mockAlerts.push(alert) }));

const ORDER = 'TEL10000007';
const FAILED = 'An error occurred';
const PHOTO = {
  uri: 'file:///cache/dent.png',
  base64: 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
};
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000);

const dataDir = mkdtempSync(path.join(tmpdir(), 'returns-'));
let shop: FastifyInstance;
let app: Awaited<ReturnType<typeof start>>;

async function start() {
  jest.resetModules();
  localStorage.clear();
  const { authInstance } = await import('@/platform/api/clients');
  const { firebaseAnalytics } = await import('@/platform/analytics/analytics');
  const { FeatureFlagStore } = await import('@/platform/featureFlags');
  const { Logger } = await import('@/platform/log/logger');
  jest.spyOn(FeatureFlagStore.getInstance(), 'isFlagEnabled').mockImplementation((flag) => /LogAReturn/.test(flag));
  await authInstance.requestAndSaveGuestToken();
  const signIn = (username: string) => authInstance.requestAndSaveUserToken({ username, password: TEST_PASSWORD });
  await signIn('shopper@telvo.example');
  return {
    ...(await import('./openReturn')),
    ...(await import('./returnSelection')),
    ...(await import('./returnsList')),
    httpClient: authInstance.httpClient,
    signIn,
    refunds: jest.spyOn(firebaseAnalytics, 'logRefund'),
    errors: jest.spyOn(Logger, 'error'),
    goBack: jest.fn(),
  };
}

beforeAll(async () => {
  shop = await openShop({ dataDir });
});
beforeEach(async () => {
  shop.shop.startAfresh();
  mockAlerts.length = 0;
  app = await start();
});
afterAll(async () => {
  await shop.close();
  rmSync(dataDir, { recursive: true });
});

const alerts = () => mockAlerts.splice(0).map(({ title }) => title);
const held = () => shop.shop.state.of(returnsSlice);

function until<View>({ view$ }: { view$: Published<View> }, isThere: (view: View) => boolean) {
  return new Promise<void>((there) => void view$.subscribe((view) => isThere(view) && there()));
}

async function select(count: number) {
  const selection = new app.ReturnSelection(ORDER);
  selection.open();
  await until(selection, ({ loading }) => !loading);
  for (const item of selection.view.items.slice(0, count)) await selection.handleStateChange(item, true);
  return selection;
}

async function openReturn(count: number) {
  await select(count);
  const open = new app.OpenReturn(ORDER, app.goBack);
  const close = open.open();
  await until(open, ({ enableEdit }) => enableEdit);
  return { open, close, entry: () => open.view.returnEntries[open.view.currentStep - 1]! };
}

async function openCollection(count = 1) {
  const { open, close, entry } = await openReturn(count);
  for (let step = 0; step < count; step++) {
    await open.chooseReason(entry(), 'FAULTY');
    await open.onSubmit();
  }
  const collection = open.view.collection!;
  const closeCollection = collection.open();
  void until(open, (view) => !view.collection).then(closeCollection);
  await until(collection, ({ isLoaded }) => isLoaded);
  await collection.setDate(inDays(2));
  return { open, close, collection, closeCollection };
}

test('the list asks for one page at a time, and again for one that failed', async () => {
  await app.signIn('staff@telvo.example');
  const list = new app.ReturnsList();
  shop.shop.trouble.fail(400);
  await list.load();
  expect(list.view.hasFailed).toBe(true);
  await list.load();
  shop.shop.trouble.fail(400);
  await list.loadMore();
  expect(list.view).toMatchObject({ hasFailed: false, enableLoadBtn: true, returnList: { length: 20 } });
  await Promise.all([list.loadMore(), list.loadMore()]);
  expect(list.view).toMatchObject({ enableLoadBtn: false, returnList: { length: 23 } });
  expect(shop.shop.calls.to('returns/orders')).toHaveLength(4);
});

test.each([
  ['refused', () => shop.shop.trouble.fail(400), false],
  ['lost', () => shop.shop.trouble.lose(), true],
  ['lost, as is its read-back', () => shop.shop.trouble.lose(2), false],
])('a tick that is %s shows what is known, and the button waits for every tick', async (_, trouble, isTicked) => {
  const selection = await select(0);
  const [first, second] = selection.view.items;
  trouble();
  const ticks = [selection.handleStateChange(first!, true), selection.handleStateChange(second!, true)];
  await ticks[0];
  expect(selection.view.enableBtn).toBe(false);
  await ticks[1];
  expect(selection.view.items.map(({ state }) => state)).toEqual([isTicked, true, false]);
  expect([selection.view.enableBtn, alerts()]).toEqual([true, [FAILED]]);
});

test('a photo is sent once, shows as the shop holds it, and outlives the shop', async () => {
  const { open, entry } = await openReturn(1);
  await open.chooseReason(entry(), 'DAMAGED');
  await open.addImage(entry(), { uri: PHOTO.uri });
  shop.shop.trouble.fail(504, 1, 'FILE_UPLOAD');
  await open.addImage(entry(), PHOTO);
  expect([entry().images, app.enableSubmit(open.view), alerts()]).toEqual([[], false, [FAILED, FAILED]]);

  shop.shop.trouble.lose(1, 'FILE_UPLOAD');
  await open.addImage(entry(), PHOTO);
  await open.addImage(entry(), PHOTO);
  await open.removeImage(entry(), entry().images[0]!);
  expect([entry().images.length, app.enableSubmit(open.view), alerts()]).toEqual([1, true, [FAILED]]);
  expect(readdirSync(path.join(dataDir, 'return-photos'))).toHaveLength(1);

  shop.shop.state.save();
  const restarted = createShop({ dataDir });
  const photo = await restarted.inject(new URL(entry().images[0]!).pathname);
  expect(photo.headers['content-type']).toBe('image/webp');
  expect(restarted.shop.state.of(returnsSlice)).toEqual(held());
  await restarted.close();
});

test('a change that could not be read back is shown before the shopper goes on', async () => {
  const { open, entry } = await openReturn(2);
  await open.chooseReason(entry(), 'FAULTY');
  shop.shop.trouble.lose(2);
  await open.changeQuantity(entry(), 3);
  expect(entry().selectedQuantity).toBe(1);
  await open.onSubmit();
  expect([open.view.currentStep, entry().selectedQuantity]).toEqual([1, 3]);
});

test('notes are saved to their own entry before the next step, which gets its resolution', async () => {
  const { open, entry } = await openReturn(2);
  await open.chooseReason(entry(), 'FAULTY');
  open.typeNotes(entry(), 'Flat');
  shop.shop.trouble.fail(400, 1, 'NOTES');
  await open.onSubmit();
  expect([open.view.currentStep, alerts()]).toEqual([1, [FAILED]]);
  await open.onSubmit();
  expect([open.view.currentStep, app.enableSubmit(open.view)]).toEqual([2, false]);
  expect(held().open[ORDER]!.entries.map(({ notes, resolution }) => [notes, resolution])).toEqual([
    ['Flat', 'REFUND'],
    [undefined, 'REFUND'],
  ]);
});

test('the steps follow a removal, and the page closes with the last entry, though that reply is lost', async () => {
  const { open, entry } = await openReturn(2);
  await open.removeEntry(entry());
  await until(open, ({ enableEdit }) => enableEdit);
  expect(open.view).toMatchObject({ currentStep: 1, returnEntries: [{ entry: 1, returnResolution: 'REFUND' }] });
  shop.shop.trouble.lose();
  await open.removeEntry(entry());
  expect([app.goBack.mock.calls.length, alerts()]).toEqual([1, []]);
});

test('the date counts from the earliest one on, also when it was stored', async () => {
  const { open, collection } = await openCollection();
  const earliest = collection.view.minDate.getTime();
  for (const [date, counts] of [
    [earliest - 1, false],
    [earliest, true],
  ] as const) {
    await collection.setDate(new Date(date));
    expect(app.enableSubmit(open.view)).toBe(counts);
    held().open[ORDER]!.pickUpAt = counts ? earliest - 1 : earliest;
    collection.open();
    await collection.saveText('name');
    expect(app.enableSubmit(open.view)).toBe(!counts);
  }
});

test("the picker's own first offer counts, though it has no seconds and the earliest moment has", async () => {
  app.httpClient.interceptors.response.use((reply) => {
    const { eligibleReturnFromDate: earliest } = reply.data as { eligibleReturnFromDate?: string };
    if (earliest) reply.data.eligibleReturnFromDate = earliest.replace(':00.000Z', ':30.000Z');
    return reply;
  });
  const { open, collection } = await openCollection();
  const { minDate } = collection.view;
  const value = firstPickUp(new Date(minDate.getTime() - 86_400_000), minDate);
  await collection.setDate(chosenDate(value, { mode: 'time', value }));
  expect(app.enableSubmit(open.view)).toBe(true);
});

test('the shop holds one return, as it was shown, whatever is refused or lost', async () => {
  const { open, collection } = await openCollection();
  const { trouble } = shop.shop;
  trouble.lose(1);
  await collection.handleAddressSelect('8800000002', '27 Main Road');
  const date = inDays(5);
  trouble.fail(400, 2);
  await collection.setDate(date);
  expect(collection.view).toMatchObject({ address: 'Holiday flat', date });
  expect(alerts()).toEqual([FAILED, FAILED]);

  trouble.fail(400, 1, 'COLLECTION_ADDRESS');
  await Promise.all([collection.handleAddressSelect('8800000003', '5 Church Street'), open.onSubmit()]);
  collection.type('name', 'Gogo');
  trouble.fail(400, 1, 'FULL_NAME');
  await open.onSubmit();
  expect([shop.shop.calls.to('submitReturn'), alerts()]).toEqual([[], [FAILED, FAILED]]);

  trouble.fail(504, 1, 'submitReturn');
  await Promise.all([open.onSubmit(), open.onSubmit()]);
  trouble.lose(1, 'submitReturn');
  await open.onSubmit();
  expect(alerts()).toEqual([FAILED, 'Already being processed']);
  expect(held().submitted[ORDER]).toMatchObject([
    { addressId: '8800000002', pickUpAt: date.getTime(), fullName: 'Gogo', entries: [{ reason: 'FAULTY' }] },
  ]);
  expect(JSON.stringify(app.errors.mock.calls)).not.toMatch(/Gogo|88000|on demand/);
  expect((await select(0)).view.items[0]!.quantity).toBe(5);
});

type Opened = Awaited<ReturnType<typeof openCollection>>;
const WAYS_ON: Record<string, (opened: Opened) => Promise<unknown>> = {
  'submits again': ({ open }) => open.onSubmit(),
  'goes back and changes an entry': ({ open }) => {
    open.stepBack();
    return open.changeQuantity(open.view.returnEntries[1]!, 1);
  },
  'goes back and removes an entry': ({ open }) => open.removeEntry(open.view.returnEntries[1]!),
  'changes the collection': ({ collection }) => collection.setDate(inDays(4)),
  'leaves, and opens the order again': ({ close }) => {
    close();
    return select(0);
  },
};
test.each(Object.entries(WAYS_ON))(
  'a return that may have been made is not made twice: who %s is told',
  async (_, goOn) => {
    const opened = await openCollection(2);
    shop.shop.trouble.lose(2);
    await opened.open.onSubmit();
    expect(alerts()).toEqual([FAILED]);
    await goOn(opened);
    expect(alerts()).toEqual(['Already being processed']);
    expect([held().submitted[ORDER]!.length, held().open[ORDER]?.entries ?? []]).toEqual([1, []]);
  },
);

/** Keeps the next such change on the phone until the function that it gives is called. */
function hold(update: string) {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  const { request: interceptors } = app.httpClient.interceptors;
  const held = interceptors.use(async (request) => {
    if (request.params?.update !== update) return request;
    interceptors.eject(held);
    await released;
    return request;
  });
  return release;
}

const heldEntries = () => held().open[ORDER]!.entries.map(({ entryNumber }) => entryNumber);

type Change = ({ open, entry }: Awaited<ReturnType<typeof openReturn>>) => Promise<unknown>;
test.each<[string, Change]>([
  ['FILE_UPLOAD', ({ open, entry }) => open.addImage(entry(), PHOTO)],
  ['REASON', ({ open, entry }) => open.chooseReason(entry(), 'FAULTY')],
  ['NOTES', ({ open, entry }) => open.saveNotes(entry())],
])('who leaves while %s is on its way chooses on at once', async (update, change) => {
  const opened = await openReturn(2);
  const release = hold(update);
  const late = change(opened);
  opened.close();
  const selection = await select(0);
  await selection.handleStateChange(selection.view.items[0]!, false);
  await selection.handleStateChange(selection.view.items[2]!, true);
  expect(selection.view.enableBtn).toBe(true);
  release();
  await late;
  expect(heldEntries()).toEqual([1, 2]);
});

/** Time enough for whatever does not wait. */
const pass = () => new Promise((done) => setTimeout(done, 200));

test('a late quantity does not bring back an item that was taken out meanwhile', async () => {
  const { open, close, entry } = await openReturn(2);
  const release = hold('ENTRIES');
  void open.changeQuantity(entry(), 3);
  close();
  const selection = await select(0);
  const taken = selection.handleStateChange(selection.view.items[0]!, false);
  await pass();
  release();
  await taken;
  expect(heldEntries()).toEqual([1]);
});

test('a return that opens during a tick has its item', async () => {
  const selection = await select(1);
  const release = hold('ENTRIES');
  void selection.handleStateChange(selection.view.items[1]!, true);
  const open = new app.OpenReturn(ORDER, app.goBack);
  open.open();
  await pass();
  release();
  await until(open, ({ enableEdit }) => enableEdit);
  expect(open.view.returnEntries).toHaveLength(2);
});

test.each<[string, (opened: Opened) => Promise<unknown>, number]>([
  ['the return is sent', ({ open }) => open.onSubmit(), 5],
  ['its item is taken out', ({ open }) => open.removeEntry(open.view.returnEntries[0]!), 6],
])('who leaves while %s finds the order as it is afterwards', async (_, change, quantity) => {
  const opened = await openCollection();
  shop.shop.trouble.delayMs = 50;
  // It waits for what was asked for before.
  void opened.collection.saveText('name');
  const sent = change(opened);
  opened.close();
  const { items } = (await select(0)).view;
  expect(items[0]).toMatchObject({ quantity, state: false });
  await sent;
});

test('what is being typed is saved when its page or step closes', async () => {
  const { open, close, collection, closeCollection } = await openCollection(2);
  collection.type('name', 'Gogo');
  closeCollection();
  open.stepBack();
  open.typeNotes(open.view.returnEntries[1]!, 'Flat');
  close();
  const { entry } = await openReturn(0);
  expect(held().open[ORDER]).toMatchObject({ fullName: 'Gogo', entries: [{}, { notes: 'Flat' }] });
  expect(entry().notes).toBe('');
});

test('the lines of an order cost together what was paid', async () => {
  const { items, price } = (await select(0)).view;
  const amountOf = (text: string) => Number(text.replace(/[R,]/g, ''));
  expect(items.reduce((sum, item) => sum + amountOf(item.price), 0)).toBeCloseTo(amountOf(price));
});

test.each([
  [0, 1, []],
  [9, 0, [FAILED]],
])('submitted %d days later, %d refunds are logged', async (days, refunds, shown) => {
  const { open } = await openCollection();
  held().open[ORDER]!.pickUpAt = inDays(2 - days).getTime();
  await open.onSubmit();
  expect([app.refunds.mock.calls.length, alerts(), app.goBack.mock.calls.length]).toEqual([refunds, shown, 1]);
});

test('nothing is sent or shown under the next shopper', async () => {
  const { open, collection } = await openCollection();
  await app.signIn('second@telvo.example');
  shop.shop.calls.forget();
  await collection.setDate(inDays(3));
  await open.onSubmit();
  expect([shop.shop.calls.to('returns'), alerts(), app.goBack.mock.calls]).toEqual([[], [], []]);
});
