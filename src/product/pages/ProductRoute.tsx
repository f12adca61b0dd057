import { useEffect } from 'react';
import { drawerStackService } from '@/app/services/drawerStack';
import { goBack, type PageProps } from '@/app/services/navigation';

/** The route of a product that lies over the page below: the bottom sheet takes its place. */
export default function ProductRoute({ route }: PageProps<'Product'>) {
  useEffect(() => {
    goBack();
    const productCode = route.params?.productCode;
    if (typeof productCode === 'string') drawerStackService.openDrawer('Product', { ...route.params, productCode });
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  return null;
}
