import type { DropdownItem } from '@/ui/form/Dropdown';

export enum LicenceType {
  Domestic = 'DOMESTIC',
  Business = 'BUSINESS',
  Dealer = 'DEALER',
  HolidayHome = 'HOLIDAY',
}

/** Which number a licence is looked up by. */
export enum IDType {
  IDNumber = 'ID_NUMBER',
  TVLicence = 'TV_LICENCE_NUMBER',
  EasyPayTransactionNumber = 'EASYPAY_TRANSACTION_NUMBER',
}

export enum TVLicenceAction {
  /** Applies for a licence. */
  New = 'NEW',
  /** Links one that there is. */
  Update = 'UPDATE',
}

export const LICENCE_TYPE_OPTIONS: readonly DropdownItem[] = [
  { label: 'Domestic', value: LicenceType.Domestic },
  { label: 'Business', value: LicenceType.Business },
  { label: 'Dealer', value: LicenceType.Dealer },
  { label: 'Holiday Home', value: LicenceType.HolidayHome },
];

/** What people write between the digits of an ID, a licence or a phone number. */
export const NO_LETTER_OR_DIGIT = /[^a-z\d]/gi;

/** Such a licence is known by its own number, a person's by the ID number. */
export const isCompanyLicence = (type: LicenceType): boolean =>
  type === LicenceType.Business || type === LicenceType.Dealer;

/** What a look-up finds. */
export interface TVLicenceQuery {
  status?: string;
  tvLicense?: {
    noLinkedAccounts?: boolean;
    tvLicenseCreateUpdateWsDTO?: { accountNumber?: string };
  };
}

/** Every part is text, the photo too, and their order counts. */
export type TVLicenceUpdateForm = FormData;

export interface TVLicenceVerification {
  status?: string;
  message?: string;
  hasValidationErrors?: boolean;
  errorFields?: { entry?: { key?: string; value?: string }[] };
  errors?: { message?: string }[];
  tvLicense?: {
    /** The licence is verified and linked to the cart. */
    confirmVerification?: boolean;
    noLinkedAccounts?: boolean;
    tvLicenseArrearsAmount?: number | string;
    /** The price of a new licence. */
    tvLicenseFeesAmount?: number | string;
  };
}
