import { NAME_CHARACTERS } from '@/platform/personalDetails';

const NAME = new RegExp(`^[A-Za-z][${NAME_CHARACTERS}]*$`);

export const isValidName = (text: string) => NAME.test(text);

/**
 * The digits that the field keeps of a changed text. Only a pasted or filled-in number loses its country code:
 * who types digit by digit sees what they type.
 */
export function mobileDigits(text: string, before: string): string {
  let digits = text.replace(/\D/g, '');
  const shorter = Math.min(digits.length, before.length);
  const isTyped = Math.abs(digits.length - before.length) <= 1 && digits.slice(0, shorter) === before.slice(0, shorter);
  if (digits.startsWith('27') && !isTyped) digits = digits.slice(2);
  return digits.slice(0, digits.startsWith('0') ? 10 : 9);
}

/** With or without the leading 0. */
export const isValidMobile = (digits: string) => /^(?:0[67]\d{8}|08[1-4]\d{7}|[67]\d{8}|8[1-4]\d{7})$/.test(digits);

export const tenDigits = (digits: string) => (digits.length === 9 ? `0${digits}` : digits);

export const TITLES = ['Mr.', 'Mrs.', 'Miss.', 'Ms.', 'Dr.', 'Rev.'] as const;

/** "Mrs." as "mrs". */
export const titleCodeOf = (title: string) => title.toLowerCase().replace(/\.$/, '');
