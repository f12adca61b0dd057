import type { Page } from 'playwright-core';

/** A thumb that scrolls fast: 1,500 points a second, for ten seconds. In steps, so that every list does the same way. */
const STEP = 25;
const FRAMES = 600;
/** Tiles are counted in so many frames' time: to look takes time too. */
const COUNT_EVERY = 20;

/** Until pictures and other late guests of the page have come. */
export const SETTLED_MS = 1000;

/** The loader of these files wraps functions in a call that the page does not know. */
export const FOR_THE_LOADER = 'globalThis.__name = (wrapped) => wrapped';

export function scrollerOf(page: Page, tile: string) {
  return page
    .locator(tile)
    .filter({ visible: true })
    .last()
    .evaluateHandle((last) => {
      let element = last.parentElement!;
      while (getComputedStyle(element).overflowY !== 'auto') element = element.parentElement!;
      return element;
    });
}

/** The most tiles that were mounted at once, and the processor's time in the page's main thread, in milliseconds. */
export async function scrollThrough(page: Page, tile: string): Promise<{ mounted: number; work: number }> {
  const scroller = await scrollerOf(page, tile);
  await page.waitForTimeout(SETTLED_MS);
  const wire = await page.context().newCDPSession(page);
  await wire.send('Performance.enable', { timeDomain: 'threadTicks' });
  const worked = async () =>
    1000 * (await wire.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'TaskDuration')!.value;

  const before = await worked();
  const { mounted, way } = await scroller.evaluate(
    async (list, { step, frames, tile, countEvery }) => {
      const start = list.scrollTop;
      let mounted = 0;
      for (let frame = 0; frame < frames; frame++) {
        await new Promise(requestAnimationFrame);
        list.scrollTop += step;
        if (frame % countEvery === 0) mounted = Math.max(mounted, list.querySelectorAll(tile).length);
      }
      return { mounted, way: list.scrollTop - start };
    },
    { step: STEP, frames: FRAMES, tile, countEvery: COUNT_EVERY },
  );
  // A list that stands still has little work.
  if (way < 0.9 * STEP * FRAMES) throw new Error(`The list followed the thumb for ${Math.round(way)} points only`);
  return { mounted, work: (await worked()) - before };
}
