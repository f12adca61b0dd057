/** Whether anything makes an order cheaper than its goods. */
export const checkIfDiscountApplied = (couponValue = 0, savingsValue = 0, staffValue = 0): boolean =>
  couponValue > 0 || savingsValue > 0 || staffValue > 0;

export function getDiscountMessage(userType: string): string {
  if (userType.toLowerCase() === 'staff') return 'Staff discount';
  return userType.toLowerCase() === 'pensioner' ? 'Pensioner discount' : '';
}

/** Savings of less than a rand are not told. */
export const isWholeRand = (amount: string): boolean => parseInt(amount, 10) > 0;
