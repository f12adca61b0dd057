import type { HeaderOptions } from '@react-navigation/elements';
import type {
  NavigationProp,
  ParamListBase,
  RouteProp,
  StackNavigationState,
  NavigationState,
} from '@react-navigation/native';
import type { ReactNode } from 'react';
import type { ImageSourcePropType, StyleProp, ViewStyle } from 'react-native';
import type { ErrorBoundaryInfo, ErrorDisplay } from './ErrorBoundary';

export interface HeaderProps {
  back?: { title: string };
  options: StackScreenOptions;
  route: RouteProp<ParamListBase>;
  navigation: StackNavigation;
}

interface HeaderLeftProps {
  tintColor?: string;
  canGoBack: boolean;
  label?: string;
}

/** What a screen may set. Screens change without transition and without swipe back. */
export interface StackScreenOptions extends Pick<
  HeaderOptions,
  | 'headerTransparent'
  | 'headerTintColor'
  | 'headerTitle'
  | 'headerTitleAlign'
  | 'headerTitleStyle'
  | 'headerStyle'
  | 'headerShadowVisible'
  | 'headerBackground'
> {
  title?: string;
  headerShown?: boolean;
  header?: (props: HeaderProps) => ReactNode;
  headerLeft?: ReactNode | ((props: HeaderLeftProps) => ReactNode);
  headerRight?: ReactNode | ((props: { tintColor?: string; canGoBack: boolean }) => ReactNode);
  headerBackTitle?: string;
  headerBackImageSource?: ImageSourcePropType;
  /** The transparent ones leave the screen below on show. */
  presentation?: 'card' | 'transparentModal' | 'containedTransparentModal';
  contentStyle?: StyleProp<ViewStyle>;
  /** What is shown in place of a screen that failed. */
  errorScreen?: ErrorDisplay;
}

type StackRoutes = StackNavigationState<ParamListBase>['routes'];

export interface NavigatorErrorEvent extends ErrorBoundaryInfo {
  route: StackRoutes[number];
  routes: StackRoutes;
}

export type StackEvents = { error: { data: NavigatorErrorEvent } };

export type StackNavigation = NavigationProp<
  ParamListBase,
  string,
  string | undefined,
  NavigationState,
  StackScreenOptions,
  StackEvents
>;

export interface StackDescriptor {
  options: StackScreenOptions;
  route: RouteProp<ParamListBase>;
  navigation: StackNavigation;
  render: () => ReactNode;
}
