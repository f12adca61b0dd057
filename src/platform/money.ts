/** An amount in rand with its display text, which begins with the currency sign. */
export interface Money {
  value: number;
  formattedValue: string;
}

export interface MoneyWithCurrency extends Money {
  currencyIso?: string;
}
