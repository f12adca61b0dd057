import { addDays } from 'date-fns/addDays';
import { formatISO } from 'date-fns/formatISO';
import { parseISO } from 'date-fns/parseISO';

/** Dates of birth in the app's one form: year/month/day. What can't be read stays as it is. */
export const DateHelper = {
  /**
   * Takes a date, or a date and time as the commerce platform writes it. The platform may write a day as its
   * midnight in South Africa, which is 22:00 of the day before in UTC.
   */
  fixDate(text: string): string {
    const match = /^(\d{4})[-/](\d\d)[-/](\d\d)(T22:00(?::00(?:\.0+)?)?(?:Z|\+00:?00))?/.exec(text.trim());
    if (!match) return text;
    const [, year, month, day, isMidnight] = match;
    const date = `${year}/${month}/${day}`;
    if (!isMidnight) return date;
    const next = addDays(parseISO(`${year}-${month}-${day}`), 1);
    return formatISO(next, { representation: 'date' }).replaceAll('-', '/');
  },

  /** Takes day/month/year. */
  fixDateDDMMYYYY(text: string): string {
    const match = /^(\d\d?)[-/.](\d\d?)[-/.](\d{4})$/.exec(text.trim());
    if (!match) return DateHelper.fixDate(text);
    const [, day = '', month = '', year] = match;
    return `${year}/${month.padStart(2, '0')}/${day.padStart(2, '0')}`;
  },
};
