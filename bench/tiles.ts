import { chromium, type Page } from 'playwright-core';
import { signedInRecord } from '../journeys/signedIn';
import { createShop } from '../shop/server';
import { PHONE } from './load';

const SLOWED = 4;
const TILE = '[role="link"][aria-label*=", R "]';
/** A thumb that scrolls fast: points each second, for so many frames. */
const SPEED = 1500;
const FRAMES = 600;
/** Tiles are counted in so many frames' time: to look takes time too, and the page has none to spare. */
const COUNT_EVERY = 10;

interface TileFigures {
  /** The most tiles that were mounted at once. */
  mounted: number;
  /** The time within which 95 of 100 frames came, in milliseconds. */
  frame: number;
  /** Tiles that were drawn again after one heart was tapped. */
  redrawn: number;
}

/** Scrolls through a list of 1,000 products and taps a heart, on a slow phone. */
export async function measureTiles({
  executablePath,
  webDir,
}: {
  executablePath: string;
  webDir: string;
}): Promise<TileFigures> {
  const shop = createShop({ webDir });
  shop.shop.settings.environment = 'QA';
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
    await page.goto(`${url}/#thousand-tiles`);
    await page.locator(TILE).nth(3).waitFor();
    const redrawn = await redrawnByHeart(page);

    const wire = await context.newCDPSession(page);
    await wire.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
    const scrolled = await scrollThrough(page);
    return { ...scrolled, redrawn };
  } finally {
    await browser.close();
    await shop.close();
  }
}

async function scrollThrough(page: Page) {
  const { times, mounted } = await page.evaluate(
    ({ speed, count, tile, countEvery }) =>
      new Promise<{ times: number[]; mounted: number }>((done) => {
        const list = [...document.querySelectorAll<HTMLElement>('div')].find(
          (element) => element.scrollHeight > 50_000 && getComputedStyle(element).overflowY === 'auto',
        )!;
        const times: number[] = [];
        let mounted = 0;
        let last = performance.now();
        const step = (now: number) => {
          const time = now - last;
          times.push(time);
          last = now;
          list.scrollTop += (speed * time) / 1000;
          if (times.length % countEvery === 0) mounted = Math.max(mounted, list.querySelectorAll(tile).length);
          if (times.length < count) requestAnimationFrame(step);
          else done({ times, mounted });
        };
        requestAnimationFrame(step);
      }),
    { speed: SPEED, count: FRAMES, tile: TILE, countEvery: COUNT_EVERY },
  );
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
  await page
    .getByRole('button', { name: /^Add to wishlist/ })
    .nth(1)
    .click();
  await listsAreBack;
  await page.waitForTimeout(SETTLED_MS);
  return page.evaluate(() => {
    const drawn = globalThis.drawnTiles!.size;
    globalThis.drawnTiles = undefined;
    return drawn;
  });
}
