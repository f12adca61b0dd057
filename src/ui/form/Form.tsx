import type { ReactNode } from 'react';

/** Fields that belong together. */
export function Form({ children }: { children: ReactNode }) {
  return children;
}
