import { useEffect } from 'react';
import { drawerStackService } from '@/navigation/drawerStack';
import { goBack, type PageProps } from '@/navigation/navigation';

/** The route of a product that lies over the page below: the bottom sheet takes its place. */
export default function ProductRoute({ route }: PageProps<'Product'>) {
  useEffect(() => {
    goBack();
    // A navigation without parameters has nothing to show.
    if (route.params?.productCode) drawerStackService.openDrawer('Product', route.params);
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  return null;
}
