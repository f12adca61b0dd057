import type { FastifyRequest } from 'fastify';
import type { Account } from '../accounts';
import { askedFor } from '../asked';
import { type Cart, linesOf, takeStore, usedCoupon } from '../carts';
import { canBeCollected, type Checkout, hasMode, isDeliverable, modesOf, prepareCheckout, supplies } from '../checkout';
import { licenceRefusal } from '../licences';
import type { Order, Recipient } from '../orders';
import { isPaymentMode } from '../payments';
import { productOf } from '../range/range';
import { checkoutDetails, collectionStore } from '../range/replies/checkout';
import { kilometresBetween, storeOf, type StoreRecord, STORES } from '../range/stores';
import { failure, invalid, Refusal } from '../refusal';
import type { Room } from '../shop';
import { numberOf, textOf, type Values, valuesOf } from '../values';
import { paymentInvitation } from './payment';

const USER = '/telhybris/v2/telvo/users/current';
const CHECKOUT = `${USER}/carts/:cart/checkout`;
const STORES_LISTED = 6;

type CheckoutRequest = FastifyRequest<{ Params: { cart: string }; Querystring: Values; Body: Values | undefined }>;

/** From a trolley, or one product that is bought at once, to an order that awaits its payment. */
export const checkoutRoom: Room = (app, shop) => {
  const { access, addresses, carts, orders } = shop;

  const open = (request: CheckoutRequest, cartId = request.params.cart) => {
    const account = access.shopper(request);
    const cart = carts.find({ account }, cartId);
    if (cart.lines.length === 0) throw invalid('cart', 'Your trolley is empty');
    return { account, cart };
  };

  const details = (request: CheckoutRequest, account: Account, cart: Cart) => {
    const checkout = prepareCheckout(shop, account, cart);
    cart.toldModes = modesOf(checkout);
    return checkoutDetails(checkout, addresses.of(account.id), askedFor(shop, request, checkout.store.code));
  };

  const canHandOver = (store: StoreRecord, cart: Cart) =>
    linesOf(cart).every((line) => !canBeCollected(line.product) || supplies(shop, store, line));

  app.get(`${CHECKOUT}/checkout-details`, async (request: CheckoutRequest) => {
    const { account, cart } = open(request);
    const { addressCode, deliveryMode, pos } = request.query;
    if (textOf(addressCode)) addresses.choose(account.id, textOf(addressCode), cart.isBuyNow ? cart : undefined);
    takeStore(cart, pos);
    wantMode(cart, deliveryMode);
    return details(request, account, cart);
  });

  app.get(`${USER}/buyNowCart/createAndGetCheckoutSummary`, async (request: CheckoutRequest) => {
    const account = access.shopper(request);
    const { productCode, deliveryMode, pos } = request.query;
    const product = productOf(textOf(productCode));
    const quantity = numberOf(request.query.quantity) ?? 1;
    if (!product || product.fee || !Number.isInteger(quantity) || quantity < 1) {
      throw new Refusal(400, failure('This product cannot be bought'));
    }
    const cart = carts.createBuyNow(account.id);
    cart.lines = [{ productCode: product.code, quantity }];
    takeStore(cart, pos);
    wantMode(cart, deliveryMode);
    return details(request, account, cart);
  });

  app.post(`${CHECKOUT}/move-entries`, async (request: CheckoutRequest) => {
    const { account, cart } = open(request);
    wantMode(cart, request.body?.destination);
    if (cart.wantsPickup) cart.pickupStoreCode = storeOf(textOf(request.body?.pos))?.code;
    return details(request, account, cart);
  });

  app.post(`${CHECKOUT}/setConsignmentDeliveryPos`, async (request: CheckoutRequest) => {
    const { account, cart } = open(request);
    const store = storeOf(textOf(request.body?.pos));
    if (!store || !canHandOver(store, cart)) return failure('This store cannot supply your order');
    cart.wantsPickup = true;
    cart.pickupStoreCode = store.code;
    return details(request, account, cart);
  });

  app.get(`${CHECKOUT}/stock-sources`, async (request: CheckoutRequest) => {
    const { cart } = open(request);
    const latitude = numberOf(request.query.latitude);
    const longitude = numberOf(request.query.longitude);
    if (latitude === undefined || longitude === undefined) throw invalid('position', 'Give latitude and longitude');
    const place = { latitude, longitude };
    return {
      validCollectionStores: STORES.filter((store) => canHandOver(store, cart))
        .sort((one, other) => kilometresBetween(place, one) - kilometresBetween(place, other))
        .slice(0, STORES_LISTED)
        .map((store) => collectionStore(store, place)),
    };
  });

  const placeOrder = async (request: CheckoutRequest) => {
    const cartId = textOf(request.body?.cartId);
    const paymentMode = textOf(request.body?.paymentMode);
    if (orders.ofCustomer(access.shopper(request).id).some(({ cartCode }) => cartCode === cartId)) {
      return failure('This has been ordered already. You can pay for it under My Orders.');
    }
    const { account, cart } = open(request, cartId);
    const checkout = prepareCheckout(shop, account, cart);
    const recipient = recipientOf(valuesOf(request.body?.recipientInfo));
    const [shortage] = checkout.shortages;
    if (shortage) return { ...failure(shortage.subject), hasValidationErrors: true };
    const { toldModes = {} } = cart;
    const goesAnotherWay = Object.entries(modesOf(checkout)).some(([code, mode]) => (toldModes[code] ?? mode) !== mode);
    if (goesAnotherWay) return { ...failure('Some products can no longer be picked up'), hasValidationErrors: true };
    const unlawful = licenceRefusal(cart);
    if (unlawful) return failure(unlawful);
    if (!isPaymentMode(paymentMode)) return failure('Please choose a way to pay.');
    if (hasMode(checkout.consignments, 'DELIVER')) {
      if (!isDeliverable(checkout.address)) return failure('Please add a valid delivery address.');
      if (!recipient.delivery) return failure('Please give a name and a number for the delivery.');
    }

    const order = orders.place({ ...orderOf(checkout), recipient });
    carts.remove(cart);
    return paymentInvitation(shop, request, order, paymentMode);
  };
  app.post(`${USER}/orders`, placeOrder);
  app.post(`${USER}/orders-v2`, placeOrder);
};

