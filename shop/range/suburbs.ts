import { between, oneOf } from './chance';
import { kilometresBetween } from './stores';

// Where people live: the places that the maps service knows. Towns and suburbs are real, house numbers are not.

export interface Position {
  latitude: number;
  longitude: number;
}

export interface Suburb extends Position {
  name: string;
  city: string;
  postcode: string;
  province: string;
  streets: readonly string[];
}

type SuburbRow = [name: string, city: string, postcode: string, latitude: number, longitude: number];

// prettier-ignore
const ROWS: Record<string, SuburbRow[]> = {
  Gauteng: [
    ['Sandown', 'Sandton', '2196', -26.1009, 28.0600],
    ['Rivonia', 'Sandton', '2128', -26.0553, 28.0603],
    ['Bryanston', 'Sandton', '2191', -26.0500, 28.0280],
    ['Rosebank', 'Johannesburg', '2196', -26.1460, 28.0420],
    ['Melville', 'Johannesburg', '2092', -26.1760, 28.0080],
    ['Ferndale', 'Randburg', '2194', -26.0900, 27.9950],
    ['Orlando West', 'Soweto', '1804', -26.2390, 27.9080],
    ['Diepkloof', 'Soweto', '1862', -26.2440, 27.9440],
    ['Florida', 'Roodepoort', '1709', -26.1760, 27.9160],
    ['Northmead', 'Benoni', '1501', -26.1650, 28.3300],
    ['Sunward Park', 'Boksburg', '1459', -26.2610, 28.2560],
    ['Halfway House', 'Midrand', '1685', -25.9960, 28.1270],
    ['Hatfield', 'Pretoria', '0083', -25.7490, 28.2380],
    ['Menlo Park', 'Pretoria', '0081', -25.7700, 28.2600],
    ['Mamelodi East', 'Pretoria', '0122', -25.7080, 28.4080],
    ['Highveld', 'Centurion', '0157', -25.8860, 28.1930],
  ],
  'Western Cape': [
    ['Sea Point', 'Cape Town', '8005', -33.9150, 18.3880],
    ['Rondebosch', 'Cape Town', '7700', -33.9630, 18.4760],
    ['Claremont', 'Cape Town', '7708', -33.9810, 18.4650],
    ['Khayelitsha', 'Cape Town', '7784', -34.0400, 18.6770],
    ['Table View', 'Cape Town', '7441', -33.8190, 18.4910],
    ['Durbanville', 'Cape Town', '7550', -33.8330, 18.6490],
    ['Die Boord', 'Stellenbosch', '7600', -33.9460, 18.8500],
    ['Heather Park', 'George', '6529', -33.9460, 22.4310],
  ],
  'KwaZulu-Natal': [
    ['Umhlanga Rocks', 'Umhlanga', '4319', -29.7270, 31.0850],
    ['Glenwood', 'Durban', '4001', -29.8710, 30.9880],
    ['Chatsworth', 'Durban', '4092', -29.9160, 30.8880],
    ['Umlazi', 'Durban', '4066', -29.9680, 30.8830],
    ['Cowies Hill', 'Pinetown', '3610', -29.8290, 30.8880],
    ['Scottsville', 'Pietermaritzburg', '3201', -29.6160, 30.3990],
    ['Meerensee', 'Richards Bay', '3901', -28.7730, 32.0960],
  ],
  'Eastern Cape': [
    ['Summerstrand', 'Gqeberha', '6001', -33.9980, 25.6660],
    ['Walmer', 'Gqeberha', '6070', -33.9810, 25.5870],
    ['Vincent', 'East London', '5247', -32.9830, 27.9060],
  ],
  'Free State': [
    ['Westdene', 'Bloemfontein', '9301', -29.1040, 26.2100],
    ['Langenhoven Park', 'Bloemfontein', '9330', -29.0880, 26.1560],
  ],
  Mpumalanga: [['Sonheuwel', 'Mbombela', '1201', -25.4860, 30.9810]],
  Limpopo: [['Flora Park', 'Polokwane', '0699', -23.9240, 29.4850]],
  'North West': [
    ['Cashan', 'Rustenburg', '0299', -25.7100, 27.2760],
    ['Baillie Park', 'Potchefstroom', '2531', -26.7080, 27.1210],
  ],
  'Northern Cape': [['Hadison Park', 'Kimberley', '8301', -28.7640, 24.7550]],
};

