import { DateHelper } from './dateHelper';

test.each([
  ['1988-04-17T00:00:00+0000', '1988/04/17'],
  // Midnight in South Africa.
  ['1988-04-30T22:00:00+0000', '1988/05/01'],
  ['1988-12-31T22:00:00Z', '1989/01/01'],
  ['1988-04-17T22:15:00+0000', '1988/04/17'],
  ['1988-04-17', '1988/04/17'],
  ['1988/04/17', '1988/04/17'],
  ['unknown', 'unknown'],
])('fixDate(%s)', (text, expected) => expect(DateHelper.fixDate(text)).toBe(expected));

test.each([
  ['17/04/1988', '1988/04/17'],
  ['7-4-1988', '1988/04/07'],
  ['1988/04/17', '1988/04/17'],
])('fixDateDDMMYYYY(%s)', (text, expected) => expect(DateHelper.fixDateDDMMYYYY(text)).toBe(expected));
