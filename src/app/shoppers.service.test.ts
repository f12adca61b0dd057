/*
 * Plays random shopping against a test shop and compares, after each run, what the app's services
 * show with what the shop keeps. The trolley, the wishlists and the addresses describe themselves
 * in the same shape, so one loop drives and checks them all. Choices come from a seeded generator,
 * so a seed repeats the same draws, while the timing of replies may still differ. The shop and the
 * app are opened once and shared by all runs, so each run starts from what the one before left
 * behind.
 */
import type { FastifyInstance } from 'fastify';
import { filter, firstValueFrom } from 'rxjs';
import { TEST_PASSWORD } from '../../shop/accounts';
import { specialCode } from '../../shop/range/specialCases';
import { DEALS } from '../../shop/range/deals';
import { wishlistsSlice } from '../../shop/rooms/wishlist';
import { openShop } from '../../shop/serviceTest';

// A dialog needs a page; that one was shown is all that counts here.
jest.mock('@/platform/device/alert', () => ({ showAlert: jest.fn() }));

/**
 * Without SEED the last six digits of the clock are taken. The test's title shows the seed, so a
 * failed sequence can be started again.
 */
const SEED = Number(process.env.SEED ?? Date.now() % 1_000_000);
const RUNS = Number(process.env.RUNS ?? 12);
/**
 * The default of 12 runs makes 480 steps.
 */
const STEPS = 40;

/** Everybody buys products of their own, so that each line tells whose it is. */
const goodsOf = (deal: string) => DEALS.find(({ code }) => code === deal)!.products.map(({ code }) => code);
/**
 * The three lists must not overlap, or the check for foreign goods could not tell whose a product
 * is.
 */
const GOODS = { guest: goodsOf('BW2001'), '0010000001': goodsOf('BW2002'), '0010000002': goodsOf('BW2007') };
type Shopper = keyof typeof GOODS;
const EMAILS = { '0010000001': 'shopper@telvo.example', '0010000002': 'second@telvo.example' };

/**
 * Set when the test starts; nothing may draw before that.
 */
let random: () => number;
/**
 * Gives whole numbers from 0 to `end` - 1, so `1 + below(3)` is 1, 2 or 3.
 */
const below = (end: number) => Math.floor(random() * end);
/**
 * An empty list gives undefined in spite of the type, so callers whose list may be empty check the
 * result.
 */
const oneOf = <T>(list: readonly T[]): T => list[below(list.length)]!;

