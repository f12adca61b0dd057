import { chromium, type Browser, type BrowserContextOptions } from 'playwright-core';
import { createShop } from '../shop/server';

const ROUNDS = 5;
/** Nothing more came for so long: all is there. */
const QUIET_MS = 1000;
export const PHONE: BrowserContextOptions = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true };

interface Visit {
  /** Until a product's picture and price show, in milliseconds; undefined where none does. */
  time: number | undefined;
  /** What came over the wire of the app itself: page, program, typefaces, packaged pictures. */
  bytes: number;
}

/** The middle one of several visits with an empty cache, by somebody who has opened the app before. */
export async function measureLoad({ executablePath, webDir }: { executablePath: string; webDir: string }) {
  const shop = createShop({ webDir });
  const url = await shop.listen({ port: 0, host: 'localhost' });
  const browser = await chromium.launch({ executablePath });
  try {
    const first = await browser.newContext(PHONE);
    await first.addInitScript(() => localStorage.setItem('telvo/onboarding', 'true'));
    await visit(first, url, 1);
    const known = { ...PHONE, storageState: await first.storageState({ indexedDB: true }) };
    await first.close();

    const { time, bytes } = await middleVisit(browser, known, url, 1);
    const slowed = await middleVisit(browser, known, url, 4);
    return { time, bytes, slowedTime: slowed.time };
  } finally {
    await browser.close();
    await shop.close();
  }
}

async function middleVisit(browser: Browser, options: BrowserContextOptions, url: string, slowed: number) {
  const visits: Visit[] = [];
  while (visits.length < ROUNDS) {
    const context = await browser.newContext(options);
    visits.push(await visit(context, url, slowed));
    await context.close();
    if (visits[0]?.time === undefined) break;
  }
  visits.sort((a, b) => (a.time ?? Infinity) - (b.time ?? Infinity));
  return visits[Math.floor(visits.length / 2)]!;
}

async function visit(context: Awaited<ReturnType<Browser['newContext']>>, url: string, slowed: number): Promise<Visit> {
  const page = await context.newPage();
  const wire = await context.newCDPSession(page);
  await wire.send('Network.enable');
  await wire.send('Emulation.setCPUThrottlingRate', { rate: slowed });

  // The app goes on talking to its servers, so only its own files tell when it has loaded.
  const loading = new Set<string>();
  let bytes = 0;
  let lastChange = Date.now();
  wire.on('Network.requestWillBeSent', ({ requestId, type, request }) => {
    const isOwn = type === 'Document' || /^\/(_expo|assets)\//.test(new URL(request.url).pathname);
    if (isOwn) loading.add(requestId);
  });
  const end = (requestId: string, length: number) => {
    if (!loading.delete(requestId)) return;
    bytes += length;
    lastChange = Date.now();
  };
  wire.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => end(requestId, encodedDataLength));
  wire.on('Network.loadingFailed', ({ requestId }) => end(requestId, 0));

  await page.goto(url);
  const shown = await page
    .waitForFunction(
      () => {
        const pictures = [...document.images].filter(({ src }) => /\/medias\/(products|categories)\//.test(src));
        const shows = pictures.some(({ complete, naturalWidth }) => complete && naturalWidth > 0);
        return shows && /\bR\s?\d/.test(document.body.innerText) && performance.now();
      },
      undefined,
      { polling: 'raf', timeout: 10_000 },
    )
    .then(
      (handle) => handle.jsonValue(),
      () => undefined,
    );
  while (loading.size > 0 || Date.now() - lastChange < QUIET_MS) await page.waitForTimeout(100);
  return { time: shown || undefined, bytes };
}
