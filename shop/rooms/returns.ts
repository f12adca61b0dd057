/*
 * Lets a customer put together a return for an order, give the details of its collection and
 * submit it. Handlers look up the order among those of the signed-in shopper, change the open
 * return that ReturnKeeper holds for it, and answer with the state after the change. Entries must
 * be chosen before reasons, notes or photos can be added to them. The open return keeps only the
 * names of photos, whose contents are in ReturnPhotos.
 */
import type { FastifyRequest } from 'fastify';
import { askedFor } from '../asked';
import type { Order } from '../orders';
import { pageOf } from '../paging';
import { collectionInfo, photoAddress, returnableEntries, returnRequest, returnRow } from '../range/replies/returns';
import { ANSWER_FIELDS, MOST_PHOTOS, REASONS, RESOLUTIONS } from '../range/returnRules';
import { invalid, notFound } from '../refusal';
import { ReturnPhotos } from '../returnPhotos';
import { isDelivered, type ReturnedLine, ReturnKeeper } from '../returns';
import type { Room } from '../shop';
import { numberOf, textOf, type Values } from '../values';

const PATH = '/telhybris/v2/telvo/users/current/returns/orders';
/** A photo of 30 MB is a third longer as text. */
const LARGEST_BODY = 41 * 1024 * 1024;
/**
 * Longer notes are cut without a refusal.
 */
const LONGEST_NOTES = 600;
/**
 * From the name of an update to the field that holds it, which is called the same in the request
 * and in the open return.
 */
const CONTACT_FIELDS = new Map<string, 'fullName' | 'contactNumber' | 'email'>([
  ['FULL_NAME', 'fullName'],
  ['CONTACT_NUMBER', 'contactNumber'],
  ['EMAIL', 'email'],
]);

/**
 * Shared by the routes below PATH. The list of orders uses it too, though its address has no code,
 * so params.code must not be read there.
 */
interface Route {
  Params: { code: string };
  Querystring: Values;
  Body: Values | undefined;
}

/**
 * Object() turns null or a bare value into an object, so that reading a field of it cannot throw.
 * Anything but a list counts as empty.
 */
const listOf = (value: unknown): Values[] => (Array.isArray(value) ? value.map((each) => Object(each) as Values) : []);

/**
 * Throws before anything is assigned, so a refused choice leaves the entry as it was.
 */
function oneOf(choices: { value: string }[], field: string, values: Values): string {
  const chosen = textOf(values[field]);
  if (!choices.some(({ value }) => value === chosen)) throw invalid(field, 'Please choose one from the list.');
  return chosen;
}

function changeEntry(entry: ReturnedLine, update: string, values: Values): void {
  if (update === 'REASON') entry.reason = oneOf(REASONS, 'returnReason', values);
  else if (update === 'RESOLUTION') entry.resolution = oneOf(RESOLUTIONS, 'returnResolution', values);
  else if (update === 'NOTES') entry.notes = textOf(values.notes).slice(0, LONGEST_NOTES);
  else if (Object.hasOwn(ANSWER_FIELDS, update)) {
    // The update name is translated to the field that carries the answer. Only a real true counts
    // as yes; the text 'true' is stored as false.
    const field = ANSWER_FIELDS[update as keyof typeof ANSWER_FIELDS];
    entry.answers[field] = values[field] === true;
  } else throw invalid('update', 'There is no such update.');
}

