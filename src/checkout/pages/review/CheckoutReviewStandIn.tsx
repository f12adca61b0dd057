import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { filter, merge, take } from 'rxjs';
import { eNavPages, navigateToCartPage, navigateToSignIn, type PageProps, replacePage } from '@/navigation/navigation';
import { cartService } from '@/cart/cartService';
import { authInstance } from '@/platform/api/clients';
import { UnbuiltPage } from '@/ui/shell/UnbuiltPage';

/**
 * Until there is a checkout: a guest signs in on the way there, and whose trolley has grown by that looks at it once
 * more.
 */
export default function CheckoutReviewStandIn({ navigation }: PageProps<'CheckoutReview'>) {
  useFocusEffect(
    useCallback(() => {
      if (authInstance.isGuest) {
        navigateToSignIn({ isPage: true });
        return undefined;
      }
      const merged = merge(cartService.busyMerging$, cartService.hasMergedCarts$).pipe(filter(Boolean), take(1));
      const subscription = merged.subscribe(() => {
        const isBelow = navigation.getState().routes.some(({ name }) => name === eNavPages.CartPage);
        if (isBelow) navigateToCartPage();
        else replacePage(eNavPages.CartPage);
      });
      return () => subscription.unsubscribe();
    }, [navigation]),
  );
  return <UnbuiltPage />;
}
