import { useEffect, useState } from 'react';
import { regionService } from '@/platform/regionService';
import { useSubject } from '@/platform/useSubject';
import type { ProductSummary } from './productSummary';
import { recentlyViewed } from './recentlyViewed';

/** The products that the shopper looked at last, with the prices of the shopper's store. */
export function useRecentlyViewed(): { products: ProductSummary[] | undefined } {
  const codes = useSubject(recentlyViewed.recentProducts$, ({ items }) => items.join());
  const store = useSubject(regionService.currentRegion$, () => regionService.store);
  const [products, setProducts] = useState<ProductSummary[]>();

  useEffect(() => {
    let isWanted = true;
    recentlyViewed.getProductInfo(recentlyViewed.queue.items).then(
      (found) => isWanted && setProducts(found),
      // Without an answer the row stays as it was.
      () => undefined,
    );
    return () => {
      isWanted = false;
    };
  }, [codes, store]);

  return { products };
}
