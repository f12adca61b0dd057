import { type ComponentType, useContext, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { onboardingService } from '@/account/onboardingService';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { NavigationDrawerContext } from '@/navigation/NavigationDrawerContext';
import { eNavPages } from '@/navigation/routes';
import { notificationsService } from '@/notifications/notificationsService';
import { AuthContext } from '@/platform/api/AuthContext';
import { CONFIG } from '@/platform/config';
import { Logger } from '@/platform/log/logger';
import { useSubject } from '@/platform/useSubject';
import { useFontsLoaded } from '@/ui/fonts';
import { createNavigator } from '@/ui/shell/createNavigator';
import { colours } from '@/ui/theme';
import { registerDebugMode } from './alerts/alertSources';
import { loadMainRoad } from './lazyPage';
import { useDeepLink } from './links/useDeepLink';
import { useFollowLinks } from './links/useFollowLinks';
import { PAGE_NAMES, type PageName, PAGES } from './pages';
import { errorScreen, reportPage, reportRenderError } from './screenReports';
import { signInDone } from './start/atLoad';
import { useMaintenance } from './start/useMaintenance';
import { useUpdatePrompt } from './start/useUpdatePrompt';

const Stack = createNavigator();
const isTestBuild = CONFIG.base === 'QA';
if (isTestBuild) registerDebugMode();

/** The first page's own pictures and products come before the code of the next pages. */
const MAIN_ROAD_AFTER_MS = 3000;

/** Route keys are the route's name, "-" and an id. */
const transformPageName = (routeKey = '') => routeKey.split('-', 1)[0] as PageName | '';

/**
 * Every screen of the app, and what decides which of them there are. Nothing navigates at the start: the app shows the
 * first screen of the table of pages that is there, and falls to the next one when that one goes.
 */
export function NavigationStack() {
  const { hasValidToken } = useContext(AuthContext);
  const bars = useContext(BarContainerContext);
  const sideMenu = useContext(NavigationDrawerContext);
  const fontsLoaded = useFontsLoaded();
  const onboarded = useSubject(onboardingService.onBoarded$) === true;
  const [isShopperKnown, setShopperKnown] = useState(false);
  const { lockLinking, fetchingConfig } = useUpdatePrompt();
  const { maintenance, canShow } = useMaintenance();
  const isClosed = maintenance && canShow;
  const notReady = !(hasValidToken && fontsLoaded && !fetchingConfig && isShopperKnown);

  useEffect(() => {
    void signInDone.then(() => setShopperKnown(true));
  }, []);

  useEffect(() => {
    if (!onboarded) return;
    notificationsService.unlockPermissionRequest();
    if (notificationsService.enabled) notificationsService.requestPermission().catch(() => undefined);
  }, [onboarded]);

  // Flags decide which page a link leads to.
  const { navigation } = useDeepLink({ lockLinking: lockLinking || fetchingConfig });
  const followAfterSignIn = useFollowLinks(navigation, !notReady && !lockLinking && !isClosed && onboarded);

  const onFocus = ({ target }: { target?: string }) => {
    const page = transformPageName(target) || null;
    followAfterSignIn();
    if (page) Logger.setPage(page);
    bars.setCurrentPage(page);
    sideMenu.setCurrentPage(page);
    // By then the page has set its own bar.
    setTimeout(bars.focusChanged, 50);
    if (page === eNavPages.Home) setTimeout(() => void loadMainRoad(), MAIN_ROAD_AFTER_MS);
  };

  const isThere = (name: PageName) => {
    if (name === eNavPages.Launch) return notReady || lockLinking;
    if (PAGES[name].options?.presentation) return true;
    if (lockLinking) return false;
    if (name === eNavPages.Maintenance) return isClosed;
    return name !== eNavPages.OnBoarding || !onboarded;
  };

  return (
    <View style={styles.pages}>
      <Stack.Navigator
        screenOptions={{
          headerShown: false,
          contentStyle: { backgroundColor: colours.surface },
          ...(isTestBuild && { errorScreen }),
        }}
        screenListeners={{
          focus: onFocus,
          state: ({ data }) => reportPage(data.state),
          error: ({ data }) => reportRenderError(data),
        }}
      >
        {PAGE_NAMES.filter(isThere).map((name) => {
          const { page, options } = PAGES[name];
          return <Stack.Screen key={name} name={name} component={page as ComponentType} options={options} />;
        })}
      </Stack.Navigator>
    </View>
  );
}

// The bars lie beside the pages; what opens above the pages covers the bars too.
const styles = StyleSheet.create({ pages: { flex: 1 } });
