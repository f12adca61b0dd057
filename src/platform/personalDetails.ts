/** The same text with its first letter in capitals. */
export function capitalize(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}

/**
 * What may stand in a person's name after its first letter, for a character class: letters with the accents of South
 * Africa's languages, marks that a keyboard may send apart, and the apostrophe in both its forms.
 */
export const NAME_CHARACTERS =
  "A-Za-z\\u00C0-\\u00D6\\u00D8-\\u00F6\\u00F8-\\u024F\\u1E00-\\u1EFF\\u0300-\\u036F .,'’-";

export function createInitials(firstName = '', lastName = ''): string {
  return [firstName, lastName].map((name) => name.trim().charAt(0).toUpperCase()).join('');
}

/** Thirteen digits: the birth date as YYMMDD, a number by gender, citizenship, and a check digit at the end. */
export function isValidSouthAfricanID(text: string): boolean {
  const [, year, month, day] = /^(\d\d)(\d\d)(\d\d)\d{4}[012]\d\d$/.exec(text) ?? [];
  if (!year) return false;
  const isDate = ['19', '20'].some((century) => {
    const date = new Date(Date.UTC(Number(century + year), Number(month) - 1, Number(day)));
    return date.getUTCMonth() === Number(month) - 1 && date.getUTCDate() === Number(day);
  });
  return isDate && hasCheckDigit(text);
}

/** From the right, every second digit counts twice, by the sum of its own digits; the whole ends in 0. */
function hasCheckDigit(digits: string): boolean {
  const sum = [...digits].reverse().reduce((total, digit, place) => {
    const value = Number(digit) * (place % 2 === 0 ? 1 : 2);
    return total + (value > 9 ? value - 9 : value);
  }, 0);
  return sum % 10 === 0;
}

/** Ten digits with a mobile network's beginning, or the same with the country's code in place of the 0. */
export function validSACellNumber(text: string): boolean {
  return /^(0|\+?27)(6\d|7\d|8[1-5])\d{7}$/.test(text.replace(/[\s-]/g, ''));
}
