import type { Browser, BrowserContext, BrowserContextOptions, Page } from 'playwright-core';
import { inBrowser, PHONE, type Trial } from './visit';

const ROUNDS = 5;
/** Nothing more came for so long: all is there. */
const QUIET_MS = 1000;

interface Visit {
  /** Until a product's picture and price show, in milliseconds; undefined where none does. */
  time: number | undefined;
  /** What came over the wire of the app itself: page, program, typefaces, packaged pictures. */
  bytes: number;
}

/** The middle one of several visits with an empty cache, by somebody who has opened the app before. */
export function measureLoad(trial: Trial) {
  return inBrowser(trial, async (browser, { listeningOrigin: url }) => {
    const first = await browser.newContext(PHONE);
    await first.addInitScript(() => localStorage.setItem('telvo/onboarding', 'true'));
    await visit(first, url, 1);
    const known = { ...PHONE, storageState: await first.storageState({ indexedDB: true }) };
    await first.close();

    const { time, bytes } = await middleVisit(browser, known, url, 1);
    const slowed = await middleVisit(browser, known, url, 4);
    return { time, bytes, slowedTime: slowed.time };
  });
}

/** What comes over the wire for a newcomer, until the first run's page shows. */
export function measureFirstVisit(trial: Trial): Promise<number> {
  return inBrowser(trial, async (browser, { listeningOrigin: url }) => {
    const page = await browser.newPage(PHONE);
    const loaded = await watchOwnFiles(page);
    await page.goto(url);
    await page.getByRole('button', { name: 'Continue' }).waitFor();
    return loaded();
  });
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

/** The app goes on talking to its servers, so only its own files tell when it has loaded. Gives their bytes then. */
async function watchOwnFiles(page: Page): Promise<() => Promise<number>> {
  const wire = await page.context().newCDPSession(page);
  await wire.send('Network.enable');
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
  return async () => {
    while (loading.size > 0 || Date.now() - lastChange < QUIET_MS) await page.waitForTimeout(100);
    return bytes;
  };
}

async function visit(context: BrowserContext, url: string, slowed: number): Promise<Visit> {
  const page = await context.newPage();
  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: slowed });
  const loaded = await watchOwnFiles(page);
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
  return { time: shown || undefined, bytes: await loaded() };
}
