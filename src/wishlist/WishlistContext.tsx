/*
 * Gathers the separate subjects of wishlistService into one context value for the components below
 * the provider. Data flows one way: the service emits, the provider draws again and its consumers
 * follow; changes are made by calling the service. The hook at the end reads the service directly
 * and needs no provider.
 */
import { createContext, type ReactNode } from 'react';
import { useSubject } from '@/platform/useSubject';
import type { WishlistRecord, WishlistsResponse } from './records';
import { wishlistService } from './wishlistService';

export interface WishlistContextValue {
  wishlists: WishlistsResponse | null;
  currentWishlist: WishlistRecord | null;
  productToManage: string;
  /**
   * While a product is being moved, makes Done in the drawer close the drawer as well.
   */
  closeAfterManage: boolean;
  isUpdating: boolean;
  canEdit: boolean;
  isEditing: boolean;
  isManaging: boolean;
  isRenaming: boolean;
  isCreating: boolean;
  /**
   * The drawer uses this twice: as the list whose name is edited, and as the list a product is
   * moved out of.
   */
  wishlistToRename: string;
  showWishlistDrawer: boolean;
}

/** Null outside the provider: no lists are held there. */
export const WishlistContext = createContext<WishlistContextValue | null>(null);

export function WishlistContextProvider({ children }: { children: ReactNode }) {
  // The object is new on each draw, so a change of one subject redraws all consumers of the
  // context.
  const value: WishlistContextValue = {
    wishlists: useSubject(wishlistService.wishlist$),
    currentWishlist: useSubject(wishlistService.currentWishlist$),
    productToManage: useSubject(wishlistService.productToManage$),
    closeAfterManage: useSubject(wishlistService.closeAfterManage$),
    isUpdating: useSubject(wishlistService.isUpdating$),
    canEdit: useSubject(wishlistService.canEdit$),
    isEditing: useSubject(wishlistService.isEditing$),
    isManaging: useSubject(wishlistService.isManaging$),
    isRenaming: useSubject(wishlistService.isRenaming$),
    isCreating: useSubject(wishlistService.isCreating$),
    wishlistToRename: useSubject(wishlistService.wishlistToRename$),
    showWishlistDrawer: useSubject(wishlistService.showWishlistDrawer$),
  };
  return <WishlistContext value={value}>{children}</WishlistContext>;
}

/** Whether the heart of a product is filled. Only the products whose answer changes draw again. */
export function useIsInWishlist(productCode: string): boolean {
  return useSubject(wishlistService.wishlist$, () => wishlistService.isProductInAnyWishlist(productCode));
}
