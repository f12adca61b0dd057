import { type ReactNode, use, useReducer, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';
import { alertService } from '@/navigation/alerts';
import { type AppBarProps, type BarContainer, BarContainerContext } from '@/navigation/BarContainerContext';
import { DrawerStackContext } from '@/navigation/DrawerStackContext';
import { navigationRef } from '@/navigation/navigation';
import { useSubject } from '@/platform/useSubject';
import { Behind } from '@/ui/Behind';
import { SafestAreaView } from '@/ui/SafestAreaView';
import { AppBar } from './AppBar';
import {
  appBarOf,
  backgroundOf,
  type AppBarConfigEntry,
  barsReducer,
  type BarsAction,
  type BarTable,
  type BottomBarConfigEntry,
  bottomBarOf,
  entryFor,
  HIDDEN,
} from './barSettings';
import { BottomBar, type BottomBarProps } from './BottomBar';
import { NavigationBarDefaultItems } from './menuItems';

interface BarProviderProps {
  /** Keeps the bars clear of notches; anything else than these two leaves it to the pages. */
  safeArea?: 'safe' | 'safest' | 'none';
  defaultAppBar: AppBarProps;
  appBarConfig?: BarTable<AppBarConfigEntry>;
  bottomBarConfig?: BarTable<BottomBarConfigEntry>;
  children: ReactNode;
}

/** An alert above the bars keeps clear of the status bar itself, of which a phone's safe area knows nothing. */
function SafeArea(props: ViewProps) {
  const isBelowAlert = useSubject(alertService.alert$, Boolean);
  return <SafeAreaView {...props} edges={isBelowAlert ? ['left', 'right', 'bottom'] : undefined} />;
}

const WRAPPERS = { safe: SafeArea, safest: SafestAreaView, none: View };
const MENU: BottomBarProps = { variant: 'nav', items: NavigationBarDefaultItems };

type Change = (action: BarsAction) => void;

/** Built once: pages hold on to it. */
function barContainer(
  { defaultAppBar, appBarConfig, bottomBarConfig }: BarProviderProps,
  change: Change,
  setVisible: (isVisible: boolean) => void,
): BarContainer {
  const defaults = { app: defaultAppBar, bottom: HIDDEN };
  /** What the last route asked for. */
  let remembered: AppBarConfigEntry = 'Default';

  return {
    setAppBar: (props) => change({ type: 'app', props: { ...defaultAppBar, ...props } }),
    setCurrentPage: (page) => {
      if (!page) {
        remembered = 'Default';
        change({ type: 'all', data: defaults });
        return;
      }
      if (appBarConfig) {
        const entry = entryFor(appBarConfig, page);
        remembered = entry ?? 'Default';
        const props = appBarOf(entry, defaultAppBar);
        if (props) change({ type: 'app', props });
      }
      if (bottomBarConfig) change({ type: 'bottom', props: bottomBarOf(entryFor(bottomBarConfig, page), MENU) });
    },
    focusChanged: () => {
      if (remembered === 'Default') change({ type: 'all', data: defaults });
    },
    hideBottomBar: () => setVisible(false),
    showBottomBar: () => {
      console.log('plp show bottom bar called ', navigationRef.getCurrentRoute()?.name);
      setVisible(true);
    },
  };
}

/** Frames all pages with the bar above and the menu below, as the route or its page asks for them. */
export function BarProvider(props: BarProviderProps) {
  const [{ app, bottom }, change] = useReducer(barsReducer, { app: props.defaultAppBar, bottom: HIDDEN });
  const [isBottomVisible, setBottomVisible] = useState(true);
  const [container] = useState(() => barContainer(props, change, setBottomVisible));
  const isDrawerOpen = use(DrawerStackContext).indexObj.idx === 0;
  const Wrapper = WRAPPERS[props.safeArea ?? 'none'];
  const { top } = useSafeAreaInsets();

  return (
    <BarContainerContext value={container}>
      {/* Phones leave the colour behind their clock to the app. */}
      <View style={[styles.clock, { height: top, backgroundColor: backgroundOf(app) }]} />
      <Wrapper style={styles.wrapper}>
        <View style={styles.column}>
          <Behind isCovered={isDrawerOpen} style={null}>
            <AppBar {...app} navigation={navigationRef} />
          </Behind>
          {props.children}
          {isBottomVisible && <BottomBar {...bottom} navigation={navigationRef} />}
        </View>
      </Wrapper>
    </BarContainerContext>
  );
}

const styles = StyleSheet.create({
  // Below an alert, which slides away over it.
  clock: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: -1 },
  wrapper: { width: '100%', height: '100%', flex: 1 },
  column: { flex: 1 },
});
