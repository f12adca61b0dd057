import { FIRST_LOAD, mayShow, mustReload, type WebPageLoad, webPageLoad } from './webPageLoad';

test('a page without a title is loaded 11 times, and shown when it has one at last', () => {
  let state: WebPageLoad = FIRST_LOAD;
  let loads = 1;
  while (mustReload(state, '')) {
    state = webPageLoad(webPageLoad(state, { type: 'completed', title: '' }), { type: 'reloaded' });
    loads += 1;
  }
  expect([loads, state]).toEqual([11, { loading: true, retries: 0 }]);
  expect(webPageLoad(state, { type: 'completed', title: 'Survey' }).loading).toBe(false);
});

test.each([
  ['https://feedback.example/survey?id=1', true],
  ['http://localhost:4000/contactus-miniapp', true],
  ['http://localhost:4001/', false],
  ['http://shop.example/', false],
  ['file:///etc/hosts', false],
  ['javascript:alert(1)', false],
  ['nowhere', false],
])('%s may be shown: %s', (address, expected) => {
  expect(mayShow(address, 'http://localhost:4000')).toBe(expected);
});
