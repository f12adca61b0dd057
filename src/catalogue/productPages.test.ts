/*
 * Drives the pager with mocked loaders, and compares the page numbers requested with the products
 * and flag left in its state.
 */
import { ProductPages } from './productPages';

const page = (...codes: string[]) => codes.map((code) => ({ code }));
const codesIn = (pages: ProductPages) => pages.state$.getValue().products.map(({ code }) => code);

test('each page is asked for once, until one repeats the last', async () => {
  const loadMore = jest.fn(async (number: number) => (number === 1 ? page('c', 'd') : page('c', 'd')));
  const pages = new ProductPages(page('a', 'b'), loadMore, undefined);
  // Both calls start before the first answer, so the second finds page 1 already requested and
  // returns without loading.
  await Promise.all([pages.endReached(), pages.endReached()]);
  await pages.endReached();
  await pages.endReached();
  expect(loadMore.mock.calls).toEqual([[1], [2]]);
  expect([codesIn(pages), pages.state$.getValue().moreToCome]).toEqual([['c', 'd'], false]);
});

test('a page that failed is asked for again after a pause, and no page past the last', async () => {
  jest.useFakeTimers();
  const loadMore = jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(page('b'));
  const pages = new ProductPages(page('a'), loadMore, 1);
  await pages.endReached();
  expect(pages.state$.getValue()).toMatchObject({ hasFailed: true, moreToCome: true });
  await pages.endReached();
  // Moves the faked clock by exactly the pause: 1000 is no longer below `PAUSE_MS`, so the next
  // call gets through, unlike the one just before.
  jest.advanceTimersByTime(1000);
  await pages.endReached();
  await pages.endReached();
  expect(loadMore.mock.calls).toEqual([[1], [1]]);
  expect([codesIn(pages), pages.state$.getValue().moreToCome]).toEqual([['b'], false]);
  jest.useRealTimers();
});
