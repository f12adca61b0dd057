import { useEffect, useState } from 'react';
import { regionService } from '@/platform/regionService';
import { useSubject } from '@/platform/useSubject';
import type { ProductSummary } from './productSummary';
import { recentlyViewed } from './recentlyViewed';

/**
 * The products that the shopper looked at last, with the prices of the shopper's store. `isComing`: there are none yet,
 * but they have been asked for.
 */
export function useRecentlyViewed(): { products: ProductSummary[] | undefined; isComing: boolean } {
  const codes = useSubject(recentlyViewed.recentProducts$, ({ items }) => items.join());
  const store = useSubject(regionService.currentRegion$, () => regionService.store);
  const [products, setProducts] = useState<ProductSummary[]>();
  const [answeredCodes, setAnsweredCodes] = useState('');

  useEffect(() => {
    let isWanted = true;
    recentlyViewed
      .getProductInfo(recentlyViewed.queue.items)
      // Without an answer the row stays as it was.
      .then(
        (found) => isWanted && setProducts(found),
        () => undefined,
      )
      .then(() => isWanted && setAnsweredCodes(codes));
    return () => {
      isWanted = false;
    };
  }, [codes, store]);

  return { products, isComing: !products?.length && codes !== answeredCodes };
}
