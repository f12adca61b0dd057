/** The amount of a formatted money text, without its currency letter. */
export function getAmount(formattedValue: string | undefined): string {
  if (!formattedValue) return '';
  return formattedValue.includes('R') ? formattedValue.split('R')[1]! : formattedValue;
}

/** What is still missing for a free delivery; nothing when there is enough, whatever the platform says of the fee. */
export function missingForFreeDelivery(threshold = 0, subTotal = 0): string | undefined {
  const missing = threshold - subTotal;
  return missing > 0 ? missing.toFixed(2).replace(/[.,]00$/, '') : undefined;
}

export const cartCount = (count: number): string | number => (count > 9 ? '9+' : count);
