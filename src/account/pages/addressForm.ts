import type { FieldErrors, GuestAddress } from '../addressRecords';

/** The texts of an address that the shopper can type, with the label and the most characters of each. */
export const ADDRESS_FIELDS = {
  addressName: { label: 'Address Name', maxLength: 100, missing: 'name' },
  streetAddress: { label: 'Street Address', maxLength: 100, missing: 'street' },
  suburb: { label: 'My Suburb', maxLength: 100, missing: 'suburb' },
  building: { label: 'Complex, building, unit/floor number', maxLength: 50, missing: undefined },
  city: { label: 'City/Town', maxLength: 100, missing: 'city' },
  suburbPostcode: { label: 'Postal code', maxLength: 4, missing: 'postal' },
  deliveryInstructions: { label: 'Delivery instructions', maxLength: 200, missing: undefined },
} as const;

export type AddressField = keyof typeof ADDRESS_FIELDS;
export const FIELD_NAMES = Object.keys(ADDRESS_FIELDS) as AddressField[];

export interface AddressFormState {
  /** The phone's position is being looked up. */
  geoLoading: boolean;
  geoError: boolean;
  /** The details of a chosen place are on their way. */
  searchLoading: boolean;
  submitLoading: boolean;
  address?: GuestAddress;
  enableSubmit: boolean;
  missing?: Record<'name' | 'street' | 'suburb' | 'city' | 'postal', boolean>;
  /** Where the coordinates belong: the address as it was when they came. */
  located?: GuestAddress;
}

export const EMPTY_FORM: AddressFormState = {
  geoLoading: false,
  geoError: false,
  searchLoading: false,
  submitLoading: false,
  enableSubmit: false,
};

export type AddressFormAction =
  | { type: 'geoLoading' | 'geoError' | 'searchLoading' | 'submitLoading'; data: boolean }
  | { type: 'address'; data: GuestAddress; pageType?: 'default' | 'offline' };

const isBlank = (text: string | undefined | null) => !text?.trim();

export function addressReducer(state: AddressFormState, action: AddressFormAction): AddressFormState {
  switch (action.type) {
    case 'geoLoading':
    case 'geoError':
    case 'searchLoading':
    case 'submitLoading':
      return { ...state, [action.type]: action.data };
    case 'address': {
      const address = { ...state.address, ...action.data };
      const missing = {
        name: isBlank(address.addressName),
        street: isBlank(address.streetAddress),
        suburb: isBlank(address.suburb),
        city: isBlank(address.city),
        postal: address.suburbPostcode?.trim().length !== 4,
      };
      return {
        ...state,
        address,
        missing,
        enableSubmit: !Object.values(missing).includes(true),
        located: 'latitude' in action.data ? address : state.located,
      };
    }
    default:
      return state;
  }
}

/**
 * The address as the profile shall have it. Coordinates of another suburb, town or postal code would bring the
 * shopper the wrong store, so the platform finds them anew.
 */
export function withOwnCoordinates(address: GuestAddress, located: GuestAddress | undefined): GuestAddress {
  const hasMoved = (['suburb', 'city', 'suburbPostcode'] as const).some(
    (field) => !isBlank(located?.[field]) && located?.[field]?.trim() !== address[field]?.trim(),
  );
  return hasMoved ? { ...address, latitude: null, longitude: null } : address;
}

export type ServerMessages = Record<AddressField, string>;

export const NO_MESSAGES = Object.fromEntries(FIELD_NAMES.map((name) => [name, ''])) as ServerMessages;

/** Undefined when the server named no field at all. */
export function messagesOf(errors: FieldErrors | undefined): Partial<ServerMessages> | undefined {
  if (!errors?.entry?.length) return undefined;
  const known = errors.entry.filter(({ key }) => Object.hasOwn(ADDRESS_FIELDS, key));
  return Object.fromEntries(known.map(({ key, value }) => [key, value]));
}

/** What stands under a field. */
export function fieldMessage(value: string | undefined, maxLength: number, isRequired: boolean): string {
  if (value && value.length > maxLength) return `This field exceeds the max length of ${maxLength}`;
  return isRequired && isBlank(value) ? 'This field is required' : '';
}
