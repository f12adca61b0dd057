/*
 * Shapes a finished checkout into the reply that a client reads, with the stores where an order
 * can be collected. `checkoutDetails` is the entry: it adds status, modes, store and addresses
 * around `cartData`, which turns each consignment and its lines into nested entries. Prices,
 * shortages and the split into consignments arrive ready in the `Checkout`; this code selects and
 * formats them and changes nothing in the cart.
 */
import { type AddressRecord, addressReply } from '../../addresses';
import { usedCoupon } from '../../carts';
import { canBeCollected, canBeDelivered, type Checkout, type Consignment, hasMode } from '../../checkout';
import { licenceFields } from '../../licences';
import { FREE_DELIVERY_FROM, type PricedLine, type Totals } from '../../pricing';
import { regionReply } from '../../regions';
import type { CouponRecord } from '../coupons';
import { kilometresBetween, type StoreRecord } from '../stores';
import { listedProduct } from './commerceProduct';
import { type Asked, deliveryDays, groupedMoney } from './common';
import { amounts } from './trolley';

// A checkout and the stores to collect from, as the commerce platform tells them.

const WEEK = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];

/** Stores whose code ends in an odd number rest on Sundays. */
function openingDay({ code }: StoreRecord, weekDay: string) {
  if (weekDay === 'Sun' && Number(code.slice(1)) % 2 === 1) return { weekDay, closed: true };
  const [from, to] = weekDay === 'Sun' ? ['09:00', '14:00'] : ['08:00', weekDay === 'Sat' ? '17:00' : '18:00'];
  return { weekDay, closed: false, openingTime: { formattedHour: from }, closingTime: { formattedHour: to } };
}

/**
 * `from` needs only coordinates, and the distance is measured from there to the store.
 */
export function collectionStore(store: StoreRecord, from: Pick<StoreRecord, 'latitude' | 'longitude'>) {
  return {
    name: store.code,
    displayName: `Telvo ${store.name}`,
    distanceKm: kilometresBetween(from, store),
    address: {
      formattedAddress: [store.street, store.suburb, store.city, store.postalCode].join(', '),
      phone: `0800 000 1${store.code.slice(1)}`,
    },
    openingHours: { weekDayOpeningList: WEEK.map((weekDay) => openingDay(store, weekDay)) },
  };
}

/**
 * Without a coupon the list is empty, not missing. The value is the discount worked out in the
 * totals, not a figure from the coupon.
 */
export const voucherInfo = (coupon: CouponRecord | undefined, { couponDiscount }: Totals) =>
  coupon ? [{ code: coupon.code, description: coupon.description, value: couponDiscount }] : [];

/**
 * Spreading `false` adds nothing, so the discount field is absent when there is no discount.
 */
function entry({ product, quantity, total, customerDiscount }: PricedLine, code: string, asked: Asked) {
  return {
    quantity,
    orderEntry: {
      code,
      quantity,
      totalPrice: groupedMoney(total),
      ...(customerDiscount > 0 && { staffPensionerDiscount: groupedMoney(customerDiscount) }),
      product: listedProduct(product, asked),
    },
  };
}

function consignment({ mode, lines }: Consignment, code: string, asked: Asked) {
  // Codes nest: the second line of the first consignment of cart X is X-1-2.
  const entries = lines.map((line, index) => entry(line, `${code}-${index + 1}`, asked));
  // The delivery estimate comes from the first line alone and is undefined for a consignment
  // without lines.
  return {
    code,
    estimatedFulfilmentDescription: lines[0] && deliveryDays(lines[0].product, asked.store),
    selectedFufilmentMode: mode,
    entries,
    deliveryGroups: [{ entries }],
  };
}

function cartData({ cart, account, store, consignments, totals, shortages }: Checkout, asked: Asked) {
  // Consignments are numbered before they are parted into deliver and collect, so no code occurs
  // in both lists.
  const all = consignments.map((one, index) => consignment(one, `${cart.code}-${index + 1}`, asked));
  return {
    code: cart.code,
    consignmentsForDeliver: all.filter(({ selectedFufilmentMode }) => selectedFufilmentMode === 'DELIVER'),
    consignmentsForCollect: all.filter(({ selectedFufilmentMode }) => selectedFufilmentMode === 'COLLECT'),
    ...amounts(totals),
    hasTvLicenceInfo: totals.lines.some(({ product }) => product.fee),
    isFreeDelivery: totals.freeDelivery,
    orderThresholdValue: FREE_DELIVERY_FROM,
    voucherInfo: voucherInfo(usedCoupon(cart, store), totals),
    recipientDetailsDeliver: { contactNumber: account.mobileNumber },
    invalidCartModifications: shortages.map(({ productCode, status, subject }) => ({
      value: { entry: { product: { code: productCode } }, statusCode: status, statusMessage: subject },
    })),
  };
}

/** A checkout that lacks stock is refused, and still says what it holds. */
export function checkoutDetails(checkout: Checkout, addresses: readonly AddressRecord[], asked: Asked) {
  const { address, store, pickupStore, consignments, totals, shortages } = checkout;
  const products = totals.lines.map(({ product }) => product);
  // One collected consignment is enough to report `COLLECT`, even when others are delivered. The
  // split message appears only when a pickup-only product is present and something is still
  // delivered.
  const isCollected = hasMode(consignments, 'COLLECT');
  const hasPickupOnly = products.some(({ pickupOnly }) => pickupOnly);
  // The first shortage alone supplies the message, while `cartData` lists them all.
  // `collectionStore` measures the distance from the shopper's store to the pickup store, and the
  // licence fields come last, so they would win over an earlier key of the same name.
  return {
    ...(shortages[0] ? { status: 'Failure', message: shortages[0].subject } : { status: 'Success' }),
    hasValidationErrors: shortages.length > 0,
    cartData: cartData(checkout, asked),
    eligibleForDelivery: products.some(canBeDelivered),
    eligibleForCollection: products.some(canBeCollected),
    ...(hasPickupOnly &&
      hasMode(consignments, 'DELIVER') && {
        autoSplitMessage: "Some of your items can only be picked up, so we've split your order.",
      }),
    selectedFulfilmentMode: isCollected ? 'COLLECT' : 'DELIVER',
    selectedStore: collectionStore(pickupStore, store),
    selectedRegion: regionReply(store),
    addressList: { addresses: addresses.map(addressReply) },
    ...(address && { selectedAddressCode: address.addressId }),
    ...licenceFields(checkout.cart),
  };
}
