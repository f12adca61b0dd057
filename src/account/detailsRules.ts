import { isValidSouthAfricanID, NAME_CHARACTERS } from '@/platform/personalDetails';
import type { UserInfo } from './userRecords';

/** The shopper's details as the form holds them: all of them texts. */
export interface DetailsForm {
  titleCode: string;
  firstName: string;
  lastName: string;
  mobileNumber: string;
  uid: string;
  /** Year/month/day. */
  dateOfBirth: string;
  idNumber: string;
}

/** With dates in the app's form. */
export function detailsOf(user: UserInfo): DetailsForm {
  const { titleCode = '', firstName = '', lastName = '', mobileNumber = '', uid, idNumber = '' } = user;
  const dateOfBirth = user.formattedDOB || user.dateOfBirth || '';
  return { titleCode, firstName, lastName, mobileNumber, uid, dateOfBirth, idNumber };
}

const NAME = new RegExp(`^[A-Za-z .,'’-][${NAME_CHARACTERS}]*$`);

/** A name that the shop has taken before is never wrong. */
export const isEditedName = (text: string, loaded: string) => (text !== '' && text === loaded) || NAME.test(text);

export const isMobileNumber = (text: string) => /^0(?:[67]\d|8[1-4])\d{7}$/.test(text);

export const isIdNumber = (text: string, loaded: string) => text === loaded || isValidSouthAfricanID(text);

const TEXTS = ['firstName', 'lastName', 'idNumber', 'mobileNumber', 'uid', 'titleCode'] as const;

/** Something has changed, and what is needed is there. The fields' own rules come on top. */
export function isWorthSaving(form: DetailsForm, loaded: DetailsForm, hasEditableBirthDate: boolean): boolean {
  const isChanged =
    TEXTS.some((name) => form[name] !== loaded[name]) ||
    (hasEditableBirthDate && form.dateOfBirth !== loaded.dateOfBirth);
  const hasNumber = form.mobileNumber.length === 10 && Number(form.mobileNumber) > 0;
  return isChanged && hasNumber && form.firstName !== '' && form.lastName !== '';
}

export const TITLES = ['Mr.', 'Mrs.', 'Miss.', 'Ms.', 'Dr.', 'Rev.', 'Mx.'].map((label) => ({
  label,
  value: label.toLowerCase().slice(0, -1),
}));
