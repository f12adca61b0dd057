import type { FastifyRequest } from 'fastify';
import { askedFor, originOf } from '../asked';
import { type Filter, type Found, type Question, findProducts, readQuery, writeQuery } from '../listing';
import { CATEGORY_TREE, type CategoryRecord, categoryOf } from '../range/categories';
import { categoryAddress } from '../range/pictures/medias';
import { listedProduct } from '../range/replies/commerceProduct';
import type { Asked } from '../range/replies/common';
import { contentSlots } from '../range/replies/content';
import type { Spelling } from '../range/search';
import { gatewayItem } from '../range/replies/gatewayItem';
import { notFound } from '../refusal';
import type { Room } from '../shop';
import { type Values, numberOf, textOf } from '../values';

type Query = { Querystring: Values };

const TOP_VALUES = 5;
const GATEWAY_PAGE = 20;
const LARGEST_PAGE = 100;

/** The category tree, and the listings of the commerce platform, the search service and the gateway. */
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
    const page = Math.max(0, numberOf(currentPage) ?? 0);
    return commerceListing(question, findProducts(question, asked), page, pageSizeOf(pageSize), asked);
  };
  app.get<Query>('/telhybris/v2/telvo/products/search', async (request) =>
    listing(request, textOf(request.query.category)),
  );
  app.get<Query & { Params: { category: string } }>(
    '/telhybris/v2/telvo/category/:category/search',
    async (request) => {
      const { category } = request.params;
      if (!categoryOf(category)) throw notFound('category', `There is no category '${category}'`);
      const found = listing(request, category);
      if (!request.query.enableLandingPage) return found;
      return { ...found, contentSlots: contentSlots(category, askedFor(shop, request, request.query.pos)) };
    },
  );

  // The search service, at a base address of its own: pages there are told by an offset, unless one is asked for.
  app.get<Query>('/services/products/search', async (request) => {
    shop.access.checkSearchToken(request);
    const { query, storeNumber, currentPage, offset, pageSize } = request.query;
    const question = readQuery(textOf(query));
    const asked = askedFor(shop, request, storeNumber);
    const found = findProducts(question, asked);
    const size = pageSizeOf(pageSize);
    if (currentPage !== undefined) {
      return commerceListing(question, found, Math.max(0, numberOf(currentPage) ?? 0), size, asked);
    }
    const first = Math.max(0, numberOf(offset) ?? 0);
    const listed = commerceListing(question, { ...found, products: found.products.slice(first) }, 0, size, asked);
    const totalResults = found.products.length;
    return { ...listed, pagination: { totalResults, offset: Math.min(totalResults, first + size) } };
  });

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
    const { products, facets, sorts, spelling, page } = findProducts(question, asked);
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
      ...(spelling && {
        autocorrectResponse: { correctedTerms: [spelling.text], spellType: spellType(spelling) },
      }),
      ...(page && { redirectUrl: asked.origin + page }),
    };
  };
  shop.gateway.answer('Search', (variables, request) => ({
    search: { data: gatewayListing(variables, request), metaData: { searchTerm: textOf(variables.keyword) } },
  }));
  shop.gateway.answer('CategoryListing', (variables, request) => ({
    categoryListing: { data: gatewayListing(variables, request) },
  }));
};

const pageSizeOf = (asked: unknown) => Math.min(LARGEST_PAGE, Math.max(1, numberOf(asked) ?? 20));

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

const spellType = ({ instead }: Spelling) => (instead ? 'AUTOCORRECT' : 'SPELL_SUGGESTION');

function commerceListing(question: Question, found: Found, page: number, size: number, asked: Asked) {
  const { products, facets, sorts, spelling, page: leadsTo } = found;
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
    ...(spelling && {
      spellData: {
        originalTerm: question.words,
        correctedTerm: spelling.text,
        suggestion: spelling.text,
        spellType: spellType(spelling),
      },
    }),
    ...(leadsTo && { redirectUrl: asked.origin + leadsTo }),
    pagination: {
      currentPage: page,
      pageSize: size,
      totalPages: Math.ceil(products.length / size),
      totalResults: products.length,
    },
  };
}
