import type { BffItem } from './records';
import { getBFFOverlay } from './sashes';

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];
const DAY_MS = 86_400_000;

export interface OfferExpiryInfo {
  /** "Today", "3 days", "1 week"; empty without a date, and for an offer that is over. */
  expiresIn: string;
  /** "15th Mar 2024"; empty without a date. */
  lastDate: string;
}

export const DateUtil = {
  /** How far the first date lies ahead of the second. */
  getDatesDifference(later: Date, earlier: Date): string {
    // A change of the clock makes a day an hour longer or shorter.
    const days = Math.round((later.getTime() - earlier.getTime()) / DAY_MS);
    if (days > 365) return counted(days / 365, 'year');
    if (days > 30) return counted(days / 30, 'month');
    if (days > 7) return counted(days / 7, 'week');
    if (days === 0) return 'Today';
    return days > 0 ? counted(days, 'day') : '';
  },
};

function counted(amount: number, unit: string): string {
  const whole = Math.trunc(amount);
  return `${whole} ${unit}${whole > 1 ? 's' : ''}`;
}

/** Of an end date as the servers write it: 20240315, or with dashes. */
export function getOfferExpiryInfo(endDate: string | null | undefined): OfferExpiryInfo {
  if (!endDate) return { expiresIn: '', lastDate: '' };
  if (!endDate.includes('-')) return getExpiryByDateChunks(...chunksOf(endDate));
  const date = new Date(endDate);
  return getExpiryByDateChunks(String(date.getFullYear()), String(date.getMonth() + 1), String(date.getDate()));
}

export function getExpiryByDateChunks(year: string, month: string, day: string): OfferExpiryInfo {
  const end = localDate(year, month, day);
  if (Number.isNaN(end.getTime())) return { expiresIn: '', lastDate: '' };
  const today = new Date();
  today.setHours(0, 0, 0, 0);
  return {
    expiresIn: DateUtil.getDatesDifference(end, today),
    lastDate: `${getNumberWithOrdinalSuffix(Number(day))} ${MONTHS[end.getMonth()]} ${year}`,
  };
}

export function getNumberWithOrdinalSuffix(number: number): string {
  if (!number) return '0';
  const isTeen = number >= 11 && number <= 13;
  const suffix = number < 99 && !isTeen ? ['th', 'st', 'nd', 'rd'][number % 10] : undefined;
  return `${number}${suffix ?? 'th'}`;
}

/** When the sash that is shown ends. Nothing without sashes, empty when the sash names no date. */
export function getEndDate(item: BffItem, intelligent: boolean): string | undefined {
  if (!item.itemDetails?.itemInfo?.sashOverlays?.length) return undefined;
  const endDate = getBFFOverlay(item, intelligent)?.endDate ?? '';
  if (endDate.includes('-')) return Number.isNaN(Date.parse(endDate)) ? '' : getDate(endDate);
  return getOfferExpiryInfo(endDate).lastDate + getExpiryEndTime(endDate);
}

/** Of a date with dashes: "15 Mar 2024 at 10:30:00", the time as the phone writes it. */
export function getDate(dashed: string | null | undefined): string {
  const date = new Date(dashed || Number.NaN);
  if (Number.isNaN(date.getTime())) return 'N/A';
  return `${date.getDate()} ${MONTHS[date.getMonth()]} ${date.getFullYear()}${timeOf(date)}`;
}

export function getExpiryEndTime(endDate: string | null | undefined): string {
  const date = endDate ? localDate(...chunksOf(endDate)) : undefined;
  return date && !Number.isNaN(date.getTime()) ? timeOf(date) : '';
}

const timeOf = (date: Date) => ` at ${date.toLocaleTimeString()}`;

function chunksOf(compact: string): [year: string, month: string, day: string] {
  return [compact.slice(0, 4), compact.slice(4, 6), compact.slice(6)];
}

/** Values past the end of a month run on into the next one. */
function localDate(year: string, month: string, day: string): Date {
  return new Date(Number(year), Number(month) - 1, Number(day));
}
