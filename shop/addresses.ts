import type { Caller } from './access';
import type { Core } from './core';
import { placesLike } from './range/suburbs';
import { mainStoreOf, type StoreRecord } from './range/stores';
import { notFound } from './refusal';
import { storeServing } from './regions';
import { defineSlice } from './state';
import { numberOf, textOf, type Values } from './values';

const TEXTS = {
  addressName: { most: 100, name: 'a name for this address' },
  streetAddress: { most: 100, name: 'a street and number' },
  suburb: { most: 100, name: 'a suburb' },
  city: { most: 100, name: 'a city or town' },
  building: { most: 50, name: '' },
  deliveryInstructions: { most: 200, name: '' },
} as const;

export type AddressRecord = Record<keyof typeof TEXTS | 'addressId' | 'suburbPostcode', string> & {
  latitude: number | null;
  longitude: number | null;
  defaultAddress: boolean;
};

/** What a cart knows of where it goes to. */
export interface Delivery {
  /** Only of a cart that is bought at once: a customer's trolley goes to the address that was chosen last. */
  addressId?: string;
  guestAddress?: AddressRecord;
}

interface Addresses {
  byCustomer: Record<string, AddressRecord[]>;
  /** Where each customer's trolley goes to. */
  chosen: Record<string, string>;
  next: number;
}

const first = (addressId: string, addressName: string, text: string, more: Partial<AddressRecord> = {}) => {
  const [streetAddress = '', suburb = '', city = '', suburbPostcode = ''] = text.split(', ');
  const place = placesLike(`${streetAddress} ${suburb}`)[0];
  return {
    addressId,
    addressName,
    streetAddress,
    suburb,
    city,
    suburbPostcode,
    building: '',
    deliveryInstructions: '',
    latitude: place?.latitude ?? null,
    longitude: place?.longitude ?? null,
    defaultAddress: false,
    ...more,
  };
};

const addressesSlice = defineSlice<Addresses>('addresses', () => ({
  byCustomer: {
    '0010000001': [
      first('8800000001', 'Home', '14 Main Road, Rivonia, Sandton, 2128', {
        defaultAddress: true,
        deliveryInstructions: 'Ring twice',
      }),
      first('8800000002', 'Holiday flat', '27 Main Road, Sea Point, Cape Town, 8005', { building: 'Flat 6' }),
      first('8800000003', 'Parents', '5 Church Street, Glenwood, Durban, 4001'),
    ],
    '0010000002': [
      first('8800000004', 'Home', '61 Church Street, Claremont, Cape Town, 7708', { defaultAddress: true }),
    ],
    // Whoever has no postal code can't be delivered to.
    '0010000004': [first('8800000005', 'Home', '8 Main Road, Hatfield, Pretoria', { defaultAddress: true })],
  },
  chosen: {},
  next: 8_800_000_006,
}));

/** Why an address is not taken: messages for its fields, or one for the whole. */
export interface AddressRefusal {
  message: string;
  entry: { key: string; value: string }[];
}

/** Everybody's addresses, and where trolleys are delivered to, for all rooms that deliver. */
export class AddressBook {
  constructor(private readonly shop: Core) {}

  private get addresses(): Addresses {
    return this.shop.state.of(addressesSlice);
  }

  of(customerId: string): AddressRecord[] {
    return (this.addresses.byCustomer[customerId] ??= []);
  }

  find(customerId: string, addressId: string): AddressRecord {
    const address = this.of(customerId).find((known) => known.addressId === addressId);
    if (!address) throw notFound('address', 'You have no such address any more.');
    return address;
  }

  /** Takes a new address, or with an id the changes to one that the customer has. */
  save(customerId: string, values: Values, addressId?: string): AddressRecord {
    const held = this.of(customerId);
    const known = addressId === undefined ? undefined : this.find(customerId, addressId);
    const address = addressOf(values, known?.addressId ?? String(this.addresses.next++));
    if (address.defaultAddress) for (const other of held) other.defaultAddress = false;
    if (known) Object.assign(known, address);
    else held.push(address);
    this.keepOneDefault(held);
    return known ?? address;
  }

  remove(customerId: string, addressId: string): void {
    const held = this.of(customerId);
    held.splice(held.indexOf(this.find(customerId, addressId)), 1);
    if (this.addresses.chosen[customerId] === addressId) delete this.addresses.chosen[customerId];
    this.keepOneDefault(held);
  }

  private keepOneDefault([first, ...others]: AddressRecord[]) {
    if (first && ![first, ...others].some(({ defaultAddress }) => defaultAddress)) first.defaultAddress = true;
  }

  /** From now on the customer's trolley goes there; a cart that is bought at once has an address of its own. */
  choose(customerId: string, addressId: string, buyNowCart?: Delivery): void {
    this.find(customerId, addressId);
    if (buyNowCart) buyNowCart.addressId = addressId;
    else this.addresses.chosen[customerId] = addressId;
  }

  /** Where a cart is delivered to; without a cart, where the customer's trolley will be. */
  deliveryOf({ account }: Pick<Caller, 'account'>, cart?: Delivery): AddressRecord | undefined {
    if (!account) return cart?.guestAddress;
    const held = this.of(account.id);
    const withId = (id: string | undefined) => held.find(({ addressId }) => addressId === id);
    return (
      withId(cart?.addressId) ??
      withId(this.addresses.chosen[account.id]) ??
      held.find(({ defaultAddress }) => defaultAddress)
    );
  }
}

/** The stores that serve an address, as a trolley names them. */
export function servingStores(address: AddressRecord): { closestStore: string; defaultStore: string } {
  const store: StoreRecord = storeServing(address);
  return { closestStore: store.code, defaultStore: mainStoreOf(store.region).code };
}

export function addressOf(values: Values, addressId: string): AddressRecord {
  const texts = Object.fromEntries(Object.keys(TEXTS).map((name) => [name, textOf(values[name])])) as Record<
    keyof typeof TEXTS,
    string
  >;
  // An address that was typed is looked up, so that the nearest store serves it.
  const place = placesLike(`${texts.suburb} ${texts.city}`)[0];
  return {
    ...texts,
    addressId,
    suburbPostcode: textOf(values.suburbPostcode),
    latitude: numberOf(values.latitude) || (place?.latitude ?? null),
    longitude: numberOf(values.longitude) || (place?.longitude ?? null),
    defaultAddress: values.defaultAddress === true,
  };
}

export function refusalOf(values: Values): AddressRefusal | undefined {
  const entry = Object.entries(TEXTS).flatMap(([key, { most, name }]) => {
    const text = textOf(values[key]);
    if (name && !text) return [{ key, value: `Please enter ${name}.` }];
    return text.length > most ? [{ key, value: `Please use at most ${most} characters.` }] : [];
  });
  if (!/^\d{4}$/.test(textOf(values.suburbPostcode))) {
    entry.push({ key: 'suburbPostcode', value: 'Please enter a postal code of 4 digits.' });
  }
  if (entry.length > 0) return { message: 'Please check the address.', entry };
  const isPostBox = /\bp\.?\s?o\.?\s?box\b/i.test(textOf(values.streetAddress));
  return isPostBox ? { message: 'We cannot deliver to a post box.', entry } : undefined;
}

/** An address as the commerce API gives it. Its one line has a place for every field, also for empty ones. */
export function addressReply(address: AddressRecord) {
  const { building, streetAddress, suburb, city, suburbPostcode } = address;
  return {
    ...address,
    countryIso: 'ZA',
    formattedAddress: [building, streetAddress, suburb, city, suburbPostcode].join(', '),
  };
}
