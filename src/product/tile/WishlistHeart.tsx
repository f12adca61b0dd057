/*
 * Shows whether a product is in a wishlist and lets a tap change that. For a signed-in user the
 * heart changes at once and the service is called after. A guest is sent to sign in, with the
 * adding handed along as the action to run afterwards. The filled look comes from `useHeart`; only
 * the waiting state is kept here.
 */
import { useState } from 'react';
import { ActivityIndicator, Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { eNavPages, push } from '@/navigation/navigation';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { Icons } from '@/ui/icons/Icons';
import { colours, TOUCH_TARGET } from '@/ui/theme';
import { useHeart } from '@/wishlist/useHeart';
import { wishlistService } from '@/wishlist/wishlistService';
import { isRecommendationSource } from '../productOrigin';
import type { ProductSummary } from '../productSummary';
import { shownName } from '../tileRules';

/**
 * Merges these events into the shared interface, so that their names and fields are type-checked
 * where they are logged below.
 */
declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    add_to_wishlist_selected: { id: string };
    remove_from_wishlist: { id: string; name: string | undefined; price: number | undefined };
  }
}

interface WishlistHeartProps {
  item: ProductSummary;
  source?: string;
  searchTerm?: string;
  style?: StyleProp<ViewStyle>;
}

/** Its own component, so that a tap draws this heart again and nothing else of the list. */
export function WishlistHeart({ item, source, searchTerm, style }: WishlistHeartProps) {
  const [isFilled, show] = useHeart(item.code);
  const [isBusy, setIsBusy] = useState(false);

  // Fills the heart before the request is sent. If that fails, `show` is called without a value,
  // and the rejection ends here. Callers check that there is a code first.
  const add = () => {
    show(true);
    wishlistService
      .addProductToWishlist({ price: item.price?.value, search_term: searchTerm }, item.code)
      .catch(() => show());
  };

  // Asks the service, not the drawn heart, which way to go. Removal takes the product out of all
  // wishlists, not just one.
  const toggle = () => {
    if (!wishlistService.isProductInAnyWishlist(item.code)) return add();
    firebaseAnalytics.logEvent('remove_from_wishlist', { name: item.name, id: item.code, price: item.price?.value });
    show(false);
    wishlistService.removeProductFromAllWishlists(item.code);
  };

  /** A guest meant to add the product; who has it already keeps it. */
  const addAfterSignIn = async () => {
    // Disables the heart and shows the spinner while the lists load. A failed load is swallowed,
    // so the heart is released in either case and the check below uses what the service knows by
    // then.
    setIsBusy(true);
    await wishlistService.fetchWishlists().catch(() => null);
    setIsBusy(false);
    if (item.code && !wishlistService.isProductInAnyWishlist(item.code)) add();
  };

  // The sign-in state is read at the moment of the tap. Without a code a signed-in tap does
  // nothing, while a guest still gets to sign in. For a recommendation the drawer is closed before
  // the sign-in page is pushed.
  const press = () => {
    if (authInstance.isUser) {
      if (item.code) toggle();
      return;
    }
    firebaseAnalytics.logEventWithFacebook('add_to_wishlist_selected', { id: item.code ?? '' });
    if (isRecommendationSource(source)) drawerStackService.closeDrawer();
    push(eNavPages.SignIn, { action: addAfterSignIn });
  };

  return (
    <Pressable
      onPress={press}
      disabled={isBusy}
      role="button"
      aria-label={`${isFilled ? 'Remove from wishlist' : 'Add to wishlist'}: ${shownName(item)}`}
      aria-busy={isBusy}
      style={[styles.heart, style]}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={colours.text} />
      ) : isFilled ? (
        <Icons.WishlistActive width={20} height={20} color={colours.error} />
      ) : (
        <Icons.Wishlist width={20} height={20} color={colours.iconMuted} />
      )}
    </Pressable>
  );
}

// The icon lies in the corner; the finger has the whole square.
const styles = StyleSheet.create({
  heart: { width: TOUCH_TARGET, height: TOUCH_TARGET, alignItems: 'flex-end' },
});
