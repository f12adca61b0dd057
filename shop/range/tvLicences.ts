export type LicenceType = 'DOMESTIC' | 'HOLIDAY' | 'BUSINESS' | 'DEALER';

/** A licence in the broadcaster's register. */
export interface LicenceRecord {
  type: LicenceType;
  /** A person's ID number, or a company's registration number. */
  holder: string;
  accountNumber: string;
  isInArrears?: true;
}

/** All made up. */
export const LICENCES = {
  domestic: { type: 'DOMESTIC', holder: '8001015009087', accountNumber: '300100001' },
  holiday: { type: 'HOLIDAY', holder: '8001015009087', accountNumber: '300100002' },
  withoutHolidayHome: { type: 'DOMESTIC', holder: '8505055001085', accountNumber: '300100003' },
  inArrears: { type: 'DOMESTIC', holder: '9009095002087', accountNumber: '300100004', isInArrears: true },
  business: { type: 'BUSINESS', holder: '2010/000001/07', accountNumber: '300200001' },
  dealer: { type: 'DEALER', holder: '2015/000002/07', accountNumber: '300300001' },
} as const satisfies Record<string, LicenceRecord>;

/** Numbers that the broadcaster refuses, by the field that they are given in. */
export const REFUSED_NUMBERS = {
  idPassport: '7007075003085',
  regOwner: '2000/999999/07',
  licenceEasypay: '999999999',
} as const;

/** A valid ID number, and like all others without a licence. */
export const ID_WITHOUT_LICENCE = '9503035004088';

export const isOfCompany = (type: LicenceType): boolean => type === 'BUSINESS' || type === 'DEALER';

/** People are found by their ID numbers, companies by the number of the licence. */
export function licenceOf(type: LicenceType, number: string): LicenceRecord | undefined {
  return Object.values(LICENCES).find(
    (licence) => licence.type === type && (isOfCompany(type) ? licence.accountNumber : licence.holder) === number,
  );
}
