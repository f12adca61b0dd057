import type BottomSheet from '@gorhom/bottom-sheet';
import { type ComponentType, useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { type DrawerKey, drawerStackService } from '@/navigation/drawerStack';
import { DrawerStackContext } from '@/navigation/DrawerStackContext';
import { useParametersCount } from '@/navigation/useParametersCount';
import { useBackKey } from '@/platform/device/backKey';
import { useAppSize } from '@/ui/appSize';
import { SlidingSheet } from '@/ui/drawers/SlidingSheet';
import { ErrorBoundary } from '@/ui/shell/ErrorBoundary';
import { reportRenderError } from '../screenReports';
import { DRAWER_NAMES } from './drawerNames';
import { DRAWER_PAGES } from './drawerPages';

/** Slides up with the page of the open drawer, and tells the drawer service when the shopper closed it. */
export default function DrawerSheet() {
  const { key, indexObj, snapPoints, background, componentProps } = useContext(DrawerStackContext);
  const { hideBottomBar, showBottomBar } = useContext(BarContainerContext);
  /** Above the sheet there is always room to press it away. */
  const highest = useAppSize().height * 0.9;
  const sheet = useRef<BottomSheet>(null);
  /** It has reached its height, and has not settled closed since. */
  const [isUp, setUp] = useState(false);
  const isOwed = useRef(false);

  /** Once for each drawer that was opened. */
  const finish = () => {
    if (!isOwed.current) return;
    isOwed.current = false;
    showBottomBar();
    const { onClose } = (componentProps ?? {}) as { onClose?: () => void };
    onClose?.();
  };
  const follow = useEffectEvent((index: 0 | -1) => {
    if (index === 0) {
      isOwed.current = true;
      sheet.current?.snapToIndex(0);
      hideBottomBar();
    } else if (isUp) {
      sheet.current?.close();
    } else {
      // Closed while it slid up, which the sheet never tells.
      finish();
    }
  });
  useEffect(() => follow(indexObj.idx), [indexObj]);

  useBackKey(() => {
    drawerStackService.closeDrawer();
    return true;
  }, indexObj.idx !== -1);

  const settle = (position: number) => {
    setUp(position !== -1);
    if (position === -1) {
      finish();
      drawerStackService.closeDrawer();
    } else if (drawerStackService.getIndex() === -1) {
      sheet.current?.close();
    }
  };

  // A closed sheet would stay at the foot of the page, and show there when the next page has no menu.
  if (indexObj.idx === -1 && !isUp) return null;
  return (
    <SlidingSheet
      ref={sheet}
      name={key ? DRAWER_NAMES[key] : ''}
      isOpen={indexObj.idx !== -1}
      onEscape={() => drawerStackService.closeDrawer()}
      snapPoints={snapPoints.map((point) => (typeof point === 'number' ? Math.min(point, highest) : point))}
      onChange={settle}
      backgroundStyle={{ backgroundColor: background }}
    >
      {key && <DrawerPage drawerKey={key} properties={componentProps ?? {}} />}
    </SlidingSheet>
  );
}

function DrawerPage({ drawerKey, properties }: { drawerKey: DrawerKey; properties: object }) {
  const opening = useParametersCount(properties);
  if (drawerKey === 'Filters') return null;
  const { page, beginsAnew } = DRAWER_PAGES[drawerKey];
  // The drawer service has checked the properties against the key.
  const Page = page as ComponentType<object>;
  return (
    <ErrorBoundary
      key={beginsAnew ? `${drawerKey}_${opening}` : drawerKey}
      tag={`drawer_${drawerKey.toLowerCase()}`}
      hasBack={false}
      style={styles.page}
      onError={(info) => reportRenderError({ ...info, route: { name: drawerKey, isDrawer: true } })}
    >
      <Page {...properties} />
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
