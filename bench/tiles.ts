import type { FastifyInstance } from 'fastify';
import type { Page } from 'playwright-core';
import { signedInRecord } from '../journeys/signedIn';
import type { BareListProps } from './bare/List';
import { FOR_THE_LOADER, scrollerOf, scrollThrough, SETTLED_MS } from './scrolling';
import { inBrowser, PHONE, type Trial } from './visit';

const TILE = '[role="link"][aria-label*=", R "]';
const BARE_TILE = '[role="listitem"]';
const LISTING = 'graphql/CategoryListing';
/** For all the pages that are loaded before the work is counted. */
const LONGEST_WAY_MS = 120_000;

/**
 * The app's two lists of products. Work is counted where a list is at its heaviest: so many pages lie above already,
 * and the last ones of the thousand come while the thumb moves.
 */
export const LISTS = {
  rows: { link: '/search?searchQuery=:relevance', pagesBefore: 46, columns: 1 },
  'two columns': { link: '/c/AAA', pagesBefore: 45, columns: 2 },
};

/** What a bare list needs to show the same as the app's did, and where the thumb began. */
interface SameList {
  list: BareListProps;
  start: number;
}

/** Taps a heart in a list of all the shop's products, and scrolls to its thousandth. */
export function measureTiles(trial: Trial, list: keyof typeof LISTS) {
  const { link, pagesBefore, columns } = LISTS[list];
  return inBrowser(
    trial,
    async (browser, shop) => {
      const page = await browser.newPage(PHONE);
      await page.addInitScript(FOR_THE_LOADER);
      await page.addInitScript((records) => records.forEach(([key, text]) => localStorage.setItem(key, text)), [
        ['telvo/onboarding', 'true'],
        signedInRecord(shop),
      ] as const);
      await page.addInitScript(watchDrawing);
      const listed = watchListing(page);
      await page.goto(shop.listeningOrigin + link);
      await page.getByRole('button', { name: 'Sort', exact: true }).waitFor();
      const scroller = await scrollerOf(page, TILE);
      const redrawn = await redrawnByHeart(page);

      const tooLate = Date.now() + LONGEST_WAY_MS;
      while (shop.shop.calls.to(LISTING).length < pagesBefore) {
        if (Date.now() > tooLate) throw new Error('The list asks for no further pages');
        await scroller.evaluate((element) =>
          new Promise(requestAnimationFrame).then(() => (element.scrollTop += 1500)),
        );
      }
      const start = await scroller.evaluate(({ scrollTop }) => scrollTop);
      const figures = await scrollThrough(page, TILE);

      const { height, size } = await scroller.evaluate((element) => ({
        height: element.scrollHeight,
        size: /-\d+\.webp$/.exec(
          [...element.querySelectorAll<HTMLImageElement>('img[src*="/products/"]')].at(-1)!.src,
        )![0],
      }));
      const products = (await listed()).map((each) => ({
        ...each,
        picture: each.picture.replace(/-\d+\.webp$/, size),
      }));
      const rowHeight = Math.round(height / (products.length / columns));
      return { ...figures, redrawn, same: { list: { products, columns, rowHeight }, start } satisfies SameList };
    },
    listEverything,
  );
}

/** The same way through the same products in the bare app. */
export function measureBareList(trial: Trial, { list, start }: SameList) {
  return inBrowser(trial, async (browser, shop) => {
    const page = await browser.newPage(PHONE);
    await page.addInitScript(FOR_THE_LOADER);
    await page.addInitScript((props) => void (globalThis.bareList = props), list);
    await page.goto(shop.listeningOrigin);
    const scroller = await scrollerOf(page, BARE_TILE);
    await page.waitForTimeout(SETTLED_MS);
    await scroller.evaluate((element, top) => (element.scrollTop = top), start);
    return scrollThrough(page, BARE_TILE);
  });
}

/** No category has a thousand products: this shop's gateway answers for each with its whole range. */
function listEverything(shop: FastifyInstance): void {
  shop.addHook('preHandler', async ({ url, body }) => {
    if (url.includes(LISTING)) (body as { variables: { categoryId: string } }).variables.categoryId = '';
  });
}

interface ListedItem {
  itemDetails: {
    itemInfo: { displayName: string; images?: { primaryImages?: { medium?: string } } };
    price: { specialPrice: number };
  };
}

/** The products that the gateway has sent to the page. */
function watchListing(page: Page): () => Promise<BareListProps['products']> {
  const pages: Promise<ListedItem[]>[] = [];
  page.on('response', (reply) => {
    if (reply.url().includes(LISTING))
      pages.push(reply.json().then(({ data }) => data.categoryListing.data.results.items));
  });
  return async () =>
    (await Promise.all(pages)).flat().map(({ itemDetails: { itemInfo, price } }) => ({
      // By its path: the bare app has another shop.
      picture: itemInfo.images?.primaryImages?.medium?.replace(/^http:\/\/[^/]+/, '') ?? '',
      name: itemInfo.displayName,
      price: price.specialPrice,
    }));
}

/** Part of what React keeps of each drawn component. */
interface Fiber {
  alternate: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
  flags: number;
  memoizedProps: { item?: { code?: string } } | null;
}

declare global {
  /** Undefined: nobody asks, and nothing slows the page down by looking. */
  var drawnTiles: Set<string> | undefined;
}

/** Listens to React as its developer tools do: which products were drawn, whatever became of it in the page. */
function watchDrawing() {
  const DREW = 1;
  const collect = (fiber: Fiber) => {
    const code = fiber.memoizedProps?.item?.code;
    if (code && fiber.flags & DREW) globalThis.drawnTiles?.add(code);
    if (fiber.alternate && fiber.child === fiber.alternate.child) return;
    for (let child = fiber.child; child; child = child.sibling) collect(child);
  };
  Object.assign(globalThis, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_id: number, root: { current: Fiber }) => globalThis.drawnTiles && collect(root.current),
      onCommitFiberUnmount: () => undefined,
      onPostCommitFiberRoot: () => undefined,
    },
  });
}

async function redrawnByHeart(page: Page): Promise<number> {
  await page.waitForTimeout(SETTLED_MS);
  await page.evaluate(() => void (globalThis.drawnTiles = new Set()));
  const listsAreBack = page.waitForResponse(/getAllWishLists/);
  // By a finger: a mouse would stay over the list, and be told of every tile that passes.
  await page
    .getByRole('button', { name: /^Add to wishlist/ })
    .nth(1)
    .tap();
  await listsAreBack;
  await page.waitForTimeout(SETTLED_MS);
  return page.evaluate(() => {
    const drawn = globalThis.drawnTiles!.size;
    globalThis.drawnTiles = undefined;
    return drawn;
  });
}
