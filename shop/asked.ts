import type { FastifyRequest } from 'fastify';
import type { Asked } from './range/replies/common';
import { storeOrFallback } from './range/stores';
import type { Shop } from './shop';
import { textOf } from './values';

/** The address under which the shop was reached, for the links and pictures in its replies. */
export const originOf = (request: FastifyRequest): string => `${request.protocol}://${request.host}`;

/** For which store, and when, a reply is written. */
export function askedFor(shop: Shop, request: FastifyRequest, storeCode: unknown): Asked {
  return {
    store: storeOrFallback(textOf(storeCode)),
    now: shop.now(),
    origin: originOf(request),
    sold: (productCode) => shop.unitsSold(productCode, textOf(storeCode)),
  };
}
