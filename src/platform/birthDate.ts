import { subYears } from 'date-fns/subYears';

/** Puts in the slashes of year/month/day while the shopper types or pastes. */
export function birthDateText(text: string, before: string): string {
  const digits = text.replace(/\D/g, '').slice(0, 8);
  const parts = [digits.slice(0, 4), digits.slice(4, 6), digits.slice(6)];
  const isGrowing = text.length > before.length;
  // A slash follows its digits at once, and can be deleted again.
  const shown = parts.filter((part, index) => part !== '' || index === 0).join('/');
  return isGrowing && (digits.length === 4 || digits.length === 6) ? `${shown}/` : shown;
}

/** Year/month/day as a date at that day's noon; nothing when there is no such day. */
export function birthDateOf(text: string): Date | undefined {
  const [, year, month, day] = (/^(\d{4})\/(\d\d)\/(\d\d)$/.exec(text) ?? []).map(Number);
  if (year === undefined || month === undefined || day === undefined) return undefined;
  const date = new Date(2000, 0, 1, 12);
  date.setFullYear(year, month - 1, day);
  return date.getMonth() === month - 1 && date.getDate() === day ? date : undefined;
}

export function birthDateTextOf(date: Date): string {
  const two = (part: number) => String(part).padStart(2, '0');
  return `${String(date.getFullYear()).padStart(4, '0')}/${two(date.getMonth() + 1)}/${two(date.getDate())}`;
}

/** Counts by calendar day, on the phone's own calendar. */
function isAdult(birthDate: Date, today = new Date()): boolean {
  return birthDateTextOf(birthDate) <= birthDateTextOf(subYears(today, 18));
}

export const isAdultBirthDate = (text: string, today?: Date) => {
  const date = birthDateOf(text);
  return date !== undefined && isAdult(date, today);
};