function randomFrom(seed: number) {
  return () => {
    // The seed is the generator's whole state. `| 0` keeps it within 32 bits after each addition.
    seed = (seed + 0x6d2b79f5) | 0;
    let mixed = Math.imul(seed ^ (seed >>> 15), 1 | seed);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    // `>>> 0` makes the number unsigned, and dividing by 2 to the power of 32 keeps the result
    // from 0 up to, but never reaching, 1.
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}

/** What a service keeps for a shopper: another room joins with a record of its own. */
interface Kept {
  /**
   * Names must be unique across the rooms and the troubles: the last check compares a set of names
   * with a plain list, and a duplicate would make it fail.
   */
  operations: Record<string, () => unknown>;
  /** What the room's page does when it opens. */
  open(): Promise<unknown>;
  /** Product codes with their numbers, as the service shows them and as the shop keeps them. */
  shown(): Record<string, number>;
  kept(shopper: Shopper): Record<string, number>;
}

let shop: FastifyInstance;
let app: Awaited<ReturnType<typeof startApp>>;
let who: Shopper = 'guest';

/**
 * The modules are imported inside the function, so these imports run after `beforeAll` has opened
 * the shop.
 */
async function startApp() {
  const { authInstance } = await import('@/platform/api/clients');
  const { cartService } = await import('@/cart/cartService');
  const { regroupBundles } = await import('@/cart/regroupBundles');
  const { wishlistService } = await import('@/wishlist/wishlistService');
  const { addressService } = await import('@/account/addressService');
  const { onboardingService } = await import('@/account/onboardingService');
  // As the context does while the app runs.
  cartService.cart$.subscribe((response) => response && regroupBundles(response));
  return { authInstance, cartService, wishlistService, addressService, onboardingService };
}

const trolley = (): Kept => {
  const { cartService } = app;
  // A function, so that each operation sees the trolley as it is at that moment. Without a cart
  // there are no entries.
  const entries = () => cartService.cartValue?.cart?.entries ?? [];
  const units = (lines: { code: string; quantity: number }[]) =>
    Object.fromEntries(lines.map(({ code, quantity }) => [code, quantity]));
  const add = (productCode: string, quantity: number) => cartService.addItemToCart([{ productCode, quantity }]);
  const change = (quantity: number, reload: boolean) => {
    const entry = oneOf(entries());
    // With an empty trolley there is no entry, and the step does nothing.
    return entry && cartService.updateCartItemQuantity([{ entryNumber: entry.entryNumber, quantity }], true, reload);
  };
  return {
    operations: {
      add: () => add(oneOf(GOODS[who]), 1 + below(3)),
      'add a deal': () => cartService.addItemToCart(GOODS[who].map((productCode) => ({ productCode, quantity: 3 }))),
      'add what is sold out': () => add(specialCode('soldOut'), 1),
      change: () => change(1 + below(8), random() < 0.5),
      'change to none': () => change(0, random() < 0.5),
      'change to too many': () => change(100_000, true),
      remove: () => {
        const entry = oneOf(entries());
        return entry && cartService.removeItemFromCart(entry.entryNumber, true, undefined, random() < 0.5);
      },
      // Acts in about three of ten draws, so that trolleys have time to fill.
      empty: () => random() < 0.3 && cartService.removeAllItemsFromCart(),
      'use a coupon': () => cartService.addCartCoupons({ couponCode: oneOf(['PANTRY5', 'TELVO50', 'WINTER25']) }),
      'replace a coupon': () =>
        cartService.replaceCartCoupons({ couponCode: 'PANTRY5', removeCouponCode: 'TELVO50', skipLiquorLicense: true }),
      'remove a coupon': () => cartService.removeCartCoupons({ couponCode: 'PANTRY5' }),
      open: () => cartService.loadCart(),
    },
    open: () => cartService.loadCart(),
    shown: () =>
      units(
        entries().map(({ product, quantity, trueQuantity }) => ({
          code: product.code,
          quantity: trueQuantity ?? quantity,
        })),
      ),
    kept: (shopper) => {
      const account = shopper === 'guest' ? undefined : { id: shopper };
      // The guest's cart is looked up by the ID that the app holds, a customer's as 'current'.
      const id = shopper === 'guest' ? (cartService.cartID$ ?? '') : 'current';
      try {
        const { lines } = shop.shop.carts.find({ account, tokenId: '' } as never, id);
        return units(lines.map(({ productCode: code, quantity }) => ({ code, quantity })));
      } catch {
        // A cart that the shop cannot find counts as empty, just as `entries` is empty without a
        // cart.
        return {};
      }
    },
  };
};

const wishlists = (): Kept => {
  const { wishlistService } = app;
  // A product on two lists counts once, because the object has one key for each code.
  const once = (codes: readonly string[]) => Object.fromEntries(codes.map((code) => [code, 1]));
  const listName = () => oneOf(['Wish list', 'Braai']);
  return {
    operations: {
      'add to a wishlist': () => wishlistService.addProductToWishlist(null, oneOf(GOODS[who]), listName()),
      'remove from a wishlist': () => wishlistService.removeProductFromWishlist(oneOf(GOODS[who]), listName()),
      'delete a wishlist': () => wishlistService.deleteWishlist('Braai'),
    },
    open: () => wishlistService.fetchWishlists().catch(() => undefined),
    shown: () =>
      once(
        (wishlistService.wishlist$.getValue()?.allWishLists ?? []).flatMap(({ entries }) =>
          entries.map(({ product }) => product.code),
        ),
      ),
    kept: (shopper) =>
      once((shop.shop.state.of(wishlistsSlice).byCustomer[shopper] ?? []).flatMap(({ codes }) => codes)),
  };
};

/** Named after a product, so that an address tells too whose it is. */
const addresses = (): Kept => {
  const { addressService, onboardingService } = app;
  const named = (list: readonly { addressName?: string | null }[]) => {
    // Takes only names that begin with a digit, as the product codes must, and so passes over
    // addresses that were named otherwise.
    const names = list.flatMap(({ addressName }) => (/^\d/.test(addressName ?? '') ? [addressName!] : []));
    // Counts equal names: two addresses named after the same product give 2, so a missing
    // duplicate shows up too.
    return Object.fromEntries(names.map((name) => [name, names.filter((other) => other === name).length]));
  };
  const street = { streetAddress: '9 Main Road', suburb: 'Westdene', city: 'Bloemfontein', suburbPostcode: '9301' };
  return {
    operations: {
      'add an address': () => onboardingService.addAddress({ ...street, addressName: oneOf(GOODS[who]) }),
      'delete an address': () => {
        const address = oneOf(addressService.addresses ?? []);
        return address?.addressId && addressService.deleteAddress(address.addressId);
      },
    },
    open: () => addressService.fetchAddresses(),
    shown: () => named(addressService.addresses ?? []),
    kept: (shopper) => (shopper === 'guest' ? {} : named(shop.shop.addresses.of(shopper))),
  };
};

async function signIn() {
  const shopper = oneOf(Object.keys(EMAILS) as (keyof typeof EMAILS)[]);
  await app.authInstance.requestAndSaveUserToken({ username: EMAILS[shopper], password: TEST_PASSWORD });
  // Changes only after the token has come, so a refused sign-in leaves the previous shopper as the
  // expected one.
  who = shopper;
  // Takes the same order as `welcome` does in the app: first the guest's cart ID, then the merge.
  const guestsCart = await app.cartService.getCartId({ toMerge: true });
  if (guestsCart) await app.cartService.mergeCart(guestsCart);
}

async function signOut() {
  who = 'guest';
  // The loop catches a failed sign-in but not a failed sign-out, which therefore fails the test.
  await app.authInstance.signOut();
}

const trouble = (): Record<string, () => unknown> => {
  // This is the shop's own object and hides the outer function of the same name.
  const { trouble } = shop.shop;
  return {
    'refuse the next call': () =>
      trouble.fail(oneOf([400, 500, 504]), 1, oneOf(['/carts', '/wishLists', '/addresses'])),
    'lose the next reply': () => trouble.lose(1, oneOf(['/carts', '/wishLists', '/addresses'])),
    'late replies': () => (trouble.lateMs = below(40)),
  };
};

beforeAll(async () => {
  for (const level of ['log', 'debug', 'error'] as const)
    jest.spyOn(console, level).mockImplementation(() => undefined);
  shop = await openShop();
  app = await startApp();
});
afterAll(() => shop.close());

test(`whatever shoppers do, the app shows what the shop keeps, to each their own (SEED=${SEED})`, async () => {
  random = randomFrom(SEED);
  const rooms = { trolley: trolley(), wishlists: wishlists(), addresses: addresses() };
  const calm: [string, () => unknown][] = Object.values(rooms).flatMap((room) => Object.entries(room.operations));
  const operations = [...calm, ...Object.entries(trouble())];
  const done = new Set<string>();

  for (let run = 0; run < RUNS; run += 1) {
    const open: Promise<unknown>[] = [];
    const log: string[] = [];
    // Of 12 runs, 0, 3, 6 and 9 are calm: they draw no troubles and only get a fixed delay.
    const isCalm = run % 3 === 0;
    if (isCalm) shop.shop.trouble.lateMs = 20;
    for (let step = 0; step < STEPS; step += 1) {
      // One draw decides the step: a twentieth signs in, a twentieth signs out, and the rest use a
      // room or cause trouble.
      const session = random();
      if (session < 0.05) {
        log.push('sign in');
        await signIn().catch(() => undefined);
      } else if (session < 0.1) {
        log.push('sign out');
        await signOut();
      } else {
        const [name, operation] = oneOf(isCalm ? calm : operations);
        log.push(name);
        // Not awaited, so operations overlap with each other and with a change of shopper.
        // `Promise.resolve` also takes operations that return no promise, and failures are dropped
        // because only the final state counts.
        open.push(Promise.resolve(operation()).catch(() => undefined));
      }
      // In about four of ten steps everything started so far is waited for, which mixes quiet
      // moments with overlapping calls.
      if (random() < 0.4) await Promise.all(open);
    }
    log.forEach((name) => done.add(name));
    // Comes before the rooms are opened, so that trouble left over from the steps does not hit the
    // calls that the checks rely on.
    shop.shop.trouble.heal();
    await Promise.all(open);

    // Without failures the badge is right before anybody opens the trolley.
    const { cartLoading$, cartBadge$ } = app.cartService;
    // Goes on at the first value that says nothing is loading, as the badge is read right after.
    await firstValueFrom(cartLoading$.pipe(filter((isLoading) => !isLoading)));
    const badge = cartBadge$.getValue();
    if (isCalm && badge !== null) {
      // The badge counts units and not lines: 2 of one product and 3 of another make 5.
      const count = Object.values(rooms.trolley.kept(who)).reduce((sum, units) => sum + units, 0);
      expect({ run, who, log, badge }).toEqual({ run, who, log, badge: count });
    }

    for (const [name, room] of Object.entries(rooms)) {
      await room.open();
      // `run`, `who` and `log` are equal on both sides; they are there to be printed when the rest
      // differs.
      expect({ run, who, log, [name]: room.shown() }).toEqual({ run, who, log, [name]: room.kept(who) });
      for (const shopper of Object.keys(EMAILS) as Shopper[]) {
        // Both customers are checked, whoever is signed in. Guest goods are allowed, since a merge
        // moves them to a customer; what remains would belong to the other customer.
        const foreign = Object.keys(room.kept(shopper)).filter(
          (code) => !GOODS[shopper].includes(code) && !GOODS.guest.includes(code),
        );
        expect({ run, log, shopper, foreign }).toEqual({ run, log, shopper, foreign: [] });
      }
    }
  }
  // Fails when an operation was never drawn, so too few runs or steps can break the test although
  // the app is right.
  expect([...done].sort()).toEqual([...operations.map(([name]) => name), 'sign in', 'sign out'].sort());
});
