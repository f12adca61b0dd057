import { createContext } from 'react';
import type { RouteName } from './routes';

export interface NavigationDrawerControl {
  /** Both answer whether the menu was asked to close. */
  closeDrawer: () => boolean;
  openDrawer: () => boolean;
  focusChanged: () => void;
  /** On some routes the menu can be pulled out at the left edge. */
  setCurrentPage: (route?: RouteName | null) => void;
}

/** Opens and closes the side menu. */
export const NavigationDrawerContext = createContext<NavigationDrawerControl>({
  closeDrawer: () => false,
  openDrawer: () => false,
  focusChanged: () => undefined,
  setCurrentPage: () => undefined,
});
