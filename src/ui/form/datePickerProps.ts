/** A calendar that is open for as long as it is drawn. It chooses days: every date it gives is that day's noon. */
export interface DatePickerProps {
  /** What the date is, as in "Date of Birth". */
  title: string;
  value: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  onChoose: (date: Date) => void;
  /** The shopper closed it without a date. */
  onDismiss: () => void;
}

/** Noon is the same day in every zone that a server may count in. */
export const noonOf = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate(), 12);
