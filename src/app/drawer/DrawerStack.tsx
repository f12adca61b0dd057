import { useContext, useState } from 'react';
import { drawerStackService } from '@/navigation/drawerStack';
import { DrawerStackContext } from '@/navigation/DrawerStackContext';
import { loadedLate } from '@/ui/loadedLate';

const DrawerSheet = loadedLate(() => import('./DrawerSheet'));

/** The app's one bottom sheet. Its code is loaded with the first drawer. */
export function DrawerStack() {
  const { indexObj, componentProps } = useContext(DrawerStackContext);
  const [isNeeded, setNeeded] = useState(false);
  const isOpen = indexObj.idx === 0;
  if (isOpen && !isNeeded) setNeeded(true);
  if (!isNeeded) return null;

  // Without a sheet nobody else tells the drawer's owner.
  const close = () => {
    drawerStackService.closeDrawer();
    (componentProps as { onClose?: () => void } | null)?.onClose?.();
  };
  return <DrawerSheet overlay={{ isOpen, close }} />;
}
