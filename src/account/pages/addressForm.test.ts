/*
 * Checks the rules of the address form without drawing it: what may be saved, when coordinates are
 * dropped, and which messages stand under the fields. Most cases feed partial addresses through
 * addressReducer, starting from one complete address, and look at the state that comes out. The
 * last table covers how search matches are split into bold and plain pieces.
 */
import { boldPieces } from '../AddressSearch';
import { addressReducer, EMPTY_FORM, fieldMessage, messagesOf, withOwnCoordinates } from './addressForm';

const WHOLE = {
  addressName: 'Home',
  streetAddress: '27 Main Road',
  suburb: 'Sea Point',
  city: 'Cape Town',
  suburbPostcode: '8005',
  latitude: -33.9,
  longitude: 18.4,
};
const filled = addressReducer(EMPTY_FORM, { type: 'address', data: WHOLE });
/**
 * Lays a partial change over the complete address. The reducer returns a new state, so filled
 * stays the same for each case. Unless data has a latitude, located remains WHOLE.
 */
const edited = (data: object) => addressReducer(filled, { type: 'address', data });

// A postal code needs exactly four characters after trimming, so 800 and 80055 fail. The building
// of 80 characters passes although its field allows 50, because the reducer does not check maximum
// lengths.
test.each([
  [{}, []],
  [{ addressName: '  ' }, ['name']],
  [{ suburb: '', city: undefined }, ['suburb', 'city']],
  [{ suburbPostcode: '800' }, ['postal']],
  [{ suburbPostcode: '80055' }, ['postal']],
  // What came from elsewhere is judged by its length alone.
  [{ suburbPostcode: ' abcd ' }, []],
  [{ building: 'x'.repeat(80) }, []],
])('an address with %j can be saved unless something is missing', (data, expected) => {
  const { missing, enableSubmit } = edited(data);
  // Keeps the names of the rules that are true, in the order the reducer writes them: name,
  // street, suburb, city, postal. Expected lists must follow that order.
  const wrong = Object.entries(missing!).flatMap(([rule, isMissing]) => (isMissing ? [rule] : []));
  expect([wrong, enableSubmit]).toEqual([expected, expected.length === 0]);
});

// The street is not compared, so -33.9 stays. Durban differs from the located Cape Town and clears
// the position. Glenwood brings its own latitude, so it becomes the located address and keeps
// -29.8.
test.each([
  ['another street', { streetAddress: '9 Main Road' }, -33.9],
  ['another town', { city: 'Durban' }, null],
  ['another suburb, found on the map', { suburb: 'Glenwood', latitude: -29.8, longitude: 30.9 }, -29.8],
])('%s keeps only coordinates that are its own', (_, data, latitude) => {
  const { address, located } = edited(data);
  expect(withOwnCoordinates(address!, located).latitude).toBe(latitude);
});

test('a suburb that the map did not know is typed without losing the position', () => {
  // Without a suburb the located address has a blank there, and blank fields are skipped in the
  // comparison. Typing Sea Point later is therefore no move.
  const { suburb: _, ...found } = WHOLE;
  const start = addressReducer(EMPTY_FORM, { type: 'address', data: found });
  const { address, located } = addressReducer(start, { type: 'address', data: { suburb: 'Sea Point' } });
  expect(withOwnCoordinates(address!, located).latitude).toBe(-33.9);
});

test.each([
  ['', 100, true, 'This field is required'],
  [undefined, 50, false, ''],
  ['x'.repeat(51), 50, false, 'This field exceeds the max length of 50'],
])('under %j of at most %i stands a message', (value, most, isRequired, message) => {
  expect(fieldMessage(value, most, isRequired)).toBe(message);
});

// Undefined means that the server named no field at all; an empty object means that it named some,
// but none that this form has.
test.each([
  [undefined, undefined],
  [{ entry: [] }, undefined],
  [{ entry: [{ key: 'elsewhere', value: 'No.' }] }, {}],
  [{ entry: [{ key: 'city', value: 'Where?' }] }, { city: 'Where?' }],
])('of %j the form shows its own fields', (errors, expected) => {
  expect(messagesOf(errors)).toEqual(expected);
});

// No match list makes the whole text bold, an empty one none of it. Offset 3 with length 4 covers
// Main, and the space between two matches becomes a plain piece of its own.
test.each([
  [undefined, ['*27 Main Road*']],
  [[], ['27 Main Road']],
  [
    [
      { offset: 0, length: 2 },
      { offset: 3, length: 4 },
    ],
    ['*27*', ' ', '*Main*', ' Road'],
  ],
])('matches %j are bold', (match, expected) => {
  expect(boldPieces('27 Main Road', match).map(({ piece, isBold }) => (isBold ? `*${piece}*` : piece))).toEqual(
    expected,
  );
});
