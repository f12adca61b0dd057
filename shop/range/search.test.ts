/*
 * Checks the search twice: first by calling its functions directly on the whole range, then
 * through the replies of a shop that is created for the test. The direct cases fix which product
 * comes first, which spellings are corrected and which words lead to a page. The last test fixes
 * that two services with different paths, tokens and paging give the same products in the same
 * order.
 */
import { createShop } from '../server';
import { PRODUCTS } from './range';
import { pageFor, productsFor, spellingOf, termsFor } from './search';

// Only the first hit counts, so these cases guard the weights as well as the matching. An empty
// result fails too, as there is no title to match.
it.each([
  ['2% milk', /^2% Milk$/],
  ['100% juice', /^100% .* Juice$/],
  ['50/50', /^50\/50 Butter Spread$/],
  ['milk', /Milk$/],
  ['television', /TV$/],
  ['Nappy pants', /^Nappy Pants$/],
  ['mielie meal', /Maize Meal$/],
  ['rose wine', /Rosé$/],
  ['a bag of rice 5kg', /Rice$/],
  ['airfryer', /Air Fryer$/],
  ['cell phone', /Smartphone$/],
  ['cheap red wine', /Red|Merlot/],
  ['nappie', /Nappies$/],
])('%s finds first what it names', (words, title) => {
  expect(productsFor(words, PRODUCTS)[0]?.title).toMatch(title);
});

// `instead` tells a typo that finds nothing from a word that finds something but may be a slip:
// "bear" is still searched as typed. "hair" must stay as it is, although "chair" is one letter
// away, and "xyzzy" has no word near enough.
it.each([
  ['frigde', { text: 'fridge', instead: true }],
  ['wasing powder', { text: 'washing powder', instead: true }],
  ['choclate biscits', { text: 'chocolate biscuits', instead: true }],
  ['bear', { text: 'beer', instead: false }],
  ['milk', undefined],
  ['hair', undefined],
  ['xyzzy', undefined],
])('spells %s', (typed, spelling) => {
  expect(spellingOf(typed)).toEqual(spelling);
});

// A lone sign holds no words and finds nothing, whereas blank text would return the whole range.
// "constructor" is a property that plain objects inherit, so it would turn up if pages were looked
// up in one.
it('finds nothing for signs alone, and knows words that lead to a page', () => {
  expect(productsFor('(', PRODUCTS)).toEqual([]);
  expect([pageFor(' Specials '), pageFor('constructor')]).toEqual(['/c/P', undefined]);
  expect(termsFor('fri')[0]).toMatch(/fridge/);
});

it('answers alike as commerce platform and as search service, page by page', async () => {
  const shop = createShop();
  const token = async (url: string, client: object) => {
    const payload = { grant_type: 'client_credentials', ...client };
    const { access_token } = (await shop.inject({ method: 'POST', url, payload })).json();
    return { authorization: `Bearer ${access_token}` };
  };
  const { entries } = (await shop.inject('/outside/remote-config')).json();
  // The config entry is itself a string of JSON, hence the second parse. It supplies the client
  // for the search service's token.
  const { client } = JSON.parse(entries.search_endpoint_config);
  const commerce = await token('/authorizationserver/oauth/token', {
    client_id: 'localapp',
    client_secret: 'local-shop-01',
  });
  const service = await token('/services/api/token', { client_id: client.id, client_secret: client.secret });

  // The misspelt word comes with a sort order, so both services have to correct and sort alike.
  const query = encodeURIComponent('frigde:price-asc');
  const get = async (url: string, headers: Record<string, string>) => (await shop.inject({ url, headers })).json();
  const whole = await get(`/telhybris/v2/telvo/products/search?query=${query}&pos=T10`, commerce);
  expect(whole.spellData).toMatchObject({ originalTerm: 'frigde', spellType: 'AUTOCORRECT' });
  const codes: string[] = [];
  // The reply's offset is where the next page starts, so it has to grow for the loop to end: 12
  // results would be fetched at 0, 5 and 10.
  for (let offset = 0; offset < whole.pagination.totalResults;) {
    const url = `/services/products/search?query=${query}&storeNumber=T10&pageSize=5&offset=${offset}`;
    const page = await get(url, service);
    codes.push(...page.products.map(({ code }: { code: string }) => code));
    offset = page.pagination.offset;
  }
  // Comparing whole lists catches products that are repeated, skipped or reordered between pages.
  // It relies on the commerce reply holding all results in one page.
  expect(codes).toEqual(whole.products.map(({ code }: { code: string }) => code));

  const suggested = await get('/telhybris/v2/telvo/products/suggestions?term=braai&max=6&pos=T10', commerce);
  expect(suggested.products).toHaveLength(6);
  // A place whose own name matches comes before those that merely hold matching products.
  expect(suggested.categoryItems[0]).toEqual({ code: 'KA', name: 'Braai', parentCategoryName: 'Garden & Pool' });
  const { data } = await get('/services/products/autoSuggest?searchTerm=braai', service);
  expect(data.autoSuggestion_terms[0]).toEqual({ result: 'braai' });
  await shop.close();
});
