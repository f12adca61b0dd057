import { type ComponentType, lazy } from 'react';
import { CONFIG } from '@/platform/config';

/** Test builds show the shared widgets at the address "#gallery", and a very long list at "#thousand-tiles". */
const GALLERIES: Readonly<Record<string, ComponentType | undefined>> = {
  '#gallery': lazy(() => import('./Gallery')),
  '#thousand-tiles': lazy(() => import('./ThousandTiles')),
};

/** What the address asks for in place of the app's pages. */
export const Show = CONFIG.base === 'QA' ? GALLERIES[globalThis.location.hash] : undefined;
