import { chosenDate } from './datePickerProps';

const value = new Date(2026, 2, 5, 9, 30, 12);
const picked = new Date(2026, 11, 31, 17, 45);

test.each([
  ['a day alone is its noon', {}, new Date(2026, 11, 31, 12)],
  ['a day may keep the time', { keepsTime: true }, new Date(2026, 11, 31, 9, 30)],
  ['a time keeps the day', { mode: 'time' as const }, new Date(2026, 2, 5, 17, 45)],
])('%s', (_, props, chosen) => expect(chosenDate(picked, { ...props, value })).toEqual(chosen));
