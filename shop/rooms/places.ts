/*
 * Answers map queries and a request for a phone's position from the known suburbs and places. The
 * helper answer registers the GET routes, checks their key and turns found into a status, so their
 * callbacks only look places up and shape the body. The geolocate route checks the key itself and
 * reports failure by HTTP codes. Its position comes from a suburb name that testers can change
 * while the shop runs.
 */
import { describe, type KnownPlace, placeAt, placesLike, placeWithId, SUBURBS } from '../range/suburbs';
import type { Room } from '../shop';
import { numberOf, textOf, type Values } from '../values';

const KEY = 'local-shop-maps-key-0000000000000000001';
const MAPS = '/places/maps/api';
const MOST_PREDICTIONS = 5;

/** Stands in for the maps service: places, addresses of positions, and where the network says that a phone is. */
export const placesRoom: Room = (app, shop) => {
  // Lives in this closure and not in the shop's state, so it is Rosebank again whenever the room
  // is set up anew.
  let networkSuburb = 'Rosebank';
  shop.testers.add('places', {
    title: 'Maps',
    switches: {
      networkSuburb: {
        kind: 'text',
        label: 'Suburb in which the network finds a phone',
        hint: 'One that the maps service knows, such as "Sea Point"; empty: nowhere.',
        read: () => networkSuburb,
        write: (value) => (networkSuburb = value),
      },
    },
  });

  // A wrong key still gets a normal HTTP reply, with REQUEST_DENIED in its body. The status is
  // written after the spread, so a callback's body can't override it.
  const answer = (path: string, reply: (query: Values) => { found: boolean; body: object }) =>
    app.get<{ Querystring: Values }>(`${MAPS}/${path}/json`, async ({ query }) => {
      if (query.key !== KEY) return { status: 'REQUEST_DENIED', error_message: 'The provided API key is invalid.' };
      const { found, body } = reply(query);
      return { ...body, status: found ? 'OK' : 'ZERO_RESULTS' };
    });

  answer('geocode', ({ latlng }) => {
    const [latitude, longitude] = textOf(latlng).split(',').map(numberOf);
    // Both halves must be there: '-26.1,28' is looked up, while '-26.1' alone leaves the longitude
    // undefined and finds nothing. The test also turns away a 0, which no position in South Africa
    // has.
    const place = latitude && longitude ? placeAt({ latitude, longitude }) : undefined;
    return { found: !!place, body: { results: place ? [placeRecord(place)] : [] } };
  });
  answer('place/details', (query) => {
    const place = placeWithId(textOf(query.place_id));
    return { found: !!place, body: place ? { result: placeRecord(place) } : {} };
  });
  answer('place/textsearch', ({ query }) => {
    const places = placesLike(textOf(query));
    return { found: places.length > 0, body: { results: places.slice(0, 20).map(placeRecord) } };
  });
  answer('place/autocomplete', ({ input, components }) => {
    // Predictions are given for South Africa alone. Another country, or no components at all, ends
    // as ZERO_RESULTS.
    const places = components === 'country:za' ? placesLike(textOf(input)).slice(0, MOST_PREDICTIONS) : [];
    return {
      found: places.length > 0,
      body: { predictions: places.map((place) => prediction(place, textOf(input))) },
    };
  });

  app.post<{ Querystring: Values }>('/places/geolocation/v1/geolocate', async ({ query }, reply) => {
    if (query.key !== KEY) return reply.code(400).send({ error: { code: 400, message: 'API key not valid.' } });
    // Case and outer spaces don't count, so ' sea point' finds Sea Point. An emptied switch
    // matches no suburb and leads to the 404 below.
    const suburb = SUBURBS.find(({ name }) => name.toLowerCase() === networkSuburb.trim().toLowerCase());
    if (!suburb) return reply.code(404).send({ error: { code: 404, message: 'Not Found' } });
    return { location: { lat: suburb.latitude, lng: suburb.longitude }, accuracy: 5000 };
  });
};

function placeRecord(place: KnownPlace) {
  const { id, suburb, street, number, latitude, longitude } = place;
  // Long and short name are the same text here, so a province is not abbreviated in either.
  const component = (name: string, ...types: string[]) => ({ long_name: name, short_name: name, types });
  return {
    place_id: id,
    formatted_address: describe(place),
    address_components: [
      ...(street ? [component(String(number), 'street_number'), component(street, 'route')] : []),
      component(suburb.name, 'political', 'sublocality', 'sublocality_level_1'),
      component(suburb.city, 'locality', 'political'),
      component(suburb.province, 'administrative_area_level_1', 'political'),
      component('South Africa', 'country', 'political'),
      component(suburb.postcode, 'postal_code'),
    ],
    geometry: { location: { lat: latitude, lng: longitude } },
  };
}

function prediction(place: KnownPlace, input: string) {
  const description = describe(place);
  // Marks where the typed words begin a word of the description. If that reads 'Sea Point, Cape
  // Town', the input 'poi cap' gives offsets 4 and 11, each with length 3, while 'oint' gives
  // nothing because a letter stands before it. The words hold only letters and digits, so they
  // need no escaping in the pattern. Input without any gives null from match, hence the empty
  // list.
  const matched = (input.match(/[\p{L}\d]+/gu) ?? []).flatMap((word) => {
    const offset = description.toLowerCase().search(new RegExp(`(?<![\\p{L}\\d])${word.toLowerCase()}`, 'u'));
    // A word that isn't found adds no entry, and of several places where it fits only the first is
    // marked.
    return offset < 0 ? [] : [{ offset, length: word.length }];
  });
  return { place_id: place.id, description, matched_substrings: matched };
}
