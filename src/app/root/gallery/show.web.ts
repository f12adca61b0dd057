import { type ComponentType, lazy } from 'react';
import { CONFIG } from '@/platform/config';

/** Test builds show the shared widgets at the address "#gallery", in place of the app's pages. */
export const Show: ComponentType | undefined =
  CONFIG.base === 'QA' && globalThis.location.hash === '#gallery' ? lazy(() => import('./Gallery')) : undefined;
