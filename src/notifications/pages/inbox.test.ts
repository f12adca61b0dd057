import type { NotificationMessage } from '../records';
import { inboxSections, type KnownType, readable } from './inboxSections';
import { couponWords, dateAndTime } from './messageLooks';

const INBOX: NotificationMessage[] = [
  { title: 'odd', data: { type: 'constructor' }, received: 9 },
  { title: 'coupon', data: { type: 'promo', ' type ': 'redeem' } },
  { title: 'timeless', data: { type: 'promo' } },
  { title: 'received', data: { type: 'promo' }, received: 2, sent: 8 },
  { title: 'sent', data: { type: 'promo' }, sent: 5 },
  { title: 'empty', data: { type: '' } },
  { title: 'order', data: { type: 'order' } },
  { title: 'bare' },
];

test.each<[KnownType | undefined, string[]]>([
  [undefined, ['Orders: order', 'Redeemable: coupon', 'Promotions: sent,received,timeless', 'Other: odd,empty,bare']],
  ['redeem', ['Redeemable: coupon']],
])('the sections of an inbox, narrowed to %s', (selected, expected) => {
  const sections = inboxSections(INBOX.map(readable), selected);
  expect(sections.map(({ title, data }) => `${title}: ${data.map((message) => message.title)}`)).toEqual(expected);
});

test('what is no text is left out of a message', () => {
  const odd = { title: { en: 'Sale' }, body: 5, data: { type: 'promo', code: 7 }, documentId: '1' };
  expect(readable(odd as never)).toEqual({ data: { type: 'promo' }, documentId: '1' });
});

test.each([
  ['save10', 'Use SAVE10, (save10)\ntoday', 'Use *SAVE10, **(save10) *\ntoday \n'],
  ['a.(1*', 'ax(11 A.(1*', 'ax(11 *A.(1* *\n'],
])('the words that hold the code %s are bold', (code, body, expected) => {
  const words = couponWords(body, code).map(({ text, isBold }) => (isBold ? `*${text}*` : text));
  expect(words.join('')).toBe(expected);
});

test.each([
  [new Date(2024, 2, 5, 14, 7).getTime(), { date: '05/03/2024', time: '14:07' }],
  [0, undefined],
  [NaN, undefined],
])('the date row of %d', (time, expected) => expect(dateAndTime(time)).toEqual(expected));