/** Goods that go back: a request is put together change by change, and then submitted. */
export const returnsRoom: Room = (app, shop) => {
  const returns = new ReturnKeeper(shop);
  const photos = new ReturnPhotos(shop.options.dataDir);

  // The search is tied to the shopper's own id, so the code of another customer's order does not
  // lead to that order.
  const orderOf = (request: FastifyRequest<Route>) =>
    shop.orders.find(shop.access.shopper(request).id, request.params.code);

  // The default covers a request that names no entry: its number is then undefined, which matches
  // none, and the request is refused.
  function entryOf(order: Order, { entryNumber }: Values = {}): ReturnedLine {
    const entry = returns.openOf(order).entries.find((each) => each.entryNumber === numberOf(entryNumber));
    if (!entry) throw invalid('entryNumber', 'This item is no part of the return.');
    return entry;
  }

  /** The one that was chosen, while the customer has it; else their default one. */
  function addressIdOf(order: Order): string | undefined {
    // A chosen address may have been deleted since. The result is undefined when the customer has
    // no default one either.
    const addresses = shop.addresses.of(order.customerId);
    const chosen = addresses.find(({ addressId }) => addressId === returns.openOf(order).addressId);
    return (chosen ?? addresses.find(({ defaultAddress }) => defaultAddress))?.addressId;
  }

  async function removeEntries(order: Order, named: Values[]) {
    // Entries leave the return before their files are deleted, so it does not go on listing photos
    // that are gone. Numbers that match no entry are ignored.
    const open = returns.openOf(order);
    const gone = open.entries.filter((entry) => named.some((each) => numberOf(each.entryNumber) === entry.entryNumber));
    open.entries = open.entries.filter((entry) => !gone.includes(entry));
    await photos.remove(gone.flatMap((entry) => entry.photos));
  }

  async function addPhoto(entry: ReturnedLine, file: Values) {
    if (entry.photos.length >= MOST_PHOTOS) throw invalid('files', `An item takes at most ${MOST_PHOTOS} photos.`);
    // The name is added only after the photo has been stored; if that fails, the entry stays
    // unchanged.
    const name = await photos.add(textOf(file.encodedImageString));
    entry.photos.push(name);
  }

  async function removePhoto(entry: ReturnedLine, file: Values, origin: string) {
    // The app names a photo by the address it was shown, so the addresses are built again with the
    // origin of this request and compared whole.
    const gone = entry.photos.filter((name) => photoAddress(origin, name) === file.fileName);
    if (gone.length === 0) throw notFound('files', 'There is no such photo.');
    entry.photos = entry.photos.filter((name) => !gone.includes(name));
    await photos.remove(gone);
  }

  app.get<Route>(PATH, async (request) => {
    const rows = shop.orders
      .ofCustomer(shop.access.shopper(request).id)
      .filter(isDelivered)
      .flatMap((order) => [
        ...(returns.linesOf(order).some(({ bar }) => !bar) ? [{ order, returnable: true }] : []),
        ...(returns.submittedOf(order).length > 0 ? [{ order, returnable: false }] : []),
      ]);
    const { shown, pagination } = pageOf(rows, request.query);
    const entries = shown.map(({ order, returnable }) =>
      returnRow(order, returnable, askedFor(shop, request, order.storeCode)),
    );
    return { entries, pagination };
  });

  app.get<Route>(`${PATH}/:code/entries`, async (request) => {
    const order = orderOf(request);
    const asked = askedFor(shop, request, order.storeCode);
    return returnableEntries(order, returns.linesOf(order), returns.openOf(order), asked);
  });

  // The larger body limit is for the photos, which arrive as text inside the JSON.
  app.post<Route>(`${PATH}/:code/update-return-entriesInfo`, { bodyLimit: LARGEST_BODY }, async (request) => {
    const order = orderOf(request);
    const asked = askedFor(shop, request, order.storeCode);
    const update = textOf(request.query.update);
    const isRemoval = request.query.remove === 'true';
    const named = listOf(request.body?.orderEntries);
    // ENTRIES and FILE_UPLOAD stand alone, while other updates can be joined by commas. Without an
    // update nothing changes, and the reply just shows the present state.
    if (update === 'ENTRIES' && isRemoval) await removeEntries(order, named);
    else if (update === 'ENTRIES') {
      const wanted = named.map((each) => ({
        entryNumber: numberOf(each.entryNumber),
        quantity: numberOf(each.quantity),
      }));
      returns.choose(order, wanted);
    } else if (update === 'FILE_UPLOAD') {
      const entry = entryOf(order, named[0]);
      // One after another, since each photo must see the list that the one before it left. With
      // room for one more, the first of two files is kept and the second refused.
      for (const file of listOf(request.body?.files))
        await (isRemoval ? removePhoto(entry, file, asked.origin) : addPhoto(entry, file));
    } else if (update) {
      // With 'REASON,NOTES' and two entries, four changes are made, each reading its value from
      // the fields of its own entry.
      for (const values of named)
        for (const part of update.split(',')) changeEntry(entryOf(order, values), part, values);
    }
    return returnRequest(returns.openOf(order), returns.linesOf(order), asked);
  });

  // Both collection routes answer with this, so after a change the app gets the same picture as on
  // a fresh request.
  function collectionOf(request: FastifyRequest<Route>) {
    const order = orderOf(request);
    return collectionInfo(returns.openOf(order), {
      account: shop.access.shopper(request),
      addresses: shop.addresses.of(order.customerId),
      chosenId: addressIdOf(order),
      earliest: returns.earliestPickUp(),
    });
  }

  app.get<Route>(`${PATH}/:code/update-return-collectionInfo`, async (request) => collectionOf(request));

  app.post<Route>(`${PATH}/:code/update-return-collectionInfo`, async (request) => {
    const order = orderOf(request);
    const open = returns.openOf(order);
    const values = request.body ?? {};
    const update = textOf(request.query.update);
    const contactField = CONTACT_FIELDS.get(update);
    if (contactField) open[contactField] = textOf(values[contactField]);
    else if (update === 'COLLECTION_ADDRESS')
      open.addressId = shop.addresses.find(order.customerId, textOf(values.selectedAddressCode)).addressId;
    else if (update === 'PICKUP_DATE') {
      // A missing number becomes NaN, and so does one beyond the range of Date, so one check
      // refuses both.
      const time = new Date(numberOf(values.returnPickUpDate) ?? NaN).getTime();
      if (Number.isNaN(time)) throw invalid('returnPickUpDate', 'This is no date.');
      open.pickUpAt = time;
    } else throw invalid('update', 'There is no such update.');
    return collectionOf(request);
  });

  app.post<Route>(`${PATH}/:code/submitReturn`, async (request) => {
    const order = orderOf(request);
    // Submits with the same address that the collection details show, fallback included.
    return { returnCreatedSuccessfully: returns.submit(order, addressIdOf(order)) };
  });

  app.get<{ Params: { name: string } }>('/medias/returns/:name', async (request, reply) => {
    const photo = await photos.read(request.params.name);
    if (!photo) throw notFound('picture', 'There is no such picture');
    return reply.type('image/webp').header('cache-control', 'private, max-age=86400').send(photo);
  });
};
