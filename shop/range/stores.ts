// The chain's stores. The region of a shopper is the province of the nearest store.

export type StoreRecord = {
  code: string;
  name: string;
  region: RegionCode;
  street: string;
  suburb: string;
  city: string;
  postalCode: string;
  latitude: number;
  longitude: number;
};

export type RegionCode = keyof typeof REGION_NAMES;

export const REGION_NAMES = {
  'ZA-GP': 'Gauteng',
  'ZA-WC': 'Western Cape',
  'ZA-KZN': 'KwaZulu-Natal',
  'ZA-EC': 'Eastern Cape',
  'ZA-FS': 'Free State',
  'ZA-MP': 'Mpumalanga',
  'ZA-LP': 'Limpopo',
  'ZA-NW': 'North West',
  'ZA-NC': 'Northern Cape',
} as const;

/** The store that serves whoever has no usable address. */
const FALLBACK_STORE = 'T10';

type StoreRow = [
  code: string,
  name: string,
  region: RegionCode,
  street: string,
  suburb: string,
  city: string,
  postalCode: string,
  latitude: number,
  longitude: number,
];

const ROWS: StoreRow[] = [
  ['T10', 'Woodmead', 'ZA-GP', '12 Waterval Crescent', 'Woodmead', 'Sandton', '2191', -26.0523, 28.0969],
  ['T11', 'Crown Mines', 'ZA-GP', '5 Main Reef Road', 'Crown Mines', 'Johannesburg', '2092', -26.2154, 28.0087],
  ['T12', 'Centurion', 'ZA-GP', '41 Heuwel Avenue', 'Highveld', 'Centurion', '0157', -25.8745, 28.1881],
  ['T13', 'Silver Lakes', 'ZA-GP', '2 Hazeldean Boulevard', 'Silver Lakes', 'Pretoria', '0054', -25.7872, 28.3663],
  ['T14', 'Strubens Valley', 'ZA-GP', '8 Fredenharry Road', 'Strubens Valley', 'Roodepoort', '1735', -26.1301, 27.9046],
  ['T15', 'Germiston', 'ZA-GP', '27 Herman Road', 'Meadowdale', 'Germiston', '1614', -26.1579, 28.1785],
  ['T16', 'Vaal', 'ZA-GP', '60 Barrage Road', 'Bedworth Park', 'Vanderbijlpark', '1911', -26.6921, 27.8622],
  ['T20', 'Milnerton', 'ZA-WC', '3 Montague Drive', 'Montague Gardens', 'Cape Town', '7441', -33.8672, 18.5247],
  ['T21', 'Ottery', 'ZA-WC', '150 Ottery Road', 'Ottery', 'Cape Town', '7800', -34.0169, 18.5037],
  ['T22', 'Cape Gate', 'ZA-WC', '19 Okavango Road', 'Brackenfell', 'Cape Town', '7560', -33.8519, 18.6961],
  ['T23', 'Garden Route', 'ZA-WC', '7 Knysna Road', 'Blue Mountain', 'George', '6529', -33.9713, 22.5126],
  ['T30', 'Springfield', 'ZA-KZN', '90 Electron Road', 'Springfield Park', 'Durban', '4091', -29.8141, 30.9936],
  ['T31', 'Amanzimtoti', 'ZA-KZN', '1 Arbour Road', 'Umbogintwini', 'Amanzimtoti', '4126', -30.0203, 30.8987],
  [
    'T32',
    'Pietermaritzburg',
    'ZA-KZN',
    '14 Barnsley Road',
    'Camps Drift',
    'Pietermaritzburg',
    '3201',
    -29.6237,
    30.3667,
  ],
  ['T33', 'Richards Bay', 'ZA-KZN', '22 Bullion Boulevard', 'Central', 'Richards Bay', '3900', -28.7549, 32.0484],
  ['T40', 'Gqeberha', 'ZA-EC', '33 William Moffett Drive', 'Fairview', 'Gqeberha', '6070', -33.9523, 25.5563],
  ['T41', 'East London', 'ZA-EC', '11 Two Rivers Drive', 'Beacon Bay', 'East London', '5241', -32.9663, 27.9341],
  ['T50', 'Bloemfontein', 'ZA-FS', '6 Curie Avenue', 'Fichardt Park', 'Bloemfontein', '9301', -29.1474, 26.1893],
  ['T60', 'Mbombela', 'ZA-MP', '4 Riverside Boulevard', 'Riverside Park', 'Mbombela', '1200', -25.4372, 30.9702],
  ['T70', 'Polokwane', 'ZA-LP', '28 Nelson Mandela Drive', 'Bendor', 'Polokwane', '0699', -23.8848, 29.4921],
  ['T80', 'Rustenburg', 'ZA-NW', '16 Augrabies Avenue', 'Waterfall East', 'Rustenburg', '0299', -25.6989, 27.2669],
  ['T90', 'Kimberley', 'ZA-NC', '9 Jacobus Smit Avenue', 'Royldene', 'Kimberley', '8301', -28.7628, 24.7393],
];

export const STORES: StoreRecord[] = ROWS.map(
  ([code, name, region, street, suburb, city, postalCode, latitude, longitude]) => ({
    code,
    name,
    region,
    street,
    suburb,
    city,
    postalCode,
    latitude,
    longitude,
  }),
);

const byCode = new Map(STORES.map((store) => [store.code, store]));

export const storeOf = (code: string): StoreRecord | undefined => byCode.get(code);

/** The store asked for, or the fallback store for a code that no store has. */
export const storeOrFallback = (code: string | undefined): StoreRecord =>
  byCode.get(code ?? '') ?? (byCode.get(FALLBACK_STORE) as StoreRecord);

/** The first store of a province is the one that supplies all of it. */
export const mainStoreOf = (region: RegionCode): StoreRecord =>
  STORES.find((store) => store.region === region) as StoreRecord;

const radians = (degrees: number): number => (degrees * Math.PI) / 180;

export const kilometresBetween = (
  a: { latitude: number; longitude: number },
  b: { latitude: number; longitude: number },
): number => {
  const half =
    Math.sin(radians(b.latitude - a.latitude) / 2) ** 2 +
    Math.cos(radians(a.latitude)) *
      Math.cos(radians(b.latitude)) *
      Math.sin(radians(b.longitude - a.longitude) / 2) ** 2;
  return 12742 * Math.asin(Math.min(1, Math.sqrt(half)));
};

export const nearestStore = (place: { latitude: number; longitude: number }): StoreRecord =>
  STORES.reduce((best, store) => (kilometresBetween(place, store) < kilometresBetween(place, best) ? store : best));
