import { useContext } from 'react';
import { drawerStackService } from '@/navigation/drawerStack';
import { DrawerStackContext } from '@/navigation/DrawerStackContext';
import { loadedLate } from '@/ui/loadedLate';
import { onMainRoad } from '../lazyPage';

const DrawerSheet = onMainRoad(loadedLate(() => import('./DrawerSheet')));

/** The app's one bottom sheet. Each opening builds it anew: the last one may still be sliding away. */
export function DrawerStack() {
  const { indexObj, openings, componentProps } = useContext(DrawerStackContext);
  if (openings === 0) return null;

  // Without a sheet nobody else tells the drawer's owner.
  const close = () => {
    drawerStackService.closeDrawer();
    (componentProps as { onClose?: () => void } | null)?.onClose?.();
  };
  return <DrawerSheet key={openings} overlay={{ isOpen: indexObj.idx === 0, close }} />;
}
