import { formatAddress, formatAddressByKeys } from './addressText';
import { validateOnboardingAddress } from './addressValidity';
import { transformPlaceToAddress } from './placeAddress';

const HOME = { streetAddress: '14 Main Road', suburb: 'Rivonia', city: 'Sandton', suburbPostcode: '2128' };

test.each([
  [' 6 , 14 Main Road,, Rivonia ,  ,2128', '6, 14 Main Road, Rivonia, 2128'],
  ['', ''],
  [undefined, undefined],
])('one line %j reads %j', (formattedAddress, expected) => {
  expect(formatAddress({ formattedAddress }).formattedAddress).toBe(expected);
});

test.each([
  [['streetAddress', 'suburb', 'city', 'suburbPostcode'], '14 Main Road, Sandton, 2128'],
  [['suburbpostcode', 'building'], '2128'],
  [['latitude'], ''],
])('fields %j make %j', (keys, expected) => {
  const address = { ...HOME, streetAddress: '  14 Main Road ', suburb: '', latitude: undefined };
  expect(formatAddressByKeys(address, keys)).toBe(address);
  expect(address).toHaveProperty('formattedAddress', expected);
});

test.each([
  [{}, true],
  [{ addressName: '' }, true],
  [{ streetAddress: '  ' }, false],
  [{ suburb: undefined }, false],
  [{ city: '' }, false],
  [{ suburbPostcode: ' 2128 ' }, true],
  [{ suburbPostcode: '212' }, false],
  [{ suburbPostcode: 'abcd' }, false],
])('with %j an address is deliverable: %s', (change, valid) => {
  const judgement = validateOnboardingAddress({ ...HOME, ...change });
  expect(judgement.valid).toBe(valid);
  expect(judgement.validationAddress).not.toHaveProperty('addressId');
  expect('addressName' in judgement.validationAddress).toBe('addressName' in change);
});

describe('a place of the maps service as an address', () => {
  const part = (long_name: string, ...types: string[]) => ({ long_name, types });
  const place = {
    address_components: [
      part('Floor 2', 'floor'),
      part('14', 'street_number'),
      part('Main Road', 'route'),
      part('Rivonia', 'political', 'sublocality'),
      part('Sandton', 'locality'),
      part('2128', 'postal_code'),
    ],
    geometry: { location: { lat: -26.05, lng: 28.06 } },
  };
  const suburb = { address_components: [part('Rivonia', 'neighborhood')] };

  test.each([
    [{ results: [{}, place] }, { ...HOME, building: 'Floor 2', latitude: -26.05, longitude: 28.06 }],
    // What isn't known is left out, so that a form keeps what was typed.
    [{ result: suburb }, { suburb: 'Rivonia' }],
    [{ results: [] }, false],
    [{ results: [{ address_components: [] }] }, false],
    [{}, false],
  ])('%#', (data, expected) => expect(transformPlaceToAddress(data)).toEqual(expected));
});
