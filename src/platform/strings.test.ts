/*
 * Checks the lookup of texts: a plain one, one with a value filled in, forms chosen by count, and
 * the answers for an unknown and an empty key.
 */
import { initI18n, translate } from './strings';

test.each([
  ['onboarding.messages.title.location', undefined, 'Add your location'],
  ['actions.field.input.error.length', { length: 50 }, 'This field exceeds the max length of 50'],
  ['address.drawer.description', { count: 0 }, 'No saved addresses'],
  ['address.drawer.description', { count: 2 }, 'Choose a delivery address'],
  ['onboarding.no_such_text', undefined, expect.stringMatching(/^!i18n - /)],
  ['', undefined, 'No key provided'],
])('%s %j', (key, options, text) => {
  initI18n();
  expect(translate(key, options)).toEqual(text);
});
