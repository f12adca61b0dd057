/*
 * Links a TV licence to a cart and keeps the cart's declarations. A licence comes in by a
 * multipart form or by numbers in a request body, and both ways end in link, which notes fee and
 * arrears and clears an earlier TV tick. The plain query route looks a number up and leaves the
 * cart alone. An unknown type or unreadable form is thrown as invalid, whereas refused numbers
 * come back as a failure reply.
 */
import type { FastifyRequest } from 'fastify';
import type { Cart } from '../carts';
import { productOf } from '../range/range';
import { TV_LICENCE_ARREARS, TV_LICENCE_FEE } from '../range/specialCases';
import { isOfCompany, licenceOf, type LicenceRecord, type LicenceType, REFUSED_NUMBERS } from '../range/tvLicences';
import { failure, invalid } from '../refusal';
import type { Room } from '../shop';
import { textOf, type Values } from '../values';

const CART = '/telhybris/v2/telvo/users/:user/carts/:cart';

type LicenceRequest<Body = Values | undefined> = FastifyRequest<{
  Params: { user: string; cart: string };
  Querystring: Values;
  Body: Body;
}>;

const TYPES: readonly LicenceType[] = ['DOMESTIC', 'HOLIDAY', 'BUSINESS', 'DEALER'];

/** The parts of the form that may not be empty. */
const NEEDED = [
  'validateLicenceId',
  'initials',
  'cellPhone',
  'streetNum',
  'streetName',
  'streetSuburb',
  'streetCity',
  'streetCode',
  'streetProvince',
  'encodedImageString',
];

const DECLARATIONS = { tvLicense: 'isTvDeclared', liquorLicense: 'isLiquorDeclared' } as const;

/** TV licences, shown by a form with a photo or verified by their numbers, and the declarations of a checkout. */
export const licencesRoom: Room = (app, shop) => {
  // Checks the shopper before it looks for the cart of the user in the path. The plain query route
  // calls it for these checks and drops the result.
  const open = (request: LicenceRequest<unknown>) => {
    const account = shop.access.shopper(request);
    return { account, cart: shop.carts.find(shop.access.user(request, request.params.user), request.params.cart) };
  };

  // Fastify parses a body before the handler runs, so the update route finds a Map in
  // request.body. Without this parser Fastify would turn multipart requests away as an unsupported
  // media type.
  app.addContentTypeParser('multipart/form-data', { parseAs: 'buffer' }, partsOf);

  app.post(`${CART}/tvLicense/query`, async (request: LicenceRequest) => {
    open(request);
    const number = textOf(request.body?.licenseID);
    const type = typeOf(request.body?.licenseType);
    if (isRefused(number)) return failure('SABC does not accept this number');
    const licence = licenceOf(type, number);
    // With no licence this is undefined, and spreading undefined adds nothing, so the reply then
    // holds just noLinkedAccounts: true.
    const account = licence && { tvLicenseCreateUpdateWsDTO: { accountNumber: licence.accountNumber } };
    return { status: 'Success', tvLicense: { noLinkedAccounts: !licence, ...account } };
  });

  app.post(`${CART}/tvLicense/update`, async (request: LicenceRequest<unknown>) => {
    const { account, cart } = open(request);
    const form = request.body;
    if (!(form instanceof Map)) throw invalid('form', 'Send a multipart form');
    const part = (name: string) => textOf(form.get(name));
    const type = typeOf(part('licenceType'));
    // Names the first empty part in the order of NEEDED, so a form with several gaps is told of
    // one at a time.
    const missing = NEEDED.find((name) => !part(name));
    if (missing) return failure(`The form lacks ${missing}`);
    if (part('linkedAccount') !== account.id) return failure("The form is another customer's");
    const licence = licenceOf(type, part('validateLicenceId'));
    // The form must agree with the register: a known licence takes only UPDATE with its own
    // account number, an unknown number only NEW, and not if it is refused.
    const fits = licence
      ? part('actionType') === 'UPDATE' && part('accountNumber') === licence.accountNumber
      : part('actionType') === 'NEW' && !isRefused(part('validateLicenceId'));
    if (!fits) return failure('SABC does not accept this form');
    // Nothing on the cart changes before this point, so a form that failed a check leaves the
    // earlier licence and address in place.
    link(cart, type, licence, { needsDeclaration: false });
    cart.tvLicenceAddress = {
      streetNumber: part('streetNum'),
      streetName: part('streetName'),
      streetCity: part('streetCity'),
      streetCode: part('streetCode'),
    };
    return { status: 'Success' };
  });

  app.post(`${CART}/tvLicense/query-v2`, async (request: LicenceRequest) => {
    const { cart } = open(request);
    const body = request.body ?? {};
    const type = typeOf(body.licenseType);
    // A company's licence is looked up by licenceEasypay and a person's by idPassport. Whether
    // regOwner fits the licence found is left to fieldErrors.
    const licence = licenceOf(type, textOf(isOfCompany(type) ? body.licenceEasypay : body.idPassport));
    const entry = fieldErrors(type, body, licence);
    if (entry.length > 0) {
      return { ...failure('Please check your details'), hasValidationErrors: true, errorFields: { entry } };
    }
    const isPaidUp = licence !== undefined && !licence.isInArrears;
    // A paid-up licence confirms itself. Otherwise the first call links nothing and names the
    // amount due, and a second call with confirmVerification=true links it. For an id without a
    // licence, the first reply has confirmVerification false and tvLicenseFeesAmount, and after
    // the second the cart holds fee: true.
    const confirmVerification = isPaidUp || request.query.confirmVerification === 'true';
    if (confirmVerification) link(cart, type, licence, { needsDeclaration: true });
    return {
      status: 'Success',
      tvLicense: {
        confirmVerification,
        noLinkedAccounts: !licence,
        ...(!licence && { tvLicenseFeesAmount: productOf(TV_LICENCE_FEE)!.price }),
        ...(licence?.isInArrears && { tvLicenseArrearsAmount: productOf(TV_LICENCE_ARREARS)!.price }),
      },
    };
  });

  // Gives each subject a GET and a POST over one field of the cart: tvLicense in the path reads
  // and writes isTvDeclared, liquorLicense isLiquorDeclared.
  for (const [subject, tick] of Object.entries(DECLARATIONS)) {
    const path = `${CART}/${subject}/updateDeclaration`;
    app.get(path, async (request: LicenceRequest) => ({ isChecked: open(request).cart[tick] ?? false }));
    app.post(path, async (request: LicenceRequest) => {
      // Only the exact text 'true' sets the tick; another value or a missing parameter clears it.
      open(request).cart[tick] = request.query.declarationCheck === 'true';
      return { status: 'Success' };
    });
  }
};

