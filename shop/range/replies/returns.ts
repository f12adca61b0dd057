import type { Account } from '../../accounts';
import type { AddressRecord } from '../../addresses';
import type { Order } from '../../orders';
import type { OrderLine, Return, ReturnedLine } from '../../returns';
import { faultsOf, needsPhoto, questionsOf, REASONS, RESOLUTIONS } from '../returnRules';
import { listedProduct } from './commerceProduct';
import { type Asked, groupedMoney, pictureAddress } from './common';
import { orderRecord, orderRow } from './orders';

// Returns as the commerce platform tells them.

export const photoAddress = (origin: string, name: string): string => `${origin}/medias/returns/${name}`;

/** A row of the returns list: for what is left to return, or for what has gone back. */
export function returnRow(order: Order, returnable: boolean, asked: Asked) {
  const { code, placed, status, total, isRetryAllowed } = orderRow(order, asked);
  return { code, placed, status: returnable ? status : 'RETURN_REQUESTED', total, isRetryAllowed, returnable };
}

/** Of a line that can be returned, only the units that are left count. */
function orderEntry({ entryNumber, product, ordered, left, paid, bar }: OrderLine, asked: Asked) {
  const quantity = bar ? ordered : left;
  // Here a picture's address names its format.
  const images = product.picture
    ? [{ url: `${pictureAddress(asked.origin, product, 'front', 240)}?format=medium` }]
    : [];
  return {
    entryNumber,
    quantity,
    totalPrice: groupedMoney(paid * quantity),
    product: { ...listedProduct(product, asked), images, price: groupedMoney(paid) },
    ...(bar && { nonReturnableReasons: bar }),
  };
}

/** "IN_PROGRESS" reads "In progress". */
const readable = (status: string) => status.charAt(0) + status.slice(1).toLowerCase().replaceAll('_', ' ');

export function returnableEntries(order: Order, lines: OrderLine[], { entries }: Return, asked: Asked) {
  const { created, totalPrice, statusFriendly } = orderRecord(order, asked);
  const told = (some: OrderLine[]) => some.map((line) => orderEntry(line, asked));
  return {
    orderCode: order.code,
    orderData: { created, totalPrice, statusFriendly: readable(statusFriendly) },
    selectedReturnEntries: told(entries.map(({ entryNumber }) => lines[entryNumber]!)),
    returnableEntries: told(lines.filter(({ bar }) => !bar)),
    nonReturnableEntries: told(lines.filter(({ bar }) => bar)),
  };
}

function returnEntry(entry: ReturnedLine, line: OrderLine, asked: Asked) {
  const faults = faultsOf(entry, line.product);
  return {
    orderEntry: orderEntry(line, asked),
    expectedQuantity: entry.quantity,
    returnReason: entry.reason,
    returnResolution: entry.resolution,
    notes: entry.notes,
    isImageRequiredForReason: needsPhoto(entry.reason),
    images: entry.photos.map((name) => ({ url: photoAddress(asked.origin, name) })),
    ...questionsOf(line.product),
    ...entry.answers,
    ...(faults.reason && { reasonNotValidMessage: 'Please select a reason for this return.' }),
    ...(faults.packaging && { productPackageErrorMessage: 'The courier takes packed items only.' }),
    validateAdditionalInfoMap: [
      { key: 'image', value: faults.photo },
      { key: 'packaging', value: faults.packaging },
    ],
  };
}

export function returnRequest({ entries }: Return, lines: OrderLine[], asked: Asked) {
  return {
    returnReasons: REASONS.map(({ label, value }) => ({ label, value })),
    returnResolutions: RESOLUTIONS,
    returnEntries: entries.map((entry) => returnEntry(entry, lines[entry.entryNumber]!, asked)),
  };
}

interface Collection {
  account: Account;
  addresses: AddressRecord[];
  chosenId: string | undefined;
  earliest: number;
}

export function collectionInfo(request: Return, { account, addresses, chosenId, earliest }: Collection) {
  return {
    collectionAddresses: addresses.map(({ addressId, addressName }) => ({
      addressId,
      addressName,
      defaultAddress: addressId === chosenId,
    })),
    returnRequestData: {
      customerEmailAddress: request.email,
      fullName: request.fullName,
      contactNumber: request.contactNumber ?? account.mobileNumber,
      returnPickUpDate: request.pickUpAt && new Date(request.pickUpAt).toISOString(),
      order: { user: { uid: account.email, name: `${account.firstName} ${account.lastName}` } },
    },
    eligibleReturnFromDate: new Date(earliest).toISOString(),
  };
}
