/*
 * Builds the navigator from the page table and leaves out the pages that are closed at the moment.
 * The launch page stays in the stack until a valid token, the fonts, the remote config and the
 * automatic sign-in are all there; the next render then drops it. Each focus event hands the
 * page's name to the logger and the bars, and focus on the home page also starts loading more page
 * code.
 */
import { type ComponentType, Suspense, useContext, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BarContainerContext } from '@/app/services/BarContainerContext';
import { eNavPages } from '@/app/services/routes';
import { AuthContext } from '@/platform/api/AuthContext';
import { useComponentMount } from '@/platform/appHooks';
import { Logger } from '@/platform/logger';
import { useRemoteConfig } from '@/platform/remoteConfig';
import { useFontsLoaded } from '@/ui/fonts';
import { createNavigator } from '@/ui/shell/createNavigator';
import { loadMainRoad, PageLoading } from './lazyPage';
import { PAGE_NAMES, type PageName, PAGES } from './pages';
import { initAutoSignin } from './start/autoSignIn';

const Stack = createNavigator();

/** Route keys are the route's name, "-" and an id. */
const transformPageName = (routeKey = '') => routeKey.split('-', 1)[0] as PageName | '';

/** Every screen of the app, and what decides which of them can be reached. */
export function NavigationStack() {
  const { hasValidToken } = useContext(AuthContext);
  const { config } = useRemoteConfig();
  const bars = useContext(BarContainerContext);
  const fontsLoaded = useFontsLoaded();
  const [signInDone, setSignInDone] = useState(false);
  // This can turn true again, for example when the token is lost, and the launch page is then back
  // in the stack.
  const notReady = !(hasValidToken && fontsLoaded && !config.fetching && signInDone);

  useComponentMount(() => initAutoSignin(() => setSignInDone(true)));

  // A page that is not named here counts as open through the `?? true` below, so a new page in
  // `PAGES` needs no entry.
  const isOpen: Partial<Record<PageName, boolean>> = {
    [eNavPages.Launch]: notReady,
    [eNavPages.Maintenance]: false,
    [eNavPages.OnBoarding]: false,
  };

  const onFocus = ({ target }: { target?: string }) => {
    // A key such as "Cart-a1" gives "Cart". Without a target the name is empty: the logger is
    // skipped and the bars get null.
    const page = transformPageName(target);
    if (page) Logger.setPage(page);
    bars.setCurrentPage(page || null);
    setTimeout(bars.focusChanged, 50);
    // Later visits cost nothing, because `loadMainRoad` empties its list on the first call.
    if (page === eNavPages.Home) setTimeout(() => void loadMainRoad(), 1000);
  };

  return (
    <View style={styles.pages}>
      <Stack.Navigator
        screenOptions={{ headerShown: false, contentStyle: { backgroundColor: '#fff' } }}
        screenListeners={{ focus: onFocus }}
        screenLayout={({ children }) => <Suspense fallback={<PageLoading />}>{children}</Suspense>}
      >
        {PAGE_NAMES.filter((name) => isOpen[name] ?? true).map((name) => {
          const { page, options } = PAGES[name];
          return <Stack.Screen key={name} name={name} component={page as ComponentType} options={options} />;
        })}
      </Stack.Navigator>
    </View>
  );
}

// The bars lie beside the pages; what opens above the pages covers the bars too.
const styles = StyleSheet.create({ pages: { flex: 1 } });
