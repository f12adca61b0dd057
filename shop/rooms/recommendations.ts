/*
 * Fills rows of recommended products for the places where the app shows them. Each placement names
 * its candidates in a fixed order; recommend then drops what the shopper already has or sees, cuts
 * the row to its limit and shapes the items. The gateway calls recommend with its variables, while
 * the browse route first picks the same values out of the text of a query. Nothing is stored
 * between requests.
 */
import type { FastifyRequest } from 'fastify';
import { askedFor } from '../asked';
import type { Variables } from '../gateway';
import { priceAt } from '../pricing';
import { chance } from '../range/chance';
import { PRODUCTS, productOf } from '../range/range';
import type { ProductRecord } from '../range/records';
import type { Asked } from '../range/replies/common';
import { recommendedItem } from '../range/replies/gatewayItem';
import { Refusal } from '../refusal';
import type { Room } from '../shop';
import { type Values, numberOf, textOf } from '../values';
import { similarTo } from './product';

/**
 * The products function gives candidates in order of preference. It may give more than a row
 * holds, since recommend filters and cuts them afterwards.
 */
interface Placement {
  title: string;
  strategy: string;
  products: (asked: Asked, seen: ProductRecord | undefined) => readonly ProductRecord[];
}

/** Where a row of recommendations stands, and what it holds. */
const PLACEMENTS: Readonly<Record<string, Placement>> = {
  'top_sellers.home_page': {
    title: 'Top sellers in your area',
    strategy: 'top_sellers',
    products: ({ store }) => sortedFor(store.code, PRODUCTS),
  },
  'pdp_page.viewed_also_viewed': {
    title: 'Customers also viewed',
    strategy: 'viewed_also_viewed',
    // Departments are told apart by the first letter of the category. Without a product in view
    // the comparison is with undefined, which no letter equals, so the row stays empty.
    products: (_, seen) => {
      const department = PRODUCTS.filter(({ category }) => category.charAt(0) === seen?.category.charAt(0));
      return sortedFor(seen?.code ?? '', department);
    },
  },
  'pdp_page.similar_items': {
    title: 'Similar items',
    strategy: 'similar_items',
    // Asks for 30 where similarTo gives 10 by default, to leave enough after products without a
    // picture or with a repeated title fall out.
    products: (asked, seen) => (seen ? similarTo(seen, asked, 30) : []),
  },
  'add_to_cart.cart_groceries': {
    title: 'Did you forget something?',
    strategy: 'cart_groceries',
    products: ({ store }) =>
      sortedFor(
        store.code,
        PRODUCTS.filter(({ category }) => category.startsWith('A')),
      ),
  },
  'add_to_cart.gm1_LP': {
    title: 'Small things for the house',
    strategy: 'cart_low_price',
    // The price is the one in the asking store, so the same product can be in the row of one store
    // and not of another. Exactly 200 is already too much.
    products: ({ store }) =>
      sortedFor(
        store.code,
        PRODUCTS.filter(
          (product) => 'CJKO'.includes(product.category.charAt(0)) && priceAt(product, store).selling < 200,
        ),
      ),
  },
  'add_to_cart.gm2_HP': {
    title: 'Treat yourself',
    strategy: 'cart_high_price',
    products: ({ store }) =>
      sortedFor(
        store.code,
        PRODUCTS.filter(
          (product) => 'GHI'.includes(product.category.charAt(0)) && priceAt(product, store).selling > 500,
        ),
      ),
  },
};

/** An order of its own for each store and each product, the same every time. */
function sortedFor(key: string, products: readonly ProductRecord[]): ProductRecord[] {
  // The places are worked out once for each product, not at every comparison. With places 7, 2 and
  // 5 the second product comes first, then the third. The list is copied before sorting, because
  // sort works in place and PRODUCTS itself is passed in.
  const places = new Map(products.map(({ code }) => [code, chance(`${key}${code}`, 'recommended')]));
  return [...products].sort((a, b) => (places.get(a.code) ?? 0) - (places.get(b.code) ?? 0));
}

