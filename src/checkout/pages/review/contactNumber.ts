import type { CheckoutCart } from '@/checkout/records';

/** Nine digits of a mobile network, with or without a 0 before them. The platform may hold ten without one. */
export const isValidPhoneNumber = (number: string) =>
  /^(\d{10}|[1-9]\d{8})$/.test(number) && /^0?([67]|8[1-4])/.test(number);

/** What stays of a typed or pasted text. "27" is the country's code only where the text is written as one. */
export function cleanedNumber(text: string): string {
  const digits = text.replace(/\D/g, '');
  const isInternational = text.length - digits.length > 1 || /\D\d/.test(text);
  const local = isInternational ? digits.replace(/^27/, '') : digits;
  return local.slice(0, local.startsWith('0') ? 10 : 9);
}

export const numberOnFile = (cart: CheckoutCart | undefined) =>
  cart?.recipientDetailsDeliver?.contactNumber?.replace(/^0/, '') ?? '';
