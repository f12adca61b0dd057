import { askedFor } from '../asked';
import { categoryPath } from '../range/categories';
import { PRODUCTS } from '../range/range';
import { listedProduct } from '../range/replies/commerceProduct';
import { categoriesFor, pageFor, productsFor, termsFor } from '../range/search';
import type { Room } from '../shop';
import { type Values, numberOf, textOf } from '../values';

const MOST = 20;

/** What the search box offers while a shopper types, from each of the three servers that can be asked. */
export const suggestionsRoom: Room = (app, shop) => {
  app.get<{ Querystring: Values }>('/telhybris/v2/telvo/products/suggestions', async (request) => {
    shop.access.caller(request);
    const { term, max, pos } = request.query;
    const asked = askedFor(shop, request, pos);
    const words = textOf(term);
    const page = pageFor(words);
    return {
      products: (words ? productsFor(words, PRODUCTS) : [])
        .slice(0, Math.min(MOST, numberOf(max) ?? 10))
        .map((product) => listedProduct(product, asked)),
      categoryItems: categoriesFor(words).map(({ code, name }) => ({
        code,
        name,
        parentCategoryName: categoryPath(code).at(-2)?.name ?? '',
      })),
      ...(page && { keywordRedirectURL: asked.origin + page }),
    };
  });

  const termRecords = (words: unknown) => (textOf(words) ? termsFor(textOf(words)) : []).map((result) => ({ result }));

  app.get<{ Querystring: Values }>('/services/products/autoSuggest', async (request) => {
    shop.access.checkSearchToken(request);
    return { data: { autoSuggestion_terms: termRecords(request.query.searchTerm) } };
  });
  shop.gateway.answer('AutoSuggest', ({ keyword }) => ({
    autoSuggest: { data: { termSuggestions: termRecords(keyword) } },
  }));
};
