import type BottomSheet from '@gorhom/bottom-sheet';
import { type ComponentType, useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { type DrawerData, type DrawerKey, drawerStackService } from '@/navigation/drawerStack';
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
  const isOpen = indexObj.idx === 0;
  const [isUp, setUp] = useState(false);
  // A closed sheet would stay at the foot of the page, and show there when the next page has no menu.
  const isThere = isOpen || isUp;

  const finish = useEffectEvent(() => {
    showBottomBar();
    (componentProps as { onClose?: () => void } | null)?.onClose?.();
  });
  useEffect(() => {
    if (!isThere) return;
    hideBottomBar();
    return () => finish();
  }, [isThere, hideBottomBar]);

  useEffect(() => {
    if (indexObj.idx === -1) sheet.current?.close();
    // It may be on its way down, by the shopper's hand, when the next drawer takes the last one's place.
    else sheet.current?.snapToIndex(0);
  }, [indexObj]);

  useBackKey(() => {
    drawerStackService.closeDrawer();
    return true;
  }, isOpen);

  /** What was open when the sheet began to slide away; a busy phone may not tell. */
  const leaving = useRef<DrawerData>(null);
  const settleClosed = () => {
    const left = leaving.current;
    leaving.current = null;
    if (drawerStackService.getIndex() === 0) {
      // Another drawer was opened meanwhile, and brings the sheet back.
      if (left && drawerStackService.dataObj$.getValue() !== left) return;
      drawerStackService.closeDrawer();
    }
    setUp(false);
  };

  if (!isThere) return null;
  return (
    <SlidingSheet
      ref={sheet}
      name={key ? DRAWER_NAMES[key] : ''}
      isOpen={isOpen}
      onEscape={() => drawerStackService.closeDrawer()}
      snapPoints={snapPoints.map((point) => (typeof point === 'number' ? Math.min(point, highest) : point))}
      onAnimate={(_, to) => {
        if (to === -1) leaving.current = drawerStackService.dataObj$.getValue();
      }}
      onChange={(position) => {
        if (position === 0) setUp(drawerStackService.getIndex() === 0);
      }}
      onClose={settleClosed}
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
