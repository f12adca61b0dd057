import type { ComponentType } from 'react';
import { CONFIG } from '@/platform/config';
import { whenOpened } from '../lazyPage';

/** Test builds show the shared widgets at the address "#gallery", in place of the app's pages. */
export const Show: ComponentType | undefined =
  CONFIG.base === 'QA' && globalThis.location.hash === '#gallery' ? whenOpened(() => import('./Gallery')) : undefined;
