import type { FastifyInstance } from 'fastify';
import { specialCode } from '../../../shop/range/specialCases';
import { openShop } from '../../../shop/serviceTest';
import type { BulkwiseDeal } from './records';

// A dialog needs a page.
jest.mock('@/platform/device/alert', () => ({ showAlert: () => undefined }));

const COLA = specialCode('multiBuy');
const BEANS = specialCode('units');
const SCARCE = specialCode('scarce');

let shop: FastifyInstance;
let editorFor: (deal: Record<string, number>) => Promise<(chosen: Record<string, number>) => Promise<string>>;
/** The shopper's own change in the trolley. */
let setUnits: (quantity: number) => Promise<void>;
/** More cans, from a product's page. */
let addCans: (quantity: number) => Promise<unknown>;

const inTrolley = () =>
  Object.values(shop.shop.carts.all).flatMap(({ lines }) => lines.map((line) => Object.values(line)));
const sent = () => shop.shop.calls.to('createAndAddToCart').length + shop.shop.calls.to('updateCartItem').length;

beforeEach(async () => {
  for (const level of ['log', 'debug', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => undefined);
  }
  shop = await openShop();
  localStorage.clear();
  jest.resetModules();
  const { cartService } = await import('@/cart/cartService');
  const { DealEditor } = await import('./dealEditor');

  /** A trolley of five cans, and a page that edits a deal which holds some of them. */
  editorFor = async (deal) => {
    await cartService.addItemToCart([{ productCode: COLA, quantity: 5 }]);
    await cartService.loadCart();
    const entries = Object.entries(deal).map(([productCode, quantity]) => ({ productCode, quantity }));
    const dealCode = cartService.cartValue?.cart?.appliedProductPromotions?.[0]?.promotion?.code;
    const editor = new DealEditor(entries, dealCode);
    return async (chosen) => {
      const products = Object.entries(chosen).map(([code, addQty]) => ({ code, addQty }));
      const { kind } = await editor.update({ code: 'deal', products } satisfies BulkwiseDeal);
      await editor.reload();
      return kind;
    };
  };
  addCans = (quantity) => cartService.addItemToCart([{ productCode: COLA, quantity }]);
  setUnits = async (quantity) => {
    await cartService.updateCartItemQuantity([{ entryNumber: 0, quantity }], true, true);
  };
});
afterEach(() => shop.close());

test('an edit keeps what other deals hold, and the same press again changes nothing', async () => {
  const update = await editorFor({ [COLA]: 3 });
  expect(await update({ [COLA]: 3, [BEANS]: 0 })).toBe('updated');
  expect(sent()).toBe(1);

  for (let press = 0; press < 2; press += 1) {
    expect(await update({ [COLA]: 1, [BEANS]: 2 })).toBe(press ? 'updated' : 'added');
    expect(inTrolley()).toEqual([
      [COLA, 3],
      [BEANS, 2],
    ]);
    expect(sent()).toBe(3);
  }
  expect(await update({ [COLA]: 0, [BEANS]: 3 })).toBe('updated');
  expect(inTrolley()).toEqual([
    [COLA, 2],
    [BEANS, 3],
  ]);
});

test.each(['befall', 'befallReply'] as const)('units added meanwhile stay, also by a slow add: %s', async (way) => {
  const update = await editorFor({ [COLA]: 3 });
  await addCans(2);
  const slow = jest.spyOn(shop.shop.trouble, way).mockImplementation(async (...[{ url }]) => {
    if (url.includes('createAndAddToCart')) await new Promise((done) => setTimeout(done, 300));
  });
  const added = addCans(1);
  expect(await update({ [COLA]: 6 })).toBe('updated');
  await added;
  slow.mockRestore();
  expect(inTrolley()).toEqual([[COLA, 11]]);
});

test('an edit whose reply was lost is not made twice', async () => {
  const update = await editorFor({ [COLA]: 3 });
  shop.shop.trouble.lose(1, 'updateCartItem');
  expect(await update({ [COLA]: 6 })).toBe('failed');
  shop.shop.trouble.lose(1, 'createAndAddToCart');
  expect(await update({ [COLA]: 6, [BEANS]: 1 })).toBe('add refused');
  expect(await update({ [COLA]: 6, [BEANS]: 1 })).toBe('updated');
  expect(inTrolley()).toEqual([
    [COLA, 8],
    [BEANS, 1],
  ]);
});

test('nothing is sent while nobody knows what the trolley holds', async () => {
  const update = await editorFor({ [COLA]: 3 });
  const before = sent();
  shop.shop.trouble.fail(400, 2, 'carts/');
  expect(await update({ [COLA]: 6 })).toBe('trolley unknown');
  expect(sent()).toBe(before);
  shop.shop.trouble.heal();
  expect(await update({ [COLA]: 6 })).toBe('updated');
  expect(inTrolley()).toEqual([[COLA, 8]]);
});

test('without the update there is no add; less than was asked for counts as what came', async () => {
  const update = await editorFor({ [COLA]: 3 });
  shop.shop.trouble.fail(400, 1, 'updateCartItem');
  expect(await update({ [COLA]: 1, [SCARCE]: 5 })).toBe('failed');
  expect(inTrolley()).toEqual([[COLA, 5]]);
  expect(await update({ [COLA]: 1, [SCARCE]: 5 })).toBe('added');
  expect(await update({ [COLA]: 1, [SCARCE]: 2 })).toBe('updated');
  expect(inTrolley()).toEqual([
    [COLA, 3],
    [SCARCE, 2],
  ]);
});

test.each([
  ['without one of its single cans', 4, 4],
  ['without the deal', 2, 5],
])('the trolley is changed under the page: %s', async (_, left, after) => {
  const update = await editorFor({ [COLA]: 3 });
  await setUnits(left);
  await update({ [COLA]: 3 });
  expect(inTrolley()).toEqual([[COLA, after]]);
});