const TREES = ['Protea', 'Jacaranda', 'Marula', 'Acacia', 'Aloe', 'Wild Olive', 'Yellowwood', 'Milkwood'];

export const SUBURBS: readonly Suburb[] = Object.entries(ROWS).flatMap(([province, rows]) =>
  rows.map(([name, city, postcode, latitude, longitude]) => {
    const tree = oneOf(name, 'tree', TREES);
    const streets = ['Main Road', 'Church Street', `${tree} ${oneOf(name, 'kind', ['Avenue', 'Street', 'Lane'])}`];
    return { name, city, postcode, province, latitude, longitude, streets };
  }),
);

/** A house, or a whole suburb. */
export interface KnownPlace extends Position {
  id: string;
  suburb: Suburb;
  street?: string;
  number?: number;
}

const idOf = ({ name }: Suburb) => name.toLowerCase().replaceAll(' ', '-');

const suburbPlace = (suburb: Suburb): KnownPlace => {
  const { latitude, longitude } = suburb;
  return { id: idOf(suburb), suburb, latitude, longitude };
};

/** Any house number will do: houses stand some metres apart along their street. */
function housePlace(suburb: Suburb, streetIndex: number, number = houseNumber(suburb, streetIndex)): KnownPlace {
  const metres = (value: number) => value / 111_000;
  const round = (value: number) => Math.round(value * 1e6) / 1e6;
  return {
    id: `${idOf(suburb)}.${streetIndex}.${number}`,
    suburb,
    street: suburb.streets[streetIndex],
    number,
    latitude: round(suburb.latitude + metres(250 * (streetIndex - 1))),
    longitude: round(suburb.longitude + metres(Math.min(number, 300) * 3)),
  };
}

const houseNumber = (suburb: Suburb, streetIndex: number) => between(suburb.name, suburb.streets[streetIndex]!, 3, 140);

export function placeWithId(id: string): KnownPlace | undefined {
  const [suburbId, street, number] = id.split('.');
  const suburb = SUBURBS.find((known) => idOf(known) === suburbId);
  if (!suburb || street === undefined) return suburb && suburbPlace(suburb);
  return suburb.streets[Number(street)] ? housePlace(suburb, Number(street), Number(number) || undefined) : undefined;
}

/** The house that stands nearest; nothing for a position outside the country. */
export function placeAt(position: Position): KnownPlace | undefined {
  const { latitude, longitude } = position;
  if (latitude < -35 || latitude > -22 || longitude < 16 || longitude > 33) return undefined;
  const nearest = <Where extends Position>(places: readonly Where[]) =>
    places.reduce((best, place) =>
      kilometresBetween(position, place) < kilometresBetween(position, best) ? place : best,
    );
  const suburb = nearest(SUBURBS);
  return nearest(suburb.streets.map((_, index) => housePlace(suburb, index)));
}

const wordsOf = (text: string) => text.toLowerCase().match(/[\p{L}\d]+/gu) ?? [];

/** Places whose every typed word begins one of theirs. A number at the front is taken for the house. */
export function placesLike(text: string): KnownPlace[] {
  const [first = '', ...others] = wordsOf(text);
  const number = /^\d{1,4}$/.test(first) && others.length > 0 ? Number(first) : undefined;
  const typed = number === undefined ? [first, ...others] : others;
  if (!typed[0]) return [];
  const places = SUBURBS.flatMap((suburb) => [
    ...(number === undefined ? [suburbPlace(suburb)] : []),
    ...suburb.streets.map((_, index) => housePlace(suburb, index, number)),
  ]);
  return places.filter((place) => {
    const words = wordsOf(`${describe(place)} ${place.suburb.postcode}`);
    return typed.every((word) => words.some((known) => known.startsWith(word)));
  });
}

export function describe({ street, number, suburb }: KnownPlace): string {
  const pieces = [street && `${number} ${street}`, suburb.name, suburb.city, 'South Africa'];
  return pieces.filter(Boolean).join(', ');
}
