/** A calendar or a clock that is open for as long as it is drawn. */
export interface DatePickerProps {
  /** What the date is, as in "Date of Birth". */
  title: string;
  /** "time" chooses another time on the day of `value`. */
  mode?: 'date' | 'time';
  /** A chosen day has the time of `value`, not noon. */
  keepsTime?: boolean;
  value: Date;
  /** They limit the days of the calendar, not the clock. */
  minimumDate?: Date;
  maximumDate?: Date;
  onChoose: (date: Date) => void;
  /** The shopper closed it without a date. */
  onDismiss: () => void;
}

const onDayOf = (day: Date, hours: number, minutes = 0) =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate(), hours, minutes);

/** What the picker gives for the day or the time that was picked. */
export function chosenDate(
  picked: Date,
  { mode, keepsTime, value }: Pick<DatePickerProps, 'mode' | 'keepsTime' | 'value'>,
): Date {
  if (mode === 'time') return onDayOf(value, picked.getHours(), picked.getMinutes());
  // Noon is the same day in every zone that a server may count in.
  return keepsTime ? onDayOf(picked, value.getHours(), value.getMinutes()) : onDayOf(picked, 12);
}

/** "09:05" */
export const timeTextOf = (date: Date): string => date.toTimeString().slice(0, 5);
