import { parseISO } from 'date-fns/parseISO';

/** "3 Apr 2026", by the phone's own clock. Throws when the text is no date. */
export function orderDate(timestamp: string): string {
  const date = parseISO(timestamp);
  if (Number.isNaN(date.getTime())) throw new RangeError(`"${timestamp}" is no date`);
  const [, month, , year] = date.toDateString().split(' ');
  return `${date.getDate()} ${month} ${year}`;
}