/** Back on delivery, the store that was chosen is forgotten, unless something must be picked up there. */
function wantMode(cart: Cart, mode: unknown) {
  cart.wantsPickup = textOf(mode) === 'COLLECT';
  if (!cart.wantsPickup && !linesOf(cart).some(({ product }) => product.pickupOnly)) delete cart.pickupStoreCode;
}

function recipientOf({ recipientDetailsDeliver, recipientDetailsCollect, deliveryOnWeekend }: Values): Recipient {
  const { fullName, contactNumber } = valuesOf(recipientDetailsDeliver);
  const { idType, idNumber } = valuesOf(recipientDetailsCollect);
  const delivery = {
    fullName: textOf(fullName),
    contactNumber: textOf(contactNumber),
    notOnSunday: deliveryOnWeekend === true,
  };
  return {
    ...(delivery.fullName && delivery.contactNumber && { delivery }),
    ...(textOf(idNumber) && { collection: { idType: textOf(idType), idNumber: textOf(idNumber) } }),
  };
}

function orderOf({ cart, account, address, store, pickupStore, consignments }: Checkout) {
  return {
    customerId: account.id,
    customer: account.staffPensionerType,
    cartCode: cart.code,
    storeCode: store.code,
    couponCode: usedCoupon(cart, store)?.code,
    status: 'AWAITING_PAYMENT',
    isRetryAllowed: true,
    groups: consignments.map(({ mode, lines }) => ({
      mode,
      step: 0,
      lines: lines.map(({ product, quantity }) => ({ productCode: product.code, quantity })),
    })),
    ...(address && hasMode(consignments, 'DELIVER') && { address: { ...address } }),
    ...(hasMode(consignments, 'COLLECT') && { pickupStoreCode: pickupStore.code }),
  } satisfies Partial<Order>;
}
