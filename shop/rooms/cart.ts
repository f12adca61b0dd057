import type { FastifyRequest } from 'fastify';
import type { Caller } from '../access';
import { servingStores } from '../addresses';
import { askedFor } from '../asked';
import {
  type Cart,
  linesOf,
  MOST_LIQUOR,
  needsTvLicence,
  refuseShortage,
  type Shortage,
  takeStore,
  usedCoupon,
} from '../carts';
import { hasMuchLiquor } from '../licences';
import { couponDiscount, type TrolleyLine } from '../pricing';
import { couponOf, COUPONS } from '../range/coupons';
import { productOf } from '../range/range';
import { trolleyRecord, voucher } from '../range/replies/trolley';
import { storeOrFallback } from '../range/stores';
import { invalid, notFound } from '../refusal';
import type { Room, Shop } from '../shop';
import { numberOf, textOf, type Values, valuesOf } from '../values';

const CARTS = '/telhybris/v2/telvo/users/:user/carts';

type CartRequest = FastifyRequest<{
  Params: { user: string; cart: string; entry: string };
  Querystring: Values;
  Body: Values | undefined;
}>;

/** Trolleys of guests and shoppers. */
export const cartRoom: Room = (app, shop) => {
  const { carts } = shop;

  shop.unitsInCart = (caller, cartId) => {
    try {
      return unitsOf(carts.find(caller, cartId || 'current'));
    } catch {
      return undefined;
    }
  };

  const open = (request: CartRequest, cartId = request.params.cart) => {
    const caller = shop.access.user(request, request.params.user);
    const cart = carts.find(caller, cartId);
    takeStore(cart, request.query.storeId ?? request.query.pos);
    return { caller, cart };
  };
  const reply = (request: CartRequest, caller: Caller, cart: Cart) => cartReply(shop, request, caller, cart);

  app.get(`${CARTS}/:cart`, async (request: CartRequest) => {
    const { caller, cart } = open(request);
    return reply(request, caller, cart);
  });

  app.delete(`${CARTS}/:cart`, async (request: CartRequest) => {
    const { caller, cart } = open(request);
    cart.lines = [];
    delete cart.couponCode;
    delete cart.tvLicence;
    delete cart.isLiquorDeclared;
    return reply(request, caller, cart);
  });

  app.post(`${CARTS}/createAndAddToCart`, async (request: CartRequest) => {
    const { entries, code } = request.body ?? {};
    const caller = shop.access.user(request, request.params.user);
    const asked = listOf(entries).map(({ productCode, quantity }) => ({
      productCode: textOf(productCode),
      quantity: wholeNumber(quantity, 1),
    }));
    if (asked.length === 0) throw invalid('entries', 'Nothing to add');
    for (const { productCode } of asked) {
      if (!productOf(productCode)) throw notFound(`There is no product '${productCode}'`, 'Unknown product');
    }
    const isShopper = request.params.user !== 'anonymous' && caller.account;
    const known = isShopper ? carts.ofShopper(isShopper.id) : textOf(code) && carts.find(caller, textOf(code));
    const cart = known || carts.create();
    takeStore(cart, request.query.storeId);

    const shortages = asked.flatMap(({ productCode, quantity }) => carts.add(cart, productCode, quantity) ?? []);
    const refused = shortages.filter(({ quantityAdded }) => quantityAdded === 0);
    if (refused[0] && refused.length === asked.length) {
      if (!known) carts.remove(cart);
      throw refuseShortage(refused[0]);
    }
    const response = reply(request, caller, cart);
    return { ...response, status: 'Success', cart: { ...response.cart, ...shortageFields(shortages) } };
  });

  app.post(`${CARTS}/updateCartItem`, async (request: CartRequest) => {
    const { code, entries } = request.body ?? {};
    const { caller, cart } = open(request, textOf(code) || 'current');
    const changes = listOf(entries).map(({ entryNumber, quantity }) => {
      const line = lineWith(cart, entryNumber);
      const wanted = wholeNumber(quantity, 0);
      const product = productOf(line.productCode);
      const most = product ? carts.most(cart, product) : 0;
      // Fewer than before is fine, though there may be fewer still.
      if (product && wanted > most && wanted > line.quantity) {
        throw refuseShortage(carts.shortage(cart, product, wanted, most));
      }
      return { line, wanted };
    });
    for (const { line, wanted } of changes) line.quantity = wanted;
    cart.lines = cart.lines.filter(({ quantity }) => quantity > 0);
    return reply(request, caller, cart);
  });

  app.delete(`${CARTS}/:cart/entries/:entry`, async (request: CartRequest) => {
    const { caller, cart } = open(request);
    const line = lineWith(cart, request.params.entry);
    cart.lines = cart.lines.filter((other) => other !== line);
    return reply(request, caller, cart);
  });

  // The trolley that was filled before signing in goes into the shopper's own.
  app.post(CARTS, async (request: CartRequest) => {
    const account = shop.access.shopper(request);
    const caller = shop.access.user(request, request.params.user);
    const guests = carts.find(caller, textOf(request.query.anonymousGuid));
    if (guests.customerId) throw notFound('cart', 'No cart created yet.');
    const cart = carts.ofShopper(account.id);
    takeStore(cart, request.query.storeId);
    const shortages = guests.lines.flatMap(({ productCode, quantity }) => carts.add(cart, productCode, quantity) ?? []);
    cart.couponCode ??= guests.couponCode;
    carts.remove(guests);
    const response = reply(request, caller, cart);
    return { ...response, cart: { ...response.cart, ...shortageFields(shortages) } };
  });

  app.get(`${CARTS}/:cart/coupons/couponsList`, async (request: CartRequest) => {
    const { cart } = open(request);
    const lines = linesOf(cart);
    const usable = COUPONS.filter((coupon) => 'discount' in couponDiscount(coupon, lines, storeOfCart(cart)));
    return { vouchers: usable.map(voucher) };
  });

  app.post(`${CARTS}/:cart/coupons/apply`, async (request: CartRequest) => {
    const { cart } = open(request);
    const applied = usedCoupon(cart, storeOfCart(cart));
    if (applied) return refusedCoupon(`Only one coupon for an order: ${applied.code} is in use`);
    return useCoupon(cart, textOf(request.body?.couponCode));
  });

  app.post(`${CARTS}/:cart/coupons/remove`, async (request: CartRequest) => {
    const { cart } = open(request);
    const code = textOf(request.body?.couponCode).toUpperCase();
    if (!cart.couponCode || cart.couponCode !== code) return refusedCoupon(`Coupon ${code} is not in use`);
    delete cart.couponCode;
    return { status: 'Success', couponApplied: false, message: 'Coupon removed' };
  });

  app.post(`${CARTS}/:cart/coupons/replace`, async (request: CartRequest) => {
    const { cart } = open(request);
    const code = textOf(request.body?.removeCouponCode).toUpperCase();
    if (cart.couponCode !== code) return refusedCoupon(`Coupon ${code} is not in use`);
    return useCoupon(cart, textOf(request.body?.couponCode));
  });
};

