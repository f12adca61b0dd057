import type { FastifyRequest } from 'fastify';
import { askedFor, originOf } from '../asked';
import { type Filter, type Found, type Question, findProducts, readQuery, writeQuery } from '../listing';
import { CATEGORY_TREE, type CategoryRecord, categoryOf } from '../range/categories';
import { categoryAddress } from '../range/pictures/medias';
import { listedProduct } from '../range/replies/commerceProduct';
import type { Asked } from '../range/replies/common';
import { gatewayItem } from '../range/replies/gatewayItem';
import { notFound } from '../refusal';
import type { Room } from '../shop';
import { type Values, numberOf, textOf } from '../values';

type Query = { Querystring: Values };

const TOP_VALUES = 5;
const GATEWAY_PAGE = 20;
const LARGEST_PAGE = 100;

/** The category tree and the listings of the commerce platform and of the gateway. */
export const catalogueRoom: Room = (app, shop) => {
  app.get('/telhybris/v2/telvo/catalogs/telvoProductCatalog/Online/categories/ZH', async (request) => {
    shop.access.caller(request);
    return { id: 'ZH', name: 'Online', subcategories: treeReply(CATEGORY_TREE, originOf(request)) };
  });

  const listing = (request: FastifyRequest<Query>, category: string) => {
    shop.access.caller(request);
    const { query, pos, currentPage, pageSize } = request.query;
    const question = readQuery(textOf(query), category);
    const asked = askedFor(shop, request, pos);
    const size = Math.min(LARGEST_PAGE, Math.max(1, numberOf(pageSize) ?? 20));
    return commerceListing(
      question,
      findProducts(question, asked),
      Math.max(0, numberOf(currentPage) ?? 0),
      size,
      asked,
    );
  };
  app.get<Query>('/telhybris/v2/telvo/products/search', async (request) =>
    listing(request, textOf(request.query.category)),
  );
  app.get<Query & { Params: { category: string } }>(
    '/telhybris/v2/telvo/category/:category/search',
    async (request) => {
      const { category } = request.params;
      if (!categoryOf(category)) throw notFound('category', `There is no category '${category}'`);
      return listing(request, category);
    },
  );

  const gatewayListing = (variables: Values, request: FastifyRequest) => {
    const { keyword, categoryId, filterQuery, offset, sortBy, sortOrder, storeId } = variables;
    const asked = askedFor(shop, request, storeId);
    const sort = sortBy === 'price' ? `price-${textOf(sortOrder)}` : textOf(sortBy);
    const question: Question = {
      words: textOf(keyword).replaceAll('+', ' '),
      sort,
      filters: gatewayFilters(filterQuery),
      category: textOf(categoryId),
    };
    const { products, facets, sorts } = findProducts(question, asked);
    const first = Math.max(0, numberOf(offset) ?? 0);
    return {
      facets: facets.map(({ code, name, values }) => ({
        code: code.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`),
        displayName: name,
        values,
      })),
      results: {
        items: products.slice(first, first + GATEWAY_PAGE).map((product) => gatewayItem(product, asked)),
        pagination: {
          totalResults: products.length,
          nextPageOffset: Math.min(products.length, first + GATEWAY_PAGE),
        },
      },
      sorts: sorts.map(({ code, name, selected }) => {
        const [field = '', order = 'desc'] = code.split('-');
        return { code: field, name, selected, sortOrder: order };
      }),
    };
  };
  shop.gateway.answer('Search', (variables, request) => ({
    search: { data: gatewayListing(variables, request), metaData: { searchTerm: textOf(variables.keyword) } },
  }));
  shop.gateway.answer('CategoryListing', (variables, request) => ({
    categoryListing: { data: gatewayListing(variables, request) },
  }));
};

function treeReply(categories: readonly CategoryRecord[], origin: string): object[] {
  return categories.map(({ code, name, children }) => ({
    id: code,
    name,
    // The app brings icons for the departments from A to O.
    ...((code.length > 1 || code > 'O') && { categoryImage: { url: categoryAddress(origin, code) } }),
    ...(children.length > 0 && { subcategories: treeReply(children, origin) }),
  }));
}

/** {sash_overlay_title: ["On Promotion"], brand: ["A", "B"]} */
function gatewayFilters(filterQuery: unknown): Filter[] {
  if (typeof filterQuery !== 'object' || filterQuery === null) return [];
  return Object.entries(filterQuery).flatMap(([code, values]) => {
    const facet = code.replace(/_([a-z])/g, (_, letter: string) => letter.toUpperCase());
    return (Array.isArray(values) ? values : []).map((value) => ({ facet, value: textOf(value).replaceAll('+', ' ') }));
  });
}

function commerceListing(question: Question, found: Found, page: number, size: number, asked: Asked) {
  const { products, facets, sorts } = found;
  return {
    products: products.slice(page * size, (page + 1) * size).map((product) => listedProduct(product, asked)),
    facets: facets.map(({ code: facet, name, values }, priority) => {
      const shown = values.map(({ code, ...value }) => {
        const others = question.filters.filter((filter) => filter.facet !== facet || filter.value !== code);
        const toggled = value.selected ? others : [...others, { facet, value: code }];
        return { ...value, query: { query: { value: writeQuery(question, toggled) }, url: '' } };
      });
      return {
        code: facet,
        name,
        category: facet === 'category',
        priority,
        visible: true,
        values: shown,
        ...(shown.length > TOP_VALUES && { topValues: shown.slice(0, TOP_VALUES) }),
      };
    }),
    sorts,
    pagination: {
      currentPage: page,
      pageSize: size,
      totalPages: Math.ceil(products.length / size),
      totalResults: products.length,
    },
  };
}
