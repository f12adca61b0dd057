import { useEffect, useState } from 'react';
import { skip } from 'rxjs';
import { useIsInWishlist } from './WishlistContext';
import { wishlistService } from './wishlistService';

/**
 * Whether a product's heart is filled, and how to show at once what a tap asked for. That counts until the shop's
 * lists are there again, or until it is taken back with nothing.
 */
export function useHeart(productCode: string): [isFilled: boolean, show: (isFilled?: boolean) => void] {
  const isHeld = useIsInWishlist(productCode);
  const [asked, setAsked] = useState<{ productCode: string; isFilled?: boolean }>();

  useEffect(() => {
    if (asked === undefined) return undefined;
    const subscription = wishlistService.wishlist$.pipe(skip(1)).subscribe(() => setAsked(undefined));
    return () => subscription.unsubscribe();
  }, [asked]);

  const isFilled = (asked?.productCode === productCode ? asked.isFilled : undefined) ?? isHeld;
  return [isFilled, (next) => setAsked(next === undefined ? undefined : { productCode, isFilled: next })];
}
