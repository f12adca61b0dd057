import '@/platform/log/logSetup';
import './start/atLoad';
import { NavigationContainer } from '@react-navigation/native';
import { type ComponentType, type ReactNode, use } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { AddressContextProvider } from '@/account/AddressContext';
import { OnBoardingContextProvider } from '@/account/OnboardingContext';
import { UserContextProvider } from '@/account/UserContext';
import type { AppBarProps } from '@/navigation/BarContainerContext';
import { DrawerStackContext, DrawerStackContextProvider } from '@/navigation/DrawerStackContext';
import { navigationRef } from '@/navigation/navigation';
import { NegativeJourneyContextProvider } from '@/navigation/NegativeJourneyContext';
import { CartContextProvider } from '@/cart/CartContext';
import { SearchContextProvider } from '@/catalogue/SearchContext';
import { AuthContextProvider } from '@/platform/api/AuthContext';
import { REMOTE_CONFIG_DEFAULT } from '@/platform/config';
import { GestureRoot } from '@/platform/device/gestureRoot';
import { RemoteConfigProvider } from '@/platform/remoteConfig';
import { useAppSize } from '@/ui/appSize';
import { Behind } from '@/ui/Behind';
import { DialogPopupContextProvider } from '@/ui/dialog/DialogPopupContext';
import { DialogPopupNotifier } from '@/ui/dialog/DialogPopup';
import { DoubleTapShield } from '@/ui/DoubleTapShield';
import { letBusyButtonsKeepFocus, showWhatTabReaches } from '@/ui/focus';
import { FullscreenImage } from '@/ui/fullscreenImage/FullscreenImage';
import { FullscreenImageContext, FullscreenImageContextProvider } from '@/ui/fullscreenImage/FullscreenImageContext';
import { letMouseMoveRows } from '@/ui/gestures/mouseRows';
import { letSpaceChoose } from '@/ui/pressKeys';
import { ErrorBoundary } from '@/ui/shell/ErrorBoundary';
import { NegativeJourneyNotifier } from '@/ui/shell/NegativeJourney';
import { colours } from '@/ui/theme';
import { ToastContextProvider } from '@/ui/toast/ToastContext';
import { ToastNotifier } from '@/ui/toast/ToastNotifier';
import { WishlistContextProvider } from '@/wishlist/WishlistContext';
import { AlertBanner } from './alerts/AlertBanner';
import './backKey';
import { BarProvider } from './bars/BarProvider';
import { appBarConfig, bottomBarConfigPlpRedesign, navDrawerPeek } from './bars/barTables';
import { DrawerStack } from './drawer/DrawerStack';
import { Show } from './gallery/show';
import { NavigationStack } from './NavigationStack';
import { reportRenderError } from './screenReports';
import { NavigationDrawerDefaultItems } from './sideMenu/menuItems';
import { NavigationDrawer } from './sideMenu/NavigationDrawer';
import { useCrashContext } from './start/useCrashContext';

letSpaceChoose();
letBusyButtonsKeepFocus();
showWhatTabReaches();
letMouseMoveRows();

const DEFAULT_APP_BAR: AppBarProps = { variant: 'empty', mode: 'light', hideBackOnDisable: true };

/** Each encloses those after it, so that every page, drawer and overlay can read them all. */
const CONTEXTS_OF_BARS = [
  AuthContextProvider,
  OnBoardingContextProvider,
  SideMenu,
  DrawerStackContextProvider,
  SearchContextProvider,
];
const CONTEXTS_OF_PAGES = [
  AddressContextProvider,
  CartContextProvider,
  WishlistContextProvider,
  NegativeJourneyContextProvider,
  DialogPopupContextProvider,
  ToastContextProvider,
  UserContextProvider,
  FullscreenImageContextProvider,
];

interface WithinProps {
  contexts: readonly ComponentType<{ children: ReactNode }>[];
  children: ReactNode;
}

function Within({ contexts, children }: WithinProps) {
  return contexts.reduceRight((inner, Provider) => <Provider>{inner}</Provider>, children);
}

function SideMenu({ children }: { children: ReactNode }) {
  return (
    <NavigationDrawer allowPeekOn={navDrawerPeek} items={NavigationDrawerDefaultItems}>
      {children}
    </NavigationDrawer>
  );
}

function BehindSheets({ children }: { children: ReactNode }) {
  const { indexObj } = use(DrawerStackContext);
  const viewer = use(FullscreenImageContext);
  return <Behind isCovered={indexObj.idx === 0 || !!viewer?.open}>{children}</Behind>;
}

export function App() {
  return (
    <ErrorBoundary
      tag="root"
      hasBack={false}
      style={styles.root}
      onError={(info) => reportRenderError({ ...info, route: { name: 'Root' } })}
    >
      <Root />
    </ErrorBoundary>
  );
}

function Root() {
  const { width } = useAppSize();
  useCrashContext();
  return (
    <RemoteConfigProvider defaults={REMOTE_CONFIG_DEFAULT}>
      <GestureRoot style={styles.window}>
        <View style={[styles.app, { width }]}>
          <SafeAreaProvider>
            <NavigationContainer ref={navigationRef} documentTitle={{ enabled: false }}>
              <Within contexts={CONTEXTS_OF_BARS}>
                <AlertBanner />
                <BarProvider
                  safeArea="safe"
                  defaultAppBar={DEFAULT_APP_BAR}
                  appBarConfig={appBarConfig}
                  bottomBarConfig={bottomBarConfigPlpRedesign}
                >
                  <Within contexts={CONTEXTS_OF_PAGES}>
                    <BehindSheets>{Show ? <Show /> : <NavigationStack />}</BehindSheets>
                    {/* Each is drawn above those before it. */}
                    <DrawerStack />
                    <FullscreenImage />
                    <ToastNotifier />
                    <NegativeJourneyNotifier />
                    <DialogPopupNotifier />
                  </Within>
                </BarProvider>
              </Within>
            </NavigationContainer>
          </SafeAreaProvider>
          <DoubleTapShield />
        </View>
      </GestureRoot>
    </RemoteConfigProvider>
  );
}

const styles = StyleSheet.create({
  root: { flex: 1 },
  window: { flex: 1, alignItems: 'center', backgroundColor: colours.page },
  app: { flex: 1, overflow: 'hidden', backgroundColor: colours.surface },
});
