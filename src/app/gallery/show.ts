import type { ComponentType } from 'react';

/** Phones have no address to ask for a gallery by, and so don't carry it. */
export const Show: ComponentType | undefined = undefined;