const recordOf = (value: unknown): Values => (typeof value === 'object' && value !== null ? (value as Values) : {});

/** A text among the arguments of a query. */
function argumentIn(query: string, name: string): string {
  // Takes only a quoted text: placement: "a.b" gives a.b, while a bare number or a variable counts
  // as absent and gives an empty text. The pattern steps over escaped quotes, and JSON.parse then
  // resolves the escapes.
  const [, literal = '""'] = new RegExp(`\\b${name}:\\s*("(?:[^"\\\\]|\\\\.)*")`).exec(query) ?? [];
  return textOf(JSON.parse(literal));
}

/** Rows of products that are picked for a shopper. The gateway is asked for them, or the browse service behind it. */
export const recommendationsRoom: Room = (app, shop) => {
  const recommend = ({ modulesInfo, pageInfo, userContextInfo }: Variables, request: FastifyRequest) => {
    const { storeId, cartContents } = recordOf(userContextInfo);
    const asked = askedFor(shop, request, storeId);
    const seen = productOf(textOf(recordOf(pageInfo).skuId));
    // The product in view and those in the cart are not recommended again.
    const known = new Set([seen?.code, ...(Array.isArray(cartContents) ? cartContents : [])]);
    const modules = (Array.isArray(modulesInfo) ? modulesInfo : [modulesInfo]).map(recordOf).flatMap((asking) => {
      const placement = textOf(asking.placement);
      // Only the table's own names count. A plain lookup would also find inherited ones such as
      // 'constructor'. An unknown placement gives no module, not an error.
      if (!Object.hasOwn(PLACEMENTS, placement)) return [];
      const { title, strategy, products } = PLACEMENTS[placement] as Placement;
      const titles = new Set<string>();
      // The order of steps matters. Known products are skipped before recommendable notes their
      // title, and the limit is applied after both checks. Items that turn out not to be shoppable
      // are dropped last without replacement: a limit of 10 with two of them gives 8, and
      // totalResult says 8.
      const items = products(asked, seen)
        .filter((product) => !known.has(product.code) && recommendable(product, titles))
        .slice(0, numberOf(asking.limit) ?? 10)
        .map((product) => recommendedItem(product, asked))
        .filter(({ itemDetails }) => itemDetails.shoppable);
      return [
        { placement, results: [{ strategyId: strategy, strategyMessage: title, items, totalResult: items.length }] },
      ];
    });
    return { p13nRecommendation: { status: 'OK', modules, errors: [] } };
  };

  shop.gateway.answer('P13nRecommendation', recommend);

  app.post<{ Body: Values | undefined }>('/services/bdapi/bff-browse/graphql', async (request) => {
    const query = textOf(request.body?.query);
    // Node gives header names in lower case, so they must be written that way here.
    if (!request.headers['gv_consumer.id'] || request.headers['gv_svc.name'] !== 'BD-BFF-BROWSE') {
      throw new Refusal(403, { errors: [{ message: 'Unknown consumer' }] });
    }
    if (!query.includes('p13nRecommendation')) throw new Refusal(400, { errors: [{ message: 'Unknown query' }] });
    const modulesInfo = { placement: argumentIn(query, 'placement'), limit: argumentIn(query, 'limit') };
    // No page and no cart are passed on, so placements that start from a product in view stay
    // empty here.
    return { data: recommend({ modulesInfo, userContextInfo: { storeId: argumentIn(query, 'storeId') } }, request) };
  });
};

/** Pictured, and not the same thing in another size. */
function recommendable({ picture, title }: ProductRecord, titles: Set<string>): boolean {
  // A product without a picture is turned down before its title is noted, so another size with a
  // picture can still be shown.
  if (!picture || titles.has(title)) return false;
  titles.add(title);
  return true;
}
