import { isFailure, isSuccess } from '@/platform/api/replyStatus';
import { isCompanyLicence, LicenceType, NO_LETTER_OR_DIGIT, type TVLicenceVerification } from '../../licenceRecords';

export const GENERIC_FAILURE = 'Something went wrong, please try again later';

export const LICENCE_TYPES = [
  { label: 'Domestic', type: LicenceType.Domestic },
  { label: 'Holiday home', type: LicenceType.HolidayHome },
  { label: 'Business', type: LicenceType.Business },
  { label: 'Dealer', type: LicenceType.Dealer },
];

export const FIELDS = {
  idNumber: {
    name: 'ID Number/ Passport Number',
    serverKey: 'idPassport',
    maxLength: 13,
    dropped: NO_LETTER_OR_DIGIT,
    fits: (length: number) => length >= 5,
  },
  companyReg: {
    name: 'Company Registration No.',
    serverKey: 'regOwner',
    maxLength: 14,
    dropped: /\s/g,
    fits: (length: number) => length === 11 || length === 14,
  },
  tvLicense: {
    name: 'TV Licence / EasyPay Number',
    serverKey: 'licenceEasypay',
    maxLength: 15,
    dropped: NO_LETTER_OR_DIGIT,
    fits: (length: number) => length >= 9,
  },
};

export type FieldKey = keyof typeof FIELDS;
export type FieldTexts = Partial<Record<FieldKey, string>>;

const FIELD_KEYS = Object.keys(FIELDS) as FieldKey[];

export const fieldsOf = (type: LicenceType): FieldKey[] =>
  isCompanyLicence(type) ? ['companyReg', 'tvLicense'] : ['idNumber'];

/** The field's error; empty when it has none. */
export function validateTextField(key: FieldKey, value = ''): string {
  const { name, fits } = FIELDS[key];
  if (value === '') return `Please enter ${name}`;
  return fits(value.length) ? '' : `Please enter valid ${name}`;
}

/** What both calls take. The fields of other types keep their texts, which are not sent. */
export function numbersOf(type: LicenceType, values: FieldTexts) {
  const sent = (key: FieldKey) => (fieldsOf(type).includes(key) && values[key]) || '';
  return [type, sent('companyReg'), sent('idNumber'), sent('tvLicense')] as const;
}

export type Outcome =
  | { kind: 'linked' }
  /** Only with a fee in the trolley. */
  | { kind: 'fee'; warning: string }
  /** `reported` is what analytics hear of it. */
  | { kind: 'refused'; genericError: string; fieldErrors?: FieldTexts; reported: string };

export function outcomeOfVerifying(reply: TVLicenceVerification, type: LicenceType): Outcome {
  if (reply.tvLicense?.confirmVerification) return { kind: 'linked' };
  if (isSuccess(reply)) {
    const warning = warningOf(reply, type);
    return warning ? { kind: 'fee', warning } : refusalOf({});
  }
  return isFailure(reply) && reply.hasValidationErrors ? refusalOfFields(reply, type) : refusalOf(reply);
}

export function outcomeOfConfirming(reply: TVLicenceVerification): Outcome {
  return isSuccess(reply) && reply.tvLicense?.confirmVerification ? { kind: 'linked' } : refusalOf(reply);
}

/** Nothing without the amount: nobody agrees to a fee that is not told. */
function warningOf({ tvLicense = {} }: TVLicenceVerification, type: LicenceType): string | undefined {
  const amount = tvLicense.noLinkedAccounts ? tvLicense.tvLicenseFeesAmount : tvLicense.tvLicenseArrearsAmount;
  if (amount === undefined || amount === '') return undefined;
  if (!tvLicense.noLinkedAccounts) {
    return `This TV licence has an outstanding fee of R${amount}. You can add this fee to your trolley to proceed to checkout`;
  }
  const lack =
    type === LicenceType.HolidayHome
      ? 'You do not have a holiday home licence linked to your domestic TV licence.'
      : 'We couldn’t find a TV licence linked to this ID.';
  return `${lack} Add a new TV licence to your trolley for R${amount} to proceed to checkout.`;
}

function refusalOf({ message, errors }: TVLicenceVerification): Outcome {
  const first = errors?.[0]?.message;
  const genericError = message || (first?.toLowerCase() !== 'failure' && first) || GENERIC_FAILURE;
  return { kind: 'refused', genericError, reported: genericError };
}

function refusalOfFields({ errorFields, message = '' }: TVLicenceVerification, type: LicenceType): Outcome {
  const fieldErrors: FieldTexts = {};
  let genericError = '';
  for (const { key, value = '' } of errorFields?.entry ?? []) {
    const field = FIELD_KEYS.find((known) => FIELDS[known].serverKey === key);
    if (field) fieldErrors[field] = value;
    else genericError = value;
  }
  // Where none of it stands under a field that shows, the refusal must still be told.
  if (!fieldsOf(type).some((key) => fieldErrors[key])) genericError ||= message || GENERIC_FAILURE;
  return { kind: 'refused', genericError, fieldErrors, reported: message };
}
