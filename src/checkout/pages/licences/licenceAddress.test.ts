import { getPlace } from './licenceAddress';

const part = (long_name: string, ...types: string[]) => ({ long_name, types });

test('a place empties what it does not know, and its province must be a political one', () => {
  const address_components = [
    part('Region', 'administrative_area_level_1'),
    part('Gauteng', 'political', 'administrative_area_level_1'),
    part('Main Road', 'route'),
    part('3', 'floor'),
  ];
  expect(getPlace({ results: [], result: { address_components } })).toMatchObject({
    streetNumber: '',
    streetAddress: 'Main Road',
    buildingNumber: '3',
    province: 'Gauteng',
  });
  expect(getPlace({ results: [{}, { address_components }] })).toBeUndefined();
});
