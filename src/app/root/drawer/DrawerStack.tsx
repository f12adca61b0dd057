import { lazy, Suspense, useContext, useState } from 'react';
import { DrawerStackContext } from '@/app/services/DrawerStackContext';

const DrawerSheet = lazy(() => import('./DrawerSheet'));

/** The app's one bottom sheet. Its code is loaded with the first drawer. */
export function DrawerStack() {
  const { indexObj } = useContext(DrawerStackContext);
  const [isNeeded, setNeeded] = useState(false);
  if (indexObj.idx === 0 && !isNeeded) setNeeded(true);
  if (!isNeeded) return null;
  return (
    <Suspense fallback={null}>
      <DrawerSheet />
    </Suspense>
  );
}
