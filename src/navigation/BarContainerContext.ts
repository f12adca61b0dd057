import { createContext, type ReactElement } from 'react';
import type { ImageSourcePropType, ImageStyle, StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { navigationRef } from './navigation';
import type { RouteName } from './routes';

/** The container's own handle, for what stands outside the stack of screens. */
export type BarNavigation = Pick<
  typeof navigationRef,
  'addListener' | 'canGoBack' | 'getCurrentRoute' | 'goBack' | 'isReady' | 'navigate'
>;

/** What a page may set of the bar above it. What it leaves out has the app's own default, not the last page's value. */
export interface AppBarProps {
  /** "search" shows the search pill, "hidden" no bar at all. */
  variant?: 'empty' | 'image' | 'text' | 'search' | 'custom' | 'hidden';
  mode?: 'dark' | 'light';
  title?: string;
  /** Over how many lines the title may run before it is cut; one when left out. */
  titleLines?: number;
  textStyle?: StyleProp<TextStyle>;
  image?: ImageSourcePropType;
  imageStyle?: StyleProp<ImageStyle>;
  /** A tap on the title or the picture. */
  onTap?: (navigation: BarNavigation) => void;
  /** What the variant "custom" shows. */
  children?: ReactElement;
  /** Decides alone whether the back button is hidden. */
  hideBackButton?: boolean;
  /** Hides the back button while there is nowhere to go back to. */
  hideBackOnDisable?: boolean;
  disableBackButton?: boolean;
  /** The blank at the right end, and that of a hidden back button. */
  spacerWidth?: number;
  backgroundColor?: string;
  style?: StyleProp<ViewStyle>;
  backButtonStyle?: StyleProp<ViewStyle>;
  backIconStyle?: StyleProp<TextStyle>;
}

export interface BarContainer {
  /** Pages call it from an effect, when they open or gain focus. */
  setAppBar: (props: AppBarProps) => void;
  /** Gives a route the bars that the table of pages names for it. */
  setCurrentPage: (page?: RouteName | null) => void;
  focusChanged: () => void;
  hideBottomBar: () => void;
  showBottomBar: () => void;
}

const missing = (operation: string) => () => console.warn(`${operation} not implemented`);

/** Its value never changes, so that reading it draws no page again. */
export const BarContainerContext = createContext<BarContainer>({
  setAppBar: missing('setAppBar'),
  setCurrentPage: missing('setCurrentPage'),
  focusChanged: () => undefined,
  hideBottomBar: missing('hideBottomBar'),
  showBottomBar: missing('showBottomBar'),
});
