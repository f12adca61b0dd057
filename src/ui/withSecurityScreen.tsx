import type { ComponentType } from 'react';

/** Hides what a screen shows while the app is in the background. Only an iPhone keeps a picture of it. */
export function withSecurityScreen<Props extends object>(Component: ComponentType<Props>): ComponentType<Props> {
  return Component;
}
