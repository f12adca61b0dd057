import type { FastifyRequest } from 'fastify';
import { forbidden } from '../access';
import { userDetails } from '../accounts';
import { addressOf, type AddressRecord, addressReply, type AddressRefusal, refusalOf } from '../addresses';
import type { Cart } from '../carts';
import { regionReply, storeServing } from '../regions';
import type { Room } from '../shop';
import { textOf, type Values } from '../values';

const COMMERCE = '/telhybris/v2/telvo';
const USER = `${COMMERCE}/users/:user`;

type AddressRequest = FastifyRequest<{
  Params: { user: string; address: string; cart: string };
  Querystring: Values;
  Body: Values | undefined;
}>;

/** Addresses of customers, and where their trolleys are delivered to. */
export const addressesRoom: Room = (app, shop) => {
  const { access, addresses, carts } = shop;

  const customerOf = (request: AddressRequest) => {
    const { account } = access.user(request, request.params.user);
    if (!account) throw forbidden('A guest has no profile');
    return account;
  };

  app.get(`${USER}/addresses`, async (request: AddressRequest) => {
    const { account } = access.user(request, request.params.user);
    return { addresses: account ? addresses.of(account.id).map(addressReply) : [] };
  });

  app.post(`${USER}/addresses`, async (request: AddressRequest) => {
    const { id } = customerOf(request);
    const values = request.body ?? {};
    const refusal = refusalOf(values);
    if (refusal) return refused(refusal);
    const isEdit = request.query.actionType === 'EDIT';
    return accepted(addresses.save(id, values, isEdit ? textOf(values.addressId) : undefined));
  });

  app.delete(`${USER}/addresses/:address`, async (request: AddressRequest) => {
    addresses.remove(customerOf(request).id, request.params.address);
    return {};
  });

  // A trolley's own address: a customer's becomes one of the profile, a guest's stays with the cart.
  app.post(`${USER}/carts/:cart/address/delivery/`, async (request: AddressRequest) => {
    const caller = access.user(request, request.params.user);
    const cart = carts.find(caller, request.params.cart);
    const values = request.body ?? {};
    const refusal = refusalOf(values);
    if (refusal) return refused(refusal);
    if (!caller.account) return accepted((cart.guestAddress = addressOf(values, `guest-${cart.code}`)));
    const isEdit = request.query.actionType === 'EDIT';
    const address = addresses.save(caller.account.id, values, isEdit ? textOf(values.addressId) : undefined);
    choose(caller.account.id, address.addressId, cart);
    return accepted(address);
  });

  app.delete(`${USER}/carts/:cart/address/delivery/:address`, async (request: AddressRequest) => {
    const caller = access.user(request, request.params.user);
    const cart = carts.find(caller, request.params.cart);
    if (caller.account) addresses.remove(caller.account.id, request.params.address);
    else delete cart.guestAddress;
    return {};
  });

  const choose = (customerId: string, addressId: string, cart: Cart | undefined) =>
    addresses.choose(customerId, addressId, cart?.isBuyNow ? cart : undefined);

  /** "current" may name a trolley that is still to be begun. */
  const cartWith = (request: AddressRequest, id: string): Cart | undefined =>
    id && id !== 'current' ? carts.find(access.caller(request), id) : undefined;

  const deliveryLocation = (request: AddressRequest, cartId: string) => {
    const account = access.shopper(request);
    const address = addresses.deliveryOf({ account }, cartWith(request, cartId));
    return {
      addressDetails: address ? addressReply(address) : {},
      ...(address && { region: regionReply(storeServing(address)) }),
      cartDetails: { totalUnitCount: shop.unitsInCart(access.caller(request), cartId) ?? 0 },
      userDetails: userDetails(account),
    };
  };

  app.get(`${COMMERCE}/users/current/my-delivery-location`, async (request: AddressRequest) =>
    deliveryLocation(request, textOf(request.query.cartId)),
  );

  app.post(`${COMMERCE}/users/current/my-delivery-location`, async (request: AddressRequest) => {
    const { id } = access.shopper(request);
    const cartId = textOf(request.body?.cartId);
    choose(id, textOf(request.body?.addressId), cartWith(request, cartId));
    return deliveryLocation(request, cartId);
  });

  app.post(`${COMMERCE}/users/current/carts/current/tvLicense/addAddress`, async (request: AddressRequest) => {
    const { id } = access.shopper(request);
    const code = textOf(request.query.addressCode);
    const values: Values = code ? addresses.find(id, code) : (request.body ?? {});
    const refusal = refusalOf(values);
    if (refusal) return { ...refused(refusal), statusCode: 'ADD_ADDRESS_FAILED' };
    const { streetAddress, city, suburbPostcode } = addressOf(values, code);
    const [, streetNumber = '', streetName = ''] = /^(\d+\s?[a-z]?(?=\s))?\s*(.*)$/i.exec(streetAddress) ?? [];
    const tvLicenceAddress = { streetNumber, streetName, streetCity: city, streetCode: suburbPostcode };
    carts.ofShopper(id).tvLicenceAddress = tvLicenceAddress;
    return { status: 'success', statusCode: 'ADD_ADDRESS_SUCCESSFUL', message: '', tvLicenceAddress };
  });
};

const accepted = (address: AddressRecord) => ({ status: 'success', message: '', addressData: addressReply(address) });

const refused = ({ message, entry }: AddressRefusal) => ({
  status: 'failure',
  message,
  ...(entry.length > 0 && { errorFields: { entry } }),
});
