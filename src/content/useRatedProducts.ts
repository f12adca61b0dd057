import { startTransition, useEffect, useState } from 'react';
import { attachRatingProducts } from '@/product/attachRatingProducts';
import type { ProductSummary } from '@/product/productSummary';

/** The products as they came, and with their ratings as soon as those are there. */
export function useRatedProducts(products: ProductSummary[]): ProductSummary[] {
  const [rated, setRated] = useState<{ of: ProductSummary[]; products: ProductSummary[] }>();
  useEffect(() => {
    let isWanted = true;
    // Copies: a tile that is shown draws again only for another record.
    attachRatingProducts(products.map((product) => ({ ...product }))).then(
      (withRatings) => {
        // Every tile draws again for it, which must not hold up a finger that scrolls.
        if (isWanted) startTransition(() => setRated({ of: products, products: withRatings }));
      },
      () => undefined,
    );
    return () => {
      isWanted = false;
    };
  }, [products]);
  return rated?.of === products ? rated.products : products;
}
