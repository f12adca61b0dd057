import {
  createNavigatorFactory,
  useNavigationBuilder,
  type DefaultNavigatorOptions,
  type NavigationProp,
  type ParamListBase,
  type StackActionHelpers,
  type StackNavigationState,
  type StackRouterOptions,
  type TypedNavigator,
} from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import type { NavigationParams } from '@/navigation/navigation';
import { ErrorBoundary } from './ErrorBoundary';
import { ErrorNativeStackView } from './ErrorNativeStackView';
import type { StackEvents, StackNavigation, StackScreenOptions } from './stackOptions';
import { GoBackStackRouter } from './stackRouter';

type StackErrorNavigatorProps = DefaultNavigatorOptions<
  ParamListBase,
  string | undefined,
  StackNavigationState<ParamListBase>,
  StackScreenOptions,
  StackEvents,
  StackNavigation
> &
  StackRouterOptions;

/** A stack of screens that survives a screen that fails, and tells its listeners by the event "error". */
export function StackErrorNavigator(props: StackErrorNavigatorProps) {
  const { state, descriptors, navigation, render } = useNavigationBuilder<
    StackNavigationState<ParamListBase>,
    StackRouterOptions,
    StackActionHelpers<ParamListBase>,
    StackScreenOptions,
    StackEvents
  >(GoBackStackRouter, props);
  const { routes } = state;
  const focused = routes[state.index]!;

  return render(
    <ErrorBoundary
      tag="navigator"
      subject={focused.key}
      style={StyleSheet.absoluteFill}
      errorDisplay={descriptors[focused.key]!.options.errorScreen}
      onError={(info) => navigation.emit({ type: 'error', data: { ...info, route: focused, routes } })}
    >
      <ErrorNativeStackView
        state={state}
        descriptors={descriptors}
        onError={({ error, route, tag }) =>
          navigation.emit({ type: 'error', target: route.key, data: { ...error, routes, route, tag } })
        }
      />
    </ErrorBoundary>,
  );
}

/** The app's screens, typed by the route table. */
export function createNavigator(): TypedNavigator<{
  ParamList: NavigationParams;
  NavigatorID: string | undefined;
  State: StackNavigationState<NavigationParams>;
  ScreenOptions: StackScreenOptions;
  EventMap: StackEvents;
  NavigationList: {
    [Name in keyof NavigationParams]: NavigationProp<
      NavigationParams,
      Name,
      string | undefined,
      StackNavigationState<NavigationParams>,
      StackScreenOptions,
      StackEvents
    >;
  };
  Navigator: typeof StackErrorNavigator;
}> {
  return createNavigatorFactory(StackErrorNavigator)();
}
