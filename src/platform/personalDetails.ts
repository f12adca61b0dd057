/** The same text with its first letter in capitals. */
export function capitalize(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}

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
