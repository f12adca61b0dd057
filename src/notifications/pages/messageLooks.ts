import type { NotificationData } from '../records';

export const couponCodeOf = (data?: NotificationData) => (data?.type === 'redeem' && data.code) || undefined;

/** A coupon message's body in pieces, of which the words that hold the code are bold. */
export function couponWords(body: string, code: string): { text: string; isBold: boolean }[] {
  return body
    .split('\n')
    .flatMap((line) => [
      ...line.split(' ').map((word) => ({ text: `${word} `, isBold: word.toLowerCase().includes(code.toLowerCase()) })),
      { text: '\n', isBold: false },
    ]);
}

const twoDigits = (number: number) => String(number).padStart(2, '0');

/** As the phone's clock has it: "05/03/2024" and "14:07". Nothing for 0, or for what is no time. */
export function dateAndTime(milliseconds: number): { date: string; time: string } | undefined {
  const moment = new Date(Number(milliseconds));
  if (!moment.getTime()) return undefined;
  return {
    date: `${twoDigits(moment.getDate())}/${twoDigits(moment.getMonth() + 1)}/${moment.getFullYear()}`,
    time: `${twoDigits(moment.getHours())}:${twoDigits(moment.getMinutes())}`,
  };
}