const unitsOf = (cart: Cart): number => linesOf(cart).reduce((sum, { quantity }) => sum + quantity, 0);

const storeOfCart = ({ storeCode }: Cart) => storeOrFallback(storeCode);

function listOf(value: unknown): Values[] {
  if (!Array.isArray(value)) throw invalid('entries', 'Give the entries as a list');
  return value.map(valuesOf);
}

function wholeNumber(value: unknown, least: number): number {
  const number = numberOf(value);
  if (number === undefined || !Number.isInteger(number) || number < least) {
    throw invalid('quantity', 'Give the quantity as a whole number');
  }
  return number;
}

function lineWith(cart: Cart, entryNumber: unknown): Cart['lines'][number] {
  const line = cart.lines[numberOf(entryNumber) ?? -1];
  if (!line) throw invalid('entry', 'This product is not in your trolley any more');
  return line;
}

const shortageFields = (shortages: readonly Shortage[]) => ({
  ...(shortages.length > 0 && {
    modifiedProducts: shortages.map(({ productCode, status, quantity, quantityAdded }) => ({
      code: productCode,
      status,
      quantity,
      quantityAdded,
    })),
    cartErrors: {
      errors: shortages.map(({ reason, subject }) => ({ failureReason: reason, failureSubject: subject })),
    },
  }),
});

const refusedCoupon = (message: string) => ({ status: 'Failure', couponApplied: false, message });

function useCoupon(cart: Cart, code: string) {
  const coupon = couponOf(code);
  if (!coupon) return refusedCoupon(`There is no coupon ${code}`);
  const result = couponDiscount(coupon, linesOf(cart), storeOfCart(cart));
  if ('refusal' in result) return refusedCoupon(result.refusal);
  cart.couponCode = coupon.code;
  return { status: 'Success', couponApplied: true, message: `Coupon ${coupon.code} applied` };
}

function cartReply(shop: Shop, request: CartRequest, caller: Caller, cart: Cart) {
  const { query, body } = request;
  const isNewTvLicence = query.isEnhancedTvLicenseFlow === 'true';
  const skipsLiquor = query.skipLiquorLicense === 'true' || body?.skipLiquorLicense === true;
  const totals = shop.carts.totals(cart, caller);
  const coupon = usedCoupon(cart, storeOfCart(cart));
  const address = shop.addresses.deliveryOf(caller, cart);
  const lacksLicence = needsTvLicence(totals.lines) && !cart.tvLicence;
  const invalidCartModifications = invalidLines(shop, cart, totals.lines, {
    tvLicence: lacksLicence && !isNewTvLicence,
    liquor: !skipsLiquor,
  });
  return {
    cart: {
      ...trolleyRecord(totals, askedFor(shop, request, cart.storeCode)),
      code: cart.code,
      guid: cart.guid,
      appliedVouchers: coupon ? [voucher(coupon)] : [],
      tvLicenseNotAdded: lacksLicence,
      ...(address && { deliveryAddress: servingStores(address) }),
    },
    invalidCartModifications,
    cartValid: totals.lines.length > 0 && invalidCartModifications.length === 0,
  };
}

/** Lines that can't be ordered as they are. */
function invalidLines(
  shop: Shop,
  cart: Cart,
  lines: readonly TrolleyLine[],
  checks: { tvLicence: boolean; liquor: boolean },
) {
  const isLiquorRefused = checks.liquor && hasMuchLiquor(lines);
  return lines.flatMap(({ product, quantity }, entryNumber) => {
    const note = (statusCode: string, statusMessage: string, quantityAdded = quantity) => ({
      value: {
        entry: { entryNumber, product: { code: product.code } },
        statusCode,
        statusMessage,
        quantity,
        quantityAdded,
      },
    });
    const most = product.fee ? quantity : shop.carts.most(cart, product);
    const short = quantity > most ? shop.carts.shortage(cart, product, quantity, most) : undefined;
    return [
      ...(short ? [note(short.status, short.subject, most)] : []),
      // The app words this one itself.
      ...(checks.tvLicence && product.tvLicence ? [note('noTvLicence', '')] : []),
      ...(isLiquorRefused && product.liquor
        ? [note('noLiquorLicence', `More than ${MOST_LIQUOR} bottles need a liquor licence`)]
        : []),
    ];
  });
}
