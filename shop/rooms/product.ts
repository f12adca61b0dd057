/*
 * Answers for single products, recently viewed ones, coupons and similar items, over plain routes
 * and through the gateway. Requests are turned into product records first, then askedFor supplies
 * the circumstances of the question, and the reply builders shape the result. The plain product
 * routes refuse an unknown code, while lists leave it out. The search for similar products is
 * shared with the recommendations.
 */
import type { FastifyRequest } from 'fastify';
import { askedFor } from '../asked';
import { findProducts } from '../listing';
import { couponsForCategory } from '../range/coupons';
import { productOf, productOfItemId } from '../range/range';
import type { ProductRecord } from '../range/records';
import { commerceProduct, listedProduct } from '../range/replies/commerceProduct';
import type { Asked } from '../range/replies/common';
import { gatewayItem, productOffers } from '../range/replies/gatewayItem';
import { voucher } from '../range/replies/trolley';
import { notFound } from '../refusal';
import type { Room } from '../shop';
import { type Values, textOf } from '../values';
import { reviewerToken } from './reviews';

type CodeRequest = { Params: { code: string }; Querystring: Values };

/** Products, whichever server is asked for them. */
export const productRoom: Room = (app, shop) => {
  // The caller is checked before the product is looked up, so a refused caller does not learn
  // whether a code exists.
  const productAsked = (request: FastifyRequest<CodeRequest>): ProductRecord => {
    shop.access.caller(request);
    const { code } = request.params;
    const product = productOf(code);
    if (!product) throw notFound('product', `Product with code '${code}' not found!`);
    return product;
  };

  app.get<CodeRequest>('/telhybris/v2/telvo/products/:code', async (request) => {
    const product = commerceProduct(productAsked(request), askedFor(shop, request, request.query.pos));
    // Only a signed-in shopper has an account. For a guest the spread adds nothing, and the reply
    // has no bvUserToken at all.
    const { account } = shop.access.caller(request);
    return { ...product, ...(account && { bvUserToken: reviewerToken(shop, account) }) };
  });

  /** Several by their codes, without those that are no longer sold. */
  app.get<{ Querystring: Values }>('/telhybris/v2/telvo/products/recentlyViewedProducts', async (request) => {
    // The router prefers a fixed path to one with a parameter, so this name is not taken for a
    // product code, whatever the order of the routes.
    shop.access.caller(request);
    const asked = askedFor(shop, request, request.query.pos);
    const codes = textOf(request.query.productCodes).split(',');
    return { products: codes.flatMap((code) => productOf(code) ?? []).map((product) => listedProduct(product, asked)) };
  });

  app.get<{ Params: { user: string; code: string } }>(
    '/telhybris/v2/telvo/users/:user/:code/coupons/couponsList',
    async (request) => {
      shop.access.user(request, request.params.user);
      const product = productOf(request.params.code);
      // An unknown product counts as one without coupons. In both cases the reply is an empty
      // object, without a vouchers field.
      const coupons = product ? couponsForCategory(product.category) : [];
      return coupons.length > 0 ? { vouchers: coupons.map(voucher) } : {};
    },
  );

  app.get<CodeRequest>('/telhybris/v2/telvo/products/:code/productReferences', async (request) => {
    const asked = askedFor(shop, request, request.query.pos);
    return {
      references: similarTo(productAsked(request), asked).map((product) => ({
        referenceType: 'SIMILAR',
        target: listedProduct(product, asked),
      })),
    };
  });

  shop.gateway.answer('Items', (variables, request) => {
    const asked = askedFor(shop, request, variables.preferredStoreId);
    return { items: productsIn(variables).map((product) => gatewayItem(product, asked)) };
  });
  // The store comes under another name here than in the question for items: storeId, not
  // preferredStoreId.
  shop.gateway.answer('Promotions', (variables, request) => {
    const asked = askedFor(shop, request, variables.storeId);
    return { promotions: productsIn(variables).map((product) => productOffers(product, asked)) };
  });
};

/** A question of the gateway names products by their code or by its own number. */
function productsIn({ itemIds, itemIdType }: Values): ProductRecord[] {
  // Anything but 'ITEMID' is looked up as a code. Unknown products are dropped, so the answer can
  // be shorter than the question, and itemIds that are no list give an empty one.
  const find = itemIdType === 'ITEMID' ? productOfItemId : productOf;
  return (Array.isArray(itemIds) ? itemIds : []).flatMap((id) => find(textOf(id)) ?? []);
}

/**
 * The product's own category comes first, then the wider one whose name lacks the last character,
 * as 'A1' for 'A12'. The set drops records found twice and keeps the first place of each.
 * Comparing titles removes the product itself and its other sizes, and only then is the list cut
 * to count.
 */
export function similarTo(product: ProductRecord, asked: Asked, count = 10): ProductRecord[] {
  const shelf = (category: string) => findProducts({ words: '', sort: '', filters: [], category }, asked).products;
  const near = [...shelf(product.category), ...shelf(product.category.slice(0, -1))];
  return [...new Set(near)].filter(({ title }) => title !== product.title).slice(0, count);
}
