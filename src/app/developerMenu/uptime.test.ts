/*
 * Checks the text that uptimeText gives for spans from zero to eleven days.
 */
import { uptimeText } from './uptime';

test.each([
  [0, '0s'],
  [7_000, '7s'],
  [65_999, '1:05s'],
  [3_605_000, '1:00:05s'],
  [93_784_000, '01:02:03:04s'],
  [950_400_000, '11:00:00:00s'],
])('%i ms', (elapsed, text) => expect(uptimeText(elapsed)).toBe(text));
