import type { CollectionStore, OpeningDay } from '@/checkout/records';

const DAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];

export const todaysName = () => DAYS[new Date().getDay()]!;

export const addressLines = ({ address }: CollectionStore) =>
  address?.formattedAddress?.split(',').map((line) => line.trim()) ?? [];

const hoursOf = ({ openingTime, closingTime }: OpeningDay) =>
  `${openingTime?.formattedHour ?? ''} - ${closingTime?.formattedHour ?? ''}`;

const getNextOpenDay = (days: OpeningDay[], place: number) =>
  [...days.slice(place + 1), ...days.slice(0, place)].find(({ closed }) => !closed);

/** Today's hours, or those of the next day that the store is open; nothing where the platform says nothing of today. */
export function getOpenTimes({ openingHours }: CollectionStore, today: string): string | undefined {
  const days = openingHours?.weekDayOpeningList ?? [];
  // The platform may shorten the names.
  const place = days.findIndex(({ weekDay }) => !!weekDay && today.includes(weekDay.toLowerCase()));
  const day = days[place];
  if (!day) return undefined;
  if (!day.closed) return `Open today from ${hoursOf(day)}`;
  const next = getNextOpenDay(days, place);
  return next ? `Open ${next.weekDay}: ${hoursOf(next)}` : 'Please visit the website.';
}
