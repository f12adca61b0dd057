import type { FastifyInstance } from 'fastify';
import { chromium, type Browser, type BrowserContextOptions } from 'playwright-core';
import { createShop } from '../shop/server';

export const PHONE: BrowserContextOptions = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true };

export interface Trial {
  executablePath: string;
  /** The built app, or the bare one. */
  webDir: string;
}

/** A shop that serves the build, and a browser, for as long as `measure` takes. */
export async function inBrowser<Figures>(
  { executablePath, webDir }: Trial,
  measure: (browser: Browser, shop: FastifyInstance) => Promise<Figures>,
  prepare?: (shop: FastifyInstance) => void,
): Promise<Figures> {
  const shop = createShop({ webDir });
  prepare?.(shop);
  await shop.listen({ port: 0, host: 'localhost' });
  const browser = await chromium.launch({ executablePath });
  try {
    return await measure(browser, shop);
  } finally {
    await browser.close();
    await shop.close();
  }
}
