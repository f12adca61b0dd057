import type { FastifyRequest } from 'fastify';
import { askedFor } from '../asked';
import { productOf } from '../range/range';
import { listedProduct } from '../range/replies/commerceProduct';
import { invalid, notFound, refusal } from '../refusal';
import type { Room } from '../shop';
import { defineSlice } from '../state';
import { type Values, textOf } from '../values';

interface Wishlist {
  name: string;
  isDefault: boolean;
  createdAt: number;
  /** Product codes, the last added first. */
  codes: string[];
}

type Query = { Querystring: Values };

const PATH = '/telhybris/v2/telvo/wishLists';
const LONGEST_NAME = 255;

export const wishlistsSlice = defineSlice('wishlists', () => ({ byCustomer: {} as Record<string, Wishlist[]> }));

/** The lists of each customer. A list is known by its name. */
export const wishlistRoom: Room = (app, shop) => {
  const state = shop.state.of(wishlistsSlice);
  const listsOf = (request: FastifyRequest): Wishlist[] => {
    const { id } = shop.access.shopper(request);
    return (state.byCustomer[id] ??= []);
  };
  const listNamed = (lists: Wishlist[], value: unknown): Wishlist => {
    const list = lists.find(({ name }) => name === textOf(value));
    if (!list) throw notFound('wishList', `There is no wishlist "${textOf(value)}"`);
    return list;
  };
  const add = (lists: Wishlist[], name: string, isDefault: unknown): Wishlist => {
    const list = { name, isDefault: isDefault === 'true', createdAt: shop.now(), codes: [] };
    lists.push(list);
    return list;
  };
  const entriesOf = (codes: readonly string[], request: FastifyRequest) => {
    const asked = askedFor(shop, request, undefined);
    return codes.flatMap((code) => {
      const product = productOf(code);
      if (!product) return [];
      const record = listedProduct(product, asked);
      // A card shows the first picture, a tile the last: the card's must not be the smallest.
      return [{ product: { ...record, images: [...record.images].reverse() } }];
    });
  };
  const recordOf = ({ name, isDefault, createdAt, codes }: Wishlist, request: FastifyRequest) => {
    const entries = entriesOf(codes, request);
    return {
      name,
      count: codes.length,
      visibleCount: entries.length,
      creationTime: new Date(createdAt).toISOString(),
      defaultWishList: isDefault,
      entries,
    };
  };

  app.get(`${PATH}/getAllWishLists`, async (request) => {
    const lists = listsOf(request);
    if (lists.length === 0) throw notFound('wishList', 'There are no wishlists yet');
    return { allWishLists: lists.map((list) => recordOf(list, request)) };
  });

  app.post<Query>(`${PATH}/createWishList`, async (request) => {
    const lists = listsOf(request);
    const { wishListName, defaultWishList } = request.query;
    return recordOf(add(lists, freeName(lists, wishListName), defaultWishList), request);
  });

  app.post<Query>(`${PATH}/deleteWishList`, async (request) => {
    const lists = listsOf(request);
    lists.splice(lists.indexOf(listNamed(lists, request.query.wishListName)), 1);
    return {};
  });

  app.post<Query>(`${PATH}/updateWishListDetails`, async (request) => {
    const lists = listsOf(request);
    const { wishListName, updatedWishListName } = request.query;
    const list = listNamed(lists, wishListName);
    const others = lists.filter((other) => other !== list);
    list.name = freeName(others, updatedWishListName);
    return recordOf(list, request);
  });

  // Makes the list when there is none of that name.
  app.post<Query>(`${PATH}/createAndAddProducts`, async (request) => {
    const lists = listsOf(request);
    const { wishListName, productCodes, defaultWishList } = request.query;
    const codes = codesIn(productCodes);
    const unknown = codes.find((code) => !productOf(code));
    if (unknown !== undefined || codes.length === 0) {
      throw notFound('product', `Product with code '${unknown ?? ''}' not found!`);
    }
    const known = lists.find(({ name }) => name === textOf(wishListName));
    const list = known ?? add(lists, freeName(lists, wishListName), defaultWishList);
    list.codes = [...codes, ...list.codes.filter((code) => !codes.includes(code))];
    return { name: list.name, entries: entriesOf(codes, request) };
  });

  app.post<Query>(`${PATH}/removeItemsFromWishList`, async (request) => {
    const list = listNamed(listsOf(request), request.query.wishListName);
    const codes = codesIn(request.query.productCodes);
    list.codes = list.codes.filter((code) => !codes.includes(code));
    return recordOf(list, request);
  });
};

/** The name that a list is to have; refused when it is empty or another list has it. */
function freeName(others: readonly Wishlist[], value: unknown): string {
  const name = textOf(value);
  if (!name || name.length > LONGEST_NAME) throw invalid('wishListName', 'Please enter a name for your list');
  if (others.some((other) => other.name.toLowerCase() === name.toLowerCase())) {
    const message = `You already have a list called "${name}"`;
    throw refusal(400, { type: 'AlreadyExistsError', reason: 'duplicate', subject: 'wishListName', message });
  }
  return name;
}

/** One code, or several with commas between them. */
function codesIn(value: unknown): string[] {
  const codes = textOf(value).split(',');
  return [...new Set(codes.map((code) => code.trim()).filter(Boolean))];
}
