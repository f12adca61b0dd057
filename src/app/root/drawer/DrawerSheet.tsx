/*
 * Ties the bottom sheet to the drawer service in both directions. A change of the context's index
 * moves the sheet and hides the bottom bar. When the sheet has settled in its closed position,
 * whoever closed it, `settle` shows the bar again, calls the drawer's `onClose` and tells the
 * service. The back key goes through the service, so it takes the same path as a close from
 * elsewhere in the app.
 */
import BottomSheet, { BottomSheetBackdrop, type BottomSheetBackdropProps } from '@gorhom/bottom-sheet';
import { type ComponentType, Suspense, useContext, useEffect, useRef, useState } from 'react';
import { BarContainerContext } from '@/app/services/BarContainerContext';
import { type DrawerKey, drawerStackService } from '@/app/services/drawerStack';
import { DrawerStackContext } from '@/app/services/DrawerStackContext';
import { useBackKey } from '@/platform/device/backKey';
import { PageLoading } from '../lazyPage';
import { DRAWER_PAGES } from './drawerPages';

/** Slides up with the page of the open drawer, and tells the drawer service when the shopper closed it. */
export default function DrawerSheet() {
  const { key, indexObj, snapPoints, background, componentProps } = useContext(DrawerStackContext);
  const { hideBottomBar, showBottomBar } = useContext(BarContainerContext);
  const sheet = useRef<BottomSheet>(null);
  const [canClose, setCanClose] = useState(true);

  // The effect depends on the object and not on its number, so a new object with the same `idx`
  // moves the sheet again.
  useEffect(() => {
    if (indexObj.idx === -1) {
      sheet.current?.close();
      return;
    }
    sheet.current?.snapToIndex(0);
    hideBottomBar();
  }, [indexObj, hideBottomBar]);

  useBackKey(() => {
    drawerStackService.closeDrawer();
    return true;
  }, indexObj.idx !== -1);

  const settle = (position: number) => {
    setCanClose(position !== -1);
    if (position !== -1) {
      // Asked to close before it could move.
      if (drawerStackService.getIndex() === -1) sheet.current?.close();
      return;
    }
    showBottomBar();
    const { onClose } = (componentProps ?? {}) as { onClose?: () => void };
    onClose?.();
    // A close that began in the service ends here too, so `closeDrawer` must bear a second call
    // for the same drawer.
    drawerStackService.closeDrawer();
  };

  return (
    <BottomSheet
      ref={sheet}
      // Mounted with the first drawer; later it is moved, for the property knows no closed position.
      index={0}
      snapPoints={snapPoints}
      enableDynamicSizing={false}
      enablePanDownToClose={canClose}
      onChange={settle}
      backgroundStyle={{ backgroundColor: background }}
      backdropComponent={(props) => <Backdrop {...props} canClose={canClose} onPress={showBottomBar} />}
      accessible={false}
    >
      {key && (
        <Suspense fallback={<PageLoading />}>
          <DrawerPage drawerKey={key} properties={componentProps ?? {}} />
        </Suspense>
      )}
    </BottomSheet>
  );
}

interface BackdropProps extends BottomSheetBackdropProps {
  canClose: boolean;
  onPress: () => void;
}

/**
 * `canClose` is taken out before the spread, so the library's backdrop gets only its own
 * properties. The backdrop is there at position 0 and gone at -1, the closed position.
 */
function Backdrop({ canClose, ...props }: BackdropProps) {
  return (
    <BottomSheetBackdrop
      {...props}
      appearsOnIndex={0}
      disappearsOnIndex={-1}
      pressBehavior={canClose ? 'close' : 'none'}
    />
  );
}

function DrawerPage({ drawerKey, properties }: { drawerKey: DrawerKey; properties: object }) {
  // Returns before the table is read, so this key draws an empty sheet.
  if (drawerKey === 'Filters') return null;
  const { page, isAnewFor = [] } = DRAWER_PAGES[drawerKey];
  // The drawer service has checked the properties against the key.
  const Page = page as ComponentType<object>;
  const values = properties as Record<string, unknown>;
  // The key decides when React drops the page's state. If `isAnewFor` names `code`, a change from
  // 12 to 13 turns "Stores_12" into "Stores_13" and mounts a fresh page; a change of another
  // property only updates the page that is there.
  return <Page key={[drawerKey, ...isAnewFor.map((name) => values[name])].join('_')} {...properties} />;
}
