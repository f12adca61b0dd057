import { SETTINGS } from '@/platform/settings';
import { safeFeedbackAddress, safeWebAddress } from './webAddress';

beforeEach(() => Object.assign(SETTINGS, { shopUrl: 'http://localhost:4000', surveyHost: '' }));

test.each([
  ['https://other.example/a?b=1#c', 'https://other.example/a?b=1#c'],
  ['http://other.example/a', 'https://other.example/a'],
  ['http://localhost:4000/a', 'http://localhost:4000/a'],
  ['https://shop.example:secret@other.example/', 'https://other.example/'],
  ['javascript:alert(1)', undefined],
  ['file:///etc/hosts', undefined],
  ['other.example', undefined],
])('%s opens as %s', (address, opened) => expect(safeWebAddress(address)).toBe(opened));

test.each([
  ['https://feedback.other.example/survey?id=1', '', true],
  ['http://feedback.other.example/survey', '', false],
  ['https://other.example/survey', '', false],
  ['https://feedback.other.example/survey', 'feedback.shop.example', false],
  ['https://feedback.shop.example/survey', 'feedback.shop.example', true],
])('%s gets an order where "%s" makes the surveys: %s', (address, surveyHost, isSafe) => {
  SETTINGS.surveyHost = surveyHost;
  expect(safeFeedbackAddress(address) !== undefined).toBe(isSafe);
});
