/*
 * Lists the regions with their stores, and tells for an address which store serves it. The second
 * route also sets a guest's delivery address and reports the units in the cart, so that one reply
 * brings the app up to date after a change of place.
 */
import { userDetails } from '../accounts';
import { addressOf } from '../addresses';
import { STORES, REGION_NAMES, type RegionCode, mainStoreOf } from '../range/stores';
import { regionReply, storeServing } from '../regions';
import type { Room } from '../shop';
import { type Values, textOf } from '../values';

/**
 * Sent back by name in the reply; a field must be listed here to be returned as text.
 */
const ADDRESS_FIELDS = [
  'addressName',
  'streetAddress',
  'suburb',
  'building',
  'city',
  'suburbPostcode',
  'deliveryInstructions',
];

/** Which provinces the chain serves, and which store serves an address. */
export const regionRoom: Room = (app, shop) => {
  app.get('/telhybris/v2/telvo/regions', async (request) => {
    shop.access.caller(request);
    const regions = (Object.keys(REGION_NAMES) as RegionCode[]).map((isocode) => ({
      name: REGION_NAMES[isocode],
      isocode,
      defaultPointOfService: mainStoreOf(isocode).code,
      pointOfServices: STORES.filter(({ region }) => region === isocode).map(({ code, name }) => ({ code, name })),
    }));
    return { regions };
  });

  app.post<{ Params: { user: string }; Querystring: Values; Body: Values | undefined }>(
    '/telhybris/v2/telvo/users/:user/detectMyLocation',
    async (request) => {
      const caller = shop.access.user(request, request.params.user);
      const address = request.body ?? {};
      const { account } = caller;
      // Only a guest's cart gets the address from here; for a signed-in shopper the address is
      // just answered. It is set before the units are counted.
      if (!account) shop.carts.deliverGuestTo(textOf(request.query.cartId), addressOf(address, ''));
      // Undefined leaves cartDetails out, while a count of 0 is still reported.
      const totalUnitCount = shop.unitsInCart(caller, textOf(request.query.cartId));
      return {
        region: regionReply(storeServing(address)),
        ...(account && { userDetails: userDetails(account) }),
        ...(totalUnitCount !== undefined && { cartDetails: { totalUnitCount } }),
        addressDetails: {
          addressId: textOf(address.addressId),
          ...Object.fromEntries(ADDRESS_FIELDS.map((field) => [field, textOf(address[field])])),
          latitude: address.latitude,
          longitude: address.longitude,
        },
      };
    },
  );
};
