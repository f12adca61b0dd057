import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useState } from 'react';
import { authInstance } from '@/platform/api/clients';
import type { WishlistsResponse } from './records';
import { WishlistContext } from './WishlistContext';
import { wishlistService } from './wishlistService';

/** Whether the section of each list, by its name, is open. */
type OpenedStates = Record<string, boolean>;

/** State and handlers of a page that shows the shopper's lists. */
export function useWishlist() {
  const context = useContext(WishlistContext);
  const wishlists = context?.wishlists ?? null;
  const [currentGesture, setCurrentGesture] = useState('');
  const [hasNoWishlist, setHasNoWishlist] = useState(false);
  const [failedLoadWishList, setFailedLoadWishList] = useState(false);
  const [openedStates, setOpenedStates] = useState<OpenedStates>(() => sectionsOf(wishlists, {}));
  const [loading, setLoading] = useState(false);
  const [showDeleteListModal, setShowDeleteListModal] = useState(false);
  const [currentListToRemove, setCurrentListToRemove] = useState('');
  const [resetSwipe, setResetSwipe] = useState(false);

  const [shownLists, setShownLists] = useState(wishlists);
  if (wishlists !== shownLists) {
    setShownLists(wishlists);
    setOpenedStates((before) => sectionsOf(wishlists, before));
  }

  const fetchLists = useCallback(() => {
    const settled = () => {
      setHasNoWishlist(wishlistService.hasNoWishlists);
      setFailedLoadWishList(wishlistService.failedLoadWishList);
      setLoading(false);
    };
    wishlistService.fetchWishlists().then(settled, settled);
  }, []);

  const holdsLists = wishlists !== null;
  useFocusEffect(
    // Runs again when it changes, so it depends on nothing but whether there are lists.
    useCallback(() => {
      if (holdsLists || !authInstance.isUser) setLoading(false);
      else fetchLists();
    }, [holdsLists, fetchLists]),
  );

  const removeFromWishlist = (productCode: string, listName: string) => {
    wishlistService.setIsUpdating(true);
    const settled = () => wishlistService.setIsUpdating(false);
    wishlistService.removeProductFromWishlist(productCode, listName).then(settled, () => {
      settled();
      // The product is still there, behind its open action.
      setResetSwipe(true);
    });
  };
  const manageWishlists = (productCode: string) => wishlistService.setProductToManage(productCode);
  const handleAccordionToggle = (listName: string, open: boolean) =>
    setOpenedStates((before) => ({ ...before, [listName]: open }));
  const handleRetry = () => {
    setLoading(true);
    fetchLists();
  };

  return {
    wishlists,
    isUpdating: context?.isUpdating ?? false,
    currentGesture,
    setCurrentGesture,
    hasNoWishlist,
    setHasNoWishlist,
    failedLoadWishList,
    openedStates,
    setOpenedStates,
    loading,
    setLoading,
    showDeleteListModal,
    setShowDeleteListModal,
    currentListToRemove,
    setCurrentListToRemove,
    resetSwipe,
    setResetSwipe,
    removeFromWishlist,
    manageWishlists,
    handleAccordionToggle,
    handleRetry,
  };
}

function sectionsOf(wishlists: WishlistsResponse | null, before: OpenedStates): OpenedStates {
  if (!wishlists?.allWishLists.length) return before;
  return Object.fromEntries(wishlists.allWishLists.map(({ name }) => [name, before[name] === true]));
}