/**
 * An empty number counts as refused, so the query routes need no check of their own for a field
 * left out.
 */
const isRefused = (number: string) => !number || Object.values<string>(REFUSED_NUMBERS).includes(number);

async function partsOf({ headers }: FastifyRequest, body: Buffer): Promise<Map<string, unknown>> {
  try {
    // The content-type header carries the boundary between the parts, so it must be handed on as
    // it came. The await has to stay inside the try, or a failed parse would escape the catch. In
    // the Map the last of several parts with one name wins.
    const content = new Response(new Uint8Array(body), { headers: { 'content-type': headers['content-type'] ?? '' } });
    // The types are those of a phone's form, which can't be read.
    return new Map((await content.formData()) as unknown as Iterable<[string, unknown]>);
  } catch {
    throw invalid('form', 'The multipart form cannot be read');
  }
}

/**
 * Compares exactly, so 'domestic' in small letters, a missing value or an object is thrown as
 * invalid.
 */
function typeOf(value: unknown): LicenceType {
  const type = TYPES.find((known) => known === value);
  if (!type) throw invalid('licenseType', 'Unknown licence type');
  return type;
}

/**
 * Gives one entry for each wrong field, or an empty list. Refused numbers are reported first, and
 * the owner is compared only when there are none. A licence that isn't in the register is no error
 * here, since the caller then names the fee for a new one.
 */
function fieldErrors(type: LicenceType, body: Values, licence: LicenceRecord | undefined) {
  const keys = isOfCompany(type) ? ['regOwner', 'licenceEasypay'] : ['idPassport'];
  const refused = keys.filter((key) => isRefused(textOf(body[key])));
  if (refused.length > 0) return refused.map((key) => ({ key, value: 'SABC does not accept this number' }));
  const isAnothers = licence && isOfCompany(type) && licence.holder !== textOf(body.regOwner);
  return isAnothers ? [{ key: 'regOwner', value: 'This licence belongs to another company' }] : [];
}

/** Without a licence in the register the cart pays for a new one. What was declared of an earlier one is void. */
function link(cart: Cart, type: LicenceType, licence: LicenceRecord | undefined, flow: { needsDeclaration: boolean }) {
  // Fee and arrears exclude each other: without a record the fee is true and arrears false, and
  // with one the fee is false and arrears come from the record.
  cart.tvLicence = { type, fee: !licence, arrears: licence?.isInArrears ?? false, ...flow };
  delete cart.isTvDeclared;
}
