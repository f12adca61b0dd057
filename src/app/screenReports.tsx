/*
 * Turns navigation states and render errors into reports. A navigation state updates the crash
 * attributes first, then the logger and analytics with the name of the last open route. A render
 * error becomes one crash report that carries the route it happened in.
 */
import type { NavigationState, PartialState } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import type { GaParams } from '@/navigation/routes';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { Crash, type CrashRoute } from '@/platform/crash';
import { Logger } from '@/platform/log/logger';
import type { ErrorBoundaryInfo, ErrorDisplay } from '@/ui/shell/ErrorBoundary';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { type PageName, PAGES } from './pages';

type Routes = readonly { name: string; key?: string; params?: object }[];

/** Tells crash reports and analytics which page is on top. */
export function reportPage({ routes, index }: NavigationState | PartialState<NavigationState>): void {
  const open = routes as Routes;
  const route = open.at(-1);
  if (!route?.name) return;
  // Comes before the analytics check, so a route that analytics ignores is still in the crash
  // attributes. A partial state may lack an index; the first route is taken then.
  Crash.recordAttributes(Crash.transformRouteInfo(open[index ?? 0]!, open));

  const { ga } = (route.params ?? {}) as { ga?: GaParams };
  // Any value of `ignore` stops here, even false, since only undefined passes.
  if (ga?.ignore !== undefined) return;
  const isNamedByRoute = PAGES[route.name as PageName]?.isNamedByRoute;
  // A name given in `ga` wins, then the route's name for pages marked `isNamedByRoute`. Otherwise
  // this stays empty, and analytics gets the route's name with `useDefault` set.
  const screenName = ga?.screen_name ?? (isNamedByRoute ? route.name : '');
  Logger.setPage(route.name);
  firebaseAnalytics.setPage(route.name, screenName || route.name, {
    useDefault: screenName === '',
    page_type: ga?.page_type,
  });
}

interface RenderError extends ErrorBoundaryInfo {
  /** The page or drawer that it happened in. */
  route: CrashRoute;
  routes?: readonly CrashRoute[];
}

export function reportRenderError({ error, stack, route, routes, tag }: RenderError): void {
  // Keeps the text before the first " at ": "TypeError: x is null at Page" becomes "TypeError: x
  // is null", and `kind` below becomes "TypeError".
  const name = (error ? String(error) : 'N/A').split(' at ', 1)[0]!;
  const kind = name.split(': ', 1)[0];
  Crash.report({
    type: 'Render',
    log: `${tag ? `${tag}: ` : ''}${route.name} error: ${kind}`,
    attribute: Crash.transformRouteInfo(route, routes),
    error: {
      name,
      message: `Navigator caught a ${route.name} page exception`,
      cause: error,
      stack: typeof stack === 'string' ? stack : (stack.componentStack ?? undefined),
    },
  });
}

/** Test builds show what went wrong below what is left of the page. */
export const errorScreen: ErrorDisplay = ({ error, tag }, content) => (
  <View style={styles.fill}>
    <View style={styles.fill}>{content}</View>
    <Text style={styles.strip}>{`Unhandled(${tag}) - ${String(error)}`}</Text>
  </View>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  strip: { width: '100%', padding: 8, color: colours.surface, backgroundColor: colours.error },
});
