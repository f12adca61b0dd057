import { type ReactNode, useState } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { navigate } from '@/navigation/navigation';
import { NavigationDrawerContext } from '@/navigation/NavigationDrawerContext';
import type { RouteName } from '@/navigation/routes';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { showAlert } from '@/platform/device/alert';
import { useBackKey } from '@/platform/device/backKey';
import { IMAGES } from '@/platform/images';
import { Behind } from '@/ui/Behind';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Link } from '@/ui/Link';
import { loadedLate } from '@/ui/loadedLate';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { onMainRoad } from '../lazyPage';
import { runningVersion } from '../start/useMaintenance';
import type { NavigationDrawerItem } from './menuItems';

const NavigationDrawerAnimated = onMainRoad(loadedLate(() => import('./NavigationDrawerAnimated')));

const NOWHERE: readonly RouteName[] = [];

interface NavigationDrawerProps {
  /** Routes on which the menu can be pulled out at the left edge. */
  allowPeekOn?: readonly RouteName[];
  items?: readonly NavigationDrawerItem[];
  children: ReactNode;
}

/** The side menu around the app. Its code is loaded when the menu can first be reached. */
export function NavigationDrawer({ allowPeekOn = NOWHERE, items, children }: NavigationDrawerProps) {
  const [isOpen, setOpen] = useState(false);
  const [canPeek, setCanPeek] = useState(false);
  const [isNeeded, setNeeded] = useState(false);
  if ((isOpen || canPeek) && !isNeeded) setNeeded(true);

  const openDrawer = () => {
    setOpen(true);
    return false;
  };
  const closeDrawer = () => {
    setOpen(false);
    return true;
  };
  const setCurrentPage = (route?: RouteName | null) => setCanPeek(!!route && allowPeekOn.includes(route));
  useBackKey(closeDrawer, isOpen);

  return (
    <NavigationDrawerContext value={{ openDrawer, closeDrawer, setCurrentPage, focusChanged: () => undefined }}>
      <View style={styles.app}>
        <Behind isCovered={isOpen}>{children}</Behind>
        {isNeeded && (
          <NavigationDrawerAnimated
            overlay={{ isOpen, close: closeDrawer }}
            isOpen={isOpen}
            canPeek={canPeek}
            onChange={setOpen}
            menu={(close) => <Menu items={items} close={close} />}
          />
        )}
      </View>
    </NavigationDrawerContext>
  );
}

function Menu({ items, close }: { items?: readonly NavigationDrawerItem[]; close: () => void }) {
  return (
    <>
      <View style={styles.header}>
        <DefaultImage source={IMAGES.TELVO_LOGO_SMALL} style={styles.logo} contentFit="contain" alt="Telvo" />
        {/* At the first touch; a very short one and the keyboard only press. */}
        <Pressable
          role="button"
          aria-label="Close menu"
          onPressIn={({ nativeEvent }) => 'key' in nativeEvent || close()}
          onPress={close}
          hitSlop={8}
          style={styles.close}
        >
          <Icons.Close color={colours.surface} />
        </Pressable>
      </View>
      {items && (
        <FlatList
          data={items}
          keyExtractor={({ label }) => label}
          renderItem={({ item }) => <Item {...item} close={close} />}
          ItemSeparatorComponent={Line}
          style={styles.items}
        />
      )}
      <Text style={styles.version}>{`Version: ${runningVersion()}`}</Text>
    </>
  );
}

function Item({ label, route, getParams, icon, close }: NavigationDrawerItem & { close: () => void }) {
  const press = () => {
    if (!route) {
      showAlert({ title: 'No page', message: `Currently there is no page set up for "${label}"` });
      return;
    }
    close();
    // A correction of the last search says nothing about what is looked at next.
    firebaseAnalytics.setDidYouMeanData({});
    navigate(route as 'Launch', getParams?.());
  };
  return (
    <Link onPress={press} style={[styles.item, !route && styles.off]}>
      <Text weight="700" style={styles.label}>
        {label}
      </Text>
      {icon()}
    </Link>
  );
}

function Line() {
  return <View style={styles.line} />;
}

const styles = StyleSheet.create({
  app: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginVertical: 50,
    marginHorizontal: 20,
  },
  logo: { width: 110, height: 30 },
  close: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(66, 66, 66, 0.78)',
  },
  items: { flex: 1 },
  item: { flexDirection: 'row', alignItems: 'center', paddingVertical: 15, paddingHorizontal: 20 },
  off: { opacity: 0.5 },
  label: { flex: 1, fontSize: 15, color: colours.surface },
  line: { height: 1, marginVertical: 5, marginHorizontal: 20, backgroundColor: '#3c3c3c' },
  version: { padding: 16, fontSize: 12, textAlign: 'center', color: colours.surface },
});
