import type { FastifyInstance } from 'fastify';
import { chromium, type Page } from 'playwright-core';
import { signedInRecord } from '../journeys/signedIn';
import { createShop } from '../shop/server';
import { PHONE } from './load';

const SLOWED = 4;
const TILE = '[role="link"][aria-label*=", R "]';
const LISTING = 'graphql/CategoryListing';
/** A thumb that scrolls fast: points each second, for so many seconds. */
const SPEED = 1500;
const SECONDS = 10;
/** Tiles are counted in so many frames' time: to look takes time too, and the page has none to spare. */
const COUNT_EVERY = 10;
/** For all the pages that are loaded before frames are timed. */
const LONGEST_WAY_MS = 120_000;

/**
 * The app's two lists of products. Frames are timed where a list is at its heaviest: so many pages of 20 lie above
 * already, and the last ones of the thousand come while the thumb moves.
 */
export const LISTS = {
  rows: { link: '/search?searchQuery=:relevance', pagesBefore: 46 },
  'two columns': { link: '/c/AAA', pagesBefore: 45 },
};

interface TileFigures {
  /** The most tiles that were mounted at once. */
  mounted: number;
  /** The time within which 95 of 100 frames came, in milliseconds. */
  frame: number;
  /** Tiles that were drawn again after one heart was tapped. */
  redrawn: number;
}

interface Trial {
  executablePath: string;
  webDir: string;
  list: keyof typeof LISTS;
}

/** Taps a heart in a list of all the shop's products, and scrolls to its thousandth on a slow phone. */
export async function measureTiles({ executablePath, webDir, list }: Trial): Promise<TileFigures> {
  const { link, pagesBefore } = LISTS[list];
  const shop = createShop({ webDir });
  listEverything(shop);
  const url = await shop.listen({ port: 0, host: 'localhost' });
  const browser = await chromium.launch({ executablePath });
  try {
    const context = await browser.newContext(PHONE);
    const page = await context.newPage();
    // The loader of this file wraps functions in a call that the page does not know.
    await page.addInitScript('globalThis.__name = (wrapped) => wrapped');
    await page.addInitScript((records) => records.forEach(([key, text]) => localStorage.setItem(key, text)), [
      ['telvo/onboarding', 'true'],
      signedInRecord(shop),
    ] as const);
    await page.addInitScript(watchDrawing);
    await page.goto(url + link);
    await page.getByRole('button', { name: 'Sort', exact: true }).waitFor();
    const scroller = await scrollerOf(page);
    const redrawn = await redrawnByHeart(page);

    const tooLate = Date.now() + LONGEST_WAY_MS;
    while (shop.shop.calls.to(LISTING).length < pagesBefore) {
      if (Date.now() > tooLate) throw new Error('The list asks for no further pages');
      await scroller.evaluate((element) => new Promise(requestAnimationFrame).then(() => (element.scrollTop += 1500)));
    }
    await page.waitForTimeout(SETTLED_MS);

    const wire = await context.newCDPSession(page);
    await wire.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
    return { ...(await scrollThrough(scroller)), redrawn };
  } finally {
    await browser.close();
    await shop.close();
  }
}

/** No category has a thousand products: this shop's gateway answers for each with its whole range. */
function listEverything(shop: FastifyInstance): void {
  shop.addHook('preHandler', async ({ url, body }) => {
    if (url.includes(LISTING)) (body as { variables: { categoryId: string } }).variables.categoryId = '';
  });
}

type Scroller = Awaited<ReturnType<typeof scrollerOf>>;

async function scrollerOf(page: Page) {
  const lastTile = page.getByRole('link', { name: /, R \d/ }).last();
  return lastTile.evaluateHandle((tile) => {
    let element = tile.parentElement!;
    while (getComputedStyle(element).overflowY !== 'auto') element = element.parentElement!;
    return element;
  });
}

async function scrollThrough(scroller: Scroller) {
  const { times, mounted, way } = await scroller.evaluate(
    (list, { speed, seconds, tile, countEvery }) =>
      new Promise<{ times: number[]; mounted: number; way: number }>((done) => {
        const times: number[] = [];
        const start = list.scrollTop;
        let mounted = 0;
        let last = performance.now();
        const end = last + seconds * 1000;
        const step = (now: number) => {
          const time = now - last;
          times.push(time);
          last = now;
          list.scrollTop += (speed * time) / 1000;
          if (times.length % countEvery === 0) mounted = Math.max(mounted, list.querySelectorAll(tile).length);
          if (now < end) requestAnimationFrame(step);
          else done({ times, mounted, way: list.scrollTop - start });
        };
        requestAnimationFrame(step);
      }),
    { speed: SPEED, seconds: SECONDS, tile: TILE, countEvery: COUNT_EVERY },
  );
  // A list that stands still has fast frames.
  if (way < 0.9 * SPEED * SECONDS) throw new Error(`The list followed the thumb for ${Math.round(way)} points only`);
  const sorted = times.sort((a, b) => a - b);
  return { mounted, frame: sorted[Math.floor(sorted.length * 0.95)]! };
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

/** Until pictures and other late guests of the page have come. */
const SETTLED_MS = 1000;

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
